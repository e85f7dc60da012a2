import { stage } from '#engine/Stage';
import { after } from '#engine/timers';
import { BaseWin } from '#framework/BaseWin';
import { popWin } from '#framework/popWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const TEAM_CHANGES = 29001;
/** An answer that comes sooner leaves no flash of darkness. */
const PATIENCE_MS = 1200;

/** Keeps the player from a second change of the team while the first one is under way. */
export class FightWaitingView extends BaseWin {
  declare protected _view: ComponentMap['cmpReconnect'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpReconnect');
  }

  override open(key: number): void {
    super.open(key);
    this._view.get('txtDesp').text = this.getGameMsg(TEAM_CHANGES);
    this.showModalPanel(PATIENCE_MS);
    const ifOpen = this.whileOpen();
    after(PATIENCE_MS, () =>
      ifOpen(() => {
        stage.addChild(this._view);
        popWin(this._view);
      }),
    );
  }
}
