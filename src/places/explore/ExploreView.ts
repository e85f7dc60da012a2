import { BaseCombatView } from '#battle/BaseCombatView';
import { paceOf } from '#battle/Entry';
import { chance } from '#battle/effects/chance';
import type { Moment } from '#battle/FightTime';
import { Daylight, type HourName } from '#battle/looks/Daylight';
import { MARCH_MS } from '#battle/March';
import { BattlePos } from '#consts/BattlePos';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { JobStatus } from '#consts/JobStatus';
import { NewbieStepType } from '#consts/NewbieStepType';
import { SceneConsts } from '#consts/SceneConsts';
import { arrivedOf } from '#display/onTheWay';
import { type PillEffect, PillTimePresenter } from '#display/PillTimePresenter';
import { pictureMemory } from '#engine/pictureMemory';
import { platform } from '#engine/platform';
import { DESIGN_WIDTH } from '#engine/Stage';
import { after } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { Handler } from '#framework/Messages';
import { isRecord } from '#framework/parseRecord';
import { tellGuide } from '#framework/tellGuide';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { Encounter } from '#places/explore/Encounter';
import { Flock } from '#places/explore/Flock';
import { Lineup } from '#places/explore/Lineup';
import { OneEach } from '#places/explore/OneEach';
import { Roadblock } from '#places/explore/Roadblock';
import type { Cell } from '#rules/formation';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { loadPicture } from '#ui/pictures';

/** What the exploration's entry knows beyond the first wave. */
export interface ExploreOptions {
  exploreToken?: string;
  pillEffects?: PillEffect[];
}

const REST_MS = 1000;
/** So much longer the player sees the team rejoice over what it has won. */
const LINGERS_MS = 300;
/** The fallen have gone when the team runs through where they lay. */
const CLEARED_MS = 300;
/** What the fallen leave stays there until the wave is won, but no longer than that: its counter waits for it. */
const SPOILS_STAY_MS = 1600;
/** Nobody is glad before the last one falls. */
const GLAD_AFTER_MS = 360;
const JOIN_IN_MS = 160;
const LAST_STEPS_MS = 1250;
/** So long the team goes on while nobody comes. */
const PATIENCE_MS = 5000;
/** Where the team stops it raises its weapons, one after another. */
const RAISE_MS = 130;
/** A layer takes a day, from its first round on. */
const HOURS: HourName[] = ['day', 'day', 'noon', 'noon', 'afternoon', 'afternoon', 'afternoon', 'sunset', 'sunset'];
const HOUR_MS = 2600;
/** The mark of the round moves on. */
const ROUND_MS = 450;
/** Of the team, after a wave. */
const GLAD = 2;
const SPREAD_MS = 1000;
/** By then the team is past what has barred its road first. So often something bars it again; else birds sit there. */
const FURTHER_ON = { ms: 1450, bars: 0.5 };
/** Where the mouth of a cave stands when the team stops before it, and how long all look at it before they decide. */
const CAVE = { picture: 'wayCave', x: 455, seenMs: 250 };
/** What comes with the wind passes at such a share of the land's pace, the larger and nearer the faster. */
const BREEZE = { everyMs: 130, pace: 0.9, least: 0.6, more: 1.3, top: 190, depth: 330 };
/** Columns that everybody still has before him when the player comes to see him. */
const BEHIND = 2.6;
const MOST_ROUNDS = 10;

/** Waves of monsters that come for the leader, one after another, with the equipment lottery below the field. */
export class ExploreView extends BaseCombatView {
  declare protected _view: ComponentMap['panelBattle'];
  private _pillTimePresenter!: PillTimePresenter;
  private _exploreBgMoving = false;
  override readonly middle = { x: 6.3, y: 4 };
  override readonly waysideReach = 700;
  override readonly effectOrder = new OneEach(this);
  private readonly daylight = new Daylight(this);
  private readonly roadblock = new Roadblock(this);
  private readonly flock = new Flock(this);
  private readonly encounter = new Encounter(this);
  private hasEntered = false;
  private isHeld = false;
  private firstSteps: Moment | null = null;
  private lastSteps: Moment | null = null;
  /** Before its last steps the team closes up. */
  private closesUp: Moment | null = null;
  /** Lets what lies there fly to its counter. */
  private readonly takings: (() => void)[] = [];
  private readonly lineup = new Lineup(this);

  override initUI(): void {
    super.initUI();
    this._pillTimePresenter = new PillTimePresenter(this._view.get('cmpPillTime'), PillTimePresenter.LEADER_EXP);
  }

  override initData(): void {
    super.initData();
    this._enableProfessionSuppression = false;
    this._enableLunges = true;
    Object.assign(this, { hasEntered: false, isHeld: false, firstSteps: null, lastSteps: null, closesUp: null });
    this.lineup.team = 'marching';
  }

  override open(
    userInfo: UserInfo,
    city: string,
    monsters: CharRecord[],
    layer: number,
    curLayer: number,
    round: number,
    options: ExploreOptions,
  ): void {
    this._view.get('cmpLotteryRst').visible = false;
    this.roadblock.prepare();
    this.flock.prepare();
    void loadPicture(CAVE.picture);
    this._view.get('cmpSchedual').get('txtCity').text = this.getGameObj(EntityType.CITY, city).name ?? '';
    this.enableLottery(true);
    void this.build(userInfo, city, () => [
      // Nobody sees the field without them.
      pictureMemory.expect(this, Promise.all([this.createLeft(), this.createLeader()])),
      // They wait out of sight, nobody waits for their figures.
      void this.createRight(monsters),
      this.setAmulet(),
      this.showPartner(userInfo.team),
      this.showSkill(userInfo.leader?.skills ?? []),
    ]);
    this.setLotteryLab();
    this.showSchedual(layer, curLayer, round);
    if (userInfo.tutorial === JobStatus.INIT) tellGuide(NewbieStepType.SCENE, SceneConsts.Explore);
    this._pillTimePresenter.setExploreToken(options.exploreToken ?? '');
    this._pillTimePresenter.open(options.pillEffects);
  }

  override close(...args: unknown[]): void {
    this._exploreBgMoving = false;
    this.askLottery(GameConst.SLOT_REST);
    this._pillTimePresenter.close();
    this.takings.length = 0;
    this.daylight.clear();
    this.roadblock.clear();
    this.flock.clear();
    super.close(...args);
  }

  /**
   * The team is on its way already when the player comes to see it. It soon stops: what came along the way now would
   * still stand in the picture.
   */
  override createBg(): void {
    this.time.every(BREEZE.everyMs, () => this.blow());
    void this.scenery.createLandscape().then(() => {
      this.daylight.renew();
      if (!this.hasEntered) this.scenery.landscape?.start();
    });
  }

  override leftRunOp(joiner: JoinerInfo, x: number, y: number): void {
    const post = this.getSeenCell(joiner);
    this.steps.appear(joiner, this.outlook.pointOf(post.x - BEHIND, post.y));
    super.leftRunOp(joiner, x, y);
  }

  inited(): void {
    this.hasEntered = true;
    for (const joiner of this.ranks.of(BattlePos.LEFT)) joiner.run();
    this._exploreBgMoving = true;
    this.stopSoon();
    this.flock.begin();
    if (this.isHeld) this.pause();
    this.applyFunc(GameConst.EXPLORE_INITED);
  }

  // ---- Monsters come as soon as they find room before the leader

  override startJoinerAutoAtk(): void {
    if (this.rounds.isRunning) return;
    // Whoever has stood waiting goes to meet them.
    if (this.hasEntered && !this.isHeld) this.goOn();
    const stopsMs = this.encounter.begin();
    if (this._exploreBgMoving) this.stopSoon(stopsMs);
    this.startJoinerAutoAtkNow();
  }

  override rightMove(joiner: JoinerInfo): void {
    if (!this._targets.get(joiner.id)) return;
    this.steps.lineUp(joiner);
    this.entry.walkToPost(joiner, paceOf(joiner) * (0.9 + 0.2 * platform.random()));
    if (this.rounds.isRunning && this.steps.isWalking(joiner)) this.encounter.join(joiner);
  }

  private raiseWeapons(): void {
    for (const [i, { spine }] of this.ranks.aliveOf(BattlePos.LEFT).entries()) {
      this.time.after(i * RAISE_MS, () => {
        if (spine && !spine.isStriking) spine.playOnce('Fierce');
      });
    }
  }

  override createRight(monsters: CharRecord[]): Promise<void> {
    this.lineup.expect(readList(monsters).length);
    return super.createRight(monsters);
  }

  override getMonsterSize(): number {
    return this.lineup.monsterSize;
  }

  override getSeenCell(joiner: JoinerInfo): Cell {
    return this.lineup.cellOf(joiner);
  }

  private blow(): void {
    const { landscape, scraps } = this.scenery;
    if (!landscape?.isMoving) return;
    const size = BREEZE.least + BREEZE.more * chance();
    const at = { x: DESIGN_WIDTH + 20, y: BREEZE.top + BREEZE.depth * chance() };
    scraps?.throw(landscape.climate.wind, 1, at, { size, side: -1, drift: -BREEZE.pace * size * landscape.pace });
  }

  /** The land passes meanwhile: who falls back runs on, too. */
  private regroup(team: Lineup['team'], ms: number): void {
    this.lineup.team = team;
    for (const joiner of this.ranks.of(BattlePos.LEFT)) {
      this.endJoy(joiner);
      this.steps.shift(joiner, ms, () => this._exploreBgMoving || joiner.spine?.isStriking || joiner.idle());
    }
  }

  // ---- From wave to wave

  override leftMove(): void {
    this.effectOrder.breakOff();
    this.time.after(GLAD_AFTER_MS, () => {
      this.takeSpoils();
      this.rejoice();
    });
    this.time.after(REST_MS, () => this.leftMoveOp());
    this.skillBar.recover(REST_MS + MARCH_MS);
    // The end of a fight has ended the pause, too.
    if (this.isHeld) this.pause();
  }

  override untilTaken(): Promise<void> {
    if (this._isEnd) return super.untilTaken();
    const opening = this._combatLayerToken;
    return new Promise((done) => {
      const take = () => opening === this._combatLayerToken && done();
      this.takings.push(take);
      // Also in a pause.
      after(SPOILS_STAY_MS, take);
    });
  }

  private takeSpoils(): void {
    for (const take of this.takings.splice(0)) take();
  }

  /** Somebody of the team is glad, now this one and now that, and the others join in. */
  private rejoice(): void {
    const team = this.ranks.aliveOf(BattlePos.LEFT);
    const first = Math.floor(chance() * team.length);
    this.cheer(team.slice(first, first + GLAD));
    this.time.after(JOIN_IN_MS, () => this._isEnd && this.cheer(team));
  }

  private cheer(team: JoinerInfo[]): void {
    for (const { spine } of team) {
      if (spine?.rest !== 'idle' || spine.isBurdened || !spine.ske?.skel.findAnimation('Joy')) continue;
      // Who still strikes does so to the end first.
      spine.rest = 'Joy';
      if (!spine.isStriking) spine.settle();
    }
  }

  /** The next monsters may come before the team has set out, when a window has held it back. */
  private endJoy(joiner: JoinerInfo): void {
    const { spine } = joiner;
    if (spine?.rest !== 'Joy') return;
    spine.rest = 'idle';
    if (!spine.isStriking) joiner.run();
  }

  override leftMoveOp(): void {
    this.time.after(LINGERS_MS - CLEARED_MS, () => this.deaths.passBy());
    this.firstSteps = this.time.after(LINGERS_MS, () => this.setOut());
    this.march.goOn();
  }

  private setOut(): void {
    this._exploreBgMoving = true;
    this.march.setOut();
    this.regroup('marching', SPREAD_MS);
    this.roadblock.begin();
    this.time.after(FURTHER_ON.ms, () => (chance() < FURTHER_ON.bars && this.roadblock.follow()) || this.flock.begin());
  }

  override leftStopMove(): void {
    this.time.cancel(this.lastSteps);
    this.lastSteps = null;
    if (this.closesUp) this.closeUp();
    this._exploreBgMoving = false;
    super.leftStopMove();
  }

  override refreshRight(): void {
    this.stopSoon(PATIENCE_MS);
    if (this._rightRefreshed) return;
    this._rightRefreshed = true;
    this.applyFunc(GameConst.BATTLE_GET_MONSTERS);
  }

  /** The team goes on until the next ones come into sight. */
  private stopSoon(ms = LAST_STEPS_MS): void {
    this.time.cancel(this.firstSteps);
    this.time.cancel(this.lastSteps);
    this.lastSteps = this.time.after(ms, () => {
      this.leftStopMove();
      if (this.hasEnemies()) this.raiseWeapons();
    });
    this.time.cancel(this.closesUp);
    const staysMs = this._exploreBgMoving ? ms - LAST_STEPS_MS : 0;
    if (staysMs > 0) this.closesUp = this.time.after(staysMs, () => this.closeUp());
    else this.closeUp(ms);
  }

  private closeUp(ms = LAST_STEPS_MS): void {
    this.time.cancel(this.closesUp);
    this.closesUp = null;
    this.regroup('fighting', Math.min(ms, LAST_STEPS_MS));
  }

  /** The team comes to the cave that it has found. At once, if there is nothing to see of it. */
  reachCave(onArrival: () => void): void {
    const ms = this.isHeld ? null : this.scenery.landscape?.bring(CAVE.picture, CAVE.x);
    if (!ms) {
      onArrival();
      return;
    }
    this.stopSoon(ms);
    this.time.after(ms + CAVE.seenMs, onArrival);
  }

  leaveCave(): void {
    this.resume();
    this.goOn();
    this.stopSoon(PATIENCE_MS);
  }

  private goOn(): void {
    if (this._exploreBgMoving) return;
    this._exploreBgMoving = true;
    this.scenery.landscape?.start();
    for (const joiner of this.ranks.of(BattlePos.LEFT)) joiner.run();
  }

  /** The field never stays empty: the team still comes to its posts. */
  pause(): void {
    this.isHeld = true;
    if (!this.hasEntered) return;
    if (this.lastSteps) this.leftStopMove();
    this.pauseBattleCore();
    this.scenery.landscape?.pause();
  }

  resume(): void {
    this.isHeld = false;
    this.resumeBattleCore();
    const late = this.ranks.of(BattlePos.LEFT).filter((joiner) => this.steps.isWalking(joiner));
    for (const joiner of late) joiner.run();
    // Whoever was held on the way to his post still runs there over a land that passes.
    if (late.length && this.hasEntered && !this._exploreBgMoving) {
      this._exploreBgMoving = true;
      this.stopSoon();
    }
    if (this._exploreBgMoving) this.scenery.landscape?.start();
  }

  hasEnemies(): boolean {
    return this.ranks.hasAlive(BattlePos.RIGHT);
  }

  // ---- Around the field

  showSchedual(layer: number, curLayer: number, round: number): void {
    const board = this._view.get('cmpSchedual');
    board.get('txtLayer').text = `/${layer}`;
    board.get('txtCurLayer').text = curLayer;
    this.showRound(round);
  }

  showRound(round: number): void {
    this.daylight.turn(HOURS[Math.min(round, HOURS.length) - 1] ?? 'day', this.hasEntered ? HOUR_MS : 0);
    const board = this._view.get('cmpSchedual');
    for (let number = 1; number < MOST_ROUNDS; number++) {
      const mark = board.find(`p${number}`);
      if (mark) mark.visible = number <= round;
    }
    const now = board.get('progSchedual');
    const grip = now.get('grip');
    stopTweens(grip);
    const from = grip.x;
    now.value = round;
    const to = grip.x;
    if (!this.hasEntered || from >= to) return;
    grip.x = from;
    tween(grip).to({ x: to }, ROUND_MS, Ease.backOut);
  }

  refreshCurr(): void {
    const { gold, diamond } = this._userInfo;
    const bar = this._view.get('cmpEntry').get('cmpCurrency');
    this.refreshCurrencyEffe(bar, arrivedOf('gold', gold), arrivedOf('diamond', diamond));
  }

  showLotteryLvBtn(visible: boolean): void {
    this._view.get('btnLotteryLv').visible = visible;
  }

  refreshPillTime(snapshot: PillEffect): void {
    this._pillTimePresenter.applySnapshot(snapshot);
  }

  // ---- The equipment lottery

  setLotteryLab(): void {
    const text = this.getGameUI('lottery', this._userInfo.autoSlot ? 'stop' : 'auto');
    this._view.get('btnAutoLottery').get('labAuto').text = text;
  }

  /** The button comes back when the piece has appeared, or when there is none. */
  override slot(): void {
    if (this._userInfo.autoSlot) this.slotAuto();
    else {
      this.enableLottery(false);
      this.askLottery(GameConst.SLOT);
    }
  }

  override slotLv(): void {
    this.askLottery(GameConst.SLOTLV_SHOW);
  }

  override slotAuto(): void {
    this._userInfo.autoSlot = !this._userInfo.autoSlot;
    this.setLotteryLab();
    if (this._userInfo.autoSlot) this.askLottery(GameConst.SLOT);
  }

  override showEquipmentItemWin(): void {
    this.askLottery(GameConst.SLOT_SHOWN);
  }

  askLottery<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.applyControllerFunc(ControllerConst.Slot, message, ...args);
  }
}

/** The options that the hub gives; a scene that is run without them has no token. */
export function readOptions(options: unknown): ExploreOptions {
  if (!isRecord(options) || !options.__exploreInitOptions) return {};
  const { exploreToken, pillEffectsProvided, pillEffects } = options;
  return {
    exploreToken: readText(exploreToken),
    pillEffects: pillEffectsProvided ? readList(pillEffects as PillEffect[]) : undefined,
  };
}
