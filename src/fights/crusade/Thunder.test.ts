/*
 * Checks that a lightning strike adds its flash below the field, changes the light on the land,
 * and afterwards takes both back. Time is driven by hand through the manual platform.
 */
import { Container } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { Daylight } from '#battle/looks/Daylight';
import { ManualPlatform } from '#engine/ManualPlatform';
import { Thunder } from '#fights/crusade/Thunder';
import { playFrames } from '#test/frames';

test('lightning is seen behind all figures, and leaves the land as dark as it was', () => {
  const [machine, restore] = ManualPlatform.install();
  const light = vi.fn();
  const landscape = Object.assign(new Container(), { light, shaken: new Container() });
  const [layer, field] = [new Container(), new Container()];
  layer.addChild(landscape, field);
  const battle = { gameObjcetLayer: layer, scenery: { landscape } } as unknown as BaseCombatView;
  const daylight = new Daylight(battle);
  daylight.turn('night', 100);
  // Runs past the turn of 100, so the last light call holds the settled night.
  playFrames(machine, 200);
  const night = light.mock.lastCall;

  new Thunder(battle, daylight).strike(300);
  // The field moves from index 1 to 2: the third child went in beneath it.
  expect([layer.children.length, layer.getChildIndex(field)]).toEqual([3, 2]);
  expect(light.mock.lastCall).not.toEqual(night);
  playFrames(machine, 600);
  expect([layer.children.length, light.mock.lastCall]).toEqual([2, night]);
  restore();
});
