/*
 * Checks hits and heals between one actor and one target, with the random draws under the test's
 * control. Both combatants are rebuilt before each test, because a hit changes their statuses.
 * Within a test these changes carry over from one call to the next, so the order of calls matters.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { JoinerInfo } from '#model/JoinerInfo';
import { ActValUtils } from '#rules/ActValUtils';
import { useGameTables } from '#test/gameTables';

let machine: ManualPlatform;
let restore: () => void;
let actor: JoinerInfo;
let target: JoinerInfo;

beforeEach(() => {
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  // With draws of 0 the spread adds nothing, and a target without fortune doesn't dodge.
  machine.randoms = [0];
  actor = Object.assign(new JoinerInfo(), { pos: 1, atk: 900, addAtk: 100, maxHp: 5001 });
  target = Object.assign(new JoinerInfo(), { pos: 2, def: 400, addDef: 100 });
});
// The arrow function reads `restore` when the test ends; at registration it is still unassigned.
afterEach(() => restore());

const attack = (actBuffs: Record<string, number> = {}) => ActValUtils.calAtkVal(actBuffs, actor, target, 100);
const hit = (percent: number, { rampMul = 1, suppressesJobs = true, powerMul = 1, baseVal = 0 } = {}) =>
  ActValUtils.calAtkVal(null, actor, target, percent, null, rampMul, suppressesJobs, powerMul, baseVal).atk;

// Attack 1000 meets defence 500: 1000² / (1000 + 1.15 * 500) is 634.9, rounded up to 635. The
// highest draw adds 10 percent, which gives 699.
test('a hit follows attack and defence, with up to a tenth more', () => {
  expect(attack()).toEqual({ atk: 635, def: 0, buff: 'none' });
  machine.randoms = [0.9999];
  expect(attack().atk).toBe(699);
});

// Without power a hit still does 1, and rounding up turns 1.2 into 2. The ramp raises the attack
// before defence counts, so 1.5 gives 1085 rather than 953.
test('skill, ramp and power bend the hit', () => {
  expect(hit(0)).toBe(1);
  expect(hit(0, { powerMul: 1.2 })).toBe(2);
  expect(hit(0, { baseVal: 1000 })).toBe(635);
  expect(hit(100, { rampMul: 1.5 })).toBe(1085);
  expect(hit(100, { powerMul: 1 / 1.24 })).toBe(513);
});

test('a tenth of the attack always gets through', () => {
  target.def = 1e9;
  expect(attack().atk).toBe(100);
});

test.each([
  ['warrior', 'archer', 762],
  ['archer', 'enchanter', 762],
  ['enchanter', 'wizard', 762],
  ['wizard', 'warrior', 762],
  ['archer', 'warrior', 635],
  ['', '', 635],
])('%s against %s: %d', (type, other, damage) => {
  actor.type = type;
  target.type = other;
  expect(attack().atk).toBe(damage);
  expect(hit(100, { suppressesJobs: false })).toBe(635);
});

// A dodge returns before effects are drawn, so the certain crit doesn't show, but the attacker's
// status is still used up.
test('fortune dodges, and an exhausted attacker has used up one attack', () => {
  Object.assign(actor, { actBuff: 'exhausted', statusRound: 1 });
  target.fortune = 1000;
  machine.randoms = [0.9999];
  expect(attack({ crit: 100 })).toEqual({ atk: 0, def: 0, buff: 'dodge' });
  expect(actor).toMatchObject({ actBuff: 'none', statusRound: 0 });
  target.fortune = 0;
  machine.randoms = [0];
  expect(attack().buff).toBe('none');
});

// The hit that brings the weakness is still at full defence, since the status is read before
// effects fire. The next four meet a defence of 150 instead of 500.
test('a weak target takes four harder hits', () => {
  expect(attack({ weak: 10 })).toEqual({ atk: 635, def: 0, buff: 'weak' });
  expect([1, 2, 3, 4, 5].map(() => attack().atk)).toEqual([853, 853, 853, 853, 635]);
});

// An attack of 650 instead of 1000 gives 345; the sixth is normal again.
test('an exhausted attacker makes five lesser attacks', () => {
  Object.assign(actor, { actBuff: 'exhausted', statusRound: 5 });
  expect([1, 2, 3, 4, 5, 6].map(() => attack().atk)).toEqual([345, 345, 345, 345, 345, 635]);
});

test.each([
  ['crit', 2159, 0, 'crit'],
  ['blood', 635, 2540, 'blood'],
  ['cure', 635, 201, 'cure'],
  ['poison', 635, 0, 'poison'],
  ['dodge', 635, 0, 'none'],
])('a hit with which %s fires', (id, atk, def, buff) => {
  expect(attack({ [id]: 10 })).toEqual({ atk, def, buff });
});

// Poison fires at once after two refusals, which shows that these started no cooldown. The second
// refusal comes from equal `pos`.
test('a status lands only on a sound enemy, and else costs no cooldown', () => {
  target.actBuff = 'dizziness';
  expect(attack({ poison: 10 }).buff).toBe('none');
  Object.assign(target, { actBuff: 'none', pos: 1 });
  expect(attack({ poison: 10 }).buff).toBe('none');
  target.pos = 2;
  expect(attack({ poison: 10 }).buff).toBe('poison');
  expect(target).toMatchObject({ actBuff: 'poison', statusRound: 2 });
});

// The 50 percent is ignored, and unlike a hit, a heal leaves the rounds of exhaustion untouched.
test("a heal follows the healer's attack alone", () => {
  const heal = () => ActValUtils.calDefVal(null, actor, target, 50, null, 'direct_heal');
  expect(heal()).toEqual({ atk: 0, def: 1000, buff: 'none' });
  Object.assign(actor, { actBuff: 'exhausted', statusRound: 1 });
  expect(heal().def).toBe(650);
  expect(actor.statusRound).toBe(1);
});
