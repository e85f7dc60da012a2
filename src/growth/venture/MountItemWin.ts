/*
 * Shows a single stone with its level and properties and waits for the player to confirm. It knows
 * nothing of the socket: it sends just the stone, and the controller takes the place from the
 * adventurer's window.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { describeStone, type Stone, stoneName } from '#growth/venture/stones';
import { readText, readWhole } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const SECOND_LEVEL = 0x009900;
const OTHER_LEVELS = 0x19609e;

/** Asks whether a stone is to go into the chosen socket. */
export class MountItemWin extends BaseWin {
  declare protected _view: ComponentMap['cmpMountItem'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpMountItem');
    this._view.get('txtTitle').text = this.getGameUI('common', 'tips');
    this._view.get('btnExit').onTap = () => this.hide();
  }

  override open(key: number, stone: Stone): void {
    super.open(key);
    const { _view } = this;
    const lv = readWhole(stone.lv);
    _view.get('cmpStone').icon = readText(stone.itemId);
    _view.get('txtName').text = stoneName(stone);
    // Level 2 alone has its own colour; levels 1 and 3 look the same.
    _view.get('txtName').color = lv === 2 ? SECOND_LEVEL : OTHER_LEVELS;
    _view.get('txtLv').text = `${lv}级`;
    _view.get('txtProp').text = describeStone(stone, EntityType.STONETYPE);
    // Set anew at each opening, so that the handler holds the stone of this opening and not an
    // earlier one.
    _view.get('btnMount').tapOnce(() => {
      // Sent before the windows close, and they do not wait for the server's answer.
      this.applyFunc(GameConst.VENTURE_MOUNT_ITEM, stone);
      App.ViewManager.close(ViewConst.VentureUpdateItem);
      this.hide();
    });
    this.showWin();
  }
}
