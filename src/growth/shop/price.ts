import { CoinType } from '#consts/CoinType';
import { shortNumber } from '#display/texts';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { isSoldOut, type ShopRow } from '#growth/shop/ShopRow';
import type { UserInfo } from '#model/UserInfo';
import type { UIComponent } from '#ui/UIComponent';
import type { UINode } from '#ui/UINode';

/** On paper. */
const AFFORDABLE = '#3F332E';
const TOO_DEAR = '#D0402F';

export const coinIcons: Record<number, string> = { [CoinType.GOLD]: 'iconGold', [CoinType.DIAMOND]: 'iconDiamond' };
const coinNames: Record<number, string> = {
  [CoinType.GOLD]: 'coin',
  [CoinType.DIAMOND]: 'diamond',
  [CoinType.CURRENCY]: 'currency',
};

/** Each way to pay by the child that shows it. */
const controls = {
  [CoinType.GOLD]: 'btnBuy',
  [CoinType.DIAMOND]: 'btnBuy',
  [CoinType.CURRENCY]: 'btnCurrency',
  [CoinType.POINT]: null,
  [CoinType.FREE]: 'btnFree',
  [CoinType.AD]: 'btnAD',
  [CoinType.SELLOUT]: 'btnSellOut',
} as const;

/** Empty for what isn't money. */
export function coinName(coin: CoinType): string {
  return coinNames[coin] ? LangResService.getGameUI('common', coinNames[coin]) : '';
}

/** What the player has to pay with; real money has no end here. */
export function walletOf({ gold, diamond }: UserInfo, coin: CoinType): number {
  if (coin === CoinType.CURRENCY) return Number.POSITIVE_INFINITY;
  return coin === CoinType.DIAMOND ? diamond : gold;
}

export const realPrice = (price: number, blank = ''): string => `${App.GlobalData.currency}${blank}${price}`;

/** "无限", or how many of how many are gone. */
export function limitText(row: Pick<ShopRow, 'limit' | 'purchase'>): string {
  return row.limit < 0 ? LangResService.getGameUI('common', 'unlimit') : `${row.purchase}/${row.limit}`;
}

/** Shows the one way to pay for the row; a price that the player can't pay is red. */
export function showPrice(cell: UIComponent, row: ShopRow, userInfo: UserInfo, isGone = isSoldOut(row)): void {
  const shown = controls[isGone ? CoinType.SELLOUT : row.coin];
  for (const name of ['btnBuy', 'btnCurrency', 'btnFree', 'btnAD', 'btnSellOut']) {
    (cell.get(name) as UINode).visible = name === shown;
  }
  cell.get('btnCurrency').title = realPrice(row.price);
  const price: UIComponent = cell.get('btnBuy');
  price.icon = coinIcons[row.coin] ?? '';
  price.title = shortNumber(row.price);
  price.get('title').color = row.price <= walletOf(userInfo, row.coin) ? AFFORDABLE : TOO_DEAR;
}
