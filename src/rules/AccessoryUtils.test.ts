/*
 * Pins the numbers of item growth and combat power, and the order of lists. The level tests go
 * from the price of one level to spending a stock of pieces. The power tests feed whole and
 * damaged records to `calTotal`, then check what it writes into them.
 */
import { beforeAll, expect, test } from 'vitest';
import { AccessoryUtils, type PowerRecord } from '#rules/AccessoryUtils';
import { useGameTables } from '#test/gameTables';

beforeAll(useGameTables);

// Level 100 costs 1 + 10 + 65 = 76 pieces at quality 1 and half of that, 38, at quality 10.
test.each([
  [1, 0, 1],
  [1, 1, 2],
  [1, 10, 3],
  [1, 20, 6],
  [1, 50, 23],
  [1, 100, 76],
  [10, 0, 1],
  [10, 1, 1],
  [10, 10, 2],
  [10, 50, 12],
  [10, 100, 38],
])('quality %d needs at level %d %d pieces', (quality, lv, pieces) => {
  expect(AccessoryUtils.calLvUpNeedVal(quality, lv)).toBe(pieces);
});

// From level 1, 5 pieces pay 2 and 2 again, which leaves 1 at level 3. At the top level the pieces
// stay unspent, and quality 11 has no factor, so its price is NaN and the loop never starts.
test('pieces are spent on levels as far as they go', () => {
  expect(AccessoryUtils.calLvUp(1, 1, 1)).toEqual({ lv: 1, val: 1 });
  expect(AccessoryUtils.calLvUp(1, 1, 5)).toEqual({ lv: 3, val: 1 });
  expect(AccessoryUtils.calLvUp(1, 9999, 1e9)).toEqual({ lv: 9999, val: 1e9 });
  expect(AccessoryUtils.calLvUp(11, 1, 100)).toEqual({ lv: 1, val: 100 });
});

const skill = { cd: 2000, val: 100 };

// The skill row adds 1000 / 5 + 8 * 110 = 1080 to the skill's 5000. A `cd` of 500 yields only
// twice the power of 2000, and 6000 still yields half, so extreme values don't scale on. In
// floating point 1.1 * 100 lies just above 110, yet the result must be 55, not 56.
test.each<[string, PowerRecord | null, number]>([
  ['no record', null, 0],
  ['an item', { hp: 1000, atk: 100, def: 50 }, 1200],
  ['numbers as texts', { hp: '1000', atk: '100', def: '50' }, 1200],
  ['hp where maxHp is 0', { maxHp: 0, hp: 500 }, 100],
  ['a skill', { maxHp: 1000, atk: 100, addAtk: 10, skills: [skill] }, 6080],
  ['a short cool-down', { skills: [{ cd: 500, val: 100 }] }, 10000],
  ['a long cool-down', { skills: [{ cd: 6000, val: 100 }] }, 2500],
  ['no cool-down', { skills: [{ val: 100 }] }, 5000],
  ['a skill with a base', { atk: 1000, skills: [{ cd: 3000, baseVal: 200, val: 50 }] }, 8000 + 23334],
  ['a base that only grows', { atk: 1000, skills: [{ baseIncrease: 5, val: 50 }] }, 8000 + 25000],
  ['extra power', { skills: [{ ...skill, skillExtraPower: 0, extraPower: 300 }] }, 5300],
  ['a combat effect', { quality: 9, buff1: 'crit', buff1Val: 5 }, 150],
  ['other affixes', { quality: 9, buff1: 'hp', buff1Val: 5, buff2: 'crit', buff2Val: 0, buff3: '', buff3Val: 9 }, 0],
  ['a binary fraction', { skills: [{ cd: 2000, val: 1.1 }] }, 55],
  ['damage', { maxHp: 'x', atk: null, skills: [null, {}] as never, buff1: 'nothing', buff1Val: 'x' }, 0],
  ['damaged lists', { hp: Number.NaN, skills: 'x' as never, quality: 99, buff1: 'weak', buff1Val: 5 }, 150],
])('power of a record with %s', (_, record, total) => {
  expect(AccessoryUtils.calTotal(record)).toBe(total);
});

test('the power of each skill is kept in it, and nothing else is written', () => {
  const record = { atk: 100, skills: [{ ...skill }, { ...skill, cd: 4000 }] };
  AccessoryUtils.calTotal(record);
  // Compares the whole record, so a `total` written on the record itself would fail too.
  expect(record).toEqual({
    atk: 100,
    skills: [
      { ...skill, total: 5000 },
      { ...skill, cd: 4000, total: 2500 },
    ],
  });
});

test('lists show what is in use first, then by kind, then by power', () => {
  const list = [
    { isFight: 0, itemId: '2', total: 5 },
    { isFight: 0, itemId: '1', total: 1 },
    { isFight: 1, itemId: '3', total: 1 },
    { isFight: 0, itemId: '2', total: 9 },
  ];
  // The item in use leads, then kind 1, then the two of kind 2 with power 9 before 5. The next
  // check makes sure that the input kept its order.
  expect(AccessoryUtils.sortAll(list)).toEqual([list[2], list[1], list[3], list[0]]);
  expect(list[0].total).toBe(5);
});
