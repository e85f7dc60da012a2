/*
 * Runs the limiter through lists of timed plays on a clock set by hand, and compares the numbers
 * of the admitted plays with the expected ones. Each row gets a new limiter, because the budget
 * and the last play times live in the instance. The row's prepare step sets the mode before the
 * first play.
 */
import { expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { BattleSoundLimiter } from '#framework/sound/BattleSoundLimiter';

const before = () => {};
const battle = (limiter: BattleSoundLimiter) => limiter.setBattleMode(true);
const afterBattle = (limiter: BattleSoundLimiter) => limiter.setBattleMode(false);
const harmony = (limiter: BattleSoundLimiter) => limiter.setHarmonyOsThrottle(true);

/** Plays as time in ms, key and priority; the admitted ones are those whose number is listed. */
test.each([
  ['two a window at first', before, ['0 a', '5 b', '10 c', '17 c'], [0, 1, 3]],
  ['a key every 80 ms at first', before, ['0 a', '79 a', '80 a'], [0, 2]],
  ['one a window in battle', battle, ['0 a', '16 b', '17 b'], [0, 2]],
  ['a key every 120 ms in battle', battle, ['0 a', '119 a', '120 a'], [0, 2]],
  ['three a window after a battle', afterBattle, ['0 a', '1 b', '2 c', '3 d', '60 a'], [0, 1, 2, 4]],
  ['priority 3 always, but counted', battle, ['0 a', '1 a 3', '2 b 2', '3 b 3'], [0, 1, 3]],
  ['a key every 160 ms on HarmonyOS', harmony, ['0 a', '1 b', '159 a', '160 a'], [0, 3]],
])('%s', (_, prepare, plays, admitted) => {
  const [machine, restore] = ManualPlatform.install();
  const limiter = new BattleSoundLimiter();
  prepare(limiter);
  const answers = plays.map((play) => {
    const [time, key, priority = '1'] = play.split(' ');
    // The offset puts the first play more than 16 ms after the limiter's initial frame time of 0,
    // so it opens a window: 1010 still belongs to it, 1017 opens the next.
    machine.time = 1000 + Number(time);
    return limiter.canPlay(key, Number(priority));
  });
  restore();
  expect(answers.flatMap((yes, index) => (yes ? [index] : []))).toEqual(admitted);
});
