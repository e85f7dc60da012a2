/*
 * Connects the requests about attacks on cities with the game's rules for them. The handlers hold
 * no state: they pass on the checked fields, and `scout` and `firstAssault` also get what the
 * server has under `opponents`.
 */
import { TaskType } from '#consts/TaskType';
import { firstAssault, loseAssault, scout, settleFirstAssault, winCity } from '#standin/server/game/assaults';
import { promote } from '#standin/server/game/tasks';
import { oneOf, optional, route, text } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/**
 * `getFirstAssault` ignores `city` but has to list it, or `route` would refuse a request that
 * carries one. The `as const` keeps `result` typed as the two words instead of any string.
 */
export const routes: Routes = {
  'city.cityHandler.getAssaultInfo': route({ city: text }, (player, { city }, server) =>
    scout(player, city, server.take('opponents')),
  ),
  'city.cityHandler.occupied': route({ city: text }, (player, { city }, server) => {
    // The win comes before the task: if `winCity` throws, no progress is counted.
    const bonus = winCity(player, city);
    promote(player, TaskType.OCUPPYCITY, server);
    return { bonus };
  }),
  'city.cityHandler.assaultFail': route({ city: text }, (player, { city }) => {
    loseAssault(player, city);
    return {};
  }),

  'city.cityHandler.getFirstAssault': route({ city: optional(text) }, (player, _, server) =>
    firstAssault(player, server.take('opponents')),
  ),
  'city.cityHandler.settleFirstAssault': route(
    { battleId: text, result: oneOf('win' as const, 'loss' as const) },
    (player, { battleId, result }) => settleFirstAssault(player, battleId, result),
  ),
};
