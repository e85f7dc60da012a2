/*
 * Shows a won duel on one of two pages: a spar leads back to the clan, any other duel on to the
 * robbery, with the rival's id and his cities.
 */
import { GameConst } from '#consts/GameConst';
import { FightEndWin } from '#fights/modes/FightEndWin';

/** After a won challenge: one of the loser's cities can be robbed. */
export class ChallengePassWin extends FightEndWin {
  override open(key: number, rivalId: string, cities: unknown, isSpar?: boolean): void {
    super.open(key);
    const view = this.showWon('cmpChallengeSWin');
    const isClan = isSpar === true;
    view.pages('kind').selectedPage = isClan ? 'spar' : 'duel';
    if (isClan) view.get('btnGo').title = '返回宗门';
    view.get('btnGo').onTap = () => {
      if (isClan) this.leave(GameConst.DISPATCH_TO_CLAN);
      else this.leave(GameConst.DISPATCH_TO_STEAL, rivalId, cities);
    };
    // This one leads home even after a spar.
    view.get('btnExit').onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
  }
}
