/*
 * Lists the percentages that raise the leader: first those of HP, ATK and DEF that aren't 0 or
 * absent, then everything in actBuffs. open collects the rows, showRows fits the height of the
 * window to them, and close empties the list.
 */
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { nameOf } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Around the list. */
const MARGIN = 90;
/**
 * The height of one row: three rows make 3 * 54 + 90 = 252.
 */
const ROW = 54;

/** What raises the leader and his team, by how many percent. */
export class LeaderBuffWin extends BaseWin {
  declare protected _view: ComponentMap['cmpBuffWin'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpBuffWin');
  }

  override open(key: number, { propBuffs, actBuffs }: UserInfo): void {
    super.open(key);
    const stats = [BuffType.HP, BuffType.ATK, BuffType.DEF].filter((id) => propBuffs[id]);
    this.showRows([...stats.map((id) => [id, propBuffs[id]] as const), ...Object.entries(actBuffs)]);
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    this._view.get('list').count = 0;
    super.close(...args);
  }

  private showRows(rows: (readonly [id: string, percent: number])[]): void {
    const list = this._view.get('list');
    this._view.height = rows.length * ROW + MARGIN;
    // A single row counts as the last one. Both kinds of cell need imgRow and txtVal, as render
    // treats them alike.
    list.itemFor = (index) => (index === rows.length - 1 ? 'btnBuffLastItem' : 'btnTalentItem');
    list.render = (index, cell) => {
      const row = cell as ComponentMap['btnTalentItem'];
      const [id, percent] = rows[index];
      row.get('imgRow').src = index % 2 ? 'rowOdd' : 'rowEven';
      row.title = `${nameOf(EntityType.BUFF, id)}:`;
      row.get('txtVal').text = `+${percent}%`;
    };
    // Set after itemFor and render, so that rows made from here on find both.
    list.count = rows.length;
  }
}
