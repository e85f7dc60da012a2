/*
 * Keeps four lists of ids for a player: friends, blocked, applicants and those he has asked. A
 * request goes through the checks first and then moves the id between the lists. The getters turn
 * ids into records for display by looking each one up with `findRival`, so names and levels aren't
 * stored here. Asking only notes the wish; an id joins the friends through `befriend`, which
 * `acceptFriend` calls once its checks have passed.
 */
import type { CharRecord } from '#model/CharRecord';
import { findRival, type Rival } from '#standin/server/game/rivals';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const MOST_FRIENDS = 30;
const refusals = {
  FRIEND_ALREADY: 5001,
  ASKED_ALREADY: 5004,
  NO_APPLICATION: 5005,
  TOO_MANY: 5028,
  BLOCKED_ALREADY: 6001,
  NOT_BLOCKED: 6002,
};

export interface Friend {
  id: string;
  name: string;
  /** Of the picture. */
  head: CharRecord['itemId'];
  lv: number;
  online: 0 | 1;
}

/** Whom the player knows, by id. Some are friends from the start, and one has been blocked. */
const circleOf = stateOf(() => ({
  friends: ['rival-2', 'rival-5', 'rival-8', 'rival-11', 'rival-14', 'rival-17'],
  blocked: ['rival-20'],
  /** Who wants to be his friend, and whom he has asked. */
  applicants: ['rival-7', 'rival-10'],
  asked: [] as string[],
}));

export const friendsOf = (player: Player): Friend[] => circleOf(player).friends.map((id) => describe(player, id));
export const blockedBy = (player: Player): Friend[] => circleOf(player).blocked.map((id) => describe(player, id));
/**
 * This is the stored list, not a copy. One that is held sees what `block` pushes later, but not
 * what `unblock` or `befriend` does, since these put a new array in its place.
 */
export const blockedIds = (player: Player): string[] => circleOf(player).blocked;
export const isFriend = (player: Player, id: string) => circleOf(player).friends.includes(id);
export const isBlocked = (player: Player, id: string) => circleOf(player).blocked.includes(id);

/** Every third one is away. */
function describe(player: Player, id: string): Friend {
  const { name, lv, chars } = findRival(player, id);
  return { id, name, lv, head: chars[0].itemId, online: isAway(id) ? 0 : 1 };
}

/**
 * The friends from the start all leave 2 when divided by 3, as 17 does, so without the exception
 * for 14 all six would be online.
 */
export const isAway = (id: string) => Number(id.split('-')[1]) % 3 === 0 || id === 'rival-14';

export function askForFriendship(player: Player, id: string): Rival {
  const circle = circleOf(player);
  const rival = findRival(player, id);
  // A friend is refused here before the list of those asked is looked at.
  checkRoom(player, rival);
  if (circle.asked.includes(id)) throw new Refusal(refusals.ASKED_ALREADY);
  circle.asked.push(id);
  return rival;
}

/** The other one has agreed, or the player has agreed to his wish. */
export function befriend(player: Player, id: string): void {
  const circle = circleOf(player);
  circle.asked = without(circle.asked, id);
  circle.applicants = without(circle.applicants, id);
  circle.blocked = without(circle.blocked, id);
  // Taking the id out before adding it keeps it single, and puts it last. There is no check for
  // room here.
  circle.friends = [...without(circle.friends, id), id];
}

export function acceptFriend(player: Player, id: string): void {
  const rival = findRival(player, id);
  checkRoom(player, rival);
  if (!circleOf(player).applicants.includes(id)) throw new Refusal(refusals.NO_APPLICATION, { name: rival.name });
  befriend(player, id);
}

export function unfriend(player: Player, id: string): Rival {
  const rival = findRival(player, id);
  const circle = circleOf(player);
  circle.friends = without(circle.friends, id);
  return rival;
}

/** Nobody is a friend and blocked. */
export function block(player: Player, id: string): void {
  // This gives the name for the refusal and also ends the friendship.
  const { name } = unfriend(player, id);
  const circle = circleOf(player);
  if (circle.blocked.includes(id)) throw new Refusal(refusals.BLOCKED_ALREADY, { name });
  circle.blocked.push(id);
  circle.asked = without(circle.asked, id);
}

export function unblock(player: Player, id: string): void {
  const circle = circleOf(player);
  if (!circle.blocked.includes(id)) throw new Refusal(refusals.NOT_BLOCKED, { name: findRival(player, id).name });
  circle.blocked = without(circle.blocked, id);
}

function checkRoom(player: Player, { id, name }: Rival): void {
  const { friends } = circleOf(player);
  if (friends.includes(id)) throw new Refusal(refusals.FRIEND_ALREADY, { name });
  // With 29 friends there is room for one more, with 30 there is none.
  if (friends.length >= MOST_FRIENDS) throw new Refusal(refusals.TOO_MANY);
}

function without(ids: string[], id: string): string[] {
  return ids.filter((one) => one !== id);
}
