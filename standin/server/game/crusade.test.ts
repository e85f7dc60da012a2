/*
 * Plays whole boss fights on a platform whose time is moved by hand, to check how hard a crusade
 * is. Each run asks a new client's player for his bosses, fights them one by one with a newly
 * created veteran and notes the lowest share of life. The averages over the runs are then compared
 * from boss to boss.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { BattlePos } from '#consts/BattlePos';
import { ManualPlatform } from '#engine/ManualPlatform';
import { platform } from '#engine/platform';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';
import { crusadeBosses } from '#standin/server/game/crusade';
import { readyPlayers } from '#standin/server/Player';
import { createVeteran, openBattle, TestBossFight, useSeed } from '#test/battles';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { ServerClient } from '#test/ServerClient';

const RUNS = 16;

let machine: ManualPlatform;
let restore: () => void;
beforeAll(async () => {
  await useGameScreens();
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  useSeed();
  // Code that calls Math.random directly draws from the installed platform as well.
  vi.spyOn(Math, 'random').mockImplementation(() => platform.random());
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterAll(() => {
  restore();
  vi.restoreAllMocks();
});

/** The leader with all that he has learned. */
class SkilledFight extends TestBossFight {
  override open(userInfo: UserInfo, monsters: CharRecord[]): void {
    super.open(userInfo, monsters);
    // A leader without skills counts as having an empty list, and the promise is deliberately not
    // awaited.
    void this.showSkill(userInfo.leader?.skills ?? []);
  }
}

/** The least share of his life that the leader has in the fight. */
async function lowestLife(boss: CharRecord): Promise<number> {
  const view = new SkilledFight();
  await openBattle(view, createVeteran(), [boss]);
  const leader = view.ranks.of(BattlePos.LEFT).find((joiner) => joiner.leader === 1)!;
  let least = 1;
  // Life is sampled after each step of 100 ms until the fight has an outcome.
  while (!view.outcomes.length) {
    machine.advance(100);
    least = Math.min(least, leader.hp / leader.maxHp);
  }
  view.close();
  return least;
}

test('each boss of a crusade brings the veteran nearer to his end, and the first one never to it', async () => {
  const lives = Array.from({ length: 5 }, (): number[] => []);
  for (let run = 0; run < RUNS; run++) {
    const { player } = new ServerClient(readyPlayers.veteran.account);
    for (const [stage, boss] of crusadeBosses(player).entries()) lives[stage].push(await lowestLife(boss));
  }
  const usual = lives.map((all) => all.reduce((sum, life) => sum + life, 0) / RUNS);
  // Sorting a copy in descending order must change nothing, so the average life may stay equal but
  // not rise.
  expect(usual).toEqual([...usual].sort((a, b) => b - a));
  // The first boss is judged by its worst run, the fifth by its average.
  expect([Math.min(...lives[0]) > 0.3, usual[4] < 0.6]).toEqual([true, true]);
});
