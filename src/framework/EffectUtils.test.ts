/*
 * Runs the looping effects on a hand-driven clock and reads the changed property after equal steps
 * of time. A single `EffectUtils` serves all the tests; it remembers its state by object, so a new
 * container in each test starts clean.
 */
import { AlphaFilter, Container } from 'pixi.js';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ticker } from '#engine/Ticker';
import { isTweening } from '#engine/tween';
import { EffectUtils } from '#framework/EffectUtils';

const effects = new EffectUtils();
let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
});
afterEach(() => restore());

/** What the function gives after each step of time. */
function sample<T>(count: number, ms: number, read: () => T): T[] {
  // The clock has to move before the ticker steps, and the value is read last, so each entry shows
  // the state at the end of its step.
  return Array.from({ length: count }, () => {
    machine.advance(ms);
    ticker.step();
    return read();
  });
}

test('a flash is one glow that goes and comes; its end leaves the other filters', () => {
  const object = new Container();
  const other = new AlphaFilter();
  object.filters = [other];
  effects.startFlash(object, true, 0xcc0000, 100);
  // The object has a flash already, so this call adds neither a filter nor a second tween, and the
  // first colour stays.
  effects.startFlash(object, true, 0x00cc00, 100);
  expect(object.filters).toHaveLength(2);
  const glow = object.filters[1] as unknown as { alpha: number; color: number };
  expect(glow.color).toBe(0xcc0000);
  expect(sample(5, 50, () => glow.alpha)).toEqual([0.5, 0, 0.5, 1, 0.5]);
  effects.stopFlash(object);
  expect(object.filters).toEqual([other]);
  expect(isTweening(glow)).toBe(false);
});

test('an outline and a flash do not touch each other', () => {
  const object = new Container();
  effects.stroke(object, 0xffffff, 4);
  effects.startFlash(object, false, 0xcc0000, 100);
  effects.removeStroke(object);
  expect(object.filters).toHaveLength(1);
  effects.stopFlash(object);
  effects.stopFlash(object);
  expect(object.filters).toEqual([]);
});

test('what is shaken comes back to where it stood, however often it was started', () => {
  const object = new Container();
  object.y = 50;
  effects.startShake(object, 100);
  expect(sample(5, 50, () => object.y)).toEqual([60, 70, 60, 50, 60]);
  // The object is at 60 here, in mid-swing. The resting place noted at the first start is kept, so
  // stopping brings it back to 50.
  effects.startShake(object, 100);
  effects.stopShake(object);
  effects.stopShake(object);
  expect(sample(1, 50, () => object.y)).toEqual([50]);
});

test('turning goes on round after round', () => {
  const object = new Container();
  effects.rotate(object, 400);
  // 400 ms a round make 90 degrees a step. Each round opens with a jump to 0, so the fourth
  // reading is 0 and not 360.
  expect(sample(6, 100, () => Math.round(object.angle))).toEqual([90, 180, 270, 0, 90, 180]);
});
