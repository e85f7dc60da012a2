import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { createComponent } from '#ui/screens';

export class AgeConfirmWin extends BaseSpriteView {
  protected override _view = createComponent('cmpAgeWin');

  override open(key: number): void {
    super.open(key);
    this._view.get('btnClose').onTap = () => App.ViewManager.close(key);
    this.showModalPanel();
    stage.addChild(this._view);
    this._view.centreOnStage(this._view.get('n0'));
    this.showWinAlphaTween(this._view);
  }

  override close(...args: unknown[]): void {
    super.close(...args);
    this._view.removeFromParent();
    this.hideModalPanel();
  }
}
