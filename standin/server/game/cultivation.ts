import type { CharRecord } from '#model/CharRecord';
import { toNumber } from '#rules/toNumber';
import { clock } from '#standin/server/clock';
import { leaderOf } from '#standin/server/game/experience';
import { hasEffect } from '#standin/server/game/pills';
import { raiseSense, senseOf } from '#standin/server/game/sense';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { cultivation } from '#tools/tables/cultivation';

const DAMAGED_REQUEST = 400;
const LEVEL_CHANGED = 36004;
const REALM_LEVELS = 30;
const PHASE_LEVELS = 10;
/** Years that a minute of practice is worth: a day of them ends the first realm. */
const YEARS_A_MINUTE = 10;

/** What each kind of break adds to hp, attack and defence, and to sense. */
const GAINS = { level: [0.01, 2], phase: [0.03, 6], realm: [0.12, 40] } as const;

const { catelog, maxLv, maxExp } = cultivation();

const practiceOf = stateOf(() => ({
  /** Up to when the years are counted. */
  until: clock.now(),
  /** What each request for a break has led to. */
  breaks: new Map<string, object>(),
}));

export const levelOf = ({ player }: Player): number => toNumber(player.lv, 1);
export const isRealmStep = (toLv: number): boolean => toLv > 1 && (toLv - 1) % REALM_LEVELS === 0;

/** Counts the years since the last time, also those that the player was away. */
export function practise(player: Player): number {
  const practice = practiceOf(player);
  const pace = (hasEffect(player, 'cultivation') ? 2 : 1) * YEARS_A_MINUTE;
  const years = Math.max(0, Math.floor(((clock.now() - practice.until) * pace) / 60_000));
  practice.until += (years * 60_000) / pace;
  const former = toNumber(player.player.exp);
  player.player.exp = Math.min(maxExp, former + years);
  return toNumber(player.player.exp) - former;
}

export function isLevelFull(player: Player): boolean {
  const lv = levelOf(player);
  return lv < maxLv && toNumber(player.player.exp) >= catelog[lv].max;
}

/** How far the player has come, as answers tell it. */
export function presentCultivation(player: Player): object {
  const { lv, exp, sense } = player.player;
  return { lv, exp, currentExp: exp, sense, senseState: senseOf(player) };
}

/** The next level makes the leader stronger. */
export function rise(player: Player): { leader: CharRecord; senseBefore: number; senseAdd: number } {
  const toLv = levelOf(player) + 1;
  const isPhaseStep = (toLv - 1) % PHASE_LEVELS === 0;
  const [share, senseAdd] = GAINS[isRealmStep(toLv) ? 'realm' : isPhaseStep ? 'phase' : 'level'];
  const leader = leaderOf(player)!;
  for (const stat of ['hp', 'atk', 'def', 'agility', 'fortune', 'wisdom'] as const) {
    const value = toNumber(leader[stat]);
    leader[stat] = value + Math.max(1, Math.round(value * share));
  }
  const senseBefore = toNumber(player.player.sense);
  raiseSense(player, senseAdd);
  player.player.lv = toLv;
  return { leader, senseBefore, senseAdd };
}

/** The same request again tells what it has led to, and how the leader is now. */
export function breakLevel(player: Player, fromLv: number, requestId: string): object {
  practise(player);
  const { breaks } = practiceOf(player);
  const known = breaks.get(requestId);
  if (known) return { ...known, ...presentCultivation(player), leader: leaderOf(player), replayed: true };
  if (fromLv !== levelOf(player)) throw new Refusal(LEVEL_CHANGED, presentCultivation(player));
  if (!isLevelFull(player) || isRealmStep(fromLv + 1)) throw new Refusal(DAMAGED_REQUEST);
  const { leader } = rise(player);
  breaks.set(requestId, { fromLv, toLv: fromLv + 1 });
  return { fromLv, toLv: fromLv + 1, ...presentCultivation(player), leader };
}

/** The years as the clock brings them; a break with them only when the server has made one by itself. */
export function onlineExperience(player: Player, breaksByItself = false): object {
  practise(player);
  const { exp } = player.player;
  if (!breaksByItself || !isLevelFull(player) || isRealmStep(levelOf(player) + 1)) return { exp };
  const { leader } = rise(player);
  return { exp, lv: player.player.lv, autoBreak: { changed: true }, leader };
}
