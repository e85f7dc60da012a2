/*
 * Wires the player's homeland together: it registers the screen and its windows, binds messages to
 * their handlers and puts what the server answers into the shared records and onto the screen.
 * viewInit stores the user and the buildings before it opens the view; the view then sends a
 * message back, and inited starts what needs an open screen. Requests about the player's own
 * homeland go through askHome, so that whoever asks, stock and buildings are updated in the same
 * way. The helpers built here get this controller and reach userInfo and each other through it.
 */
import { ArenaInitWin } from '#common/ArenaInitWin';
import { SpeedUpWin } from '#common/SpeedUpWin';
import { BuildingType } from '#consts/BuildingType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { loadChatLine } from '#display/loadChatLine';
import { DramaUtils } from '#drama/DramaUtils';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { Change, Showing } from '#framework/Questions';
import type { BuildingRecord } from '#model/BuildingInfo';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { ArenaEntry } from '#places/homeland/ArenaEntry';
import { ArenaWin } from '#places/homeland/ArenaWin';
import { BuildingInfoValWin } from '#places/homeland/BuildingInfoValWin';
import { BuildingInfoWin } from '#places/homeland/BuildingInfoWin';
import { Buildings } from '#places/homeland/Buildings';
import { HomelandView } from '#places/homeland/HomelandView';
import { HouseWin } from '#places/homeland/HouseWin';
import { OppoWin } from '#places/homeland/OppoWin';
import { Prayers } from '#places/homeland/Prayers';
import { SlotInfoWin } from '#places/homeland/SlotInfoWin';
import { SlotTreeRstWin } from '#places/homeland/SlotTreeRstWin';
import { TreasuryInfoWin } from '#places/homeland/TreasuryInfoWin';
import { UpdateItemWin } from '#places/homeland/UpdateItemWin';
import { Workers } from '#places/homeland/Workers';
import type { BalanceAnswer } from '#rules/BuildingUtils';
import { loadBalances, recount, takeStock } from '#rules/balances';

const { UI_Main, UI_Popup } = LayerManager;

/**
 * addWindows gets these rows in the constructor. `as const` keeps each a fixed triple of key,
 * class and layer; without it the rows would widen to arrays of mixed values.
 */
const windows = [
  [ViewConst.HomelandBuildingInfo, BuildingInfoWin, UI_Main],
  [ViewConst.HomelandUpgradeSpeedUp, SpeedUpWin, UI_Main],
  [ViewConst.HomelandArena, ArenaWin, UI_Main],
  [ViewConst.HomelandHouse, HouseWin, UI_Main],
  [ViewConst.HomelandBuildingValInfo, BuildingInfoValWin, UI_Main],
  [ViewConst.HomelandOppo, OppoWin, UI_Main],
  [ViewConst.HomelandSlotInfo, SlotInfoWin, UI_Main],
  [ViewConst.HomelandSlotRst, SlotTreeRstWin, UI_Popup],
  [ViewConst.HomelandArenaInit, ArenaInitWin, UI_Popup],
  [ViewConst.HomelandTreasuryInfo, TreasuryInfoWin, UI_Popup],
  [ViewConst.HomelandUpdateItem, UpdateItemWin, UI_Popup],
] as const;

const STORY = 'homeland_freshman';

/** The player's own valley, with its buildings and the way to the arena. */
export class HomelandController extends BaseController {
  /**
   * Unset until viewInit has run, whatever the `!` says, so the helpers must not read it while
   * they are being built.
   */
  userInfo!: UserInfo;
  readonly view = new HomelandView(this, UI_Main);
  readonly buildings = new Buildings(this);
  readonly workers = new Workers(this);
  readonly prayers = new Prayers(this);

  constructor() {
    super();
    const { view } = this;
    new ArenaEntry(this);
    App.ViewManager.register(ViewConst.Homeland, view);
    this.addWindows(windows);
    this.registerFunc(GameConst.HOMELAND_INIT, this.viewInit);
    this.registerFunc(GameConst.HOMELAND_INITED, this.inited);
    // One handler serves all four: showStock redraws the whole stock from userInfo, so it doesn't
    // matter which part has changed.
    for (const message of [
      GameConst.HOMELAND_REFRESH_FOOD,
      GameConst.HOMELAND_REFRESH_MITHRIL,
      GameConst.HOMELAND_REFRESH_WOOD,
      GameConst.COMMON_REFRESH_CURRENCY,
    ]) {
      this.registerFunc(message, this.showStock);
    }
    this.registerFunc(GameConst.HOMELAND_REFRESH_MAKE_BAR, this.refreshMakeBar);
    this.registerFunc(GameConst.HOMELAND_TO_OPPOLAND, this.toOppoland);
    this.registerFunc(GameConst.HOMELAND_SHOW_TREASRUY, this.showTreasury);
    // This handler belongs to the view and not to the controller, so the view goes along as its
    // receiver.
    this.registerFunc(GameConst.HOMELAND_SHOW_BUILDING_MSG, view.showBuildingMsg, view);
  }

  get isHere(): boolean {
    return App.ViewManager.isShow(ViewConst.Homeland);
  }

  /**
   * Asks about the homeland. Whatever the answer tells of the stock and the buildings is booked and shown. After silence
   * the screen asks how they all stand.
   */
  askHome(
    method: string,
    body: { type?: string; all?: boolean },
    { book, show, ...others }: Showing & Pick<Change, 'book' | 'anew'>,
  ): void {
    this.ask(`city.cityHandler.${method}`, body, {
      // The caller's own `book` and `show` run after the common ones and so find the stock and the
      // buildings already updated. Prayers relies on this when it looks up the temple in its
      // `show`.
      book: (answer) => {
        this.book(answer);
        book?.(answer);
      },
      show: (answer) => {
        this.show(answer);
        show?.(answer);
      },
      // A refusal goes to the building the request names. Requests without a type, such as those
      // for prayers, count as the slot building's.
      refuse: (answer) => this.buildings.refuse(body.type ?? BuildingType.SLOT, answer),
      // The caller's options are spread after this line, so they may replace `refuse` and
      // `reload`. Passing `reload: undefined` switches the reload off, since a spread copies
      // undefined too.
      reload: () => this.reload(),
      ...others,
      // Stands after the spread, so a caller can't replace it.
      recover: () => recount(this, this.userInfo),
    });
  }

  book(answer: Answer): void {
    takeStock(this.userInfo, answer, answer as BalanceAnswer);
    this.buildings.book(answer);
  }

  /**
   * showStock checks for itself whether the homeland is on screen; the buildings are told in
   * either case.
   */
  show(answer: Answer): void {
    this.showStock();
    this.buildings.show(answer);
  }

  /** Until then the player can do nothing twice. What can't be told is no place to stay. */
  private reload(): void {
    App.EasyLoading.showLoading();
    const end = App.SceneManager.whileHere(() => App.EasyLoading.hideLoading());
    // Replaces askHome's own refusal, which would blame the slot building because the body names
    // no type. Here the player sees the reason and is sent away from the screen.
    const refuse = ({ code }: Answer) => {
      this.view.showTipByCode(code);
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
    };
    // Without `reload: undefined`, silence in answer to this request would start another reload,
    // and so on without end.
    this.askHome('getBuilding', {}, { end, refuse, reload: undefined, anew: true });
  }

  showStock(): void {
    // Stock messages can come while another place is shown. The view has no components or userInfo
    // to draw from before it has been opened.
    if (!this.isHere) return;
    this.view.showStock();
    this.buildings.showStock();
  }

  /**
   * The order matters: the view is opened with `buildings.all`, and its open sends
   * HOMELAND_INITED, whose handler reads `userInfo` from here. Both must be filled by then.
   */
  private viewInit(userInfo: UserInfo, buildings: BuildingRecord[]): void {
    this.userInfo = userInfo;
    this.buildings.begin(buildings);
    App.ViewManager.open(ViewConst.Homeland, userInfo, this.buildings.all);
    this.applyFunc(GameConst.COMMON_REFRESH_AVATAR_TIP);
  }

  private inited(): void {
    const { userInfo, view } = this;
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    this.buildings.startCheck();
    loadChatLine(this);
    DramaUtils.tellOnce(view, STORY, userInfo, () => {});
    loadBalances(this, userInfo);
  }

  /** Into the homeland of a rival; nothing asks for it yet. */
  private toOppoland(id: string, name: string): void {
    // Uses `ask` and not askHome: the building in this answer is the rival's and goes on to the
    // other scene, while askHome would book it among the player's own.
    const show = ({ building }: Answer) =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SCENE, 'Oppoland', [building, id, name]);
    this.ask('city.cityHandler.enterArena', { id }, { show });
  }

  /** The yards bring in what they make once a minute. */
  private refreshMakeBar(second: number): void {
    // With no such window to be found, the second is simply dropped.
    App.ViewManager.getView<BuildingInfoValWin>(ViewConst.HomelandBuildingValInfo)?.refreshMakeBar(second);
  }

  private showTreasury(): void {
    const key = ViewConst.HomelandTreasuryInfo;
    // Undefined while no building is marked as the treasury; both calls below then get undefined.
    const treasury = this.buildings.all.find((building) => building.treasury)?.type;
    App.ViewManager.openWin(key, this.userInfo, treasury);
    // Must follow openWin, because the `!` counts on the window being there.
    App.ViewManager.getView<TreasuryInfoWin>(key)!.setOldTreasury(treasury);
  }
}
