/*
 * Rates the power of a skill and adds up affixes by id over buildings, team, horse and the
 * leader's equipment.
 */
import type { SkillInfo } from '#model/SkillInfo';
import { type Affixed, affixesOf } from '#rules/affixes';
import { roundUp } from '#rules/roundUp';
import { toNumber } from '#rules/toNumber';

const USUAL_CD = 2000;

/** Power of skills, and affix sums of a whole profile. */
export class JoinerInfoUtils {
  static getSkillTotal(skill: SkillInfo, atk: number): number {
    // A missing or zero cooldown counts as 2000; others are held between 1000 and 4000, which also
    // keeps the divisor above zero.
    const cd = Math.min(4000, Math.max(1000, toNumber(skill.cd) || USUAL_CD));
    const extra = toNumber(skill.skillExtraPower) || toNumber(skill.extraPower);
    const coef = JoinerInfoUtils.normalizeSkillDamageCoef(JoinerInfoUtils.getSkillDamageBasis(skill, atk));
    // Scales to a cooldown of 2000: a basis of 100 gives coefficient 5, so at cooldown 4000
    // without extra power the result is 2500.
    return roundUp((USUAL_CD * (1000 * coef + extra)) / cd);
  }

  static getSkillDamageBasis(skill: SkillInfo, atk: number): number {
    const val = toNumber(skill.val);
    // With baseVal 50, val 10 and atk 200 the basis is 50 + 20 = 70; without a fixed base it is
    // val alone.
    return JoinerInfoUtils.hasFixedSkillBase(skill) ? toNumber(skill.baseVal) + (atk * val) / 100 : val;
  }

  static hasFixedSkillBase(skill: SkillInfo): boolean {
    return toNumber(skill.baseVal) !== 0 || toNumber(skill.baseIncrease) !== 0;
  }

  static normalizeSkillDamageCoef(basis: number): number {
    return basis / 20;
  }

  /** Sums the first two affixes of all that a player has. */
  static getBuffFromInfo(info: {
    buildings?: Record<string, Affixed> | Affixed[];
    team?: Affixed[];
    horse?: Affixed;
    leader?: { equipment?: Record<string, Affixed> };
  }): Record<string, number> {
    const buffs: Record<string, number> = {};
    const sources = [
      ...Object.values(info.buildings ?? {}),
      ...(info.team ?? []),
      info.horse,
      ...Object.values(info.leader?.equipment ?? {}),
    ];
    for (const [id, value] of sources.flatMap((source) => affixesOf(source, 2))) {
      JoinerInfoUtils.setBuff(buffs, id, value);
    }
    return buffs;
  }

  static setBuff(buffs: Record<string, number>, id: string, value: number): void {
    // Zero values add no key, so the map lists only affixes that were found with a value.
    if (value) buffs[id] = (buffs[id] ?? 0) + value;
  }
}
