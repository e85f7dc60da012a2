/*
 * Shows a drawn piece on a single card when there is no worn one to compare it with. Opening fills
 * the card, marks the total and each stat as a gain, and ends with the inherited offer. The two
 * buttons go straight to sell and use, with no question in between.
 */
import { cardStats } from '#display/cards';
import { UIUtils } from '#display/UIUtils';
import { DrawnPieceWin } from '#growth/slot/DrawnPieceWin';
import type { DrawnPiece } from '#growth/slot/drawnPiece';
import { fitCards } from '#growth/slot/fitCards';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const ROWS = ['cmpTotal', 'cmpAbility1', 'cmpAbility2', 'cmpAbility3'] as const;

/** A drawn piece for a place where the leader wears nothing: all it has is gain. */
export class EquipmentNewWin extends DrawnPieceWin {
  declare protected _view: ComponentMap['cmpEquipmentNew'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpEquipmentNew');
    const [btnSell, btnUse] = [this._view.get('btnSell'), this._view.get('btnUse')];
    btnSell.onTap = () => this.sell();
    btnUse.onTap = () => this.use();
  }

  override open(key: number, userInfo: UserInfo, piece: DrawnPiece): void {
    super.open(key);
    UIUtils.setCard(this._view, piece);
    // Pairs by index with ROWS: the total first, then the stats in the order of cardStats.
    const values = [piece.total, ...cardStats(piece).map(([, value]) => value)];
    for (const [index, value] of values.entries()) {
      this._view.get(ROWS[index]).pages('change').selectedPage = value ? 'up' : 'none';
    }
    fitCards(this._view, [this._view]);
    this.offer(userInfo, piece, this._view);
  }
}
