/*
 * Plays short sequences of blows against a fake battle and checks whom the player sees struck, how
 * fully a blow is shown and who reacts to it. A blow is first announced to a real OneEach with its
 * delay, and the later questions about the same ActRst draw on what was remembered then. Earlier
 * blows decide the fate of later ones, so the order of calls matters and each case starts from a
 * fresh battle. The clock stands at 0 until a test moves it, which makes the delays moments on one
 * time line.
 */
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
/**
 * Only what OneEach reads of a joiner is there, hence the cast. A warrior of the left side leaps
 * to his victim unless leader is 1.
 */
const fighter = (pos: BattlePos, type: JoinerType, leader = 0, hp = 100) =>
  ({ pos, type, leader, hp, maxHp: hp, acts: [] }) as unknown as JoinerInfo;

/** The blows take 60 each. */
function begin() {
  const [first, second] = [fighter(RIGHT, WARRIOR), fighter(RIGHT, WARRIOR)];
  const later: [at: number, run: () => void][] = [];
  const time = { now: 0, after: (ms: number, run: () => void) => later.push([time.now + ms, run]) };
  const pass = (ms: number) => {
    time.now += ms;
    // The list is emptied before anything runs, so whatever a callback schedules lands in the list
    // for a later pass.
    for (const [at, run] of later.splice(0)) if (at <= time.now) run();
  };
  /** Who has leapt to his victim. */
  const upon = new Set<JoinerInfo>();
  // Both monsters count as alive throughout: that one falls follows only from the blows announced
  // against it, two of which outweigh its 100 life.
  const battle = {
    time,
    ranks: { aliveOf: () => [first, second] },
    hits: { foresee: () => 60 },
    dashes: { canLeap: () => true, isUpon: (monster: JoinerInfo) => upon.has(monster) },
    steps: { isWalking: () => false },
  };
  const order = new OneEach(battle as unknown as BaseCombatView);
  /** Gives whom the player sees struck. */
  const strike = (actor: JoinerInfo, target: JoinerInfo, ms: number) => {
    // OneEach keeps blows by their skill object, so each needs a new one; a shared object would
    // overwrite the blow before it.
    const hit = new ActRst(actor, target, { itemId: 'none' });
    return order.begin(hit, ms) ? order.aimOf(hit) : null;
  };
  return { first, second, time, pass, order, strike, upon };
}

test('whoever would strike a monster that has fallen by then turns to another one, and the leader holds his arm', () => {
  const { first, second, strike } = begin();
  expect(strike(fighter(LEFT, ENCHANTER), first, 400)).toBe(first);
  expect(strike(fighter(LEFT, WARRIOR), first, 500)).toBe(first);
  expect(strike(fighter(LEFT, ENCHANTER, 1), first, 700)).toBe(null);
  const archer = fighter(LEFT, ARCHER);
  // By 900 the blows at 400 and 500 have taken 120 of 100, so the archer turns, which the leader
  // at 700 may not.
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
  // The arrow was aimed while nothing else was on its way. Asked again, it counts the blows at 500
  // and 600, which land before its own at 1000.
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

test('nobody is seen to evade a monster that has struck from afar', () => {
  const { first, second, order, upon } = begin();
  const hero = fighter(LEFT, ENCHANTER, 1);
  const volumeOf = (monster: JoinerInfo) => {
    const hit = new ActRst(monster, hero, { itemId: 'none' });
    order.begin(hit, 400);
    order.missed(hit);
    return order.volumeOf(hit);
  };
  // The set is read when the blow misses, so filling it after begin is in time.
  upon.add(second);
  expect([volumeOf(first), volumeOf(second)]).toEqual(['unseen', 'usual']);
});

test('whomever a monster strikes reels, unless he evades the blow or dies of it', () => {
  const { first, order } = begin();
  const reels = (atk: number, buff: BuffType, hp = 100) => {
    const playOnce = vi.fn();
    const hero = Object.assign(fighter(LEFT, ENCHANTER, 1, hp), { spine: { playOnce } });
    order.told(new ActRst(first, hero, { itemId: 'none' }, { atk, def: 0, buff }));
    return playOnce.mock.calls.length > 0;
  };
  const { NONE, DODGE } = BuffType;
  // The last hero has no life left, so the blow that would make him reel finds him dead.
  expect([reels(60, NONE), reels(0, DODGE), reels(60, NONE, 0)]).toEqual([true, false, false]);
});

test('a monster strikes back at whoever has leapt to it, with its own blow if one is on the way, unless it falls', () => {
  const answer = (monsterHp: number, hasBegun: boolean) => {
    const { time, pass, order } = begin();
    const [swing, reels] = [vi.fn(), vi.fn()];
    const monster = Object.assign(fighter(RIGHT, WARRIOR, 0, monsterHp), { spine: { strike: swing } });
    const hero = fighter(LEFT, ENCHANTER, 1);
    const partner = Object.assign(fighter(LEFT, WARRIOR), { spine: { playOnce: reels } });
    const leap = new ActRst(partner, monster, { itemId: 'none' }, { atk: 1, def: 0, buff: BuffType.NONE });
    order.begin(leap, 400);
    // Due at 600, this lies within 320 of the leap's landing at 400, so it serves as the answer
    // and no second swing is started.
    if (hasBegun) order.begin(new ActRst(monster, hero, { itemId: 'own' }), 600);
    order.begin(new ActRst(hero, monster, { itemId: 'spell' }), 450);
    time.now = 400;
    order.told(leap);
    pass(200);
    return [swing.mock.calls.length, reels.mock.calls.length];
  };
  // With 50 life the monster is down at both moments it could answer, 600 and 490, so nobody
  // swings or reels.
  expect([answer(200, false), answer(200, true), answer(50, false)]).toEqual([
    [1, 1],
    [0, 1],
    [0, 0],
  ]);
});

test('while the spell of the leader is seen, those of his partners are only hinted at', () => {
  const { first, time, order } = begin();
  const roleOf = (actor: JoinerInfo) => {
    // Steps of 300 exceed the 250 within which a partner's blow at the same monster is held back;
    // closer together, the last arrow would be left out.
    time.now += 300;
    const hit = new ActRst(actor, first, { itemId: 'none' });
    order.begin(hit, 0);
    return order.roleOf(hit, 0);
  };
  const archer = fighter(LEFT, ARCHER);
  expect([archer, fighter(LEFT, ENCHANTER, 1), archer].map(roleOf)).toEqual(['aside', 'leads', 'hinted']);
});
