/*
 * Puts a panel with the signed change on the stage, lets it stand for a second and fades it out.
 * The end of the fade closes the view through the view manager, and close then clears away timer,
 * tween and panel.
 */
import { pictureMemory } from '#engine/pictureMemory';
import { stage } from '#engine/Stage';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { popWin } from '#framework/popWin';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';

const SHOW_MS = 1000;

/** Shows for a moment by how much the combat power has changed. */
export class TotalChgView extends BaseSpriteView {
  declare protected _view: UIComponent;
  override readonly steady = [stage];
  private _timeOutId: TimerId = 0;

  override open(key: number, change: number): void {
    super.open();
    // The fraction is cut off, not rounded: -12.7 shows as -12.
    const [panel, sign] = change > 0 ? [createComponent('cmpAddTotal'), '+'] : [createComponent('cmpSubTotal'), '-'];
    panel.get('txtDesp').text = sign + Math.trunc(Math.abs(change));
    panel.touchable = false;
    panel.position.set(stage.width / 2, stage.height / 4);
    this._view = stage.addChild(panel);
    popWin(panel, true);
    const leave = () => this.hideWinAlphaTween(panel, () => App.ViewManager.close(key));
    // The second counts from when the panel is seen, not from opening. By then the view may be
    // closed already, and a destroyed panel must get no timer.
    pictureMemory.whenSeen(() => {
      if (!panel.destroyed) this._timeOutId = after(SHOW_MS, leave);
    });
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    // Timer and tween both work on the panel, so they end before it is destroyed.
    cancelTimer(this._timeOutId);
    this.clearTweenEffe(this._view);
    this._view.destroy({ children: true });
  }
}
