/*
 * Lists buildings in a window that is as tall as its rows need, up to a limit. open sizes the
 * window, fills the list through showBuilding and lets a tap outside close it; close empties the
 * list again. showBuilding hands each of the two effects of a building to showEffect, which hides
 * those without an id or a value.
 */
import type { FederatedPointerEvent } from 'pixi.js';
import { EntityType } from '#consts/EntityType';
import { fillMessage, nameOf } from '#display/texts';
import { stage } from '#engine/Stage';
import { BaseWin } from '#framework/BaseWin';
import { popWin } from '#framework/popWin';
import type { BuildingRecord } from '#model/BuildingInfo';
import { readList, readText } from '#model/readRecord';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIText } from '#ui/UIText';

const ROW_HEIGHT = 148;
const MOST_ROWS = 6;

/** Buildings with their level and what they do. */
export class UpdateItemWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBuildingUpgradeList'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBuildingUpgradeList');
  }

  override open(key: number, buildings: BuildingRecord[]): void {
    super.open(key);
    const rows = readList(buildings);
    const list = this._view.get('listItem');
    // The window changes by the gap between the wanted and the present height of the list. With 4
    // rows the list needs 4 * 148 = 592; if it is 296 high now, the window grows by 296. From 6
    // rows on the wanted height stays at 888.
    this._view.height += ROW_HEIGHT * Math.min(MOST_ROWS, rows.length) - list.height;
    list.showRows('cmpBuildingItem', rows, showBuilding);
    // What lies beside it goes on taking taps.
    stage.addChild(this._view);
    // A tap within the window's own box must not close it, since the stage hears that tap too.
    const isBeside = ({ global }: FederatedPointerEvent) => !this._view.stageBox().contains(global.x, global.y);
    popWin(this._view, false, () => this.enableClickOutsideClose(stage, () => this.hide(), isBeside));
  }

  override close(...args: unknown[]): void {
    this._view.get('listItem').count = 0;
    super.close(...args);
  }
}

function showBuilding(row: ComponentMap['cmpBuildingItem'], building: BuildingRecord): void {
  const type = readText(building.type);
  row.get('loadIcon').src = type;
  row.get('txtName').text = nameOf(EntityType.BUILDING, type);
  row.get('txtLv').text = toNumber(building.lv);
  // Rows of this list show no workers, so both parts for them are hidden.
  row.get('listEmployee').visible = row.get('cmpEmployee').visible = false;
  showEffect(row.get('labBuff1'), row.get('txtBuff1'), building.buff1, building.buff1Val);
  showEffect(row.get('labBuff2'), row.get('txtBuff2'), building.buff2, building.buff2Val);
}

/**
 * Hides label and text together when the id is missing or the value is 0 or missing. Otherwise the
 * buff's own message is looked up by id and val is put into it.
 */
function showEffect(label: UIText, text: UIText, id: string | null | undefined, val: NumberLike | undefined): void {
  label.visible = text.visible = !!id && !!val;
  if (!id || !val) return;
  label.text = nameOf(EntityType.BUFF, id);
  text.text = fillMessage(ItemUtils.getVal<string>(EntityType.BUFF, id, 'msg'), { val });
}
