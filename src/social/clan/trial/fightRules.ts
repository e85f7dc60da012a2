import { toNumber } from '#rules/toNumber';
import type { AttemptRecord } from '#social/clan/trial/records';

const USUAL_MS = 60_000;
const SKIP_AFTER_MS = 15_000;
const MOST_POINTS = 1250;
const HIGHEST_STAT = 10_000_000;

/** Even steps in which the combatants act, so that every device plays the same fight. */
interface Pace {
  tickMs: number;
  /** Between two actions, whoever acts. */
  gapMs: number;
}

export interface FightRules {
  seconds: number;
  skipAfterMs: number;
  highestStat: number;
  maxPoints: number;
  /** The damage that brings all points. */
  fullDamage: number;
  pace?: Pace;
  /** Attacks grow from a second on by so many percent a second, up to a cap. */
  ramp?: [fromSecond: number, percent: number, cap: number];
}

/** The rules of a trial. Throws when they can't be kept. */
export function readRules({ leader, battleBalance, scoringDisplay, referenceDamage }: AttemptRecord): FightRules {
  const { durationMs, skipAvailableAfterMs, adaptive } = battleBalance ?? {};
  const maxPoints = Math.floor(toNumber(scoringDisplay?.maxPointsPerAttempt)) || 0;
  const points = maxPoints >= 1 ? maxPoints : MOST_POINTS;
  const usual = {
    seconds: USUAL_MS / 1000,
    skipAfterMs: requireWhole(skipAvailableAfterMs ?? SKIP_AFTER_MS, 0, Math.max(0, toNumber(durationMs)) || USUAL_MS),
    highestStat: HIGHEST_STAT,
    maxPoints: points,
    fullDamage: toNumber(referenceDamage) > 0 ? toNumber(referenceDamage) : points,
  };
  // The server has reckoned the pace for this leader only.
  const versionOf = (record: { snapshotVersion?: unknown }) => String(record.snapshotVersion ?? '');
  if (!adaptive || !leader || versionOf(adaptive) !== versionOf(leader)) return usual;
  const seconds = Math.floor(requireWhole(durationMs, 15_000, 600_000) / 1000);
  const tickMs = requireWhole(adaptive.actionTickMs, 10, 1000);
  return {
    ...usual,
    seconds,
    highestStat: requireWhole(adaptive.maxCombatStat, 1000, HIGHEST_STAT),
    pace: { tickMs, gapMs: requireWhole(adaptive.minActionGapMs, tickMs, 1000) },
    ramp: [
      requireWhole(adaptive.rampStartSec, 0, seconds),
      requireWhole(adaptive.rampIncreasePctPerSec, 0, 1000),
      requireWhole(adaptive.rampCapPct, 0, 10_000),
    ],
  };
}

/** The interval in whole steps of the pace. */
export function toPace(interval: number, { tickMs, gapMs }: Pace): number {
  return Math.ceil(Math.max(gapMs, toNumber(interval)) / tickMs) * tickMs;
}

export function requireWhole(value: unknown, min: number, max: number): number {
  const number = Number(value);
  if (!Number.isSafeInteger(number) || number < min || number > max) {
    throw new RangeError(`${value} isn't a whole number from ${min} to ${max}`);
  }
  return number;
}
