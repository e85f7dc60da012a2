import { type BagItem, bagOf, HERBS, takeFromBag } from '#standin/server/game/bag';
import { ownCities } from '#standin/server/game/cities';
import { runningEffects, swallow } from '#standin/server/game/pills';
import { resaleOf } from '#standin/server/game/shelves';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { anyText, optional, route, text, whole } from '#standin/server/route';
import type { Routes } from '#standin/server/routes';

const NO_SUCH_ITEM = 7003;
const TOO_FEW = 7004;
const NO_RECIPE = 38001;

/** What each use of a pill has led to: the same request again doesn't use another one. */
const uses = new Map<string, object>();

function find(player: Player, matches: (item: BagItem) => boolean, otherwise = NO_SUCH_ITEM): BagItem {
  const item = bagOf(player).find(matches);
  if (!item) throw new Refusal(otherwise);
  return item;
}

function takePill(player: Player, itemId: string, quantity: number): object {
  const pill = find(player, (item) => item.itemId === itemId && item.bag === 'pill');
  if (quantity < 1 || quantity > pill.val) throw new Refusal(TOO_FEW);
  const effect = swallow(player, pill, quantity);
  takeFromBag(player, pill, quantity);
  return { ...effect, bagRemaining: pill.val };
}

export const routes: Routes = {
  'bag.bagHandler.getPlayerBagItems': route({}, (player) => ({
    items: bagOf(player).map((item) => ({
      ...item,
      type: item.bag === 'material' ? 'herb' : item.bag,
      overlap: item.bag !== 'recipe',
    })),
  })),
  'bag.bagHandler.reqSell': route({ id: text, itemId: text }, (player, { id }) => {
    const { bag, itemId, val } = find(player, (item) => item.id === id);
    return { price: bag === 'recipe' ? 0 : resaleOf(itemId), coin: 0, val };
  }),
  'bag.bagHandler.sell': route({ id: text, itemId: text, val: whole }, (player, { id, val }) => {
    const item = find(player, (one) => one.id === id);
    if (val < 1 || val > item.val) throw new Refusal(TOO_FEW);
    takeFromBag(player, item, val);
    const price = resaleOf(item.itemId);
    player.player.gold += val * price;
    return { val, price, coin: 0, gold: player.player.gold };
  }),
  'bag.bagHandler.usePill': route(
    { itemId: text, quantity: whole, requestId: text, exploreToken: anyText },
    (player, { itemId, quantity, requestId }) => {
      const key = `${player.id} ${requestId}`;
      const result = uses.get(key) ?? takePill(player, itemId, quantity);
      uses.set(key, result);
      return result;
    },
  ),
  'bag.bagHandler.getPillEffects': route({ exploreToken: optional(anyText) }, (player) => ({
    effects: runningEffects(player),
  })),
  /** Every herb grows somewhere in the player's own cities. */
  'city.cityHandler.getHerbExploreCity': route({ itemId: text }, (player, { itemId }) => {
    const cities = ownCities(player);
    return { error: false, city: cities[Number(itemId) % cities.length].cityId };
  }),
  'bag.bagHandler.alchemyInfo': route({ recipeId: text }, (player, { recipeId }) => {
    find(player, (item) => item.itemId === recipeId, NO_RECIPE);
    const { sense } = player.player;
    return { recipe: { items: HERBS }, senseMax: sense, senseCurrent: sense };
  }),
};
