/*
 * Sells goods for the contribution a member has earned in his clan. Materials and pills are a
 * fixed list, while special offers are worked out from the number of the current period, so
 * nothing about them is stored. openShop sends a key and a version with each ware; buy finds the
 * ware by the same key and compares the version before it charges. The one thing remembered for
 * the player is when he last bought a special offer.
 */
import { EntityType } from '#consts/EntityType';
import { clock } from '#standin/server/clock';
import { balanceOf, changeBalance, HOUR_MS, requireClan } from '#standin/server/game/clan/clans';
import { record } from '#standin/server/game/clan/events';
import { type Good, giveGood, ownedOf, pillOf, priceOf } from '#standin/server/game/clan/goods';
import type { Player } from '#standin/server/Player';
import { Refusal } from '#standin/server/Refusal';
import { stateOf } from '#standin/server/stateOf';

const [TOO_DEAR, NOT_THERE, CHANGED, TOO_NEW, RESTS] = [39036, 39041, 39042, 39043, 39044];
const PERIOD_MS = 8 * HOUR_MS;
const TENURE_MS = 24 * HOUR_MS;
const REST_MS = 7 * 24 * HOUR_MS;

type Channel = 'material' | 'pill' | 'special';

interface Ware extends Good {
  channel: Channel;
  /** A special offer is a bundle. */
  bundle?: number;
  source?: string;
}

const { HERB, PILL } = EntityType;
const herb = (index: number, quality: number): Ware => ({
  ...{ channel: 'material', type: HERB, itemId: String(705100 + index), quality },
});
const pill = (kind: number, quality: number): Ware => ({
  ...{ channel: 'pill', type: PILL, itemId: pillOf(kind, quality), quality },
});

const usual: Ware[] = [
  ...[1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12].map((index) => herb(index, 1 + (index % 3))),
  ...[0, 1, 2, 3, 4, 5].map((kind) => pill(kind, 1 + (kind % 3))),
];

/** The offers of a period: one that is always there, and three that change. */
function offersOf(period: number): Ware[] {
  // Period 10 offers herb 705130 in quality 4 and 705131 in quality 3, plus pill kind 2. Keys
  // can't clash: the two herbs differ in quality, and the changing pill stays in kinds 0 to 7,
  // below the permanent 11.
  const special = { channel: 'special', bundle: 5 } as const;
  return [
    { ...pill(11, 4), ...special, bundle: 2, source: 'permanent' },
    { ...herb(20 + (period % 30), 4), ...special },
    { ...herb(21 + ((period * 7) % 30), 3), ...special, bundle: 10 },
    { ...pill(period % 8, 4), ...special, bundle: 3 },
  ];
}

/**
 * Minus infinity stands for "has not bought yet": adding the rest period leaves it in the past,
 * and isFinite keeps it out of the dates sent.
 */
const lastSpecial = stateOf(() => ({ at: Number.NEGATIVE_INFINITY }));
const periodNow = (): number => Math.floor(clock.now() / PERIOD_MS);
const keyOf = ({ channel, itemId, quality }: Ware): string => `${channel}-${itemId}-${quality}`;
/**
 * An offer that outlasts its period, like the permanent one, still gets a new version, so a
 * purchase from an old page is refused with CHANGED.
 */
const versionOf = ({ channel }: Ware): string => (channel === 'special' ? `p${periodNow()}` : 'v1');
/**
 * Rounds the single price before multiplying, so the total matches the unit price shown: a price
 * of 5 becomes 8, and a bundle of 3 costs 24, not 23.
 */
const costOf = (ware: Ware): number => Math.round(priceOf(ware) * 1.5) * (ware.bundle ?? 1);
const dateOf = (time: number): string => new Date(time).toISOString();

export function openShop(player: Player): object {
  const { clan, self } = requireClan(player);
  const describe = (ware: Ware, order: number) => ({
    ...{ productKey: keyOf(ware), channel: ware.channel, version: versionOf(ware), order, source: ware.source },
    ...{ type: ware.type, itemId: ware.itemId, quality: ware.quality, quantity: ware.bundle ?? 1 },
    ...{ unitPrice: Math.round(priceOf(ware) * 1.5), totalPrice: costOf(ware), ownedQuantity: ownedOf(player, ware) },
  });
  const { at } = lastSpecial(player);
  return {
    contributionBalance: balanceOf(clan, self),
    serverNow: dateOf(clock.now()),
    nextRefreshAt: dateOf((periodNow() + 1) * PERIOD_MS),
    joinedEligibleAt: dateOf(self.joinedAt + TENURE_MS),
    ...(Number.isFinite(at) && { nextEligibleAt: dateOf(at + REST_MS) }),
    specialStatus: 'ELIGIBLE',
    materialItems: usual.filter(({ channel }) => channel === 'material').map(describe),
    pillItems: usual.filter(({ channel }) => channel === 'pill').map(describe),
    specialItems: offersOf(periodNow()).map(describe),
  };
}

export function buy(player: Player, productKey: string, version: string, quantity: number): object {
  const { clan, self } = requireClan(player);
  const ware = [...usual, ...offersOf(periodNow())].find((one) => keyOf(one) === productKey);
  if (!ware) throw new Refusal(NOT_THERE);
  if (versionOf(ware) !== version) throw new Refusal(CHANGED);
  const isSpecial = ware.channel === 'special';
  const now = clock.now();
  // A special offer goes one bundle at a time, as the rest period begins with the purchase.
  if (isSpecial && quantity !== 1) throw new Refusal(NOT_THERE);
  if (isSpecial && now < self.joinedAt + TENURE_MS) throw new Refusal(TOO_NEW);
  if (isSpecial && now < lastSpecial(player).at + REST_MS) throw new Refusal(RESTS);
  const cost = costOf(ware) * quantity;
  if (balanceOf(clan, self) < cost) throw new Refusal(TOO_DEAR);
  changeBalance(clan, player.id, -cost);
  // What is paid for counts bundles, what is handed over counts pieces: one permanent offer gives
  // 2 pills.
  const bought = quantity * (ware.bundle ?? 1);
  giveGood(player, ware, bought);
  if (isSpecial) {
    // One mark for all special offers, kept by player and not by clan, so buying one makes the
    // others wait as well. The same now goes into the answer, so both agree on the end of the
    // rest.
    lastSpecial(player).at = now;
    const { type: itemType, itemId, quality } = ware;
    record(
      clan,
      player.id,
      'SpecialPurchase',
      { itemType, itemId, quality, quantity: bought, contribution: cost },
      true,
    );
  }
  return {
    contributionBalance: balanceOf(clan, self),
    ...(isSpecial && { nextEligibleAt: dateOf(now + REST_MS) }),
  };
}
