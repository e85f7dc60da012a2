/*
 * Registers the tribute window and two functions with the clan: one loads the candidates and opens
 * the window, the other sends the chosen item and count to the server. A result then updates the
 * window, may show a tip and renews the warehouse stock; `reload` has the candidates loaded again.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { readText, readWhole } from '#model/readRecord';
import type { ClanController } from '#social/clan/ClanController';
import { goodsName } from '#social/clan/goods/goods';
import {
  type Candidate,
  type Candidates,
  ClanTributeWin,
  type TributeResult,
} from '#social/clan/tribute/ClanTributeWin';

/** The way of the player's own goods into the warehouse. */
export class ClanTribute {
  constructor(private readonly clan: ClanController) {
    clan.addWindow(ViewConst.ClanTribute, ClanTributeWin);
    const candidates = clan.load<Candidates>('listWarehouseTributeCandidates', { window: ViewConst.ClanTribute });
    clan.registerFunc(GameConst.CLAN_SHOW_TRIBUTE, () => candidates.open());
    clan.registerFunc(GameConst.CLAN_TRIBUTE_WAREHOUSE_ITEM, (candidate, count) => {
      const playerItemId = readText(candidate.playerItemId);
      const quantity = readWhole(count);
      // Without an id or with a count of zero no request is sent.
      if (!playerItemId || !quantity) return;
      clan.write<TributeResult>(
        'tributeWarehouseItem',
        { playerItemId, quantity },
        {
          windows: [ViewConst.ClanTribute],
          // The candidate is kept for the result, which may lack the type and item id that the
          // name is made from.
          done: (result) => this.showResult(result, candidate),
          reload: () => candidates.follow(),
        },
      );
    });
  }

  private showResult(result: TributeResult, candidate: Candidate): void {
    // The window may be closed by now; the tip and the renewal below don't depend on it.
    App.ViewManager.getShown<ClanTributeWin>(ViewConst.ClanTribute)?.applyMutation(result);
    const [quantity, expected] = [readWhole(result.quantity), readWhole(result.expectedContribution)];
    const name = goodsName({ type: result.type ?? candidate.type, itemId: result.itemId ?? candidate.itemId });
    // An item without a price brings no expected contribution, and so no tip.
    if (quantity && expected && name) {
      const outlook = `已寄售${quantity}个${name}，成交后预计获得${expected}贡献；`;
      this.clan.showTip(`${outlook}\n未成交部分72小时后返还`);
    }
    this.clan.warehouse.stock.renew();
  }
}
