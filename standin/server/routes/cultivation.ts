/*
 * Passes the requests for breaking through a level to the game functions, whose results are the
 * answers unchanged. A plain break names the level it starts from and a request id. A realm break
 * is prepared first, with an optional preset survival, and then settled or looked up by its
 * attempt id.
 */
import { breakLevel } from '#standin/server/game/cultivation';
import { describePill, look, prepare, settle } from '#standin/server/game/tribulations';
import { route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

export const routes: Routes = {
  'player.playerHandler.breakCultivation': route(
    { expectedFromLv: whole, requestId: text },
    (player, { expectedFromLv, requestId }) => breakLevel(player, expectedFromLv, requestId),
  ),
  'player.playerHandler.getRealmBreakPillInfo': route({}, (player) => describePill(player)),
  'player.playerHandler.prepareRealmBreak': route({}, (player, _, server) => prepare(player, server.take('survival'))),
  'player.playerHandler.settleRealmBreak': route({ attemptId: text }, (player, { attemptId }) =>
    settle(player, attemptId),
  ),
  'player.playerHandler.getRealmBreakAttempt': route({ attemptId: text }, (player, { attemptId }) =>
    look(player, attemptId),
  ),
};
