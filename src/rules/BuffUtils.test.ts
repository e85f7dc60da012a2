/*
 * Checks how affixes enter and leave the player's buff maps, how percentages become stats, and
 * when effects fire. The first tests work on a fresh `player` and compare its maps after adding,
 * removing or rebuilding. The last ones ask `chkBuff` for an effect, with the clock and the draws
 * set by hand through `machine`.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { AccessoryInfo } from '#model/AccessoryInfo';
import { BuildingInfo } from '#model/BuildingInfo';
import { JoinerInfo } from '#model/JoinerInfo';
import { UserInfo } from '#model/UserInfo';
import { BuffUtils } from '#rules/BuffUtils';
import { useGameTables } from '#test/gameTables';

let machine: ManualPlatform;
let restore: () => void;
let player: UserInfo;

beforeEach(() => {
  useGameTables();
  [machine, restore] = ManualPlatform.install();
  player = new UserInfo();
});
afterEach(() => restore());

const item = (fields: Partial<AccessoryInfo>) => Object.assign(new AccessoryInfo(), fields);

// Ids of no known style count nowhere. `constructor` is among them because plain objects inherit
// that name, so a careless lookup would find something.
test.each([
  ['atk', { propBuffs: { atk: 5 }, actBuffs: {}, debuffV2s: {} }],
  ['crit', { propBuffs: {}, actBuffs: { crit: 5 }, debuffV2s: {} }],
  ['dodge', { propBuffs: {}, actBuffs: { dodge: 5 }, debuffV2s: {} }],
  ['sluggish', { propBuffs: {}, actBuffs: {}, debuffV2s: { sluggish: 5 } }],
  ['wood', { propBuffs: {}, actBuffs: {}, debuffV2s: {} }],
  ['constructor', { propBuffs: {}, actBuffs: {}, debuffV2s: {} }],
])('%s counts in the map of its style', (id, maps) => {
  BuffUtils.setBuff(player, id, 5);
  expect(player).toMatchObject(maps);
});

// 5 - 5 removes the key instead of leaving 0, and taking from an absent effect must not leave a
// negative number.
test('only a rest above 0 stays', () => {
  player.actBuffs = { crit: 5, weak: 5 };
  BuffUtils.rmBuff(player, 'crit', 5);
  BuffUtils.rmBuff(player, 'weak', 3);
  BuffUtils.rmBuff(player, 'poison', 3);
  expect(player.actBuffs).toEqual({ weak: 2 });
});

// The 7 is 1 + 2 from the horse and 4 from the amulet. The horse's fourth affix, 50, doesn't
// count, while the amulet's does. The old poison is gone, as the rebuild doesn't build on what the
// map held.
test('the rebuild counts horse, amulet and buildings', () => {
  player.actBuffs = { poison: 9 };
  player.horse = item({ buff1: 'atk', buff1Val: 1, buff3: 'atk', buff3Val: 2, buff4: 'atk', buff4Val: 50 });
  player.amulet = item({ buff1: 'crit', buff1Val: 20, buff4: 'atk', buff4Val: 4 });
  player.buildingInfo = { tower: Object.assign(new BuildingInfo('tower'), { buff1: 'def', buff1Val: 3 }) };
  BuffUtils.refreshAllBuff(player);
  expect(player).toMatchObject({ propBuffs: { atk: 7, def: 3 }, actBuffs: { crit: 20 } });
});

// The piece and the amulet carry the same effect with the same value, so a mix-up would take the
// amulet's 20 as well. It has to survive the swap, with a rebuild in between: 20 + 5, then 20.
test("taking off a piece leaves the amulet's affix", () => {
  const [old, next] = [item({ buff1: 'crit', buff1Val: 20 }), item({ buff1: 'crit', buff1Val: 5 })];
  player.amulet = item({ buff1: 'crit', buff1Val: 20 });
  BuffUtils.addAffixes(player, old);
  BuffUtils.refreshAllBuff(player);

  BuffUtils.rmAffixes(player, old);
  BuffUtils.addAffixes(player, next);
  expect(player.actBuffs).toEqual({ crit: 25 });
  BuffUtils.rmAffixes(player, next);
  expect(player.actBuffs).toEqual({ crit: 20 });
});

// The 1100 already contains an add-on of 100, so 10 percent is taken of 1000 and doesn't pile up.
// For attack, 15 percent of 333 is 49.95, rounded up to 50. The stale `addDef` is cleared.
test('stat percentages become add-ons, and go with them', () => {
  const leader = Object.assign(new JoinerInfo(), { maxHp: 1100, hp: 1100, addHp: 100, atk: 333, addDef: 7 });
  BuffUtils.refreshInfoByBuff({ hp: 10, atk: 15 }, leader);
  expect(leader).toMatchObject({ maxHp: 1100, addHp: 100, addAtk: 50, addDef: 0, total: 220 + 8 * 383 });
  BuffUtils.refreshInfoByBuff({}, leader);
  expect(leader).toMatchObject({ maxHp: 1000, hp: 1000, addHp: 0, addAtk: 0 });
});

// Weakness keeps 7 - 2 = 5, and crit drops out at 0. Sluggish belongs to another map and is
// ignored.
test('the chances without the amulet leave the profile as it is', () => {
  player.actBuffs = { crit: 20, weak: 7 };
  player.amulet = item({ buff1: 'crit', buff1Val: 20, buff2: 'weak', buff2Val: 2, buff3: 'sluggish', buff3Val: 9 });
  expect(BuffUtils.getActBuffsWithoutAmulet(player)).toEqual({ weak: 5 });
  expect(player.actBuffs).toEqual({ crit: 20, weak: 7 });
  expect(BuffUtils.getActBuffsWithoutAmulet(null)).toEqual({});
});

// `chkBuff` starts no cooldown itself: dodge fires twice in a row until `startBuffProcCooldown` is
// called. Each effect has its own time, so dodge is ready after 3000 while crit still waits.
test('an effect that fired cools down', () => {
  const actor = new JoinerInfo();
  expect(BuffUtils.chkBuff(null, null, actor)).toBe('none');
  expect(BuffUtils.chkBuff({ dodge: 100 }, null, actor)).toBe('dodge');
  expect(BuffUtils.chkBuff({ dodge: 60 }, { type: 'dodge', val: 40 }, actor)).toBe('dodge');

  BuffUtils.startBuffProcCooldown(actor, 'dodge');
  BuffUtils.startBuffProcCooldown(actor, 'crit');
  expect(BuffUtils.chkBuff({ dodge: 100 }, null, actor)).toBe('none');
  machine.advance(3000);
  expect(BuffUtils.chkBuff({ dodge: 100 }, null, actor)).toBe('dodge');
  expect(BuffUtils.isBuffProcCooling(actor, 'crit')).toBe(true);
  machine.advance(97000);
  expect(BuffUtils.isBuffProcCooling(actor, 'crit')).toBe(false);
});

// The comparison is strict: a chance of 5 percent fails on a draw of exactly 0.05 and fires just
// below it.
test('an effect fires when its chance exceeds the draw', () => {
  machine.randoms = [0.05];
  expect(BuffUtils.chkBuff({ crit: 5 }, null, new JoinerInfo(), 9)).toBe('none');
  machine.randoms = [0.049];
  expect(BuffUtils.chkBuff({ crit: 5 }, null, new JoinerInfo(), 9)).toBe('crit');
});
