import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import { readText, readWhole } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Action = (() => void) | null;

/** Base of the windows that end a fight: what it has brought, and where to go from here. */
export abstract class ResultWin extends BaseWin {
  declare protected _view: ComponentMap['cmpFail'];
  protected abstract readonly panel: 'cmpFail' | 'cmpVictory';
  private _bonus: BonusItem[] = [];

  override initUI(): void {
    super.initUI();
    this._view = createComponent(this.panel);
    const list = this._view.get('listBonus');
    list.render = (index, cell) => {
      const { itemId, val } = this._bonus[index];
      cell.icon = this.getPackageRes(readText(itemId));
      cell.get('txtVal').text = readWhole(val);
    };
  }

  /** A button without an action closes the window. */
  override open(key: number, bonus: BonusItem[], go?: Action, goOwner?: unknown, ok?: Action, okOwner?: unknown): void {
    super.open(key);
    this._bonus = bonus;
    this._view.get('listBonus').count = bonus.length;
    this._view.get('btnGO').onTap = () => (go ? go.call(goOwner) : this.hide());
    this._view.get('btnOK').onTap = () => (ok ? ok.call(okOwner) : this.hide());
    this.showWin();
  }
}
