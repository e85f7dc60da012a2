/*
 * Checks the order of a clip's pictures over time, and when it reports its end. A manual clock
 * replaces the platform's, so each test decides how far time moves; the pictures are registered
 * before the clip looks up its series by name.
 */
import { Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { playFrames } from '#test/frames';
import { addPictures } from '#ui/pictures';
import { UIClip } from '#ui/UIClip';

let machine: ManualPlatform;
let restore: () => void;
let clip: UIClip;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  machine.advance(1000);
  const names = ['flame0', 'flame1', 'flame2', 'flame3'];
  addPictures({
    sheets: {},
    frames: {},
    files: Object.fromEntries(names.map((name) => [name, { file: '', width: 1, height: 1 }])),
  });
  for (const name of names) resources.put(name, Texture.WHITE);
  clip = new UIClip();
  clip.frames = 'flame';
});
afterEach(() => {
  clip.destroy({ children: true });
  restore();
});

/** The frames that show, one every 40 ms. */
function shownFrames(count: number): string {
  let seen = '';
  for (let frame = 0; frame < count; frame++) {
    playFrames(machine, 42);
    seen += clip.src.at(-1);
  }
  return seen;
}

test('a part plays as often as is asked, ends on its last frame and tells so', () => {
  const onEnd = vi.fn();
  clip.play(2, 1, 3, onEnd);
  // One round has 3 pictures, so two rounds take 6 steps. The seventh reading finds the clip
  // ended, resting on picture 3.
  expect(shownFrames(9)).toBe('123123333');
  expect(onEnd).toHaveBeenCalledOnce();
  expect(clip.playing).toBe(false);
});

test('a clip may swing for ever', () => {
  clip.swings = true;
  clip.playing = true;
  // Every round shows all four pictures, so the one at each turn appears twice running: 0123,
  // 3210, 01.
  expect(shownFrames(10)).toBe('0123321001');
});

test('a clip without pictures ends at once', () => {
  const onEnd = vi.fn();
  clip.frames = 'smoke';
  clip.play(1, 0, 16, onEnd);
  expect(onEnd).toHaveBeenCalledOnce();
});
