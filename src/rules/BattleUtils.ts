import { toNumber } from '#rules/toNumber';

/** Up to each gap between two powers: win chance in percent and damage multiplier of the stronger side. */
const ODDS: [upTo: number, winRate: number, damageMul: number][] = [
  [0.05, 50, 1],
  [0.1, 60, 1.08],
  [0.15, 70, 1.16],
  [0.2, 80, 1.24],
  [0.3, 90, 1.34],
  [0.4, 97, 1.48],
  [1, 98, 1.55],
];

const CHANCES = [
  [95, 'Crushing'],
  [60, 'Favorable'],
  [45, 'Close'],
  [0, 'Unfavorable'],
] as const;

const powerOf = (total: unknown) => Math.max(0, toNumber(total));
const oddsAt = (gap: number) => ODDS.find(([upTo]) => gap <= upTo)!;

/** Compares the combat powers of two sides. */
export class BattleUtils {
  /** The gap as a share of the larger power. */
  static getPowerDiffPct(total: number, otherTotal: number): number {
    const [own, other] = [powerOf(total), powerOf(otherTotal)];
    const larger = Math.max(own, other);
    return larger ? Math.abs(own - other) / larger : 0;
  }

  static getHighPowerWinRateByDiff(gap: number): number {
    return oddsAt(gap)[1];
  }

  static getHighPowerDamageMulByDiff(gap: number): number {
    return oddsAt(gap)[2];
  }

  /** The multiplier for the hits of the side that is named first. */
  static getPowerSuppressionMul(total: number, otherTotal: number): number {
    const [own, other] = [powerOf(total), powerOf(otherTotal)];
    if (!own || !other) return 1;
    const mul = BattleUtils.getHighPowerDamageMulByDiff(BattleUtils.getPowerDiffPct(own, other));
    return own >= other ? mul : 1 / mul;
  }

  /** The win chance in percent of the side that is named first. */
  static getWinRate(total: number, otherTotal: number): number {
    const [own, other] = [powerOf(total), powerOf(otherTotal)];
    if (!other) return 98;
    if (!own) return 2;
    const rate = BattleUtils.getHighPowerWinRateByDiff(BattleUtils.getPowerDiffPct(own, other));
    return own >= other ? rate : 100 - rate;
  }

  /** The win chance in a word: a key of the object table's section "chance". */
  static getChance(total: number, otherTotal: number): (typeof CHANCES)[number][1] {
    const rate = BattleUtils.getWinRate(total, otherTotal);
    return CHANCES.find(([from]) => rate >= from)![1];
  }
}
