/*
 * Keeps the goods for the warehouse tab and draws them as a grid. Entering the tab sends for the
 * goods and marks them as loading until load, reset or the hall ends that state. Tapping a cell
 * sends its item on to the detail window.
 */
import { GameConst } from '#consts/GameConst';
import { readText, readWhole } from '#model/readRecord';
import { showGoods } from '#social/clan/goods/goods';
import type { HallTab } from '#social/clan/hall/HallTab';
import type { RefundItem } from '#social/clan/refund/ClanRefundDetailWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';

type Send = (message: number, ...args: unknown[]) => void;

/** What members have put up for sale, and the officers may send back. */
export class RefundTab implements HallTab {
  /**
   * More than one column also makes the hall use its wider gap between cells.
   */
  readonly columns = 4;
  isLoading = false;
  private items: RefundItem[] = [];

  constructor(private readonly send: Send) {}

  reset(): void {
    this.items = [];
    this.isLoading = false;
  }

  enter(): void {
    // Leaving and re-entering the tab while an answer is pending doesn't ask twice.
    if (this.isLoading) return;
    this.isLoading = true;
    this.send(GameConst.CLAN_SHOW_REFUND_WAREHOUSE);
  }

  load(items: RefundItem[]): void {
    // Goods that have run out are never kept, so count and the indexes cover only what is left.
    this.items = items.filter(({ quantity }) => readWhole(quantity) > 0);
    this.isLoading = false;
  }

  applyGrant(id: string, quantity: number, rowVersion: string): void {
    // Replaces the matching item with a changed copy and filters again: 5 pieces with 2 left stay
    // as 2, with 0 left they go. An id that matches nothing changes no item.
    this.load(this.items.map((item) => (readText(item.stockId) === id ? { ...item, quantity, rowVersion } : item)));
  }

  count(): number {
    return this.items.length;
  }

  itemFor(): string {
    return 'cmpItemProp112';
  }

  render(index: number, cell: UIComponent): void {
    showGoods(cell as ComponentMap['cmpItemProp112'], this.items[index]);
  }

  onItemTap(index: number): void {
    this.send(GameConst.CLAN_SHOW_REFUND_DETAIL, this.items[index]);
  }
}
