import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Stands over the game while the connection is restored. The player can't close it. */
export class ReconnectView extends BaseWin {
  declare protected _view: ComponentMap['cmpReconnect'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpReconnect');
  }

  override open(key: number): void {
    super.open(key);
    this._view.get('txtDesp').text = this.getGameMsg(1021);
    this.showWin();
  }

  override hide(): void {
    this.hideWinAlphaTween(this._view, super.hide, this);
  }
}
