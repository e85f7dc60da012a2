/*
 * Settles invasions of the player's cities and answers visits to rivals. Each handler first looks
 * up the city or the rival that the request names, and only then gives gold or describes anything.
 * Damage done to a rival's building appears in the answer alone; nothing is stored here.
 */
import { PropId } from '#consts/PropId';
import { ownCity } from '#standin/server/game/cities';
import { isHomeBuilding } from '#standin/server/game/homeland';
import { findRival } from '#standin/server/game/rivals';
import { give } from '#standin/server/game/stock';
import { route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/**
 * Paid both for a city defended and for a theft.
 */
const GOLD = 500;
/**
 * The buildings shown on a visit, each on the rival's own level.
 */
const VISITED = ['academy', 'tower', 'camp', 'townhall', 'bank', 'hospital'];

const visited = { id: text };
const building = { ...visited, type: isHomeBuilding };
const invaded = { from: text, to: text };

/** Invasions of the player's cities, and visits to the homelands of others. */
export const routes: Routes = {
  'city.cityHandler.invadeDefPass': route(invaded, (player, { to }) => {
    // Called for its check alone, before the gold is given; the result isn't used.
    ownCity(player, to);
    return { bonus: give(player, { itemId: PropId.GOLD, val: GOLD, quality: 1 }) };
  }),
  'city.cityHandler.invadeDefFail': route(invaded, (player, { to }) => {
    ownCity(player, to);
    return {};
  }),

  'city.cityHandler.enterArena': route(visited, (player, { id }) => {
    const { lv } = findRival(player, id);
    return { building: VISITED.map((type) => ({ type, lv })) };
  }),
  'city.cityHandler.steal': route(building, (player, { id }) => {
    // Looked up before the gift, so that a throw here leaves the player's gold as it was.
    findRival(player, id);
    return { val: give(player, { itemId: PropId.GOLD, val: GOLD })[0].val };
  }),
  'city.cityHandler.startRob': route(visited, (player, { id }) => {
    const { chars } = findRival(player, id);
    return { chars: { team: chars }, escort: { team: [] } };
  }),
  'city.cityHandler.destory': route(building, (player, { id, type }) => ({
    building: { type, lv: Math.max(1, findRival(player, id).lv - 1) },
  })),
};
