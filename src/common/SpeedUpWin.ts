import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { platform } from '#engine/platform';
import { cancelTimer, every, secondsUntil, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const TICKET_SECONDS = 300;
const NO_TICKETS = 28012;
const ENOUGH = 28011;

/** Spends speed-up tickets on a wait. Whoever opens the window gets the number. */
export class SpeedUpWin extends BaseWin {
  declare protected _view: ComponentMap['cmpSpeedUp'];
  private owned = 0;
  /** By the engine's clock. */
  private ends = 0;
  private count = 0;
  private id = '';
  private kind = '';
  private countdown: TimerId = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSpeedUp');
    const buttons = this._view.get('cmpUseVal');
    buttons.get('btnSub').onTap = () => this.choose(this.count - 1);
    buttons.get('btnAdd').onTap = () => this.add();
    buttons.get('btnMin').onTap = () => this.chooseNone();
    buttons.get('btnMax').onTap = () => this.chooseMost();
    this._view.get('btnUse').onTap = () => this.use();
    this._view.get('btnCancle').onTap = () => this.hide();
  }

  /** Without an id or a kind those of the former opening stay. */
  override open(key: number, owned: number, remaining: number, id?: string, kind?: string): void {
    super.open(key);
    const ends = platform.now() + remaining * 1000;
    Object.assign(this, { owned, ends, id: id ?? this.id, kind: kind ?? this.kind });
    this._view.get('txtCnt').text = owned;
    this.choose(this.kind === EntityType.BUILDING ? this.most : 0);
    this.showRemaining();
    this.countdown = every(1000, () => this.tick());
    this.showWin();
  }

  override close(...args: unknown[]): void {
    cancelTimer(this.countdown);
    super.close(...args);
  }

  private get remaining(): number {
    return secondsUntil(this.ends);
  }

  private get needed(): number {
    return Math.ceil(this.remaining / TICKET_SECONDS);
  }

  private get most(): number {
    return Math.min(this.owned, this.needed);
  }

  private tick(): void {
    if (!this.remaining) cancelTimer(this.countdown);
    this.showRemaining();
    // A ticket that isn't needed any more stays with the player.
    if (this.count > this.needed) this.choose(this.needed);
  }

  private choose(count: number): void {
    this.count = Math.max(0, Math.min(count, this.most));
    const saved = this.count * TICKET_SECONDS;
    const isBuilding = this.kind === EntityType.BUILDING;
    this._view.get('cmpUseVal').get('txtVal').text = this.count;
    this._view.get('cmpNotice').get('txtTime').text = isBuilding
      ? App.DateUtils.getFormatBySecond(saved)
      : `${saved}秒`;
    this._view.get('btnUse').enabled = !isBuilding || this.count > 0;
  }

  private add(): void {
    if (!this.owned) this.showTipByCode(NO_TICKETS);
    else if (this.count >= this.needed) this.showTipByCode(ENOUGH);
    else this.choose(this.count + 1);
  }

  private chooseNone(): void {
    this.choose(0);
    if (this.kind !== EntityType.BUILDING) this._view.get('cmpNotice').get('txtTime').text = '0 秒';
  }

  private chooseMost(): void {
    if (this.owned) this.choose(this.most);
    else this.showTipByCode(NO_TICKETS);
  }

  private use(): void {
    if (!this.count) {
      this.showTip('必须使用加速券');
      return;
    }
    this.applyFunc(GameConst.COMMON_SPEED_UP, this.count, this.id, this.kind);
    this.hide();
  }

  private showRemaining(): void {
    this._view.get('txtCostTime').text = App.DateUtils.getFormatBySecond(this.remaining);
  }
}
