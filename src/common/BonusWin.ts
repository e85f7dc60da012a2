/*
 * Shows a scrolling list of rewards whose rows fade in one after another. `initUI` only installs
 * callbacks; they read `_items` by index whenever the list draws or is tapped, so `open` fills
 * `_items` before `loadItemList` sets the count. After the rows are laid out, `open` shows the
 * window and starts listening on the stage for taps that close it. Fades are started in the
 * window's name, and `close` stops them.
 */
import type { FederatedPointerEvent } from 'pixi.js';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { stage } from '#engine/Stage';
import { stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import { readList, readWhole } from '#model/readRecord';
import { findItem } from '#rules/findItem';
import { unpackReward } from '#rules/unpackReward';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Row = ComponentMap['bonusRow'];

/** The rows begin to show while the window still springs open. */
const POP_MS = 200;
const REVEAL_MS = 60;
const FADE_MS = 150;
const MOST_HEIGHT = 640;
/** What the window has above and below its rows. */
const MARGINS = 92;
const PLAQUE_ENDS = 166;

/** Shows rewards one after the other. A tap above or below the window closes it. */
export class BonusWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBonus'];
  private _items: BonusItem[] = [];
  private ownTitle = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBonus');
    // Kept before `showTitle` first overwrites the label, so that an open without a title, or with
    // an empty one, gets the layout's own text back.
    this.ownTitle = this._view.get('labTitle').text;
    const list = this._view.get('listItem');
    list.itemFor = (index) => (index % 2 ? 'bonusRowOdd' : 'bonusRow');
    list.render = (index, row) => this.renderListItem(this._items[index], row as Row);
    list.onItemTap = (index) =>
      this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_ITEM_DESP, this._items[index]);
  }

  override open(key: number, items: BonusItem[], title?: string): void {
    super.open(key);
    this._items = readList(items);
    if (!this._items.length) {
      // An empty list goes straight to the base `hide`, past the fade in this class, because
      // nothing has been shown yet.
      super.hide();
      return;
    }
    this.showTitle(title || this.ownTitle);
    this.loadItemList();
    this.showWin();
    this.enableClickOutsideClose(
      stage,
      () => this.hide(),
      (event) => this.isBeside(event),
    );
    App.SoundManager.playEffect('pick');
  }

  override hide(): void {
    this.hideWinAlphaTween(this._view, super.hide, this);
  }

  override close(...args: unknown[]): void {
    stopTweens(this);
    super.close(...args);
  }

  private showTitle(title: string): void {
    const label = this._view.get('labTitle');
    const plaque = this._view.get('imgTitle');
    label.text = title;
    // The label needs its new text first, as the plaque grows with it: a label 100 wide gives a
    // plaque of 266, which is then centred again.
    plaque.width = label.width + PLAQUE_ENDS;
    plaque.x = (this._view.width - plaque.width) / 2;
  }

  private loadItemList(): void {
    const list = this._view.get('listItem');
    list.count = this._items.length;
    list.scrollTo(0);
    // Content 300 high makes a window of 392; from 548 on the height stays at 640 and the rest
    // must be scrolled to.
    this._view.height = Math.min(MOST_HEIGHT, list.scroll.contentHeight + MARGINS);
    for (const index of this._items.keys()) {
      const row = list.cellAt(index);
      if (!row) return;
      const { alpha } = row;
      row.alpha = 0;
      // Row 3 waits 200 + 3 × 60 = 380 ms and is fully there at 530 ms.
      tween(row, this)
        .wait(POP_MS + index * REVEAL_MS)
        .to({ alpha }, FADE_MS);
    }
  }

  private renderListItem(item: BonusItem, row: Row): void {
    const quality = readWhole(item.quality, 1, 10);
    const { itemId, val } = unpackReward(item);
    // A row may still be transparent from a fade that was stopped, and `loadItemList` takes the
    // alpha it finds as the fade's goal.
    row.alpha = 1;
    row.icon = this.getPackageRes(itemId);
    UIUtils.setQualityBg(row.get('imgBg'), quality);
    row.get('imgName').src = this.getPackageRes(`nameStrip${quality}`);
    row.get('txtName').text = findItem(itemId).name;
    row.get('txtName').color = UIUtils.getQualityColor(quality)!;
    row.get('txtVal').text = val > 0 ? `×${App.NumberUtils.getCnShort(val)}` : '';
  }

  /** The tap that has opened the window reaches the stage too: until the window is there none counts. */
  private isBeside({ global }: FederatedPointerEvent): boolean {
    // Only the height counts: with the panel from 200 to 700, a tap at y 150 closes, while one at
    // y 450 does not, even left or right of the panel.
    const { top, bottom } = this._view.get('n0').stageBox();
    return this._view.alpha === 1 && (global.y < top || global.y > bottom);
  }
}
