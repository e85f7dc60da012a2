import { expect, test, vi } from 'vitest';
import type { BaseCombatView } from '#battle/BaseCombatView';
import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { JoinerType } from '#consts/JoinerType';
import { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { OneEach } from '#places/explore/OneEach';

const { LEFT, RIGHT } = BattlePos;
const { WARRIOR, ARCHER, ENCHANTER } = JoinerType;
const fighter = (pos: BattlePos, type: JoinerType, leader = 0, hp = 100) =>
  ({ pos, type, leader, hp, maxHp: hp, acts: [] }) as unknown as JoinerInfo;

/** The blows take 60 each. */
function begin() {
  const [first, second] = [fighter(RIGHT, WARRIOR), fighter(RIGHT, WARRIOR)];
  const time = { now: 0 };
  const battle = {
    time,
    ranks: { aliveOf: () => [first, second] },
    hits: { foresee: () => 60 },
    dashes: { canLeap: () => true },
    steps: { isWalking: () => false },
  };
  const order = new OneEach(battle as unknown as BaseCombatView);
  /** Gives whom the player sees struck. */
  const strike = (actor: JoinerInfo, target: JoinerInfo, ms: number) => {
    const hit = new ActRst(actor, target, { itemId: 'none' });
    return order.begin(hit, ms) ? order.aimOf(hit) : null;
  };
  return { first, second, time, order, strike };
}

test('whoever would strike a monster that has fallen by then turns to another one, and the leader holds his arm', () => {
  const { first, second, strike } = begin();
  expect(strike(fighter(LEFT, ENCHANTER), first, 400)).toBe(first);
  expect(strike(fighter(LEFT, WARRIOR), first, 500)).toBe(first);
  expect(strike(fighter(LEFT, ENCHANTER, 1), first, 700)).toBe(null);
  const archer = fighter(LEFT, ARCHER);
  expect(strike(archer, first, 900)).toBe(second);
  // He isn't seen to do so twice in a row.
  expect(strike(archer, first, 1400)).toBe(null);
});

test('an arrow flies at somebody else when its target is about to fall as it leaves', () => {
  const { first, second, time, order, strike } = begin();
  const arrow = new ActRst(fighter(LEFT, ARCHER), first, { itemId: 'none' });
  order.begin(arrow, 1000);
  expect(order.aimOf(arrow)).toBe(first);
  strike(fighter(LEFT, WARRIOR), first, 500);
  strike(fighter(LEFT, ENCHANTER, 1), first, 600);
  time.now = 400;
  expect(order.aimOf(arrow)).toBe(second);
  // What its real target suffers isn't seen.
  expect(order.volumeOf(arrow)).toBe('unseen');
});

test('a monster that will have fallen before its blow lands is not seen to strike', () => {
  const { first, second, strike } = begin();
  const hero = fighter(LEFT, ENCHANTER, 1);
  strike(hero, first, 300);
  strike(fighter(LEFT, WARRIOR), first, 350);
  expect(strike(first, hero, 400)).toBe(null);
  expect(strike(second, hero, 400)).toBe(hero);
});

test('whomever a monster strikes reels, unless he evades the blow or dies of it', () => {
  const { first, order } = begin();
  const reels = (atk: number, buff: BuffType, hp = 100) => {
    const playActionWithNext = vi.fn();
    const hero = Object.assign(fighter(LEFT, ENCHANTER, 1, hp), { spine: { playActionWithNext } });
    order.told(new ActRst(first, hero, { itemId: 'none' }, { atk, def: 0, buff }));
    return playActionWithNext.mock.calls.length > 0;
  };
  const { NONE, DODGE } = BuffType;
  expect([reels(60, NONE), reels(0, DODGE), reels(60, NONE, 0)]).toEqual([true, false, false]);
});
