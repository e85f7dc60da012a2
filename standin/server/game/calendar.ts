/*
 * Runs a calendar of sign-in rewards, one a day, in which missed days cost nothing: the position
 * moves on by signing, not by date. The state holds how many rewards are taken and the day of the
 * last one. All functions read it through calendarOf, which starts a full calendar over once a new
 * day has come.
 */
import { PropId } from '#consts/PropId';
import { SigninStatus } from '#consts/SigninStatus';
import { today } from '#standin/server/clock';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const SIGNED_ALREADY = 21001;
const WEEKS = 4;

/** The days of a week, whose rewards grow from week to week. */
const WEEK: [itemId: string, val: number, quality: number][] = [
  [PropId.GOLD, 2000, 3],
  ['703017', 10, 2],
  [PropId.SPEEDUP, 3, 3],
  [PropId.DIAMOND, 50, 5],
  [PropId.WOOD_1000, 2, 3],
  [PropId.LOTTERY, 50, 4],
  [PropId.DIAMOND, 200, 7],
];
/**
 * Flattened to one list of 28, so that the number of signed days is also the index of the next
 * reward: 7 signed days lead to the first reward of the second week.
 */
const REWARDS: Amount[] = Array.from({ length: WEEKS }, (_, week) =>
  WEEK.map(([itemId, val, quality]) => ({ itemId, val: val * (1 + week / 2), quality })),
).flat();

/** `signed` days of the calendar, the last one on `day`. */
const stateOfCalendar = stateOf(({ signed }) => ({ signed, day: 0 }));

/** After the last day it begins anew. */
function calendarOf(player: Player) {
  const state = stateOfCalendar(player);
  // On the day of the last signing the calendar stays full, so that it still shows every reward as
  // taken.
  if (state.signed === REWARDS.length && state.day !== today()) state.signed = 0;
  return state;
}

export const canSign = (player: Player): boolean => calendarOf(player).day !== today();

export function calendar(player: Player): object[] {
  const { signed } = calendarOf(player);
  const statusOf = (index: number) => {
    if (index < signed) return SigninStatus.SIGNINED;
    return index === signed && canSign(player) ? SigninStatus.SIGNINING : SigninStatus.UNSIGNIN;
  };
  return REWARDS.map((reward, index) => ({ ...reward, status: statusOf(index) }));
}

export function sign(player: Player): Amount {
  if (!canSign(player)) throw new Refusal(SIGNED_ALREADY);
  const state = calendarOf(player);
  // Given before the day is marked, so a failure here leaves the day open.
  const [reward] = give(player, REWARDS[state.signed]);
  Object.assign(state, { signed: state.signed + 1, day: today() });
  return reward;
}
