/*
 * Checks, frame by frame on a clock driven by hand, that a scrolling strip keeps the whole width
 * of the stage covered and that its pieces stay put once it is paused.
 */
import { Texture, TextureSource } from 'pixi.js';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { ScrollBg } from '#model/ScrollBg';
import { playFrames } from '#test/frames';

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => void ([machine, restore] = ManualPlatform.install()));
afterEach(() => restore());

/**
 * Sorted from left to right, since the comparison of neighbours below can't rely on the order in
 * the array.
 */
const places = (strip: ScrollBg) => strip.bmpArr.map((piece) => piece.x).sort((a, b) => a - b);

test.each([
  { width: 1280, pieces: 2 },
  { width: 644, pieces: 2 },
  { width: 204, pieces: 5 },
])('a strip of pictures $width wide has $pieces pieces and no gap wherever it stands', ({ width, pieces }) => {
  const strip = new ScrollBg(new Texture({ source: new TextureSource({ width, height: 10 }) }));
  expect(strip.bmpArr).toHaveLength(pieces);
  strip.start(9);
  for (let step = 0; step < 400; step++) {
    playFrames(machine, 20);
    const xs = places(strip);
    expect(xs[0]).toBeLessThanOrEqual(0);
    expect(xs.at(-1)! + width).toBeGreaterThanOrEqual(stage.width);
    // Neighbours overlap by 4: pictures 204 wide have to stand exactly 200 apart.
    expect(xs.every((x, i) => i === 0 || x === xs[i - 1] + width - 4)).toBe(true);
  }
  strip.pause();
  const stopped = places(strip);
  playFrames(machine, 100);
  expect(places(strip)).toEqual(stopped);
  strip.destroy();
});
