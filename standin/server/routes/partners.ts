/*
 * Handles requests about partners: listing, fielding and levelling them, lending them to friends,
 * inheritance and the profile. Changes to the team run through two wrappers, which perform the
 * action and then describe the roster with the paging that came with the request, so the client's
 * list stays on its page. Inheritance has no paging and answers with a list sorted by quality
 * instead. Levelling also promotes the STRENGTHPARTNER task, after the levels have been raised.
 */
import { TaskType } from '#consts/TaskType';
import { updatesOf } from '#standin/server/game/badges';
import { inherit, inheritAll, offerAll, offerFor } from '#standin/server/game/inheritance';
import { giveBack, offerToFriend, takeBack } from '#standin/server/game/lending';
import { describeRoster, fight, fightBest, levelUp, levelUpAll, rest } from '#standin/server/game/partners';
import { findPartner, withdraw } from '#standin/server/game/stations';
import { promote } from '#standin/server/game/tasks';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { anyText, oneOf, optional, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';
import type { StandInServer } from '#standin/server/StandInServer';

const NOT_FOUND = 29008;

/**
 * All four are optional, so a request without them passes. `sortBy` and `order` accept only the
 * values listed here.
 */
const paging = {
  page: optional(whole),
  pageSize: optional(whole),
  sortBy: optional(oneOf('quality', 'total', 'hp', 'atk', 'def', 'fortune', 'wisdom', 'agility')),
  order: optional(oneOf('DESC', 'ASC')),
};
/**
 * Spread into routes that need more fields than the partner's id.
 */
const someone = { id: text };

/** Does something with a partner, or with all of them; the answer shows the list as it is then. */
const change = (act: (player: Player, id: string, server: StandInServer) => unknown) =>
  route({ ...someone, ...paging }, (player, { id, ...page }, server) => ({
    ...(act(player, id, server) as object),
    ...describeRoster(player, page),
  }));
/**
 * Works like the wrapper above, without an id. The action's spread is evaluated before
 * describeRoster, so the list shows its effect; where both have a key, the roster's wins.
 */
const changeAll = (act: (player: Player, server: StandInServer) => unknown) =>
  route(paging, (player, page, server) => ({ ...(act(player, server) as object), ...describeRoster(player, page) }));

/**
 * Must be called after the inheritance has been carried out, as it reads the roster and the gold
 * as they are at that moment. In both routes the earlier spread sees to that.
 */
const describeHeirs = (player: Player) => ({
  ...describeRoster(player, { sortBy: 'quality' }),
  gold: player.player.gold,
});

export const routes: Routes = {
  'char.charHandler.getNotLeaderByPage': route(paging, describeRoster),
  'char.charHandler.getChar4Svr': route(someone, (player, { id }) => ({
    char: findPartner(player, id),
    isUpgrade: 0,
  })),
  'char.charHandler.fight': change(fight),
  'char.charHandler.unfight': change(rest),
  'char.charHandler.autoFight': changeAll(fightBest),
  'char.charHandler.withdraw': change((player, id) => withdraw(player, String(findPartner(player, id).city), id)),
  'char.charHandler.lvUp': change((player, id, server) => {
    // Levelling goes first: if it throws, the task isn't promoted. The character is wrapped in
    // `char`, since the wrapper spreads the result into the answer.
    const char = levelUp(player, id);
    promote(player, TaskType.STRENGTHPARTNER, server);
    return { char };
  }),
  'char.charHandler.autoLvUp': changeAll((player, server) => {
    // The task moves on by the number of entries in the list: three entries count as 3, an empty
    // list as 0.
    const upgrade = levelUpAll(player);
    promote(player, TaskType.STRENGTHPARTNER, server, upgrade.length);
    return { upgrade };
  }),

  // ---- Lending
  'char.charHandler.assignApply': route({ char: text, friend: text }, (player, { char, friend }, server) => {
    // The offer's own result isn't sent; an empty object tells the client that it went through.
    offerToFriend(player, char, friend, server);
    return {};
  }),
  'char.charHandler.returnExternalPartner': route(someone, (player, { id }) => {
    giveBack(player, id);
    return {};
  }),
  'char.charHandler.chkAssign': route({}, (player) => ({ returned: takeBack(player) })),

  // ---- Inheritance
  'char.charHandler.inheritInfo': route({ ...someone, charId: text, quality: whole }, (player, { id }) => ({
    chars: offerFor(player, id),
  })),
  'char.charHandler.inherit': route({ ...someone, charIds: text }, (player, { id, charIds }) => ({
    ...inherit(player, id, charIds.split(',')),
    ...describeHeirs(player),
  })),
  'char.charHandler.inheritAllInfo': route({ quality: whole }, (player, { quality }) => offerAll(player, quality)),
  'char.charHandler.inheritAll': route({ quality: whole }, (player, { quality }) => ({
    ...inheritAll(player, quality),
    ...describeHeirs(player),
  })),

  // ---- The profile
  'char.charHandler.checkUpdate': route({}, updatesOf),
  'player.playerHandler.updateProfile': route(
    { name: optional(text), head: optional(anyText) },
    ({ player }, { name = player.name, head = player.head }) => Object.assign(player, { name, head }),
  ),
  'char.charHandler.getAmuletDesp': route({ id: optional(text) }, ({ formation: { amulet } }) => {
    // Without an amulet in the formation the request is refused. The optional `id` isn't looked
    // at: the answer is the amulet of the formation.
    if (!amulet) throw new Refusal(NOT_FOUND);
    return { amulet };
  }),
};
