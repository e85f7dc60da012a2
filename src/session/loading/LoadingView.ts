/*
 * Draws the loading screen in one of two states: a bar with a message, or an error with a retry
 * button. showProgress and showFailure both switch through showFailed, so the two never show
 * together. Opening resets the bar before it reports LOADING_INITED.
 */
import { GameConst } from '#consts/GameConst';
import { hover } from '#display/hover';
import { stopTweens } from '#engine/tween';
import { BasePanel } from '#framework/BasePanel';
import { Log } from '#framework/Log';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export class LoadingView extends BasePanel {
  declare protected _view: ComponentMap['panelLoading'];
  protected override background = 'loading_bg';
  protected override isPassing = true;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelLoading');
    this._view.get('btnRetry').onTap = () => this.applyFunc(GameConst.LOADING_RETRY);
  }

  override open(...args: unknown[]): void {
    super.open(...args);
    // The view itself is passed as the owner of the movement, which lets close stop it with
    // stopTweens(this).
    hover(this._view.get('imgHero'), this);
    this.showProgress(0);
    this.applyFunc(GameConst.LOADING_INITED);
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    stopTweens(this);
  }

  showProgress(percent: number, text = ''): void {
    // Progress after a failure takes the error and its button away again.
    this.showFailed(false);
    this._view.get('progUpdate').value = percent;
    this._view.get('labMsg').text = text;
  }

  showFailure(text: string): void {
    Log.error(text);
    this.showFailed(true);
    this._view.get('labError').text = text;
  }

  private showFailed(failed: boolean): void {
    for (const name of ['progUpdate', 'labMsg'] as const) this._view.get(name).visible = !failed;
    for (const name of ['labError', 'btnRetry'] as const) this._view.get(name).visible = failed;
  }
}
