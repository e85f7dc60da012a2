import { ConfirmWin } from '#common/ConfirmWin';
import { stage } from '#engine/Stage';

/** Between the window and the lower edge of the screen. */
const MARGIN = 40;

/** The offer of a cave on the way: the player still sees where his team stands. */
export class CaveWin extends ConfirmWin {
  protected override readonly firstShade = 0.25;

  protected override showWin(): void {
    super.showWin();
    this._view.y = stage.height - MARGIN - this._view.height / 2;
  }
}
