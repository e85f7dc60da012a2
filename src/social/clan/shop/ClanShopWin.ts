/*
 * Shows the goods of the chosen tab, with a message on when offers change and whether the player
 * may buy them. `setData` takes in a load, sets the server's clock against the engine's and starts
 * a timer that ticks every second. A tick works the status out from the dates, draws the list
 * again only if it has changed, and asks for new offers once they are due. Taps and asks leave
 * through the game's functions.
 */
import { GameConst } from '#consts/GameConst';
import { platform } from '#engine/platform';
import { cancelTimer, every, secondsUntil, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { readList, readText, readWhole } from '#model/readRecord';
import { type GoodsCell, GoodsListWin } from '#social/clan/goods/GoodsListWin';
import { showGoods } from '#social/clan/goods/goods';
import { inOrder } from '#social/clan/goods/inOrder';
import { isSpecial, type OfferStatus, type ShopData, type ShopItem } from '#social/clan/shop/wares';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const LEAST_PAUSE_MS = 1000;
const MOST_PAUSE_MS = 60_000;
const PERMANENT = 'permanent';
/** Of what can't be had now. */
const PALE = 0.55;
const lists = { material: 'materialItems', pill: 'pillItems', special: 'specialItems' } as const;

/** What the clan itself sells. Special offers change from time to time, by the server's clock. */
export class ClanShopWin extends GoodsListWin<ShopData, ShopItem> {
  declare protected _view: ComponentMap['winClanShop'];
  /** What the engine's clock lacks to the server's. */
  private offset = 0;
  private timer: TimerId = 0;
  /** While the server is late with new offers, the shop asks less and less often. */
  private pause = LEAST_PAUSE_MS;
  private restsUntil = 0;
  /** As the list shows it. */
  private shownStatus: OfferStatus | null = null;

  override open(key: number, data: ShopData): void {
    // A pause that had grown before the shop was closed must not hold back the first ask now.
    this.pause = LEAST_PAUSE_MS;
    this.restsUntil = 0;
    super.open(key, data);
  }

  override close(...args: unknown[]): void {
    // Otherwise the timer would go on asking for offers behind a closed window.
    cancelTimer(this.timer);
    super.close(...args);
  }

  override setData(data: ShopData): void {
    const serverNow = Date.parse(readText(data.serverNow));
    // Needed before the drawing, which counts by it. If the server says 1,000,000 ms while the
    // engine stands at 4,000, the offset is 996,000; a date of 1,009,000 then falls at 13,000 on
    // the engine's clock, 9 seconds ahead. Without a readable server time the wall clock stands
    // in.
    this.offset = (Number.isFinite(serverNow) ? serverNow : platform.wallClock()) - platform.now();
    super.setData(data);
    // Only a refresh that still lies ahead resets the pause; an answer that is itself late leaves
    // it grown.
    if (this.secondsTo(data.nextRefreshAt)) this.pause = LEAST_PAUSE_MS;
    // Each load comes through here and would otherwise add one more timer.
    cancelTimer(this.timer);
    this.timer = every(1000, () => this.tick());
    this.askForOffers();
  }

  /**
   * Goes past `setData`, which would set the offset by the wall clock if the result brings no
   * server time. A result without `nextEligibleAt` keeps the date known so far.
   */
  applyPurchase({ contributionBalance, nextEligibleAt = this.data.nextEligibleAt }: ShopData): void {
    this.data = { ...this.data, contributionBalance, nextEligibleAt };
    this.draw();
  }

  protected override create(): ComponentMap['winClanShop'] {
    return createComponent('winClanShop');
  }

  protected override list(): ShopItem[] {
    const items = inOrder(readList(this.data[lists[this.tab as keyof typeof lists]]), ({ itemId }) => itemId);
    if (this.tab !== 'special') return items;
    const isPermanent = ({ source }: ShopItem) => source === PERMANENT;
    // Filtering keeps the order within both groups: orders 1, 3 and a permanent 9 come out as 9,
    // 1, 3.
    return [...items.filter(isPermanent), ...items.filter((item) => !isPermanent(item))];
  }

  protected override showItem(cell: GoodsCell, item: ShopItem): void {
    showGoods(cell, item, readWhole(item.totalPrice));
    // Set in both cases, since a cell may have been pale before.
    cell.alpha = isSpecial(item) && this.status !== 'ELIGIBLE' ? PALE : 1;
  }

  protected override choose(item: ShopItem): void {
    if (isSpecial(item)) this.applyFunc(GameConst.CLAN_SHOW_SHOP_S_DETAIL, item, this.balance, this.status);
    else this.applyFunc(GameConst.CLAN_SHOW_SHOP_DETAIL, item, this.balance);
  }

  protected override draw(): void {
    this.shownStatus = this.status;
    super.draw();
    this.showMessage();
  }

  private tick(): void {
    // A new status changes how pale the offers are, which takes a whole drawing; otherwise only
    // the seconds in the message move.
    if (this.status === this.shownStatus) this.showMessage();
    else this.draw();
    this.askForOffers();
  }

  private askForOffers(): void {
    const { nextRefreshAt } = this.data;
    // `secondsTo` gives 0 for an unreadable date too. Without the first check such a date would
    // count as due for good.
    const isDue = Number.isFinite(Date.parse(readText(nextRefreshAt))) && !this.secondsTo(nextRefreshAt);
    if (!isDue || platform.now() < this.restsUntil) return;
    this.restsUntil = platform.now() + this.pause;
    // The pause just used is doubled for the next time: 1, 2, 4, 8, 16 and 32 seconds, then 60
    // instead of 64.
    this.pause = Math.min(MOST_PAUSE_MS, 2 * this.pause);
    this.applyFunc(GameConst.CLAN_REFRESH_SHOP);
  }

  /**
   * The order counts: tenure before cooldown, and both before the server's own word. Once the
   * dates have passed, any `specialStatus` but UNAVAILABLE, even a missing one, means ELIGIBLE.
   */
  private get status(): OfferStatus {
    const { joinedEligibleAt, nextEligibleAt, specialStatus } = this.data;
    if (this.secondsTo(joinedEligibleAt)) return 'TENURE_NOT_MET';
    if (this.secondsTo(nextEligibleAt)) return 'COOLDOWN';
    return specialStatus === 'UNAVAILABLE' ? specialStatus : 'ELIGIBLE';
  }

  private showMessage(): void {
    const rest = clock(this.secondsTo(this.data.nextEligibleAt));
    const lines: Record<OfferStatus, string> = {
      TENURE_NOT_MET: '加入宗门满24小时后可以购买特供商品',
      COOLDOWN: `当前距离下一次可以购买特供商品还需${rest}`,
      UNAVAILABLE: '当前特供商品暂不可购买',
      ELIGIBLE: '当前可以购买特供商品',
    };
    const next = clock(this.secondsTo(this.data.nextRefreshAt));
    this._view.get('txtMsg').text = `当前距离下一次宗门特供商品刷新还需${next}\n${lines[this.status]}`;
  }

  /** 0 for what has passed or is no date. */
  private secondsTo(date: unknown): number {
    const time = Date.parse(readText(date));
    return Number.isFinite(time) ? secondsUntil(time - this.offset) : 0;
  }
}

function clock(seconds: number): string {
  return App.DateUtils.getFormatBySecond(seconds);
}
