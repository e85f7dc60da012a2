/*
 * Asks for a last yes before the tax rate changes. The labels are set once, the question and the
 * buttons at each opening, as they depend on the city and the rate. Confirming sends the switch
 * message and hides the window; cancelling just hides it.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { TaxType } from '#consts/TaxType';
import { fitToText } from '#display/fitToText';
import { fillMessage, nameOf } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const questions: Record<number, number> = { [TaxType.LOW]: 33028, [TaxType.MIDDLE]: 33029, [TaxType.HIGH]: 33030 };

/** Asks whether the player means it: the rate changes once a day. */
export class TaxRateConfirmWin extends BaseWin {
  declare protected _view: ComponentMap['cmpConfirmWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpConfirmWin');
    this._view.get('txtTitle').text = this.getGameUI('common', 'tips');
    this._view.get('btnExcute').title = this.getGameUI('common', 'confirm');
    this._view.get('btnCancel').title = this.getGameUI('common', 'cancel');
  }

  override open(key: number, city: string, rate: TaxType): void {
    super.open(key);
    this._view.get('txtDesp').text = fillMessage(questions[rate], { city: nameOf(EntityType.CITY, city) });
    // Comes after the text is set, because the fit depends on its length.
    fitToText(this._view);
    this._view.get('btnCancel').tapOnce(() => this.hide());
    // Set anew at each opening, so the tap carries the rate of this question.
    this._view.get('btnExcute').tapOnce(() => {
      // The city is not sent along: it serves for the question, and CityTaxes applies the rate to
      // the city its owner holds.
      this.applyFunc(GameConst.CITY_SWITCH_TAX_RATE, rate);
      this.hide();
    });
    this.showWin();
  }
}
