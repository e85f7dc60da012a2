import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { stopTweens, tween } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Phase = 'idle' | 'holding' | 'playing' | 'requesting' | 'done';

const HOLD_MS = 1000;

/** The inside of a cave: holding the button searches it. */
export class GatherView extends BasePanel {
  declare protected _view: ComponentMap['panelGather'];
  protected override background = 'gather_bg';
  protected override standsAtFoot = true;
  private _phase: Phase = 'idle';
  private _city = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelGather');
    const button = this._view.get('btnCheck');
    button.on('pointerdown', () => this.startHold());
    for (const end of ['pointerup', 'pointerupoutside'] as const) button.on(end, () => this.cancelHold());
    this._view.get('btnExit').onTap = () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_EXPLORE, this._city, true);
  }

  override open(userInfo: UserInfo, _gathers: object[], city: string): void {
    super.open();
    this._city = city;
    UIUtils.setEntryAvatar(this._view.get('cmpAvatar'), userInfo);
    UIUtils.setCurrency(this._view.get('cmpCurrency'), userInfo.gold, userInfo.diamond);
    this.resetCheck();
    this.applyFunc(GameConst.GATHER_INITED);
  }

  override close(...args: unknown[]): void {
    stopTweens(this._view.get('btnCheck').get('progCheck'));
    this._view.get('btnCheck').get('mcCheck').stop();
    super.close(...args);
  }

  /** Searched once and for all, or free for another try. */
  finishCheck(isOver: boolean): void {
    if (isOver) this._phase = 'done';
    else this.resetCheck();
  }

  private resetCheck(): void {
    this._phase = 'idle';
    const button = this._view.get('btnCheck');
    this.showProgress(0);
    button.get('mcCheck').visible = false;
    button.touchable = true;
  }

  private showProgress(value: number): void {
    const bar = this._view.get('btnCheck').get('progCheck');
    stopTweens(bar);
    bar.value = value;
  }

  private startHold(): void {
    if (this._phase !== 'idle') return;
    this._phase = 'holding';
    this.showProgress(1);
    tween(this._view.get('btnCheck').get('progCheck'))
      .to({ value: 100 }, HOLD_MS)
      .call(() => this.search());
  }

  private cancelHold(): void {
    if (this._phase !== 'holding') return;
    this.showProgress(0);
    this._phase = 'idle';
  }

  private search(): void {
    this._phase = 'playing';
    const button = this._view.get('btnCheck');
    const clip = button.get('mcCheck');
    button.touchable = false;
    clip.visible = true;
    clip.play(1, 0, undefined, () => {
      clip.visible = false;
      this._phase = 'requesting';
      this.applyFunc(GameConst.GATHER_CHECK, this._city);
    });
  }
}
