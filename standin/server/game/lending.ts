import type { CharRecord } from '#model/CharRecord';
import { toNumber } from '#rules/toNumber';
import { clock } from '#standin/server/clock';
import { friendsOf } from '#standin/server/game/friends';
import { dismiss, isStationed } from '#standin/server/game/partners';
import { findPartner } from '#standin/server/game/stations';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import type { StandInServer } from '#standin/server/StandInServer';
import { stateOf } from '#standin/server/stateOf';

const NOT_FREE = 29007;
const NOT_FOUND = 29008;
const CHANGED = 29009;
const FRIEND_HAS_ONE = 29029;
const NO_FRIEND = 400;
/** A friend takes so long to agree. */
const AGREES_AFTER_MS = 1500;
const DAY_MS = 24 * 3600 * 1000;

interface Loan {
  char: CharRecord;
  friend: string;
  until: number;
}

const loansOf = stateOf((): { loans: Loan[] } => ({ loans: [] }));

export const isBorrowed = ({ externalSourceType }: CharRecord) => Boolean(externalSourceType);

/** Nobody else counts on him: he neither fights nor keeps a city, and he is the player's own. */
export function isFree(char: CharRecord): boolean {
  return !char.leader && !toNumber(char.isFight) && !isStationed(char) && !char.clanShared && !isBorrowed(char);
}

/** Offers somebody to a friend, who agrees a moment later. */
export function offerToFriend(player: Player, id: string, friend: string, server: StandInServer): void {
  const char = findPartner(player, id);
  if (isBorrowed(char) || char.clanShared) throw new Refusal(CHANGED);
  if (!isFree(char)) throw new Refusal(NOT_FREE);
  if (!friendsOf(player).some((one) => one.id === friend)) throw new Refusal(NO_FRIEND);
  const { loans } = loansOf(player);
  if (loans.some((loan) => loan.friend === friend)) throw new Refusal(FRIEND_HAS_ONE);
  setTimeout(() => {
    if (!player.reserve.includes(char) || !isFree(char)) return;
    dismiss(player, char);
    loans.push({ char, friend, until: clock.now() + DAY_MS });
    server.push(player, 'onAssign', { id });
  }, AGREES_AFTER_MS).unref();
}

/** Lets those come back whose day with a friend is over, and says how many. */
export function takeBack(player: Player): number {
  const state = loansOf(player);
  const back = state.loans.filter(({ until }) => until <= clock.now());
  player.reserve.push(...back.map(({ char }) => char));
  state.loans = state.loans.filter((loan) => !back.includes(loan));
  return back.length;
}

/** Sends somebody home whom another player has lent. */
export function giveBack(player: Player, id: string): void {
  const char = findPartner(player, id);
  if (!isBorrowed(char)) throw new Refusal(NOT_FOUND);
  dismiss(player, char);
}
