/*
 * Serves the chat channels, private talk, and the lists of friends and blocked players. A message
 * arrives in base64, passes `read`, is stored by `speak` and comes back in the answer; those to
 * the global and clan channels are also pushed as `onChat`. Private talk is kept under the
 * friend's id, which stands where a channel's name would. Handlers that change a list change it
 * first and then answer with the new one.
 */
import { TaskType } from '#consts/TaskType';
import { requireClan } from '#standin/server/game/clan/clans';
import {
  acceptFriend,
  askForFriendship,
  block,
  blockedBy,
  blockedIds,
  friendsOf,
  unblock,
  unfriend,
} from '#standin/server/game/friends';
import { acceptPartner } from '#standin/server/game/offers';
import { channels, considerFriendship, finish, newestOf, pageOf, speak } from '#standin/server/game/talk';
import { promote } from '#standin/server/game/tasks';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

const NOT_ALLOWED = 3013;
const NO_FRIEND = 5005;
/**
 * Shared by the routes that name another player; some spread it to add fields of their own.
 */
const someone = { id: text };

/** What the player has written, unless it breaks the rules of the place. */
function read(encoded: string): string {
  const said = Buffer.from(encoded, 'base64').toString();
  // Blank text is tested after decoding, since encoded spaces are not empty and get past `text`.
  // The two words, for cheating tools and paid levelling, are refused anywhere in a message. What
  // passes is returned untrimmed.
  if (!said.trim() || /外挂|代练/.test(said)) throw new Refusal(NOT_ALLOWED);
  return said;
}

function listFriends(player: Player): object[] {
  // `lastChat` is undefined for a friend with whom nothing has been said yet.
  return friendsOf(player).map((friend) => ({ ...friend, lastChat: newestOf(player, friend.id)?.sendDate }));
}

function checkFriend(player: Player, id: string): void {
  if (!friendsOf(player).some((friend) => friend.id === id)) throw new Refusal(NO_FRIEND, { name: '' });
}

/**
 * In `maxTime` a friend without messages counts as an empty string, which sorts before any date,
 * so the last entry is the newest. Dates are compared as text. Without friends the answer has no
 * `friend` date.
 */
export const routes: Routes = {
  'chat.chatHandler.lastMsg': route({}, (player) => ({ msg: newestOf(player, channels.GLOBAL) })),
  'chat.chatHandler.getG': route({ page: whole }, (player, { page }) => ({
    msgs: pageOf(player, channels.GLOBAL, page),
  })),
  'chat.chatHandler.getC': route({ page: whole }, (player, { page }) => {
    // Membership is checked before anything is read from the clan's channel.
    requireClan(player);
    return { msgs: pageOf(player, channels.CLAN, page) };
  }),
  'chat.chatHandler.getS': route({ page: whole }, (player, { page }) => ({
    msgs: pageOf(player, channels.SYSTEM, page),
  })),
  'chat.chatHandler.getF': route({ ...someone, page: whole }, (player, { id, page }) => ({
    msgs: pageOf(player, id, page),
  })),
  'chat.chatHandler.maxTime': route({}, (player) => ({
    system: newestOf(player, channels.SYSTEM)?.sendDate,
    friend: friendsOf(player)
      .map(({ id }) => newestOf(player, id)?.sendDate ?? '')
      .sort()
      .at(-1),
  })),

  'chat.chatHandler.toG': route({ msg: text }, (player, { msg }, server) => {
    // `read` runs before `speak`, so a refused message is never stored. The second argument is the
    // place of the talk and the third its channel; here both are the same.
    const said = speak(player, channels.GLOBAL, channels.GLOBAL, read(msg));
    server.push(player, 'onChat', said);
    return { msg: said, time: said.sendDate };
  }),
  'chat.chatHandler.toC': route({ msg: text }, (player, { msg }, server) => {
    // Someone without a clan is turned away before the text is even looked at.
    requireClan(player);
    const said = speak(player, channels.CLAN, channels.CLAN, read(msg));
    server.push(player, 'onChat', said);
    return { msg: said };
  }),
  'chat.chatHandler.toF': route({ ...someone, msg: text }, (player, { id, msg }) => {
    // Only friends can be written to. Unlike the channels, the message isn't pushed here; the
    // sender gets it in the answer.
    checkFriend(player, id);
    return { msg: speak(player, id, channels.FRIEND, read(msg)) };
  }),
  'chat.chatHandler.done': route({ id: whole }, (player, { id }) => {
    // The request carries this id as a number, while `finish` is given a string.
    finish(player, String(id));
    return {};
  }),

  'char.charHandler.assignConfirm': route({ ...someone, char: text }, (player, { id, char }, server) => {
    acceptPartner(player, id, char, server);
    return {};
  }),

  // ---- Friends and blocked players
  'social.socialHandler.ids': route({}, (player) => ({ blacklist: blockedIds(player) })),
  'social.socialHandler.getFriendlist': route({}, (player) => ({ list: listFriends(player) })),
  'social.socialHandler.getBlacklist': route({}, (player) => ({ list: blockedBy(player) })),
  'social.socialHandler.friendApply': route(someone, (player, { id }) => {
    // The request has to exist before the other side considers it.
    askForFriendship(player, id);
    considerFriendship(player, id);
    return {};
  }),
  'social.socialHandler.friendConfirm': route(someone, (player, { id }, server) => {
    acceptFriend(player, id);
    // The task moves on only after the friendship has been accepted without a refusal.
    promote(player, TaskType.FRIENDVAL, server);
    return {};
  }),
  'social.socialHandler.unFriend': route(someone, (player, { id }) => {
    // The name comes from `unfriend` itself, as the list read afterwards is the one without this
    // friend.
    const { name } = unfriend(player, id);
    return { name, list: listFriends(player) };
  }),
  'social.socialHandler.black': route(someone, (player, { id }) => {
    block(player, id);
    return { list: blockedBy(player) };
  }),
  'social.socialHandler.unBlack': route(someone, (player, { id }) => {
    unblock(player, id);
    return { list: blockedBy(player) };
  }),
};
