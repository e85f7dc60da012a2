import { ControllerConst } from '#consts/ControllerConst';
import type { EntityStatus } from '#consts/EntityStatus';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { BaseWin } from '#framework/BaseWin';
import type { Handler } from '#framework/Messages';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** An item that grows by pieces of its own kind. */
export interface HeldItem {
  id: string;
  itemId: string;
  quality: number;
  lv: number;
  /** Pieces held toward the next level. */
  cnt: number;
  /** 1 while it is in use. */
  isFight: number;
  status: EntityStatus;
}

/** Base of the windows about one such item. */
export abstract class ItemWin extends BaseWin {
  declare protected _view: ComponentMap['itemPanel'];

  /** Shows the item, of an `EntityType`, with the buttons that fit its state. */
  protected info(item: HeldItem, type: string): void {
    const { id, itemId, quality, lv, cnt, isFight } = item;
    const needed = AccessoryUtils.calLvUpNeedVal(quality, lv);
    this._view.get('loadIcon').src = this.getPackageRes(itemId);
    UIUtils.setQualityTitle(this._view.get('txtName'), type, itemId, quality);
    Object.assign(this._view.get('progLv'), { min: 0, max: needed, value: cnt });
    this._view.get('txtVal').text = `${lv}级`;
    this._view.get('txtDesp').text = this.getGameObj(type, itemId).desp;

    const actions = this._view.get('cmpAct');
    actions.get('btnUse').visible = isFight !== 1;
    actions.get('btnUnUse').visible = isFight === 1;
    actions.get('btnLvUp').visible = cnt >= needed;
    actions.get('btnLvUpD').visible = cnt < needed;
    actions.get('btnLvUp').onTap = () => this.tellSession(GameConst.COMMON_LVUP, id, type);
    actions.get('btnUse').onTap = () => {
      this.tellSession(GameConst.COMMON_PRE_USE, id, type);
      this.hide();
    };
    this._view.get('btnClose').onTap = () => this.hide();
  }

  protected tellSession<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.applyControllerFunc(ControllerConst.Common, message, ...args);
  }
}
