import { PropId } from '#consts/PropId';
import type { BaseController } from '#framework/BaseController';
import { refreshCurrency } from '#framework/sceneRouter';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { Amounts } from '#net/Amounts';
import type { Answer } from '#net/Answer';
import { type BalanceAnswer, BuildingUtils } from '#rules/BuildingUtils';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import { unpackReward } from '#rules/unpackReward';

type Coin = 'gold' | 'diamond';
type Store = 'food' | 'mithril' | 'wood' | 'lottery';

export const coins: Record<string, Coin | undefined> = { [PropId.GOLD]: 'gold', [PropId.DIAMOND]: 'diamond' };
/** What the server has told of each balance, and what has been won. */
const amounts = new Amounts();

/** Asks for the balances where no other answer tells them. */
export function loadBalances(owner: BaseController, userInfo: UserInfo): void {
  const book = (answer: Answer) => takeBalances(userInfo, answer);
  owner.ask('player.playerHandler.getCurrency', {}, { book, reload: () => {}, anew: true });
}

/** After silence about a reward or a payment: counts all that the player may have got or given. */
export function recount(owner: BaseController, userInfo: UserInfo): void {
  loadBalances(owner, userInfo);
  for (const itemId of UserinfoUtils.counted) if (!coins[itemId]) loadResource(owner, userInfo, itemId);
}

/** Counts a resource, of which no other answer tells how much there is. */
export function loadResource(owner: BaseController, userInfo: UserInfo, itemId: string): void {
  const field = UserinfoUtils.fieldOf(itemId);
  if (!field) return;
  const book = (answer: Answer) => {
    const amount = amounts.tell(field, answer, toNumber(answer.val, Number.NaN));
    if (amount !== null) UserinfoUtils.refreshBonus(userInfo, itemId, amount - toNumber(Reflect.get(userInfo, field)));
  };
  owner.ask('bag.bagHandler.getPlayerItem', { itemId }, { book, reload: () => {}, anew: true });
}

/** Takes over what an answer says that the player has now, and shows it. */
export function takeBalances(userInfo: UserInfo, answer: Answer, balances: object = answer): void {
  for (const coin of ['gold', 'diamond'] as const) {
    const amount = toNumber(Reflect.get(balances, coin), Number.NaN);
    userInfo[coin] = amounts.tell(coin, answer, amount) ?? userInfo[coin];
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
  if (amounts.gain(balance, answer, gain)) userInfo[balance] += gain;
  show();
}

/** The homeland's stock, as far as the answer, or a record in it, tells it. */
export function takeStock(userInfo: UserInfo, answer: Answer, { balances, building, crew }: BalanceAnswer): void {
  const stock = { ...(balances ?? building?.balances), ...(crew !== undefined && { crew }) };
  const news = Object.entries(stock).map(
    ([name, amount]) => [name, amounts.tell(name, answer, Number(amount))] as const,
  );
  const newer = Object.fromEntries(news.filter(([, amount]) => amount !== null));
  BuildingUtils.applyOutpostBalances(userInfo, { balances: newer });
  if ('gold' in newer) refreshCurrency();
}

/** Adds what an answer says that the player has won. */
export function takeRewards(userInfo: UserInfo, answer: Answer, rewards: BonusItem[] = answer.bonus): void {
  for (const { itemId, val } of readList(rewards).map(unpackReward)) {
    const coin = coins[itemId];
    const field = UserinfoUtils.fieldOf(itemId) ?? '';
    if (coin) addToBalance(userInfo, answer, coin, val);
    else if (amounts.gain(field, answer, toNumber(val))) UserinfoUtils.refreshBonus(userInfo, itemId, val);
  }
}
