/*
 * Shows how a boss fight ended and sends the player home or back to exploring. Both results set
 * the same restart button, and open must do so before the countdown starts, because each tick
 * writes that button's title. A tap and the end of the countdown leave by the same path, which
 * stops the timer first.
 */
import type { BonusItem } from '#common/BonusWin';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { FightEndWin } from '#modes/FightEndWin';
import type { UIButton } from '#ui/UIButton';

/**
 * Seconds until he is sent on: the title counts (3), (2), (1), (0), and the tick that shows 0 also
 * leaves.
 */
const PATIENCE = 3;

/** After a boss fight: the exploration goes on by itself, unless the player wants to go elsewhere. */
export class BossEndWin extends FightEndWin {
  private restartButton!: UIButton;
  private countdown: TimerId = 0;

  override open(key: number, isWon: boolean, city: string, rewards?: BonusItem[]): void {
    super.open(key);
    if (isWon) {
      const view = this.showWon('cmpBossSWin', rewards);
      this.restartButton = view.get('btnRestart');
      view.get('btnWorld').onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
    } else {
      const view = this.showLost('cmpBossFWin');
      this.restartButton = view.get('btnRestart');
      view.get('btnExit').onTap = () => this.leave(GameConst.DISPATCH_TO_HOME);
    }
    const restart = () => this.leave(GameConst.DISPATCH_TO_EXPLORE, city, true);
    this.restartButton.onTap = restart;
    this.startCountdown(restart);
  }

  override close(...args: unknown[]): void {
    // Otherwise the timer would outlive the window and still send the player off to explore.
    cancelTimer(this.countdown);
    super.close(...args);
  }

  stopCountdown(): void {
    cancelTimer(this.countdown);
    this.restartButton.title = this.getGameUI('boss', 'txtRestart');
  }

  protected override onShown(): void {
    const { Newbie } = ControllerConst;
    this.applyControllerFunc(Newbie, GameConst.NEWBIE_TUTORIAL, NewbieStepType.WINDOW, 'bossEnd');
  }

  /** Whoever chooses a way himself isn't sent on another. */
  protected override leave(message: number, ...args: unknown[]): void {
    // The countdown itself comes through here too. Its timer repeats, so without the cancel the
    // next tick could leave again.
    this.stopCountdown();
    super.leave(message, ...args);
  }

  private startCountdown(restart: () => void): void {
    let left = PATIENCE;
    const show = () => {
      this.restartButton.title = `${this.getGameUI('boss', 'txtRestart')}(${left})`;
    };
    show();
    this.countdown = every(1000, () => {
      left--;
      show();
      if (left <= 0) restart();
    });
  }
}
