import { Container } from 'pixi.js';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { ScrollPane } from '#ui/ScrollPane';
import { SoftEdge } from '#ui/SoftEdge';
import { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import { UINode } from '#ui/UINode';

/**
 * A scrolling list that keeps only the cells in sight. They are used again for other rows: `render` sets all they show.
 * In a list of one column each cell is as wide as the list and may be given a height of its own.
 */
export class UIList extends UINode {
  /** Name of the component that shows a row. */
  item = '';
  /** Chooses a component for each row, in place of `item`. */
  itemFor: ((index: number) => string) | null = null;
  /** Fills the cell for a row. */
  render: ((index: number, cell: UIComponent) => void) | null = null;
  /** A tap on a row, unless something in it has an action of its own there. */
  onItemTap: ((index: number, cell: UIComponent) => void) | null = null;
  columns = 1;
  gap = 0;

  readonly scroll: ScrollPane;
  readonly edge: SoftEdge;
  private content = new Container();
  private total = 0;
  private selected = -1;
  /** Top of each line of cells, and behind the last one the end of the list. */
  private tops: number[] = [0];
  /** Heights that rows were given, by row. */
  private heights = new Map<number, { item: string; height: number }>();
  private cells = new Map<number, UIComponent>();
  private spare = new Map<string, UIComponent[]>();

  constructor(
    private readonly createCell: (name: string) => UIComponent,
    private readonly usualHeight: (name: string) => number,
  ) {
    super();
    this.addChild(this.content);
    this.edge = new SoftEdge(this, this.content);
    this.scroll = new ScrollPane(this, this.content, 'vertical', () => this.fill(), this.edge);
  }

  /** Shows a row for each record, in cells of one component. */
  showRows<Name extends keyof ComponentMap, Row>(
    item: Name,
    rows: readonly Row[],
    render: (cell: ComponentMap[Name], row: Row, index: number) => void,
  ): void {
    this.item = item;
    this.render = (index, cell) => render(cell as ComponentMap[Name], rows[index], index);
    this.count = rows.length;
  }

  /** Setting it draws the rows anew and keeps the scroll position as far as it still exists. */
  get count(): number {
    return this.total;
  }
  set count(count: number) {
    this.total = count;
    if (!count) this.heights.clear();
    this.tops = [0];
    for (let line = 0; line < Math.ceil(count / this.columns); line++) {
      this.tops.push(this.tops[line] + this.heightOf(line * this.columns) + this.gap);
    }
    this.scroll.contentHeight = Math.max(0, this.tops[this.tops.length - 1] - this.gap);
    this.scroll.refresh();
    this.refresh();
  }

  /** The row whose cell, a button, shows as selected; -1 for none. */
  get selectedIndex(): number {
    return this.selected;
  }
  set selectedIndex(index: number) {
    this.selected = index;
    this.refresh();
  }

  /** Fills the cells in sight again. */
  refresh(): void {
    for (const [index, cell] of [...this.cells]) {
      if (index < this.total && cell.label === this.nameFor(index)) this.renderCell(index, cell);
      else this.release(index, cell);
    }
    this.fill();
  }

  scrollTo(index: number): void {
    this.scroll.moveToward(() => ({ x: 0, y: this.tops[this.lineOf(index)] ?? 0 }));
  }

  /** The first row in sight, and how far it is scrolled beyond the upper edge. */
  get topRow(): { index: number; hidden: number } {
    const line = this.lineAt(this.scroll.y);
    return { index: line * this.columns, hidden: this.scroll.y - this.tops[line] };
  }

  /** Shows new rows, of which so many stand above the former ones. What is in sight stays where it is. */
  insertAbove(rows: number, count: number): void {
    const { index, hidden } = this.topRow;
    this.heights = new Map([...this.heights].map(([row, known]) => [row + rows, known]));
    this.count = count;
    this.scroll.moveToward(() => ({ x: 0, y: (this.tops[this.lineOf(index + rows)] ?? 0) + hidden }));
  }

  scrollToEnd(animated = false): void {
    this.scroll.moveTo(0, Number.POSITIVE_INFINITY, animated);
  }

  /** Scrolls only as far as it takes to bring the whole row into sight. */
  reveal(index: number, animated = false): void {
    const line = this.lineOf(index);
    const nearest = () => {
      const top = this.tops[line] ?? 0;
      const bottom = (this.tops[line + 1] ?? top) - this.gap;
      return { x: 0, y: Math.min(top, Math.max(this.scroll.y, bottom - this.height)) };
    };
    this.scroll.moveToward(nearest, animated);
  }

  /** The row's cell; none while it is out of sight. */
  cellAt(index: number): UIComponent | null {
    return this.cells.get(index) ?? null;
  }

  protected override onSized(): void {
    for (const [index, cell] of this.cells) this.placeCell(index, cell);
    this.scroll.refresh();
    this.fill();
  }

  private nameFor(index: number): string {
    return this.itemFor?.(index) ?? this.item;
  }

  private heightOf(index: number): number {
    const item = this.nameFor(index);
    const known = this.heights.get(index);
    return known?.item === item ? known.height : this.usualHeight(item);
  }

  private lineOf(index: number): number {
    return Math.floor(index / this.columns);
  }

  /** The line at that height, found by halving. */
  private lineAt(y: number): number {
    let line = 0;
    for (let over = this.tops.length - 1; over - line > 1; ) {
      const middle = (line + over) >> 1;
      if (this.tops[middle] <= y) line = middle;
      else over = middle;
    }
    return line;
  }

  /** Shows the rows in sight. One that is higher or lower than was thought moves others in or out, so it looks again. */
  private fill(): void {
    const { contentHeight } = this.scroll;
    for (let isStill = false; !isStill; ) {
      const first = this.lineAt(this.scroll.y) * this.columns;
      const end = Math.min(this.total, (this.lineAt(this.scroll.y + this.height) + 1) * this.columns);
      for (const [index, cell] of this.cells) if (index < first || index >= end) this.release(index, cell);
      isStill = true;
      for (let index = first; index < end && isStill; index++) {
        if (!this.cells.has(index)) isStill = this.renderCell(index, this.takeCell(index));
      }
    }
    // A cell that another row takes at once stays: nothing changes in the order of drawing.
    for (const cells of this.spare.values()) for (const cell of cells) cell.visible = false;
    if (this.scroll.contentHeight !== contentHeight) this.scroll.refresh();
    this.placeEdge();
  }

  private placeEdge(): void {
    const { y } = this.scroll;
    const end = y + this.height;
    const [upper, lower] = [this.rowsAt(y), this.rowsAt(end)];
    // Something of a row may stand in the gap.
    const aside = this.gap / 2;
    this.edge.place(
      y,
      { beyond: y - upper.top, reach: upper.bottom - y + aside },
      { beyond: lower.bottom - end, reach: end - lower.top + aside },
    );
  }

  private rowsAt(y: number): { top: number; bottom: number } {
    const line = this.lineAt(y);
    const top = this.tops[line];
    return { top, bottom: Math.max(top, (this.tops[line + 1] ?? 0) - this.gap) };
  }

  private takeCell(index: number): UIComponent {
    const name = this.nameFor(index);
    const cell = this.spare.get(name)?.pop() ?? this.createCell(name);
    cell.visible = true;
    this.cells.set(index, cell);
    if (cell.parent !== this.content) this.content.addChild(cell);
    return cell;
  }

  /** False when the row has another height than was thought. */
  private renderCell(index: number, cell: UIComponent): boolean {
    const item = cell.label;
    cell.height = this.usualHeight(item);
    this.placeCell(index, cell);
    cell.onTap = this.onItemTap && (() => this.onItemTap?.(index, cell));
    if (cell instanceof UIButton) cell.selected = index === this.selected;
    this.render?.(index, cell);
    const line = this.lineOf(index);
    const change = this.columns === 1 ? cell.height + this.gap - (this.tops[line + 1] - this.tops[line]) : 0;
    if (!change) return true;
    this.heights.set(index, { item, height: cell.height });
    this.shift(line, change);
    return false;
  }

  private placeCell(index: number, cell: UIComponent): void {
    const width = this.width / this.columns;
    if (this.columns === 1) cell.width = width;
    const x = (index % this.columns) * width + (width - cell.width) / 2;
    cell.position.set(x + cell.pivot.x, this.tops[this.lineOf(index)] + cell.pivot.y);
  }

  /** Moves all rows below the line. What is in sight stays where it is when a line above it changes. */
  private shift(line: number, by: number): void {
    for (let next = line + 1; next < this.tops.length; next++) this.tops[next] += by;
    for (const [index, cell] of this.cells) if (index > line) cell.y += by;
    this.scroll.contentHeight += by;
    if (this.tops[line] < this.scroll.y) this.scroll.shift(by);
  }

  private release(index: number, cell: UIComponent): void {
    this.cells.delete(index);
    const name = cell.label;
    this.spare.set(name, [...(this.spare.get(name) ?? []), cell]);
  }
}
