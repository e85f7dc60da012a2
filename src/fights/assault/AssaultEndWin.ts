/*
 * Shows how an assault has ended and makes its buttons ways out. A defeat wires the exit alone and
 * returns early; a victory adds exploring and building, both aimed at the city just conquered.
 */
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { FightEndWin } from '#fights/modes/FightEndWin';
import { tellGuide } from '#framework/tellGuide';
import type { BonusItem } from '#model/BonusItem';

/** After an assault: a conquered city can be explored or built up. */
export class AssaultEndWin extends FightEndWin {
  override open(key: number, isWon: boolean, city: string, rewards?: BonusItem[]): void {
    super.open(key);
    const toHome = () => this.leave(GameConst.DISPATCH_TO_HOME);
    if (!isWon) {
      // The lost layout gets no other handler, so the return must stay ahead of the victory's
      // buttons.
      this.showLost('cmpAssaultFWin').get('btnExit').onTap = toHome;
      return;
    }
    const view = this.showWon('cmpAssaultSWin', rewards);
    view.get('btnExplore').onTap = () => this.leave(GameConst.DISPATCH_TO_EXPLORE, city, true);
    view.get('btnBuild').onTap = () => this.leave(GameConst.DISPATCH_TO_CITY, city);
    view.get('btnExit').onTap = toHome;
  }

  protected override onWhole(): void {
    tellGuide(NewbieStepType.WINDOW, this._key);
  }
}
