import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { BattlePos } from '#consts/BattlePos';
import { ManualPlatform } from '#engine/ManualPlatform';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import { createVeteran, createWave, openBattle, TestDuel, useFigures } from '#test/battles';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';

beforeAll(async () => {
  await useGameScreens();
  useGameTables();
});
afterEach(() => {
  JoinerInfo.display = null;
  vi.restoreAllMocks();
});

test('an opponent who leads with the player’s own leader wears another robe', async () => {
  const [, restore] = ManualPlatform.install();
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  const player = createVeteran();
  const colours: (number | undefined)[] = [];
  for (const itemId of [player.leader!.itemId, '102903']) {
    const battle = new TestDuel();
    vi.spyOn(battle, 'inited').mockReturnValue();
    const opponents = createWave(2).map((one, i) => ({ ...one, itemId, leader: i ? 0 : 1 }));
    await openBattle(battle, player, opponents);
    const [leader, partner] = battle.ranks.of(BattlePos.RIGHT).sort((a, b) => b.leader - a.leader);
    for (const { spine } of [leader, partner, battle._leader!]) colours.push(spine!.dyes?.('robe'));
    battle.close();
  }
  restore();
  expect(colours).toEqual([expect.any(Number), ...Array(5).fill(undefined)]);
  expect(colours[0]).not.toBe(0xffffff);
});
