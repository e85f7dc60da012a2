/** A combat effect. Times in ms; `Stored` values are those that items, skills and combatants hold for it. */
export interface CombatEffect {
  enabled: boolean;
  group: string;
  min: number;
  max: number;
  increase: string;
  style: string;
  chanceMode: string;
  chanceSoftStartPercent: number;
  chanceSoftSpan: number;
  chanceSoftScalePercent: number;
  chanceQualityReferenceQuality: number;
  chanceQualityReferenceStored: number;
  chanceQualitySpan: number;
  chanceQualityScaleStored: number;
  chanceQualityMax: number;
  chanceQualityOverflowScaleStored: number;
  durationMs: number;
  cooldownMs: number;
  /** What the effect multiplies by, or the share that it takes or gives. */
  effectValue: number;
  /** How many hits, attacks, ticks or heals it lasts. */
  stackCount: number;
  tickMs: number;
  /** Its weight in the combat power of an item. */
  powerWeight: number;
}

const usual: CombatEffect = {
  enabled: true,
  group: 'legacy',
  min: 1,
  max: 1,
  increase: '0.1',
  style: 'atk',
  chanceMode: 'quality_progress',
  chanceSoftStartPercent: 10,
  chanceSoftSpan: 0.1,
  chanceSoftScalePercent: 10,
  chanceQualityReferenceQuality: 9,
  chanceQualityReferenceStored: 19.55,
  chanceQualitySpan: 0.06,
  chanceQualityScaleStored: 10.55,
  chanceQualityMax: 0.2,
  chanceQualityOverflowScaleStored: 2.94,
  durationMs: 0,
  cooldownMs: 100000,
  effectValue: 0,
  stackCount: 1,
  tickMs: 0,
  powerWeight: 3000,
};

/** The timed debuffs are off until the language table switches them on. */
const timed: CombatEffect = { ...usual, enabled: false, group: 'debuff_v2' };

export const combatEffects: Record<string, CombatEffect> = {
  crit: { ...usual, effectValue: 3.4 },
  dizziness: { ...usual, durationMs: 2000, powerWeight: 4000 },
  exhausted: { ...usual, effectValue: 0.65, stackCount: 5 },
  weak: { ...usual, effectValue: 0.3, stackCount: 4 },
  poison: { ...usual, durationMs: 2000, effectValue: 0.0115, stackCount: 2, tickMs: 1000, powerWeight: 4000 },
  blood: { ...usual, style: 'def', effectValue: 4, powerWeight: 3500 },
  cure: { ...usual, style: 'def', effectValue: 0.04, powerWeight: 3500 },
  armor_break: { ...timed, durationMs: 5000, effectValue: 0.5 },
  heal_block: { ...timed, durationMs: 36000, stackCount: 4, powerWeight: 3500 },
  sluggish: { ...timed, durationMs: 4000, effectValue: 2.5 },
  vulnerable: { ...timed, durationMs: 4000, effectValue: 2.5, powerWeight: 4000 },
};

/** An effect value outside of these is damaged, and the default counts. */
export const effectValueBounds: Record<string, [min: number, max: number]> = {
  crit: [1, 3.4],
  dizziness: [0, 0],
  exhausted: [0.5, 1],
  weak: [0.3, 1],
  poison: [0, 0.03],
  blood: [0, 6],
  cure: [0, 0.08],
  armor_break: [0.3, 1],
  heal_block: [0, 1],
  sluggish: [1, 2.5],
  vulnerable: [1, 3.5],
};
