import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { stopTweens, tween } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import type { BonusItem } from '#model/BonusItem';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { Altar } from '#places/gather/Altar';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UINode } from '#ui/UINode';

type Phase = 'idle' | 'holding' | 'playing' | 'requesting' | 'done';

const HOLD_MS = 1000;
const CALM_MS = 300;
const MOST_FINDS = 5;

/** The inside of a cave: holding the button searches it. */
export class GatherView extends BasePanel {
  declare protected _view: ComponentMap['panelGather'];
  protected override background = 'gather_bg';
  protected override standsAtFoot = true;
  private _phase: Phase = 'idle';
  private _city = '';
  private altar!: Altar;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelGather');
    this.altar = new Altar(this._view.get('cmpAltar'), this._view.get('imgShade'));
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
    this.altar.start();
    this.applyFunc(GameConst.GATHER_INITED);
  }

  override close(...args: unknown[]): void {
    stopTweens(this._view.get('btnCheck').get('progCheck'));
    this._view.get('btnCheck').get('mcCheck').stop();
    this.altar.stop();
    super.close(...args);
  }

  /** Searched once and for all, or free for another try. */
  finishCheck(isOver: boolean): void {
    this.altar.rouse(0, 0, CALM_MS);
    if (isOver) this._phase = 'done';
    else this.resetCheck();
  }

  /** What was found bursts out of the altar; then the player reads what it is. */
  showFinds(finds: BonusItem[] | undefined, done: (cells: UINode[]) => void): void {
    this.altar.burst(readList(finds).slice(0, MOST_FINDS), done);
  }

  private resetCheck(): void {
    this._phase = 'idle';
    const button = this._view.get('btnCheck');
    this.showProgress(0);
    button.get('mcCheck').visible = false;
    this.allowSearch(true);
  }

  private allowSearch(isAllowed: boolean): void {
    const button = this._view.get('btnCheck');
    button.touchable = button.get('progCheck').visible = button.get('title').visible = isAllowed;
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
    this.altar.rouse(1, 0.3, HOLD_MS);
    tween(this._view.get('btnCheck').get('progCheck'))
      .to({ value: 100 }, HOLD_MS)
      .call(() => this.search());
  }

  private cancelHold(): void {
    if (this._phase !== 'holding') return;
    this.showProgress(0);
    this.altar.rouse(0, 0, CALM_MS);
    this._phase = 'idle';
  }

  private search(): void {
    this._phase = 'playing';
    this.altar.rouse(1, 1, CALM_MS);
    this.allowSearch(false);
    const clip = this._view.get('btnCheck').get('mcCheck');
    clip.visible = true;
    clip.play(1, 0, undefined, () => {
      clip.visible = false;
      this._phase = 'requesting';
      this.applyFunc(GameConst.GATHER_CHECK, this._city);
    });
  }
}
