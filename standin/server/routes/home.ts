import { challengesLeft } from '#standin/server/game/challenges';
import { route, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/** What the main screens ask for at each visit. */
export const routes: Routes = {
  'mail.mailHandler.unreadMail': route({}, ({ news }) => ({ val: news.mail })),
  'player.playerHandler.chkSignin': route({}, ({ news }) => ({ signin: news.signin })),
  'task.taskHandler.getUnfetched': route({ style: whole }, ({ news }) => ({ val: news.task })),
  'city.cityHandler.dailyChallengeInfo': route({}, challengesLeft),
  'player.playerHandler.getCurrency': route({}, ({ player: { gold, diamond } }) => ({ gold, diamond })),
};
