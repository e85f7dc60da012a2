/*
 * Lets the player choose how many tickets to spend on a running wait and sends that number with
 * the id and kind of the opener. A countdown gives the time left, from which the useful number of
 * tickets follows, and a stepper keeps the choice within it. As time runs down the upper limit
 * shrinks with it. Buildings start at the highest useful number, other kinds at none. Closing
 * stops both helpers.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { Countdown } from '#display/Countdown';
import { Stepper } from '#display/Stepper';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * The waiting time one ticket takes off.
 */
const TICKET_SECONDS = 300;
const NO_TICKETS = 28012;
const ENOUGH = 28011;

/** Spends speed-up tickets on a wait. Whoever opens the window gets the number. */
export class SpeedUpWin extends BaseWin {
  declare protected _view: ComponentMap['cmpSpeedUp'];
  private owned = 0;
  /**
   * Survives a closing, because open may be called without it.
   */
  private id = '';
  private kind = '';
  private readonly countdown = new Countdown();
  private stepper!: Stepper;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSpeedUp');
    this.stepper = Stepper.on(this._view.get('cmpUseVal'));
    this._view.get('cmpUseVal').get('btnMin').onTap = () => this.chooseNone();
    this._view.get('btnUse').onTap = () => this.use();
    this._view.get('btnCancle').onTap = () => this.hide();
  }

  /** Without an id or a kind those of the former opening stay. */
  override open(key: number, owned: number, remaining: number, id?: string, kind?: string): void {
    super.open(key);
    Object.assign(this, { owned, id: id ?? this.id, kind: kind ?? this.kind });
    this._view.get('txtCnt').text = owned;
    // Must start before most is read, since needed is worked out from the countdown's time left.
    this.countdown.start(remaining, (left) => this.showRemaining(left));
    const { most } = this;
    this.stepper.begin({
      least: 0,
      most,
      count: this.kind === EntityType.BUILDING ? most : 0,
      show: (count) => this.showSaved(count),
      exceed: () => this.refuseMore(),
    });
    this.showWin();
  }

  override close(...args: unknown[]): void {
    this.countdown.stop();
    this.stepper.stop();
    super.close(...args);
  }

  private get needed(): number {
    // A begun stretch takes a whole ticket: 300 seconds need 1, 301 need 2.
    return Math.ceil(this.countdown.left / TICKET_SECONDS);
  }

  private get most(): number {
    // With 5 tickets owned and 700 seconds left, 3 are needed and 3 is the limit; with 2 owned it
    // is 2.
    return Math.min(this.owned, this.needed);
  }

  private showRemaining(left: number): void {
    this._view.get('txtCostTime').text = App.DateUtils.getFormatBySecond(left);
    // A ticket that isn't needed any more stays with the player.
    if (this.stepper.most > this.most) this.stepper.most = this.most;
  }

  private showSaved(count: number): void {
    const saved = count * TICKET_SECONDS;
    const isBuilding = this.kind === EntityType.BUILDING;
    // Two tickets read as a formatted time for a building and as 600秒 for anything else.
    this._view.get('cmpNotice').get('txtTime').text = isBuilding
      ? App.DateUtils.getFormatBySecond(saved)
      : `${saved}秒`;
    // At zero a building's button is off. For other kinds it stays on, and use answers the tap
    // with a tip.
    this._view.get('btnUse').enabled = !isBuilding || count > 0;
  }

  private refuseMore(): void {
    // Owning none is told first, because the count of 0 would otherwise be compared with the need.
    if (!this.owned) this.showTipByCode(NO_TICKETS);
    else if (this.stepper.count >= this.needed) this.showTipByCode(ENOUGH);
  }

  private chooseNone(): void {
    this.stepper.choose(0);
    if (this.kind !== EntityType.BUILDING) this._view.get('cmpNotice').get('txtTime').text = '0 秒';
  }

  private use(): void {
    const { count } = this.stepper;
    // Nothing is sent and the window stays open for another choice.
    if (!count) {
      this.showTip('必须使用加速券');
      return;
    }
    this.applyFunc(GameConst.COMMON_SPEED_UP, count, this.id, this.kind);
    this.hide();
  }
}
