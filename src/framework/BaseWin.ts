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
  /** Counts openings and closings. */
  private openings = 0;

  override open(key: number, ..._args: unknown[]): void {
    super.open();
    this._key = key;
    this.openings++;
  }

  hide(): void {
    App.ViewManager.close(this._key);
  }

  /** For what comes later: it counts only while the window shows the same thing. */
  whileOpen(): (act: () => void) => void {
    const { openings } = this;
    return (act) => {
      if (openings === this.openings) act();
    };
  }

  override close(...args: unknown[]): void {
    this.openings++;
    stage.off('childAdded', this.riseAgain);
    super.close(...args);
    fadeAway(this._view);
    this.hideModalPanel();
  }

  /** For a window whose component is made anew: the former one goes, with all that has held on to it. */
  protected replaceView(view: UIComponent): void {
    this._view?.destroy({ children: true });
    this._view = view;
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

  /** What opens by itself meanwhile, such as the result of a fight, comes below: it doesn't lead on. */
  protected stayOnTop(): void {
    stage.on('childAdded', this.riseAgain);
  }

  private readonly riseAgain = (): void => {
    stage.off('childAdded', this.riseAgain);
    this.rise();
    this.stayOnTop();
  };

  /** Once the window has sprung open. */
  protected onShown(): void {}
}
