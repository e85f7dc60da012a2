/*
 * Checks the tweens against a clock that is moved by hand. The pass function advances it and then
 * steps the ticker once, so one pass is one frame, however long, and the expected numbers are
 * exact.
 */
import { Container } from 'pixi.js';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ticker } from '#engine/Ticker';
import { Ease, isTweening, pauseTweens, resumeTweens, stopTweens, tween } from '#engine/tween';

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => void ([machine, restore] = ManualPlatform.install()));
afterEach(() => restore());

function pass(ms: number): void {
  machine.advance(ms);
  ticker.step();
}

test('steps follow one another without losing time, and calls come in order', () => {
  const box = { x: 0, alpha: 1 };
  const calls: string[] = [];
  tween(box)
    .to({ x: 100 }, 100)
    .call(() => calls.push(`at ${box.x}`))
    .wait(50)
    .to({ x: 0 }, 100)
    .call(() => calls.push('end'));
  pass(50);
  expect(box.x).toBe(50);
  // Now at 200 ms: the call came at 100, the wait ended at 150, and the way back is half done.
  pass(150);
  expect(box.x).toBe(50);
  expect(calls).toEqual(['at 100']);
  pass(100);
  expect(calls).toEqual(['at 100', 'end']);
  expect(isTweening(box)).toBe(false);
});

test('an opacity stays within its range where the curve does not', () => {
  const box = { alpha: 0 };
  tween(box).to({ alpha: 1 }, 200, Ease.backIn);
  // At 60 of 200 ms backIn is still below 0, so only the clamp gives exactly 0.
  pass(60);
  expect(box.alpha).toBe(0);
  pass(200);
  expect(box.alpha).toBe(1);
});

test('a layer pauses with all that it contains and goes on from there', () => {
  const layer = new Container();
  const inside = layer.addChild(new Container());
  const outside = new Container();
  tween(inside).to({ x: 100, scale: 3 }, 100);
  tween(outside).to({ x: 100 }, 100);
  pass(50);
  pauseTweens(layer);
  pass(1000);
  expect([inside.x, inside.scale.y, outside.x]).toEqual([50, 2, 100]);
  resumeTweens(layer);
  pass(25);
  expect(inside.x).toBe(75);
});

test('an owner stops its own tweens only; a loop runs until then', () => {
  const owner = {};
  const mine = { x: 0 };
  const other = { x: 0 };
  tween(mine, owner).to({ x: 10 }, 10).to({ x: 0 }, 10).loop();
  tween(other).to({ x: 1000 }, 1000);
  // A round takes 20 ms, so 105 ms are five rounds and half of the way to 10.
  pass(105);
  expect(mine.x).toBe(5);
  stopTweens(owner);
  pass(10);
  expect([mine.x, other.x]).toEqual([5, 115]);
});

test('a callback that stops the object ends the chain', () => {
  const box = { x: 0 };
  tween(box)
    .call(() => stopTweens(box))
    .to({ x: 5 }, 0);
  // Both steps take no time and are due in this frame; without the stop, x would be 5 at once.
  pass(0);
  expect(box.x).toBe(0);
});

test('a target that is destroyed holds up no other, and its loop ends', () => {
  const gone = new Container();
  const box = { x: 0 };
  tween(gone).to({ x: 100 }, 100).loop();
  tween(box).to({ x: 100 }, 100);
  pass(50);
  gone.destroy();
  // The loop's step ends here, and a destroyed target doesn't send it back to the first step.
  pass(50);
  expect([box.x, isTweening(gone)]).toEqual([100, false]);
});
