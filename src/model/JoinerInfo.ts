import { BattlePos } from '#consts/BattlePos';
import { BuffType } from '#consts/BuffType';
import { CharType } from '#consts/CharType';
import { GameConst } from '#consts/GameConst';
import { JoinerStatus } from '#consts/JoinerStatus';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import type { BaseController } from '#framework/BaseController';
import type { AccessoryInfo, ItemRecord } from '#model/AccessoryInfo';
import type { ActRst } from '#model/ActRst';
import { Character } from '#model/Character';
import type { CharRecord } from '#model/CharRecord';
import { hitBeat } from '#model/hitBeat';
import type { JoinerDisplay } from '#model/JoinerDisplay';
import type { Id } from '#model/readRecord';
import type { SpineSprite } from '#model/SpineSprite';
import { UserInfo } from '#model/UserInfo';
import { type DebuffV2State, DebuffV2Utils } from '#rules/DebuffV2Utils';
import { ProfileSums } from '#rules/ProfileSums';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { UIProgressBar } from '#ui/UIProgressBar';

/** Another player, as profile windows show one. */
interface SocialRecord {
  id?: Id;
  head?: Id;
  total?: NumberLike;
  leader?: CharRecord | null;
}

type Callback = ((...args: never[]) => void) | null;
type Accessories = (AccessoryInfo | null)[] | null;

const REST_MIX_SECONDS = 0.1;
const RUN_LOOPS = 6;
const USUAL_RUN_MS = 2000;

/** A character as it fights. The records that the profile keeps are also those that stand in its battles. */
export class JoinerInfo extends Character {
  static readonly CORPSE_RECLAIM_DELAY_MS = 500;
  /** Makes figures and HP bars. Without one combatants fight unseen. */
  static display: JoinerDisplay | null = null;
  /** The dead who still lie on the stage. */
  static _pendingReclaimJoiners: JoinerInfo[] = [];

  /** The status effect that it suffers, and for how many more hits or attacks. */
  actBuff: string = BuffType.NONE;
  statusRound = 3;
  statusLv = 1;
  /** Results that are still to be applied. */
  acts: ActRst[] = [];
  pos: BattlePos = BattlePos.LEFT;
  xPos = 0;
  yPos = 0;
  /** None while it isn't on a battlefield. */
  spine: SpineSprite | null = null;
  hpBar: UIProgressBar | null = null;
  /** Whether it takes hits. There may be no display to show the bar. */
  hasHpBar = false;
  /** Hears of its death. None outside of a battle. */
  ctrl: Pick<BaseController, 'applyFunc'> | null = null;
  debuffV2States: DebuffV2State[] = [];
  _debuffV2AppliedActions: Record<string, boolean> = {};
  _debuffV2LastAttemptAt: Record<string, number> = {};
  _actBuffProcCooldowns: Record<string, number> = {};
  _dizzyExpireAt = 0;
  _poisonExpireAt = 0;
  _poisonTickCount = 0;
  _reclaimTimeoutId: TimerId = 0;
  _dizzyFallbackTimeoutId: TimerId = 0;
  _poisonIntervalId: TimerId = 0;

  /** How long the left side waits after a death on the right before it moves on. */
  static getMoveAfterRightDeathDelayMs(): number {
    return JoinerInfo.CORPSE_RECLAIM_DELAY_MS;
  }

  static flushPendingReclaims(): void {
    for (const joiner of [...JoinerInfo._pendingReclaimJoiners]) joiner.reclaim();
  }

  // ---- From records of the server

  /**
   * The affixes of its gear go into the profile: give an empty one for whoever isn't the player's own. The last
   * argument is the id for a record without one.
   */
  static createData(
    userInfo: UserInfo,
    charType: CharType,
    record: CharRecord | null | undefined,
    accessories?: Accessories,
    fallbackId?: string,
  ): JoinerInfo {
    const joiner = new JoinerInfo();
    joiner.charType = charType;
    joiner.refresh(userInfo, record, accessories, fallbackId);
    return joiner;
  }

  /** Another player's leader. */
  static create4Social(
    userInfo: UserInfo,
    charType: CharType,
    { id, head, total, leader }: SocialRecord,
    accessories?: Accessories,
    fallbackId?: string,
  ): JoinerInfo {
    return JoinerInfo.createData(userInfo, charType, { ...leader, id, itemId: head, total }, accessories, fallbackId);
  }

  static create4Invade(userInfo: UserInfo, record: CharRecord, fallbackId?: string): JoinerInfo {
    return JoinerInfo.createData(userInfo, CharType.CHAR, { ...record, equipment: null }, null, fallbackId);
  }

  /** Somebody who defends a city, for a card: without id, gear and affixes. */
  static create4AssaultCharInfo(charType: CharType, record: CharRecord): JoinerInfo {
    const { type, itemId, unionId, lv, quality, hp, atk, def, agility, fortune, skills } = record;
    const total = toNumber(record.total) || null;
    const shown = { type, itemId, unionId, lv, quality, hp, atk, def, agility, fortune, skills, total };
    return JoinerInfo.createData(new UserInfo(), charType, shown);
  }

  /** A battle in which it stands goes on, with the life that it has left. */
  override refresh(
    userInfo: UserInfo,
    record: CharRecord | null | undefined,
    accessories?: Accessories,
    fallbackId?: string,
  ): void {
    const { hp, status, ctrl } = this;
    super.refresh(userInfo, record, accessories, fallbackId);
    if (ctrl) Object.assign(this, { hp, status });
  }

  /** Puts on a piece in place of the one in its slot. */
  resetEquipment(userInfo: UserInfo, record: ItemRecord): void {
    this.wear(userInfo, record);
    ProfileSums.refreshSums(userInfo);
  }

  // ---- On the stage

  createHpBar(): UIProgressBar | null {
    this.hasHpBar = true;
    // It may have got one before its figure was there.
    this.hpBar?.destroy({ children: true });
    this.hpBar = JoinerInfo.display?.createHpBar(this) ?? null;
    this.showHp();
    return this.hpBar;
  }

  createSpineData(scaleX: number, scaleY: number): SpineSprite | null {
    // It may have died a moment ago, in the battle before.
    if (this._reclaimTimeoutId) this.reclaim();
    this.spine = JoinerInfo.display?.createSpine(this, scaleX, scaleY) ?? null;
    return this.spine;
  }

  // ---- Animations

  /** A monster with a callback calls back at the end of its attack, a character as soon as it begins. */
  defaultAttack(callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    const { spine } = this;
    const [attack, rest] = [this.findAction('Attack', 'attack'), this.findAction('Idle', 'idle')];
    const call = () => callback?.apply(thisObj, args as never[]);
    if (!spine) call();
    else if (callback && this.charType === CharType.MONSTER) void spine.playAction(attack, 1, call);
    else void spine.playActionWithNext(attack, rest, 1, REST_MIX_SECONDS, 0).then(call);
  }

  walk(callback?: Callback, thisObj?: unknown, arg?: unknown): void {
    void this.spine?.playAction(this.findAction('Walk', 'walk'), 0, callback, thisObj, arg);
  }

  /** Runs without end; the callback comes after a few steps. */
  run(callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    const run = this.findAction('Run', 'run');
    void this.spine?.playAction(run);
    if (!callback) return;
    after(this.getSpineActionDurationMs(run, RUN_LOOPS, USUAL_RUN_MS), () => callback.apply(thisObj, args as never[]));
  }

  idle(callback?: Callback, thisObj?: unknown, arg?: unknown): void {
    void this.spine?.playAction('idle', 0, callback, thisObj, arg);
  }

  getSpineActionDurationMs(name: string, loops: number, fallback: number): number {
    const seconds = this.spine?.ske?.skel.findAnimation(name)?.duration ?? 0;
    return seconds > 0 && loops > 0 ? Math.max(1, seconds * loops * 1000) : fallback;
  }

  /** The first of the animations that the figure has, else the last one. */
  private findAction(...names: string[]): string {
    const skel = this.spine?.ske?.skel;
    return names.find((name) => skel?.findAnimation(name)) ?? names.at(-1)!;
  }

  // ---- Life and death

  start(): void {
    hitBeat.join(this);
  }

  /** Applies the queued results, the newest first. */
  hitted(): void {
    // Partners without a bar take no part in what the battle shows.
    if (!this.leader && this.charType !== CharType.MONSTER && !this.hasHpBar) this.acts = [];
    const { hp } = this;
    while (this.acts.length) this.take(this.acts.pop()!);
    if (this.hp !== hp) JoinerInfo.display?.showLife(this);
  }

  /** Begins the death that the result has caused. */
  dead(act: ActRst): void {
    this.status = JoinerStatus.DEAD;
    this.clearEffects();
    void this.spine?.playAction(this.findAction('Dead', 'Die', 'dead'), 1);
    JoinerInfo.display?.hideHpBar(this);
    this.destory(act);
  }

  /** The corpse goes a little later. Whoever hears of the death may begin a new fight with the record at once. */
  destory(act: ActRst): void {
    this.acts = [];
    this.clearHitIntervalId();
    if (!JoinerInfo._pendingReclaimJoiners.includes(this)) JoinerInfo._pendingReclaimJoiners.push(this);
    cancelTimer(this._reclaimTimeoutId);
    this._reclaimTimeoutId = after(JoinerInfo.CORPSE_RECLAIM_DELAY_MS, () => this.reclaim());
    const isLeft = act.target.pos === BattlePos.LEFT;
    this.ctrl?.applyFunc(isLeft ? GameConst.BATTLE_LEFT_DEATH : GameConst.BATTLE_RIGHT_DEATH, act);
  }

  /** Takes the combatant off the stage and stops all that runs for it. */
  reclaim(): void {
    cancelTimer(this._reclaimTimeoutId);
    this._reclaimTimeoutId = 0;
    JoinerInfo._pendingReclaimJoiners = JoinerInfo._pendingReclaimJoiners.filter((joiner) => joiner !== this);
    this.clearEffects();
    this.acts = [];
    this.clearHitIntervalId();
    this.hpBar?.destroy({ children: true });
    this.hpBar = null;
    this.hasHpBar = false;
    this.spine?.reclaim();
    this.spine = null;
    this.ctrl = null;
  }

  clearHitIntervalId(): void {
    hitBeat.leave(this);
  }

  /** Brings the HP bar, if there is one, in line with the record. */
  showHp(): void {
    if (!this.hpBar) return;
    Object.assign(this.hpBar, { max: this.maxHp, value: this.hp });
    JoinerInfo.display?.showLife(this, this.hp, true);
  }

  /** The life that the result gives to the combatant, or takes if it is below 0. */
  hpChangeBy({ actor, target, rst, healed }: ActRst): number {
    if (!rst) return 0;
    if (healed === this && rst.def > 0 && actor.status !== JoinerStatus.DEAD) return rst.def;
    return target === this ? -Math.max(0, rst.atk) : 0;
  }

  private take(act: ActRst): void {
    if (this.status === JoinerStatus.DEAD || !act.rst) return;
    this.hp = this.within(this.hp + this.hpChangeBy(act));
    if (this.hp > 0) return;
    JoinerInfo.display?.showLife(this);
    this.dead(act);
  }

  /** Without a hit, and down to 0 without a death. */
  loseHp(amount: number): void {
    this.hp = this.within(this.hp - amount);
    JoinerInfo.display?.showLife(this);
  }

  private within(hp: number): number {
    return Math.max(0, Math.min(hp, this.maxHp));
  }

  /** Ends what it suffers, and its cooldowns. */
  private clearEffects(): void {
    this.actBuff = BuffType.NONE;
    this.statusRound = 0;
    this.statusLv = 1;
    cancelTimer(this._poisonIntervalId);
    cancelTimer(this._dizzyFallbackTimeoutId);
    this._poisonIntervalId = this._poisonExpireAt = this._poisonTickCount = 0;
    this._dizzyFallbackTimeoutId = this._dizzyExpireAt = 0;
    this._actBuffProcCooldowns = {};
    DebuffV2Utils.clear(this);
    if (this.spine) JoinerInfo.display?.clearDebuffs(this.spine);
  }

  // ---- Plain access

  setHpBar(bar: UIProgressBar | null): void {
    this.hpBar = bar;
    this.hasHpBar = bar !== null;
  }

  setSpine(spine: SpineSprite | null): void {
    this.spine = spine;
  }

  setCtrl(ctrl: JoinerInfo['ctrl']): void {
    this.ctrl = ctrl;
  }
}
