import type { BonusItem } from '#model/BonusItem';
import type { CharRecord } from '#model/CharRecord';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import { type NumberLike, toNumber } from '#rules/toNumber';

// What the server tells of the trial.

export interface RewardEntry {
  assetId?: Id;
  itemId?: Id;
  quantity?: NumberLike;
  val?: NumberLike;
  /** How much the profile gains, when that is another amount than the one to be read. */
  value?: NumberLike;
  quality?: NumberLike;
}

/** As windows show them. */
export const shownRewards = (
  entries: (RewardEntry | null)[] | null | undefined,
): { itemId: string; val: number; quality: number }[] =>
  readList(entries).map(({ assetId, itemId, quantity, val, quality }) => ({
    itemId: readText(assetId) || readText(itemId),
    val: Math.max(0, toNumber(quantity ?? val)),
    quality: readWhole(quality, 1),
  }));

/** As the profile takes them. */
export const gainedRewards = (entries: (RewardEntry | null)[] | null | undefined): BonusItem[] =>
  readList(entries).map(({ assetId, itemId, value, quantity, val }) => ({
    itemId: readText(assetId) || readText(itemId),
    val: value ?? quantity ?? val,
  }));

export interface Milestone {
  key?: string;
  name?: string;
  assets?: (RewardEntry | null)[];
  progressValue?: NumberLike;
  progressMax?: NumberLike;
}

export interface LobbyRecord {
  isFinalMilestone?: unknown;
  boss?: { itemId?: Id; name?: string } | null;
  currentMilestone?: Milestone | null;
  nextMilestone?: Milestone | null;
  totalPoints?: NumberLike;
  targetPoints?: NumberLike;
  rewardTiers?: ({ key?: string } | null)[];
  startAt?: NumberLike;
  endAt?: NumberLike;
  /** Who joined before may take part. */
  eligibilityCutoffAt?: NumberLike;
  ticketCost?: NumberLike;
  /** How many the player has. */
  ticketCount?: NumberLike;
  canStart?: unknown;
  canClaim?: unknown;
  startDisabledReason?: string | null;
  /** Until then the player fights for his former clan. */
  bindingEndAt?: NumberLike;
  /** A trial would bring him less than usual. */
  cappedRewardOnly?: unknown;
  claimableGrant?: { grantId?: Id } | null;
  activeAttempt?: AttemptRecord | null;
}

export interface AttemptRecord {
  attemptToken?: Id;
  status?: string;
  leader?: (CharRecord & { snapshotVersion?: unknown; combatBuffs?: unknown; amulet?: object | null }) | null;
  boss?: (CharRecord & { name?: string }) | null;
  battleBalance?: BalanceRecord | null;
  scoringDisplay?: { maxPointsPerAttempt?: unknown } | null;
  /** So much damage fills the bar. */
  referenceDamage?: unknown;
}

interface BalanceRecord {
  durationMs?: unknown;
  skipAvailableAfterMs?: unknown;
  adaptive?: {
    snapshotVersion?: unknown;
    actionTickMs?: unknown;
    minActionGapMs?: unknown;
    rampStartSec?: unknown;
    rampIncreasePctPerSec?: unknown;
    rampCapPct?: unknown;
    maxCombatStat?: unknown;
  } | null;
}

/** What comes of a trial; without a `tierKey` it goes on. */
export interface Settlement {
  tierKey?: string;
  status?: string;
  rewards?: (RewardEntry | null)[];
  /** What the profile gains, when that isn't the same. */
  granted?: (RewardEntry | null)[];
}
