/*
 * Answers how a combat effect behaves by laying the language table's `combat_buff` entries over
 * built-in defaults. The table is read when first needed and kept in static state beside the
 * merged effects, so setting or resetting it also drops those. Getters read the merged effect and
 * then bound its numbers, because the table may hold values of any type. A trigger chance follows
 * the quality curve if the effect asks for it and the quality fits, otherwise the soft curve.
 */
import { LangResService } from '#framework/LangResService';
import { type CombatEffect, combatEffects, effectValueBounds } from '#rules/combatEffects';
import { toNumber } from '#rules/toNumber';

/** The language table's own numbers, which replace the defaults. */
export interface CombatConfig {
  groups?: Record<string, { enabled?: unknown } | null>;
  effects?: Record<string, { [Field in keyof CombatEffect]?: unknown } | null>;
}

/** The combat effects: what they do, how long, and how likely they fire. */
export class CombatBuffUtils {
  static readonly LEGACY_GROUP = 'legacy';
  static readonly DEBUFF_V2_GROUP = 'debuff_v2';
  static readonly MIN_AMULET_QUALITY = 1;
  static readonly MAX_AMULET_QUALITY = 10;

  /**
   * A group that is not listed here stays off, whatever the language table says.
   */
  static readonly DEFAULT_GROUPS: Record<string, boolean> = { legacy: true, debuff_v2: false };

  static readonly DEFAULTS = combatEffects;
  static readonly EFFECT_VALUE_BOUNDS = effectValueBounds;

  /**
   * Null means that the table is still to be read; an empty object means that there are no
   * overrides.
   */
  private static runtimeConfig: CombatConfig | null = null;
  /** The effects under `runtimeConfig`, each merged when it is first asked for. */
  private static effects = new Map<string, CombatEffect>();

  /**
   * Called without a config, it pins the defaults: the language table is not read again until a
   * reset.
   */
  static setRuntimeConfig(config?: CombatConfig | null): void {
    CombatBuffUtils.runtimeConfig = config ?? {};
    CombatBuffUtils.effects.clear();
  }

  /** The next question reads the language table again. */
  static resetRuntimeConfig(): void {
    CombatBuffUtils.runtimeConfig = null;
    CombatBuffUtils.effects.clear();
  }

  static getRuntimeConfig(): CombatConfig {
    if (CombatBuffUtils.runtimeConfig) return CombatBuffUtils.runtimeConfig;
    const config = LangResService.getGameObjs('combat_buff') as unknown;
    // This empty answer is not kept, so a table that loads later is still picked up by the next
    // call.
    if (!config || typeof config !== 'object') return {};
    CombatBuffUtils.setRuntimeConfig(config);
    return config;
  }

  static isEffect(id: string): boolean {
    // An own-property check, so that inherited names such as "toString" do not pass for effects.
    return Object.hasOwn(CombatBuffUtils.DEFAULTS, id);
  }

  static getEffectIds(): string[] {
    return Object.keys(CombatBuffUtils.DEFAULTS);
  }

  static isLegacyEffect(id: string): boolean {
    return CombatBuffUtils.getEffectConfig(id)?.group === CombatBuffUtils.LEGACY_GROUP;
  }

  static isGroupEnabled(group: string): boolean {
    if (!Object.hasOwn(CombatBuffUtils.DEFAULT_GROUPS, group)) return false;
    const enabled = CombatBuffUtils.getRuntimeConfig().groups?.[group]?.enabled;
    // Only a real boolean overrides the default; text such as "false" is ignored.
    return typeof enabled === 'boolean' ? enabled : CombatBuffUtils.DEFAULT_GROUPS[group];
  }

  static isEnabled(id: string): boolean {
    const effect = CombatBuffUtils.getEffectConfig(id);
    // The effect's own switch is strict: an override of 1 or "true" turns it off.
    return effect?.enabled === true && CombatBuffUtils.isGroupEnabled(effect.group);
  }

  /** The effect as it stands now; none for an unknown id. */
  static getEffectConfig(id: string): CombatEffect | null {
    if (!CombatBuffUtils.isEffect(id)) return null;
    // Must come before the lookup in `effects`: reading the table for the first time clears that
    // map, including effects merged from the defaults alone.
    const config = CombatBuffUtils.getRuntimeConfig();
    let effect = CombatBuffUtils.effects.get(id);
    if (!effect) {
      effect = merge(CombatBuffUtils.DEFAULTS[id], config.effects?.[id]);
      CombatBuffUtils.effects.set(id, effect);
    }
    return effect;
  }

  static getNumeric(id: string, field: keyof CombatEffect, fallback: number): number {
    return toNumber(CombatBuffUtils.getEffectConfig(id)?.[field], fallback);
  }

  /** How likely the effect fires for the stored value, 0 to 1. */
  static getTriggerChance(id: string, stored: number, quality?: number): number {
    const effect = CombatBuffUtils.getEffectConfig(id);
    // Written as a negated range so that NaN is turned away too, along with 0, negatives and
    // infinity.
    if (!effect || !(stored > 0 && stored < Number.POSITIVE_INFINITY)) return 0;
    const byQuality =
      effect.chanceMode === 'quality_progress'
        ? CombatBuffUtils.getQualityProgressChance(effect, stored, quality)
        : null;
    return CombatBuffUtils.clamp01(byQuality ?? CombatBuffUtils.getSoftTriggerChance(effect, stored));
  }

  /** A percent for each point up to the start, from there on ever slower towards a limit. */
  static getSoftTriggerChance(effect: Partial<CombatEffect>, stored: number): number {
    const isSoft = ['soft_percent', 'quality_progress'].includes(effect.chanceMode ?? 'soft_percent');
    // An effect of any other mode ignores its own curve numbers and uses the built-in 10, 0.1 and
    // 10. A stored 20 then gives 0.1 + 0.1 * (1 - e^-1), about 0.163.
    const { chanceSoftStartPercent, chanceSoftSpan, chanceSoftScalePercent } = isSoft ? effect : {};
    const start = Math.min(100, notNegative(chanceSoftStartPercent) ?? 10);
    if (stored <= start) return CombatBuffUtils.clamp01(stored / 100);

    // The span cannot exceed what is left up to 1: with a start of 95 it is at most 0.05.
    const span = Math.min(1 - start / 100, notNegative(chanceSoftSpan) ?? 0.1);
    const scale = Math.min(100000, positive(chanceSoftScalePercent) ?? 10);
    return CombatBuffUtils.clamp01(start / 100 + span * (1 - Math.exp(-(stored - start) / scale)));
  }

  /** As the soft chance, but better qualities get further. None when there is no quality or the numbers are damaged. */
  static getQualityProgressChance(effect: CombatEffect, stored: number, quality?: number): number | null {
    const { MIN_AMULET_QUALITY, MAX_AMULET_QUALITY } = CombatBuffUtils;
    const grade = Math.floor(toNumber(quality));
    // Null hands the decision back to `getTriggerChance`, which then takes the soft curve.
    if (grade < MIN_AMULET_QUALITY || grade > MAX_AMULET_QUALITY) return null;
    // Up to the grade each point is a full percent: quality 9 with 5 stored gives 0.05.
    if (grade >= stored) return stored / 100;

    const leastBend = clampInteger(effect.chanceQualityReferenceQuality, MIN_AMULET_QUALITY, MAX_AMULET_QUALITY);
    const bend = toNumber(effect.chanceQualityReferenceStored);
    const span = notNegative(effect.chanceQualitySpan);
    const length = positive(effect.chanceQualityScaleStored);
    const limit = positive(effect.chanceQualityMax);
    const scale = positive(effect.chanceQualityOverflowScaleStored);
    // The bend has to lie above the reference quality, and length and scale are divisors below, so
    // a zero or unreadable number rules the curve out.
    if (bend <= leastBend || span === null || !length || !limit || !scale) return null;

    // A straight line from the grade's own percent, rising by span / length for each point until
    // the bend.
    const chance = grade / 100 + (span * (Math.min(stored, bend) - grade)) / length;
    // Past the bend the gap to the limit closes exponentially; one scale further on, about 63 % of
    // it is gone.
    return stored <= bend ? chance : chance + (limit - chance) * (1 - Math.exp(-(stored - bend) / scale));
  }

  static clamp01(value: number): number {
    return Math.min(1, Math.max(0, toNumber(value)));
  }

  static getDurationMs(id: string): number {
    return clampInteger(CombatBuffUtils.getNumeric(id, 'durationMs', 0), 0, 60000);
  }

  static getCooldownMs(id: string): number {
    // An unreadable cooldown becomes 3000, while a given 0 is kept and means no wait.
    return clampInteger(CombatBuffUtils.getNumeric(id, 'cooldownMs', 3000), 0, 120000);
  }

  static getStackCount(id: string): number {
    return clampInteger(CombatBuffUtils.getNumeric(id, 'stackCount', 1), 1, 100);
  }

  static getTickMs(id: string): number {
    return clampInteger(CombatBuffUtils.getNumeric(id, 'tickMs', 0), 0, 60000);
  }

  static getPowerWeight(id: string): number {
    if (!CombatBuffUtils.isEffect(id)) return 0;
    // Known effects stay within 3000 to 4000, so an override of 500 still counts as 3000.
    return clampInteger(CombatBuffUtils.getNumeric(id, 'powerWeight', 3000), 3000, 4000);
  }

  static getEffectValue(id: string): number {
    if (!CombatBuffUtils.isEffect(id)) return 0;
    const standard = CombatBuffUtils.DEFAULTS[id].effectValue;
    const value = CombatBuffUtils.getNumeric(id, 'effectValue', standard);
    const [min, max] = CombatBuffUtils.EFFECT_VALUE_BOUNDS[id];
    // Unlike the clamped getters, this one gives up a value outside the bounds, which are
    // inclusive, for the default.
    return value >= min && value <= max ? value : standard;
  }
}

/** Takes over what the language table names; nothing and null leave the default. */
function merge(standard: CombatEffect, own: object | null | undefined): CombatEffect {
  // Fields that the default lacks are dropped. Types are not checked here, which is why the
  // getters convert what they read.
  const named = Object.entries(own ?? {}).filter(([field, value]) => field in standard && value != null);
  return { ...standard, ...Object.fromEntries(named) };
}

/**
 * An unreadable value ends at `min`, and fractions are rounded before the bounds apply.
 */
function clampInteger(value: unknown, min: number, max: number): number {
  return Math.min(max, Math.max(min, Math.round(toNumber(value, min))));
}

function notNegative(value: unknown): number | null {
  // The fallback of -1 tells a missing number from a given 0, which is valid here.
  const number = toNumber(value, -1);
  return number >= 0 ? number : null;
}

/**
 * Zero gives null as well, since callers divide by some of these numbers.
 */
function positive(value: unknown): number | null {
  const number = toNumber(value);
  return number > 0 ? number : null;
}
