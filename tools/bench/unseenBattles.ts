import { ManualPlatform } from '#engine/ManualPlatform';
import { createVeteran, createWave, openBattle, TestBattle } from '#test/battles';
import { useGameTables } from '#test/gameTables';

const ROUNDS = 12;
const BATTLES = 25;

/**
 * How many battles of a minute are fought in a second when nobody watches: four against fifteen who don't fall. The best
 * of several rounds counts, since other programs may disturb the rest.
 */
export async function unseenBattles(): Promise<number> {
  useGameTables();
  const [machine, restore] = ManualPlatform.install();
  const player = createVeteran();
  let best = 0;
  for (let round = 0; round < ROUNDS; round++) {
    const started = performance.now();
    for (let i = 0; i < BATTLES; i++) {
      const battle = new TestBattle();
      await openBattle(battle, player, createWave(15, { hp: 1e9, atk: 1 }));
      machine.advance(60_000);
      battle.close();
    }
    best = Math.max(best, (BATTLES * 1000) / (performance.now() - started));
  }
  restore();
  return best;
}
