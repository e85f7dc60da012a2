import { challengesLeft } from '#standin/server/game/challenges';
import { route, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/** The newest message of the world channel. */
const lastMsg = {
  id: 'msg-1',
  type: 0,
  from: '闻笛',
  fromId: 'rival-6',
  msg: '今晚试炼谁来？',
  style: 2,
  sendDate: '2027-01-01T12:00:00.000Z',
  head: '102801',
  lv: 12,
};

/** What the main screens ask for at each visit. */
export const routes: Routes = {
  'chat.chatHandler.lastMsg': route({}, () => ({ msg: lastMsg })),
  'mail.mailHandler.unreadMail': route({}, ({ news }) => ({ val: news.mail })),
  'player.playerHandler.chkSignin': route({}, ({ news }) => ({ signin: news.signin })),
  'task.taskHandler.getUnfetched': route({ style: whole }, ({ news }) => ({ val: news.task })),
  'city.cityHandler.dailyChallengeInfo': route({}, challengesLeft),
  'player.playerHandler.getCurrency': route({}, ({ player: { gold, diamond } }) => ({ gold, diamond })),
};
