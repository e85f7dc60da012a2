/*
 * Builds the update panel, in which the progress bar and the retry button take turns: showing one
 * hides the other. The opening and a tap on the button go out as messages, and the controller acts
 * on them.
 */
import { GameConst } from '#consts/GameConst';
import { BasePanel } from '#framework/BasePanel';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Shows how far the download is, or offers another try. */
export class UpdateView extends BasePanel {
  declare protected _view: ComponentMap['panelUpdate'];
  protected override background = 'update_bg';
  protected override isPassing = true;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelUpdate');
    this._view.get('btnRetry').onTap = () => this.applyFunc(GameConst.UPDATE_RETRY);
  }

  override open(...args: unknown[]): void {
    super.open(...args);
    // Comes after the base's opening because the controller answers by syncing state into this
    // view.
    this.applyFunc(GameConst.UPDATE_INITED);
  }

  showProgress(percent: number): void {
    const bar = this._view.get('progUpdate');
    // Held between 0 and 100: 130 shows as 100, -5 as 0.
    bar.value = Math.min(100, Math.max(0, percent));
    bar.visible = true;
    this._view.get('btnRetry').visible = false;
  }

  showRetry(): void {
    this._view.get('progUpdate').visible = false;
    this._view.get('btnRetry').visible = true;
  }
}
