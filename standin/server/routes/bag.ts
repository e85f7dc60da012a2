/*
 * Serves the bag: listing and selling items, swallowing pills and brewing them from recipes. Items
 * are looked up in the player's own bag, and an item that isn't there or a quantity that it can't
 * cover is refused before anything changes. Only the use of pills remembers its answers, by player
 * and request, so that a repeated request has no second effect.
 */
import { craft, previewOf } from '#standin/server/game/alchemy';
import { type BagItem, bagOf, isStackable, takeFromBag } from '#standin/server/game/bag';
import { homeOf } from '#standin/server/game/herbs';
import { runningEffects, swallow } from '#standin/server/game/pills';
import { resaleOf } from '#standin/server/game/shelves';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { anyText, optional, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';
import { herbsOf } from '#tools/tables/alchemy';

const NO_SUCH_ITEM = 7003;
const TOO_FEW = 7004;

/** What each use of a pill has led to: the same request again doesn't use another one. */
const uses = new Map<string, object>();

/**
 * The first match counts, and a missing item throws, so callers can go on without a check for
 * undefined.
 */
function find(player: Player, matches: (item: BagItem) => boolean): BagItem {
  const item = bagOf(player).find(matches);
  if (!item) throw new Refusal(NO_SUCH_ITEM);
  return item;
}

function takePill(player: Player, itemId: string, quantity: number): object {
  const pill = find(player, (item) => item.itemId === itemId && item.bag === 'pill');
  // `whole` lets 0 through, so the lower bound is checked here.
  if (quantity < 1 || quantity > pill.val) throw new Refusal(TOO_FEW);
  // The effect comes before the taking: if `swallow` throws, the pill isn't spent.
  const effect = swallow(player, pill, quantity);
  takeFromBag(player, pill, quantity);
  // `val` is read after the taking, from the same item, to show what is left.
  return { ...effect, bagRemaining: pill.val };
}

/**
 * The listing calls the bag "material" by the type "herb" and adds the herbs needed to recipes
 * only; spreading `false` adds nothing for the others.
 */
export const routes: Routes = {
  'bag.bagHandler.getPlayerBagItems': route({}, (player) => ({
    items: bagOf(player).map((item) => ({
      ...item,
      type: item.bag === 'material' ? 'herb' : item.bag,
      overlap: isStackable(item),
      ...(item.bag === 'recipe' && { items: herbsOf(item.itemId) }),
    })),
  })),
  'bag.bagHandler.reqSell': route({ id: text, itemId: text }, (player, { id }) => {
    // This only quotes a price; nothing is sold yet. The item is found by `id` alone, though the
    // request must name `itemId` as well.
    const { bag, itemId, val } = find(player, (item) => item.id === id);
    return { price: bag === 'recipe' ? 0 : resaleOf(itemId), coin: 0, val };
  }),
  'bag.bagHandler.sell': route({ id: text, itemId: text, val: whole }, (player, { id, val }) => {
    const item = find(player, (one) => one.id === id);
    if (val < 1 || val > item.val) throw new Refusal(TOO_FEW);
    takeFromBag(player, item, val);
    const price = resaleOf(item.itemId);
    // `price` is for one piece: 3 pieces at 20 add 60 gold, and the answer carries the new total.
    player.player.gold += val * price;
    return { val, price, coin: 0, gold: player.player.gold };
  }),
  'bag.bagHandler.usePill': route(
    { itemId: text, quantity: whole, requestId: text, exploreToken: anyText },
    (player, { itemId, quantity, requestId }) => {
      // The player's id is part of the key because all players share the map, and two of them may
      // send the same request id.
      const key = `${player.id} ${requestId}`;
      const result = uses.get(key) ?? takePill(player, itemId, quantity);
      // Reached only when the pill has worked. A refused use stores nothing, so the same request
      // may be tried again. A known id gets the old answer, even if it names another pill or
      // quantity now.
      uses.set(key, result);
      return result;
    },
  ),
  'bag.bagHandler.getPillEffects': route({ exploreToken: optional(anyText) }, (player) => ({
    effects: runningEffects(player),
  })),
  'city.cityHandler.getHerbExploreCity': route({ itemId: text }, (player, { itemId }) => ({
    error: false,
    city: homeOf(player, itemId),
  })),
  'bag.bagHandler.alchemyInfo': route({ recipeId: text }, (player, { recipeId }) => previewOf(player, recipeId)),
  'bag.bagHandler.alchemy': route(
    { recipeId: text, materialPlanToken: anyText },
    (player, { recipeId, materialPlanToken }, server) =>
      craft(player, recipeId, materialPlanToken, server.take('brew')),
  ),
};
