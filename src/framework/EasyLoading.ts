import { stage } from '#engine/Stage';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { stopTweens, tween } from '#engine/tween';
import { SingtonClass } from '#framework/SingtonClass';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** An answer that comes sooner shows no spinner. */
const PATIENCE_MS = 400;
const TURN_MS = 1200;

/** The one busy indicator: it keeps taps away at once and shows itself when the wait grows long. */
export class EasyLoading extends SingtonClass {
  private timer: TimerId = 0;
  private indicator: ComponentMap['cmpBusy'] | null = null;

  showLoading(): void {
    this.showLoadingWithDelay(PATIENCE_MS);
  }

  showLoadingWithDelay(ms: number): void {
    this.hideLoading();
    this.indicator ??= this.create();
    const { indicator } = this;
    const spinner = indicator.get('imgSpinner');
    indicator.fillStage();
    spinner.visible = false;
    stage.addChild(indicator);
    this.timer = after(ms, () => {
      spinner.visible = true;
      tween(spinner).to({ angle: 0 }, 0).to({ angle: 360 }, TURN_MS).loop();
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

  private create(): ComponentMap['cmpBusy'] {
    const indicator = createComponent('cmpBusy');
    const spinner = indicator.get('imgSpinner');
    spinner.origin.set(spinner.width / 2, spinner.height / 2);
    return indicator;
  }
}
