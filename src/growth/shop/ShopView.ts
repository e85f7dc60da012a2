/*
 * Shows the shop's shelves and draw rooms, and turns taps into messages for the controller, which
 * does the asking. A tap on a tab changes nothing here at first: tab and rows are replaced when
 * loadList, loadGiftList or setUnsealInfo brings the answer. Both lists draw from the one rows
 * array, so it fits just the list that showOnly has made visible. initUI has to run before open,
 * as it builds the rooms, the guest and the cell functions. Messages about draws carry a draw id,
 * from which both the room and its button are worked out.
 */
import { CoinType } from '#consts/CoinType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { MainHeader } from '#display/MainHeader';
import { nameOf } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { pictureMemory } from '#engine/pictureMemory';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BasePanel } from '#framework/BasePanel';
import { coinName, limitText, showPrice } from '#growth/shop/price';
import { isSoldOut, qualityOf, type ShopRow, type ShopTab } from '#growth/shop/ShopRow';
import {
  type DrawLimit,
  type LimitedButton,
  limitedButtons,
  type UnsealInfo,
  UnsealRoom,
} from '#growth/shop/UnsealRoom';
import type { BonusItem } from '#model/BonusItem';
import { readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { findItem } from '#rules/findItem';
import { type NumberLike, toNumber } from '#rules/toNumber';
import { buttonOf, type DrawButton, drawIdOf, kindOf, type UnsealKind } from '#rules/unsealDraws';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Cell = ComponentMap['cmpSItem'];
type PackCell = ComponentMap['cmpShopGiftPack'];

const NOT_OPEN = 702;
const BOUGHT_SOME = 8005;
const BOUGHT_ONE = 8006;
const DAMAGED = 400;
/** Where less is sold, the other boards are empty. */
const BOARD_HEIGHT = 194;
/** What fits into a single row of a pack. */
const SMALL_PACK = 5;
/** Who steps out of the gate. */
const GUEST = '102046';
/** The gate and its guest. Higher screens have more room for them, up to so many times their size. */
const GATE = ['loadIcon', 'imgFigure'] as const;
const LARGEST_GATE = 1.35;
/** So long a tab waits for the pictures of its goods. */
const GOODS_MS = 1000;
/**
 * The time is for one way: from -3 to 3 takes 1200 ms, there and back 2400.
 */
const SWING = { angle: 3, ms: 1200 };

/** The market house: the shelves of the tabs, and the rooms in which partners, skills and amulets are called. */
export class ShopView extends BasePanel {
  declare protected _view: ComponentMap['panelShop'];
  protected override background = 'default_bg';
  header!: MainHeader;
  private guest!: FigurePlace;
  private readonly rooms = new Map<UnsealKind, UnsealRoom>();
  private userInfo!: UserInfo;
  /** The tab whose goods show. */
  private tab: ShopTab = EntityType.ITEM;
  /**
   * The cell functions look rows up by index when they draw, so the array is replaced before a
   * list gets its new count.
   */
  private rows: ShopRow[] = [];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelShop');
    this.header = new MainHeader(this._controller, this._view.get('cmpEntry'), 'shop');
    const rooms = this._view.get('cmpUnseal');
    this.addRoom(EntityType.PARTNER, rooms.get('cmpPartner'));
    this.addRoom(EntityType.SKILL, rooms.get('cmpSkill'));
    this.addRoom(EntityType.AMULET, rooms.get('cmpAmulet'));
    this.guest = new FigurePlace(rooms.get('cmpPartner').get('imgFigure'), SpineType.CHAR, 0.62, 34);
    const list = this._view.get('listItem');
    // loadList fills whole boards, so there can be more cells than rows. With 7 rows and 9 cells,
    // indexes 7 and 8 become empty niches, and render and onItemTap pass them by, since rows[7] is
    // undefined.
    list.itemFor = (index) => (index < this.rows.length ? 'cmpSItem' : 'emptyNiche');
    list.render = (index, cell) => index < this.rows.length && this.renderListItem(this.rows[index], cell as Cell);
    list.onItemTap = (index) => index < this.rows.length && this.askDetail(this.rows[index]);
    this.bindTabs();
  }

  override open(userInfo: UserInfo, tab: ShopTab): void {
    super.open();
    // Comes first: markTab and loadList read the tab, and the cells and rooms need the player for
    // their prices.
    Object.assign(this, { userInfo, tab });
    this.markTab();
    // The shelves start with bare niches. As rows is empty then, the loadList that brings the
    // goods counts as new.
    if (tab === EntityType.UNSEAL) this.enterRooms();
    else this.loadList([], tab);
    this.header.open(userInfo);
    this.header.showPartnerTip(toNumber(userInfo.charUpdate) === 1);
    // Held back until the tutorial is finished. Before that, the skill room keeps the visibility
    // its component was made with.
    if (userInfo.tutorial === JobStatus.FINISH) {
      this._view.get('cmpUnseal').get('cmpSkill').visible = true;
      for (const room of this.rooms.values()) room.awaitLevel();
    }
    this.hangLanterns();
    // Sent last, because the controller answers by filling the tab, and player and tab must be in
    // place for that.
    this.applyFunc(GameConst.SHOP_INITED, tab);
  }

  override close(...args: unknown[]): void {
    // The lanterns swing in an endless loop with this view as owner, so they are stopped here;
    // open starts them afresh.
    stopTweens(this);
    this.guest.clear();
    // Emptied together with both counts, so no cell is left that points to a row which is gone.
    this.rows = [];
    this._view.get('listItem').count = 0;
    this._view.get('listGift').count = 0;
    super.close(...args);
  }

  override onResize(): void {
    super.onResize();
    const hall = this._view.get('cmpUnseal').get('cmpPartner');
    for (const name of GATE) {
      const part = hall.get(name);
      // The middle of the lower edge: a larger scale lets the part grow upwards and to both sides
      // while its foot stays put.
      part.setAnchor(0.5, 1);
      part.place(hall.width, hall.height);
      // Held between 1 and LARGEST_GATE. With loadIcon 1000 high, a y of 1200 gives 1.2, a y of
      // 1500 gives 1.5 and is cut to 1.35, and a y of 800 is raised to 1.
      part.scale.set(Math.max(1, Math.min(LARGEST_GATE, part.y / hall.get('loadIcon').height)));
    }
  }

  // ---- Tabs

  private bindTabs(): void {
    const tabs = this._view.get('cmpType');
    const toTab = (button: 'btnItem' | 'btnPill' | 'btnRecipe', tab: ShopTab) => {
      tabs.get(button).onTap = () => this.leaveTab(() => this.applyFunc(GameConst.SHOP_GET_ITEMS, tab));
    };
    toTab('btnItem', EntityType.ITEM);
    toTab('btnPill', EntityType.PILL);
    toTab('btnRecipe', EntityType.RECIPE);
    tabs.get('btnUnseal').onTap = () => this.leaveTab(() => this.applyFunc(GameConst.SHOP_GET_UNSEAL));
    tabs.get('btnGift').onTap = () => this.leaveTab(() => this.applyFunc(GameConst.SHOP_GET_GIFT));
    // Gold and diamonds go through the Dispatch controller, while the other tabs ask this view's
    // own.
    for (const [button, tab] of [
      ['btnGold', EntityType.GOLD],
      ['btnDiamond', EntityType.DIAMOND],
    ] as const) {
      tabs.get(button).onTap = () =>
        this.leaveTab(() => this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, tab));
    }
  }

  /** The tab stays marked until the goods of the other one have come: so no row stands under a wrong name. */
  private leaveTab(go: () => void): void {
    // this.tab is still the old one here, so a mark that the tap has moved goes back before the
    // request leaves.
    this.markTab();
    go();
  }

  private markTab(): void {
    this._view.get('cmpType').pages('ctrlType').selectedPage = this.tab;
  }

  /** The tab whose goods show. */
  get shownTab(): ShopTab {
    return this.tab;
  }

  /**
   * The shelves belong to both lists, so they are hidden just for the rooms.
   */
  private showOnly(part: 'listItem' | 'listGift' | 'cmpUnseal'): void {
    for (const name of ['listItem', 'listGift', 'cmpUnseal'] as const) this._view.get(name).visible = name === part;
    this._view.get('cmpShelves').visible = part !== 'cmpUnseal';
  }

  // ---- Goods

  loadList(rows: ShopRow[], tab: ShopTab): void {
    // Worked out before tab and rows are overwritten. Goods fetched anew for the same tab, as
    // after a purchase, aren't new: the list keeps its place and doesn't wait for pictures.
    const isNew = tab !== this.tab || !this.rows.length;
    if (isNew) pictureMemory.open(GOODS_MS, [this._view.get('cmpType')]);
    Object.assign(this, { rows, tab });
    this.markTab();
    this.showOnly('listItem');
    const list = this._view.get('listItem');
    // The larger of what the goods need and what the height shows. With 3 columns, 7 rows need 3
    // boards, but a list 800 high has room for floor(800 / 194) = 4, which makes 12 cells, 5 of
    // them empty.
    const boards = Math.max(Math.ceil(rows.length / list.columns), Math.floor(list.height / BOARD_HEIGHT));
    list.count = boards * list.columns;
    if (isNew) list.scrollTo(0);
  }

  loadGiftList(packs: ShopRow[]): void {
    if (this.tab !== EntityType.GIFT) pictureMemory.open(GOODS_MS, [this._view.get('cmpType')]);
    Object.assign(this, { rows: packs, tab: EntityType.GIFT });
    this.markTab();
    this.showOnly('listGift');
    const list = this._view.get('listGift');
    // Needs no check of the index, unlike listItem, because the count is exactly the number of
    // packs. Five things still fit the small cell; six take the larger one.
    list.itemFor = (index) => (this.rows[index].gift.length > SMALL_PACK ? 'cmpShopGiftPack2' : 'cmpShopGiftPack');
    list.render = (index, cell) => this.renderGiftItem(this.rows[index], cell as PackCell);
    list.count = packs.length;
  }

  private renderListItem(row: ShopRow, cell: Cell): void {
    cell.icon = row.itemId;
    cell.get('name').text = nameOf(row.type, row.itemId);
    UIUtils.setQualityBg(cell.get('bg'), qualityOf(row));
    cell.get('txtLimit').text = limitText(row);
    const isOut = isSoldOut(row);
    showPrice(cell, row, this.userInfo, isOut || row.isOwned);
    // An owned recipe is pale like a sold-out row but still takes taps, so its details can be
    // opened. Both states are written each time, as a refresh draws over cells already in use.
    cell.touchable = !isOut;
    cell.get('icon').alpha = cell.get('bg').alpha = isOut || row.isOwned ? 0.55 : 1;
  }

  private renderGiftItem(row: ShopRow, cell: PackCell): void {
    cell.get('labTitle').text = nameOf(EntityType.GIFT, row.itemId);
    cell.get('txtLimit').text = limitText(row);
    showPrice(cell, row, this.userInfo);
    cell.touchable = !isSoldOut(row);
    // Whichever button is tapped, the details of this pack open. The handler holds the row itself,
    // so it has to be set anew at each render.
    for (const name of ['btnBuy', 'btnCurrency', 'btnFree'] as const) cell.get(name).onTap = () => this.askDetail(row);
    cell.get('listItem').showRows('cmpItemProp072', row.gift, showContent);
  }

  private askDetail(row: ShopRow): void {
    // The tab goes along because the controller picks the window by it.
    this.applyFunc(GameConst.SHOP_GET_DETAIL, row, this.tab);
  }

  /** Tells what was bought, if it was. */
  showBuyRst(isBought: boolean, itemId: string, count: number, coin: CoinType, cost: number): void {
    if (!isBought) return;
    // Points, like a coin without a name, leave this empty, and the tip is then DAMAGED instead of
    // a sentence with a gap.
    const type = coin === CoinType.POINT ? '' : coinName(coin);
    if (!type) this.showTipByCode(DAMAGED);
    else
      this.showTipByCode(count > 1 ? BOUGHT_SOME : BOUGHT_ONE, {
        cost,
        type,
        val: count,
        name: findItem(itemId).name,
      });
  }

  // ---- Draws

  private addRoom(kind: UnsealKind, parts: ComponentMap['unsealRoom'] | ComponentMap['unsealHall']): void {
    const room = new UnsealRoom(
      kind,
      parts as ComponentMap['unsealRoom'],
      (button) => this.draw(kind, button),
      () => this.applyFunc(GameConst.SHOP_SHOW_SLOT_LV, kind),
    );
    this.rooms.set(kind, room);
  }

  private draw(kind: UnsealKind, button: DrawButton): void {
    if (button === 'btnDraw20') {
      if (App.GlobalData.AD === 'None') this.showTipByCode(NOT_OPEN);
      return;
    }
    // Locked before the message goes out, so a second tap can't ask for the same draw again. It
    // stays locked until enableSlotBtn is called with true.
    this.enableSlotBtn(kind, button, false);
    this.applyFunc(GameConst.SHOP_SLOT, kind, drawIdOf(kind, button), button);
  }

  setUnsealInfo(info: UnsealInfo): void {
    for (const room of this.rooms.values()) room.show(info, this.userInfo.diamond);
    // The rooms take the new data in any case. If the tab was already this one, open or an earlier
    // answer has marked it and entered the rooms.
    if (this.tab === EntityType.UNSEAL) return;
    this.tab = EntityType.UNSEAL;
    this.markTab();
    this.enterRooms();
  }

  /** Another player has drawn nothing of what the former one has. */
  forget(): void {
    for (const room of this.rooms.values()) room.forget();
  }

  private enterRooms(): void {
    this.showOnly('cmpUnseal');
    this.guest.show(GUEST);
  }

  /** Only free draws have a used form. */
  setFreeSlotBtnStatus(drawId: string, isFree: boolean): void {
    // Ids that belong to another button are passed over.
    if (buttonOf(drawId) === 'btnDraw10') this.roomOf(drawId).setFree(isFree);
  }

  setSlotProg(drawId: string, drawn: NumberLike | undefined): void {
    this.roomOf(drawId).showLevel(drawn);
  }

  /** None for a free draw. */
  getUnsealBtnByItemId(drawId: string): LimitedButton | undefined {
    // Searching the list instead of casting gives the narrower type, and undefined for a button
    // that has no limit.
    return limitedButtons.find((name) => name === buttonOf(drawId));
  }

  setUnsealLimit(button: LimitedButton, drawId: string, limit: DrawLimit): void {
    this.roomOf(drawId).setLimit(button, limit);
  }

  enableSlotBtn(kind: UnsealKind, button: DrawButton, isEnabled: boolean): void {
    this.rooms.get(kind)!.button(button).touchable = isEnabled;
  }

  private roomOf(drawId: string): UnsealRoom {
    // Relies on initUI having added a room for this kind. For another kind the result would be
    // undefined despite the !, and the caller would throw.
    return this.rooms.get(kindOf(drawId))!;
  }

  private hangLanterns(): void {
    const places = [this._view.get('cmpShelves'), this._view.get('cmpUnseal').get('cmpPartner')];
    for (const lantern of places.flatMap((place) => [place.get('imgLanternLeft'), place.get('imgLanternRight')])) {
      // The middle of the upper edge, so the lantern swings as if from a hook.
      lantern.origin.set(lantern.width / 2, 0);
      // Starts where the loop ends, so one round passes into the next without a jump.
      lantern.angle = -SWING.angle;
      tween(lantern, this)
        .to({ angle: SWING.angle }, SWING.ms, Ease.sineInOut)
        .to({ angle: -SWING.angle }, SWING.ms, Ease.sineInOut)
        .loop();
    }
  }

  // ---- Header

  setCoin(diamond: number, gold: number): void {
    // Mind the order: diamonds come first here, but setCurrency takes gold first.
    UIUtils.setCurrency(this._view.get('cmpEntry').get('cmpCurrency'), gold, diamond);
  }

  /** Counts to what the player has now. Prices turn red or back with it. */
  refreshCoinEffe(): void {
    const { gold, diamond } = this.userInfo;
    this.refreshCurrencyEffe(this._view.get('cmpEntry').get('cmpCurrency'), gold, diamond);
    // The hidden list must be left alone, since rows no longer fits its count. With 8 packs drawn
    // earlier and 3 rows now, index 5 would read gift of undefined.
    for (const name of ['listItem', 'listGift'] as const)
      if (this._view.get(name).visible) this._view.get(name).refresh();
    // Unlike the lists, the rooms keep no rows, so their prices are renewed even while they are
    // hidden.
    for (const room of this.rooms.values()) room.showPrices(diamond);
  }
}

/**
 * Fills one cell of a pack's contents. It uses nothing of the view, so showRows can be given the
 * bare function.
 */
function showContent(cell: ComponentMap['cmpItemProp072'], item: BonusItem): void {
  cell.icon = readText(item.itemId);
  cell.get('txtVal').text = App.NumberUtils.getCnShort(toNumber(item.val));
  UIUtils.setQualityBg(cell.get('imgBg'), readWhole(item.quality, 1, 10));
}
