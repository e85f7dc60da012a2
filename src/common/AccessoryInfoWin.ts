/*
 * Fills a single card with an item's quality, name, picture, level and powers, then fits its
 * height to the affixes before it shows the window. All of it happens in `open`, on the view that
 * `initUI` has created.
 */
import { showAffixes } from '#display/cards';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * Height of a card for which `showAffixes` reports nothing.
 */
const HEIGHT = 408;
const MARGIN = 24;

/** The card of a piece of equipment or of the horse. */
export class AccessoryInfoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAccesstoryInfo'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAccesstoryInfo');
  }

  override open(key: number, _userInfo: unknown, item: AccessoryInfo): void {
    super.open(key);
    const { type, itemId, quality, lv, total, hp, atk, def } = item;
    UIUtils.setQualityBg(this._view.get('imgBg'), quality);
    UIUtils.setQualityTitle(this._view.get('txtName'), type, itemId, quality);
    this._view.get('txtName').color = UIUtils.getQualityColor(quality) ?? null;
    this._view.get('imgTitle').src = this.getPackageRes(`nameStrip${quality}`);
    this._view.get('loadIcon').src = this.getPackageRes(itemId);
    this._view.get('txtLv').text = `${lv}级`;
    this._view.get('cmpTotal').get('txtVal').text = App.NumberUtils.getCnShort(total);
    this.showAbility('txtHp', hp);
    this.showAbility('txtAtk', atk);
    this.showAbility('txtDef', def);
    const affixes = this._view.get('txtBuff');
    // The condition runs first, so the place and height of `txtBuff` are read after `showAffixes`
    // has worked on the view. With y 400 and height 60 the card becomes 400 + 60 + 24 = 484 high.
    this._view.height = showAffixes(this._view, item) ? affixes.y + affixes.height + MARGIN : HEIGHT;
    this.showWin(true);
  }

  private showAbility(name: 'txtHp' | 'txtAtk' | 'txtDef', value: number): void {
    // Zero and negative values show as a dash.
    this._view.get(name).text = value > 0 ? App.NumberUtils.getCnShort(value) : '--';
  }
}
