/*
 * Checks that listed packs give their amount, while an unlisted id or another prefix gives
 * undefined.
 */
import { beforeAll, expect, test } from 'vitest';
import { ItemUtils } from '#rules/ItemUtils';
import { useGameTables } from '#test/gameTables';

beforeAll(useGameTables);

test.each([
  ['701002', 10],
  [702003, 20],
  ['701999', undefined],
  ['703001', undefined],
])('pack %s holds %s', (itemId, amount) => {
  expect(ItemUtils.getGoldOrDiamondVal(itemId)).toBe(amount);
});
