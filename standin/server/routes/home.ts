import { challengesLeft } from '#standin/server/game/challenges';
import { route } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/** What the main screens ask for at each visit. */
export const routes: Routes = {
  'city.cityHandler.dailyChallengeInfo': route({}, challengesLeft),
  'player.playerHandler.getCurrency': route({}, ({ player: { gold, diamond } }) => ({ gold, diamond })),
};
