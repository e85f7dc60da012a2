/*
 * Prepares, shows and settles the trial by lightning that stands between a full level and the next
 * realm. `prepare` spends a pill and decides the whole outcome at once, `look` shows it again, and
 * `settle` applies it to the player. Each player has a map of attempts with at most one unsettled
 * among them. Settled attempts stay in the map so that their result can be repeated.
 */
import { BuffType } from '#consts/BuffType';
import { affixesOf } from '#rules/affixes';
import { roundUp } from '#rules/roundUp';
import { toNumber } from '#rules/toNumber';
import { type BagItem, bagOf, takeFromBag } from '#standin/server/game/bag';
import { chance, whole } from '#standin/server/game/chance';
import { isLevelFull, isRealmStep, levelOf, presentCultivation, rise } from '#standin/server/game/cultivation';
import { leaderOf } from '#standin/server/game/experience';
import { newId, statsOf } from '#standin/server/game/fighters';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NO_PILL = 36001;
const NO_ATTEMPT = 36002;
const LEVEL_CHANGED = 36004;

const FIRST_PILL = 708001;
const REALM_LEVELS = 30;
/** The chance of at least six, seven, eight and nine bolts, in percent, by the pill's grade. */
const RATES = [
  [100, 60, 30, 10],
  [100, 75, 50, 25],
  [100, 85, 70, 50],
  [100, 95, 90, 80],
];
const FEWEST_BOLTS = 6;
const SURVIVAL = 0.75;

interface Attempt {
  attemptId: string;
  thunders: { index: number; damage: number }[];
  hp: number;
  passCount: number;
  success: boolean;
  /** What the attempt has led to, once it is settled. */
  result?: object;
}

const attemptsOf = stateOf(() => new Map<string, Attempt>());

function openAttempt(player: Player): Attempt | undefined {
  return [...attemptsOf(player).values()].find(({ result }) => !result);
}

/** The ids of the four grades that open the next realm. */
function pillsFor(lv: number): string[] {
  // Levels 1 to 30 give realm 0 and the ids 708001 to 708004; level 31 gives realm 1, which starts
  // at 708005.
  const realm = Math.floor((lv - 1) / REALM_LEVELS);
  return RATES.map((_, grade) => String(FIRST_PILL + realm * RATES.length + grade));
}

function bestPill(player: Player): BagItem | undefined {
  const ids = pillsFor(levelOf(player));
  const owned = bagOf(player).filter(({ itemId }) => ids.includes(itemId));
  // Within a realm a higher id is a higher grade. `filter` has made a new array, so sorting it
  // leaves the bag in its order.
  return owned.sort((a, b) => Number(b.itemId) - Number(a.itemId))[0];
}

/**
 * Each realm takes four ids in a row, so the remainder is the grade: 708006 is 5 past the first
 * id, and 5 % 4 picks the second row.
 */
const ratesOf = ({ itemId }: BagItem): number[] => RATES[(Number(itemId) - FIRST_PILL) % RATES.length];

export function describePill(player: Player): object {
  const open = openAttempt(player);
  // This comes before the search for a pill, because the pill of an open attempt has already left
  // the bag.
  if (open) return { hasPreparedAttempt: true, attemptId: open.attemptId };
  const pill = bestPill(player);
  if (!pill) return { hasPill: false, shopPillId: pillsFor(levelOf(player))[0] };
  // The lowest grade becomes { 6: 100, 7: 60, 8: 30, 9: 10 }.
  const rates = ratesOf(pill).map((rate, index) => [FEWEST_BOLTS + index, rate]);
  return { hasPill: true, pillId: pill.itemId, maxThunderRates: Object.fromEntries(rates) };
}

/** Fixes what the sky will do, and takes the pill for it. */
export function prepare(player: Player, survives = chance(SURVIVAL)): object {
  const open = openAttempt(player);
  // A repeated request gets the open attempt back and costs no second pill; `survives` has no
  // effect then.
  if (open) return present(player, open);
  if (!isLevelFull(player) || !isRealmStep(levelOf(player) + 1)) throw new Refusal(LEVEL_CHANGED);
  const pill = bestPill(player);
  if (!pill) throw new Refusal(NO_PILL);
  const luck = whole(1, 100);
  // One roll is held against all four rates. With the lowest grade a roll of 45 is within 100 and
  // 60 but not 30 or 10, which makes 5 + 2 = 7 bolts. The first rate is 100, so there are never
  // fewer than six.
  const count = FEWEST_BOLTS - 1 + ratesOf(pill).filter((rate) => rate >= luck).length;
  takeFromBag(player, pill, 1);
  const hp = lifeOf(player);
  // A leader who is to fall does so before the last bolt, so `passCount` stays below `count`.
  // `strike` tells the two cases apart by that.
  const passCount = survives ? count : whole(2, count - 1);
  const attempt = {
    attemptId: newId('attempt'),
    thunders: strike(hp, count, passCount),
    hp,
    passCount,
    success: survives,
  };
  attemptsOf(player).set(attempt.attemptId, attempt);
  return present(player, attempt);
}

/** As the player reads it: with amulet and horse, and with the percentages of all that he has. */
function lifeOf(player: Player): number {
  const leader = leaderOf(player)!;
  const { amulet, horse } = player.formation;
  const life = statsOf(leader).hp + toNumber(amulet?.hp) + toNumber(horse?.hp);
  const sources = [amulet, horse, ...player.building, ...Object.values(leader.equipment ?? {})];
  const affixes = sources.flatMap((source) => affixesOf(source));
  // Percentages are added up before they are applied: 5 and 7 raise the life by 12 percent of the
  // sum above, not one after the other.
  const share = affixes.reduce((sum, [id, value]) => sum + (id === BuffType.HP ? value : 0), 0);
  return life + roundUp((life * share) / 100);
}

/** Each bolt is heavier than the one before. The leader outlives as many as he is meant to. */
function strike(hp: number, count: number, passCount: number): Attempt['thunders'] {
  const weights = Array.from({ length: count }, (_, index) => index + 3);
  const sum = (length: number) => weights.slice(0, length).reduce((total, weight) => total + weight, 0);
  // Survivors lose about 86 percent in all: 1000 hp and six bolts weighing 3 to 8 give 860 / 33 a
  // unit and 858 damage after rounding down. Otherwise the fatal bolt overshoots by half its
  // weight: with two to outlive, a unit is 1000 / 9.5, so 736 is gone after two bolts and 1262
  // after the third.
  const unit = passCount === count ? (0.86 * hp) / sum(count) : hp / (sum(passCount) + weights[passCount] / 2);
  return weights.map((weight, index) => ({ index: index + 1, damage: Math.floor(weight * unit) }));
}

function present(player: Player, { attemptId, thunders, hp }: Attempt): object {
  // `hp` is the value fixed with the bolts, while the leader's id and `def` are read anew at each
  // call.
  const { itemId, def } = leaderOf(player)!;
  return { attemptId, status: 'PREPARED', thunders, hp, charId: itemId, def };
}

function find(player: Player, attemptId: string): Attempt {
  const attempt = attemptsOf(player).get(attemptId);
  if (!attempt) throw new Refusal(NO_ATTEMPT, { attemptId, status: 'NOT_FOUND' });
  return attempt;
}

/** Settles the attempt once; whoever asks again hears the same. */
export function settle(player: Player, attemptId: string): object {
  const attempt = find(player, attemptId);
  // `conclude` raises the player's level, so it must not run twice for one attempt. If it throws,
  // no result is stored and the attempt stays open.
  attempt.result ??= conclude(player, attempt);
  return attempt.result;
}

function conclude(player: Player, { attemptId, success, passCount }: Attempt): object {
  // This has to come first: `toLv` and the cultivation below are meant to show the level after the
  // rise.
  const gains = success ? rise(player) : {};
  const outcome = { attemptId, status: 'SETTLED', success, passCount, toLv: levelOf(player) };
  // The gains are spread last and win over fields of the same name. The clone keeps the stored
  // result as it was when the player's state changes later.
  return structuredClone({ ...outcome, ...presentCultivation(player), ...gains });
}

export function look(player: Player, attemptId: string): object {
  const attempt = find(player, attemptId);
  return attempt.result ?? present(player, attempt);
}
