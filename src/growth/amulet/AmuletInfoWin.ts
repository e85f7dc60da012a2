/*
 * Shows an amulet of the player's with buttons to wear and to refine it. Both send the item that
 * is shown at the moment of the tap, so they are set up once in initUI; refining also sends the
 * list kept by open.
 */
import { OwnGearInfoWin } from '#common/OwnGearInfoWin';
import { GameConst } from '#consts/GameConst';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

export class AmuletInfoWin extends OwnGearInfoWin {
  declare protected _view: ComponentMap['cmpAmuletInfo'];
  /**
   * As a field initialiser this runs during construction, before initUI, so getGameUI must already
   * work then.
   */
  protected override readonly captions = {
    title: this.getGameUI('amulet', 'txtTitle'),
    use: this.getGameUI('amulet', 'btnFight'),
    used: this.getGameUI('amulet', 'txtFighted'),
    rise: this.getGameUI('amulet', 'btnLvUp'),
  };
  /** Where the materials of a refining come from. */
  private amulets: AccessoryInfo[] = [];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAmuletInfo');
    this.prepare(() => this.applyFunc(GameConst.COMMON_AMULET_FIGHT, this.item));
    const refine = this._view.get('btnUpgrade');
    refine.title = this.getGameUI('amulet', 'btnUpgrade');
    refine.onTap = () => this.applyFunc(GameConst.COMMON_AMULET_SHOW_UPGRADE, this.item, this.amulets);
  }

  override open(key: number, _userInfo: UserInfo, amulet: AccessoryInfo, amulets: AccessoryInfo[]): void {
    this.amulets = amulets;
    this.begin(key, amulet);
  }
}
