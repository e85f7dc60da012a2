/*
 * Holds at most one attack on a player's cities and settles it in one of two ways: he repels it,
 * or the city yields. Both ways pass checkAttack and then empty the slot, so one attack can't be
 * settled twice. There is no timer; an attack that has run out is settled when presentAttack is
 * next called.
 */
import type { CharRecord } from '#model/CharRecord';
import { clock } from '#standin/server/clock';
import { pick, whole } from '#standin/server/game/chance';
import { ownCities, ownCity } from '#standin/server/game/cities';
import { earn } from '#standin/server/game/experience';
import { openLoot } from '#standin/server/game/loot';
import { findRival, meetRivals } from '#standin/server/game/rivals';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const NOT_READY = 19002;
const PATIENCE_MS = 600_000;
const SUPPORT_LOSS = 5;

/** Somebody who wants one of the player's cities. */
interface Attack {
  id: string;
  name: string;
  city: string;
  chars: CharRecord[];
  until: number;
}

const attacksOf = stateOf((): { present: Attack | null } => ({ present: null }));

export function attack(player: Player, given?: CharRecord[]): Attack {
  const { id, name, chars } = pick(meetRivals(player));
  const { cityId: city } = pick(ownCities(player));
  // A new attack replaces the one in the slot. Given defenders take the place of the rival's own
  // fighters, while id and name stay his.
  const present = { id, name, city, chars: given ?? chars, until: clock.now() + PATIENCE_MS };
  attacksOf(player).present = present;
  return present;
}

/** The attack that waits for the player's choice; in the end the city yields. */
export function presentAttack(player: Player): Attack | null {
  const { present } = attacksOf(player);
  if (present && present.until < clock.now()) yieldTo(player, present.id, present.city);
  // Read anew, because yieldTo has just set the slot to null and the local variable still holds
  // the old attack.
  return attacksOf(player).present;
}

export function checkAttack(player: Player, id: string, city: string): void {
  const { present } = attacksOf(player);
  // With an empty slot the optional access gives undefined, which differs from the id, so this
  // refuses too.
  if (present?.id !== id || present.city !== city) throw new Refusal(NOT_READY);
}

/** The attacker's cities at which the player may strike back. */
export function repelAttack(player: Player, id: string, city: string): { cityId: string; lv: number }[] {
  checkAttack(player, id, city);
  attacksOf(player).present = null;
  earn(player, findRival(player, id).lv, 3);
  return openLoot(player, id).map((cityId) => ({ cityId, lv: whole(1, 10) }));
}

/** What a city loses that isn't defended. */
export function yieldTo(player: Player, id: string, city: string): { wealth: number; support: number } {
  checkAttack(player, id, city);
  attacksOf(player).present = null;
  const own = ownCity(player, city);
  // Rounded down in the city's favour: of 7 wealth, 3 are lost and 4 stay.
  const wealth = Math.floor(own.wealth / 2);
  own.wealth -= wealth;
  own.supportRate = Math.max(1, own.supportRate - SUPPORT_LOSS);
  return { wealth, support: Math.round(own.supportRate) };
}
