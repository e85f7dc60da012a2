/*
 * Checks on hand-moved time that a view given to expectSoon keeps the stage incomplete until its
 * answer comes, or until 400 ms have gone by without one.
 */
import { Container } from 'pixi.js';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { expectSoon } from '#framework/expectSoon';

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => ([machine, restore] = ManualPlatform.install()));
afterEach(() => {
  stage.removeChildren();
  restore();
});

test.each([
  ['comes', 100, true],
  ['is late', 400, false],
])('what opens keeps the last frame until its answer %s', async (_, ms, isThere) => {
  const isHeld = () => pictureMemory.isIncomplete(stage, machine.now());
  const view = stage.addChild(new Container());
  pictureMemory.open();
  const arrive = expectSoon(view);
  // Stops one millisecond short of the event: at 99 ms nothing has answered yet, at 399 ms the
  // limit hasn't run out.
  machine.advance(ms - 1);
  await Promise.resolve();
  expect(isHeld()).toBe(true);
  if (isThere) arrive();
  else machine.advance(1);
  for (let turn = 0; turn < 4; turn++) await Promise.resolve();
  expect(isHeld()).toBe(false);
});
