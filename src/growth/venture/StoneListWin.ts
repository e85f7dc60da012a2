/*
 * Holds what the two stone lists share. `initUI` takes the component from the subclass through
 * `create`; each `open` then fills the rows with `showStones` and finally calls `showAtFoot`.
 */
import { GameConst } from '#consts/GameConst';
import { stage } from '#engine/Stage';
import { BaseWin } from '#framework/BaseWin';
import type { Stone } from '#growth/venture/stones';
import { readList, readText, readWhole } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Stones to choose from, at the foot of the screen. */
export abstract class StoneListWin extends BaseWin {
  declare protected _view: ComponentMap['cmpUpdateItems'];

  override initUI(): void {
    super.initUI();
    this._view = this.create();
    this._view.get('btnClose').onTap = () => this.hide();
  }

  protected abstract create(): ComponentMap['cmpUpdateItems'];

  protected showStones(items: Stone[]): void {
    const stones = readList(items);
    // An empty or unusable list shows this picture in place of rows.
    this._view.get('imgNull').visible = !stones.length;
    this._view.get('listItem').showRows('cmpItemS', stones, (cell, stone) => {
      cell.icon = readText(stone.itemId);
      cell.get('txtVal').text = `${readWhole(stone.lv)}级`;
      // The whole stone goes along, so the next window can describe it without asking the server.
      cell.onTap = () => this.applyFunc(GameConst.VENTURE_SHOW_MOUNT_ITEM, stone);
    });
  }

  protected showAtFoot(): void {
    this.fadeIn();
    this._view.y = stage.height - this._view.height;
  }
}
