import type { Container } from 'pixi.js';
import { ActionLoop, type BattleAction } from '#battle/ActionLoop';
import { Ailments } from '#battle/Ailments';
import { AttackSources } from '#battle/AttackSources';
import { BattleClock } from '#battle/BattleClock';
import type { BattleHud, TaskRecord } from '#battle/BattleHud';
import { BattlePause } from '#battle/BattlePause';
import { Deaths } from '#battle/Deaths';
import { Entry } from '#battle/Entry';
import { EffeUtils } from '#battle/effects/EffeUtils';
import { rehearseFight, rehearseFightLater } from '#battle/effects/rehearseFight';
import { SkillMc } from '#battle/effects/SkillMc';
import { FightTime } from '#battle/FightTime';
import { Hits } from '#battle/Hits';
import { PanelHud } from '#battle/hud/PanelHud';
import { LeftSide } from '#battle/LeftSide';
import type { BattleArea } from '#battle/looks/BattleArea';
import { BlowLook } from '#battle/looks/BlowLook';
import { Dashes } from '#battle/looks/Dashes';
import { EffectOrder } from '#battle/looks/EffectOrder';
import { Finale } from '#battle/looks/Finale';
import { Outlook } from '#battle/looks/Outlook';
import { openRanks } from '#battle/looks/openRanks';
import { Rescues } from '#battle/looks/Rescues';
import { Scenery } from '#battle/looks/Scenery';
import type { Spotlight } from '#battle/looks/Spotlight';
import { March } from '#battle/March';
import { Outcome } from '#battle/Outcome';
import { Posts } from '#battle/Posts';
import { Ranks } from '#battle/Ranks';
import { RightSide } from '#battle/RightSide';
import { Rounds } from '#battle/Rounds';
import { SkillBar } from '#battle/SkillBar';
import type { SkillSlot } from '#battle/SkillSlot';
import { Steps } from '#battle/Steps';
import { Strikes } from '#battle/Strikes';
import { Targeting } from '#battle/Targeting';
import type { BattlePos } from '#consts/BattlePos';
import { MainHeader } from '#display/MainHeader';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import type { PreviewMessage } from '#framework/chatPreview';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import { JoinerDisplay } from '#model/JoinerDisplay';
import { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { type Cell, type Formation, formation } from '#rules/formation';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';
import type { UIProgressBar } from '#ui/UIProgressBar';
import { uiRoot } from '#ui/uiRoot';

/**
 * A battle: the player's side on the left against a wave of monsters or another team on the right. What it can do is
 * listed here and done by the classes beside it, one for each duty; a mode replaces what it does otherwise.
 */
export abstract class BaseCombatView extends BaseSpriteView {
  // ---- Who fights, where

  _userInfo!: UserInfo;
  _city = '';
  /** Both sides by id, in the order in which they entered. */
  readonly _joiners = new Map<string, JoinerInfo>();
  /** Whom each of them attacks. */
  readonly _targets = new Map<string, string | null>();
  /** The player's leader. */
  _leader: JoinerInfo | null = null;
  /** The left side from back to front. */
  _parnters: JoinerInfo[] = [];
  _posCfg!: Formation;
  /** Combat power of each side as it entered. */
  _leftTotal = 0;
  _rightTotal = 0;

  // ---- How a mode fights

  _enableRandomTarget = false;
  /** A side loses with its last combatant, not with its leader. */
  _endOnlyWhenAllDead = false;
  /** Only duels heed it. */
  _timeUpNoAutoLose = false;
  /** Partners have HP bars too, and with them take hits. */
  _enableNonLeaderHpBars = false;
  /** Without them the player sees by other means how the enemies stand. */
  _enableEnemyHpBars = true;
  _resetSkillBarOnLeftLeaderDead = false;
  _enableProfessionSuppression = true;
  _enablePowerSuppression = true;
  _autoUnstuckOnStall = true;
  /** After a win the team goes on to the next wave. */
  _marchesOn = true;
  /** Where he who has led his side to a victory is seen then, unless it marches on. */
  readonly heroPost: Cell = { x: 5, y: 3.3 };
  /** Where nobody stands, and whoever strikes all others is seen to do so. */
  readonly middle: Cell = { x: 5, y: 3.6 };
  /** So much larger than from afar. */
  readonly heroZoom: number = 1;
  /** No window covers a victory: all rejoice until the field is left. */
  readonly cheersOn: boolean = false;
  /** So far there is something to see along the way from one fight to the next; null if there is nothing at all. */
  readonly waysideReach: number | null = null;
  /** Where the field ends, below the middle of the screen and seen from the field. */
  _fieldFoot = -12;
  /** Monsters throw themselves upon whom they strike. */
  _enableLunges = false;
  /** Light joins a spell with whoever casts it. */
  readonly showsSources: boolean = false;
  /** The server hears how many enemies have fallen. */
  _countsDefeated = true;
  /** In seconds. */
  _battleDuration = 120;
  /** From this second on, every attack grows by so many percent a second, up to the cap. */
  _atkRampStartSec = 20;
  _atkRampIncPctPerSec = 20;
  _atkRampCapPct = 400;

  // ---- How it stands

  /** Seconds left. */
  _duration = 120;
  _isEnd = false;
  /** For the modes: the next wave was asked for. */
  _rightRefreshed = false;
  /** Fallen enemies since the view was opened. */
  _defeatEnemy = 0;

  // ---- Layers, from the lowest

  gameObjcetLayer!: Container;
  gameBackEffectLayer!: Container;
  gameUILayer!: Container;
  gameEffectLayer!: Container;
  /** Holds the figures. */
  _battleSprite!: BattleArea;
  /** Grows with every opening and closing: what was begun before has no business here. */
  _combatLayerToken = 0;

  // ---- Who does what

  hud: BattleHud | null = null;
  /** How the player sees the field. */
  readonly outlook: Outlook = Outlook.FAR;
  readonly time = new FightTime();
  readonly scenery = new Scenery(this);
  readonly ranks = new Ranks(this);
  readonly leftSide = new LeftSide(this);
  readonly rightSide = new RightSide(this);
  readonly posts = new Posts(this);
  readonly steps = new Steps(this);
  readonly entry = new Entry(this);
  readonly rounds = new Rounds(this);
  readonly clock = new BattleClock(this);
  readonly pausing = new BattlePause(this);
  readonly sources = new AttackSources(this);
  readonly actions = new ActionLoop(this);
  readonly strikes = new Strikes(this);
  readonly blowLook = new BlowLook(this);
  readonly rescues = new Rescues(this);
  readonly effectOrder: EffectOrder = new EffectOrder(this);
  readonly dashes = new Dashes(this);
  readonly targeting = new Targeting(this);
  readonly hits = new Hits(this);
  readonly ailments = new Ailments(this);
  readonly deaths = new Deaths(this);
  readonly outcome = new Outcome(this);
  readonly finale = new Finale(this);
  readonly march = new March(this);
  readonly skillBar = new SkillBar(this);
  /** Only where heavy blows are rare. */
  readonly spotlight: Spotlight | null = null;

  // ---- What each mode supplies

  /** The left side stands at its posts. */
  abstract inited(): void;
  /** The left side has advanced after a won wave. */
  refreshRight(): void {}
  /** The lottery has shown what was drawn. */
  showEquipmentItemWin(_item: AccessoryInfo): void {}
  /** Shows what a victory has beside the cheering team, and gives it: it goes when something else follows. */
  celebrate(): Container[] {
    return [];
  }
  /** Taps on the lottery buttons. */
  slot(): void {}
  slotLv(): void {}
  slotAuto(): void {}

  // ---- Opening and closing

  /** Its panel in the screen package. */
  protected readonly panel: string = 'panelBattle';

  override initUI(): void {
    super.initUI();
    JoinerInfo.display ??= new JoinerDisplay(EffeUtils.clearDebuffV2Effe);
    this._view = createComponent(this.panel);
    this.hud = this.createHud(this._view);
    rehearseFightLater();
  }

  /** What stands around the field; none where the panel has nothing of it. */
  protected createHud(panel: UIComponent): BattleHud | null {
    return new PanelHud(this, panel, new MainHeader(this._controller, panel.get('cmpEntry'), 'explore'));
  }

  override initData(): void {
    super.initData();
    this._posCfg = formation();
    this.rounds.reset();
  }

  /**
   * Builds the battle: layers, panel and landscape first, then both sides at the same time, which walk in as soon as
   * all have come. Nothing happens any more when the view closes meanwhile.
   */
  protected async build(userInfo: UserInfo, city: string, sides: () => unknown[]): Promise<void> {
    this._userInfo = userInfo;
    this._city = city;
    this.createLayer();
    this.createUI();
    this.clock.show();
    this.createBase();
    if (!(await this.rounds.gather(Promise.all(sides())))) return;
    this.setLeftPos();
    this.renderLeft();
    this.ensureHpBarsIfEnabled();
    this.leftRun();
    const fighters = [...this._joiners.values()];
    void rehearseFight().then(() => fighters.forEach(SkillMc.prepare));
  }

  createLayer(): void {
    this.rounds.open();
    this.scenery.createLayers();
  }

  /** Puts the panel between the field and what flies over it. */
  createUI(): void {
    this.gameUILayer.addChild(uiRoot);
    if (this._view) uiRoot.addPanel(this._view);
  }

  clearCombatLayerChildren(): void {
    this.scenery.emptyLayers();
  }

  createSprite(): void {
    this.scenery.createArea();
  }

  createBase(): void {
    this.createBg();
    this.hud?.setLotteryVal(this._userInfo.lottery);
    this.hud?.showPlayer();
    this.createSprite();
  }

  createBg(): void {
    void this.scenery.createLandscape();
  }

  /** Takes everybody off the field and stops all that runs for the battle. */
  clearData(): void {
    this.rounds.clear();
  }

  override close(...args: unknown[]): void {
    this.rounds.close();
    uiRoot.clear();
    uiRoot.removeFromParent();
    super.close(...args);
  }

  // ---- Both sides

  createLeft(): Promise<void> {
    return this.leftSide.enterPartners(this._userInfo.team);
  }

  createLeader(): Promise<void> {
    this.hud?.setAllEquipment(this._userInfo.leader?.equipments ?? {});
    return this.leftSide.enterLeader();
  }

  createRight(monsters: CharRecord[]): Promise<void> {
    return this.rightSide.enterMonsters(monsters);
  }

  setLeftPos(): void {
    this.leftSide.takePosts();
  }

  renderLeft(): void {
    this.leftSide.render();
  }

  sortRightSpinesByDepth(): void {
    this.scenery.sortByDepth();
  }

  swapJoiner(): void {
    this.sortRightSpinesByDepth();
  }

  ensureHpBarsIfEnabled(): void {
    if (this._enableNonLeaderHpBars) this.ranks.createMissingHpBars();
  }

  /** How much larger than usual the player sees a monster. */
  getMonsterSize(_joiner: JoinerInfo): number {
    return 1;
  }

  /** The bar hangs over the head of its figure. */
  showHpBar(_joiner: JoinerInfo, bar: UIProgressBar): void {
    this._battleSprite.showBar(bar);
  }

  getJoinerByPos(exceptId: string, x: number, y: number): JoinerInfo | null {
    return this.ranks.findByCell(exceptId, x, y);
  }

  /** Where the player sees it stand when it has come to its post. */
  getSeenCell(joiner: JoinerInfo): Cell {
    return openRanks(joiner);
  }

  getRightLeader(): JoinerInfo | null {
    return this.ranks.rightLeader;
  }

  pickRandomAliveBySide(side: BattlePos): JoinerInfo | null {
    return this.ranks.pickAlive(side);
  }

  // ---- The walk to the posts, and the march to the next wave

  leftRun(): void {
    this.entry.begin();
  }

  leftRunOp(joiner: JoinerInfo, x: number, y: number): void {
    this.entry.runTo(joiner, { x, y });
  }

  rightMove(joiner: JoinerInfo): void {
    this.entry.walkToPost(joiner);
  }

  /** He is seen to stand at his post already. */
  faceOff(_joiner: JoinerInfo): void {}

  rightPreBattle(joiner: JoinerInfo): void {
    this.entry.arriveRight(joiner);
  }

  leftMove(): void {
    this.march.beginSoon();
  }

  leftMoveOp(): void {
    this.march.begin();
  }

  leftStopMove(): void {
    this.march.halt();
  }

  // ---- The course of the fight

  /** The fight begins as soon as everybody stands at his post. One that runs goes on. */
  startJoinerAutoAtk(): void {
    this.entry.requestStart();
  }

  startJoinerAutoAtkNow(): void {
    this.rounds.start();
  }

  stopJoinerAutoAtk(): void {
    this.rounds.stop();
  }

  /** The next wave. */
  restart(monsters: CharRecord[]): Promise<void> {
    return this.rounds.next(monsters);
  }

  resetData4Fail(): void {
    this.rounds.end();
  }

  refreshCostTime(): void {
    this.clock.tick();
  }

  updateAtkRampByTime(): void {
    this.clock.updateRamp();
  }

  get _isBattlePaused(): boolean {
    return this.time.isPaused;
  }

  pauseBattleCore(): void {
    this.pausing.pause();
  }

  /** Gives how long the battle was paused, in ms. */
  resumeBattleCore(): number {
    return this.pausing.resume();
  }

  // ---- Who does what when, and to whom

  skillAct(): void {
    this.actions.start();
  }

  skillActEnd(joiner: JoinerInfo, itemId: SkillInfo['itemId'], quality: SkillInfo['quality']): void {
    this.actions.finish(joiner, itemId, quality);
  }

  leftAtk(joiner: JoinerInfo, action: BattleAction): void {
    this.strikes.performLeft(joiner, action);
  }

  rightAtk(joiner: JoinerInfo, action: BattleAction): void {
    this.strikes.performRight(joiner, action);
  }

  canStartNextAttack(gap = 100): boolean {
    return this.actions.hasPassedSinceLast(gap);
  }

  getAttackCooldown(joiner: JoinerInfo, cd: number): number {
    return cd - joiner.agility;
  }

  /** The last word on the cooldown of a slot of the skill bar. */
  normalizeAttackInterval(_joiner: JoinerInfo, interval: number): number {
    return interval;
  }

  shouldResolveAttackAtStart(_joiner: JoinerInfo): boolean {
    return false;
  }

  /** Finds a target for everybody who has none. */
  refreshTargetOp(): void {
    this.targeting.refresh();
  }

  isBattleHealSkill(skill: SkillInfo | null | undefined): boolean {
    return this.targeting.isHeal(skill);
  }

  getTargetingSkill(joiner: JoinerInfo): SkillInfo | null {
    return this.targeting.skillOf(joiner);
  }

  getLeftTarget(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    return this.targeting.currentOfLeft(joiner, skill);
  }

  findLeftTarget(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    return this.targeting.findForLeft(joiner, skill);
  }

  getRightTarget(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    return this.targeting.currentOfRight(joiner, skill);
  }

  findRightTarget(joiner: JoinerInfo, skill: SkillInfo | null): JoinerInfo | null {
    return this.targeting.findForRight(joiner, skill);
  }

  // ---- Hits, deaths and the end

  touched(hit: ActRst): void {
    this.hits.resolve(hit);
  }

  isInvulnerableTarget(_joiner: JoinerInfo): boolean {
    return false;
  }

  /** Whether the player sees each blow as it falls. Otherwise the mode decides what he sees, unless somebody dies of it. */
  get _showsBlows(): boolean {
    return true;
  }

  getRecordedLeaderDamage(): number {
    return Math.max(0, Math.floor(this.hits._exp));
  }

  /** A combatant has died of the hit. */
  death(hit: ActRst): void {
    this.deaths.handle(hit);
  }

  /** So long what the fallen leave stays on the field. */
  untilTaken(): Promise<void> {
    return Promise.resolve();
  }

  showRightCoin(x: number, y: number, count: number): void {
    this.hud?.showRightCoin(x, y, count);
  }

  showRightSoul(x: number, y: number): void {
    this.hud?.showRightSoul(x, y);
  }

  endBattle(): void {
    this.outcome.test();
  }

  /** The player's side has lost. */
  leftFail(): void {
    this.outcome.lose();
  }

  /** The player's side has won. */
  rightFail(): void {
    this.outcome.win();
  }

  setEnd(flag: boolean): void {
    this._isEnd = flag;
  }

  // ---- The leader's skill bar

  showSkill(skills: SkillInfo[]): void {
    this.skillBar.show(skills);
  }

  refreshSkills(skills: SkillInfo[]): void {
    this.showSkill(skills);
    this.refreshDc();
  }

  refreshDc(): void {
    this.skillBar.startCooldowns();
  }

  startRefreshDc(): void {
    this.skillBar.startCooldowns();
  }

  skillReady(slot: SkillSlot): void {
    this.skillBar.queue(slot);
  }

  stopLeaderAutoAtk(): void {
    this.skillBar.stop();
  }

  clearAllSkillCmpStatus(): void {
    this.skillBar.clearStatus();
  }

  clearSkillCmpStatus(slot: SkillSlot): void {
    slot.clearStatus();
  }

  skillReadyEffe(slot: SkillSlot, flag: boolean): void {
    slot.showReady(flag);
  }

  // ---- Around the field

  initTask(task?: TaskRecord | null): void {
    this.hud?.initTask(task);
  }

  showTaskBarOp(tasks?: TaskRecord[]): void {
    this.hud?.showTaskBarOp(tasks);
  }

  hideTaskBarOp(): void {
    this.hud?.hideTaskBarOp();
  }

  taskPromote(taskId: string, max: number, current: number): void {
    this.hud?.taskPromote(taskId, max, current);
  }

  taskFinish(taskId: string, max: number, current: number): void {
    this.hud?.taskFinish(taskId, max, current);
  }

  setEquipment(item: AccessoryInfo, upgraded = false): void {
    this.hud?.setEquipment(item, upgraded);
  }

  setAmulet(): void {
    this.hud?.setAmulet();
  }

  refreshAmulet(): void {
    this.hud?.refreshAmulet();
  }

  showAmuletTip(flag: boolean): void {
    this.hud?.showAmuletTip(flag);
  }

  showPartner(team: JoinerInfo[]): void {
    this.hud?.showPartner(team);
  }

  setChatMsg(message: PreviewMessage): void {
    this.hud?.setChatMsg(message);
  }

  enableLottery(flag: boolean): void {
    this.hud?.enableLottery(flag);
  }

  setLotteryVal(count: number): void {
    this.hud?.setLotteryVal(count);
  }

  showLotteryRstItem(item: AccessoryInfo): void {
    this.hud?.showLotteryRstItem(item);
  }

  setLotteryLv(level: number, upgrading: boolean): void {
    this.hud?.setLotteryLv(level, upgrading);
  }

  refreshName(name: string): void {
    this.hud?.refreshName(name);
  }

  refreshExp(): void {
    this.hud?.refreshExp();
  }

  refreshLv(level: number, exp: number): void {
    this.hud?.refreshLv(level, exp);
  }
}
