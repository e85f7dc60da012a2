/*
 * Holds the rules of the fights between a player and his rivals: daily challenges, attacks on his
 * cities and the arena. Won challenges and repelled attacks both leave a list of cities in loot
 * under the rival's id, and takeLoot uses up such a list for one try at gold. An attack waits in
 * the state until it is repelled, yielded to, overdue or replaced. Values bound to the day go
 * through dayOf, which renews challenges and tickets, while medals, loot and a waiting attack
 * outlast the day.
 */
import { ChallengeType } from '#consts/ChallengeType';
import { PropId } from '#consts/PropId';
import type { CharRecord } from '#model/CharRecord';
import { toNumber } from '#rules/toNumber';
import { clock, today } from '#standin/server/clock';
import { chance, pick, pickSome, spread, whole } from '#standin/server/game/chance';
import { type City, cityMap, ownCities, ownCity } from '#standin/server/game/cities';
import { earn, leaderOf } from '#standin/server/game/experience';
import { growth } from '#standin/server/game/fighters';
import { findRival, meetRivals, type Rival } from '#standin/server/game/rivals';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NOT_READY = 19002;
const NO_TICKETS = 15007;
const SHIELDED = 34001;
const BEATEN_TODAY = 34002;
const NO_CHALLENGES = 34003;

const DAILY_CHALLENGES = 3;
const DAILY_TICKETS = 5;
const SHIELD_CHANCE = 0.2;
const CHOICE = 5;
const ATTACK_MS = 600_000;

interface Duels {
  day: number;
  /** Rivals whom the player has beaten today in a challenge. */
  beaten: Set<string>;
  tickets: number;
  medal: number;
  /** Cities from which he may take gold, by their owner. */
  loot: Map<string, string[]>;
  /** Waits for the player's choice for a while, and goes in again with every poll. */
  attack: Attack | null;
}

interface Attack {
  id: string;
  name: string;
  city: string;
  chars: CharRecord[];
  until: number;
}

const duelsOf = stateOf(
  (): Duels => ({ day: 0, beaten: new Set(), tickets: 0, medal: 200, loot: new Map(), attack: null }),
);

/** Each day brings new challenges and tickets. */
function dayOf(player: Player): Duels {
  const duels = duelsOf(player);
  if (duels.day !== today()) {
    // On the first call the day is still 0, and the number of challenges that the player came with
    // stays.
    if (duels.day) player.news.challenge = DAILY_CHALLENGES;
    Object.assign(duels, { day: today(), tickets: DAILY_TICKETS });
    duels.beaten.clear();
  }
  return duels;
}

const levelOf = (player: Player) => toNumber(leaderOf(player)?.lv, 1);

function goldPrize(player: Player, amount: number): number {
  const val = Math.round(amount * growth(levelOf(player)) * spread(0.2));
  give(player, { itemId: PropId.GOLD, val });
  return val;
}

/** Some cities of another player, whose map is the same. */
function citiesOf(player: Player): string[] {
  const others = cityMap(player).filter(({ neighbor }) => neighbor);
  return pickSome(others, 3).map(({ cityId }) => cityId);
}

// ---- Challenges, and the theft that follows a won one

export function challengesLeft(player: Player): { challenge: number; shield: number } {
  // Called for its effect: on a new day it refills news.challenge, which is read next.
  dayOf(player);
  const { challenge, shield } = player.news;
  return { challenge, shield };
}

export function offerChallenges(player: Player): Rival[] {
  return pickSome(meetRivals(player), CHOICE).sort((a, b) => a.total - b.total);
}

export function openChallenge(player: Player, id: string, type: ChallengeType): Rival {
  const { beaten } = dayOf(player);
  // Only the daily type needs a challenge left; a rival beaten today is closed to every type.
  if (type === ChallengeType.DAILY && !player.news.challenge) throw new Refusal(NO_CHALLENGES);
  if (beaten.has(id)) throw new Refusal(BEATEN_TODAY);
  return findRival(player, id);
}

export function winChallenge(player: Player, id: string): string[] {
  const { beaten, loot } = dayOf(player);
  const { lv } = findRival(player, id);
  // A victory reported twice would otherwise pay experience and open loot again.
  if (beaten.has(id)) throw new Refusal(BEATEN_TODAY);
  beaten.add(id);
  player.news.challenge = Math.max(0, player.news.challenge - 1);
  earn(player, lv, 3);
  const cities = citiesOf(player);
  loot.set(id, cities);
  return cities;
}

/**
 * A loss costs a challenge too but doesn't mark the rival as beaten, so he can be tried again the
 * same day.
 */
export function loseChallenge(player: Player, id: string): void {
  findRival(player, id);
  player.news.challenge = Math.max(0, player.news.challenge - 1);
}

/** The cities from which the player may take gold. */
export function lootOf(player: Player, id: string): string[] {
  const cities = duelsOf(player).loot.get(id);
  if (!cities) throw new Refusal(NOT_READY);
  return cities;
}

/** Takes gold from one of them, unless it has a shield. Each victory opens one. */
export function takeLoot(player: Player, id: string, city: string, shielded = chance(SHIELD_CHANCE)): number {
  if (!lootOf(player, id).includes(city)) throw new Refusal(NOT_READY);
  // Deleted before the shield is looked at, so a theft that a shield stops also uses up the
  // victory.
  duelsOf(player).loot.delete(id);
  if (shielded) throw new Refusal(SHIELDED, { name: findRival(player, id).name, city });
  return goldPrize(player, 800);
}

// ---- Attacks on the player's cities

/** The attack that waits for an answer; after that time the city has yielded. */
export function presentAttack(player: Player): Attack | null {
  const { attack } = duelsOf(player);
  // yieldTo checks the attack against the state and clears it there, so the state must be read
  // anew below; the variable would still hold the old attack.
  if (attack && attack.until < clock.now()) yieldTo(player, attack.id, attack.city);
  return duelsOf(player).attack;
}

export function attack(player: Player, given?: CharRecord[]): Attack {
  const { id, name, chars } = pick(meetRivals(player));
  const { cityId: city } = pick(ownCities(player));
  // Replaces an attack that still waits. The answer may take 600,000 ms, which is ten minutes.
  return (duelsOf(player).attack = { id, name, city, chars: given ?? chars, until: clock.now() + ATTACK_MS });
}

export function checkAttack(player: Player, id: string, city: string): City {
  const { attack: present } = duelsOf(player);
  if (present?.id !== id || present.city !== city) throw new Refusal(NOT_READY);
  return ownCity(player, city);
}

/** The attacker's cities at which the player may strike back. */
export function repelAttack(player: Player, id: string, city: string): { cityId: string; lv: number }[] {
  checkAttack(player, id, city);
  const { loot } = duelsOf(player);
  duelsOf(player).attack = null;
  earn(player, findRival(player, id).lv, 3);
  const cities = citiesOf(player);
  // Stored as after a won challenge, so takeLoot serves the counterblow too.
  loot.set(id, cities);
  return cities.map((cityId) => ({ cityId, lv: whole(1, 10) }));
}

/** What a city loses that isn't defended. */
export function yieldTo(player: Player, id: string, city: string): { wealth: number; support: number } {
  const own = checkAttack(player, id, city);
  duelsOf(player).attack = null;
  // Rounded up: of 101 the city loses 51 and keeps 50. Support falls by 5 but not below 1, so 4
  // becomes 1.
  const wealth = Math.ceil(own.wealth / 2);
  own.wealth -= wealth;
  own.supportRate = Math.max(1, own.supportRate - 5);
  return { wealth, support: Math.round(own.supportRate) };
}

// ---- The arena

export function arena(player: Player): { medal: number; ticket: number } {
  const { medal, tickets } = dayOf(player);
  return { medal, ticket: tickets };
}

/** Rivals from around the player's own strength. */
export function arenaOpponents(player: Player): Rival[] {
  const power = toNumber(player.formation.total);
  // The rivals are picked first and only then ordered by distance: at a power of 1000, one of 900
  // stands before one of 1200.
  return pickSome(meetRivals(player), CHOICE).sort((a, b) => Math.abs(a.total - power) - Math.abs(b.total - power));
}

export function checkTickets(player: Player): void {
  if (!dayOf(player).tickets) throw new Refusal(NO_TICKETS);
}

export function endArena(player: Player, id: string, isWin: boolean): Amount[] {
  // The ticket is taken at the end of a fight, so it has to be checked here too, or the count
  // could fall below 0.
  checkTickets(player);
  const duels = dayOf(player);
  const { lv } = findRival(player, id);
  duels.tickets--;
  duels.medal = Math.max(0, duels.medal + (isWin ? 20 : -10));
  if (!isWin) return [];
  earn(player, lv, 3);
  // goldPrize has already given the gold, so its entry only reports it, while give both hands out
  // the lottery items and returns their entry.
  return [
    { itemId: PropId.GOLD, val: goldPrize(player, 600), quality: 2 },
    ...give(player, { itemId: PropId.LOTTERY, val: whole(3, 6), quality: 2 }),
  ];
}
