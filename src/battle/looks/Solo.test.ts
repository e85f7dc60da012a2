/*
 * Plays blows against a Solo whose battle is a stub with a clock moved by hand, so that each
 * outcome follows from Solo's own times and shares. Blows are announced with begin or fell, and
 * volumeOf, roleOf or begin's result then tells who got the attention. The clock outlives a test,
 * so each later one first sets it back to 0.
 */
import { expect, test, vi } from 'vitest';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { Solo } from '#battle/looks/Solo';
import { JoinerStatus } from '#consts/JoinerStatus';
import { JoinerType } from '#consts/JoinerType';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';

const time = { now: 0 };
const sure = new Map<ActRst, number>();
const battle = { time, hits: { foresee: (blow: ActRst) => sure.get(blow) ?? 0 } } as unknown as BaseCombatView;
/**
 * Solo tells blows apart by their skill object and strikers by their actor object, so each call
 * makes new ones.
 */
const blowOf = (leader: number) =>
  new ActRst({ leader } as JoinerInfo, {} as JoinerInfo, { itemId: 'none' } as SkillInfo);

test('one blow at a time is loud, the leaders go first, and nobody falls unheard', () => {
  const solo = new Solo(battle);
  const [first, second, partner, deadly] = [blowOf(1), blowOf(1), blowOf(0), blowOf(0)];
  const loud = () => [first, second, partner, deadly].map((blow) => solo.volumeOf(blow) === 'loud');

  solo.begin(first, 400);
  time.now = 300;
  // The first blow holds its place until 400 + 330 = 730; at 300 the second only joins the chorus,
  // which isn't loud.
  solo.begin(second, 400);
  expect(loud()).toEqual([true, false, false, false]);

  // It has been looked at.
  time.now = 850;
  // A companion has to wait until 730 + 160 = 890, a leader who hasn't led yet only until 730.
  solo.begin(partner, 400);
  solo.begin(second, 400);
  expect(loud()).toEqual([false, true, false, false]);

  solo.fell(deadly);
  expect(loud()).toEqual([false, false, false, true]);
  expect([solo.roleOf(deadly), solo.roleOf(blowOf(0))]).toEqual(['leads', 'leftOut']);
});

test('what takes as much as any other blow is seen in full, whoever strikes meanwhile', () => {
  time.now = 0;
  const solo = new Solo(battle);
  const [scratch, great, late] = [blowOf(0), blowOf(1), blowOf(0)];
  for (const [blow, atk] of [
    [scratch, 900],
    [great, 50_000],
    [late, 2000],
  ] as const) {
    blow.target.maxHp = 1_000_000;
    sure.set(blow, atk);
  }
  solo.begin(great, 400);
  time.now = 900;
  solo.begin(scratch, 400);
  time.now = 1000;
  // Its striker led a moment ago, but 50,000 is the greatest amount so far, so the blow counts as
  // heavy and outranks the scratch.
  solo.begin(great, 400);
  solo.begin(late, 400);
  expect([scratch, great, late].map((blow) => solo.volumeOf(blow))).toEqual(['unseen', 'loud', 'usual']);
});

test('neither leader strikes alone for long, however heavy the blows of the other are', () => {
  time.now = 0;
  const solo = new Solo(battle);
  const [strong, weak] = [blowOf(1), blowOf(1)];
  for (const { target } of [strong, weak]) target.maxHp = 100;
  sure.set(strong, 60);
  solo.begin(strong, 400);
  solo.begin(weak, 400);
  time.now = 800;
  solo.begin(weak, 400);
  time.now = 900;
  // Both rank as leads, and the weak blow lands only at 1530 - 330 = 1200, so the heavy one can't
  // cut in at 900.
  solo.begin(strong, 400);
  expect([strong, weak].map((blow) => solo.volumeOf(blow))).toEqual(['unseen', 'loud']);
});

test('of those who only follow one after another is seen to strike', () => {
  time.now = 0;
  const solo = new Solo(battle);
  // The first leads until 1330; the second opens a chorus at 100, which lets nobody else in before
  // 800.
  const seenAt = [0, 100, 200, 800].map((now) => {
    time.now = now;
    return solo.begin(blowOf(0), 1000);
  });
  expect(seenAt).toEqual([true, true, false, true]);
});

test('an effect that has been seen in full is felt in full, whoever falls before it lands', () => {
  time.now = 0;
  const solo = new Solo(battle);
  const [flying, beside, unseen, deadly] = [blowOf(1), blowOf(0), blowOf(0), blowOf(0)];
  for (const blow of [flying, beside, unseen]) solo.begin(blow, 900);
  // Asking for the role is what marks the flying blow as seen, so it must come before the fall.
  expect([solo.roleOf(flying), solo.roleOf(unseen)]).toEqual(['leads', 'leftOut']);
  solo.fell(deadly);
  expect([flying, unseen].map((blow) => solo.volumeOf(blow))).toEqual(['loud', 'unseen']);
});

test('before the only enemy whoever has no room to leap holds his arm, and his blow drowns nobody', () => {
  time.now = 0;
  let hasRoom = false;
  // No forecast is needed here: against a lord no blow is weighed beforehand.
  const solo = new Solo({ time, dashes: { hasRoom: () => hasRoom } } as unknown as BaseCombatView, true);
  const leaps = () => {
    const blow = blowOf(0);
    blow.actor.type = JoinerType.WARRIOR;
    return [solo.begin(blow, 400), solo.volumeOf(blow)];
  };
  expect(leaps()).toEqual([false, 'hushed']);
  hasRoom = true;
  expect(leaps()).toEqual([true, 'loud']);
});

test('nobody is seen to strike at whoever has been felled by another blow', () => {
  time.now = 0;
  const solo = new Solo(battle);
  const strikes = [blowOf(1), blowOf(1)].map((blow) => {
    const strike = vi.fn();
    Object.assign(blow.actor, { spine: { isStriking: false, strike } });
    blow.target.status = JoinerStatus.DEAD;
    return { blow, strike };
  });
  const [deadly, late] = strikes;
  solo.fell(deadly.blow);
  solo.told(deadly.blow);
  // Both targets are dead, so only the blow that fell announced may still be shown.
  solo.told(late.blow);
  expect(strikes.map(({ strike }) => strike.mock.calls.length)).toEqual([1, 0]);
});
