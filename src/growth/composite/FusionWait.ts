/*
 * Runs the countdown of a fusion for the window that owns it, writes the remaining time on the
 * speed-up button and sends COMMON_UPGRADE_RST at the end. The owner has to call stop when it
 * closes.
 */
import { GameConst } from '#consts/GameConst';
import { Countdown } from '#display/Countdown';
import { App } from '#framework/App';
import type { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const NOT_OPEN = 702;

/** The buttons that shorten a running fusion. One of them shows how long it still takes. */
export class FusionWait {
  private readonly countdown = new Countdown();

  constructor(
    private readonly window: BaseWin,
    private readonly bar: ComponentMap['fusionWait'],
    speedUp: (secondsLeft: number) => void,
  ) {
    // Reads the time left at the tap, not the time the fusion started with.
    bar.get('btnSpeedUp').onTap = () => speedUp(this.countdown.left);
    bar.get('btnAD').onTap = () => {
      if (App.GlobalData.AD === 'None') window.showTipByCode(NOT_OPEN);
    };
  }

  start(seconds: number): void {
    this.countdown.start(
      seconds,
      (left) => (this.bar.get('btnSpeedUp').title = App.DateUtils.getFormatBySecond(left, 1)),
      () => this.window.applyFunc(GameConst.COMMON_UPGRADE_RST),
    );
  }

  stop(): void {
    this.countdown.stop();
  }
}
