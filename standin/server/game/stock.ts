import { PropId } from '#consts/PropId';
import { thousands } from '#rules/thousands';
import { putIntoBag } from '#standin/server/game/bag';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { diamondPacks, goldPacks } from '#tools/tables/items';

/** An amount of an item, as rewards and costs have it. */
export interface Amount {
  itemId: string;
  val: number;
  quality?: number;
}

const gold = goldPacks();
const diamonds = diamondPacks();

type Shelf = (player: Player) => Record<string, unknown>;

const purse: Shelf = ({ player }) => player;
const store: Shelf = ({ resources }) => resources;

/** Where the player's record counts what doesn't lie in the bag. */
const PLACES: Record<string, [shelf: Shelf, name: string]> = {
  [PropId.GOLD]: [purse, 'gold'],
  [PropId.DIAMOND]: [purse, 'diamond'],
  [PropId.SPEEDUP]: [store, 'speedUp'],
  [PropId.LOTTERY]: [store, 'lottery'],
  [PropId.CREW]: [store, 'crew'],
  [PropId.TRUMPET]: [store, 'trumpet'],
  [PropId.WOOD]: [store, 'wood'],
  [PropId.FOOD]: [store, 'food'],
  [PropId.MITHRIL]: [store, 'mithril'],
  [PropId.SHIELD]: [({ news }) => news, 'shield'],
};

export function ownedOf(player: Player, itemId: string): number {
  if (!PLACES[itemId]) return 0;
  const [shelf, name] = PLACES[itemId];
  return Number(shelf(player)[name] ?? 0);
}

/** What is in a pack of money or of building material; any other item as it is. */
function unpack(reward: Amount): Amount {
  const { itemId, val } = reward;
  if (thousands[itemId]) return { itemId: thousands[itemId], val: 1000 * val };
  if (gold[itemId]) return { itemId: PropId.GOLD, val: gold[itemId].val * val };
  if (diamonds[itemId]) return { itemId: PropId.DIAMOND, val: diamonds[itemId].val * val };
  return reward;
}

/** Adds the rewards and gives them back, as an answer lists them. */
export function give(player: Player, ...rewards: Amount[]): Amount[] {
  for (const reward of rewards.map(unpack)) {
    if (!PLACES[reward.itemId]) {
      putIntoBag(player, reward.itemId, reward.val, reward.quality);
      continue;
    }
    const [shelf, name] = PLACES[reward.itemId];
    shelf(player)[name] = ownedOf(player, reward.itemId) + reward.val;
  }
  return rewards;
}

/** Takes all the costs, or refuses with the code and takes none. */
export function pay(player: Player, costs: Amount[], otherwise: number): void {
  if (costs.some(({ itemId, val }) => ownedOf(player, itemId) < val)) throw new Refusal(otherwise);
  give(player, ...costs.map(({ itemId, val }) => ({ itemId, val: -val })));
}
