import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { createVeteran, createWave, openBattle, TestBattle, useSeed } from '../../test/battles';
import { useGameTables } from '../../test/gameTables';

let machine: ManualPlatform;
let restore: () => void;
let battle: TestBattle;

beforeEach(() => {
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  useSeed();
  battle = new TestBattle();
});
afterEach(() => {
  battle.close();
  restore();
});

test('a wave is fought to its end without a display', async () => {
  await openBattle(battle, createVeteran(), createWave(3));
  machine.advance(120_000);
  expect(battle.outcomes).toEqual(['won']);
});
