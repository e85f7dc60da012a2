/*
 * Steps the ticker by hand and compares where a shaken object stands after each frame. Each test
 * has its own `ShockUtils`, but the shakes run on the shared `TimerManager`, one offset a frame.
 */
import { Container } from 'pixi.js';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ticker } from '#engine/Ticker';
import { ShockUtils } from '#framework/ShockUtils';

let restore: () => void;
let shocks: ShockUtils;
beforeEach(() => {
  [, restore] = ManualPlatform.install();
  shocks = new ShockUtils();
});
afterEach(() => restore());

/** Where the object stands after each of the next frames. */
function frames(object: Container, count: number): [number, number][] {
  return Array.from({ length: count }, () => {
    ticker.step();
    return [object.x, object.y];
  });
}

function objectAt(x: number, y: number): Container {
  const object = new Container();
  object.position.set(x, y);
  return object;
}

test('a map goes up and down and is back on the tenth frame; a second shake has to wait', () => {
  const [map, other] = [objectAt(3, 100), objectAt(0, 0)];
  shocks.shock(shocks.MAP, map);
  // Ignored, as the map is still the target; `other` stays at 0, 0 until it is shaken below.
  shocks.shock(shocks.SPRITE, other);
  const cycle = [112, 100, 92].map((y) => [3, y]);
  // Three cycles of three offsets take nine frames: 100 + 12, 100 + 0, 100 - 8. The tenth frame
  // finds the count at 9 and puts the map back.
  expect(frames(map, 11)).toEqual([...cycle, ...cycle, ...cycle, [3, 100], [3, 100]]);
  shocks.shock(shocks.SPRITE, other, 1);
  expect(frames(other, 4)).toEqual([5, -5, 5, 0].map((x) => [x, 0]));
});

test('an object that is gone, or none, leaves the way free for the next', () => {
  const [gone, next] = [objectAt(0, 0), objectAt(0, 0)];
  shocks.shock(shocks.MAP);
  shocks.shock(shocks.MAP, gone);
  gone.destroy();
  // Nothing moves, but the count still runs to 9, and the tenth frame clears the target. Until
  // then `next` would be refused.
  for (let i = 0; i < 10; i++) ticker.step();
  shocks.shock(shocks.MAP, next);
  expect(frames(next, 1)).toEqual([[0, 12]]);
});
