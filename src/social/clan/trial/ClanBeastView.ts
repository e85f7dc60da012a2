import { BossFightView } from '#battle/BossFightView';
import { passThroughDark } from '#battle/effects/passThroughDark';
import type { HourName } from '#battle/looks/Daylight';
import { Finale } from '#battle/looks/Finale';
import { Outlook } from '#battle/looks/Outlook';
import { pendingHp } from '#battle/pendingHp';
import { isAlive } from '#battle/Ranks';
import { BattlePos } from '#consts/BattlePos';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { tween } from '#engine/tween';
import type { ActRst } from '#model/ActRst';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import { LifeBar } from '#model/LifeBar';
import { McObject } from '#model/McObject';
import { readText } from '#model/readRecord';
import type { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { Cell } from '#rules/formation';
import { BeastActing, RAGED_MS } from '#social/clan/trial/BeastActing';
import { BeastBlows } from '#social/clan/trial/BeastBlows';
import { BeastLight } from '#social/clan/trial/BeastLight';
import { BlowNumber } from '#social/clan/trial/BlowNumber';
import { createBeast, createFighter } from '#social/clan/trial/combatants';
import { Exchange, type Wound, woundOf } from '#social/clan/trial/Exchange';
import { endBeast } from '#social/clan/trial/endBeast';
import { type FightRules, readRules, toPace } from '#social/clan/trial/fightRules';
import { LastHours } from '#social/clan/trial/LastHours';
import { PointBar } from '#social/clan/trial/PointBar';
import { PointStream } from '#social/clan/trial/PointStream';
import { changePost, FIRST_POSTS, MOVES_MS } from '#social/clan/trial/posts';
import type { AttemptRecord } from '#social/clan/trial/records';
import { Verdict } from '#social/clan/trial/Verdict';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIProgressBar } from '#ui/UIProgressBar';

const USUAL_GAP_MS = 100;
/** Below the leader's feet: over his head the beast's teeth are. */
const BAR_Y = 10;
/** Here one life alone is at stake. */
const BAR_SIZE = { long: 1.85, high: 1.5 };
/** So long one sees what a blow has taken of it. */
const WOUND_MS = 700;
/** So long nobody strikes after it has lost an antler, and while both gather for their last stand. */
const [MOURNS_MS, DEFIES_MS] = [1500, 1300];
/** So long after it has woken the leader draws back again: his blow interrupts its roar. */
const WAKES_MS = 300;
/** When the beast sets out, leaps and is there: before the leader is, however long its way is for the fight. */
const BURST = { fromMs: 200, leapsMs: 350, thereMs: 950 };
/** So long after that it strikes for the first time, before the fight has begun, and how long it draws back for it. */
const FEINT = { afterMs: 520, pawMs: 500 };
/** The last of the fight is soon gone. */
const FADE_MS = 160;
/** It gets dark so long before the end has been seen, and stays so until the player is back in his clan. */
const DARK_MS = 200;
/** Between the end of the fight and the cheers: the last blow of all, and how the beast takes it. */
const QUIET_MS = 1100;
/** Until then the blow before it is still seen. */
const LINGERS_MS = 260;
/** Whoever has beaten the leader has seen him fall before it roars. */
const END_MS = 300;
/** After the last blow the beast is down before one reads how it has ended. */
const VERDICT_MS = 560;
/** After a defeat: the word's place above the beast, and that of the total from the middle between both posts. */
const DEFEAT = { word: 138, total: -78 };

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
  override _enablePowerSuppression = false;
  override _enableEnemyHpBars = false;
  override _timeUpNoAutoLose = true;
  override _countsDefeated = false;
  override _marchesOn = false;
  override readonly finale = new Finale(this, QUIET_MS);
  protected override readonly comesInMs = BURST.thereMs;
  protected override readonly facesOffMs = Number.POSITIVE_INFINITY;
  override readonly heroPost = { x: 2.82, y: 3.15 };
  private rules!: FightRules;
  /** How the fight ends. While the player waits for a skip, it goes on. */
  private ending: 'finish' | 'skip' | null = null;
  /** At the end of the fight. */
  private last: Standing | null = null;
  /** What has been reached, and the damage that it has counted. */
  private points = 0;
  private counted = 0;
  /** What the bar shows of it: only a blow that is seen moves it. */
  private seen = 0;
  private verdict!: Verdict;
  private bar!: PointBar;
  private stream!: PointStream;
  private hours!: LastHours;
  private readonly blow = new BlowNumber();
  private readonly acting = new BeastActing(this);
  private readonly blows = new BeastBlows(this);
  /** What the leader has left by all that the player has seen: what strikes unseen counts with the next blow. */
  private life: LifeBar | null = null;
  private readonly exchange = new Exchange(
    this,
    this.blows,
    (wound) => this.showWound(wound),
    (hp) => this.life?.follow(hp, true),
  );
  /** The next heavy blow breaks one of its antlers. */
  private breaksHorn = false;
  private isLeftHere = false;
  private isReady = false;
  /** Ends the dark that it has left the player in. */
  private lighten = () => {};

  // ---- Opening

  override initUI(): void {
    super.initUI();
    this.verdict = new Verdict(this._view.get('txtVerdict'), this._view.get('txtDealt'));
    this.bar = new PointBar(this._view.get('progVal'), this._view.get('txtGained'));
    this.stream = new PointStream(this.bar);
    this.hours = new LastHours(this, this._view.get('cmpCostTime'));
  }

  override initData(): void {
    this.ending = null;
    super.initData();
    Object.assign(this, {
      last: null,
      points: 0,
      counted: 0,
      seen: 0,
      isLeftHere: false,
      isReady: false,
      breaksHorn: false,
    });
    this.clearLook();
  }

  override close(...args: unknown[]): void {
    this.lighten();
    this.lighten = () => {};
    this.clearLook();
    super.close(...args);
  }

  private clearLook(): void {
    const { verdict, blow, bar, stream, hours, acting, blows, exchange } = this;
    for (const part of [verdict, blow, bar, stream, hours, acting, blows, exchange]) part.clear();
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
    this.showSkipButtons();
    this.bar.begin(maxPoints);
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
    this.tellReady();
  }

  override rightMove(joiner: JoinerInfo): void {
    super.rightMove(joiner);
    this.steps.retime(joiner, BURST.fromMs, BURST.thereMs);
    this.time.after(BURST.leapsMs, () => this.steps.isWalking(joiner) && this.acting.leap(joiner.spine));
  }

  override faceOff(beast: JoinerInfo): void {
    const { _leader, acting, blows, time } = this;
    acting.arrive(beast.spine, _leader?.spine ?? null);
    if (_leader) time.after(FEINT.afterMs, () => this.rounds.isRunning || blows.feint(beast, _leader, FEINT.pawMs));
  }

  /** The clock of the server runs from here, so both have to be there. */
  private tellReady(): void {
    const isComplete = this.isLeftHere && this.ranks.of(BattlePos.RIGHT).every((joiner) => this.entry.isAtPost(joiner));
    if (this.isReady || !isComplete) return;
    this.isReady = true;
    this.applyFunc(GameConst.CLAN_BEAST_BATTLE_READY);
  }

  override getSeenCell({ pos }: JoinerInfo): Cell {
    return FIRST_POSTS[pos];
  }

  beginFight(): void {
    if (this._isEnd || this.last) return;
    this.exchange.open();
    this.refreshTargetOp();
    this.startJoinerAutoAtk();
    this.refreshDc();
  }

  // ---- The beast

  override isInvulnerableTarget({ pos }: JoinerInfo): boolean {
    return pos === BattlePos.RIGHT;
  }

  /** `Exchange` shows some of them, whole. */
  override get _showsBlows(): boolean {
    return false;
  }

  override showHpBar(joiner: JoinerInfo, bar: UIProgressBar): void {
    super.showHpBar(joiner, bar);
    if (joiner.pos === BattlePos.LEFT) {
      const seen = bar.addChild(createComponent('trialLife'));
      Object.assign(seen, { min: 0, max: joiner.maxHp, value: joiner.hp });
      this.life = new LifeBar(seen, WOUND_MS);
    }
    bar.y = BAR_Y;
    bar.scale.set(BAR_SIZE.long * bar.scale.x, BAR_SIZE.high * bar.scale.y);
  }

  override touched(hit: ActRst): void {
    const before = this.getRecordedLeaderDamage();
    super.touched(hit);
    if (this._isBattlePaused) return;
    const damage = this.getRecordedLeaderDamage() - before;
    const felt = hit.target.acts.at(-1);
    if (damage > 0) this.exchange.deal(hit, damage);
    else if (felt && hit.actor.pos === BattlePos.RIGHT) {
      if (pendingHp(felt.target)) this.exchange.suffer(felt);
      else {
        this.exchange.fall();
        this.life?.follow(0, true);
        this.blows.kill(felt);
      }
    } else if (felt && hit.target.pos === BattlePos.LEFT) this.exchange.heal(felt);
    this.refreshPoints();
  }

  /** What the blow would have taken from the beast. */
  private showWound(wound: Wound): void {
    const { hit, isHeavy, share } = wound;
    const { spine } = hit.target;
    this.seen += Math.ceil(share * (this.points - this.seen));
    const { seen } = this;
    if (!spine?.ske) {
      this.bar.show(seen);
      return;
    }
    const at = woundOf(spine, hit.skill);
    const breaksHorn = this.breaksHorn && isHeavy;
    const lostMs = this.acting.suffer(wound, breaksHorn);
    if (isHeavy) this.bar.hush();
    this.blow.show(spine, this.steps.seenOf(hit.target), wound);
    this.stream.send(this._battleSprite, spine, at, isHeavy, seen);
    if (breaksHorn) this.breaksHorn = false;
    if (breaksHorn || lostMs) this.exchange.reel(Math.max(lostMs, breaksHorn ? MOURNS_MS : 0));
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
    if (this.points >= maxPoints && damage > 0) this.finishBattle();
  }

  /** However much of it the bar shows by now. */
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
    const hour = this.hours.pass(this._duration, this._battleDuration, this.points / this.rules.maxPoints);
    if (hour) this.greet(hour);
    this.refreshPoints();
    if (this._duration <= 0) this.finishBattle();
  }

  /**
   * The nearer the end, the fiercer the beast: it pounces from afar and combines its blows, loses an antler, rages, and makes
   * its last stand. With each hour both leap to another place.
   */
  private greet(hour: HourName): void {
    const { acting, exchange } = this;
    const leader = this._leader?.spine ?? null;
    this.blows.grow();
    const move = (ms: number, run: () => void) =>
      exchange.interrupt(MOVES_MS + ms, () => {
        for (const joiner of this._joiners.values()) changePost(this, joiner, hour);
        this.time.after(MOVES_MS, () => this._isEnd || run());
      });
    if (hour === 'gold') {
      move(WAKES_MS, () => acting.wake(this.beast));
      exchange.combine();
    } else if (hour === 'dusk') {
      move(0, () => acting.land(this.beast));
      this.breaksHorn = true;
      exchange.gather();
    } else if (hour === 'omen') {
      move(RAGED_MS, () => {
        acting.rage(this.beast, leader);
        exchange.expectBeast();
      });
      this.blows.gather();
    } else if (hour === 'storm') {
      move(DEFIES_MS, () => acting.challenge(this.beast, leader));
      exchange.hurry();
    }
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
    this.showSkipButtons();
    const isStanding = this.last.leaderHp > 0;
    this.finale.play(isStanding);
    this.clearField(isStanding);
    if (!isStanding) this.life?.follow(0, true);
    this.hours.rest(isStanding);
    const { damage } = this.last;
    const isFull = this.points >= this.rules.maxPoints;
    const outcome = !isStanding ? 'beaten' : isFull ? 'subdued' : 'respected';
    const [beast] = this.ranks.of(BattlePos.RIGHT);
    const goOn = () => {
      this.bar.end(this.points);
      this.acting.clear();
      if (beast) endBeast(this, beast, outcome);
      this.time.after(VERDICT_MS, () => this.verdict.show(outcome, damage, isStanding ? undefined : this.aroundBeast));
    };
    const { _leader } = this;
    if (isStanding && _leader && beast) this.time.after(LINGERS_MS, () => this.exchange.end(_leader, beast, goOn));
    else this.time.after(END_MS, goOn);
    this.applyFunc(GameConst.CLAN_BEAST_BATTLE_FINISH, damage);
  }

  /** The beast stands tall where one reads of a success: the total stands between it and whoever lies there. */
  private get aroundBeast(): { word: number; total: number } {
    const { _view, _battleSprite, _leader, ranks, steps } = this;
    const posts = [_leader, ...ranks.of(BattlePos.RIGHT)].map((one) => (one ? steps.seenOf(one).y : 0));
    const middle = posts.reduce((sum, y) => sum + y, 0) / posts.length;
    return { word: DEFEAT.word, total: _view.toLocal({ x: 0, y: middle }, _battleSprite).y + DEFEAT.total };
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
