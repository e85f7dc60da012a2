/*
 * Draws texts through a TextPipe over a stubbed renderer and counts those that reach the batch.
 * Each simulated frame first steps the shared ticker, which sets the allowance for the texts still
 * waiting, and then raises the tick, which lets the pipe take it up.
 */
import { InstructionSet, type Renderer, Text, Texture } from 'pixi.js';
import { beforeEach, expect, test, vi } from 'vitest';
import { TextPipe } from '#engine/TextPipe';
import { ticker } from '#engine/Ticker';

const TEXTS = 30;
const PIXI = 1;

let renderer: { tick: number };
let pipe: TextPipe;
const shown = new Set<unknown>();

beforeEach(() => {
  shown.clear();
  const fake = {
    uid: PIXI,
    tick: 0,
    resolution: 1,
    runners: { resolutionChange: { add: vi.fn() }, contextChange: { add: vi.fn() } },
    gc: { addResourceHash: vi.fn(), addResource: vi.fn() },
    canvasText: { getManagedTexture: () => Texture.WHITE, decreaseReferenceCount: vi.fn() },
    renderPipes: { batch: { addToBatch: ({ renderable }: { renderable: Text }) => shown.add(renderable) } },
  };
  renderer = fake;
  pipe = new TextPipe(fake as unknown as Renderer);
});

/** How many of the texts a frame shows, with that opacity. */
function frame(texts: Text[], alpha: number): number {
  ticker.step();
  renderer.tick++;
  shown.clear();
  for (const text of texts) {
    text.alpha = alpha;
    pipe.addRenderable(text, new InstructionSet());
  }
  return shown.size;
}

const texts = () => Array.from({ length: TEXTS }, (_, i) => new Text({ text: `第${i}行` }));

test('texts that can be read are drawn at once, those of a window that is fading in a few a frame', () => {
  expect(frame(texts(), 1)).toBe(TEXTS);
  const window = texts();
  const counts = [0, 0.1, 0.2].map((alpha) => frame(window, alpha));
  // The allowance begins at 1 letter, so one text shows. The other 29 have 107 letters; a sixth is
  // under 20, so the next frame takes 20: seven texts of 3 letters, since the last may overdraw.
  expect(counts[0]).toBeLessThan(TEXTS / 2);
  expect(counts[1]).toBeGreaterThan(counts[0]);
  expect(counts[2]).toBeGreaterThan(counts[1]);
  expect(frame(window, 0.5)).toBe(TEXTS);
  // Faint again, but all have their pictures, so none needs a turn.
  expect(frame(window, 0.2)).toBe(TEXTS);
});

test('a text that goes while it waits holds up none of the others', () => {
  const window = texts();
  const first = frame(window, 0);
  window.pop()!.destroy();
  // Without a share for those who wait, each frame would draw one.
  expect(frame(window, 0.1)).toBeGreaterThan(first + 1);
});
