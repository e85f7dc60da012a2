/*
 * Adds two buttons to the gear window, one that puts the item to use and one that asks for a
 * level-up. A subclass supplies the captions and the use action through prepare, which wires the
 * taps once. After that, setInfo and setAct derive the state of both buttons from the item, so
 * setAct has to run again once the item has changed.
 */
import { GearInfoWin } from '#common/GearInfoWin';
import { GameConst } from '#consts/GameConst';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { growthOf, isUsed } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';

interface Captions {
  title: string;
  use: string;
  used: string;
  rise: string;
}

/** One that the player may put on and raise. Its buttons rest while the server is asked. */
export abstract class OwnGearInfoWin extends GearInfoWin {
  declare protected _view: ComponentMap['ownGearInfo'];
  protected abstract readonly captions: Captions;

  protected prepare(use: () => void): void {
    const { _view, captions } = this;
    const [fight, rise] = [_view.get('btnFight'), _view.get('btnLvUp')];
    _view.get('txtTitle').text = captions.title;
    rise.title = captions.rise;
    fight.onTap = () => {
      // Disabled before the call so that a second tap can't repeat it; setAct decides anew from
      // the item.
      fight.enabled = false;
      use();
    };
    rise.onTap = () => {
      rise.enabled = false;
      this.applyFunc(GameConst.COMMON_LVUP, this.item.id, this.item.type);
    };
  }

  override setInfo(item: AccessoryInfo): void {
    super.setInfo(item);
    this.setAct(item);
  }

  /** What can be done with it now. */
  setAct(item = this.item): void {
    const [fight, rise] = [this._view.get('btnFight'), this._view.get('btnLvUp')];
    fight.enabled = !isUsed(item);
    fight.title = isUsed(item) ? this.captions.used : this.captions.use;
    rise.enabled = rise.get('imgTip').visible = growthOf(item).isReady;
  }
}
