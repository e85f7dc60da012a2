import { EntityType } from '#consts/EntityType';
import { AccessoryInfo, type ItemRecord } from '#model/AccessoryInfo';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { ItemUtils } from '#rules/ItemUtils';
import { JoinerInfoUtils } from '#rules/JoinerInfoUtils';
import { toNumber } from '#rules/toNumber';

/** What the player owns of skills, amulets and horses: each grows by copies of its own kind. */
export type Treasure = SkillInfo | AccessoryInfo;

/** The copies held and needed for the next level. */
export interface Growth {
  held: number;
  needed: number;
  isReady: boolean;
}

export function growthOf(treasure: Treasure): Growth {
  const held = toNumber(treasure instanceof AccessoryInfo ? treasure.val : treasure.cnt);
  const needed = AccessoryUtils.calLvUpNeedVal(readWhole(treasure.quality, 1, 10), readWhole(treasure.lv));
  return { held, needed, isReady: held >= needed };
}

export const isUsed = ({ isFight }: Treasure): boolean => toNumber(isFight) === 1;

/** The attack that the leader's skills count with. */
export const attackOf = (leader: JoinerInfo | null): number => toNumber(leader?.atk) + toNumber(leader?.addAtk);

/** The skills of an answer with their power, as lists show them. */
export function readSkills(leader: JoinerInfo | null, answered: unknown): SkillInfo[] {
  const skills = known<SkillInfo>(answered);
  for (const skill of skills) skill.total = JoinerInfoUtils.getSkillTotal(skill, attackOf(leader));
  return AccessoryUtils.sortAll(skills);
}

/** The amulets or horses of an answer, as lists show them. */
export function readGear(kind: string, answered: unknown): AccessoryInfo[] {
  const items = known<ItemRecord>(answered).map((record) => readGearItem(kind, record));
  return AccessoryUtils.sortAll(items);
}

export function readGearItem(kind: string, record: ItemRecord): AccessoryInfo {
  return AccessoryInfo.getFromCfg(kind, record, {
    name: ItemUtils.getVal<string>(kind, readText(record.itemId), 'name'),
  });
}

/** Without what names no item, and each only once. */
function known<Kind extends { id?: Id; itemId?: Id }>(answered: unknown): Kind[] {
  const ids = new Set<string>();
  return readList(answered as Kind[]).filter(({ id, itemId }) => {
    const isNew = readText(itemId) !== '' && !ids.has(readText(id));
    ids.add(readText(id));
    return isNew;
  });
}

export const kindOf = (treasure: Treasure): string =>
  treasure instanceof AccessoryInfo ? treasure.type : EntityType.SKILL;
