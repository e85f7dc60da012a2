/*
 * Fills the window at the end of a fight and turns its buttons into messages: one restarts the
 * exploration, while the exit restarts it after a win and leads home after a loss.
 */
import { GameConst } from '#consts/GameConst';
import { FightEndWin } from '#fights/modes/FightEndWin';
import type { BonusItem } from '#model/BonusItem';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** After a lost wave: another try in the same city, or the world map. */
export class ExploreEndWin extends FightEndWin {
  override open(key: number, isWon: boolean, items?: BonusItem[]): void {
    super.open(key);
    const shown = isWon ? this.showWon('cmpBattleSWin', items) : this.showLost('cmpBattleFWin');
    // The won layout is treated as the lost one, so both need labTitle, btnAgain and btnExit.
    const view = shown as ComponentMap['cmpBattleFWin'];
    view.get('labTitle').text = this.getGameUI('explore', isWon ? 'txtWinTitle' : 'txtFailTitle');
    view.get('btnAgain').title = this.getGameUI('explore', 'txtRestart');
    view.get('btnAgain').onTap = () => this.restart();
    view.get('btnExit').onTap = () => (isWon ? this.restart() : this.leave(GameConst.DISPATCH_TO_HOME));
  }

  private restart(): void {
    this.applyFunc(GameConst.EXPLORE_RESTART);
  }
}
