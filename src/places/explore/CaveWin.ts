import { ConfirmWin } from '#common/ConfirmWin';
import { uiRoot } from '#ui/uiRoot';

/** Between the window and where the interface ends. */
const MARGIN = 40;

/** The offer of a cave on the way: the player still sees where his team stands. */
export class CaveWin extends ConfirmWin {
  protected override readonly firstShade = 0.25;

  protected override showWin(): void {
    super.showWin();
    this._view.y = uiRoot.height - MARGIN - this._view.height / 2;
  }
}
