/*
 * Runs a practice fight in a loop, with one controller and one of two views. `introduce` opens the
 * window that presents both sides; its message leads to `enter`, which builds the view afresh, and
 * the view's `inited` starts the fight through `begin`. A won duel or any defeat plays the finale
 * and enters again after a rest. A won wave moves on instead, and `refreshRight` asks the
 * controller for the next enemies.
 */
import { BaseArenaView } from '#battle/BaseArenaView';
import { BaseCombatView } from '#battle/BaseCombatView';
import { BattleController } from '#battle/BattleController';
import type { TaskRecord } from '#battle/BattleHud';
import { ArenaInitWin } from '#common/ArenaInitWin';
import { ArenaType } from '#consts/ArenaType';
import { GameConst } from '#consts/GameConst';
import { TaskType } from '#consts/TaskType';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import { createEnemies, createPlayer, isTeam, type Sides } from '#tools/gallery/battle/sides';
import { uiRoot } from '#ui/uiRoot';

const REST_MS = 2500;
const task: TaskRecord = {
  ...{ type: TaskType.DEFEATENEMY, taskId: '1', id: '1', val: 20, curVal: 0 },
  ...{ isFinished: 0, isBonus: 0, bonus: [{ itemId: '702001', val: 20 }] },
};

/**
 * Gives each fight its own number, under which its intro is registered, so a new fight doesn't
 * share the key of the one it replaces.
 */
let intros = 0;

/** Wave after wave, or the same duel again and again. */
export class Fight extends BattleController {
  readonly view: BaseCombatView;
  /**
   * The timer for the next round, kept so that `leave` can stop it.
   */
  private rest: TimerId = 0;
  private readonly intro = ++intros;

  constructor(private readonly sides: Sides) {
    super();
    this.userInfo = createPlayer(sides);
    const isDuel = isTeam(sides.enemy);
    this.view = isDuel ? new Duel(this, LayerManager.UI_Main) : new Wave(this, LayerManager.UI_Main);
    // The view is chosen once and reused for all rounds, so what a victory means is settled here
    // too: a duel is over, while a wave walks on to the next.
    this.registerFunc(GameConst.COMMON_BATTLE_SUCCESS, () => {
      if (isDuel) this.end(true);
      else this.view.leftMove();
    });
    this.registerFunc(GameConst.COMMON_BATTLE_FAIL, () => this.end(false));
  }

  private end(isWon: boolean): void {
    this.view.finale.play(isWon);
    this.rest = after(REST_MS, () => this.enter());
  }

  /** Both sides are shown before they meet. */
  introduce(): void {
    const { ViewManager } = App;
    const { intro, userInfo } = this;
    // The window must be registered under its number before it can be opened by it. The enemies
    // made here are separate records from those that fight later, but have the same values, as
    // both come from the same sides.
    ViewManager.register(intro, new ArenaInitWin(this, LayerManager.UI_Popup));
    const kind = isTeam(this.sides.enemy) ? ArenaType.ARENA : ArenaType.BOSS;
    ViewManager.open(intro, intro, userInfo, createEnemies(this.sides), kind, '', 0, '对手');
  }

  /** The intro hands the fight on. */
  override applyControllerFunc(_key: number, message: number, ..._args: unknown[]): undefined {
    if (message === GameConst.EXPLORE_TO_BOSS || message === GameConst.DISPATCH_TO_AREAN) this.enter();
    return undefined;
  }

  /**
   * Leaving first closes the intro, or takes down the view of the last round, so that the same
   * view object can be filled and attached again.
   */
  enter(): void {
    this.leave();
    this.view.initUI();
    this.view.initData();
    this.view.addToParent();
    this.view.open(this.userInfo, this.sides);
  }

  /**
   * Also works before the first round: the view has no parent then, and only the intro and the
   * timer are dealt with. Whoever replaces a fight must call this, or its timer would bring the
   * old view back.
   */
  leave(): void {
    App.ViewManager.close(this.intro);
    cancelTimer(this.rest);
    if (!this.view.parent) return;
    this.view.close();
    this.view.removeFromParent();
  }

  begin(): void {
    this.startFight();
  }

  next(): void {
    this.view.leftStopMove();
    void this.view.restart(createEnemies(this.sides));
  }
}

class Wave extends BaseCombatView {
  /**
   * `declare` narrows the type without creating a field; a real field could overwrite with
   * undefined what the base constructor has stored.
   */
  declare protected _controller: Fight;

  override open(userInfo: UserInfo, sides: Sides): void {
    // The parts are made inside a function, so `build` decides when they come into being.
    void this.build(userInfo, sides.city, () => [
      this.createLeft(),
      this.createLeader(),
      this.createRight(createEnemies(sides)),
      this.setAmulet(),
      this.showPartner(userInfo.team),
      this.showSkill(userInfo.leader?.skills ?? []),
      this.setLotteryLv(userInfo.lotteryLv, false),
      this.initTask(task),
    ]);
  }

  override createUI(): void {
    showPanel(this);
  }

  inited(): void {
    this._controller.begin();
  }

  override refreshRight(): void {
    this._controller.next();
  }
}

class Duel extends BaseArenaView {
  declare protected _controller: Fight;

  override open(userInfo: UserInfo, sides: Sides): void {
    // Set before `build`, so the switches already hold when the sides are created.
    this._enableRandomTarget = this._endOnlyWhenAllDead = this._timeUpNoAutoLose = this._enableNonLeaderHpBars = true;
    void this.build(userInfo, sides.city, () => [
      this.createLimitedLeft(),
      this.createLeader(),
      this.createOpponents(createEnemies(sides)),
      this.showSkill(userInfo.leader?.skills ?? []),
      this.setTeamNames(userInfo.playerName, '对手'),
    ]);
  }

  override createUI(): void {
    showPanel(this);
  }

  inited(): void {
    this._controller.begin();
  }
}

/**
 * All views share the one `uiRoot`. It moves into the layer of the current view, and is emptied
 * before that view's panel goes in.
 */
function showPanel(view: BaseCombatView): void {
  view.gameUILayer.addChild(uiRoot);
  uiRoot.clear();
  uiRoot.addPanel(view.getRootUI()!);
}
