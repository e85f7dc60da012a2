import type { Container, PointData, WebGLRenderer } from 'pixi.js';
import { frames } from '#engine/engine';
import { isShown } from '#engine/isShown';
import { stage } from '#engine/Stage';
import { UIImage } from '#ui/UIImage';

const WARM_UP = 20;
const FRAMES = 120;
const BYTES_PER_PIXEL = 4;
const DRAWING = ['drawElements', 'drawArrays', 'drawElementsInstanced', 'drawArraysInstanced'] as const;

/** What the engine leaves there for tools. */
const renderer = () =>
  (globalThis as unknown as { __PIXI_DEVTOOLS__: { renderer: WebGLRenderer } }).__PIXI_DEVTOOLS__.renderer;

export const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));
export const nextFrame = () => new Promise(requestAnimationFrame);

/** Milliseconds of script that a frame takes, in the middle of many frames, while `step` moves what is on the stage. */
export async function frameTime(step: (frame: number) => void): Promise<number> {
  return median((await frameTimes(WARM_UP + FRAMES, step)).slice(WARM_UP));
}

export const median = (values: number[]): number => [...values].sort((a, b) => a - b)[values.length >> 1];

/** The script of each frame. `step` may give the time of what has run before it. */
export async function frameTimes(count: number, step: (frame: number) => unknown): Promise<number[]> {
  const times: number[] = [];
  frames.pause();
  for (let frame = 0; frame < count; frame++) {
    await nextFrame();
    const start = performance.now();
    const before = Number(step(frame)) || 0;
    frames.step();
    times.push(performance.now() - start + before);
  }
  frames.resume();
  return times;
}

/** What the graphics chip has to do for the screen that shows, and what it holds by now. */
export function graphics(): { drawCalls: number; megabytes: number } {
  const { gl, texture } = renderer();
  let drawCalls = 0;
  for (const name of DRAWING) {
    const draw = gl[name] as (...args: unknown[]) => void;
    Object.assign(gl, {
      [name]: (...args: unknown[]) => {
        drawCalls++;
        draw.apply(gl, args);
      },
    });
  }
  renderer().render(stage);
  for (const name of DRAWING) Reflect.deleteProperty(gl, name);
  // What was unloaded leaves a gap for a while.
  const pixels = texture.managedTextures
    .filter(Boolean)
    .reduce((sum, { pixelWidth, pixelHeight }) => sum + pixelWidth * pixelHeight, 0);
  return { drawCalls, megabytes: (pixels * BYTES_PER_PIXEL) / 2 ** 20 };
}

/** From now on the graphics chip, or the program in its place, hears of everything, but has nothing to draw. */
export function drawNothing(): void {
  const { gl, canvas } = renderer();
  const { drawElements } = gl;
  gl.drawElements = (mode, _count, type, offset) => drawElements.call(gl, mode, 0, type, offset);
  gl.clear = () => {};
  (canvas as HTMLCanvasElement).style.opacity = '0';
}

/** The middle of the uppermost component of that name, or of the top of the stage when none shows. */
export function placeOf(name: string): PointData {
  const shown = stage.getChildrenByLabel(name, true).filter(isShown);
  const box = shown.at(-1)?.getBounds() ?? { x: 0, y: 0, width: stage.width, height: 8 };
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** Waits until the player sees the panel with all its pictures. */
export async function untilShown(panel: string): Promise<void> {
  const isThere = () => stage.getChildrenByLabel(panel, true).some(isComplete);
  while (!isThere()) await nextFrame();
  await new Promise<void>((done) => frames.afterDrawing(done));
}

function isComplete(object: Container): boolean {
  if (!object.visible) return true;
  if (object instanceof UIImage && object.src && !object.children.length) return false;
  return object.children.every(isComplete);
}
