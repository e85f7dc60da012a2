/*
 * Carries the wishes of the bag's windows to the server and brings the answers back to the screen.
 * Sales and the item list go through hub.ask with callbacks for each outcome, pills and alchemy
 * through requestBounded with a time limit. Windows are held by whileOpen guards or looked up
 * anew, since they may close while a question is open. Answers that change the bag are noted in
 * one shared Freshness, which later decides whether a fetched list is still current.
 */
import { CoinType } from '#consts/CoinType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import type { PillEffect } from '#display/PillTimePresenter';
import { App } from '#framework/App';
import { sendApplyFunc } from '#framework/sceneRouter';
import { tellRefusal } from '#framework/tellRefusal';
import type { BagRow } from '#growth/bag/BagRow';
import type { BagWin } from '#growth/bag/BagWin';
import type { BItemMDetail4UseWin } from '#growth/bag/BItemMDetail4UseWin';
import type { RecipeInfolWin } from '#growth/bag/RecipeInfolWin';
import type { SaleWin } from '#growth/bag/SaleWin';
import { type Id, readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { loadBalances, takeBalances } from '#rules/balances';
import { type SenseAnswer, SenseUtils } from '#rules/SenseUtils';
import { toNumber } from '#rules/toNumber';
import type { DispatchController } from '#session/dispatch/DispatchController';
import { listOf } from '#session/dispatch/sceneRoutes';
import { NOT_OPEN, type Travel } from '#session/dispatch/Travel';
import { features, isCurrent } from '#session/features';
import { refreshHeader } from '#session/refreshHeader';

const TIMEOUT_MS = 12_000;
const BAG = 'bag';

/** Does what the bag's windows ask for: sales, pills and the way to alchemy. */
export class BagService {
  /** What the server has told of the bag. */
  private readonly told = new Freshness();

  constructor(
    private readonly hub: DispatchController,
    private readonly travel: Travel,
  ) {}

  /** The window gets the price, or nothing for what can't be sold. */
  askPrice({ id, itemId }: BagRow, window: SaleWin): void {
    // Taken before the question goes out, so that an answer coming after the window has closed
    // touches nothing.
    const ifOpen = window.whileOpen();
    this.hub.ask(
      'bag.bagHandler.reqSell',
      { id, itemId },
      {
        show: (price) => ifOpen(() => window.setSellInfo(price)),
        refuse: () => ifOpen(() => window.setSellInfo(null)),
      },
    );
  }

  /**
   * Here window is the key of the view, not the window itself as in askPrice, and the view must
   * already exist.
   */
  sell({ id, itemId, name }: BagRow, quantity: number, window: number): void {
    const { userInfo, view } = this.hub;
    const win = App.ViewManager.getView<SaleWin>(window)!;
    // The player may have closed it meanwhile, and opened it for something else.
    const ifOpen = win.whileOpen();
    // The list is fetched anew with or without an answer; only a given answer is also noted as a
    // change.
    const close = (answer?: Answer) => {
      ifOpen(() => win.hide());
      this.refreshItems(answer);
    };
    this.hub.ask(
      'bag.bagHandler.sell',
      { id, itemId, val: quantity },
      {
        end: () => ifOpen(() => win.setSellEnabled(true)),
        book: (answer) => takeBalances(userInfo, answer),
        show: (answer) => {
          const { val, price, coin } = answer;
          close(answer);
          // Both factors come from the answer, not from the arguments: val 3 at price 20 is told
          // as 60.
          const total = toNumber(val) * toNumber(price);
          const coinName = view.getGameUI('common', toNumber(coin) === CoinType.DIAMOND ? 'diamond' : 'coin');
          view.showTipByCode(8014, { val, name, total, coin: coinName });
        },
        recover: () => loadBalances(this.hub, userInfo),
        // No answer can be noted here, so the bag is simply asked for again before the player is
        // told.
        reload: (silence) => {
          close();
          tellRefusal(silence);
        },
      },
    );
  }

  /** The request id is the window's: with the same one a retry doesn't use a second pill. */
  usePill({ itemId }: BagRow, quantity: number, requestId: string, window?: BItemMDetail4UseWin): void {
    const exploreToken = isCurrent('Explore') ? this.hub.userInfo.pillExploreToken : '';
    const body = { itemId: readText(itemId), quantity, requestId, exploreToken };
    const take = (answer: Answer) => {
      window?.finishUse(requestId, answer);
      this.showPillResult(answer);
    };
    // An answer after the time limit is still taken, so the window and the bag learn of a pill
    // that was used after all. A late error is dropped.
    App.pomelo!.requestBounded('bag.bagHandler.usePill', body, TIMEOUT_MS, take, (late) => late.error || take(late));
  }

  toAlchemy(recipe?: { itemId?: Id }): void {
    const recipeId = recipe?.itemId;
    if (!recipeId) return;
    if (!features.Alchemy) {
      this.refuseAlchemy(NOT_OPEN);
      return;
    }
    const window = recipeWindow();
    if (!window) return;
    // Who closes it stays where he is.
    const ifOpen = window.whileOpen();
    // The trip starts before the question. If another one begins meanwhile, isLast() turns false
    // and the answer merely gives the window back.
    const isLast = this.travel.depart();
    App.pomelo!.requestBounded('bag.bagHandler.alchemyInfo', { recipeId }, TIMEOUT_MS, (answer) => {
      // Outside ifOpen on purpose of order: the snapshot counts even when the window is gone or
      // the trip overtaken.
      const isNew = SenseUtils.applySnapshot(this.hub.userInfo, answer as SenseAnswer);
      if (isNew && isCurrent('Leader')) sendApplyFunc(GameConst.LEADER_REFRESH_SENSE);
      ifOpen(() => {
        // Whoever restores a lost connection tells the player of it.
        if (!isLast() || answer.connection) window.onAlchemyEntryResult(false);
        else if (answer.error) this.refuseAlchemy(answer.code);
        else this.enterAlchemy(recipe, answer);
      });
    });
  }

  private enterAlchemy(recipe: object, answer: Answer): void {
    // This must precede the closing, because recipeWindow() finds only a shown window.
    recipeWindow()?.onAlchemyEntryResult(true);
    App.ViewManager.close(ViewConst.BagRecipeInfo);
    App.ViewManager.close(ViewConst.BagWin);
    // Fields of the answer's recipe override those of the bag's row.
    this.travel.arrive({ scene: 'Alchemy', args: () => [{ ...recipe, ...answer.recipe, preview: answer }] });
  }

  private refuseAlchemy(code?: number): void {
    recipeWindow()?.onAlchemyEntryResult(false);
    if (code) this.hub.view.showTipByCode(code);
    else this.hub.view.showTip('网络连接异常，请稍后重试。');
  }

  /**
   * A conflict changes nothing in the bag but still brings the running effect's time, so the
   * header is refreshed in both cases and the list only after success.
   */
  private showPillResult(answer: Answer): void {
    const { view } = this.hub;
    const remaining = formatPillRemaining(answer.remainingOnlineSeconds);
    if (!answer.error) {
      this.refreshItems(answer);
      refreshHeader(GameConst.COMMON_REFRESH_PILL_TIME, answer as PillEffect);
      view.showTip(`使用成功，剩余有效时长${remaining}。`);
    } else if (answer.reason === 'PILL_EFFECT_CONFLICT') {
      refreshHeader(GameConst.COMMON_REFRESH_PILL_TIME, answer as PillEffect);
      view.showTip(`当前正在使用${answer.activeItemName ?? '丹药'}，离丹药失效还有${remaining}。`);
    } else view.showTipByCode(answer.code ?? GameConst.SERVER_ERR);
  }

  /** Brings the bag up to date if it is open, after an answer that has changed it. */
  private refreshItems(change?: Answer): void {
    // Noted even while the bag is closed, and before the new question, so that a list asked for
    // earlier is recognised as outdated.
    if (change) this.told.takes(BAG, change);
    // Looked up again when the answer comes, as the bag may have closed by then.
    const bag = () => App.ViewManager.getShown<BagWin>(ViewConst.BagWin);
    if (!bag()) return;
    const show = (answer: Answer) => {
      // What was asked before the last change is asked once more.
      if (this.told.takes(BAG, answer)) bag()?.refreshItems(listOf(answer.items));
      else this.refreshItems();
    };
    this.hub.ask('bag.bagHandler.getPlayerBagItems', {}, { show, refuse: () => {} });
  }
}

function recipeWindow(): RecipeInfolWin | null {
  return App.ViewManager.getShown<RecipeInfolWin>(ViewConst.BagRecipeInfo);
}

/** Whole minutes, the last one begun counts. */
function formatPillRemaining(seconds: unknown): string {
  // 3601 seconds become 61 minutes, shown as 1 hour 1 minute; 3599 become 60, shown as 1 hour
  // alone; 0 still counts as 1 minute.
  const minutes = Math.max(1, Math.ceil(toNumber(seconds) / 60));
  const hours = Math.floor(minutes / 60);
  const rest = minutes % 60;
  return (hours ? `${hours}小时` : '') + (rest || !hours ? `${rest}分钟` : '');
}
