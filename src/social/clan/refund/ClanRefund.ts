/*
 * Connects the officers' two stock windows with the server. The constructor registers the windows,
 * the question and four messages with the clan's controller: two messages open a window, and the
 * other two carry out what was decided there. Each handler first asks `hall`, so nothing opens or
 * goes out unless an officer has the hall before him. After a success, and after a refusal because
 * the stock is outdated, the window closes and the stock is asked for anew.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { readList, readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ClanController } from '#social/clan/ClanController';
import type { ClanHallWin } from '#social/clan/hall/ClanHallWin';
import type { MemberRecord } from '#social/clan/hall/members';
import { ClanGrantDetailWin } from '#social/clan/refund/ClanGrantDetailWin';
import { ClanRefundDetailWin, type RefundItem } from '#social/clan/refund/ClanRefundDetailWin';

const NO_MEMBER = 39015;

interface GrantResult {
  stockId?: unknown;
  remainingQuantity?: unknown;
  rowVersion?: unknown;
}

/** What the officers do with the stock: it goes back to its owners, or to a member whom they choose. */
export class ClanRefund {
  constructor(private readonly clan: ClanController) {
    clan.addWindow(ViewConst.ClanRefundDetail, ClanRefundDetailWin);
    clan.addWindow(ViewConst.ClanGrantDetail, ClanGrantDetailWin);
    clan.addConfirmation(ViewConst.ClanRefundConfirm);
    clan.registerFunc(GameConst.CLAN_SHOW_REFUND_DETAIL, this.showRefundDetail, this);
    clan.registerFunc(GameConst.CLAN_REFUND_WAREHOUSE_ITEM, this.refundWarehouseItem, this);
    clan.registerFunc(GameConst.CLAN_SHOW_GRANT_DETAIL, this.showGrantDetail, this);
    clan.registerFunc(GameConst.CLAN_GRANT_WAREHOUSE_ITEM, this.grantWarehouseItem, this);
  }

  private get hall(): ClanHallWin | null {
    // Looked up afresh at each use, so a role that is lost while an answer is under way also stops
    // what `done` and `failed` would do to the hall.
    return this.clan.isOfficer ? App.ViewManager.getShown<ClanHallWin>(ViewConst.ClanMember) : null;
  }

  private showRefundDetail(item: RefundItem): void {
    if (this.hall && readWhole(item.quantity) && readText(item.snapshotVersion))
      App.ViewManager.openWin(ViewConst.ClanRefundDetail, item);
  }

  private refundWarehouseItem(item: RefundItem): void {
    const itemId = readText(item.itemId);
    const snapshotVersion = readText(item.snapshotVersion);
    // Checked again although the window was opened under the same conditions: the role may have
    // changed before the player confirmed.
    if (!this.hall || !itemId || !snapshotVersion) return;
    const showNews = () => {
      App.ViewManager.close(ViewConst.ClanRefundDetail);
      this.clan.hall.refunds.follow();
    };
    // `PendingWrites` compares this body: after a lost answer, another try with the same three
    // values goes out under the same request id until a load shows what became of it.
    this.clan.write(
      'refundWarehouseItem',
      { itemId, quality: readWhole(item.quality, 1), snapshotVersion },
      { windows: [ViewConst.ClanRefundDetail], done: showNews, reload: showNews },
    );
  }

  // ---- Grants, which nothing leads to yet

  private showGrantDetail(item: RefundItem, members?: MemberRecord[]): void {
    if (this.hall && readWhole(item.quantity))
      App.ViewManager.openWin(ViewConst.ClanGrantDetail, item, readList(members));
  }

  private grantWarehouseItem(item: RefundItem, { playerId }: MemberRecord, count: number): void {
    const [stockId, targetPlayerId] = [readText(item.stockId), readText(playerId)];
    const quantity = readWhole(count);
    // With 9 in stock, counts from 1 to 9 pass, while 0 and 10 send nothing.
    if (!this.hall || !stockId || !targetPlayerId || !quantity || quantity > readWhole(item.quantity)) return;
    const showNews = () => {
      App.ViewManager.close(ViewConst.ClanGrantDetail);
      this.clan.warehouse.stock.refresh();
    };
    this.clan.write<GrantResult>(
      'grantWarehouseItem',
      { stockId, targetPlayerId, quantity, expectedVersion: toNumber(item.rowVersion) },
      {
        windows: [ViewConst.ClanGrantDetail],
        // The hall takes the remaining amount and the new row version from the answer first, so it
        // needn't wait for the refresh to show them.
        done: (result) => {
          this.hall?.applyWarehouseGrant(result.stockId, result.remainingQuantity, result.rowVersion);
          showNews();
        },
        reload: showNews,
        // This code is also among the route's `outdated` ones, so `reload` has closed the window
        // before this takes the member out of the hall.
        failed: ({ code }) => toNumber(code) === NO_MEMBER && this.hall?.removeMember(targetPlayerId),
      },
    );
  }
}
