/*
 * Connects the tree's window with the server: it loads the state, sends a watering and spreads the
 * answer. Each loaded state also goes to the clan's view, and a watering's answer goes there and
 * to the open window.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { ClanController } from '#social/clan/ClanController';
import type { ClanLoad } from '#social/clan/requests/ClanLoad';
import { ClanTreeWin, type TreeState } from '#social/clan/tree/ClanTreeWin';
import { isGiven } from '#social/clan/warehouse/stock';

const { ClanTree: KEY } = ViewConst;

/** The divine tree, which grows when members water it. */
export class ClanTree {
  private readonly state: ClanLoad<TreeState>;

  constructor(private readonly clan: ClanController) {
    clan.addWindow(KEY, ClanTreeWin);
    this.state = clan.load('getTreeState', { window: KEY, book: (tree) => clan.view.updateClanTree(tree) });
    clan.registerFunc(GameConst.CLAN_SHOW_TREE, () => this.state.open());
    clan.registerFunc(GameConst.CLAN_WATER_TREE, this.waterTree, this);
  }

  private waterTree(): void {
    const { clan, state } = this;
    // Someone who has left the clan or closed the window meanwhile sends nothing.
    if (!clan.isMember || !App.ViewManager.isShow(KEY)) return;
    clan.write<TreeState>(
      'waterTree',
      {},
      { windows: [KEY], done: (tree) => this.grow(tree), reload: () => state.follow() },
    );
  }

  private grow(tree: TreeState): void {
    const { view } = this.clan;
    view.updateClanTree(tree);
    // An answer without a balance leaves the shown one as it is.
    if (isGiven(tree.contributionBalance)) view.setContributionBalance(tree.contributionBalance);
    // The window may be gone by now; the clan's view has been updated all the same.
    App.ViewManager.getShown<ClanTreeWin>(KEY)?.water(tree);
  }
}
