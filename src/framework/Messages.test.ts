import { expect, test } from 'vitest';
import { GameConst } from '#consts/GameConst';
import { PlainController } from '#test/PlainController';

test('the type check refuses what a message does not carry, and a handler that expects something else', () => {
  const controller = new PlainController();
  controller.registerFunc(GameConst.SETTING_BGMUSIC_VOLUME, (percent) => percent.toFixed());
  // @ts-expect-error a text in place of a number
  expect(() => controller.applyFunc(GameConst.SETTING_BGMUSIC_VOLUME, 'loud')).toThrow();
  // @ts-expect-error a handler for texts
  controller.registerFunc(GameConst.SETTING_BGMUSIC_VOLUME, (percent: string) => percent.trim());
  // @ts-expect-error the hub's routes say what their messages carry
  controller.applyFunc(GameConst.DISPATCH_TO_CITY);
  // Nobody has declared this one.
  controller.registerFunc(1, (name: string) => `hello ${name}`);
  expect(controller.applyFunc(1, 'you')).toBe('hello you');
});
