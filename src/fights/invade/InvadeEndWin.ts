/*
 * Ends the defence with one of two windows: the won one takes the rewards, the lost one none, and
 * the exit button of either leads home.
 */
import { GameConst } from '#consts/GameConst';
import { FightEndWin } from '#fights/modes/FightEndWin';
import type { BonusItem } from '#model/BonusItem';

export class InvadeEndWin extends FightEndWin {
  override open(key: number, isWon: boolean, _city: string, rewards?: BonusItem[]): void {
    super.open(key);
    const button = isWon
      ? this.showWon('cmpInvadeSWin', rewards).get('btnExit')
      : this.showLost('cmpInvadeFWin').get('btnExit');
    button.onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
  }
}
