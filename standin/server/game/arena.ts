/*
 * Keeps a player's tickets and medals for the arena and settles its fights. Each entry to the
 * state goes through dayOf, which refills the tickets on the first call of a new day, so no timer
 * is needed. A fight is meant to be checked with checkTickets and settled with endArena, which
 * checks again before it changes anything.
 */
import { PropId } from '#consts/PropId';
import { today } from '#standin/server/clock';
import { pickSome, whole } from '#standin/server/game/chance';
import { earn } from '#standin/server/game/experience';
import { winGold } from '#standin/server/game/loot';
import { findRival, meetRivals, ownPower, type Rival, summarise } from '#standin/server/game/rivals';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NO_TICKETS = 15007;
const DAILY_TICKETS = 5;
const OPPONENTS = 5;
const GOLD = 600;
const MEDALS = { won: 20, lost: 10 };

/**
 * Day 0 differs from today's, so the first call of dayOf hands out the tickets.
 */
const arenaOf = stateOf(() => ({ day: 0, ticket: 0, medal: 200 }));

function dayOf(player: Player) {
  const state = arenaOf(player);
  if (state.day !== today()) Object.assign(state, { day: today(), ticket: DAILY_TICKETS });
  return state;
}

/** The ranking by medals, in which the player has his place. */
export function ranking(player: Player): object {
  const { medal, ticket } = dayOf(player);
  const { id, formation } = player;
  const total = ownPower(player);
  const own = { id, name: player.player.name, leader: formation.fighter[0], total, medal };
  // The player is appended last and the sort is stable, so a rival with equal medals ranks above
  // him.
  const ranklist = [...meetRivals(player).map(summarise), own].sort((a, b) => b.medal - a.medal);
  return { ranklist, medal, total, rank: ranklist.findIndex((one) => one.id === id) + 1, ticket };
}

export function offerOpponents(player: Player): Rival[] {
  return pickSome(meetRivals(player), OPPONENTS).sort((a, b) => a.total - b.total);
}

export function checkTickets(player: Player): void {
  if (!dayOf(player).ticket) throw new Refusal(NO_TICKETS);
}

/** A fight takes its ticket when it ends. */
export function endArena(player: Player, id: string, isWin: boolean): Amount[] {
  checkTickets(player);
  const state = dayOf(player);
  const { lv } = findRival(player, id);
  state.ticket--;
  // Medals stop at zero: 5 medals and a defeat give 0, not -5.
  state.medal = Math.max(0, state.medal + (isWin ? MEDALS.won : -MEDALS.lost));
  if (!isWin) return [];
  earn(player, lv, 3);
  return [
    { itemId: PropId.GOLD, val: winGold(player, GOLD), quality: 2 },
    ...give(player, { itemId: PropId.LOTTERY, val: whole(3, 6), quality: 2 }),
  ];
}
