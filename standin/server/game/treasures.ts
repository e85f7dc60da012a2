import { EntityType } from '#consts/EntityType';
import type { ItemRecord } from '#model/AccessoryInfo';
import type { SkillInfo } from '#model/SkillInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import { affixes } from '#standin/server/game/equipment';
import { leaderOf } from '#standin/server/game/experience';
import { createSkill, growth, newId, raise, scale, worth } from '#standin/server/game/fighters';
import type { Player } from '#standin/server/Player';

// Skills, amulets and horses: each grows by copies of its own kind.

export type WornKind = 'amulet' | 'horse';
export type TreasureKind = WornKind | 'skill';
export type Treasure = SkillInfo & ItemRecord;

/** What one of the first level and quality adds, and how many affixes it may have. */
const BASICS = {
  amulet: { stats: { hp: 17, atk: 4.2, def: 1 }, affixes: 4 },
  horse: { stats: { hp: 24, atk: 2.8, def: 1.6 }, affixes: 2 },
};
const HIGHEST_LV = 100;

/** Skills count their copies in another field. */
const countField = (kind: TreasureKind) => (kind === EntityType.SKILL ? 'cnt' : 'val');
const needOf = ({ quality, lv }: Treasure) => AccessoryUtils.calLvUpNeedVal(toNumber(quality, 1), toNumber(lv, 1));

/** All that the player owns of the kind. What is in use comes first. */
export function treasuresOf(player: Player, kind: TreasureKind): Treasure[] {
  const { formation, spare } = player;
  if (kind === EntityType.SKILL) return [...(leaderOf(player)?.skills ?? []), ...spare.skill];
  const worn = formation[kind];
  return [...(worn ? [worn] : []), ...spare[kind]];
}

/** A second one of the same kind and quality is a copy for the first one's next level. */
export function keepTreasure(player: Player, kind: TreasureKind, itemId: string, quality: number): void {
  const held = treasuresOf(player, kind).find((one) => one.itemId === itemId && one.quality === quality);
  const field = countField(kind);
  if (held) held[field] = toNumber(held[field]) + 1;
  else player.spare[kind].push(createTreasure(kind, itemId, quality));
}

export function createTreasure(kind: TreasureKind, itemId: string, quality: number, lv = 1): Treasure {
  // With a fixed base, as the first skill has, one more would outweigh all the others.
  if (kind === EntityType.SKILL) {
    return { ...createSkill(itemId, lv, quality), baseVal: 0, baseIncrease: 0, isFight: 0 };
  }
  return { id: newId(kind), itemId, type: kind, quality, lv, val: 0, isFight: 0, ...roll(kind, quality, lv) };
}

/** What chance gives to an amulet or a horse. */
export function roll(kind: WornKind, quality: number, lv: number): ItemRecord {
  const basics = BASICS[kind];
  const luck = () => 0.85 + 0.3 * Math.random();
  const stats = Object.entries(basics.stats).map(([stat, value]) => [stat, value * luck()]);
  return {
    ...scale(Object.fromEntries(stats) as typeof basics.stats, growth(lv) * worth(quality)),
    talent: Math.round((50 + 4 * quality) * luck()),
    ...affixes(quality, basics.affixes),
  };
}

// ---- Levels

export const isHighest = ({ lv }: Treasure): boolean => toNumber(lv, 1) >= HIGHEST_LV;

export function canRise(kind: TreasureKind, one: Treasure): boolean {
  return !isHighest(one) && toNumber(one[countField(kind)]) >= needOf(one);
}

export function rise(kind: TreasureKind, one: Treasure): void {
  const field = countField(kind);
  one[field] = toNumber(one[field]) - needOf(one);
  const lv = toNumber(one.lv, 1) + 1;
  if (kind !== EntityType.SKILL) {
    raise(one, lv);
    return;
  }
  const { val, increase, baseVal, baseIncrease } = one;
  Object.assign(one, {
    lv,
    val: toNumber(val) + toNumber(increase),
    baseVal: toNumber(baseVal) + toNumber(baseIncrease),
  });
}

/** Each rises as far as its copies go. Gives which did, as the result window lists them. */
export function riseAll(player: Player, kind: TreasureKind): object[] {
  return treasuresOf(player, kind).flatMap((one) => {
    const { itemId, quality, lv: oldLv } = one;
    while (canRise(kind, one)) rise(kind, one);
    return one.lv === oldLv ? [] : [{ type: kind, itemId, quality, oldLv, lv: one.lv }];
  });
}
