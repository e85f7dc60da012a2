/*
 * Compares a kind's level with the next one, given an answer that holds both levels and their
 * odds. The view is built once, with the quality names put in, and each opening fills in the
 * levels and the odds.
 */
import { GlobalCfg } from '#consts/GlobalCfg';
import { nameQualities, showOdds } from '#display/oddsTable';
import { BaseWin } from '#framework/BaseWin';
import type { Answer } from '#net/Answer';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** The odds of each quality on a kind's level and on the next one. */
export class SlotLvWin extends BaseWin {
  declare protected _view: ComponentMap['cmpShopSlotLv'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpShopSlotLv');
    nameQualities(this._view.get('cmpSlotOdds'));
  }

  override open(key: number, { curLv, nextLv, cur, next }: Answer): void {
    super.open(key);
    // From MAX_SLOT_LV on there is no next level: its text becomes the "maxLv" words, and showOdds
    // gets null in place of the next odds, with '--%' as its last argument.
    const isHighest = toNumber(curLv) >= GlobalCfg.MAX_SLOT_LV;
    const levels = this._view.get('cmpSlotLv');
    levels.get('txtCurLv').text = curLv;
    levels.get('txtNextLv').text = isHighest ? this.getGameUI('common', 'maxLv') : nextLv;
    showOdds(this._view.get('cmpSlotOdds'), cur, isHighest ? null : next, '--%');
    this.showWin(true);
  }
}
