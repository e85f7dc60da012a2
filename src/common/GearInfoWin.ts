/*
 * Fills a window with one accessory. An opening runs through setInfo, which can be called again
 * with a changed item and keeps it for shows to compare.
 */
import { setCardBuff } from '#display/affixLines';
import { showCopies, showRoll } from '#display/treasures';
import { BaseWin } from '#framework/BaseWin';
import { WindowEffects } from '#framework/WindowEffects';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const LEAST_HEIGHT = 480;
const MARGIN = 24;

/** One amulet or horse with all that it gives. */
export abstract class GearInfoWin extends BaseWin {
  declare protected _view: ComponentMap['gearInfo'];
  protected item!: AccessoryInfo;

  protected begin(key: number, item: AccessoryInfo): void {
    super.open(key);
    this.setInfo(item);
    this.showWin(true);
  }

  shows(id: string): boolean {
    // False before any item has been set, as the chain then yields undefined.
    return this.item?.id === id;
  }

  setInfo(item: AccessoryInfo): void {
    this.item = item;
    const { _view } = this;
    showRoll(_view, item);
    showCopies(_view.get('progLv'), item);
    const affixes = _view.get('txtBuff');
    setCardBuff(affixes, item);
    _view.get('cmpBuff').visible = affixes.text !== '';
    // Measured only after the text is set: at y 300 and 250 high it gives 574, at 100 high the
    // least of 480.
    _view.height = Math.max(LEAST_HEIGHT, affixes.y + affixes.height + MARGIN);
  }

  playLvUpEffe(): void {
    WindowEffects.showLvUpEffe(this._view.get('mcLvUp'));
  }
}
