/*
 * Lists the player's horses, with one button for riding and one for raising them; a tapped horse
 * leads to its details. GearListWin does the listing. Whether a button shows its tip also decides
 * whether it can be used.
 */
import { GearListWin } from '#common/GearListWin';
import { GameConst } from '#consts/GameConst';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { createComponent } from '#ui/screens';

export class HorseWin extends GearListWin {
  protected override readonly words = {
    title: '坐骑',
    useAll: '一键骑乘',
    none: '还没有坐骑',
    toFirst: '',
    picture: 'frame012',
  };

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpHorse');
    this._view.get('cmpNullFighter').title = '还没有骑乘坐骑';
    this.prepare(
      () => this.applyFunc(GameConst.COMMON_HORSE_AUTO_FIGHT),
      () => this.applyFunc(GameConst.COMMON_HORSE_LVUP_ALL),
    );
  }

  override loadList(horses: AccessoryInfo[]): void {
    // Has to run before btnNull is hidden, so that nothing it does can show the button again.
    super.loadList(horses);
    // No shop has any.
    this._view.get('btnNull').visible = false;
  }

  /** Without anything to do they are out of use. */
  override showFightTip(isShown: boolean): void {
    super.showFightTip(isShown);
    this._view.get('btnFight').enabled = isShown;
  }

  override showLvUpTip(isShown: boolean): void {
    super.showLvUpTip(isShown);
    this._view.get('btnLvUp').enabled = isShown;
  }

  /**
   * Doesn't simply enable both: a button without a visible tip has nothing to do and stays out of
   * use.
   */
  override wakeButtons(): void {
    for (const name of ['btnFight', 'btnLvUp'] as const) {
      const button = this._view.get(name);
      button.enabled = button.get('imgTip').visible;
    }
  }

  protected override choose(horse: AccessoryInfo): void {
    this.applyFunc(GameConst.COMMON_SHOW_HORSE_INFO, horse);
  }
}
