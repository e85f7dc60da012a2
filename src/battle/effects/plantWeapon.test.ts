/*
 * Checks that the drawing of earth which plantWeapon adds to a figure is destroyed as soon as the
 * figure leaves its parent.
 */
import { Container, Graphics } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { plantWeapon } from '#battle/effects/plantWeapon';
import { SpineType } from '#consts/SpineType';
import type { SpineObject } from '#model/SpineObject';
import { SpineSprite } from '#model/SpineSprite';

test('the ground around a weapon goes with it', () => {
  // Without a parent plantWeapon would return false and plant nothing.
  const figure = new Container().addChild(new SpineSprite(SpineType.CHAR, '102001'));
  const skel = Object.assign(new Container(), {
    bonePosition: () => ({ x: 0, y: 90 }),
    tipPosition: () => ({ x: 60, y: 90 }),
  });
  // ske is a getter, so what it returns is replaced.
  vi.spyOn(figure, 'ske', 'get').mockReturnValue({ skel } as unknown as SpineObject);
  expect(plantWeapon(figure)).toBe(true);
  const ground = figure.children.find((child) => child instanceof Graphics)!;
  expect(ground.destroyed).toBe(false);
  figure.removeFromParent();
  expect(ground.destroyed).toBe(true);
});
