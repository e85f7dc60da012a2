import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { BaseWin } from '#framework/BaseWin';
import type { Handler } from '#framework/Messages';
import { tellGuide } from '#framework/tellGuide';
import type { DrawnPiece } from '#growth/slot/drawnPiece';
import type { UserInfo } from '#model/UserInfo';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';

/** Offers a drawn piece. Only its use or its sale closes the window. */
export abstract class DrawnPieceWin extends BaseWin {
  private userInfo!: UserInfo;
  private piece!: DrawnPiece;

  override hide(): void {
    tellGuide(NewbieStepType.WINDOWCLOSE, this._key);
    super.hide();
  }

  /** Opens the window, whose buttons stand on the card of the piece. */
  protected offer(
    userInfo: UserInfo,
    piece: DrawnPiece,
    card: UIComponent<{ btnSell: UIButton; btnUse: UIButton }>,
  ): void {
    this.userInfo = userInfo;
    this.piece = piece;
    const { id, total } = piece;
    card.get('btnSell').data = { id, total };
    card.get('btnUse').data = { id };
    this.showWin();
  }

  protected override onShown(): void {
    tellGuide(NewbieStepType.SLOTEQUIPMENT, this.piece.id, 'lottery');
  }

  protected sell(): void {
    const { id, total } = this.piece;
    this.decide(GameConst.SLOT_SELL, { id, total }, total);
  }

  protected use(): void {
    this.decide(GameConst.SLOT_USE, { id: this.piece.id });
  }

  /** Automatic drawing goes on with the next piece. */
  private decide<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.applyFunc(message, ...args);
    if (this.userInfo.autoSlot) this.applyFunc(GameConst.SLOT);
    this.hide();
  }
}
