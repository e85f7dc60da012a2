/*
 * Puts the numbers of a skill into the sentences that players read. A description finds its
 * message code by type and range, gets its amounts from `getSkillAtkBaseDetail` and names the side
 * effect if there is one. The sentence about growth is made apart from that, from the increase
 * fields. Numbers missing from a record count as 0, and a skill without a fitting code gets the
 * message for an unknown one.
 */
import { ActType } from '#consts/ActType';
import { EntityType } from '#consts/EntityType';
import { Range } from '#consts/Range';
import { fillMessage, nameOf } from '#display/texts';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import type { SkillInfo } from '#model/SkillInfo';
import { JoinerInfoUtils } from '#rules/JoinerInfoUtils';
import { roundUp } from '#rules/roundUp';
import { skillEntry } from '#rules/skillEntry';
import { toNumber } from '#rules/toNumber';

type MaybeSkill = SkillInfo | null | undefined;

/** The numbers of a skill's description. */
interface SkillNumbers {
  baseVal: string;
  atkVal: string;
  /**
   * A whole number: 110.5 becomes 111.
   */
  totalVal: number;
  /**
   * The same total before it is rounded up, as text.
   */
  totalValStr: string;
}

/** Message codes, without and with a side effect. */
type Codes = [plain: number, withEffect: number];

/**
 * An attack with a range not listed here has no sentence and is described as unknown.
 */
const attackCodes: Record<string, Codes> = { [Range.POINT]: [9001, 9002], [Range.ALL]: [9005, 9006] };
const healCodes: Codes = [9003, 9004];
const GROWTH = 9016;
const GROWTH_WITH_BASE = 9020;

export const { hasFixedSkillBase } = JoinerInfoUtils;

export function getSkillDesp(atk: number, skill: MaybeSkill): string {
  const entry = skillEntry(skill);
  // With `||` an empty type or range falls back to the table entry too, not just a missing one.
  const codes = codesOf(skill?.type || entry?.type, skill?.range || entry?.range);
  if (!skill || !codes) return LangResService.getGameMsg(undefined);
  const { baseVal, atkVal, totalValStr } = getSkillAtkBaseDetail(atk, skill);
  const params = { cd: inThousands(skill.cd), baseVal, atkVal, val: totalValStr };
  // A `prop` of the skill itself hides the entry's, even if it has no type.
  const { type, val } = skill.prop ?? entry?.prop ?? {};
  if (!type) return fillMessage(codes[0], params);
  return fillMessage(codes[1], { ...params, rate: inThousands(val), buff: nameOf(EntityType.BUFF, type) });
}

/**
 * Healing reads the same for every range; an attack needs one that is listed.
 */
function codesOf(type?: string, range?: string): Codes | undefined {
  if (type === ActType.DEF) return healCodes;
  return type === ActType.ATK ? attackCodes[range ?? ''] : undefined;
}

/** What the next level adds. */
export function getSkillIncreaseStr(skill: MaybeSkill): string {
  if (!skill || !hasFixedSkillBase(skill)) return getIncreaseStr(toNumber(skill?.increase));
  const baseVal = formatSkillNumber(skill.baseIncrease);
  const val = formatSkillNumber(skill.increase);
  // A missing message reads like that of an undefined code. Both amounts then share the plain
  // sentence, as in "3.46 + 2".
  const isKnown = LangResService.getGameMsg(GROWTH_WITH_BASE) !== LangResService.getGameMsg(undefined);
  return isKnown ? fillMessage(GROWTH_WITH_BASE, { baseVal, val }) : getIncreaseStr(`${baseVal} + ${val}`);
}

export function getIncreaseStr(val: number | string): string {
  return fillMessage(GROWTH, { val });
}

/** The percentage of the attack counts for every skill, unlike in the skill's power. */
export function getSkillAtkBaseDetail(atk: number, skill: MaybeSkill): SkillNumbers {
  const percent = toNumber(skill?.val);
  const base = skill && hasFixedSkillBase(skill) ? toNumber(skill.baseVal) : 0;
  // `val` is a percentage: an attack of 201 at 50 with a base of 10 gives 110.5.
  const total = base + (toNumber(atk) * percent) / 100;
  return {
    baseVal: formatSkillNumber(base),
    atkVal: formatSkillNumber(percent),
    totalVal: roundUp(total),
    totalValStr: formatSkillNumber(total),
  };
}

export function getSkillAtkBaseVal(atk: number, skill: MaybeSkill): number {
  return getSkillAtkBaseDetail(atk, skill).totalVal;
}

/** Up to two decimals. */
export function formatSkillNumber(value: unknown): string {
  return App.StringUtils.formatNumber(toNumber(value), 1);
}

/**
 * 1500 becomes "1.5".
 */
function inThousands(value: unknown): string {
  return App.StringUtils.formatNumber(toNumber(value), 1000);
}
