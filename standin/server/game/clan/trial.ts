/*
 * Lets a player fight a beast for his clan and turns the damage dealt into points, contribution
 * and goods. An attempt goes from prepare, which takes a ticket, through begin and any number of
 * reports to a settlement, reached by a report or by skip; cancel ends it sooner. Attempts and
 * claimed milestones are kept per player, the cycle with its points per clan. Settling raises the
 * clan's points, and claim hands out the milestones that those points have reached.
 */
import { PropId } from '#consts/PropId';
import { toNumber } from '#rules/toNumber';
import { clock } from '#standin/server/clock';
import { bagOf, putIntoBag, takeFromBag } from '#standin/server/game/bag';
import { type Clan, changeBalance, requireClan } from '#standin/server/game/clan/clans';
import { leaderOf } from '#standin/server/game/experience';
import { newId, statsOf } from '#standin/server/game/fighters';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { TRIAL_BEAST } from '#tools/tables/monsters';

const [NO_TICKET, IS_ACTIVE, UNKNOWN, OTHER_STATE, NO_REWARD] = [39058, 39059, 39060, 39061, 39064];
const TICKET = '703015';
/**
 * Tickets put into the bag together with a player's fresh trial state.
 */
const GIFT = 5;
const MOST_POINTS = 1250;
const DURATION_MS = 60_000;
/**
 * Also the least time by which skip divides, so a fight is stretched fourfold at most.
 */
const SKIP_AFTER_MS = 15_000;
const WEEK_MS = 7 * 24 * 3_600_000;
/** Another member fights about so often, for so many points. */
const OTHERS = { ms: 10 * 60_000, points: 700 };
/** So many times his attack a leader deals in a trial that goes well. */
const WORTH = 470;
/** The smaller, the harder the beast strikes: a leader who heals himself just lives through most trials. */
const FIERCENESS = 12.5;

/**
 * Points are running totals and must ascend: the last entry caps the clan's points, and claim
 * walks through the list by index.
 */
const MILESTONES: [name: string, points: number, rewards: Amount[]][] = [
  ['初探兽穴', 40_000, [gold(50_000), { itemId: '708001', val: 2, quality: 1 }]],
  ['结阵合围', 90_000, [gold(100_000), { itemId: '705120', val: 5, quality: 3 }]],
  [
    '踏云破阵',
    130_000,
    [gold(200_000), { itemId: PropId.DIAMOND, val: 200, quality: 5 }, { itemId: '708006', val: 3, quality: 2 }],
  ],
  [
    '降服圣兽',
    165_000,
    [gold(300_000), { itemId: PropId.DIAMOND, val: 300, quality: 6 }, { itemId: '708011', val: 3, quality: 3 }],
  ],
  ['万兽来朝', 200_000, [gold(500_000), { itemId: PropId.DIAMOND, val: 500, quality: 8 }]],
];

/**
 * Has to stay a function declaration: the table above calls it while the module loads, which works
 * only because declarations are hoisted.
 */
function gold(val: number): Amount {
  return { itemId: PropId.GOLD, val, quality: 4 };
}

/** What the answers of the trial call a reward. */
const entryOf = ({ itemId, val, quality }: Amount) => ({ assetId: itemId, quantity: val, quality });

interface Attempt {
  attemptToken: string;
  status: 'PREPARED' | 'FIGHTING' | 'SETTLED' | 'CANCELLED';
  seq: number;
  damage: number;
  elapsedMs: number;
  referenceDamage: number;
  /**
   * Set in the same step as SETTLED; report and skip take its presence as the sign that the
   * rewards have been given.
   */
  settlement?: object;
}

/**
 * With 93,000 points at the start, the first two milestones (40,000 and 90,000) are already
 * reached.
 */
const cycleOf = stateOf((_: Clan) => ({ startAt: clock.now(), points: 93_000 }));
/**
 * Making the state also hands out the gift, so it has to be asked for before the tickets are
 * counted. The lobby and prepare both do it in that order.
 */
export const trialOf = stateOf((player) => {
  putIntoBag(player, TICKET, GIFT);
  return { attempts: [] as Attempt[], claimed: 0 };
});

const ticketsOf = (player: Player) => bagOf(player).find(({ itemId }) => itemId === TICKET);

/**
 * The share of the others is reckoned from the clock and not stored, so asking twice adds nothing.
 * After 25 minutes, floor(2.5) * 700 = 1,400 points come on top of the stored ones: 93,000 become
 * 94,400. The sum stops at the last milestone.
 */
function pointsOf(clan: Clan): number {
  const { startAt, points } = cycleOf(clan);
  const byOthers = Math.floor((clock.now() - startAt) / OTHERS.ms) * OTHERS.points;
  return Math.min(MILESTONES.at(-1)![1], points + byOthers);
}

const activeOf = (player: Player): Attempt | undefined =>
  trialOf(player).attempts.find(({ status }) => status === 'PREPARED' || status === 'FIGHTING');

/**
 * Progress counts from the milestone before. With 94,400 points, index 2 shows 4,400 of 40,000,
 * and index 3 shows 0 because the difference is negative there. An index past the end gives null.
 */
function milestone(index: number, points: number): object | null {
  const [name, needed, rewards] = MILESTONES[index] ?? [];
  if (!name) return null;
  const before = MILESTONES[index - 1]?.[1] ?? 0;
  const reached = Math.max(0, Math.min(points, needed!) - before);
  const progress = { progressValue: reached, progressMax: needed! - before };
  return { key: `tier-${index + 1}`, name, assets: rewards!.map(entryOf), ...progress };
}

export function describeLobby(player: Player): object {
  const { clan } = requireClan(player);
  const { claimed } = trialOf(player);
  const ticketCount = ticketsOf(player)?.val ?? 0;
  const [points, active] = [pointsOf(clan), activeOf(player)];
  const reached = MILESTONES.filter(([, needed]) => needed <= points).length;
  // Once all milestones are reached, the last one stays the current one and there is no next.
  const current = Math.min(reached, MILESTONES.length - 1);
  const { startAt } = cycleOf(clan);
  // A running attempt is named before a lack of tickets; without a reason the player can start.
  const reason = active ? 'ATTEMPT_ACTIVE' : ticketCount ? undefined : 'TICKET_NOT_ENOUGH';
  return {
    boss: { itemId: TRIAL_BEAST, name: '试炼圣兽' },
    isFinalMilestone: current === MILESTONES.length - 1,
    currentMilestone: milestone(current, points),
    nextMilestone: milestone(current + 1, points),
    totalPoints: points,
    targetPoints: MILESTONES.at(-1)![1],
    rewardTiers: MILESTONES.map((_, index) => ({ key: `tier-${index + 1}` })),
    startAt,
    endAt: startAt + WEEK_MS,
    eligibilityCutoffAt: startAt + WEEK_MS,
    ticketCost: 1,
    ticketCount,
    canStart: !reason,
    startDisabledReason: reason,
    activeAttempt: active && describeAttempt(player, active),
    canClaim: claimed < reached,
    claimableGrant: claimed < reached ? { grantId: `grant-${claimed + 1}` } : null,
  };
}

export function prepare(player: Player): object {
  requireClan(player);
  if (activeOf(player)) throw new Refusal(IS_ACTIVE);
  const tickets = ticketsOf(player);
  if (!tickets) throw new Refusal(NO_TICKET);
  // Both refusals come before this, so a refused request costs no ticket.
  takeFromBag(player, tickets, 1);
  // The reference is fixed here: with an attack of 100 it is 47,000, and a leader who grows
  // stronger during the attempt is still measured by it.
  const attempt: Attempt = {
    attemptToken: newId('trial'),
    status: 'PREPARED',
    seq: 0,
    damage: 0,
    elapsedMs: 0,
    referenceDamage: WORTH * statsOf(leaderOf(player)!).atk,
  };
  trialOf(player).attempts.push(attempt);
  return describeAttempt(player, attempt);
}

/** Both combatants as they are now, and by which rules they fight. */
function describeAttempt(player: Player, { attemptToken, status, referenceDamage }: Attempt): object {
  const own = leaderOf(player)!;
  const [{ hp, atk, def }, lv] = [statsOf(own), toNumber(own.lv, 1)];
  const snapshotVersion = `${player.id}-${attemptToken}`;
  // The beast is derived from the leader's present values. A leader with hp 1,000 and def 50 meets
  // one with hp 100,000, atk 50 + 80 = 130 and def 25.
  return {
    attemptToken,
    status,
    leader: { ...own, equipment: null, hp, atk, def, snapshotVersion },
    boss: {
      ...{ id: `boss-${attemptToken}`, itemId: TRIAL_BEAST, name: '试炼圣兽', type: 'warrior', lv, quality: 8 },
      ...{ hp: 100 * hp, atk: Math.round(def + hp / FIERCENESS), def: Math.round(def / 2) },
    },
    battleBalance: {
      durationMs: DURATION_MS,
      skipAvailableAfterMs: SKIP_AFTER_MS,
      adaptive: {
        ...{ snapshotVersion, actionTickMs: 100, minActionGapMs: 100 },
        ...{ rampStartSec: 36, rampIncreasePctPerSec: 2, rampCapPct: 100, maxCombatStat: 10_000_000 },
      },
    },
    scoringDisplay: { maxPointsPerAttempt: MOST_POINTS },
    referenceDamage,
  };
}

/**
 * Looks only among the player's own attempts. The caller lists the states it can deal with; an
 * unknown token and a wrong state are refused with different codes.
 */
function findAttempt(player: Player, token: string, ...allowed: Attempt['status'][]): Attempt {
  const attempt = trialOf(player).attempts.find(({ attemptToken }) => attemptToken === token);
  if (!attempt) throw new Refusal(UNKNOWN);
  if (!allowed.includes(attempt.status)) throw new Refusal(OTHER_STATE);
  return attempt;
}

export function begin(player: Player, token: string): object {
  // FIGHTING is allowed too, so beginning twice just describes the attempt again.
  const attempt = findAttempt(player, token, 'PREPARED', 'FIGHTING');
  attempt.status = 'FIGHTING';
  return describeAttempt(player, attempt);
}

/** How far the client has come. */
export interface Report {
  attemptToken: string;
  /**
   * The total so far, not what was added since the last report: the larger value is kept.
   */
  damage: number;
  clientElapsedMs: number;
  seq: number;
}

/** A trial that is settled stays so, whatever comes afterwards. */
export function report(
  player: Player,
  { attemptToken, damage, clientElapsedMs, seq }: Report,
  isOver: boolean,
): object {
  const attempt = findAttempt(player, attemptToken, 'FIGHTING', 'SETTLED');
  // A repeated request gets the stored answer, and nothing is paid a second time.
  if (attempt.settlement) return attempt.settlement;
  Object.assign(attempt, { seq, damage: Math.max(attempt.damage, damage), elapsedMs: clientElapsedMs });
  // Reaching the reference settles the attempt even if the fight isn't over, since more damage
  // would bring no more points.
  return isOver || attempt.damage >= attempt.referenceDamage ? settle(player, attempt) : {};
}

/** Reckons how the fight would have gone on. */
export function skip(player: Player, token: string): object {
  const attempt = findAttempt(player, token, 'FIGHTING', 'SETTLED');
  if (attempt.settlement) return attempt.settlement;
  // Stretches the damage to the full duration: 20,000 after 20 seconds count as 60,000. The lower
  // bound also avoids a division by zero when no time has been reported.
  attempt.damage *= DURATION_MS / Math.max(SKIP_AFTER_MS, attempt.elapsedMs);
  return settle(player, attempt);
}

export function statusOf(player: Player, token: string): object {
  const { status, settlement } = findAttempt(player, token, 'PREPARED', 'FIGHTING', 'SETTLED', 'CANCELLED');
  return { status, ...settlement };
}

/** The ticket comes back when nobody has fought. */
export function cancel(player: Player, token: string): object {
  const attempt = findAttempt(player, token, 'PREPARED', 'FIGHTING');
  // Must look at the state before it is overwritten. A second cancel is refused, so the ticket
  // can't come back twice.
  if (attempt.status === 'PREPARED') putIntoBag(player, TICKET, 1);
  attempt.status = 'CANCELLED';
  return {};
}

/**
 * Half the reference damage gives 625 points and tier 1 + floor(2.5) = 3, thus 60,000 gold, 3 of
 * the item and 30 contribution. The fifth tier starts at 1,000 points; without the bound, full
 * points would make a sixth.
 */
function settle(player: Player, attempt: Attempt): object {
  const { clan } = requireClan(player);
  const points = Math.floor(MOST_POINTS * Math.min(1, attempt.damage / attempt.referenceDamage));
  const tier = Math.min(5, 1 + Math.floor((5 * points) / MOST_POINTS));
  const rewards = give(player, gold(20_000 * tier), { itemId: '708001', val: tier, quality: 1 });
  cycleOf(clan).points += points;
  changeBalance(clan, player.id, 10 * tier);
  attempt.status = 'SETTLED';
  attempt.settlement = { tierKey: `reward-${tier}`, points, rewards: rewards.map(entryOf), showBonus: true };
  return attempt.settlement;
}

export function claim(player: Player, grantId: string): object {
  const { clan } = requireClan(player);
  const trial = trialOf(player);
  // After the last milestone the empty default leaves all three undefined, which ends in the
  // refusal below.
  const [, needed, rewards] = MILESTONES[trial.claimed] ?? [];
  // Milestones are claimed strictly in order, and the id must name the next one. Sending the same
  // id again is refused, because the count has moved on.
  if (!needed || needed > pointsOf(clan) || grantId !== `grant-${trial.claimed + 1}`) throw new Refusal(NO_REWARD);
  trial.claimed++;
  return { rewards: give(player, ...rewards!).map(entryOf) };
}
