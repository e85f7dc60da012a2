/*
 * Checks which drawn pieces a filter keeps and which level a draw count reaches.
 */
import { beforeAll, expect, test } from 'vitest';
import { LotteryUtils } from '#rules/LotteryUtils';
import { useGameTables } from '#test/gameTables';

beforeAll(useGameTables);

// The piece has hp and crit, and the filter asks for quality 3: one matching affix is enough, but
// quality 2 fails despite crit.
test.each([
  [4, 'crit', 'none', true],
  [4, 'dodge', 'weak', false],
  [4, '', 'none', true],
  [2, 'crit', '', false],
])('a piece of quality %d is kept by a filter for %s and %s: %s', (quality, buff1, buff2, kept) => {
  const filter = { equipment: '3', buff1, buff2 };
  expect(LotteryUtils.chkAuto({ quality, buff1: 'hp', buff2: 'crit' }, filter)).toBe(kept);
});

test('without a filter every piece is kept', () => {
  expect(LotteryUtils.chkAuto({ quality: 1 }, null)).toBe(true);
});

// Values outside all ranges, even -1, end at the last level.
test.each([
  [350, '3', 301, 700],
  [999_999_999, '10', expect.any(Number), expect.any(Number)],
  [-1, '10', expect.any(Number), expect.any(Number)],
])('%d draws reach level %s', (val, lv, min, max) => {
  expect(LotteryUtils.getUnsealVal('amulet', val)).toEqual({ lv, min, max, val });
});
