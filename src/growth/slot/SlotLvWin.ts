/*
 * Shows the lottery's level with its odds, and below them either the price of a raise or the
 * countdown of one under way. info spreads a LevelInfo over the view and chooses between showInit
 * and showUpgrading, which switch the visible parts through showParts. Taps and the end of the
 * countdown go out as messages, and SlotLevel brings the results back by calling the public
 * methods. The visibility of cmpNeedGold doubles as the state by which showGold knows that no
 * raise is running.
 */
import { EntityStatus } from '#consts/EntityStatus';
import { GameConst } from '#consts/GameConst';
import { GlobalCfg } from '#consts/GlobalCfg';
import { Countdown } from '#display/Countdown';
import { nameQualities, showOdds } from '#display/oddsTable';
import { shortNumber } from '#display/texts';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Two levels with the odds of each quality as fractions; then the raise: its state, its price and its seconds. */
export type LevelInfo = [
  curLv: number,
  nextLv: number,
  cur: number[],
  next: number[],
  status: number,
  price: number,
  duration: number,
];

const ENOUGH_GOLD = 4227144;
const TOO_LITTLE_GOLD = 16711680;
const NOT_OPEN = 702;

/** What the lottery's level gives, and what the next one would. */
export class SlotLvWin extends BaseWin {
  /**
   * declare narrows the inherited type without creating a field, which could otherwise reset the
   * base class's value to undefined.
   */
  declare protected _view: ComponentMap['cmpLotteryLv'];
  private userInfo!: UserInfo;
  /**
   * Kept so that showGold can compare again when gold comes in while the window is open.
   */
  private price = 0;
  /** Until the level rises. */
  private readonly countdown = new Countdown();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpLotteryLv');
    const upgrading = this._view.get('cmpUpgrading');
    // btnLvUpD, which takes this button's place when the gold is not enough, gets no handler here.
    this._view.get('btnLvUp').onTap = () => this.applyFunc(GameConst.SLOTLV_UPGRADE);
    // The seconds are read at the moment of the tap, not when the handler is set.
    upgrading.get('btnSpeedUp').onTap = () => this.applyFunc(GameConst.SLOTLV_SHOW_SPEEDUP, this.countdown.left);
    upgrading.get('btnAD').onTap = () => this.watchAd();
    nameQualities(this._view.get('cmpSlotOdds'));
  }

  override open(key: number, userInfo: UserInfo, ...info: LevelInfo): void {
    super.open(key);
    this.userInfo = userInfo;
    // userInfo must be in place by now, since info can end in showGold, which reads the gold.
    this.info(...info);
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    // A countdown left running would send SLOTLV_SHOW at its end although the window is gone.
    this.countdown.stop();
    super.close(...args);
  }

  info(...[curLv, nextLv, cur, next, status, price, duration]: LevelInfo): void {
    const levels = this._view.get('cmpSlotLv');
    levels.get('txtCurLv').text = curLv;
    levels.get('txtNextLv').text = nextLv;
    // Both buttons get the time, because showGold may later swap one for the other without setting
    // it again.
    for (const button of [this._view.get('btnLvUp'), this._view.get('btnLvUpD')]) {
      button.get('txtTime').text = App.DateUtils.getFormatBySecond(duration);
    }
    // From the highest level on there are no next odds, and null makes the table show the question
    // marks instead.
    showOdds(this._view.get('cmpSlotOdds'), cur, curLv < GlobalCfg.MAX_SLOT_LV ? next : null, '??');
    if (status === EntityStatus.COMPOSITING) this.showUpgrading(duration);
    else this.showInit(price);
  }

  /** No raise is under way. */
  showInit(price: number): void {
    this.countdown.stop();
    this.price = price;
    // Has to come before showGold, which returns at once while cmpNeedGold is hidden.
    this.showParts('cmpNeedGold');
    this.showGold();
  }

  /** Whether the player can pay by now. */
  showGold(): void {
    // During a raise a change of gold must not bring the price and its button back.
    if (!this._view.get('cmpNeedGold').visible) return;
    const { price } = this;
    const { gold } = this.userInfo;
    // The gold has to exceed the price: with 500 gold a price of 499 gives btnLvUp, a price of 500
    // gives btnLvUpD.
    const isEnough = gold > price;
    const cost = this._view.get('cmpNeedGold');
    cost.get('txtVal').text = shortNumber(gold);
    cost.get('txtVal').color = isEnough ? ENOUGH_GOLD : TOO_LITTLE_GOLD;
    cost.get('txtNeed').text = `/${shortNumber(price)}`;
    this._view.get('btnLvUp').get('imgTip').visible = isEnough;
    this.showParts(isEnough ? 'btnLvUp' : 'btnLvUpD', 'cmpNeedGold');
  }

  showUpgrading(duration: number): void {
    this.showParts('cmpUpgrading');
    this.setDurationForce(duration);
  }

  /** The raise takes that many seconds from now on. */
  setDurationForce(seconds: number): void {
    const text = this._view.get('cmpUpgrading').get('btnSpeedUp').get('txtTime');
    // Also restarts a running countdown after a speed-up. At the end the window does not raise the
    // level itself but asks for it.
    this.countdown.start(
      seconds,
      (left) => (text.text = App.DateUtils.getFormatBySecond(left)),
      () => this.applyFunc(GameConst.SLOTLV_SHOW),
    );
  }

  setAdBtn(isShown: boolean): void {
    this._view.get('cmpUpgrading').get('btnAD').visible = isShown;
  }

  showLvUpEffe(): void {
    const clip = this._view.get('mcLvUp');
    clip.visible = true;
    clip.play(1, 1, 16, () => (clip.visible = false));
  }

  private watchAd(): void {
    if (App.GlobalData.AD === 'None') {
      this.showTipByCode(NOT_OPEN);
      return;
    }
    // Hidden before the message goes out, so that a second tap cannot ask again while the first is
    // pending.
    this.setAdBtn(false);
    this.applyFunc(GameConst.SLOTLV_SPEEDUP_AD);
  }

  /**
   * Names left out are hidden, so a caller lists whatever should stay visible; that is why
   * showGold names cmpNeedGold again.
   */
  private showParts(...shown: ('btnLvUp' | 'btnLvUpD' | 'cmpNeedGold' | 'cmpUpgrading')[]): void {
    for (const name of ['btnLvUp', 'btnLvUpD', 'cmpNeedGold', 'cmpUpgrading'] as const) {
      this._view.get(name).visible = shown.includes(name);
    }
  }
}
