/*
 * Shows the window for a won or a lost duel and lets its exit button lead to the homeland. Rewards
 * are passed on only after a win.
 */
import { GameConst } from '#consts/GameConst';
import { FightEndWin } from '#fights/modes/FightEndWin';
import type { BonusItem } from '#model/BonusItem';

export class AreanEndWin extends FightEndWin {
  override open(key: number, isWon: boolean, rewards?: BonusItem[]): void {
    super.open(key);
    const button = isWon
      ? this.showWon('cmpArenaSWin', rewards).get('btnExit')
      : this.showLost('cmpArenaFWin').get('btnExit');
    button.onTap = () => this.leave(GameConst.DISPATCH_TO_HOMELAND);
  }
}
