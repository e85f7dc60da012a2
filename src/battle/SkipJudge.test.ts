/*
 * Checks whom `skipJudge` names as the winner of a fight that is still undecided. Each test opens
 * a fresh duel of one against one on a clock moved by hand, and sets the health of both directly.
 * The last test is about the choice of a team for a duel and needs no fight.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { BattlePos } from '#consts/BattlePos';
import { ManualPlatform } from '#engine/ManualPlatform';
import { ActRst } from '#model/ActRst';
import { UserInfo } from '#model/UserInfo';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { openBattle, TestDuel } from '#test/battles';
import { useGameTables } from '#test/gameTables';

let machine: ManualPlatform;
let restore: () => void;
let duel: TestDuel;

beforeEach(async () => {
  useGameTables();
  // Installed before the battle opens, so that its timers run on the manual clock.
  [machine, restore] = ManualPlatform.install();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const player = new UserInfo();
  UserinfoUtils.refreshUserData(player, { fighter: [{ id: 'me', leader: 1, hp: 10000, atk: 1 }] });
  duel = new TestDuel();
  await openBattle(duel, player, [{ leader: 1, hp: 10000, atk: 1 }]);
});
afterEach(() => {
  duel.close();
  restore();
});

const fighter = (side: BattlePos) => duel.ranks.of(side)[0];

/** How both stand now, after how both stood so many seconds ago. */
function judge(seconds: number, before: [left: number, right: number], now: [left: number, right: number]): boolean {
  // The first round sets the old health and records it. The second lets the time pass and only
  // then sets the new health, which overwrites whatever the fight did meanwhile.
  for (const [i, [left, right]] of [before, now].entries()) {
    if (i) machine.advance(1000 * seconds);
    fighter(BattlePos.LEFT).hp = left;
    fighter(BattlePos.RIGHT).hp = right;
    if (!i) duel.skipJudge.record();
  }
  return duel.skipJudge.leftWins;
}

// In the first row the left loses 100 a second and has 2500 left, enough for 25 seconds; the right
// loses 200 and lasts 20. In the second row the right loses just 100 and lasts 40, so the left
// falls first. In the third both last 10 seconds, and 3000 beats 2000.
test.each([
  ['the right falls sooner', 10, [3500, 6000], [2500, 4000], true],
  ['the left falls sooner', 10, [3500, 5000], [2500, 4000], false],
  ['both fall together: the healthier wins', 10, [6000, 4000], [3000, 2000], true],
  ['nobody gets on: the healthier wins', 10, [3000, 4000], [3000, 4000], false],
  ['only one gets on', 10, [9000, 1000], [8999, 1000], false],
  ['too short a while: the healthier wins', 4, [9000, 9000], [5000, 4000], true],
  ['as strong as each other', 4, [5000, 5000], [5000, 5000], true],
  ['the right has nothing left', 10, [500, 900], [0, 0], true],
  ['the left has nothing left', 10, [500, 900], [0, 900], false],
] as const)('%s', (_what, seconds, before, now, leftWins) => {
  expect(judge(seconds, [...before], [...now])).toBe(leftWins);
});

test.each([
  ['the right falls sooner', [3500, 6000], [2500, 4000]],
  ['both fall together', [6000, 4000], [3000, 2000]],
] as const)('a win that the time would not allow is a defeat where time decides: %s', (_what, before, now) => {
  // Shows the win first, so that the defeat below comes from the two settings alone. The right
  // would need another 20 or 10 seconds to fall, more than the 5 allowed.
  expect(judge(10, [...before], [...now])).toBe(true);
  duel._duration = 5;
  duel._timeUpNoAutoLose = false;
  expect(duel.skipJudge.leftWins).toBe(false);
});

test('hits and heals that are not yet felt count, but nobody heals the dead', () => {
  const [left, right] = [fighter(BattlePos.LEFT), fighter(BattlePos.RIGHT)];
  // The waiting hit takes all 10000 of the right. The heal of 9000 then puts it above the 8000 of
  // the left, until its death makes the heal worthless.
  right.acts = [new ActRst(left, right, null, { atk: 10000, def: 0, buff: 'none' })];
  expect(duel.skipJudge.leftWins).toBe(true);
  right.acts.push(new ActRst(right, right, null, { atk: 0, def: 9000, buff: 'none' }));
  left.hp = 8000;
  expect(duel.skipJudge.leftWins).toBe(false);
  right.status = 'dead';
  expect(duel.skipJudge.leftWins).toBe(true);
});

test('a duel takes the strongest three with each leader', () => {
  const member = (id: string, total: number, leader = 0) => ({ id, total, leader });
  const team = [member('d', 200), member('c', 300), member('b', 300), member('me', 1, 1), member('a', 500)];
  // `d` is the weakest and stays out; `b` and `c` are equal, and `b` comes first though given
  // later. Below, three partners fit without a choice and keep the order in which they were given.
  expect(duel.getPvpLimitedTeam(team).map(({ id }) => id)).toEqual(['me', 'a', 'b', 'c']);
  expect(duel.getPvpLimitedTeam(team.slice(1)).map(({ id }) => id)).toEqual(['me', 'c', 'b', 'a']);
  expect(duel.getPvpLimitedTeam(null)).toEqual([]);
});
