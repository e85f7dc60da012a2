/*
 * Checks when a lord's strike is hidden because he is about to fall, using a stub battle with a
 * clock the tests set by hand. Each blow is announced with its delay; the answers of `begin` and
 * `volumeOf` and the list of recalled fighters show what was decided.
 */
import { expect, test } from 'vitest';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { LastBlow } from '#battle/looks/LastBlow';
import { BattlePos } from '#consts/BattlePos';
import { CharType } from '#consts/CharType';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

/**
 * At 60 a blow, one leaves 40 of these 100 and a second one fells.
 */
const fighter = (pos: BattlePos, charType: CharType) =>
  ({ pos, charType, leader: 1, hp: 100, maxHp: 100, acts: [] }) as unknown as JoinerInfo;

/** The blows take 60 each. */
function begin() {
  const [hero, lord] = [fighter(BattlePos.LEFT, CharType.CHAR), fighter(BattlePos.RIGHT, CharType.MONSTER)];
  const time = { now: 0 };
  const recalled: JoinerInfo[] = [];
  const battle = {
    time,
    ranks: { aliveOf: () => [hero] },
    hits: { foresee: () => 60 },
    dashes: { recall: (joiner: JoinerInfo) => recalled.push(joiner) },
  };
  const order = new LastBlow(battle as unknown as BaseCombatView, true);
  const strike = (actor: JoinerInfo, target: JoinerInfo, ms: number) => {
    // Each strike needs a skill object of its own: broken-off blows are remembered by that object,
    // so a shared one would mark them all.
    const hit = new ActRst(actor, target, { itemId: 'none' });
    return { hit, isSeen: order.begin(hit, ms) };
  };
  return { hero, lord, time, recalled, order, strike };
}

test('a lord who is about to fall is not seen to strike, unless somebody falls to it', () => {
  const { hero, lord, order, strike } = begin();
  strike(hero, lord, 500);
  const first = strike(lord, hero, 400);
  expect([first.isSeen, order.volumeOf(first.hit)]).toEqual([true, 'loud']);
  // His blow is due at 400 and 500 more are counted, so this one at 700 falls within 900: 60 + 60
  // is more than his 100.
  strike(hero, lord, 700);
  const last = strike(lord, hero, 400);
  expect([last.isSeen, order.volumeOf(last.hit)]).toEqual([false, 'unseen']);
  order.fell(last.hit);
  expect(order.volumeOf(last.hit)).toBe('loud');
});

test('he breaks off his blow for one that will fell him, but not when he is upon his victim already', () => {
  const { hero, lord, time, recalled, order, strike } = begin();
  const early = strike(lord, hero, 400);
  strike(hero, lord, 500);
  expect(recalled).toEqual([]);
  strike(hero, lord, 600);
  expect([recalled, order.volumeOf(early.hit)]).toEqual([[lord], 'unseen']);

  const other = begin();
  const late = other.strike(other.lord, other.hero, 400);
  // Only 50 are left until his blow at 400, fewer than the 130 needed to call him back, though
  // both hits at 650 would fell him.
  other.time.now = time.now + 350;
  other.strike(other.hero, other.lord, 300);
  other.strike(other.hero, other.lord, 300);
  expect([other.recalled, other.order.volumeOf(late.hit)]).toEqual([[], 'loud']);
});
