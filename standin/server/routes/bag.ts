import type { Player } from '#standin/server/Player';
import type { Routes } from '#standin/server/routes';

interface Item {
  id: string;
  itemId: string;
  val: number;
  /** Its tab in the bag, which is also its kind. */
  bag: string;
  quality: number;
  items?: object[];
}

interface Effect {
  effectType: string;
  activeItemId: string;
  activeItemName: string;
  quality: number;
  endsAt: number;
}

const PRICE = 40;
const PILL_MS = 3_600_000;
const herbs = [
  { itemId: '705101', val: 3 },
  { itemId: '705102', val: 2 },
];

const bags = new WeakMap<Player, Item[]>();
const effects = new WeakMap<Player, Effect>();
/** What each use of a pill has led to: the same request again doesn't use another one. */
const uses = new Map<string, object>();

function bagOf(player: Player): Item[] {
  const bag = bags.get(player) ?? [
    { id: 'bag-1', itemId: '703001', val: 5, bag: 'item', quality: 1 },
    { id: 'bag-2', itemId: '705101', val: 12, bag: 'material', quality: 1 },
    { id: 'bag-3', itemId: '705102', val: 8, bag: 'material', quality: 2 },
    { id: 'bag-4', itemId: '708001', val: 3, bag: 'pill', quality: 1 },
    { id: 'bag-5', itemId: '708002', val: 1, bag: 'pill', quality: 2 },
    { id: 'bag-6', itemId: '706001', val: 1, bag: 'recipe', quality: 2, items: herbs },
  ];
  bags.set(player, bag);
  return bag;
}

function take(player: Player, item: Item, val: number): void {
  item.val -= val;
  bags.set(
    player,
    bagOf(player).filter((one) => one.val > 0),
  );
}

function describe({ endsAt, ...effect }: Effect): object {
  return { ...effect, remainingOnlineSeconds: Math.ceil((endsAt - Date.now()) / 1000) };
}

function takePill(player: Player, itemId: string, quantity: number): object {
  const pill = bagOf(player).find((one) => one.itemId === itemId && one.bag === 'pill');
  if (!pill || quantity > pill.val || quantity < 1) return { error: true, code: 500 };
  const active = effects.get(player);
  const isActive = active && active.endsAt > Date.now();
  if (isActive && active.activeItemId !== itemId) {
    return { error: true, code: 500, reason: 'PILL_EFFECT_CONFLICT', ...describe(active) };
  }
  take(player, pill, quantity);
  const effect = {
    effectType: 'cultivation',
    activeItemId: itemId,
    activeItemName: '筑基丹',
    quality: pill.quality,
    endsAt: (isActive ? active.endsAt : Date.now()) + quantity * PILL_MS,
  };
  effects.set(player, effect);
  return { ...describe(effect), bagRemaining: pill.val };
}

export const routes: Routes = {
  'bag.bagHandler.getPlayerBagItems': (player) => ({
    items: bagOf(player).map((item) => ({
      ...item,
      type: item.bag === 'material' ? 'herb' : item.bag,
      overlap: item.bag !== 'recipe',
    })),
  }),
  'bag.bagHandler.reqSell': (player, { id }) => {
    const item = bagOf(player).find((one) => one.id === id);
    return item ? { price: item.bag === 'recipe' ? 0 : PRICE, coin: 0, val: item.val } : { error: true, code: 500 };
  },
  'bag.bagHandler.sell': (player, { id, val }) => {
    const item = bagOf(player).find((one) => one.id === id);
    if (!item || val > item.val || val < 1) return { error: true, code: 500 };
    take(player, item, val);
    player.player.gold += val * PRICE;
    return { val, price: PRICE, coin: 0, gold: player.player.gold };
  },
  'bag.bagHandler.usePill': (player, { itemId, quantity, requestId }) => {
    const key = `${player.id} ${requestId}`;
    const result = uses.get(key) ?? takePill(player, itemId, quantity);
    uses.set(key, result);
    return result;
  },
  'bag.bagHandler.alchemyInfo': (player, { recipeId }) => {
    const recipe = bagOf(player).find((one) => one.itemId === recipeId);
    const { sense } = player.player;
    return recipe ? { recipe: { items: herbs }, senseMax: sense, senseCurrent: sense } : { error: true, code: 500 };
  },
};
