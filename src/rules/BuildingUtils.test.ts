/*
 * Pins the numbers that `BuildingUtils` derives from a building's level and from what the server
 * sends with it. Most cases are tables of input and expected result, chosen at the edges where a
 * level band, a cap or a fallback takes over. Each case builds its own record or player, so the
 * loaded game tables are the one thing they share.
 */
import { beforeAll, expect, test } from 'vitest';
import type { BuildingRecord } from '#model/BuildingInfo';
import { UserInfo } from '#model/UserInfo';
import { BuildingUtils } from '#rules/BuildingUtils';
import { useGameTables } from '#test/gameTables';

// The duration test needs these: 1800 for `equipment` can only come from a table, as the formula
// gives 600 * 2 ** 3 = 4800.
beforeAll(useGameTables);

const GOLD = { itemId: '701001', val: 100 };
const CREW = '703003';

// Bands are looked up by the level to be reached: 19 leads to 20 and takes 1 worker, 20 leads to
// 21 and takes 2. Nothing follows 99, and 0 and 1.5 fail the check for a whole level from 1 up.
test.each([
  [0, 0],
  [1, 1],
  [19, 1],
  [20, 2],
  [49, 3],
  [89, 7],
  [90, 9],
  [98, 9],
  [99, 0],
  [1.5, 0],
])('level %d takes %d workers to the next', (lv, workers) => {
  expect(BuildingUtils.calLvNeedVal4Building(lv)).toBe(workers);
});

// The older list loses its own 50 workers and gets the count for the level at its end, 2 at level
// 20. With a cap of 120, level 99 can still rise, but no band covers it, so no workers are asked
// for. A version of '2' is not the number 2, so the older list counts; it is absent here, which
// leaves the worker alone.
test.each<[string, BuildingRecord | null, object[]]>([
  ['none', null, []],
  ['a blocked one', { lv: 1, upgradeBlocked: true, upgrade: [GOLD] }, []],
  ['one at the cap', { lv: 99, upgrade: [GOLD] }, []],
  ['one that the server calls maxed', { lv: 3, maxed: true, upgrade: [GOLD] }, []],
  ['the full list', { lv: 20, upgradeCostVersion: 2, upgradeCosts: [GOLD] }, [GOLD]],
  ['the older list', { lv: 20, upgrade: [{ itemId: CREW, val: 50 }, GOLD] }, [GOLD, { itemId: CREW, val: 2 }]],
  ['a higher cap', { lv: 99, maxLv: 120, upgrade: [{ itemId: CREW, val: 50 }, GOLD] }, [GOLD]],
  ['a list with a gap', { lv: 20, upgradeCostVersion: 2, upgradeCosts: [null as never, GOLD] }, [GOLD]],
  ['a version as text', { lv: 1, upgradeCostVersion: '2' as never, upgradeCosts: [GOLD] }, [{ itemId: CREW, val: 1 }]],
])('upgrade costs of %s', (_, building, costs) => {
  expect(BuildingUtils.getBuildingUpgradeCosts(building)).toEqual(costs);
});

test('an upgrade can be afforded when every cost is covered', () => {
  const player = Object.assign(new UserInfo(), { gold: 100, crew: 1 });
  // At level 1 a worker is added to the costs, which the player's one `crew` just covers.
  const affords = (...upgrade: { itemId: string; val: number | string }[]) =>
    BuildingUtils.canAffordBuilding({ lv: 1, upgrade }, player);
  expect(affords(GOLD)).toBe(true);
  expect(affords({ ...GOLD, val: 101 })).toBe(false);
  // The amount becomes NaN, and no balance compares as at least NaN.
  expect(affords({ ...GOLD, val: 'x' })).toBe(false);
  // An item without a balance field counts as -1, so even a cost of 0 is not covered.
  expect(affords(GOLD, { itemId: '702001', val: 0 })).toBe(false);
  // At the cap the cost list is empty, which must not pass for an upgrade that is free.
  expect(BuildingUtils.canAffordBuilding({ lv: 99, upgrade: [GOLD] }, player)).toBe(false);
});

// Without a usable number the level decides: level 5 gives (98 + 29 * 4) / 98 = 2.18, rounded up
// to 3. A given number is floored and held within 1 to 30. Null converts to 0 and so ends at 1,
// while 'x' falls back to the level.
test.each<[BuildingRecord | null, number]>([
  [null, 1],
  [{ lv: 1 }, 1],
  [{ lv: 2 }, 2],
  [{ lv: 5 }, 3],
  [{ lv: 29 }, 10],
  [{ lv: 62 }, 20],
  [{ lv: 95 }, 29],
  [{ lv: 96 }, 30],
  [{ lv: 50, employeeCapacity: 45 }, 30],
  [{ lv: 50, employeeCapacity: 7.8 }, 7],
  [{ lv: 50, employeeCapacity: null }, 1],
  [{ lv: 5, employeeCapacity: 'x' }, 3],
])('worker slots of %o: %d', (building, slots) => {
  expect(BuildingUtils.getBuildingEmployeeCapacity(building)).toBe(slots);
});

// Draws between two anchors are interpolated and floored: level 2 gives (5 * 8 + 20 * 1) / 9 =
// 6.67, so 6. Tickets are 2 plus the anchors reached, and level 120 counts as 99.
test.each([
  [1, 5, 3],
  [2, 6, 3],
  [9, 18, 3],
  [10, 20, 4],
  [30, 50, 5],
  [60, 90, 6],
  [90, 130, 7],
  [98, 147, 7],
  [99, 150, 8],
  [120, 150, 8],
])('at level %d the prayer building gives %d draws and %d tickets', (lv, total, tickets) => {
  expect(BuildingUtils.getBuildingPrayerQuota({ lv })).toEqual({ total, tickets });
  // A limit of 0 is a real limit and replaces the computed draws; the tickets stay as they were.
  expect(BuildingUtils.getBuildingPrayerQuota({ lv, dailyDrawLimit: 0 })).toEqual({ total: 0, tickets });
});

test('balances of an answer replace those of the profile', () => {
  const player = Object.assign(new UserInfo(), { gold: 5, wood: 5, food: 5, crew: 5 });
  // Null converts to 0 and empties the wood, whereas 'x' is no number and leaves the food at 5.
  BuildingUtils.applyOutpostBalances(player, { building: { balances: { gold: '7', wood: null, food: 'x' } }, crew: 9 });
  expect(player).toMatchObject({ gold: 7, wood: 0, food: 5, crew: 9 });
});

test('an upgrade takes as long as the table says, or by the level', () => {
  expect(BuildingUtils.calUpgradeDuration('equipment', 2)).toBe(1800);
  expect(BuildingUtils.calUpgradeDuration('horse', 2)).toBe(4800);
  expect(BuildingUtils.calNeedMithril(3)).toBe(64);
});
