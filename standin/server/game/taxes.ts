/*
 * Turns the wealth of cities into prosperity and gold, and changes the tax rate that decides the
 * shares. Taxing one city or all of them ends in `collect`, which empties the city's wealth; a
 * single city without wealth is refused, while taxing all skips it.
 */
import { PropId } from '#consts/PropId';
import type { TaxType } from '#consts/TaxType';
import { clock } from '#standin/server/clock';
import { type City, describeCity, HOUR_MS, ownCities, ownCity } from '#standin/server/game/cities';
import { taxRates } from '#standin/server/game/cityTable';
import { give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';

const RATE_FIXED = 33016;
const NO_WEALTH = 33020;
const RATE_REST_HOURS = 24;

/** Shares the wealth between the city and the player. */
function collect(player: Player, city: City): object {
  const wealth = Math.floor(city.wealth);
  // With a wealth of 1000.7 and a share of 0.3, the city keeps 300 and the player gets 700.
  // Subtracting the rounded share loses no whole coin; the fraction 0.7 goes.
  const kept = Math.round(wealth * taxRates[city.taxRate].kept);
  city.wealth = 0;
  city.prosperity += kept;
  give(player, { itemId: PropId.GOLD, val: wealth - kept });
  const { cityId, lv, prosperity, isLvUp } = describeCity(city);
  return { city: cityId, lv, prosperity, isLvUp, tax: wealth - kept };
}

export function taxCity(player: Player, id: string): object {
  const city = ownCity(player, id);
  if (city.wealth < 1) throw new Refusal(NO_WEALTH, { city: id });
  return collect(player, city);
}

export function taxAll(player: Player): object[] {
  return ownCities(player)
    .filter(({ wealth }) => wealth >= 1)
    .map((city) => collect(player, city));
}

/** A rate stays for a day; `last` tells the minutes that are left. */
export function checkRate(player: Player, id: string): City {
  const city = ownCity(player, id);
  // With 29.5 minutes left this gives 30; after exactly 24 hours it gives 0, and the rate is free.
  const last = Math.ceil((city.rateChangedAt + RATE_REST_HOURS * HOUR_MS - clock.now()) / 60_000);
  if (last > 0) throw new Refusal(RATE_FIXED, { last });
  return city;
}

export function changeRate(player: Player, id: string, rate: TaxType): void {
  // `checkRate` throws before anything is written. A change starts the 24 hours again.
  Object.assign(checkRate(player, id), { taxRate: rate, rateChangedAt: clock.now() });
}
