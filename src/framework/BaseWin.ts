import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { fadeAway } from '#framework/fadeAway';
import { popWin } from '#framework/popWin';
import type { UIComponent } from '#ui/UIComponent';

/** A window above everything, in the middle of the dimmed stage. It is opened with its own key. */
export abstract class BaseWin extends BaseSpriteView {
  declare protected _view: UIComponent;
  protected _key = 0;

  override open(key: number, ..._args: unknown[]): void {
    super.open();
    this._key = key;
  }

  hide(): void {
    App.ViewManager.close(this._key);
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    fadeAway(this._view);
    this.hideModalPanel();
  }

  /** Lets the view's component spring open, once all that it shows is set. From then on a tap beside it may hide it. */
  protected showWin(hideOnTapBeside = false): void {
    this.showModalPanel();
    stage.addChild(this._view);
    popWin(this._view, false, () => {
      if (hideOnTapBeside) this.enableModalPanelClickClose(() => this.hide());
      this.onShown();
    });
  }

  /** Lets the view's component appear in the middle of the stage. */
  protected fadeIn(): void {
    this.showModalPanel();
    this._view.centreOnStage();
    stage.addChild(this._view);
    this.showWinAlphaTween(this._view);
  }

  /** Once the window has sprung open. */
  protected onShown(): void {}
}
