/*
 * Keeps a clan's stock of goods that members have put up and others take for contribution. Goods
 * enter as consignments, are shown grouped by item and quality, and leave by a sale or by going
 * back to their owner. Owners are paid when units are sold, not when they are put up. The version
 * rises with changes to the stock, so that refund and grant can refuse a request based on an older
 * view.
 */
import { clock } from '#standin/server/clock';
import {
  balanceOf,
  type Clan,
  changeBalance,
  describePerson,
  HOUR_MS,
  requireClan,
  requireOfficer,
} from '#standin/server/game/clan/clans';
import { record } from '#standin/server/game/clan/events';
import {
  type Good,
  giveGood,
  goodsOf,
  isSame,
  ownedOf,
  pillOf,
  priceOf,
  takeGood,
} from '#standin/server/game/clan/goods';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const [NO_TARGET, CHANGED, NOT_THERE, TOO_DEAR, OWN_CHANGED, FULL] = [39015, 39034, 39035, 39036, 39037, 39045];
/**
 * Counts consignments, not units: thirty herbs put up at once fill one slot.
 */
const CAPACITY = 20;
const TERM_HOURS = 72;

/** Somebody's goods that wait for a buyer. */
interface Consignment extends Good {
  owner: string;
  quantity: number;
  /**
   * Time of putting up, from which the term runs.
   */
  at: number;
}

interface Warehouse {
  consignments: Consignment[];
  /** Changes with the stock. */
  version: number;
}

/**
 * Members whose id starts with 'rival-' own the first stock, dealt out in turn: with two of them,
 * the third entry belongs to the first again and is two hours old. Without such members the stock
 * starts empty.
 */
export const warehouseOf = stateOf((clan: Clan): Warehouse => {
  const owners = clan.members.map(({ id }) => id).filter((id) => id.startsWith('rival-'));
  const ready: [type: string, itemId: string, quality: number, quantity: number][] = [
    ['herb', '705101', 3, 12],
    ['herb', '705105', 2, 30],
    ['herb', '705113', 4, 3],
    ['herb', '705120', 3, 8],
    ['pill', pillOf(0, 3), 3, 4],
    ['pill', pillOf(3, 4), 4, 2],
  ];
  const consignments = owners.length
    ? ready.map(([type, itemId, quality, quantity], index) => ({
        ...{ type, itemId, quality, quantity },
        owner: owners[index % owners.length],
        at: clock.now() - index * HOUR_MS,
      }))
    : [];
  return { consignments, version: 1 };
});

/** The others leave some room to the player. */
export const isCrowded = (clan: Clan): boolean => warehouseOf(clan).consignments.length >= CAPACITY / 2;

/**
 * Appends without merging, so each consignment keeps its own owner and term. The room isn't
 * checked here; tribute does that before it takes the goods.
 */
export function consign(clan: Clan, owner: string, good: Good, quantity: number): void {
  const warehouse = warehouseOf(clan);
  warehouse.consignments.push({ ...good, owner, quantity, at: clock.now() });
  warehouse.version++;
}

/** What nobody has bought in time goes back. */
function sendBack(player: Player, clan: Clan, isDue: (one: Consignment) => boolean): void {
  const warehouse = warehouseOf(clan);
  // The filter makes a new array, so the stock can be replaced inside the loop without disturbing
  // it.
  for (const one of warehouse.consignments.filter(isDue)) {
    // Only the player gets goods into his hands; for other owners the return is just recorded.
    if (one.owner === player.id) giveGood(player, one, one.quantity);
    record(clan, one.owner, 'WarehouseReturn', paramsOf(one, one.quantity));
    warehouse.consignments = warehouse.consignments.filter((other) => other !== one);
    warehouse.version++;
  }
}

const paramsOf = ({ type, itemId, quality }: Good, quantity: number) => ({ itemType: type, itemId, quality, quantity });

/** The stock by item and quality. */
function shelves(player: Player, clan: Clan): Consignment[][] {
  const term = clock.now() - TERM_HOURS * HOUR_MS;
  // Overdue goods have to go before the grouping, or they would still be offered. One that is
  // exactly 72 hours old stays.
  sendBack(player, clan, ({ at }) => at < term);
  // A Map keeps the order of insertion, so the consignments in a group stay in the order of the
  // stock, which sell relies on.
  const groups = new Map<string, Consignment[]>();
  for (const one of warehouseOf(clan).consignments) {
    const key = `${one.itemId} ${one.quality}`;
    groups.set(key, [...(groups.get(key) ?? []), one]);
  }
  return [...groups.values()];
}

const sum = (consignments: Consignment[]): number => consignments.reduce((total, { quantity }) => total + quantity, 0);

const slotsOf = (clan: Clan) => ({ slotsUsed: warehouseOf(clan).consignments.length, slotCapacity: CAPACITY });

export function listStock(player: Player): object {
  const { clan, self } = requireClan(player);
  const items = shelves(player, clan).map((shelf) => {
    const [{ type, itemId, quality }] = shelf;
    // The first consignment can stand for the shelf, as all share item and quality. The player's
    // own units count in the quantity but not in the redeemable one. The version belongs to the
    // whole warehouse, so a change to another item alters it too.
    return {
      ...{ type, itemId, quality },
      stockId: `${itemId}-${quality}`,
      rowVersion: warehouseOf(clan).version,
      quantity: sum(shelf),
      redeemableQuantity: sum(shelf.filter(({ owner }) => owner !== player.id)),
      unitPrice: priceOf(shelf[0]),
      ownedQuantity: ownedOf(player, shelf[0]),
    };
  });
  return { items, contributionBalance: balanceOf(clan, self), ...slotsOf(clan) };
}

/** Takes units from the shelf, the oldest first, and pays who has put them there. */
function sell(player: Player, clan: Clan, shelf: Consignment[], quantity: number, buyer: string): void {
  const warehouse = warehouseOf(clan);
  // Five units from consignments of 3 and 4 take 3 and then 2, leaving 0 and 2. Callers make sure
  // beforehand that the shelf holds enough.
  let left = quantity;
  for (const one of shelf) {
    const sold = Math.min(left, one.quantity);
    if (!sold) continue;
    left -= sold;
    // Changes the consignment itself, so a caller can sum its shelf afterwards to learn what is
    // left.
    one.quantity -= sold;
    // Pays the owner only; charging the buyer is up to the caller, as redeem does.
    changeBalance(clan, one.owner, sold * priceOf(one));
    const { playerName } = describePerson(player, one.owner);
    const contribution = sold * priceOf(one);
    record(clan, buyer, 'WarehouseSale', { ...paramsOf(one, sold), contribution, targetName: playerName });
  }
  // Emptied consignments are dropped here and free their slots, but they remain in the array the
  // caller has passed.
  warehouse.consignments = warehouse.consignments.filter((one) => one.quantity > 0);
  warehouse.version++;
}

export function redeem(player: Player, itemId: string, quality: number, quantity: number): object {
  const { clan, self } = requireClan(player);
  // Nobody redeems his own goods: a shelf that holds nothing else counts as not there.
  const shelf = shelves(player, clan)
    .find(([one]) => isSame(one, { itemId, quality }))
    ?.filter(({ owner }) => owner !== player.id);
  if (!shelf?.length) throw new Refusal(NOT_THERE);
  if (sum(shelf) < quantity) throw new Refusal(CHANGED);
  const price = priceOf(shelf[0]) * quantity;
  if (balanceOf(clan, self) < price) throw new Refusal(TOO_DEAR);
  // All refusals lie above, so from here on the payment, the sale and the handing over go
  // together.
  changeBalance(clan, player.id, -price);
  sell(player, clan, shelf, quantity, player.id);
  giveGood(player, { itemId, quality }, quantity);
  return {
    ...{ itemId, quality, quantity },
    contributionBalance: balanceOf(clan, self),
    remainingStockQuantity: sum(warehouseOf(clan).consignments.filter((one) => isSame(one, { itemId, quality }))),
    playerItemQuantity: ownedOf(player, { itemId, quality }),
    ...slotsOf(clan),
  };
}

/** A member buys what the player or somebody else has put up, if there is something. */
export function buyAsMember(player: Player, clan: Clan, buyer: string): void {
  const shelf = shelves(player, clan).find(([{ owner }]) => owner !== buyer);
  // Takes two units, or one if the shelf has no more.
  if (shelf) sell(player, clan, shelf, Math.min(2, sum(shelf)), buyer);
}

// ---- Tribute

export function listCandidates(player: Player): object {
  const { clan, self } = requireClan(player);
  const items = goodsOf(player).map((good) => ({ ...good, unitPrice: priceOf(good) }));
  return { items, contributionBalance: balanceOf(clan, self), ...slotsOf(clan) };
}

export function tribute(player: Player, playerItemId: string, quantity: number): object {
  const { clan, self } = requireClan(player);
  const good = goodsOf(player).find((one) => one.playerItemId === playerItemId);
  if (!good) throw new Refusal(NOT_THERE);
  if (good.quantity < quantity) throw new Refusal(OWN_CHANGED);
  // Checked before the goods leave the player, who would otherwise lose them to a full warehouse.
  if (warehouseOf(clan).consignments.length >= CAPACITY) throw new Refusal(FULL);
  // Picks just these fields, so that the player's item id doesn't end up in the consignment.
  const { type, itemId, quality } = good;
  takeGood(player, playerItemId, quantity);
  consign(clan, player.id, { type, itemId, quality }, quantity);
  // Only a forecast: the balance grows when units are sold, and not at all for those that go back.
  const expectedContribution = quantity * priceOf(good);
  record(clan, player.id, 'WarehouseListed', { ...paramsOf(good, quantity), expectedContribution });
  return {
    ...{ playerItemId, type, itemId, quantity, expectedContribution },
    playerItemQuantity: good.quantity - quantity,
    contributionBalance: balanceOf(clan, self),
    ...slotsOf(clan),
  };
}

// ---- What the officers do with the stock

export function listRefunds(player: Player): object {
  const { clan } = requireOfficer(player);
  const items = shelves(player, clan).map((shelf) => {
    const [{ type, itemId, quality }] = shelf;
    // The Set names an owner once, even if he has several consignments on the shelf.
    const owners = [...new Set(shelf.map(({ owner }) => owner))].map((id) => describePerson(player, id));
    return {
      ...{ type, itemId, quality, quantity: sum(shelf) },
      snapshotVersion: String(warehouseOf(clan).version),
      owners: owners.map(({ playerName }) => ({ playerName })),
    };
  });
  return { items };
}

export function refund(player: Player, itemId: string, quality: number, snapshotVersion: string): void {
  const { clan } = requireOfficer(player);
  const { consignments, version } = warehouseOf(clan);
  // Goods that are gone are reported as such, even if the version is outdated as well.
  if (!consignments.some((one) => isSame(one, { itemId, quality }))) throw new Refusal(NOT_THERE);
  if (snapshotVersion !== String(version)) throw new Refusal(CHANGED);
  // Sends back all consignments of this item and quality, however long they have been there.
  sendBack(player, clan, (one) => isSame(one, { itemId, quality }));
}

/** Gives a member some of the stock. */
export function grant(player: Player, stockId: string, target: string, quantity: number, version: number): object {
  const { clan } = requireOfficer(player);
  const warehouse = warehouseOf(clan);
  if (!clan.members.some(({ id }) => id === target)) throw new Refusal(NO_TARGET);
  // The id has the form that listStock gives out, item and quality joined by a hyphen.
  const shelf = warehouse.consignments.filter((one) => `${one.itemId}-${one.quality}` === stockId);
  if (!shelf.length) throw new Refusal(NOT_THERE);
  // The version catches any change since the officer's view; the sum catches a request for more
  // than there is.
  if (version !== warehouse.version || sum(shelf) < quantity) throw new Refusal(CHANGED);
  sell(player, clan, shelf, quantity, target);
  // The shelf still holds its first consignment, even if the sale has emptied it.
  if (target === player.id) giveGood(player, shelf[0], quantity);
  return { stockId, remainingQuantity: sum(shelf), rowVersion: warehouse.version };
}
