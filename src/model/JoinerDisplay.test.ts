/*
 * Checks where a combatant's HP bar stands and how it follows his life. The later tests set the
 * static `JoinerInfo.display`, through which a joiner makes and updates his bar, and have to set
 * it back to null, as it is shared. Those that count time also install a manual clock and restore
 * it at the end.
 */
import { Container } from 'pixi.js';
import { beforeAll, expect, test } from 'vitest';
import { CharType } from '#consts/CharType';
import { ManualPlatform } from '#engine/ManualPlatform';
import { isTweening } from '#engine/tween';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';

beforeAll(useGameScreens);

/** 500 high and shown at 0.4. */
const figure = (bones: Record<string, number>) => ({
  h: 500,
  skel: { y: 0, scale: { y: 0.4 }, bonePosition: (name: string) => (name in bones ? { x: 0, y: bones[name] } : null) },
});

// The figure is 500 * 0.4 = 200 high and the gap is 24. A monster gets -200 - 24 = -224, whatever
// its bones. A character gets 0 - 480 + 292 = -188 by the bone, or -0.45 * 200 - 24 = -114 without
// it. With no figure only the gap is left.
test.each([
  ['a monster', CharType.MONSTER, figure({ Dizzy: 480 }), -224],
  ['a character', CharType.CHAR, figure({ dizzy: 480 }), -188],
  ['a character without the bone', CharType.CHAR, figure({}), -114],
  ['one whose figure is missing', CharType.CHAR, null, -24],
])('the HP bar stands above %s', (_who, charType, ske, y) => {
  const spine = Object.assign(new Container(), { ske });
  const joiner = Object.assign(new JoinerInfo(), { charType, spine, maxHp: 700 });
  const bar = new JoinerDisplay(() => {}).createHpBar(joiner);
  expect(bar).toMatchObject({ label: 'ProgHp', x: 0, y, min: 0, max: 700, value: 700, parent: spine });
});

test('nothing of a life shows any more from the deadly blow on, not even while it is counted down', () => {
  const [machine, restore] = ManualPlatform.install();
  const joiner = Object.assign(new JoinerInfo(), { hp: 60, maxHp: 100 });
  JoinerInfo.display = new JoinerDisplay(() => {});
  const life = joiner.createHpBar()!.find('bar')!;
  const seen = [life.visible];
  // Comes before `loseHp`, as in a battle where the blow lands before the record counts it.
  JoinerInfo.display.showEnd(joiner);
  playFrames(machine, 100);
  joiner.loseHp(60);
  // Looks every 20 ms, so that a life shown again for a moment during the countdown would be
  // caught.
  for (let i = 0; i < 10; i++) {
    seen.push(life.visible);
    playFrames(machine, 20);
  }
  expect(seen).toEqual([true, ...Array(10).fill(false)]);
  joiner.reclaim();
  JoinerInfo.display = null;
  restore();
});

test('a life moves at once with the number that tells of it, and later and slowly without one', () => {
  const [machine, restore] = ManualPlatform.install();
  const joiner = Object.assign(new JoinerInfo(), { hp: 100, maxHp: 100 });
  const display = new JoinerDisplay(() => {});
  JoinerInfo.display = display;
  const bar = joiner.createHpBar()!;
  joiner.loseHp(10);
  playFrames(machine, 400);
  // Still 100 after 400 ms: without a number the bar waits before it moves.
  const seen = [bar.value];
  display.showLife(joiner, 60, true);
  // The record now comes down from 90 to the 60 already told, so the bar has nothing more to do.
  joiner.loseHp(30);
  playFrames(machine, 140);
  seen.push(bar.value);
  joiner.loseHp(20);
  playFrames(machine, 1700);
  seen.push(bar.value);
  expect(seen).toEqual([100, 60, 40]);
  joiner.reclaim();
  JoinerInfo.display = null;
  restore();
});

test('the life of whoever is about to fall pulses until he is helped, or has left the field', () => {
  const joiner = Object.assign(new JoinerInfo(), { hp: 100, maxHp: 100 });
  const display = new JoinerDisplay(() => {});
  JoinerInfo.display = display;
  const life = joiner.createHpBar()!.find('bar')!;
  // Only the life passed in changes, while the joiner's own `hp` stays at 100, so the pulse must
  // go by what is shown. Of 100, the values 20, 10 and 5 count as in need; 60 ends the pulse.
  const seen = [90, 20, 10, 60, 5].map((hp) => {
    display.showLife(joiner, hp, true);
    return isTweening(life);
  });
  joiner.reclaim();
  expect([...seen, isTweening(life)]).toEqual([false, true, true, false, true, false]);
  JoinerInfo.display = null;
});
