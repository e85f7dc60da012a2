import { BuffType } from '#consts/BuffType';
import { GameConst } from '#consts/GameConst';
import { JoinerStatus } from '#consts/JoinerStatus';
import { JoinerType } from '#consts/JoinerType';
import { platform } from '#engine/platform';
import { RandomUtils } from '#framework/RandomUtils';
import type { JoinerInfo } from '#model/JoinerInfo';
import { type BuffMap, BuffUtils, type SkillProp } from '#rules/BuffUtils';
import { CombatBuffUtils } from '#rules/CombatBuffUtils';
import { DebuffV2Utils } from '#rules/DebuffV2Utils';
import { roundUp } from '#rules/roundUp';
import { toNumber } from '#rules/toNumber';

/** What an action does. */
export interface ActVal {
  /** Damage to the target. */
  atk: number;
  /** Hit points restored. */
  def: number;
  /** What happened besides, a `BuffType`. */
  buff: string;
}

/** The job that each job suppresses. */
const SUPPRESSED: Record<string, string> = {
  [JoinerType.WARRIOR]: JoinerType.ARCHER,
  [JoinerType.ARCHER]: JoinerType.ENCHANTER,
  [JoinerType.ENCHANTER]: JoinerType.WIZARD,
  [JoinerType.WIZARD]: JoinerType.WARRIOR,
};

const random = (min: number, max: number) => RandomUtils.getSingtonInstance().limitInteger(min, max);

/** Adds 0 to 10 percent by chance. */
const spread = (value: number) => roundUp((value * (100 + random(0, 10))) / 100);

/** A multiplier of 1, and one that makes no sense, leaves the value as it is. */
const multiply = (value: number, mul: number) => (mul > 0 && mul !== 1 ? roundUp(value * mul) : value);

/** The numbers of hits and heals. */
export class ActValUtils {
  /**
   * A hit. It uses up what bends it: statuses and timed debuffs of both. It may put a status on the target and start a
   * cooldown of the actor.
   *
   * `actBuffs` and `quality` decide which effects fire, `percent` and `baseVal` are the skill's, `rampMul` grows with
   * the length of the battle, `powerMul` belongs to the actor's side.
   */
  static calAtkVal(
    actBuffs: BuffMap | null | undefined,
    actor: JoinerInfo,
    target: JoinerInfo,
    percent: number,
    prop?: SkillProp | null,
    rampMul = 1,
    suppressesJobs = true,
    powerMul = 1,
    baseVal = 0,
    quality = 0,
  ): ActVal {
    const isExhausted = actor.actBuff === BuffType.EXHAUSTED;
    if (ActValUtils.chkFortune(target.fortune + target.addFortune)) {
      if (isExhausted) useUpStatus(actor);
      return { atk: 0, def: 0, buff: BuffType.DODGE };
    }

    const now = DebuffV2Utils.getNow();
    const isWeak = target.actBuff === BuffType.WEAK;
    const isAfflicted = DebuffV2Utils.hasAnyActiveDebuff(target, now);

    const atk = multiply(attackOf(actor), rampMul);
    let def = DebuffV2Utils.getEffectiveDefense(target, target.def + target.addDef, now);
    if (isWeak) def = roundUp(def * CombatBuffUtils.getEffectValue(BuffType.WEAK));

    let damage = rawHit(atk, def, baseVal + (atk * percent) / 100);
    damage = damage ? spread(damage) : 1;
    if (suppressesJobs) damage = multiply(damage, ActValUtils.getProfessionSuppressionMul(actor, target));
    damage = multiply(damage, powerMul);
    damage = DebuffV2Utils.applyVulnerableDamage(actor, target, damage, now, DebuffV2Utils.DIRECT_ATTACK);

    if (isExhausted) useUpStatus(actor);
    if (isWeak) useUpStatus(target);

    const fired = BuffUtils.chkBuff(actBuffs, prop, actor, quality);
    return applyProc(fired, actor, target, damage, now, isAfflicted);
  }

  /** What a hit takes at least, if it meets: nothing is left to chance, and nothing is used up. */
  static leastAtkVal(
    actor: JoinerInfo,
    target: JoinerInfo,
    percent: number,
    rampMul = 1,
    suppressesJobs = true,
    powerMul = 1,
    baseVal = 0,
  ): number {
    const atk = multiply(attackOf(actor), rampMul);
    const damage = rawHit(atk, target.def + target.addDef, baseVal + (atk * percent) / 100) || 1;
    const jobMul = suppressesJobs ? ActValUtils.getProfessionSuppressionMul(actor, target) : 1;
    return multiply(multiply(damage, jobMul), powerMul);
  }

  /** A heal. Only the actor's attack counts; a heal block on the target may void it. */
  static calDefVal(
    _actBuffs: BuffMap | null | undefined,
    actor: JoinerInfo,
    target: JoinerInfo,
    _percent: number,
    _prop?: SkillProp | null,
    kind = '',
  ): ActVal {
    const heal = spread(attackOf(actor));
    const isBlockable = kind === DebuffV2Utils.DIRECT_HEAL;
    const def = isBlockable ? DebuffV2Utils.reduceHeal(target, heal, DebuffV2Utils.getNow(), kind) : heal;
    return { atk: 0, def, buff: BuffType.NONE };
  }

  /** Whether a combatant dodges: each point of fortune is a thousandth. */
  static chkFortune(fortune: number): boolean {
    return toNumber(fortune) >= random(1, 1000);
  }

  static getProfessionSuppressionMul(actor: JoinerInfo, target: JoinerInfo): number {
    return actor.type && SUPPRESSED[actor.type] === target.type ? GameConst.PROFESSION_SUPPRESSION_MUL : 1;
  }

  static clearStatus(joiner: JoinerInfo): JoinerInfo {
    joiner.status = JoinerStatus.NORMAL;
    return joiner;
  }

  /** An older damage curve. */
  static calcDamage(atk: number, def: number, skillMul: number, isCrit: boolean): number {
    const chance = 0.95 + 0.1 * platform.random();
    const damage = ((skillMul * atk ** 2) / (atk + 1.5 * def)) * chance * (isCrit ? 1.5 : 1);
    return Math.max(1, Math.floor(toNumber(damage)));
  }
}

function attackOf(actor: JoinerInfo): number {
  const atk = actor.atk + actor.addAtk;
  return actor.actBuff === BuffType.EXHAUSTED ? roundUp(atk * CombatBuffUtils.getEffectValue(BuffType.EXHAUSTED)) : atk;
}

/** Defence takes the more the weaker the hit is, but a tenth of the attack always gets through. */
function rawHit(atk: number, def: number, power: number): number {
  return power > 0 ? roundUp(Math.max(power ** 2 / (power + 1.15 * def), atk / 10)) : 0;
}

/** Takes one of the hits or attacks that the combatant's status lasts. */
function useUpStatus(joiner: JoinerInfo): void {
  joiner.statusRound = toNumber(joiner.statusRound, CombatBuffUtils.getStackCount(joiner.actBuff)) - 1;
  if (joiner.statusRound > 0) return;
  joiner.actBuff = BuffType.NONE;
  joiner.statusRound = 0;
}

/** What the hit does when an effect fires with it. */
function applyProc(
  buff: string,
  actor: JoinerInfo,
  target: JoinerInfo,
  damage: number,
  now: number,
  isAfflicted: boolean,
): ActVal {
  const value = CombatBuffUtils.getEffectValue(buff);
  switch (buff) {
    case BuffType.CURE:
      BuffUtils.startBuffProcCooldown(actor, buff);
      return {
        atk: damage,
        def: DebuffV2Utils.reduceHeal(actor, actor.maxHp * value, now, DebuffV2Utils.CURE_HEAL),
        buff,
      };
    case BuffType.BLOOD:
      BuffUtils.startBuffProcCooldown(actor, buff);
      return { atk: damage, def: DebuffV2Utils.reduceHeal(actor, damage * value, now, DebuffV2Utils.BLOOD_HEAL), buff };
    case BuffType.CRIT:
      BuffUtils.startBuffProcCooldown(actor, buff);
      return { atk: roundUp(damage * value), def: 0, buff };
    case BuffType.DIZZINESS:
    case BuffType.WEAK:
    case BuffType.POISON:
    case BuffType.EXHAUSTED:
      if (isAfflicted || actor.pos === target.pos) return { atk: damage, def: 0, buff: BuffType.NONE };
      BuffUtils.startBuffProcCooldown(actor, buff);
      target.actBuff = buff;
      target.statusRound = CombatBuffUtils.getStackCount(buff);
      return { atk: damage, def: 0, buff };
    case BuffType.DODGE:
      // The attacker's own: the target was hit all the same.
      return { atk: damage, def: 0, buff: BuffType.NONE };
    default:
      return { atk: damage, def: 0, buff };
  }
}
