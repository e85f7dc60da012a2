/*
 * Plays single hits between two combatants and checks when a timed debuff lands, how long it holds
 * and what it changes. Time and random draw are passed in as arguments, so each case is exact and
 * needs no waiting.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { JoinerInfo } from '#model/JoinerInfo';
import { CombatBuffUtils } from '#rules/CombatBuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { useGameTables } from '#test/gameTables';

let actor: JoinerInfo;
let target: JoinerInfo;

beforeEach(() => {
  // The timed debuffs are off by default, so without the tables no hit would land one.
  useGameTables();
  actor = Object.assign(new JoinerInfo(), { id: 'a', pos: 1 });
  target = Object.assign(new JoinerInfo(), { id: 't', pos: 2 });
});
afterEach(() => CombatBuffUtils.resetRuntimeConfig());

/**
 * A draw of 0 lies below any positive chance, one of 0.999 above all but a nearly certain one.
 */
const always = () => 0;
const never = () => 0.999;
const hit = (id: string, action = 'hit', now = 0, draw = always) =>
  DebuffV2Utils.applyAfterAction(actor, target, { [id]: 10 }, action, now, draw, 9);

test('an action has one attempt on each target', () => {
  expect(hit('sluggish', '1', 0, never)).toEqual([]);
  // This draw would succeed, but the miss before it has used up the attempt of action '1'.
  expect(hit('sluggish', '1')).toEqual([]);
  expect(hit('sluggish', '2')).toEqual(['sluggish']);
});

// Each try has an action id of its own, so an attempt already used cannot be the reason for the
// empty result.
test('nobody catches a debuff from his own side, with another one, or without the language table', () => {
  target.pos = 1;
  expect(hit('sluggish', '1')).toEqual([]);
  Object.assign(target, { pos: 2, actBuff: 'weak' });
  expect(hit('sluggish', '2')).toEqual([]);
  target.actBuff = 'none';
  CombatBuffUtils.setRuntimeConfig();
  expect(hit('sluggish', '3')).toEqual([]);
});

test('after a success the actor waits, whomever it attacks', () => {
  hit('sluggish', '1', 1000);
  const other = Object.assign(new JoinerInfo(), { pos: 2 });
  // The wait after the success at 1000 is 100000 ms and is over at exactly 101000. Both calls name
  // action 'x', so a call refused during the wait does not use up the attempt.
  const apply = (now: number) => DebuffV2Utils.applySluggish(actor, other, 10, 'x', now, always, 9);
  expect(apply(100999)).toBe(false);
  expect(apply(101000)).toBe(true);
});

// The break lasts 5000 ms, its end excluded: 4999 still halves, 5000 no longer does. A defence
// that is no number counts as 1.
test('armour break halves the defence while it lasts', () => {
  hit('armor_break');
  expect(DebuffV2Utils.getEffectiveDefense(target, 100, 4999)).toBe(50);
  expect(DebuffV2Utils.getRemainingDuration(target, 'armor_break', 4000)).toBe(1000);
  expect(DebuffV2Utils.getEffectiveDefense(target, 100, 5000)).toBe(100);
  expect(DebuffV2Utils.getEffectiveDefense(target, Number.NaN, 5000)).toBe(1);
});

test('a heal block voids four heals, at most for its time', () => {
  const heal = (now: number, kind: string = DebuffV2Utils.DIRECT_HEAL) =>
    DebuffV2Utils.reduceHeal(target, 9.5, now, kind);
  hit('heal_block');
  // The heal of another kind passes, rounded to 10, and does not count towards the four.
  expect([heal(1), heal(1, 'other'), heal(1), heal(1), heal(1), heal(1)]).toEqual([0, 10, 0, 0, 0, 10]);
  // Late enough for the actor's wait to be over. This block ends after 36000 ms with heals still
  // left to void.
  hit('heal_block', 'again', 200000);
  expect([heal(235999), heal(236000)]).toEqual([0, 10]);
});

test('only the next attack of the other side hits a vulnerable one harder', () => {
  const damage = (from: JoinerInfo) => DebuffV2Utils.applyVulnerableDamage(from, target, 11, 1, 'direct_attack');
  hit('vulnerable');
  // A hit from the target's own side neither gains from the debuff nor spends it; the actor's
  // first hit does both.
  expect([damage(target), damage(actor), damage(actor)]).toEqual([11, 28, 11]);
});

// The factor is 2.5 within limits: 30000 would become 75000 but stops at 60000, and 10 is first
// raised to 100, the least interval, which also holds for the unaffected actor.
test.each([
  [1000, 2500],
  [30000, 60000],
  [10, 250],
])('sluggishness turns an interval of %d ms into %d', (interval, slower) => {
  hit('sluggish');
  expect(DebuffV2Utils.getAttackInterval(target, interval, 1)).toBe(slower);
  expect(DebuffV2Utils.getAttackInterval(actor, interval, 1)).toBe(Math.max(100, interval));
});
