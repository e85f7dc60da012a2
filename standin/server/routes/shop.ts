/*
 * Sells the shop's goods and opens sealed items. Purchases go to `buy` along with a flag that is
 * false while the server's `noPayments` fault is on, so failed payments can be played through.
 * Unsealing takes its outcome by way of the server, then promotes the task for the kind of item
 * opened.
 */
import { EntityType } from '#consts/EntityType';
import { TaskType } from '#consts/TaskType';
import { kindOf, unsealKinds } from '#rules/unsealDraws';
import { buy, countOf, packsOf, shelfOf } from '#standin/server/game/shop';
import { promote } from '#standin/server/game/tasks';
import { unseal, unsealInfo, unsealOdds } from '#standin/server/game/unseal';
import { number, oneOf, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

/**
 * GIFT can be bought but not listed as a shelf, because packs have a route of their own.
 */
const { ITEM, PILL, RECIPE, GOLD, DIAMOND, GIFT } = EntityType;
/**
 * Keyed by what kindOf returns for an item, so a new kind needs an entry here.
 */
const TASKS = { partner: TaskType.SLOTPARTNER, skill: TaskType.SLOTSKILL, amulet: TaskType.SLOTAMULET };

export const routes: Routes = {
  'shop.shopHandler.getShopItems': route({ type: oneOf(ITEM, PILL, RECIPE, GOLD, DIAMOND) }, (player, { type }) => ({
    items: shelfOf(player, type),
  })),
  'shop.shopHandler.getGift': route({}, (player) => ({ gift: packsOf(player) })),
  // The age band is -1 until the shell has told it.
  'shop.shopHandler.buyShopItems': route(
    { type: oneOf(ITEM, PILL, RECIPE, GOLD, DIAMOND, GIFT), itemId: text, count: whole, age: number },
    (player, order, { faults }) => buy(player, order, !faults.noPayments),
  ),

  'bag.bagHandler.getPlayerItem': route({ itemId: text }, (player, { itemId }) => ({ val: countOf(player, itemId) })),
  'bag.bagHandler.unsealInfo': route({}, (player) => ({ info: unsealInfo(player) })),
  'bag.bagHandler.getSlotInfo': route({ type: oneOf(...unsealKinds) }, (player, { type }) => unsealOdds(player, type)),
  'bag.bagHandler.slot': route({ itemId: text }, (player, { itemId }, server) => {
    // Unsealing precedes the promotion, which counts the items that came out: ten items move the
    // task on by 10. A throw leaves the task alone.
    const answer = unseal(player, itemId, server.take('unseal'));
    promote(player, TASKS[kindOf(itemId)], server, answer.items.length);
    return answer;
  }),
};
