// PixiJS's scene graph, events and text layout run without a display, given a navigator and a canvas that can measure.
if (!globalThis.navigator) Object.assign(globalThis, { navigator: { userAgent: 'node', platform: 'node' } });
const { DOMAdapter } = await import('pixi.js');
await import('pixi.js/events');

const sizeOf = (font: string) => Number(/([\d.]+)px/.exec(font)?.[1] ?? 10);

/** Chinese characters are as wide as the font is high, all others half of it. */
function measureText(this: { font: string }, text: string) {
  const size = sizeOf(this.font);
  const width = [...text].reduce((sum, char) => sum + (char > '\u2e80' ? size : size / 2), 0);
  return {
    width,
    actualBoundingBoxLeft: 0,
    actualBoundingBoxRight: width,
    actualBoundingBoxAscent: size * 0.8,
    actualBoundingBoxDescent: size * 0.2,
    fontBoundingBoxAscent: size * 0.8,
    fontBoundingBoxDescent: size * 0.2,
  };
}

DOMAdapter.set({
  ...DOMAdapter.get(),
  getNavigator: () => globalThis.navigator,
  getCanvasRenderingContext2D: () => class {} as never,
  createCanvas: (width = 1, height = 1) => {
    // It takes every drawing and draws nothing.
    const getShaderPrecisionFormat = () => ({ precision: 0 });
    const known = { font: '10px sans-serif', measureText, getShaderPrecisionFormat };
    const context = new Proxy(known as Record<string, unknown>, {
      get: (own, name: string) => own[name] ?? (() => undefined),
    });
    return { width, height, getContext: (kind: string) => (kind === '2d' ? context : {}) } as never;
  },
});

const { usePlatform } = await import('#engine/platform');
usePlatform((await import('#engine/browserPlatform')).browserPlatform);

// The file is a module also without imports of its own.
export {};
