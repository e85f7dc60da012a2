/*
 * Shows the rewards of a prayer by uncovering their cells in turn. Opening fits the panel to the
 * number of rewards and starts uncoverNext, which uncovers a cell, waits and calls itself again.
 * The timed steps, the list's rendering and the taps share the count of uncovered cells. At the
 * end it stands one above the number of rewards, which is how a tap knows whether to finish the
 * uncovering or close the window.
 */
import { shineTitle } from '#display/shineTitle';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { stage } from '#engine/Stage';
import { stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import type { BonusItem } from '#model/BonusItem';
import { readWhole } from '#model/readRecord';
import { unpackReward } from '#rules/unpackReward';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Cell = ComponentMap['prayerCell'];

/** The title above the cells and the notice below. */
const AROUND_CELLS = 132;
const NOTICE_MARGIN = 12;
const CELL_WIDTH = 100;
const SHINES_FROM = 4;
/**
 * Far shorter than MASK_MS: a new cell starts every 50 ms while a mask fades for 1000, so about 20
 * can be fading together.
 */
const CELL_MS = 50;
const MASK_MS = 1000;
const SHINE_MS = 500;

/** Uncovers what the prayers have brought, one after another. A tap uncovers all at once, the next one closes. */
export class SlotTreeRstWin extends BaseWin {
  declare protected _view: ComponentMap['cmpSlotTreeRst'];
  private rewards: BonusItem[] = [];
  /** The list keeps only the cells in sight: how many are uncovered is kept here. */
  private uncovered = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSlotTreeRst');
    this._view.get('listItem').render = (index, cell) => this.renderCell(index, cell as Cell);
  }

  override open(key: number, rewards: BonusItem[]): void {
    super.open(key);
    // Both must be set before the list gets its count, since drawing the cells reads them.
    Object.assign(this, { rewards, uncovered: 0 });
    const { _view } = this;
    const list = _view.get('listItem');
    list.count = rewards.length;
    // Few rewards shrink the panel, many scroll inside it. With a list 420 high, contents of 210
    // give 210 + 132 = 342, and contents of 900 give 420 + 132 = 552.
    const height = Math.min(list.height, list.scroll.contentHeight) + AROUND_CELLS;
    const [panel, notice] = [_view.get('imgPanel'), _view.get('labNotice')];
    panel.height = height;
    notice.y = panel.y + height - notice.height - NOTICE_MARGIN;
    const columns = Math.min(list.columns, rewards.length);
    // The last column has no gap behind it, so one gap is given back. Three columns with a gap of
    // 10 in a view 640 wide take 320, and x is (640 - 330 + 10) / 2 = 160.
    list.x = (_view.width - columns * (CELL_WIDTH + list.gap) + list.gap) / 2;
    list.scrollTo(0);
    shineTitle(_view.get('imgTitleShine'), this);
    _view.get('labNotice').alpha = 0;
    App.SoundManager.playEffect('pick');
    this.showWin();
    this.uncoverNext();
    // The tap that has brought the window isn't one on it.
    tween(this, this)
      .wait(MASK_MS / 4)
      .call(() => this.enableClickOutsideClose(stage, () => this.uncoverAll()));
  }

  override close(...args: unknown[]): void {
    // uncoverNext waits on a tween of this window; left running, it would go on uncovering cells
    // after the close.
    stopTweens(this);
    super.close(...args);
  }

  private renderCell(index: number, cell: Cell): void {
    const reward = this.rewards[index];
    const { itemId, val } = unpackReward(reward);
    const quality = readWhole(reward.quality, 1, 10);
    cell.icon = itemId;
    UIUtils.setQualityBg(cell.get('imgBg'), quality);
    cell.get('txtVal').text = `X ${shortNumber(val)}`;
    cell.get('loadShine').src = `shine${quality}`;
    cell.get('loadShine').visible = quality >= SHINES_FROM && index < this.uncovered;
    // A cell may have served another reward before, so the circle and mask of an earlier
    // uncovering are put away. Only uncover shows them.
    cell.get('imgCircle').visible = false;
    cell.get('imgMask').visible = false;
    cell.visible = index < this.uncovered;
    cell.scale.set(1);
  }

  private uncoverNext(): void {
    // Counts first, so the cell is already uncovered if the list draws it during `reveal`. With 3
    // rewards the fourth call finds index 3, leaves the count at 4 and ends the run; without
    // rewards the first call does so.
    const index = this.uncovered++;
    if (index >= this.rewards.length) {
      this.finish();
      return;
    }
    const list = this._view.get('listItem');
    // Comes before cellAt, which has no cell to give for a row out of sight.
    list.reveal(index);
    const cell = list.cellAt(index) as Cell | null;
    // Without a cell there is nothing to animate, but the run goes on all the same.
    if (cell) this.uncover(cell, readWhole(this.rewards[index].quality, 1, 10));
    tween(this, this)
      .wait(CELL_MS)
      .call(() => this.uncoverNext());
  }

  private uncover(cell: Cell, quality: number): void {
    const [mask, shine, circle] = [cell.get('imgMask'), cell.get('loadShine'), cell.get('imgCircle')];
    cell.visible = true;
    Object.assign(mask, { visible: true, alpha: 1 });
    tween(mask, this)
      .to({ alpha: 0 }, MASK_MS)
      .call(() => (mask.visible = false));
    // Below quality 4 the mask alone fades and the method ends here.
    shine.visible = circle.visible = quality >= SHINES_FROM;
    if (!shine.visible) return;
    shine.alpha = 0.1;
    circle.alpha = 1;
    tween(shine, this).to({ alpha: 1 }, SHINE_MS);
    tween(circle, this).to({ alpha: 0 }, SHINE_MS);
  }

  private uncoverAll(): void {
    // With 3 rewards, counts up to 3 mean the run is still on, even if the last cell is already
    // showing. At 4 it is over, and the tap closes the window.
    if (this.uncovered <= this.rewards.length) {
      // Stopped first, or the waiting step would call uncoverNext once more after the end.
      stopTweens(this);
      this.uncovered = this.rewards.length + 1;
      // The title's shine may have been halted halfway, so its final size and strength are set by
      // hand.
      this._view.get('imgTitleShine').scale.set(1);
      this._view.get('imgTitleShine').alpha = 1;
      // Setting the same count again makes the list draw its cells anew, now with all of them
      // uncovered. The count of uncovered cells has to be raised before this.
      this._view.get('listItem').count = this.rewards.length;
      this.finish();
      this.enableClickOutsideClose(stage, () => this.hide());
    } else this.hide();
  }

  private finish(): void {
    tween(this._view.get('labNotice'), this).to({ alpha: 1 }, 300);
  }
}
