/*
 * Puts the question whether to move and reports either answer to the controller: HOME_MOVE with
 * the untouched target, or HOME_CANCEL_MOVE.
 */
import { ConfirmWin } from '#common/ConfirmWin';
import { GameConst } from '#consts/GameConst';
import type { MarkedConfirmOptions } from '#framework/BaseSpriteView';

/** Asks before people move. */
export class MoveConfirmWin extends ConfirmWin {
  override open(key: number, text: string, target: unknown): void {
    const move = () => {
      this.applyFunc(GameConst.HOME_MOVE, target);
      this.hide();
    };
    const cancelCallback = () => this.applyFunc(GameConst.HOME_CANCEL_MOVE);
    // The cancel callback travels in the options object, while the confirming one is a plain
    // argument.
    super.open(key, '移动', text, move, this, {
      __confirmOptions: true,
      cancelCallback,
    } satisfies MarkedConfirmOptions);
  }
}
