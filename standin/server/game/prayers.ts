/*
 * Lets a player draw gifts at the prayer building a limited number of times a day. The building
 * decides how many draws and tickets a day has, while the counters here tell how many are used.
 * pray asks prayersLeft for what is open, counts each draw, and hands over the sum of the gifts in
 * one go at the end.
 */
import '#standin/server/headless';

import { BuildingType } from '#consts/BuildingType';
import { PropId } from '#consts/PropId';
import { BuildingUtils } from '#rules/BuildingUtils';
import { toNumber } from '#rules/toNumber';
import { today } from '#standin/server/clock';
import { draw, spread } from '#standin/server/game/chance';
import { type Amount, give } from '#standin/server/game/stock';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const ALL_DRAWN = 21001;

type Gift = [share: number, itemId: string, val: number, quality: number];

/** What the gods give; amounts grow with the building's level. */
const GIFTS: Gift[] = [
  [24, PropId.GOLD, 300, 1],
  [16, PropId.FOOD, 200, 1],
  [16, PropId.WOOD, 200, 1],
  [10, PropId.MITHRIL, 60, 2],
  [14, PropId.LOTTERY, 3, 2],
  [8, PropId.SPEEDUP, 1, 3],
  [4, PropId.TRUMPET, 1, 3],
  [3, PropId.SHIELD, 1, 4],
  [3, PropId.DIAMOND, 20, 5],
  [2, PropId.GOLD, 5000, 6],
];
/** These don't come in larger numbers. */
const SINGLE: string[] = [PropId.SPEEDUP, PropId.TRUMPET, PropId.SHIELD];

const drawnToday = stateOf(() => ({ day: 0, draws: 0, tickets: 0 }));

/**
 * There is no timer at midnight: the first call on a new day sets the counters back. Read the
 * state through here, or yesterday's counts are still in it.
 */
function dayOf(player: Player) {
  const state = drawnToday(player);
  if (state.day !== today()) Object.assign(state, { day: today(), draws: 0, tickets: 0 });
  return state;
}

/** The fields of the prayer building that tell of the day's draws. */
export function prayersLeft(player: Player) {
  const building = player.building.find(({ type }) => type === BuildingType.SLOT);
  const { total, tickets } = BuildingUtils.getBuildingPrayerQuota(building);
  const day = dayOf(player);
  // Stays at 0 if the quota is ever smaller than the draws already made.
  const val = Math.max(0, total - day.draws);
  return {
    val,
    remain: val,
    dailyDrawLimit: total,
    dailyTicketLimit: tickets,
    dailyTicketsClaimed: Math.min(day.tickets, tickets),
  };
}

/** Draws once or all that is left. The first draws of a day bring a building ticket each. */
export function pray(player: Player, all: boolean): Amount[] {
  const { val, dailyTicketLimit } = prayersLeft(player);
  if (!val) throw new Refusal(ALL_DRAWN);
  const lv = toNumber(player.building.find(({ type }) => type === BuildingType.SLOT)?.lv, 1);
  const day = dayOf(player);
  const gifts = new Map<string, Amount>();
  // With five draws left and two tickets open, drawing all gives two tickets and then three random
  // gifts.
  for (let i = all ? val : 1; i > 0; i--) {
    day.draws++;
    const gift = day.tickets < dailyTicketLimit ? { itemId: PropId.CREW, val: 1, quality: 3 } : createGift(lv);
    if (gift.itemId === PropId.CREW) day.tickets++;
    // Gifts add up only when the quality matches too, so common gold and the rare large sum of it
    // stay two entries.
    const key = `${gift.itemId} ${gift.quality}`;
    gifts.set(key, { ...gift, val: gift.val + (gifts.get(key)?.val ?? 0) });
  }
  return give(player, ...gifts.values());
}

function createGift(lv: number): Amount {
  // The shares are weights that add up to 100, so each reads as a percentage; draw gives the place
  // of the chosen row.
  const [, itemId, val, quality] = GIFTS[draw(GIFTS.map(([share]) => share))];
  // Level 5 doubles an amount and level 10 triples it, before spread varies it: 300 gold become
  // 600 or 900. Rounding up keeps the amounts whole.
  return { itemId, val: SINGLE.includes(itemId) ? val : Math.ceil(val * spread(0.3) * (1 + lv / 5)), quality };
}
