/*
 * Shows a list of characters in a grid and closes on a tap outside it. The window is fitted to
 * their number before the cells are filled and it fades in. It hands itself to the title's shine
 * and its own tween, and close stops what runs on it.
 */
import { shineTitle } from '#display/shineTitle';
import { stage } from '#engine/Stage';
import { stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { showCharItem } from '#growth/partner/charItem';
import type { CharRecord } from '#model/CharRecord';
import { readList } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const CELL = { width: 114, height: 134 };
const [COLUMNS, MOST_ROWS] = [5, 4];
/** What the window has above and below its cells. */
const MARGINS = 76;

/** Those who have received something, with their pieces. */
export class InheritAllRstWin extends BaseWin {
  declare protected _view: ComponentMap['cmpInheritAllRst'];
  private _chars: CharRecord[] = [];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpInheritAllRst');
  }

  override open(key: number, chars: CharRecord[]): void {
    super.open(key);
    this._chars = readList(chars);
    this.fit();
    this._view.get('listChars').showRows('cmpCharItem', this._chars, (cell, char) => showCharItem(cell, char));
    this.fadeIn();
    // The tap that has brought the window isn't one on it.
    tween(this, this)
      .wait(0)
      .call(() => this.enableClickOutsideClose(stage, () => this.hide()));
    shineTitle(this._view.get('imgTitleShine'), this);
    App.SoundManager.playEffect('pick');
  }

  /** As large as those whom it shows. */
  private fit(): void {
    const list = this._view.get('listChars');
    // Seven characters need 2 rows, so the height is 2 * 134 + 76 = 344 with 5 columns. With 23
    // there would be 5 rows, but the height stops at 4, which is 612. Fewer than 5 make the list
    // narrower, and x centres it again.
    const rows = Math.ceil(this._chars.length / COLUMNS);
    this._view.height = Math.min(MOST_ROWS, rows) * CELL.height + MARGINS;
    list.columns = Math.min(COLUMNS, this._chars.length);
    list.width = list.columns * CELL.width;
    list.x = (this._view.width - list.width) / 2 + 3;
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    super.close(...args);
  }
}
