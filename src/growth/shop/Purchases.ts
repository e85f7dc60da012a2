/*
 * Orders goods and packs over one route and books what the answers bring. A detail window orders
 * through buy; a pack goes through offerPack, which asks the player first unless the pack is free.
 * Both share book for the data and refuse for the tip and the balances. Data is booked whether or
 * not the window is still there, while changes to the window go through ifOpen, so a late answer
 * can't touch what the player has opened since.
 */
import { CoinType } from '#consts/CoinType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import type { GoodsWin } from '#growth/shop/GoodsWin';
import { coinName } from '#growth/shop/price';
import type { ShopController } from '#growth/shop/ShopController';
import { qualityOf, type ShopRow, type ShopTab } from '#growth/shop/ShopRow';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { takeBalances, takeRewards } from '#rules/balances';
import { unpackThousands } from '#rules/thousands';
import { toNumber } from '#rules/toNumber';
import { unpackReward } from '#rules/unpackReward';

const ROUTE = 'shop.shopHandler.buyShopItems';
const ONCE = 8001;

/** Their number comes with the balances. */
const money: string[] = [PropId.GOLD, PropId.DIAMOND];
/** Pays for goods and packs. */
export class Purchases {
  constructor(private readonly owner: ShopController) {}

  buy(window: number, tab: ShopTab, type: string, itemId: string, count: number): void {
    const { owner } = this;
    const { userInfo, view } = owner;
    const win = App.ViewManager.getView<GoodsWin>(window)!;
    // The player may have closed it meanwhile, and opened it for something else.
    const ifOpen = win.whileOpen();
    const order = { type, itemId, count, age: userInfo.age };
    // The order itself says what was bought; the answer is read for the balances. A pack differs:
    // its contents come with the answer.
    const goods = [{ itemId, val: count }];
    owner.ask(ROUTE, order, {
      end: () => ifOpen(() => win.setBuyEnabled(true)),
      book: (answer) => this.book(answer, goods),
      show: (answer) => {
        ifOpen(() => win.hide());
        owner.refresh(tab);
        // A recipe is announced by a tip with its cost, other goods by the bonus window. Goods
        // packed by the thousand are shown unpacked: three of 703012 appear as 3000 of 703005.
        if (tab === EntityType.RECIPE) view.showBuyRst(true, itemId, count, answer.type, answer.cost);
        else this.showBonus([{ ...unpackThousands(itemId, count), quality: qualityOf({ type, itemId }) }]);
      },
      refuse: (answer) => {
        this.refuse(answer);
        // Only a recipe refused with this code closes the window and loads the tab anew. After
        // other refusals the window stays, so that the player can choose again.
        if (tab !== EntityType.RECIPE || toNumber(answer.code) !== ONCE) return;
        ifOpen(() => win.hide());
        owner.refresh(tab);
      },
      recover: owner.recover,
      reload: (silence) => {
        // After silence it isn't known whether the order went through. The window still shows the
        // old state, so it closes before the tab is loaded again.
        ifOpen(() => win.hide());
        owner.reload(tab, silence);
      },
    });
  }

  /** Asks before a pack is paid for: its row shows all there is to know, and one tap is soon done by mistake. */
  offerPack(pack: ShopRow): void {
    const key = ViewConst.ShopConfirm;
    const { itemId, coin, price } = pack;
    const question = App.StringUtils.replaceParam(LangResService.getGameUI('shop', 'txtAskPack'), {
      cost: price,
      type: coinName(coin),
      name: nameOf(EntityType.GIFT, itemId),
    });
    // Closes the question before the order goes out, so that it doesn't stay open over the answer.
    const buy = () => {
      App.ViewManager.close(key);
      this.buyGift(pack);
    };
    if (coin === CoinType.FREE) this.buyGift(pack);
    else this.owner.view.showConfirmWin(key, LangResService.getGameUI('common', 'buy'), question, buy);
  }

  private buyGift({ itemId }: ShopRow): void {
    const { owner } = this;
    const { userInfo } = owner;
    const order = { type: EntityType.GIFT, itemId, count: 1, age: userInfo.age };
    owner.ask(ROUTE, order, {
      // What the pack brings is read from the answer, not from the row that was tapped.
      book: (answer) => this.book(answer, readList<BonusItem>(answer.gift)),
      show: ({ gift }) => {
        App.SoundManager.playEffect('pickItem');
        owner.refresh(EntityType.GIFT);
        this.showBonus(readList<BonusItem>(gift));
      },
      refuse: (answer) => this.refuse(answer),
      recover: owner.recover,
      reload: (silence) => owner.reload(EntityType.GIFT, silence),
    });
  }

  private book(answer: Answer, goods: BonusItem[]): void {
    const { userInfo } = this.owner;
    takeBalances(userInfo, answer);
    // takeBalances has already set gold and diamonds to their new totals, so they are left out of
    // the rewards. A player with 250 gold who gets 100 in a pack is told 350; adding the reward as
    // well would make it 450.
    takeRewards(userInfo, answer, goods.filter(isNoMoney));
  }

  /** Whoever has too little money learns how much it is. */
  private refuse(answer: Answer): void {
    this.owner.view.showTipByCode(answer.code);
    takeBalances(this.owner.userInfo, answer);
  }

  private showBonus(rewards: BonusItem[]): void {
    this.owner.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_BONUS, rewards as never);
  }
}

/**
 * The id is compared after unpacking, so that a pack which turns into gold or diamonds is left out
 * too.
 */
const isNoMoney = (one: BonusItem): boolean => !money.includes(unpackReward(one).itemId);
