/*
 * Links the shop's messages to the view, the purchases and the draws, and turns server answers
 * into goods on the shelves. Opening takes two steps: shopInit keeps the player and opens the
 * view, which sends SHOP_INITED back once it stands, and then the tab is filled. Goods for a tab
 * go through fetch, which notes that tab in wantedTab, so a late answer for another tab isn't
 * shown. A tapped row comes back as SHOP_GET_DETAIL and leads to the window that fits its tab.
 */
import { ConfirmWin } from '#common/ConfirmWin';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { loadChatLine } from '#display/loadChatLine';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { expectSoon } from '#framework/expectSoon';
import { LayerManager } from '#framework/LayerManager';
import { tellGuide } from '#framework/tellGuide';
import { tellRefusal } from '#framework/tellRefusal';
import { DiamondDetailWin } from '#growth/shop/DiamondDetailWin';
import { Draws } from '#growth/shop/Draws';
import { GiftDetailWin } from '#growth/shop/GiftDetailWin';
import { GoldDetailWin } from '#growth/shop/GoldDetailWin';
import { ItemDetailWin } from '#growth/shop/ItemDetailWin';
import { Purchases } from '#growth/shop/Purchases';
import { RecipeDetailWin } from '#growth/shop/RecipeDetailWin';
import { readRows, type ShopRow, type ShopTab } from '#growth/shop/ShopRow';
import { ShopView } from '#growth/shop/ShopView';
import { SlotLvWin } from '#growth/shop/SlotLvWin';
import { SlotRstWin } from '#growth/shop/SlotRstWin';
import type { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { loadBalances, recount, takeBalances } from '#rules/balances';

/**
 * Window keys with their classes, registered together by the constructor. getDetail opens four of
 * them by the same keys.
 */
const windows = [
  [ViewConst.ShopItemDetailWin, ItemDetailWin],
  [ViewConst.ShopGoldDetailWin, GoldDetailWin],
  [ViewConst.ShopGiftWin, GiftDetailWin],
  [ViewConst.ShopDiamondDetailWin, DiamondDetailWin],
  [ViewConst.ShopRecipeDetailWin, RecipeDetailWin],
  [ViewConst.ShopConfirm, ConfirmWin],
  [ViewConst.ShopSlotRstWin, SlotRstWin],
  [ViewConst.ShopSlotLvWin, SlotLvWin],
] as const;

/**
 * Refusal codes of buyDiamondFake whose text is picked by age instead of by the code.
 */
const MINORS = [8021, 8022];
const NO_PAYMENTS = 8017;
/** By the band of ages. */
const minorTexts: Record<number, number> = { 0: 8018, 8: 8019, 16: 8020 };

/** The shop: goods, packs and draws. The server decides all; this asks it and shows what comes of it. */
export class ShopController extends BaseController {
  /**
   * Unset until shopInit runs. The view is handed the same object, so a change made in it is seen
   * by both.
   */
  userInfo!: UserInfo;
  readonly view = new ShopView(this, LayerManager.UI_Main);
  private readonly purchases = new Purchases(this);
  private readonly draws = new Draws(this);
  /** The tab that was asked for last: only its goods are shown. */
  private wantedTab: ShopTab = EntityType.UNSEAL;
  /** A pill whose window opens by itself once it is there. */
  private itemToOpen = '';

  constructor() {
    super();
    // The field initialisers have run once super returns, so these three exist here. Their methods
    // are registered with the owner as third argument, since a bare method reference carries no
    // this.
    const { view, purchases, draws } = this;
    App.ViewManager.register(ViewConst.Shop, view);
    this.addWindows(windows);
    this.registerFunc(GameConst.SHOP_INIT, this.shopInit);
    this.registerFunc(GameConst.SHOP_INITED, this.inited);
    this.registerFunc(GameConst.SHOP_GET_ITEMS, this.getItems);
    this.registerFunc(GameConst.SHOP_GET_GIFT, this.getGift);
    this.registerFunc(GameConst.SHOP_GET_UNSEAL, this.getUnseal);
    this.registerFunc(GameConst.SHOP_GET_DETAIL, this.getDetail);
    this.registerFunc(GameConst.SHOP_BUY_ITEM, purchases.buy, purchases);
    this.registerFunc(GameConst.SHOP_SLOT, draws.slot, draws);
    this.registerFunc(GameConst.SHOP_SHOW_SLOT_LV, draws.showSlotLv, draws);
    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, view.refreshCoinEffe, view);
  }

  /**
   * The view is made once and outlives the account, so what its rooms hold of the former player
   * has to go here.
   */
  override onAccountChange(): void {
    super.onAccountChange();
    this.view.forget();
  }

  private shopInit(userInfo: UserInfo, tab: ShopTab = EntityType.UNSEAL, pillId?: string): void {
    this.userInfo = userInfo;
    // Set before the view opens, because SHOP_INITED reads it. String() matters as getItems
    // compares with ===: the number 12 would not match the text '12'. Other tabs empty it, so no
    // id is left from an earlier visit.
    this.itemToOpen = tab === EntityType.PILL && pillId ? String(pillId) : '';
    App.ViewManager.open(ViewConst.Shop, userInfo, tab);
    this.applyFunc(GameConst.COMMON_REFRESH_AVATAR_TIP);
  }

  private inited(tab: ShopTab): void {
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    loadChatLine(this);
    this.fill(tab, this.itemToOpen);
    // fill has already passed the id on as an argument, so the answer still finds it, while a
    // later SHOP_INITED doesn't open the window again.
    this.itemToOpen = '';
    loadBalances(this, this.userInfo);
  }

  // ---- Tabs

  private fill(tab: ShopTab, itemToOpen?: string): void {
    // Draws and packs have routes of their own. The other tabs share getItems, and there alone
    // itemToOpen counts.
    if (tab === EntityType.UNSEAL) this.getUnseal();
    else if (tab === EntityType.GIFT) this.getGift();
    else this.getItems(tab, itemToOpen);
  }

  /** After a purchase: the goods anew, if the player still has them before him. */
  refresh(tab: ShopTab): void {
    // Both must hold. If pills show but recipes have been tapped, wantedTab is already the
    // recipes; fetching pills now would set it back and drop the recipes on their way.
    if (tab === this.view.shownTab && tab === this.wantedTab) this.fill(tab);
  }

  /** After silence it may have been paid: the player sees how things stand. */
  reload(tab: ShopTab, silence: Answer): void {
    tellRefusal(silence);
    this.refresh(tab);
  }

  /** The same for what he has, wherever he is. */
  readonly recover = (): void => recount(this, this.userInfo);

  private getItems(type: ShopTab, itemToOpen?: string): void {
    this.fetch(type, 'shop.shopHandler.getShopItems', { type }, ({ items }) => {
      // The tab stands in as type for records that carry none.
      const rows = readRows(items, type);
      this.view.loadList(rows, type);
      // Searched among the rows that passed readRows, so an id that isn't for sale opens nothing.
      // Without an id the search is skipped.
      const found = itemToOpen && rows.find(({ itemId }) => itemId === itemToOpen);
      if (found) this.getDetail(found, type);
    });
  }

  private getGift(): void {
    this.fetch(EntityType.GIFT, 'shop.shopHandler.getGift', {}, ({ gift }) =>
      this.view.loadGiftList(readRows(gift, EntityType.GIFT)),
    );
  }

  private getUnseal(): void {
    this.fetch(EntityType.UNSEAL, 'bag.bagHandler.unsealInfo', {}, ({ info }) => {
      this.view.setUnsealInfo(info ?? {});
      tellGuide(NewbieStepType.SCENE, SceneConsts.Shop);
    });
  }

  /**
   * The tab asked for last wins. Tap pills, then recipes: wantedTab is the recipes, so the answer
   * with the pills is dropped, whichever of the two comes first.
   */
  private fetch(tab: ShopTab, route: string, body: object, show: AnswerCallback): void {
    this.wantedTab = tab;
    const showWanted = (answer: Answer) => {
      if (this.wantedTab === tab) show(answer);
    };
    const refuse = (answer: Answer) => {
      // A refused tab is no longer wanted, so wantedTab falls back to what is on screen; otherwise
      // refresh, which needs the two to agree, would do nothing. If another tab was asked for
      // meanwhile, its claim stays.
      if (this.wantedTab === tab) this.wantedTab = this.view.shownTab;
      tellRefusal(answer);
    };
    App.EasyLoading.showLoading();
    const arrive = expectSoon(this.view);
    // Doesn't look at wantedTab: this request put up its own loading sign, which must come down
    // even if the answer is dropped.
    const end = () => {
      App.EasyLoading.hideLoading();
      arrive();
    };
    this.ask(route, body, { show: showWanted, refuse, end, anew: true });
  }

  /** Diamonds for a trial; nothing asks for it. The law keeps minors from paying much. */
  buyDiamondFake(itemId: string): void {
    const { age } = this.userInfo;
    const body = { itemId, channel: App.GlobalData.pay, age };
    this.ask('bag.bagHandler.fakeCredit', body, {
      book: (answer) => takeBalances(this.userInfo, answer),
      recover: this.recover,
      // The age is looked up by exact key: code 8021 with age 8 shows 8019, while age 10 has no
      // entry and shows 8017. Codes outside MINORS are shown as they came.
      refuse: ({ code }) =>
        this.view.showTipByCode(MINORS.includes(Number(code)) ? (minorTexts[age] ?? NO_PAYMENTS) : code),
    });
  }

  // ---- Details

  private getDetail(row: ShopRow, tab: ShopTab): void {
    const { userInfo } = this;
    const show = (window: number, ...args: unknown[]) => App.ViewManager.openWin(window, row, tab, userInfo, ...args);
    // The tab decides, not row.type. Packs are handed to the purchases, and goods such as items
    // and pills end in the last branch.
    if (tab === EntityType.GIFT) this.purchases.offerPack(row);
    else if (tab === EntityType.DIAMOND) show(ViewConst.ShopDiamondDetailWin, userInfo.diamond);
    else if (tab === EntityType.GOLD) show(ViewConst.ShopGoldDetailWin, userInfo.gold);
    else if (tab === EntityType.RECIPE) show(ViewConst.ShopRecipeDetailWin, row.isOwned, row.herbs);
    else {
      // Here a request lies between tap and window. So the wish is noted first and checked again
      // on the answer, along with the tab, lest the window open over other goods.
      const isWanted = App.ViewManager.want(ViewConst.ShopItemDetailWin);
      this.ask(
        'bag.bagHandler.getPlayerItem',
        { itemId: row.itemId },
        {
          show: ({ val }) => {
            if (isWanted() && tab === this.view.shownTab) show(ViewConst.ShopItemDetailWin, val);
          },
        },
      );
    }
  }
}
