import 'pixi.js/events';
import 'pixi.js/filters';
import { CanvasTextPipe, CanvasTextSystem, type Container, extensions, Filter, Point, WebGLRenderer } from 'pixi.js';
import { browserPlatform } from '#engine/browserPlatform';
import { chores } from '#engine/chores';
import { FrameLoop } from '#engine/FrameLoop';
import { photographWith } from '#engine/photograph';
import { pictureMemory } from '#engine/pictureMemory';
import { pictureUpload } from '#engine/pictureUpload';
import { usePlatform } from '#engine/platform';
import { rehearseWith } from '#engine/rehearse';
import { DESIGN_HEIGHT, DESIGN_WIDTH, stage } from '#engine/Stage';
import { setAudioBackEnd } from '#engine/sound/soundLoader';
import { TextPipe } from '#engine/TextPipe';
import { TextSheets, textSheetUpload } from '#engine/TextSheets';

export const ENGINE_VERSION = '1.0';

export interface EngineOptions {
  renderMode: 'webgl';
  /** 3 plays sound through plain audio elements. */
  audioType: 0 | 3;
  /** The screen's pixels for each pixel of the page. */
  canvasScaleFactor: number;
  /** Name of the global class that is put on the stage first. */
  entryClass: string;
}

/** What happens when the app leaves the screen and when it comes back. */
export const lifecycle = {
  onPause: (): void => {},
  onResume: (): void => {},
};

/** Set once the engine has started. */
export let frames: FrameLoop;

/** Opens the stage on the page and creates the entry class. */
export async function startEngine(options: EngineOptions): Promise<void> {
  usePlatform(browserPlatform);
  setAudioBackEnd(options.audioType);
  // As sharp as the rest of the stage.
  Filter.defaultOptions.resolution = 'inherit';
  extensions.remove(CanvasTextPipe, CanvasTextSystem);
  extensions.add(TextPipe, TextSheets, textSheetUpload);
  const renderer = new WebGLRenderer();
  await renderer.init({
    width: DESIGN_WIDTH,
    height: DESIGN_HEIGHT,
    background: 0x000000,
    skipExtensionImports: true,
    powerPreference: 'high-performance',
  });
  // With every texture that one draw call may choose from, each of its pixels takes longer.
  const limitTextures = () => {
    renderer.limits.maxBatchableTextures = 8;
  };
  limitTextures();
  // A new context has new limits.
  renderer.runners.contextChange.add({ contextChange: limitTextures });
  alignInFilters(renderer);
  const { canvas } = renderer;
  document.body.prepend(canvas);

  const fitScreen = () => {
    // A keyboard makes the page lower for a while; the picture behind it stays as it is.
    if (document.activeElement?.matches('input, textarea')) return;
    const { clientWidth, clientHeight } = document.documentElement;
    // Wider than portrait: the stage keeps its design shape in the middle.
    const width = Math.min(clientWidth, (clientHeight * DESIGN_WIDTH) / DESIGN_HEIGHT);
    const height = Math.round((clientHeight * DESIGN_WIDTH) / width);
    renderer.resize(DESIGN_WIDTH, height, (width * options.canvasScaleFactor) / DESIGN_WIDTH);
    Object.assign(canvas.style, { width: `${width}px`, height: `${clientHeight}px` });
    stage.resize(height);
  };
  fitScreen();
  window.addEventListener('resize', fitScreen);
  document.addEventListener('focusout', () => setTimeout(fitScreen, 300));

  // PixiJS doesn't hear of a touch that the phone takes away, as for a call: it ends beside everything.
  window.addEventListener('pointercancel', ({ pointerId, pointerType }) =>
    window.dispatchEvent(new PointerEvent('pointerup', { pointerId, pointerType })),
  );

  // Each touch has another id, under which PixiJS would keep for ever what lay below the finger. It looks there once more
  // when the finger is away.
  const touches: Record<number, object> = Reflect.get(renderer.events.rootBoundary, 'mappingState').trackingData;
  window.addEventListener('pointerup', ({ pointerId, pointerType }) => {
    if (pointerType !== 'mouse') setTimeout(() => delete touches[pointerId]);
  });

  // Where PixiJS's browser extension looks, and the play tests.
  Object.assign(globalThis, { __PIXI_DEVTOOLS__: { stage, renderer } });

  const upload = pictureUpload(renderer);
  rehearseWith(renderer);
  photographWith(renderer);
  const { context } = renderer;
  const draw = () => {
    // The phone may have taken the graphics chip away for a while.
    if (context.isLost || pictureMemory.isIncomplete(stage, performance.now())) return false;
    renderer.render(stage);
    return true;
  };
  frames = new FrameLoop(draw, (spent) => {
    if (context.isLost) return;
    const now = performance.now();
    pictureMemory.take(upload, now, spent);
    chores.take(spent + performance.now() - now);
  });
  // What has come since the last frame has no place yet: a tap far from it would count as one on it.
  const showAll = (event: PointerEvent) => {
    if (context.isLost) return;
    const canMean = pictureMemory.hurry(stage, performance.now());
    renderer.render(stage);
    // Otherwise it only shows what has opened.
    if (!canMean(findTarget(renderer, event))) event.stopImmediatePropagation();
  };
  window.addEventListener('pointerdown', showAll, { capture: true });
  frames.resume();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) {
      frames.pause();
      pictureMemory.rest();
      chores.rest();
      lifecycle.onPause();
    } else lifecycle.onResume();
  });

  const Entry = (globalThis as unknown as Record<string, new () => Container>)[options.entryClass];
  stage.addChild(new Entry());
}

/** What lies under the finger. */
function findTarget({ events }: WebGLRenderer, { clientX, clientY }: PointerEvent): Container | null {
  const point = new Point();
  events.mapPositionToPoint(point, clientX, clientY);
  events.rootBoundary.rootTarget = stage;
  return events.rootBoundary.hitTest(point.x, point.y);
}

/** A filter draws upside down: with so much more, what lies halfway between two pixels still goes up. */
const UPWARDS = 0.01;

/**
 * Texts stand on whole pixels. PixiJS counts those of the whole texture that a filter draws to, and not of the part that it
 * uses, which would blur them.
 */
function alignInFilters({ globalUniforms, renderTarget }: WebGLRenderer): void {
  const bind = globalUniforms.bind.bind(globalUniforms);
  globalUniforms.bind = ({ offset, ...options }) => {
    const { width, height } = renderTarget.viewport;
    bind({ ...options, size: [width, height], offset: offset && { x: offset.x, y: offset.y + UPWARDS } });
  };
}
