/*
 * Asks the player to confirm giving away a whole quality, with its price and count. The quality
 * passed to open is kept until the button sends it with PARTNER_INHERIT_ALL. From then on the
 * window is locked against a second request.
 */
import { GameConst } from '#consts/GameConst';
import { fitToText } from '#display/fitToText';
import { fillMessage, shortNumber } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const QUESTION = 29036;

/** Tells what it costs to give away all of a quality. */
export class InheritConfirmWin extends BaseWin {
  declare protected _view: ComponentMap['cmpConfirmInheritWin'];
  private _quality = 0;
  private _executing = false;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpConfirmInheritWin');
    const { _view } = this;
    _view.get('txtTitle').text = this.getGameUI('common', 'tips');
    _view.get('btnCancel').title = this.getGameUI('common', 'cancel');
    _view.get('btnCancel').onTap = () => this.hide();
    _view.get('btnExcute').title = this.getGameUI('common', 'inherit');
    _view.get('btnExcute').onTap = () => this.execute();
  }

  override open(key: number, quality: number, gold: number, count: number): void {
    super.open(key);
    this._quality = quality;
    // The window is used again, and a confirmed request leaves it locked; each opening must free
    // the button.
    this.setExecuting(false);
    const params = { quality: this.getGameUI('lv', `lv${quality}`), gold, val: count };
    this._view.get('txtDesp').text = fillMessage(QUESTION, params);
    this._view.get('btnExcute').get('txtVal').text = shortNumber(gold);
    fitToText(this._view);
    this.fadeIn();
  }

  /**
   * Flag and button change together. Within this class only open unlocks, so after a request it is
   * for a caller to do so.
   */
  setExecuting(isExecuting: boolean): void {
    this._executing = isExecuting;
    this._view.get('btnExcute').enabled = !isExecuting;
  }

  private execute(): void {
    if (this._executing) return;
    this.setExecuting(true);
    this.applyFunc(GameConst.PARTNER_INHERIT_ALL, this._quality);
  }
}
