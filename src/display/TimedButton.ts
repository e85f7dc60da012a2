import { cancelTimer, every, type TimerId } from '#engine/timers';
import type { UIButton } from '#ui/UIButton';

/** Acts for a player who does nothing. The button's title tells the seconds, which stand still while the game sleeps. */
export class TimedButton {
  private timer: TimerId = 0;
  private giveTitleBack = (): void => {};

  start(button: UIButton, seconds: number, act: () => void): void {
    this.stop();
    const { title } = button;
    let left = seconds;
    const show = () => {
      button.title = `${title}(${left})`;
    };
    this.giveTitleBack = () => {
      button.title = title;
    };
    show();
    this.timer = every(1000, () => {
      left--;
      show();
      if (left > 0) return;
      this.stop();
      act();
    });
  }

  stop(): void {
    cancelTimer(this.timer);
    this.giveTitleBack();
    this.giveTitleBack = () => {};
  }
}
