/*
 * Answers the city requests, and one char request for a stationed partner, by handing checked
 * fields to the game functions and shaping what comes back. No state is kept here: the player
 * object carries it, and the handlers read it again after a change. Requests that change something
 * run the change first and then describe the result, so the order of statements decides what the
 * client sees. City descriptions come from describeCity and the stationed partners from
 * stationsOf, which several answers share.
 */
import { CoinType } from '#consts/CoinType';
import { TaxType } from '#consts/TaxType';
import { badgesOf } from '#standin/server/game/badges';
import { cityMap, describeCity, ownCities, ownCity, unionIds } from '#standin/server/game/cities';
import {
  describeFacility,
  describeOffers,
  raiseCity,
  raiseFacility,
  renewOffers,
} from '#standin/server/game/cityLevels';
import { isFacility } from '#standin/server/game/cityTable';
import { findsIn, lastCity } from '#standin/server/game/exploration';
import {
  candidates,
  describeStationed,
  findPartner,
  hasFreePlace,
  station,
  stationedIn,
  stationWisest,
  withdraw,
} from '#standin/server/game/stations';
import { changeRate, checkRate, taxAll, taxCity } from '#standin/server/game/taxes';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { oneOf, optional, route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/**
 * Code of the Refusal thrown when renewed offers are asked for with CoinType.FREE. It is thrown
 * before renewOffers is reached, so the offers stay as they were.
 */
const NOT_OPEN = 702;
/** How the unions think of the player's own, which comes first. */
const RELATIONSHIPS = [200, 165, 130, 110, 95, 70, 40, 105];

/**
 * Shared by the requests that name a city, and spread into those that need more fields, so a
 * change here reaches them all.
 */
const inCity = { city: text };

/**
 * isStation comes from hasFreePlace: it tells whether the city has room left, not whether a
 * partner is stationed there.
 */
function stationsOf(player: Player, city: string): object {
  return { stations: stationedIn(player, city), isStation: hasFreePlace(player, city) };
}

/**
 * ownCity runs first, so if it throws for the id, no stations are looked up. The station fields
 * are spread last and would replace fields of the same name from describeCity.
 */
function fullRecord(player: Player, id: string): object {
  return { ...describeCity(ownCity(player, id)), ...stationsOf(player, id) };
}

export const routes: Routes = {
  'city.cityHandler.getInfo': route({}, (player) => ({
    cities: cityMap(player),
    pos: lastCity(player),
    ...badgesOf(player),
  })),
  'city.cityHandler.unionInfo': route({}, (player) => ({
    union: unionIds.map((unionId, index) => {
      // Counted afresh for each union from the player's whole map; a union without cities there
      // gets 0, and so 0 in both figures derived from it.
      const city = cityMap(player).filter((one) => one.unionId === unionId).length;
      // With 3 cities a union gets charsVal 30 and total 15000. The relationship is picked by
      // position, so RELATIONSHIPS must keep the order of unionIds and be at least as long; an
      // index past its end would give undefined.
      return { unionId, city, charsVal: 10 * city, total: 5000 * city, relationship: RELATIONSHIPS[index] };
    }),
  })),
  'city.cityHandler.get': route({}, (player) => ({
    cities: ownCities(player).map((city) => ({
      ...describeCity(city),
      stationVal: stationedIn(player, city.cityId).length,
    })),
  })),
  'city.cityHandler.getDetail': route(inCity, (player, { city }) => ({
    city: fullRecord(player, city),
    cities: ownCities(player).map(({ cityId }) => cityId),
  })),
  'city.cityHandler.getExplorerInfo': route(inCity, (player, { city }) => ({
    city: fullRecord(player, city),
    stations: stationedIn(player, city),
    bonus: findsIn(player, city),
  })),

  // ---- Taxes
  'city.cityHandler.tax': route(inCity, (player, { city }) => ({ tax: taxCity(player, city) })),
  'city.cityHandler.taxAll': route({}, (player) => ({ tax: taxAll(player) })),
  'city.cityHandler.chkLastTaxRate': route(inCity, (player, { city }) => ({ rate: checkRate(player, city).taxRate })),
  'city.cityHandler.switchTaxRate': route(
    { ...inCity, rate: oneOf(...Object.values(TaxType)) },
    (player, { city, rate }) => {
      changeRate(player, city, rate);
      // This is the rate from the request, already limited to the values of TaxType; it is not
      // read back from the city.
      return { rate };
    },
  ),

  // ---- Level and facilities; the offers are called "factilies"
  'city.cityHandler.lvUp': route(inCity, (player, { city: id }) => {
    // The fields and the offers below are both taken from the city that raiseCity returns, so they
    // describe it after the raise.
    const city = raiseCity(player, id);
    const { lv, prosperity, isLvUp } = describeCity(city);
    return { lv, prosperity, isLvUp, factilies: describeOffers(city) };
  }),
  'city.cityHandler.chkFacilityLvUp': route(inCity, (player, { city }) => {
    const factilies = describeOffers(ownCity(player, city));
    // The flag follows from the list: two offers give 1, an empty list gives 0.
    return { available: factilies.length ? 1 : 0, factilies };
  }),
  'city.cityHandler.facilityLvUpInfo': route(
    { ...inCity, type: oneOf(CoinType.GOLD, CoinType.FREE) },
    (player, { city, type }) => {
      // No adverts are shown.
      if (type === CoinType.FREE) throw new Refusal(NOT_OPEN);
      // Properties are evaluated from left to right, so renewOffers has run before the gold is
      // read. With the two swapped, the client would be told the balance from before the renewal.
      return { factilies: describeOffers(renewOffers(player, city)), gold: player.player.gold };
    },
  ),
  'city.cityHandler.facilityLvUp': route({ ...inCity, type: isFacility }, (player, { city, type }) => ({
    facilities: describeCity(raiseFacility(player, city, type)).facilities,
  })),
  'city.cityHandler.facilityInfo': route({ ...inCity, type: isFacility }, (player, { city, type }) => ({
    facility: describeFacility(ownCity(player, city), type),
  })),

  // ---- Partners who are stationed
  'city.cityHandler.stationInfo': route(inCity, (player, { city }) => stationsOf(player, city)),
  'city.cityHandler.getChar4Station': route(inCity, (player, { city }) => ({
    stations: candidates(player),
    facilities: describeCity(ownCity(player, city)).facilities,
  })),
  'city.cityHandler.station': route({ ...inCity, id: text }, (player, { city, id }) => {
    // Must come before hasFreePlace, or the answer would still count the place that this partner
    // takes.
    station(player, city, id);
    return { isStation: hasFreePlace(player, city) };
  }),
  'city.cityHandler.withdrawStation': route({ ...inCity, id: text }, (player, { city, id }) => {
    // Withdrawing first lets the answer take the vacated place into account.
    withdraw(player, city, id);
    return { isStation: hasFreePlace(player, city) };
  }),
  'city.cityHandler.autoStation': route({ ...inCity, id: optional(text) }, (player, { city }) => {
    // The choice is made inside stationWisest, so the answer brings the list of stationed partners
    // as well, where station and withdrawStation send only the flag.
    stationWisest(player, city);
    return stationsOf(player, city);
  }),
  'char.charHandler.getCharInfo': route({ id: text }, (player, { id }) => ({
    ...describeStationed(player, findPartner(player, id)),
    isUpgrade: 0,
  })),
};
