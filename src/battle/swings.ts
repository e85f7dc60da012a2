import { BattlePos } from '#consts/BattlePos';
import { JoinerType } from '#consts/JoinerType';
import { Range } from '#consts/Range';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';
import { SkillUtils } from '#rules/SkillUtils';
import type { SkillEntry } from '#rules/skillEntry';
import { toNumber } from '#rules/toNumber';

/** How a figure strikes, and when it does. */
export interface Swing {
  animation: string;
  ms: number;
}

export const ATTACK: Swing = { animation: 'Attack', ms: 400 };
export const SKILL: Swing = { animation: 'Skill1', ms: 600 };

/** The leader has a gesture of his own for all that he has learned. */
export function swingOf({ type, pos, leader }: JoinerInfo, entry: SkillEntry | null): Swing {
  if (!entry) return ATTACK;
  const isLearned = pos === BattlePos.LEFT && leader === 1 && entry.id !== SkillUtils.getDefaultUtils(type);
  return isLearned || toNumber(entry.lv) > 1 ? SKILL : ATTACK;
}

/** Whether the skill's own clip flies at its target. */
export function flies({ actor }: ActRst, entry: SkillEntry | null): boolean {
  return Boolean(entry?.flight) && entry?.range !== Range.ALL && actor.type !== JoinerType.WIZARD;
}
