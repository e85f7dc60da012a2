import { stage } from '#engine/Stage';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { stopTweens } from '#engine/tween';
import { SingtonClass } from '#framework/SingtonClass';
import { spin } from '#framework/spin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** An answer that comes sooner shows no spinner. */
const PATIENCE_MS = 400;

/** The one busy indicator: it keeps taps away at once and shows itself when the wait grows long. */
export class EasyLoading extends SingtonClass {
  private timer: TimerId = 0;
  private indicator: ComponentMap['cmpBusy'] | null = null;

  showLoading(): void {
    this.showLoadingWithDelay(PATIENCE_MS);
  }

  showLoadingWithDelay(ms: number): void {
    this.hideLoading();
    this.indicator ??= createComponent('cmpBusy');
    const { indicator } = this;
    const spinner = indicator.get('imgSpinner');
    indicator.fillStage();
    spinner.visible = false;
    stage.addChild(indicator);
    this.timer = after(ms, () => {
      spinner.visible = true;
      spin(spinner);
    });
  }

  get isShown(): boolean {
    return !!this.indicator?.parent;
  }

  /** Takes the indicator down, however often it was shown. */
  hideLoading(): void {
    cancelTimer(this.timer);
    if (!this.indicator) return;
    stopTweens(this.indicator.get('imgSpinner'));
    this.indicator.removeFromParent();
  }
}
