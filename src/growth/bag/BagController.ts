/*
 * Runs the bag screen: it opens the view with the player's entries, opens the detail and sell
 * windows on request, and settles a sale with the server. A tap in the view arrives here as a
 * message with a finished row, which goes on to the detail window, then to the sell window, and
 * comes back as an item id with a count. The player record from the opening message is shared by
 * the later steps, so that message has to come first. After a sale, the balance is booked on that
 * record and the list is asked for again.
 */
import { CoinType } from '#consts/CoinType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { tellRefusal } from '#framework/tellRefusal';
import { BagView, type StoreEntry, type StoreRow } from '#growth/bag/BagView';
import { ItemDetailWin } from '#growth/bag/ItemDetailWin';
import { ItemSellWin } from '#growth/bag/ItemSellWin';
import { saleMessages } from '#growth/bag/saleMessages';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { addToBalance, loadBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';

const SOLD = 8014;

/** The bag as a screen of its own. Nothing leads to it. */
export class BagController extends BaseController {
  /**
   * Unset until `init` runs. `showDetail` reads the balances from it and `sell` books on it, so
   * neither may run earlier.
   */
  private userInfo!: UserInfo;
  private readonly view = new BagView(this, LayerManager.UI_Main);

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Bag, this.view);
    this.addWindows([
      [ViewConst.BagItemDetail, ItemDetailWin],
      [ViewConst.BagItemSell, ItemSellWin],
    ]);
    this.registerFunc(GameConst.BAG_INIT, this.init);
    this.registerFunc(GameConst.BAG_INITED, () => {});
    this.registerFunc(GameConst.BAG_TO_HOME, () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME),
    );
    this.registerFunc(GameConst.BAG_ITEM_DETAIL, this.showDetail);
    // The row goes on unchanged, so the sell window shows the same count, price and coin as the
    // detail window did.
    this.registerFunc(saleMessages.offer, (row: StoreRow) => App.ViewManager.openWin(ViewConst.BagItemSell, row));
    this.registerFunc(saleMessages.sell, this.sell);
  }

  private init(userInfo: UserInfo, entries: StoreEntry[]): void {
    this.userInfo = userInfo;
    App.ViewManager.open(ViewConst.Bag, userInfo, entries);
  }

  private showDetail(row: StoreRow, kind: string): void {
    const { gold, diamond } = this.userInfo;
    App.ViewManager.openWin(ViewConst.BagItemDetail, row, kind, gold, diamond);
  }

  private sell(itemId: string, val: number): void {
    const { userInfo, view } = this;
    // The sell window sends this message itself, so it has been made by now and the result can be
    // asserted as present.
    const win = App.ViewManager.getView<ItemSellWin>(ViewConst.BagItemSell)!;
    // Taken before the request goes out. Each later change to the window goes through it, because
    // the player may have closed the window while the answer was on its way.
    const ifOpen = win.whileOpen();
    // Count and price come from the answer, not from what the window showed: a `val` of 3 at a
    // `price` of 50 books and reports 150.
    const total = (answer: Answer) => toNumber(answer.val) * toNumber(answer.price);
    const isDiamond = (answer: Answer) => toNumber(answer.coin) === CoinType.DIAMOND;
    this.ask(
      'bag.bagHandler.sell',
      { itemId, val },
      {
        // Undoes the disabling that the window did when the button was tapped.
        end: () => ifOpen(() => win.setSellEnabled(true)),
        book: (answer) => addToBalance(userInfo, answer, isDiamond(answer) ? 'diamond' : 'gold', total(answer)),
        show: (answer) => {
          this.reload();
          ifOpen(() => win.hide());
          const coin = view.getGameUI('common', isDiamond(answer) ? 'diamond' : 'coin');
          const name = nameOf(EntityType.ITEM, itemId);
          view.showTipByCode(SOLD, { val: answer.val, name, total: total(answer), coin });
        },
        recover: () => loadBalances(this, userInfo),
        // Here the list is fetched again and the window hidden before the refusal is told, so the
        // player doesn't go on with a row that may be out of date.
        reload: (silence) => {
          this.reload();
          ifOpen(() => win.hide());
          tellRefusal(silence);
        },
      },
    );
  }

  private reload(): void {
    // Only the list is replaced. The view stays open, and an empty answer leaves it with its empty
    // notice.
    const show = ({ items }: Answer) => this.view.loadList(readList<StoreEntry>(items));
    this.ask('bag.bagHandler.getPlayerItems', { type: EntityType.ITEM }, { show, anew: true });
  }
}
