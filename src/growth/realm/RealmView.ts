/*
 * Plays a break whose outcome is already fixed: bolt after bolt takes life from the leader until
 * the list or his life runs out, and then the controller is asked to settle. `startBreak` sets the
 * state, and `playThunder`, `playThunderEffect` and `onThunderComplete` hand over to each other
 * through timers, clip ends and action ends. Those callbacks check `isPlaying` before they go on,
 * so clearing that flag halts the chain wherever it stands. `open` has to come first, as it
 * supplies the profile and the figure. Choices of the player leave through `applyFunc`; the
 * profile is only read here.
 */
import { GameConst } from '#consts/GameConst';
import { McType } from '#consts/McType';
import { SpineType } from '#consts/SpineType';
import { ViewConst } from '#consts/ViewConst';
import { heroFigureOf } from '#display/hero';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { stage } from '#engine/Stage';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BasePanel } from '#framework/BasePanel';
import { WindowEffects } from '#framework/WindowEffects';
import { boltsOf, RealmBreakMessageFormatter } from '#growth/realm/RealmBreakMessageFormatter';
import { Storm } from '#growth/realm/Storm';
import { BaseMc } from '#model/BaseMc';
import { readList } from '#model/readRecord';
import { SpineSprite } from '#model/SpineSprite';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

interface Thunder {
  /** The number of its clip. */
  index?: unknown;
  damage?: unknown;
}

/** An attempt, as the server has fixed it. */
interface Attempt {
  attemptId?: unknown;
  thunders: Thunder[];
  hp: number;
}

/**
 * Longer lists are cut to this length, and a leader who survives this many bolts gets a closing
 * gesture before the settlement.
 */
const MOST_BOLTS = 9;
/**
 * The first bolt waits exactly as long as the sky takes to gather, because `startBreak` gives this
 * value to both.
 */
const GATHER_MS = 1800;
const BETWEEN_MS = 300;
const MIX_SECONDS = 0.2;
/** The clips are drawn at half their size, with (0, 0) on the ground. */
const BOLT_SCALE = 2;

const NO_PILL = '雷劫凶险无比，需要丹药辅助突破。丹药可以自行炼制或者宗门传承获取。如果两者皆无，是否前往坊市购买？';
const NO_PILL_ANYWHERE = '该境界突破需要的丹药乃是天材地宝所炼制，请自行炼制或者获取宗门传承。';

/** The summit on which the leader outlives the storm, or doesn't. It plays what the server has decided. */
export class RealmView extends BasePanel {
  /**
   * `declare` only narrows the inherited type. A real field here could be initialised after the
   * base constructor and overwrite what it had set.
   */
  declare protected _view: ComponentMap['panelRealmBreak'];
  protected override background = 'leader_bg';
  protected override standsAtFoot = true;
  private userInfo!: UserInfo;
  private storm!: Storm;
  private figure: SpineSprite | null = null;
  private attempt: Attempt | null = null;
  private hp = 0;
  /** The next bolt. */
  private bolt = 0;
  private isPlaying = false;
  /** The playback has led to its settlement, or was stopped for it. */
  private isSettled = false;
  private timer: TimerId = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelRealmBreak');
    this.storm = new Storm(this._view);
    // The button doesn't close the screen itself: the controller decides whether to leave or to
    // settle a storm that has begun.
    this._view.get('cmpClose').onTap = () => this.applyFunc(GameConst.REALM_CLOSE_REQUEST);
  }

  override open(userInfo: UserInfo): void {
    super.open();
    // The profile must be in place before the rest runs, since the currency, the life bar and the
    // figure all read it. Dropping the old attempt also keeps `settleBreak` from acting on it.
    Object.assign(this, { userInfo, isPlaying: false, isSettled: false, attempt: null });
    this.storm.threaten();
    this.openWays(true);
    this.applyFunc(GameConst.REALM_INITED);
    UIUtils.setAvatar(this._view.get('cmpAvatar'), userInfo);
    this.showCurrency();
    // A leader without `maxHp` is shown with his current `hp` as the full bar, and without a
    // leader the life is 0.
    const life = userInfo.leader?.maxHp || userInfo.leader?.hp || 0;
    this.showHp(life, life);
    this.createLeaderSpine();
  }

  override close(...args: unknown[]): void {
    // The playback stops before the figure is given back, so that a late callback finds
    // `isPlaying` false and touches nothing.
    this.stopBreakPlaybackForSettle();
    this.storm.stop();
    this.figure?.reclaim();
    this.figure = null;
    super.close(...args);
  }

  override onResize(): void {
    super.onResize();
    const { x, y } = this.ground;
    this.figure?.position.set(x, y);
  }

  showCurrency(): void {
    UIUtils.setCurrency(this._view.get('cmpCurrency'), this.userInfo.gold, this.userInfo.diamond);
  }

  // ---- Questions

  /** What the player can do about the pill that he has, can buy, or can't get here. */
  askForPill(answer: Answer): void {
    this.openWays(true);
    // Only a strict `true` counts as having the pill; any other value goes on to the shop id, and
    // without one the player can just go home.
    if (answer.hasPill === true) this.showConfirm(answer);
    else if (answer.shopPillId) this.showPillMissingConfirm(String(answer.shopPillId));
    else this.showPillMissingAlert();
  }

  private showConfirm(answer: Answer): void {
    const text = RealmBreakMessageFormatter.pillConfirm(answer);
    this.ask('渡劫', text, '再等等', () => this.applyFunc(GameConst.REALM_START_BREAK));
  }

  private showPillMissingConfirm(pillId: string): void {
    this.ask('坊市购买', NO_PILL, '暂缓渡劫', () => this.applyFunc(GameConst.REALM_TO_SHOP, pillId));
  }

  private showPillMissingAlert(): void {
    const key = ViewConst.RealmBreakPillMissingAlert;
    this.showAlertWin(key, '暂缓渡劫', NO_PILL_ANYWHERE, () => this.applyFunc(GameConst.REALM_TO_HOME));
  }

  private ask(button: string, text: string, cancelBtnTitle: string, run: () => void): void {
    const key = ViewConst.RealmBreakConfirm;
    // The window is hidden before `run`, so whatever `run` opens isn't closed again by this step.
    const confirm = () => {
      this.hideConfirmWin(key);
      run();
    };
    const cancelCallback = () => this.applyFunc(GameConst.REALM_TO_HOME);
    this.showConfirmWinEx(key, button, text, confirm, this, { cancelBtnTitle, cancelCallback });
  }

  /** Nothing leads out of a storm but its end. */
  private openWays(isOpen: boolean): void {
    for (const part of ['cmpGold', 'cmpDiamond'] as const) {
      this._view.get('cmpCurrency').get(part).get('btnAdd').visible = isOpen;
    }
  }

  // ---- The storm

  startBreak(record: Answer): void {
    const { attemptId, leader } = record;
    // An `hp` of 0, or none, falls back to the leader's `maxHp`.
    const hp = toNumber(record.hp) || toNumber(leader?.maxHp);
    this.attempt = { attemptId, thunders: readList<Thunder>(record.thunders).slice(0, MOST_BOLTS), hp };
    this.openWays(false);
    // Without a list there is nothing to play and the attempt is settled at once. An empty list
    // takes the longer way: the sky gathers, then `playThunder` finds no bolt and settles.
    if (!Array.isArray(record.thunders)) {
      this.settleBreak();
      return;
    }
    Object.assign(this, { hp, bolt: 0, isSettled: false, isPlaying: true });
    this.showHp(hp, hp);
    this.storm.gather(GATHER_MS);
    this.wait(GATHER_MS, () => this.playThunder());
  }

  /** What still shows of a bolt fades, but nothing follows it. */
  stopBreakPlaybackForSettle(): void {
    // Both flags are needed: `isPlaying` silences callbacks that are still pending, and
    // `isSettled` keeps `settleBreak` from asking again.
    this.isSettled = true;
    this.isPlaying = false;
    cancelTimer(this.timer);
  }

  /** The leader goes on in the window that tells of his success. */
  clearSky(): void {
    this.storm.clear();
    this.figure?.reclaim();
    this.figure = null;
  }

  private playThunder(): void {
    const thunder = this.attempt?.thunders[this.bolt];
    if (!thunder) {
      this.settleBreak();
      return;
    }
    this.storm.announce(this.bolt, RealmBreakMessageFormatter.resultTitle(this.bolt + 1));
    // The bolt falls only when the gesture has ended, or at once if the leader can't make it.
    this.playLeaderActionThen('Fierce', 1, () => this.playThunderEffect(thunder));
  }

  private playThunderEffect(thunder: Thunder): void {
    const { x, y } = this.ground;
    const layer = this.scene.get('cmpEffe');
    // A usable number in the record picks the clip; otherwise the position does, so the first
    // bolt, at index 0, plays `thunder1`.
    const clip = `thunder${boltsOf(thunder.index) || this.bolt + 1}`;
    const { attempt } = this;
    // The attempt is compared as well as the flag, because a new attempt may be playing by the
    // time an old clip loads or ends.
    const isWanted = () => this.isPlaying && this.attempt === attempt;
    const end = () => isWanted() && this.onThunderComplete(thunder);
    void BaseMc.playByTimesD(McType.THUNDER, clip, x, y, BOLT_SCALE, BOLT_SCALE, 1, layer, end).then(() => {
      if (!isWanted()) return;
      // He stands in front of it.
      if (this.figure) layer.addChild(this.figure);
      this.storm.strike(this.bolt, toNumber(thunder.damage));
      this.playLeaderActionThen('Hold', 0);
    });
  }

  private onThunderComplete({ damage }: Thunder): void {
    const { attempt, hp: former } = this;
    // Life never drops below 0 and a negative damage counts as 0: with 100 left, a damage of 30
    // leaves 70, 120 leaves 0 and -5 leaves 100.
    this.hp = Math.max(0, former - Math.max(0, toNumber(damage)));
    this.loseHp(attempt!.hp || this.hp, former, this.hp);
    if (this.hp > 0) this.storm.pass(this.bolt);
    // The count moves on only after `pass` has used the index of the bolt that just fell. From
    // here on `this.bolt` is also the number of bolts played.
    this.bolt++;
    if (this.hp <= 0) {
      this.playLeaderActionThen('Dizzy', 2, () => {
        // The kneeling has to start before the settlement, because `settleBreak` clears
        // `isPlaying` and the action would then be refused. Bolts left in the list are not played.
        this.playLeaderActionThen('Kneel', 1);
        this.settleBreak();
      });
      return;
    }
    this.playLeaderActionThen('Hit', 1, () => {
      // After the ninth bolt comes one more gesture; a shorter list settles right after the hit.
      // With 3 bolts, `this.bolt` is 3 after the last one and the second branch is taken.
      if (this.bolt === MOST_BOLTS) this.playLeaderActionThen('Cute', 1, () => this.settleBreak());
      else if (this.bolt >= attempt!.thunders.length) this.settleBreak();
      else {
        this.playLeaderActionThen('idle1', 0);
        this.wait(BETWEEN_MS, () => this.playThunder());
      }
    });
  }

  /** An attempt without an id can't be settled. */
  private settleBreak(): void {
    // `isSettled` limits a playback to one request, however many callbacks arrive here.
    if (this.isSettled || !this.attempt?.attemptId) return;
    this.stopBreakPlaybackForSettle();
    this.applyFunc(GameConst.REALM_SETTLE_BREAK);
  }

  private wait(ms: number, then: () => void): void {
    // There is one timer for the whole playback, so a new wait replaces the former one.
    cancelTimer(this.timer);
    this.timer = after(ms, () => this.isPlaying && then());
  }

  // ---- Life

  private showHp(max: number, value: number): void {
    const bar = this._view.get('progHp');
    // A maximum of at least 1 keeps the bar's range from being empty when the life is 0 or
    // unknown.
    const most = Math.max(1, toNumber(max));
    const left = Math.max(0, toNumber(value));
    for (const one of [bar, this._view.get('progLost')]) Object.assign(one, { min: 0, max: most, value: left });
    bar.title = `${shortNumber(left)}/${shortNumber(most)}`;
  }

  /** What was lost stays pale for a moment. */
  private loseHp(max: number, from: number, to: number): void {
    this.showHp(max, to);
    // `showHp` has just set the label to the new value. Both bars are now put back to the old one
    // and run down from there, the front one faster, so the loss shows between them.
    const [bar, lost] = [this._view.get('progHp'), this._view.get('progLost')];
    bar.value = lost.value = from;
    WindowEffects.playNum4Prog(bar, from, to, 0.1);
    WindowEffects.playNum4Prog(lost, from, to, 0.6);
  }

  // ---- The leader

  private get scene(): ComponentMap['realmScene'] {
    return this._view.get('cmpScene');
  }

  /** Between his feet. */
  private get ground(): { x: number; y: number } {
    const place = this.scene.get('imgLeader');
    // The middle of the stage and the lower edge of the placeholder picture: at y 700 and height
    // 200 he stands at 900.
    return { x: stage.width / 2, y: place.y + place.height };
  }

  private createLeaderSpine(): void {
    this.figure?.reclaim();
    const figure = new SpineSprite(SpineType.CHAR, heroFigureOf(this.userInfo.gender));
    this.figure = this.scene.get('cmpEffe').addChild(figure);
    this.onResize();
    void figure.playAction('idle1').then((isLoaded) => {
      // A figure that failed to load is dropped, unless another has taken its place. The storm
      // then plays on without him, as `playLeaderActionThen` goes on at once when there is no
      // figure.
      if (!isLoaded && this.figure === figure) this.figure = null;
    });
  }

  /** Goes on when he has done it, or at once when he can't: as long as the storm still runs and he is the same one. */
  private playLeaderActionThen(name: string, times: number, then?: () => void): void {
    const { figure } = this;
    const isWanted = () => this.isPlaying && this.figure === figure;
    const goOn = () => isWanted() && then?.();
    const play = () => {
      if (!isWanted()) return;
      const skel = figure?.ske?.skel;
      const options = { times, mix: MIX_SECONDS, onEnd: goOn };
      // The name is tried as given and then with a capital, so `idle1` also finds `Idle1`. If
      // neither plays, or there is no skeleton, the chain goes on at once instead of waiting for
      // an end that won't come.
      const names = [name, App.StringUtils.capitalizeFirstLetter(name)];
      if (!names.some((one) => skel?.play(one, options))) goOn();
    };
    if (!figure || figure.ske) play();
    else void figure.createSpine().then(play);
  }
}
