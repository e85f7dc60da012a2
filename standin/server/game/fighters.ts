// The first line goes before the rules.
import '#standin/server/headless';

import { type JoinerType, JoinerType as jobs } from '#consts/JoinerType';
import type { ItemRecord } from '#model/AccessoryInfo';
import type { CharRecord } from '#model/CharRecord';
import type { SkillInfo } from '#model/SkillInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { SkillUtils } from '#rules/SkillUtils';
import { toNumber } from '#rules/toNumber';
import { partners } from '#tools/tables/partners';

type Stat = 'hp' | 'atk' | 'def';
type Stats = Record<Stat, number>;

/** What a character of the first level has. */
const BASICS: Record<JoinerType, Stats> = {
  warrior: { hp: 540, atk: 33, def: 18 },
  archer: { hp: 450, atk: 38, def: 13 },
  enchanter: { hp: 480, atk: 35, def: 14 },
  wizard: { hp: 460, atk: 36, def: 13 },
};

const catalogue = partners();
let lastId = 0;

/** An id that no other record has. */
export function newId(kind: string): string {
  return `${kind}-${Date.now().toString(36)}-${++lastId}`;
}

/** How many times the stats of the first level a level has. */
export function growth(lv: number): number {
  return ((lv + 9) / 10) ** 2.6;
}

/** What better quality multiplies stats by. */
export function worth(quality: number): number {
  return 1.22 ** (quality - 1);
}

export function scale<Key extends string>(stats: Record<Key, number>, by: number): Record<Key, number> {
  const scaled = Object.entries<number>(stats).map(([stat, value]) => [stat, Math.round(value * by)]);
  return Object.fromEntries(scaled) as Record<Key, number>;
}

export function createSkill(itemId: string, lv: number, quality = 1): SkillInfo {
  const growth = { increase: 2 + quality, baseIncrease: 1 };
  const numbers = { cd: 2000, val: 90 + 10 * quality, baseVal: 4 + lv, ...growth };
  return { id: newId('skill'), itemId, lv, quality, cnt: 0, ...numbers, isFight: 1 };
}

const MOST_SKILLS = 3;
const JOB_SKILLS = 23;

/** A partner learns a further skill of his job at level 10 and at level 20. */
export function learnSkills(char: CharRecord): void {
  const skills = (char.skills ??= []);
  const first = Number(SkillUtils.getDefaultUtils(char.type ?? jobs.WARRIOR));
  const due = Math.min(MOST_SKILLS, 1 + Math.floor(toNumber(char.lv, 1) / 10));
  for (let number = Number(char.itemId); skills.length < due; number += 5) {
    const itemId = String(first + 1 + (number % JOB_SKILLS));
    if (skills.every((skill) => skill.itemId !== itemId))
      skills.push({ id: newId('skill'), itemId, lv: 1, quality: 1, cd: 3000, val: 60, increase: 3 });
  }
}

/** Somebody of the catalogue with the stats of his level. */
export function createCharacter(itemId: string, lv: number, quality = 1): CharRecord {
  const type = catalogue[itemId]?.type ?? jobs.WARRIOR;
  return {
    id: newId('char'),
    itemId,
    type,
    lv,
    exp: 0,
    quality,
    leader: 0,
    isFight: 0,
    val: 0,
    ...scale(BASICS[type], growth(lv) * worth(quality)),
    agility: 10 + 8 * lv,
    fortune: 5 + 3 * lv,
    wisdom: 5 + lv,
    skills: [createSkill(SkillUtils.getDefaultUtils(type), lv, quality)],
  };
}

/** Raises a character, or what he wears, to the level. */
export function raise(char: Pick<CharRecord, 'lv' | Stat>, lv: number): void {
  const { hp, atk, def } = char;
  const by = growth(lv) / growth(toNumber(char.lv, 1));
  Object.assign(char, scale({ hp: toNumber(hp), atk: toNumber(atk), def: toNumber(def) }, by), { lv });
}

/** The stats with all that he wears. */
export function statsOf(char: CharRecord): Stats {
  const worn: (CharRecord | ItemRecord | null)[] = [char, ...Object.values(char.equipment ?? {})];
  const sum = (stat: Stat) => worn.reduce((total, one) => total + toNumber(one?.[stat]), 0);
  return { hp: sum('hp'), atk: sum('atk'), def: sum('def') };
}

export function powerOf(char: CharRecord): number {
  return AccessoryUtils.calTotal({ ...char, ...statsOf(char), skills: char.skills?.map((skill) => ({ ...skill })) });
}
