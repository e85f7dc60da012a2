/*
 * Shows the end of a boss fight and, if the player does nothing, goes back to exploring the city.
 * `open` prepares the buttons and the countdown but doesn't start it; `onWhole` does so later,
 * when the window is complete.
 */
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { FightEndWin } from '#fights/modes/FightEndWin';
import { tellGuide } from '#framework/tellGuide';
import type { BonusItem } from '#model/BonusItem';

const PATIENCE = 3;

/** After a boss fight: the exploration goes on by itself, unless the player wants to go elsewhere. */
export class BossEndWin extends FightEndWin {
  /**
   * Does nothing until `open` puts the countdown for its buttons here, so it can be called at any
   * time.
   */
  private waitForPlayer = (): void => {};

  override open(key: number, isWon: boolean, city: string, rewards?: BonusItem[]): void {
    super.open(key);
    // Both layouts give their buttons in the same order, first going on, then leaving, though the
    // second is named differently in each.
    const [restart, exit] = isWon ? this.showVictory(rewards) : this.showDefeat();
    restart.title = this.getGameUI('boss', 'txtRestart');
    exit.onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
    const goOn = () => this.leave(GameConst.DISPATCH_TO_EXPLORE, city, true);
    restart.onTap = goOn;
    // A tap and the end of the countdown share `goOn`, so both lead the same way.
    this.waitForPlayer = () => this.goOnSoon(restart, PATIENCE, goOn);
  }

  /** The guide hears of it also from a player who was quicker. */
  override close(...args: unknown[]): void {
    super.close(...args);
    this.report();
  }

  protected override onWhole(): void {
    this.waitForPlayer();
    this.report();
  }

  private report(): void {
    tellGuide(NewbieStepType.WINDOW, this._key, 'bossEnd');
  }

  private showVictory(rewards?: BonusItem[]) {
    const view = this.showWon('cmpBossSWin', rewards);
    return [view.get('btnRestart'), view.get('btnWorld')];
  }

  private showDefeat() {
    const view = this.showLost('cmpBossFWin');
    return [view.get('btnRestart'), view.get('btnExit')];
  }
}
