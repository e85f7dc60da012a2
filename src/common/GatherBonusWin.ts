import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { showRewards } from '#display/rewardList';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** What a cave has yielded, and the way back to the city's exploration. */
export class GatherBonusWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBonusWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBonusWin');
  }

  override open(key: number, items: BonusItem[], title: string | undefined, city: string): void {
    super.open(key);
    this._view.get('labTitle').text = title || '';
    showRewards(this._view.get('listItem'), items);
    this._view.get('btnExit').onTap = () => {
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_EXPLORE, city, true);
    };
    this.showWin();
    App.SoundManager.playEffect('pick');
  }
}
