/*
 * Takes the player through an exploration: a start, tokens checked on entering and at checkpoints,
 * rounds and waves, the boss, and the drops and experience on the way. The state of the visit
 * belongs to the exploration functions; the handlers pass on the city and any preset wave or boss.
 * Progress on tasks is promoted after the game function has succeeded, and its answer is sent
 * unchanged.
 */
import { TaskType } from '#consts/TaskType';
import { payOut } from '#standin/server/game/experience';
import {
  beatBoss,
  callBoss,
  checkToken,
  confirmFirstExploration,
  endRound,
  fetchDrop,
  lastCity,
  nextWave,
  searchCave,
  startExploration,
  startFirstExploration,
} from '#standin/server/game/exploration';
import { runningEffects } from '#standin/server/game/pills';
import { promote } from '#standin/server/game/tasks';
import { anyText, flag, optional, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/**
 * Both kinds of start fall back on the last city when the request names none.
 */
export const routes: Routes = {
  'city.cityHandler.explore': route({ city: optional(text) }, (player, { city }, server) =>
    startExploration(player, city ?? lastCity(player), server.take('wave')),
  ),
  'city.cityHandler.getFirstExplore': route({ city: optional(text) }, (player, { city }) =>
    startFirstExploration(player, city ?? lastCity(player)),
  ),
  'city.cityHandler.ackFirstExplore': route({ battleId: text }, (player, { battleId }) =>
    confirmFirstExploration(player, battleId),
  ),
  'city.cityHandler.enterExplore': route({ exploreToken: text }, (player, { exploreToken }) => {
    // The return value is dropped, so a token that does not fit has to be refused by a throw; past
    // this line it is simply echoed.
    checkToken(player, exploreToken);
    return { exploreToken, pillEffects: runningEffects(player) };
  }),
  'city.cityHandler.checkpointExplore': route({ exploreToken: text }, (player, { exploreToken }) => {
    checkToken(player, exploreToken);
    // Only the first running effect is sent; with none running the value is undefined.
    return { effect: runningEffects(player)[0] };
  }),
  // The client leaves the old visit when the next one has begun already.
  'city.cityHandler.leaveExplore': route({ exploreToken: text }, () => ({})),

  'city.cityHandler.exploreRound': route({ city: text, isWin: flag }, (player, { city, isWin }) =>
    endRound(player, city, isWin),
  ),
  'city.cityHandler.nextRound': route({ city: text, layer: whole, skipGather: flag }, (player, body, server) =>
    nextWave(player, body.city, body.skipGather, server.take('wave')),
  ),
  'city.cityHandler.boss': route({ city: text, layer: whole }, (player, { city }, server) => ({
    monsters: callBoss(player, city, server.take('boss')),
  })),
  'city.cityHandler.nextLayer': route({}, (player, _, server) => {
    // The answer is kept so that the task can be promoted before it is returned. If beatBoss
    // throws, the layer does not count.
    const answer = beatBoss(player);
    promote(player, TaskType.PASSLAYER, server);
    return answer;
  }),
  'city.cityHandler.gather': route({ city: text }, (player, { city }) => ({ bonus: searchCave(player, city) })),
  'city.cityHandler.rightBonus': route({ city: text, layer: whole }, (player, { city, layer }, server) => {
    // The task for defeated enemies moves on only after the drop has been fetched, so a refused
    // drop earns no progress.
    const drop = fetchDrop(player, city, layer);
    promote(player, TaskType.DEFEATENEMY, server);
    return drop;
  }),

  'char.charHandler.addLeaderExp': route({ exp: whole, defeat: whole, exploreToken: anyText }, (player, _, server) => {
    // The pay is worked out from the player alone; the exp and defeat in the request are checked
    // for their form but do not set the amount.
    const growth = payOut(player);
    // Runs after payOut, which may have raised the level. Unlike the other calls here, it passes 0
    // as a last argument.
    promote(player, TaskType.LVUP, server, 0);
    return growth;
  }),
};
