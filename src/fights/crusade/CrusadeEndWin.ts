import { GameConst } from '#consts/GameConst';
import { FightEndWin } from '#fights/modes/FightEndWin';
import type { BonusItem } from '#model/BonusItem';

const PATIENCE = 5;

/** After a crusade: it goes on by itself, with the next bosses or with the same once more. */
export class CrusadeEndWin extends FightEndWin {
  override open(key: number, isWon: boolean, _city: string, rewards?: BonusItem[]): void {
    super.open(key);
    const [goOn, stop] = isWon ? this.showVictory(rewards) : this.showDefeat();
    goOn.title = this.getGameUI('crusade', isWon ? 'txtCrusade' : 'txtRestart');
    stop.title = this.getGameUI('crusade', 'txtCancel');
    stop.onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
    this.goOnSoon(goOn, PATIENCE, () => this.applyFunc(isWon ? GameConst.CRUSADE_NEXT : GameConst.CRUSADE_RESTART));
  }

  private showVictory(rewards?: BonusItem[]) {
    const view = this.showWon('cmpCrusadeSWin', rewards);
    return [view.get('btnCrusade'), view.get('btnCancel')];
  }

  private showDefeat() {
    const view = this.showLost('cmpCrusadeFWin');
    return [view.get('btnRestart'), view.get('btnCancel')];
  }
}
