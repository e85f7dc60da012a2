/*
 * Lets an officer pick one member and an amount, and sends both off with the stock item. `open`
 * takes the members and forgets the earlier choice, a tap on a row sets `chosen` and draws again,
 * and the button passes item, member and count to the controller as one message. The window
 * changes no stock itself. `close` stops the picker that `open` began.
 */
import { GameConst } from '#consts/GameConst';
import { readText, readWhole } from '#model/readRecord';
import { CountPicker } from '#social/clan/goods/CountPicker';
import { GoodsDetailWin } from '#social/clan/goods/GoodsDetailWin';
import { type MemberRecord, showMember } from '#social/clan/hall/members';
import type { RefundItem } from '#social/clan/refund/ClanRefundDetailWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Gives some of the stock to a member. Nothing opens it yet. */
export class ClanGrantDetailWin extends GoodsDetailWin<RefundItem> {
  declare protected _view: ComponentMap['winClanGrantDetail'];
  private picker!: CountPicker;
  private members: MemberRecord[] = [];
  private chosen: MemberRecord | null = null;

  override initUI(): void {
    super.initUI();
    this.picker = new CountPicker(this._view.get('cmpBuyVal'));
    this._view.get('btnGrand').onTap = () => {
      if (this.chosen) this.applyFunc(GameConst.CLAN_GRANT_WAREHOUSE_ITEM, this.data, this.chosen, this.picker.count);
    };
  }

  override open(key: number, item: RefundItem, members: MemberRecord[]): void {
    // Set before `super.open`, so that any drawing it does already has the new members and nobody
    // ticked.
    this.members = members;
    this.chosen = null;
    super.open(key, item);
    // `have` reads `this.data`, so the picker begins only after `super.open` has been given the
    // item.
    this.picker.begin(this.have);
    this._view.get('listMember').scrollTo(0);
  }

  override close(...args: unknown[]): void {
    this.picker.stop();
    super.close(...args);
  }

  protected override create(): ComponentMap['winClanGrantDetail'] {
    return createComponent('winClanGrantDetail');
  }

  protected override get have(): number {
    return readWhole(this.data.quantity, 1);
  }

  protected override draw(): void {
    super.draw();
    this._view.get('listMember').showRows('cmpClanGramdItem', this.members, (row, member, index) => {
      showMember(row, member, index);
      const check = row.get('chkSel');
      // Compares the records themselves, so at most one row object is ticked; drawing again after
      // a tap unticks the row chosen before.
      check.selected = member === this.chosen;
      check.enabled = !this.isBusy;
      check.onTap = () => {
        // A member without an id can't be granted anything: tapping him clears the choice, which
        // disables the button.
        this.chosen = readText(member.playerId) ? member : null;
        this.draw();
      };
    });
    this.picker.enabled = !this.isBusy;
    this._view.get('btnGrand').enabled = !this.isBusy && !!this.chosen && readWhole(this.data.quantity) > 0;
  }
}
