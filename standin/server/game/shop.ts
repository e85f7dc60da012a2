/*
 * Sells goods and packs, and counts what each player has bought so that limits hold. An order runs
 * through the checks, then the payment, then the log, and last the handing over; a Refusal on the
 * way leaves the player as he was. The log starts anew each day, apart from the part for packs
 * that can be bought once. Lists show the same counts that buy checks.
 */
import { CoinType } from '#consts/CoinType';
import { EntityType } from '#consts/EntityType';
import { PropId } from '#consts/PropId';
import { today } from '#standin/server/clock';
import { bagOf } from '#standin/server/game/bag';
import { type Good, type Pack, packs, shelves } from '#standin/server/game/shelves';
import { type Amount, give, ownedOf } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';
import { herbsOf } from '#tools/tables/alchemy';

const ONCE = 8001;
const NO_SUCH_GOOD = 8002;
const NO_GOLD = 8003;
const NO_DIAMONDS = 8004;
const TOO_MANY = 8016;
const NO_PAYMENTS = 8017;
const NOTHING = 8027;

/** Purchases by item; those with a limit a day are forgotten at midnight. */
const purchasesOf = stateOf(() => ({ day: 0, daily: new Map<string, number>(), ever: new Map<string, number>() }));

/**
 * The first call of a new day swaps in an empty daily map, so a map that was fetched earlier must
 * not be kept across midnight.
 */
function logOf(player: Player, good: Good | Pack): Map<string, number> {
  const purchases = purchasesOf(player);
  if (purchases.day !== today()) Object.assign(purchases, { day: today(), daily: new Map() });
  return 'once' in good ? purchases.ever : purchases.daily;
}

const bought = (player: Player, good: Good) => logOf(player, good).get(good.itemId) ?? 0;
/**
 * A recipe counts as known while it lies in the bag.
 */
const hasRecipe = (player: Player, { itemId }: Good) => bagOf(player).some((item) => item.itemId === itemId);

export function shelfOf(player: Player, type: string): object[] {
  return (shelves[type] ?? []).map((good) => ({
    ...good,
    purchase: bought(player, good),
    ...(type === EntityType.RECIPE && { has: hasRecipe(player, good) ? 1 : 0, items: herbsOf(good.itemId) }),
  }));
}

export function packsOf(player: Player): object[] {
  return packs.map((pack) => ({ ...pack, purchase: bought(player, pack) }));
}

interface Order {
  type: string;
  itemId: string;
  count: number;
}

/** Pays and hands over, or refuses with the balance that isn't enough. */
export function buy(player: Player, { type, itemId, count }: Order, takesMoney: boolean): object {
  // Gift packs have a list of their own. A type without a shelf finds nothing and ends in the same
  // refusal as an unknown item.
  const good = (type === EntityType.GIFT ? packs : (shelves[type] ?? [])).find((one) => one.itemId === itemId);
  if (!good) throw new Refusal(NO_SUCH_GOOD);
  if (count < 1) throw new Refusal(NOTHING);
  // One copy of a recipe is enough, so an order for two is refused even when he has none.
  if (type === EntityType.RECIPE && (hasRecipe(player, good) || count > 1)) throw new Refusal(ONCE);
  // A limit of -1 skips this. With a limit of 5 and 4 bought, one more passes, but two would make
  // 6 and are refused.
  if (good.limit >= 0 && bought(player, good) + count > good.limit) throw new Refusal(TOO_MANY);
  const cost = good.price * count;
  // Can still refuse, so it stands before the log and the goods.
  charge(player, good.coin, cost, takesMoney);
  logOf(player, good).set(itemId, bought(player, good) + count);
  const gift = 'gift' in good ? (good as Pack).gift : undefined;
  give(player, ...(gift ?? [{ itemId, val: count }]));
  // Read after paying and giving, so the client gets the new balance.
  const { gold, diamond } = player.player;
  return { gold, diamond, type: good.coin, cost, ...(gift && { gift }) };
}

/** Takes the amount, or refuses with what there is. */
export function charge(player: Player, coin: CoinType, cost: number, takesMoney = true): void {
  // Real money isn't part of the player's stock: nothing is deducted, and only the switch decides.
  if (coin === CoinType.CURRENCY) {
    if (!takesMoney) throw new Refusal(NO_PAYMENTS);
    return;
  }
  const [itemId, name, refusal] =
    coin === CoinType.GOLD
      ? ([PropId.GOLD, 'gold', NO_GOLD] as const)
      : ([PropId.DIAMOND, 'diamond', NO_DIAMONDS] as const);
  const owned = ownedOf(player, itemId);
  if (owned < cost) throw new Refusal(refusal, { [name]: owned });
  // Paying is giving a negative amount; the check above keeps the balance from falling below 0.
  give(player, { itemId, val: -cost } satisfies Amount);
}

/** How many of an item the player has, wherever it is kept. */
export function countOf(player: Player, itemId: string): number {
  const inBag = bagOf(player).filter((item) => item.itemId === itemId);
  // Stacks of the same item are added up. A sum of 0 means that the bag has none, and then the
  // player's other stock is asked.
  return inBag.reduce((sum, { val }) => sum + val, 0) || ownedOf(player, itemId);
}
