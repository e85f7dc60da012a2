import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import { readText, readWhole } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { ItemUtils } from '#rules/ItemUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** What has come out of the furnace, and where to go from here. */
export class AlchemyBonusWin extends BaseWin {
  declare protected _view: ComponentMap['cmpAlchemyBonusWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAlchemyBonusWin');
    this._view.get('btnExit').onTap = () => this.applyFunc(GameConst.ALCHEMY_TO_LEADER);
    this._view.get('btnAgain').onTap = () => this.applyFunc(GameConst.ALCHEMY_TO_AGAIN);
  }

  override open(key: number, { success, pill }: Answer): void {
    super.open(key);
    const isMade = success === true && !!pill;
    const id = readText(pill?.itemId);
    const name = ItemUtils.getVal<string>(EntityType.PILL, id, 'name') || id || '获得丹药';
    this._view.get('labTitle').text = isMade ? name : '炼制失败';
    this._view.get('imgRays').visible = isMade;
    this._view.get('labLost').visible = !pill;
    this._view.get('listItem').showRows('cmpItemProp112', pill ? [pill as BonusItem] : [], (cell, item) => {
      cell.icon = this.getPackageRes(id);
      cell.get('txtVal').text = toNumber(item.val, 1);
      UIUtils.setQualityBg(cell.get('imgBg'), readWhole(item.quality, 1, 10));
      cell.onTap = () => this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_ITEM_DESP, item);
    });
    this.setAgainPending(false);
    this.showWin();
  }

  /** While another craft is under way the player waits for it. */
  setAgainPending(isPending: boolean): void {
    this._view.get('btnExit').enabled = this._view.get('btnAgain').enabled = !isPending;
  }
}
