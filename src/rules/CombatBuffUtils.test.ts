/*
 * Checks the chance curves of `CombatBuffUtils`, its switches, and how it treats overrides that
 * are out of range or unreadable. The configuration is static and outlives a test, so it is reset
 * after each one.
 */
import { afterEach, expect, test } from 'vitest';
import { CombatBuffUtils, type CombatConfig } from '#rules/CombatBuffUtils';
import { useGameTables } from '#test/gameTables';

afterEach(() => CombatBuffUtils.resetRuntimeConfig());

// Up to its quality a value is worth a percent a point. Above it the chance climbs more slowly,
// and past 19.55 it flattens towards 0.2. Qualities outside 1 to 10 use the soft curve: 15 gives
// 0.1 + 0.1 * (1 - e^-0.5) = 0.1393.
test.each([
  [9, 5, 0.05],
  [9, 9, 0.09],
  [9, 19.55, 0.15],
  [9, 20, 0.1571],
  [9, 25, 0.1922],
  [9, 1000, 0.2],
  [1, 5, 0.0327],
  [1, 19.55, 0.1155],
  [10, 10, 0.1],
  [10, 19.55, 0.1543],
  // The soft curve
  [undefined, 5, 0.05],
  [0, 10, 0.1],
  [11, 15, 0.1393],
  [undefined, 20, 0.1632],
  [undefined, 30, 0.1865],
  [undefined, -5, 0],
  [9, Number.NaN, 0],
])('chance at quality %s for %d: %d', (quality, stored, chance) => {
  expect(CombatBuffUtils.getTriggerChance('crit', stored, quality)).toBeCloseTo(chance, 4);
});

// The order matters: the first two answers come from the defaults and must be asked for before the
// tables are loaded.
test('the language table switches the timed debuffs on', () => {
  expect(CombatBuffUtils.isEnabled('crit')).toBe(true);
  expect(CombatBuffUtils.isEnabled('vulnerable')).toBe(false);
  useGameTables();
  expect(CombatBuffUtils.getEffectIds().filter((id) => !CombatBuffUtils.isEnabled(id))).toEqual([]);
});

// A value outside the bounds is not clamped to the nearest one but dropped for the default of 3.4.
test.each<[CombatConfig['effects'], number]>([
  [{ crit: { effectValue: 2 } }, 2],
  [{ crit: { effectValue: '2' } }, 2],
  [{ crit: { effectValue: 5 } }, 3.4],
  [{ crit: { effectValue: 0.5 } }, 3.4],
  [{ crit: { effectValue: 'x' } }, 3.4],
  [{ crit: null }, 3.4],
])('an override of %o gives the effect value %d', (effects, value) => {
  CombatBuffUtils.setRuntimeConfig({ effects });
  expect(CombatBuffUtils.getEffectValue('crit')).toBe(value);
});

test('numbers of the table stay within their bounds', () => {
  CombatBuffUtils.setRuntimeConfig({
    groups: { legacy: { enabled: false } },
    effects: { crit: { cooldownMs: 1e9, stackCount: 0, powerWeight: 'x', durationMs: -1 } },
  });
  expect(CombatBuffUtils.isEnabled('crit')).toBe(false);
  expect(CombatBuffUtils.getCooldownMs('crit')).toBe(120000);
  expect(CombatBuffUtils.getStackCount('crit')).toBe(1);
  expect(CombatBuffUtils.getPowerWeight('crit')).toBe(3000);
  expect(CombatBuffUtils.getDurationMs('crit')).toBe(0);
  // An unknown id weighs 0, below the least weight of a known effect.
  expect(CombatBuffUtils.getPowerWeight('dodge')).toBe(0);
});
