/*
 * Rolls timed debuffs onto a target and works out what they do to defence, heals, attack intervals
 * and damage. applyAfterAction goes through the ids that the carrier holds and passes them to
 * applyTimedState, which stores the state on the target and the time on the actor. The effect
 * methods look that state up through getActiveState, so the now passed in must come from the same
 * clock as the one used when applying. Expired states are not swept but skipped by time, until a
 * new state replaces them or a removal drops them. Chances, durations, cooldowns and potencies
 * come from CombatBuffUtils.
 */
import { BuffType } from '#consts/BuffType';
import { platform } from '#engine/platform';
import type { JoinerInfo } from '#model/JoinerInfo';
import { CombatBuffUtils, type CombatConfig } from '#rules/CombatBuffUtils';
import { roundUp } from '#rules/roundUp';
import { toNumber } from '#rules/toNumber';

/** A timed debuff on a combatant. Times are those of the engine clock. */
export interface DebuffV2State {
  effectId: string;
  /**
   * Id of the actor as text, empty when the actor has none.
   */
  sourceId: string;
  actionId: string;
  strength: number;
  /**
   * Factor for the effect methods, each of which clamps it to its own range before use.
   */
  potency: number;
  appliedAt: number;
  /**
   * First moment at which the state no longer counts.
   */
  expiresAt: number;
  /** Heals that the state still voids. */
  remainingCount: number;
}

/** Gives a number from 0 up to but not including 1. */
type Draw = () => number;

/** What `applyTimedState` takes after the effect's id. */
type TimedStateArgs = Parameters<typeof DebuffV2Utils.applyTimedState> extends [string, ...infer Rest] ? Rest : never;

/**
 * Values of a combatant's actBuff that also keep a timed debuff from landing.
 */
const STATUSES: string[] = [BuffType.DIZZINESS, BuffType.WEAK, BuffType.POISON, BuffType.EXHAUSTED];

/** The timed debuffs: how a combatant catches one, and how they bend defence, heals, attack intervals and damage. */
export class DebuffV2Utils {
  static readonly ARMOR_BREAK = BuffType.ARMOR_BREAK;
  static readonly HEAL_BLOCK = BuffType.HEAL_BLOCK;
  static readonly SLUGGISH = BuffType.SLUGGISH;
  static readonly VULNERABLE = BuffType.VULNERABLE;

  static readonly DIRECT_ATTACK = 'direct_attack';
  static readonly DIRECT_HEAL = 'direct_heal';
  static readonly BLOOD_HEAL = 'blood_heal';
  static readonly CURE_HEAL = 'cure_heal';

  static readonly MIN_LEVEL = 1;
  static readonly MAX_LEVEL = 192;
  static readonly MIN_QUALITY = 1;
  static readonly MAX_QUALITY = 10;
  static readonly MIN_INTERVAL_MS = 100;
  static readonly MAX_INTERVAL_MS = 60000;

  /**
   * Static fields are set up from top to bottom, so the ids above must stay above this list. Its
   * order is also the order of getActiveEffectIds.
   */
  private static readonly EFFECT_IDS: string[] = [
    DebuffV2Utils.ARMOR_BREAK,
    DebuffV2Utils.HEAL_BLOCK,
    DebuffV2Utils.SLUGGISH,
    DebuffV2Utils.VULNERABLE,
  ];
  /**
   * Kinds of heal that a block voids. A heal of another kind passes in full and spends no charge.
   */
  private static readonly BLOCKED_HEALS: string[] = [
    DebuffV2Utils.DIRECT_HEAL,
    DebuffV2Utils.BLOOD_HEAL,
    DebuffV2Utils.CURE_HEAL,
  ];

  static setRuntimeConfig(config?: CombatConfig | null): void {
    CombatBuffUtils.setRuntimeConfig(config);
  }

  static resetRuntimeConfig(): void {
    CombatBuffUtils.resetRuntimeConfig();
  }

  static getNow(): number {
    return platform.now();
  }

  /**
   * Hands out a copy, so that a caller who sorts or cuts it leaves the list behind isEffect
   * intact.
   */
  static getEffectIds(): string[] {
    return [...DebuffV2Utils.EFFECT_IDS];
  }

  static isEffect(id: string): boolean {
    return DebuffV2Utils.EFFECT_IDS.includes(id);
  }

  static isEnabled(id: string): boolean {
    return DebuffV2Utils.isEffect(id) && CombatBuffUtils.isEnabled(id);
  }

  /**
   * Ids outside the four get a chance of 0, which no draw can be below, so they never fire.
   */
  static getTriggerChance(id: string, stored: number, quality?: number): number {
    return DebuffV2Utils.isEffect(id) ? CombatBuffUtils.getTriggerChance(id, stored, quality) : 0;
  }

  static getEffectPowerWeight(id: string): number {
    return DebuffV2Utils.isEffect(id) ? CombatBuffUtils.getPowerWeight(id) : 0;
  }

  // ---- Catching one

  /** Tries the carrier's debuffs in turn until one takes hold. An action has one attempt on each target. */
  static applyAfterAction(
    actor: JoinerInfo | null | undefined,
    target: JoinerInfo | null | undefined,
    carrier: Record<string, number> | null | undefined,
    actionId: string,
    now: number,
    draw?: Draw,
    quality?: number,
  ): string[] {
    if (!actor || !target || !carrier || !actionId || actor.pos === target.pos) return [];
    if (!CombatBuffUtils.isGroupEnabled(CombatBuffUtils.DEBUFF_V2_GROUP)) return [];
    // The mark is set before the rolls, so a second hit of the same action gets no new roll even
    // when the first one failed.
    if (target._debuffV2AppliedActions[actionId]) return [];
    target._debuffV2AppliedActions[actionId] = true;

    // The search has a side effect: each id that it tests may put its state on the target. It
    // stops at the first success, so the key order of the carrier decides which debuff is tried
    // first, and each one tried has its own draw.
    const applied = Object.keys(carrier).find(
      (id) =>
        DebuffV2Utils.isEffect(id) &&
        DebuffV2Utils.applyTimedState(id, actor, target, carrier[id], actionId, now, draw, quality),
    );
    return applied ? [applied] : [];
  }

  /**
   * Like its three siblings it only fixes the id. A direct call skips the mark for each action
   * that applyAfterAction keeps.
   */
  static applyArmorBreak(...args: TimedStateArgs): boolean {
    return DebuffV2Utils.applyTimedState(DebuffV2Utils.ARMOR_BREAK, ...args);
  }

  static applyHealBlock(...args: TimedStateArgs): boolean {
    return DebuffV2Utils.applyTimedState(DebuffV2Utils.HEAL_BLOCK, ...args);
  }

  static applySluggish(...args: TimedStateArgs): boolean {
    return DebuffV2Utils.applyTimedState(DebuffV2Utils.SLUGGISH, ...args);
  }

  static applyVulnerable(...args: TimedStateArgs): boolean {
    return DebuffV2Utils.applyTimedState(DebuffV2Utils.VULNERABLE, ...args);
  }

  /** Rolls one debuff and, when it fires, puts it on the target. A combatant suffers one thing at a time. */
  static applyTimedState(
    id: string,
    actor: JoinerInfo | null | undefined,
    target: JoinerInfo | null | undefined,
    stored: number,
    actionId: string,
    now: number,
    draw: Draw = platform.random,
    quality?: number,
  ): boolean {
    // All refusals come before the draw, so a blocked attempt uses up no random number.
    if (!actor || !target || !actionId || !DebuffV2Utils.isEnabled(id)) return false;
    if (DebuffV2Utils.hasAnyActiveDebuff(target, now)) return false;
    const lastAt = actor._debuffV2LastAttemptAt[id];
    // The cooldown belongs to the actor and the id, whichever target was hit. With a cooldown of
    // 3000, a debuff landed at 10000 can land again from 13000 on.
    if (lastAt !== undefined && now - lastAt < CombatBuffUtils.getCooldownMs(id)) return false;
    const drawn = draw();
    // Written as a positive range test so that a NaN draw fails as well. With a chance of 0.2, a
    // draw of 0.19 fires and 0.2 does not.
    if (!(drawn >= 0 && drawn < DebuffV2Utils.getTriggerChance(id, toNumber(stored), quality))) return false;

    const appliedAt = Math.max(0, now);
    // Potency and end are fixed here, so a later change of the configuration leaves a running
    // state as it is. The end lies at least 1 ms after the start, even with a configured duration
    // of 0.
    const state = {
      effectId: id,
      sourceId: String(actor.id ?? ''),
      actionId,
      strength: 0,
      potency: CombatBuffUtils.getEffectValue(id),
      appliedAt,
      expiresAt: appliedAt + Math.max(1, CombatBuffUtils.getDurationMs(id)),
      remainingCount: id === DebuffV2Utils.HEAL_BLOCK ? CombatBuffUtils.getStackCount(id) : 0,
    };
    // Only expired states can be left in the list at this point, so replacing it loses nothing
    // that still counts.
    target.debuffV2States = [state];
    // Reached only after a successful roll, so a failed one starts no cooldown.
    actor._debuffV2LastAttemptAt[id] = now;
    return true;
  }

  // ---- What a combatant suffers

  static getActiveState(joiner: JoinerInfo, id: string, now: number): DebuffV2State | undefined {
    // Returns the stored object, not a copy; reduceHeal relies on this to count down its charges.
    return joiner.debuffV2States.find((state) => state.effectId === id && state.expiresAt > now);
  }

  static removeState(joiner: JoinerInfo, id: string): void {
    joiner.debuffV2States = joiner.debuffV2States.filter((state) => state.effectId !== id);
  }

  /**
   * Rounded up, so an active state shows at least 1 and 0 means that there is none.
   */
  static getRemainingDuration(joiner: JoinerInfo, id: string, now: number): number {
    const state = DebuffV2Utils.getActiveState(joiner, id, now);
    return state ? Math.min(60000, Math.ceil(state.expiresAt - now)) : 0;
  }

  static getActiveEffectIds(joiner: JoinerInfo, now: number): string[] {
    return DebuffV2Utils.EFFECT_IDS.filter((id) => DebuffV2Utils.getActiveState(joiner, id, now));
  }

  /** True for the statuses of a hit as well. */
  static hasAnyActiveDebuff(joiner: JoinerInfo | null | undefined, now: number): boolean {
    if (!joiner) return false;
    return STATUSES.includes(joiner.actBuff) || joiner.debuffV2States.some((state) => state.expiresAt > now);
  }

  /** Forgets the combatant's debuffs, also those that it has put on others. */
  static clear(joiner: JoinerInfo): void {
    // Touches only this combatant's own records. Dropping the marks lets an action id used before
    // roll on it again, and dropping the times ends its cooldowns.
    joiner.debuffV2States = [];
    joiner._debuffV2AppliedActions = {};
    joiner._debuffV2LastAttemptAt = {};
  }

  // ---- How they bend the battle

  static getEffectiveDefense(joiner: JoinerInfo, defense: number, now: number): number {
    const state = DebuffV2Utils.getActiveState(joiner, DebuffV2Utils.ARMOR_BREAK, now);
    const share = state ? DebuffV2Utils.clampFinite(state.potency, 0.3, 1, 0.5) : 1;
    // Defence 200 with potency 0.5 becomes 100. The floor of 1 holds without a debuff too, so the
    // result can be used as a divisor.
    return Math.max(1, toNumber(defense) * share);
  }

  /** The heal that is left. A heal block voids it and spends one of its charges. */
  static reduceHeal(joiner: JoinerInfo, amount: number, now: number, kind: string): number {
    const heal = Math.max(0, roundUp(toNumber(amount)));
    const block = DebuffV2Utils.getActiveState(joiner, DebuffV2Utils.HEAL_BLOCK, now);
    // An empty heal leaves here, before the charge is spent.
    if (!heal || !block || !DebuffV2Utils.BLOCKED_HEALS.includes(kind)) return heal;
    // With two charges, the first heal leaves 1 and the second reaches 0 and lifts the block
    // before its time is up.
    if (--block.remainingCount <= 0) DebuffV2Utils.removeState(joiner, DebuffV2Utils.HEAL_BLOCK);
    return 0;
  }

  /** The damage, multiplied once if the target is vulnerable. */
  static applyVulnerableDamage(
    actor: JoinerInfo,
    target: JoinerInfo,
    damage: number,
    now: number,
    kind: string,
  ): number {
    const amount = Math.max(0, toNumber(damage));
    if (!amount || kind !== DebuffV2Utils.DIRECT_ATTACK || actor.pos === target.pos) return amount;
    const state = DebuffV2Utils.getActiveState(target, DebuffV2Utils.VULNERABLE, now);
    if (!state) return amount;
    // Spent by this one hit. The local variable still holds the state, so its potency can be read
    // afterwards.
    DebuffV2Utils.removeState(target, DebuffV2Utils.VULNERABLE);
    return roundUp(amount * DebuffV2Utils.clampFinite(state.potency, 1, 3.5, 2.5));
  }

  /** Time between two attacks. */
  static getAttackInterval(joiner: JoinerInfo, interval: number, now: number): number {
    const usual = DebuffV2Utils.clampInterval(interval);
    const state = DebuffV2Utils.getActiveState(joiner, DebuffV2Utils.SLUGGISH, now);
    // Clamped again after the factor: 1000 at potency 2.5 gives 2500, while 40000 would give
    // 100000 and is held at 60000.
    return state ? DebuffV2Utils.clampInterval(usual * DebuffV2Utils.clampFinite(state.potency, 1, 2.5, 2.5)) : usual;
  }

  // ---- Numbers

  /** Debuffs have no strength of their own. */
  static getStrength(_id: string, _level: number, _quality: number): number {
    return 0;
  }

  /** The same at every level and quality. */
  static getEffectPotency(id: string, _level = 1, _quality = 1): number {
    // Other ids give 1, which changes nothing as a factor.
    return DebuffV2Utils.isEffect(id) ? CombatBuffUtils.getEffectValue(id) : 1;
  }

  static clampLevel(level: number): number {
    const { MIN_LEVEL, MAX_LEVEL } = DebuffV2Utils;
    // Fractions are cut off first: 12.9 becomes 12, 0 becomes 1 and 500 becomes 192.
    return DebuffV2Utils.clampFinite(Math.floor(level), MIN_LEVEL, MAX_LEVEL, MIN_LEVEL);
  }

  static clampQuality(quality: number): number {
    const { MIN_QUALITY, MAX_QUALITY } = DebuffV2Utils;
    return DebuffV2Utils.clampFinite(Math.floor(quality), MIN_QUALITY, MAX_QUALITY, MIN_QUALITY);
  }

  static clamp01(value: number): number {
    return CombatBuffUtils.clamp01(value);
  }

  static clampFinite(value: number, min: number, max: number, fallback: number): number {
    // The fallback goes through the same limits, so the result stays in range even if the fallback
    // does not.
    return Math.min(max, Math.max(min, toNumber(value, fallback)));
  }

  static clampInterval(ms: number): number {
    const { MIN_INTERVAL_MS, MAX_INTERVAL_MS } = DebuffV2Utils;
    return DebuffV2Utils.clampFinite(roundUp(ms), MIN_INTERVAL_MS, MAX_INTERVAL_MS, MIN_INTERVAL_MS);
  }
}
