import { breathe } from '#display/breathe';
import { stopTweens } from '#engine/tween';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Somebody looks over the window's upper edge. A tap beside it closes it. */
export abstract class HostWin extends BaseWin {
  declare protected _view: ComponentMap['hostWindow'];

  override close(...args: unknown[]): void {
    stopTweens(this);
    super.close(...args);
  }

  protected override showWin(): void {
    super.showWin(true);
    breathe(this._view.get('imgHost'), this);
  }
}
