/*
 * Shows the result of a crusade, won or lost, with one button to go on and one to go home. open()
 * picks the layout, labels both buttons and starts the wait after which the first acts by itself.
 * Only a victory has a board of heads, so onShown() and close() allow for its absence.
 */
import { GameConst } from '#consts/GameConst';
import { StageBoard } from '#fights/crusade/StageBoard';
import { FightEndWin } from '#fights/modes/FightEndWin';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import type { CharRecord } from '#model/CharRecord';

const PATIENCE = 5;

/** After a crusade: it goes on by itself, with the next bosses or with the same once more. */
export class CrusadeEndWin extends FightEndWin {
  private board: StageBoard | null = null;

  override open(key: number, isWon: boolean, _city: string, rewards?: BonusItem[], bosses: CharRecord[] = []): void {
    super.open(key);
    const [goOn, stop] = isWon ? this.showVictory(bosses, rewards) : this.showDefeat();
    goOn.title = this.getGameUI('crusade', isWon ? 'txtCrusade' : 'txtRestart');
    stop.title = this.getGameUI('crusade', 'txtCancel');
    stop.onTap = () => {
      // The next bosses may be on their way.
      App.ViewManager.want(this._key);
      this.leave(GameConst.DISPATCH_TO_HOME);
    };
    // A victory asks the controller for the next bosses, a defeat for the same list again.
    this.goOnSoon(goOn, PATIENCE, () => this.applyFunc(isWon ? GameConst.CRUSADE_NEXT : GameConst.CRUSADE_RESTART));
  }

  protected override onShown(): void {
    super.onShown();
    this.board?.recall();
  }

  override close(...args: unknown[]): void {
    // Stops the board's tweens before the base class closes the window they play in.
    this.board?.clear();
    this.board = null;
    super.close(...args);
  }

  private showVictory(bosses: CharRecord[], rewards?: BonusItem[]) {
    const view = this.showWon('cmpCrusadeSWin', rewards);
    this.board = new StageBoard(view.get('cmpBoard'));
    this.board.open(bosses);
    return [view.get('btnCrusade'), view.get('btnCancel')];
  }

  private showDefeat() {
    const view = this.showLost('cmpCrusadeFWin');
    return [view.get('btnRestart'), view.get('btnCancel')];
  }
}
