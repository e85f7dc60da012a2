import { usePlatform } from '#engine/platform';

/** Every figure and every clip can be loaded, and shows nothing. A clip takes 200 ms. */
export function useBlankFigures(): void {
  const frames = [{ res: 'a', duration: 4 }];
  const files = {
    ...{ skeleton: { width: 200, height: 300 }, bones: [{ name: 'root' }], animations: { idle: {}, Attack: {} } },
    ...{ res: { a: { x: 0, y: 0, w: 4, h: 4 } }, mc: { any: { frameRate: 20, frames } } },
  };
  usePlatform({
    loadText: async (url) => (url.endsWith('.atlas') ? 'page.png\nsize: 8, 8' : JSON.stringify(files)),
    loadImage: async () => ({ width: 8, height: 8 }) as ImageBitmap,
  });
}
