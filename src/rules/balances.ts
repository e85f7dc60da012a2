import { PropId } from '#consts/PropId';
import type { BaseController } from '#framework/BaseController';
import { refreshCurrency } from '#framework/sceneRouter';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { type BalanceAnswer, BuildingUtils } from '#rules/BuildingUtils';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { unpackReward } from '#rules/unpackReward';

type Coin = 'gold' | 'diamond';
type Store = 'food' | 'mithril' | 'wood' | 'lottery';

export const coins: Record<string, Coin | undefined> = { [PropId.GOLD]: 'gold', [PropId.DIAMOND]: 'diamond' };
/** What the server has told of each balance. */
const told = new Freshness();
/** The same, and what has been added since. */
const known = new Freshness();

function takes(balance: string, answer: Answer): boolean {
  return known.takes(balance, answer) && told.takes(balance, answer);
}

/** Asks for the balances where no other answer tells them. */
export function loadBalances(owner: BaseController, userInfo: UserInfo): void {
  const book = (answer: Answer) => takeBalances(userInfo, answer);
  owner.ask('player.playerHandler.getCurrency', {}, { book, reload: () => {} });
}

/** Takes over what an answer says that the player has now, and shows it. */
export function takeBalances(userInfo: UserInfo, answer: Answer, balances: object = answer): void {
  for (const coin of ['gold', 'diamond'] as const) {
    const amount = toNumber(Reflect.get(balances, coin), Number.NaN);
    if (amount >= 0 && takes(coin, answer)) userInfo[coin] = amount;
  }
  refreshCurrency();
}

/** For an answer that only says what has been gained: a newer balance holds it already. */
export function addToBalance(
  userInfo: UserInfo,
  answer: Answer,
  balance: Coin | Store,
  gain: number,
  show: () => void = refreshCurrency,
): void {
  if (!told.isOld(balance, answer)) {
    known.takes(balance, answer);
    userInfo[balance] += gain;
  }
  show();
}

/** The homeland's stock, as far as the answer, or a record in it, tells it. */
export function takeStock(userInfo: UserInfo, answer: Answer, { balances, building, crew }: BalanceAnswer): void {
  const stock = { ...(balances ?? building?.balances), ...(crew !== undefined && { crew }) };
  const news = Object.entries(stock).filter(([balance]) => takes(balance, answer));
  BuildingUtils.applyOutpostBalances(userInfo, { balances: Object.fromEntries(news) });
  if (news.some(([balance]) => balance === 'gold')) refreshCurrency();
}

/** Adds what an answer says that the player has won. */
export function takeRewards(userInfo: UserInfo, answer: Answer, rewards: BonusItem[] = answer.bonus): void {
  for (const { itemId, val } of readList(rewards).map(unpackReward)) {
    const coin = coins[itemId];
    const field = UserinfoUtils.fieldOf(itemId) ?? '';
    if (coin) addToBalance(userInfo, answer, coin, val);
    else if (!told.isOld(field, answer)) {
      known.takes(field, answer);
      UserinfoUtils.refreshBonus(userInfo, itemId, val);
    }
  }
}
