/*
 * Checks the rules for levels and breakthroughs against the level table in the resource store. The
 * questions about breaks and progress look up the player's level there, while breakKindOf needs
 * only the number of the level. The last tests cover how news from the server changes a player.
 * Since the store is shared and one test overwrites its tables, they are set up again before each
 * test.
 */
import { beforeEach, expect, test } from 'vitest';
import { resources } from '#engine/ResourceStore';
import { UserInfo } from '#model/UserInfo';
import { breakKindOf, canBreakCultivation, currentBand, raiseCultivation, takeBreak } from '#rules/cultivation';
import { useGameTables } from '#test/gameTables';

beforeEach(useGameTables);

const player = (lv: number, exp: number) => Object.assign(new UserInfo(), { lv, exp });

// The maximum of level 30 is 14,400 and is itself enough for a break. More experience than the
// level needs does no harm. Level 360 has no next row and 361 has no row at all, so neither offers
// a break.
test.each([
  ['one year short', 30, 14_399, false],
  ['a full level', 30, 14_400, true],
  ['years of later levels', 29, 5_000_000, true],
  ['the last level', 360, 5_256_000, false],
  ['a level that nobody knows', 361, 5_256_000, false],
])('a break with %s', (_, lv, exp, isOffered) => {
  expect(canBreakCultivation(player(lv, exp))).toBe(isOffered);
});

// What counts is toLv - 1: 30 and 330 are multiples of 30, while 10 and 40 are multiples of 10
// only. As 30 is both, the tribulation has to be checked first.
test.each([
  [2, 'ordinary'],
  [11, 'phase'],
  [30, 'ordinary'],
  [31, 'tribulation'],
  [41, 'phase'],
  [331, 'tribulation'],
])('the break to level %i is %s', (toLv, kind) => expect(breakKindOf(toLv)).toBe(kind));

test('progress is measured by the level, and without one by the years', () => {
  // The level decides even where the experience lies far beyond its range.
  expect(currentBand(player(30, 99_999))).toMatchObject({ min: 13_536, max: 14_400 });
  expect(currentBand(player(999, 14_401))?.lv).toBe(31);
  // Experience above all ranges falls back to the last row.
  expect(currentBand(player(999, 9_999_999))?.lv).toBe(360);
});

// The rows usually lie under catelog; here the bare array takes the place of that object.
test('a table that holds nothing but its rows will do, and without any there is no break', () => {
  const { catelog } = resources.get<{ catelog: object[] }>('cult_json')!;
  resources.put('cult_json', catelog);
  expect(canBreakCultivation(player(30, 14_400))).toBe(true);
  resources.put('cult_json', null);
  // Both tables have to go, because lv_json is read when cult_json is missing.
  resources.put('lv_json', null);
  expect([canBreakCultivation(player(30, 14_400)), currentBand(player(30, 14_400))]).toEqual([false, undefined]);
});

test('level, years and sense only rise, whatever an answer holds', () => {
  const userInfo = Object.assign(player(30, 14_400), { sense: 100 });
  raiseCultivation(userInfo, { lv: 29, exp: 10, sense: 99 });
  raiseCultivation(userInfo, { lv: 'soon', exp: 'many', sense: null });
  // 361 is higher than 30 but has no row, so it is ignored. NaN must not reach Math.max, which
  // would return NaN and spoil the held value.
  raiseCultivation(userInfo, { lv: 361, exp: -5, sense: Number.NaN });
  expect(userInfo).toMatchObject({ lv: 30, exp: 14_400, sense: 100 });
  // A level given as text counts as a number, and a missing sense leaves the held 100.
  raiseCultivation(userInfo, { lv: '33', exp: 20_000 });
  expect(userInfo).toMatchObject({ lv: 33, exp: 20_000, sense: 100 });
});

// The level is the same and the experience lower, so raiseCultivation changes nothing; the epoch
// has to rise regardless.
test('a break makes every older answer stale, also when it changes nothing', () => {
  const userInfo = player(30, 14_400);
  takeBreak(userInfo, { lv: 30, exp: 0 }, {});
  expect(userInfo.cultivationMutationEpoch).toBe(1);
});
