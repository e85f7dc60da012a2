/*
 * Connects the parts of an exploration: the constructor ties message numbers to handlers, which
 * pass the work on to the view, the wave loop, the tasks or the lottery. exploreInit has to come
 * first, since it stores the user that the helpers read back from this controller and opens the
 * view. When the view reports that the team has set off, inited does what had to wait for that and
 * hands over to the wave loop. Ways out to home, a restart or the boss go through goTo to the
 * dispatcher.
 */
import { BattleController } from '#battle/BattleController';
import type { TaskRecord } from '#battle/BattleHud';
import { AlertWin } from '#common/AlertWin';
import { ArenaInitWin } from '#common/ArenaInitWin';
import { ConfirmWin } from '#common/ConfirmWin';
import { LoadingWin } from '#common/LoadingWin';
import { UseItemWin } from '#common/UseItemWin';
import { UseSkillWin } from '#common/UseSkillWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { ViewConst } from '#consts/ViewConst';
import { loadChatLine } from '#display/loadChatLine';
import type { PillEffect } from '#display/PillTimePresenter';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { Handler } from '#framework/Messages';
import { tell } from '#framework/tell';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { CaveWin } from '#places/explore/CaveWin';
import { ExploreEndWin } from '#places/explore/ExploreEndWin';
import { ExploreLottery } from '#places/explore/ExploreLottery';
import { ExploreTasks } from '#places/explore/ExploreTasks';
import { ExploreView, readOptions } from '#places/explore/ExploreView';
import { WaveLoop } from '#places/explore/WaveLoop';
import { addToBalance, loadBalances } from '#rules/balances';
import { toNumber } from '#rules/toNumber';

const GOLD_A_COIN = 10;
/**
 * However much gold there is, no more coins than this fly at once.
 */
const MOST_COINS = 7;

/**
 * The const assertion keeps each entry a pair of key and class; without it the type would widen to
 * arrays of either.
 */
const windows = [
  [ViewConst.ExploreEnd, ExploreEndWin],
  [ViewConst.ExploreUseItem, UseItemWin],
  [ViewConst.ExploreUseSkill, UseSkillWin],
  [ViewConst.CommonLoading, LoadingWin],
  [ViewConst.ExplorePass, AlertWin],
  [ViewConst.ExploreFail, ConfirmWin],
  [ViewConst.ExploreArenaInit, ArenaInitWin],
  [ViewConst.ExploreGatherConfirm, CaveWin],
] as const;

/** What one looks at while the fight goes on. */
const lookedAt = [
  ViewConst.SlotEquipmentRep,
  ViewConst.SlotEquipmentNew,
  ViewConst.CommonAccessory,
  ViewConst.CommonSkillUpgrade,
  ViewConst.CommonCharInfo,
  ViewConst.CommonAmulets,
  ViewConst.CommonHorses,
  ViewConst.ExploreGatherConfirm,
  ViewConst.ExploreArenaInit,
];

/** The endless way through the layers of a city. */
export class ExploreController extends BattleController {
  /**
   * Initialisers run in this order after super() has returned, so the view exists before the three
   * helpers, but city and both layers are still unset while the view is being built.
   */
  override readonly view = new ExploreView(this, LayerManager.UI_Main);
  city = '';
  /**
   * The board shows this one behind a slash as the total and curLayer before it: with layer 12 and
   * curLayer 3 it reads 3 and /12.
   */
  layer = 1;
  curLayer = 1;
  private readonly waves = new WaveLoop(this);
  private readonly tasks = new ExploreTasks(this);
  private readonly lottery = new ExploreLottery(this);

  constructor() {
    super();
    const { view, waves, tasks, lottery } = this;
    App.ViewManager.register(ViewConst.Explore, view);
    this.addWindows(windows);

    this.registerFunc(GameConst.EXPLORE_INIT, this.exploreInit);
    this.registerFunc(GameConst.EXPLORE_INITED, this.inited);
    this.registerFunc(GameConst.EXPLORE_TO_HOME, () => this.goTo(GameConst.DISPATCH_TO_HOME));
    // The city is read when the message comes, not when it is registered, so a restart leads to
    // the city of the latest exploreInit.
    this.registerFunc(GameConst.EXPLORE_RESTART, () => this.goTo(GameConst.DISPATCH_TO_EXPLORE, this.city, true));
    this.registerFunc(GameConst.EXPLORE_TO_BOSS, this.toBoss);
    // A method handed over by itself loses its object, so the methods of the view and the helpers
    // come with their owner as third argument.
    this.registerFunc(GameConst.EXPLORE_PAUSE, view.pause, view);
    this.registerFunc(GameConst.EXPLORE_RESUME, view.resume, view);
    this.registerFunc(GameConst.EXPLORE_REFRESH_PARTNER, (team: JoinerInfo[]) => view.showPartner(team));
    this.registerFunc(GameConst.EXPLORE_REFRESH_AMULET, () => view.refreshAmulet());

    this.registerFunc(GameConst.BATTLE_GET_MONSTERS, waves.getMonsters, waves);
    this.registerFunc(GameConst.COMMON_BATTLE_SUCCESS, waves.success, waves);
    this.registerFunc(GameConst.COMMON_BATTLE_FAIL, waves.fail, waves);
    this.registerFunc(GameConst.COMMON_TRIP_REFUSED, waves.tripRefused, waves);
    this.registerFunc(GameConst.COMMON_RIGHT_BONUS, this.rightBonus);

    this.registerFunc(GameConst.COMMON_SHOW_TASKBAR, tasks.showAll, tasks);
    this.registerFunc(GameConst.COMMON_HIDE_TASKBAR, () => view.hideTaskBarOp());
    this.registerFunc(GameConst.COMMON_GET_TASK_BONUS, tasks.getBonus, tasks);
    this.registerFunc(GameConst.COMMON_TASK_PROMOTE, ({ taskId, val, curVal }: TaskRecord) =>
      view.taskPromote(taskId, val, curVal),
    );
    this.registerFunc(GameConst.COMMON_TASK_FINISH, ({ taskId, val, curVal }: TaskRecord) =>
      view.taskFinish(taskId, val, curVal),
    );

    this.registerFunc(GameConst.SLOT_WORN, lottery.wear, lottery);
    this.registerFunc(GameConst.SLOT_SHOW_ITEM, (piece: AccessoryInfo) => view.showLotteryRstItem(piece));
    this.registerFunc(GameConst.SLOT_ENABLE_LOTTERY, (flag: boolean) => view.enableLottery(flag));
    this.registerFunc(GameConst.SLOT_SET_AUTO_LABEL, view.setLotteryLab, view);
    this.registerFunc(GameConst.SLOT_SET_VAL, (count: number) => view.setLotteryVal(count));
    // This message brings no count, unlike the one above, so the number comes from the user
    // record, which must be up to date by then.
    this.registerFunc(GameConst.COMMON_REFRESH_LOTTERY, () => view.setLotteryVal(this.userInfo.lottery));
    this.registerFunc(GameConst.SLOT_REFRESH_LV, lottery.refreshLv, lottery);
    // Both messages end in the same method. One that brings only a level counts as not upgrading,
    // by the default of the second parameter.
    this.registerFunc(GameConst.COMMON_REFRESH_LOTTERY_UPGRADE, lottery.refreshLv, lottery);

    this.registerFunc(GameConst.COMMON_REFRESH_CURRENCY, () => {
      view.refreshCurr();
      // The player may be waiting for the gold that a higher level of the lottery costs.
      tell('Slot', GameConst.COMMON_REFRESH_CURRENCY);
    });
    this.registerFunc(GameConst.COMMON_REFRESH_PILL_TIME, (effect: PillEffect) => view.refreshPillTime(effect));
  }

  /**
   * The type parameter ties the arguments to the handler of the message, so a call with the wrong
   * ones does not compile.
   */
  goTo<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.applyControllerFunc(ControllerConst.Dispatch, message, ...args);
  }

  /**
   * Round and options come unchecked: waves.enter turns the first into the round to show, and
   * readOptions makes an empty object of options that lack their marker.
   */
  private exploreInit(
    userInfo: UserInfo,
    city: string,
    layer: number,
    monsters: CharRecord[],
    curLayer: number,
    round: unknown,
    options: unknown,
  ): void {
    // This comes before the calls below because lottery.enter reads userInfo through this
    // controller. City and curLayer are needed later by toBoss and rightBonus.
    Object.assign(this, { userInfo, city, layer, curLayer });
    const { view } = this;
    const { Explore } = ViewConst;
    const shown = this.waves.enter(round);
    // The order differs from that of exploreInit: the monsters come before the two layers here.
    App.ViewManager.open(Explore, userInfo, city, monsters, layer, curLayer, shown, readOptions(options));
    App.ViewManager.prepare(...lookedAt);
    loadChatLine(this);
    this.tasks.refresh();
    // Comes after the view has opened, as it sets the level button and may pause the view for a
    // story.
    this.lottery.enter();
    loadBalances(this, userInfo);
    // Only now messages to the running scene come here.
    ticker.callLater(App.SceneManager.whileHere(() => view.askLottery(GameConst.SLOT_RESUME)));
  }

  /**
   * Runs on the message that the view sends at the end of its own inited, when the team is already
   * running.
   */
  private inited(): void {
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_AMULET_CHK_UPGRADE);
    // Only a player without an amulet needs the tip, so nobody else causes the request. The tip
    // gets true just for a value above zero.
    if (!this.userInfo.amulet) {
      const show = ({ val }: Answer) => this.view.showAmuletTip(toNumber(val) > 0);
      this.ask('char.charHandler.getAmuletVal', {}, { show });
    }
    this.waves.inited();
  }

  private toBoss(monsters: CharRecord[]): void {
    const { city, layer, curLayer } = this;
    // The array holds the arguments for the boss scene, so their order matters.
    this.goTo(GameConst.DISPATCH_TO_SCENE, 'Boss', [city, layer, curLayer, monsters], 'boss');
  }

  /** What an enemy has left flies from where it fell to its counter, which waits for it. */
  private rightBonus(x: number, y: number): void {
    // Taken before the request, so the answer is booked for the user and city that the enemy
    // belonged to, even if the controller has been set up anew meanwhile.
    const { userInfo, view, city, curLayer } = this;
    // The watch has to start before the request, as it is asked in the answer whether the player
    // has left since.
    const hasLeft = App.SceneManager.watchVisit();
    // Each enemy has something of its own: there may be several such questions at a time.
    App.pomelo!.request('city.cityHandler.rightBonus', { city, layer: curLayer }, (answer) => {
      const { error, itemId } = answer;
      const val = toNumber(answer.val);
      // An error or an amount of zero ends it here, with nothing booked and nothing flying.
      if (error || !val) return;
      // Compared as text, so an id that arrives as a number matches, too. Other ids than these two
      // are passed over.
      if (String(itemId) === PropId.GOLD) {
        // Rounded up, so even 1 gold sends a coin: 35 gold gives 4 coins, and from 61 gold on it
        // stays at 7.
        const fly = () => view.showRightCoin(x, y, Math.min(MOST_COINS, Math.ceil(val / GOLD_A_COIN)));
        // The amount is handed on in either case; only the flight depends on the player still
        // being here.
        addToBalance(userInfo, answer, 'gold', val, hasLeft() ? undefined : fly);
      } else if (String(itemId) === PropId.LOTTERY) {
        const fly = () => view.showRightSoul(x, y);
        addToBalance(userInfo, answer, 'lottery', val, hasLeft() ? () => {} : fly);
      }
    });
  }
}
