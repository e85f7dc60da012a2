import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import { createVeteran, createWave, openBattle, TestBattle, useFigures } from '#test/battles';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';

let machine: ManualPlatform;
let restore: () => void;
let battle: TestBattle;
beforeAll(async () => {
  await useGameScreens();
  useGameTables();
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  JoinerInfo.display = new JoinerDisplay(() => {});
  useFigures();
  battle = new TestBattle();
});
afterEach(() => {
  battle.close();
  JoinerInfo.display = null;
  restore();
});

test('whoever arrives stands, also when his timer rings a trace before the time', async () => {
  vi.spyOn(battle, 'inited').mockReturnValue();
  await openBattle(battle, createVeteran(), createWave(1));
  machine.advance(60_000);
  const { time, steps, _leader: leader } = battle;
  const run = vi.spyOn(leader!, 'run').mockImplementation(() => {
    throw new Error('He runs on the spot');
  });
  for (let i = 1; i < 200; i++) {
    time.pause();
    machine.advance(i / 7);
    time.resume();
    const arrive = vi.fn();
    steps.walk(leader!, { x: i, y: 0 }, 100 / 3, arrive);
    machine.advance(34);
    expect(arrive).toHaveBeenCalledOnce();
    expect(steps.isWalking(leader!)).toBe(false);
  }
  expect(run).not.toHaveBeenCalled();
});
