/*
 * Shows one kind of goods in stock and asks before they go back to their owners. The button leads
 * to `ask`, which words the question, and only the confirmed question sends the refund message to
 * the controller. The server's part and the closing after it lie with whoever handles that
 * message.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import { GoodsDetailWin } from '#social/clan/goods/GoodsDetailWin';
import { fullGoodsName, type Goods } from '#social/clan/goods/goods';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** What members have put up of a kind, as the officers see it. */
export interface RefundItem extends Goods {
  /**
   * Goes back to the server with the refund; without it the window doesn't open.
   */
  snapshotVersion?: Id;
  owners?: { playerName?: string }[];
  /** For a grant */
  stockId?: Id;
  rowVersion?: Id;
}

const MOST_NAMES = 5;

/** Sends goods back to those who have put them up. */
export class ClanRefundDetailWin extends GoodsDetailWin<RefundItem> {
  declare protected _view: ComponentMap['winClanRefundDetail'];

  override initUI(): void {
    super.initUI();
    this._view.get('btnRefund').onTap = () => this.ask();
  }

  override close(...args: unknown[]): void {
    // The question belongs to this window and goes with it, so it can't be confirmed afterwards.
    App.ViewManager.close(ViewConst.ClanRefundConfirm);
    super.close(...args);
  }

  protected override create(): ComponentMap['winClanRefundDetail'] {
    return createComponent('winClanRefundDetail');
  }

  protected override get have(): unknown {
    return this.data.quantity;
  }

  protected override draw(): void {
    super.draw();
    this._view.get('btnRefund').enabled = !this.isBusy && readWhole(this.data.quantity) > 0;
  }

  private ask(): void {
    // Held here so that the item sent is the one named in the question, even if `this.data`
    // changes before the answer.
    const item = this.data;
    // An empty name becomes an empty array, which `flatMap` drops.
    const names = readList(item.owners).flatMap(({ playerName }) => readText(playerName) || []);
    // Counts all the names, not just the rest: seven give five names and 等7名寄售人.
    const more = names.length > MOST_NAMES ? `等${names.length}名寄售人` : '';
    const owners = names.slice(0, MOST_NAMES).join('、') + more;
    const text = `您确定要将 ${fullGoodsName(item)}${names.length > 1 ? '分别' : ''}退回给 ${owners}？`;
    this._controller.confirm(ViewConst.ClanRefundConfirm, '退回', text, () =>
      this.applyFunc(GameConst.CLAN_REFUND_WAREHOUSE_ITEM, item),
    );
  }
}
