/*
 * Shows a lost duel, with an exit that leads to the clan after a spar and home otherwise.
 */
import { GameConst } from '#consts/GameConst';
import { FightEndWin } from '#fights/modes/FightEndWin';

export class ChallengeFailWin extends FightEndWin {
  override open(key: number, _isWon: false, _rewards?: null, isSpar?: boolean): void {
    super.open(key);
    const button = this.showLost('cmpChallengeFWin').get('btnExit');
    // A missing isSpar counts as no spar.
    const isClan = isSpar === true;
    if (isClan) button.title = '返回宗门';
    button.onTap = () => this.leave(isClan ? GameConst.DISPATCH_TO_CLAN : GameConst.DISPATCH_TO_HOME);
  }
}
