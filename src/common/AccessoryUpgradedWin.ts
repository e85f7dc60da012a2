/*
 * Lists levelled items in a grid and reveals them in a chain: `open` renders all cells invisible,
 * then `effe` fades in one cell and calls itself when that tween ends. `_items` and `_flag` carry
 * the state between the steps. Since the tap handler is set at the end of the chain, three items
 * take 3 × 100 ms and the notice 300 ms before a tap can close the window.
 */
import { EntityType } from '#consts/EntityType';
import { shineTitle } from '#display/shineTitle';
import { UIUtils } from '#display/UIUtils';
import { stage } from '#engine/Stage';
import { stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { type Id, readList, readText, readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Something that has risen to another level. */
export interface LevelUp {
  /** An `EntityType`. */
  type?: string;
  itemId?: Id;
  quality?: NumberLike;
  oldLv?: NumberLike;
  lv?: NumberLike;
}

type Cell = ComponentMap['cmpItemLvUp'];

const MOST_ITEMS = 20;
const [COLUMNS, CELL_WIDTH] = [4, 124];
const MOST_HEIGHT = 1280;
/** What the window has above and below its cells. */
const MARGINS = 90;
const REVEAL_MS = 100;
const NOTICE_MS = 300;

/** Shows what has risen to another level, one after the other. Only after the last one a tap closes it. */
export class AccessoryUpgradedWin extends BaseWin {
  declare protected _view: ComponentMap['cmpUpgradeRstWin'];
  private _items: LevelUp[] = [];
  /** The cell whose turn it is. */
  private _flag = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpUpgradeRstWin');
    const list = this._view.get('listItem');
    list.render = (index, cell) => this.renderListItem(this._items[index], cell as Cell);
  }

  override open(key: number, items: LevelUp[]): void {
    super.open(key);
    // Items beyond the twentieth are dropped; a list without items hides the window at once.
    this._items = readList(items).slice(0, MOST_ITEMS);
    if (!this._items.length) {
      this.hide();
      return;
    }
    this.loadList();
    shineTitle(this._view.get('imgTitleShine'), this, REVEAL_MS);
    this.fadeIn();
    this._view.y = Math.min(this._view.y, stage.height / 4);
    App.SoundManager.playEffect('pick');
    // Back to the first cell, since the same window may have been opened before.
    this._flag = 0;
    this.effe();
  }

  override close(...args: unknown[]): void {
    // Stopping the tweens also breaks the chain, else `effe` would go on in a closed window.
    stopTweens(this);
    super.close(...args);
  }

  private loadList(): void {
    const list = this._view.get('listItem');
    this._view.get('labNotice').alpha = 0;
    // Columns and count come before the height, which is taken from the list's content. Three
    // items make 3 columns and a width of 372, which is then centred.
    list.columns = Math.min(COLUMNS, this._items.length);
    list.count = this._items.length;
    this._view.height = Math.min(MOST_HEIGHT, list.scroll.contentHeight) + MARGINS;
    list.width = list.columns * CELL_WIDTH;
    list.x = (this._view.width - list.width) / 2;
  }

  private renderListItem({ type, itemId, quality, oldLv, lv }: LevelUp, cell: Cell): void {
    const id = readText(itemId);
    const grade = readWhole(quality, 1, 10);
    if (type === EntityType.SKILL) UIUtils.setSkillQualityBg(cell.get('imgBg'), cell.get('icon'), grade);
    else UIUtils.setQualityBg(cell.get('imgBg'), grade);
    cell.icon = this.getPackageRes(type === EntityType.PARTNER ? `avatar${id}` : id);
    cell.get('txtLv').text = readWhole(oldLv);
    cell.get('txtLvNext').text = readWhole(lv);
    // Invisible until `effe` reaches it.
    cell.alpha = 0;
  }

  /** Lets the next cell appear; behind the last one the notice that a tap closes the window. */
  private effe(): void {
    // Past the last cell there is none, which ends the chain.
    const cell = this._view.get('listItem').cellAt(this._flag++);
    if (!cell) {
      tween(this._view.get('labNotice'), this)
        .to({ alpha: 1 }, NOTICE_MS)
        .call(() => this.enableClickOutsideClose(stage, () => this.hide()));
      return;
    }
    // With its origin in the middle the cell grows from its centre, not from a corner.
    cell.origin.set(cell.width / 2, cell.height / 2);
    cell.scale.set(0.8);
    tween(cell, this)
      .to({ alpha: 1, scale: 1 }, REVEAL_MS)
      .call(() => this.effe());
  }
}
