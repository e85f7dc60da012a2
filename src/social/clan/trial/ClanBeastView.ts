import { BossFightView } from '#battle/BossFightView';
import { heightOf } from '#battle/effects/figurePoints';
import { passThroughDark } from '#battle/effects/passThroughDark';
import { Outlook } from '#battle/Outlook';
import { isAlive } from '#battle/Ranks';
import { BattlePos } from '#consts/BattlePos';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { shortNumber } from '#display/texts';
import { tween } from '#engine/tween';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import { McObject } from '#model/McObject';
import { readText } from '#model/readRecord';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { Cell } from '#rules/formation';
import { BeastActing } from '#social/clan/trial/BeastActing';
import { BeastLight } from '#social/clan/trial/BeastLight';
import { BlowNumber } from '#social/clan/trial/BlowNumber';
import { createBeast, createFighter } from '#social/clan/trial/combatants';
import { DealtNumber } from '#social/clan/trial/DealtNumber';
import { type FightRules, readRules, toPace } from '#social/clan/trial/fightRules';
import { LastHours } from '#social/clan/trial/LastHours';
import { OneByOne } from '#social/clan/trial/OneByOne';
import { PointStream } from '#social/clan/trial/PointStream';
import type { AttemptRecord } from '#social/clan/trial/records';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const USUAL_GAP_MS = 100;
/** The leader stands before the beast, so that it never hides him. */
const SEEN: Record<BattlePos, Cell> = {
  [BattlePos.LEFT]: { x: 3.15, y: 3 },
  [BattlePos.RIGHT]: { x: 7.1, y: 4 },
};
/** Of the beast's height, where it loses what flies into the bar. */
const MANE = 0.8;
/** The last of the fight is soon gone. */
const FADE_MS = 160;
/** It gets dark so long before the end has been seen, and stays so until the player is back in his clan. */
const DARK_MS = 200;
/** It has seen the last blow before it shows what it thinks of it. */
const END_MS = 300;
/** Its antlers are out of the way of the number. */
const TOTAL_MS = 640;

/** How far the fight has come. */
export interface Standing {
  damage: number;
  clientElapsedMs: number;
  leaderHp: number;
}

/** The player's leader against the clan's beast, which can't be hurt: what he strikes it with fills a bar. */
export class ClanBeastView extends BossFightView {
  declare protected _view: ComponentMap['panelTeam'];
  protected override readonly panel = 'panelTeam';
  override readonly outlook = Outlook.CLOSE;
  override readonly spotlight = new BeastLight(this);
  override readonly effectOrder = new OneByOne(this);
  override _enablePowerSuppression = false;
  override _enableEnemyHpBars = false;
  override _timeUpNoAutoLose = true;
  override _countsDefeated = false;
  private rules!: FightRules;
  /** How the fight ends. While the player waits for a skip, it goes on. */
  private ending: 'finish' | 'skip' | null = null;
  /** At the end of the fight. */
  private last: Standing | null = null;
  /** What the bar shows, and the damage that it has counted. */
  private points = 0;
  private counted = 0;
  private dealt!: DealtNumber;
  private stream!: PointStream;
  private hours!: LastHours;
  private readonly blow = new BlowNumber();
  private readonly acting = new BeastActing(this);
  private isLeftHere = false;
  private isReady = false;
  /** Ends the dark that it has left the player in. */
  private lighten = () => {};

  // ---- Opening

  override initUI(): void {
    super.initUI();
    this.dealt = new DealtNumber(this._view.get('txtDealt'));
    this.stream = new PointStream(this._view.get('progVal'));
    this.hours = new LastHours(this, this._view.get('cmpCostTime'));
  }

  override initData(): void {
    this.ending = null;
    super.initData();
    Object.assign(this, { last: null, points: 0, counted: 0, isLeftHere: false, isReady: false });
    this.clearLook();
  }

  override close(...args: unknown[]): void {
    this.lighten();
    this.lighten = () => {};
    this.clearLook();
    super.close(...args);
  }

  private clearLook(): void {
    for (const part of [this.dealt, this.blow, this.stream, this.hours, this.acting, this.effectOrder]) part.clear();
  }

  override open(player: UserInfo, attempt: AttemptRecord): void {
    try {
      this.rules = readRules(attempt);
      this.begin(createFighter(player, attempt, this.rules), createBeast(attempt, this.rules));
    } catch {
      this.applyFunc(GameConst.CLAN_BEAST_BATTLE_LOAD_FAILED);
    }
  }

  private begin(fighter: UserInfo, beast: CharRecord & { name?: string }): void {
    const { seconds, skipAfterMs, ramp, maxPoints } = this.rules;
    this._duration = this._battleDuration = seconds;
    this._skipTime = Math.ceil(skipAfterMs / 1000);
    [this._atkRampStartSec, this._atkRampIncPctPerSec, this._atkRampCapPct] = ramp ?? [20, 20, 400];
    this.setTeamNames(fighter.playerName || fighter.leader!.name, readText(beast.name) || '试炼圣兽');
    this.setArenaAvatarR(this.getPackageRes(readText(beast.itemId)));
    Object.assign(this._view.get('progVal'), { min: 0, max: maxPoints });
    this.showSkipButtons();
    this.showPoints();
    void this.build(fighter, GlobalCfg.PLAYER_CITY_ID, () => [
      this.createLeader(),
      this.createRight([beast]),
      this.showSkill(fighter.leader!.skills),
    ]);
  }

  /** The leader stands. One of them may be unfit to fight. */
  override inited(): void {
    this.isLeftHere = true;
    if (this._leader && this.ranks.hasAlive(BattlePos.RIGHT)) this.tellReady();
    else this.applyFunc(GameConst.CLAN_BEAST_BATTLE_LOAD_FAILED);
  }

  override rightPreBattle(joiner: JoinerInfo): void {
    super.rightPreBattle(joiner);
    this.acting.roar(joiner.spine);
    this.tellReady();
  }

  /** The clock of the server runs from here, so both have to be there. */
  private tellReady(): void {
    const isComplete = this.isLeftHere && this.ranks.of(BattlePos.RIGHT).every((joiner) => this.entry.isAtPost(joiner));
    if (this.isReady || !isComplete) return;
    this.isReady = true;
    this.applyFunc(GameConst.CLAN_BEAST_BATTLE_READY);
  }

  override getSeenCell({ pos }: JoinerInfo): Cell {
    return SEEN[pos];
  }

  beginFight(): void {
    if (this._isEnd || this.last) return;
    this.refreshTargetOp();
    this.startJoinerAutoAtk();
    this.refreshDc();
  }

  // ---- The beast

  override isInvulnerableTarget({ pos }: JoinerInfo): boolean {
    return pos === BattlePos.RIGHT;
  }

  override touched(hit: ActRst): void {
    const before = this.getRecordedLeaderDamage();
    super.touched(hit);
    const damage = this.getRecordedLeaderDamage() - before;
    // At a pace of the server's a blow counts before it is seen.
    const { delay } = this.hits;
    if (hit.actor.pos === BattlePos.RIGHT) this.acting.strike(hit, delay);
    if (damage > 0) this.time.after(delay, () => this.showDealt(hit, damage));
    this.refreshPoints();
  }

  /** What the blow would have taken from the beast. */
  private showDealt(hit: ActRst, damage: number): void {
    if (this.last) return;
    const { spine } = hit.target;
    const isSeen = this.effectOrder.shows(hit);
    const isHeavy = this.acting.suffer(hit, damage, isSeen);
    if (!spine?.ske || !isSeen) return;
    this.blow.show(spine, damage, isHeavy);
    this.stream.send(this._battleSprite, spine.toGlobal({ x: 0, y: -MANE * heightOf(spine) }), isHeavy);
  }

  private get beast(): SpineSprite | null {
    return this.ranks.of(BattlePos.RIGHT)[0]?.spine ?? null;
  }

  /** It never goes back, and every blow moves it. */
  private refreshPoints(): void {
    const { maxPoints, fullDamage } = this.rules;
    const damage = this.getRecordedLeaderDamage();
    const earned = Math.floor(maxPoints * Math.min(1, damage / fullDamage));
    const least = damage > this.counted ? this.points + 1 : this.points;
    this.points = Math.min(maxPoints, Math.max(earned, least));
    this.counted = damage;
    this.showPoints();
    if (this.points >= maxPoints && damage > 0) this.finishBattle();
  }

  private showPoints(): void {
    const title = `${shortNumber(this.points)}/${shortNumber(this.rules.maxPoints)}`;
    Object.assign(this._view.get('progVal'), { value: this.points, title });
  }

  /** What the bar has reached. */
  get reached(): number {
    return this.points;
  }

  // ---- Pace

  override shouldResolveAttackAtStart(joiner: JoinerInfo): boolean {
    return this.rules.pace ? true : super.shouldResolveAttackAtStart(joiner);
  }

  override getAttackCooldown(joiner: JoinerInfo, cd: number): number {
    return this.normalizeAttackInterval(joiner, super.getAttackCooldown(joiner, cd));
  }

  override normalizeAttackInterval(_joiner: JoinerInfo, interval: number): number {
    const { pace } = this.rules;
    return pace ? toPace(interval, pace) : interval;
  }

  override canStartNextAttack(gap = USUAL_GAP_MS): boolean {
    return super.canStartNextAttack(this.rules.pace?.gapMs ?? gap);
  }

  // ---- The end

  override refreshCostTime(): void {
    if (this._isBattlePaused || this.last) return;
    super.refreshCostTime();
    const hour = this.hours.pass(this._duration, this._battleDuration);
    if (hour) this.acting.grow(this.beast, hour !== 'gold');
    this.refreshPoints();
    if (this._duration <= 0) this.finishBattle();
  }

  override leftFail(): void {
    this.finishBattle();
  }

  override rightFail(): void {
    this.finishBattle();
  }

  private finishBattle(): void {
    if (!this.claimEnding('finish')) return;
    this.last = this.standing;
    this.resetData4Fail();
    const isStanding = this.last.leaderHp > 0;
    this.finale.play(isStanding);
    this.clearField(isStanding);
    this.hours.rest();
    const { damage } = this.last;
    this.time.after(TOTAL_MS, () => this.dealt.show(damage));
    this.time.after(END_MS, () => {
      this.acting.end(this.beast, { isStanding, isFull: this.points >= this.rules.maxPoints });
    });
    this.applyFunc(GameConst.CLAN_BEAST_BATTLE_FINISH, this.last.damage);
  }

  /** Nothing of the fight competes with its end. */
  private clearField(isStanding: boolean): void {
    const { beast, _leader } = this;
    this.blow.fade();
    if (beast) McObject.fadeAll(beast);
    if (isStanding && _leader?.hpBar) tween(_leader.hpBar).to({ alpha: 0 }, FADE_MS);
  }

  /** Leads on when the end has been seen. */
  leaveTo(goOn: () => void): void {
    const { finale, time } = this;
    if (finale.left > DARK_MS) {
      time.after(finale.left - DARK_MS, () => {
        this.lighten = passThroughDark(DARK_MS);
      });
    }
    finale.afterwards(goOn);
  }

  /** As the fight stands, or as it has ended. */
  get standing(): Standing {
    if (this.last) return this.last;
    const { _battleDuration, _duration, _leader } = this;
    return {
      damage: this.getRecordedLeaderDamage(),
      clientElapsedMs: 1000 * Math.min(_battleDuration, Math.max(0, _battleDuration - _duration)),
      leaderHp: Math.max(0, Math.floor(_leader?.hp ?? 0)),
    };
  }

  override skip(): void {
    if (this._skipTime <= 0 && this.claimEnding('skip')) this.applyFunc(GameConst.CLAN_BEAST_BATTLE_SKIP);
  }

  /** The server refuses to skip: the fight goes on, unless it should have ended meanwhile. */
  releaseSkipPending(): void {
    if (this.ending !== 'skip') return;
    this.ending = null;
    this.showSkipButtons();
    if (this._duration <= 0 || !this._leader || !isAlive(this._leader)) this.finishBattle();
    else this.refreshPoints();
  }

  private claimEnding(ending: 'finish' | 'skip'): boolean {
    if (this.ending) return false;
    this.ending = ending;
    this.showSkipButtons();
    return true;
  }

  protected override showSkipButtons(): void {
    super.showSkipButtons();
    if (this._btnSkip) this._btnSkip.enabled = !this.ending;
  }
}
