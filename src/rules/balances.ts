import { refreshCurrency } from '#framework/sceneRouter';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { toNumber } from '#rules/toNumber';

type Coin = 'gold' | 'diamond';

const freshness = new Freshness();

/** Takes over what an answer says that the player has now, and shows it. */
export function takeBalances(userInfo: UserInfo, answer: Answer, balances: object = answer): void {
  for (const coin of ['gold', 'diamond'] as const) {
    const amount = toNumber(Reflect.get(balances, coin), Number.NaN);
    if (amount >= 0 && freshness.takes(coin, answer)) userInfo[coin] = amount;
  }
  refreshCurrency();
}

/** For an answer that only says what has been gained: a newer balance holds it already. */
export function addToBalance(userInfo: UserInfo, answer: Answer, coin: Coin, gain: number): void {
  if (freshness.takes(coin, answer)) userInfo[coin] += gain;
  refreshCurrency();
}
