import { Ease, stopTweens, tween } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const BREATH = { ms: 1200, scale: 1.01 };

/** Somebody looks over the window's upper edge. A tap beside it closes it. */
export abstract class HostWin extends BaseWin {
  declare protected _view: ComponentMap['hostWindow'];

  override close(...args: unknown[]): void {
    stopTweens(this);
    super.close(...args);
  }

  protected override showWin(): void {
    super.showWin(true);
    const host = this._view.get('imgHost');
    host.origin.set(host.width / 2, host.height);
    const { ms, scale } = BREATH;
    tween(host, this).to({ scaleY: scale }, ms, Ease.sineInOut).to({ scaleY: 1 }, ms, Ease.sineInOut).loop();
  }
}
