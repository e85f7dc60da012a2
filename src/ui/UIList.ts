import { Container } from 'pixi.js';
import { ScrollPane } from '#ui/ScrollPane';
import { componentHeight, createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';
import { UINode } from '#ui/UINode';

/** A scrolling list that keeps only the cells in sight. They are used again for other rows: `render` sets all they show. */
export class UIList extends UINode {
  /** Name of the component that shows a row. */
  item = '';
  /** Chooses a component for each row, in place of `item`. */
  itemFor: ((index: number) => string) | null = null;
  /** Fills the cell for a row. A cell that it makes higher or lower keeps that height. */
  render: ((index: number, cell: UIComponent) => void) | null = null;
  onItemTap: ((index: number, cell: UIComponent) => void) | null = null;
  columns = 1;
  gap = 0;

  readonly scroll: ScrollPane;
  private content = new Container();
  private total = 0;
  /** Top of each line of cells, and behind the last one the end of the list. */
  private tops: number[] = [0];
  private cells = new Map<number, UIComponent>();
  private spare = new Map<string, UIComponent[]>();

  constructor() {
    super();
    this.addChild(this.content);
    this.scroll = new ScrollPane(this, this.content);
    this.scroll.onScroll = () => this.fill();
  }

  /** Setting it draws the rows anew and keeps the scroll position as far as it still exists. */
  get count(): number {
    return this.total;
  }
  set count(count: number) {
    this.clear();
    this.total = count;
    this.tops = [0];
    for (let line = 0; line < Math.ceil(count / this.columns); line++) {
      this.tops.push(this.tops[line] + componentHeight(this.nameFor(line * this.columns)) + this.gap);
    }
    this.measure();
    this.fill();
  }

  /** Fills the cells in sight again. */
  refresh(): void {
    for (const [index, cell] of [...this.cells]) this.renderCell(index, cell);
    this.fill();
  }

  scrollTo(index: number, animated = false): void {
    this.scroll.moveTo(0, this.tops[this.lineOf(index)] ?? 0, animated);
  }

  /** Scrolls only as far as it takes to bring the whole row into sight. */
  reveal(index: number, animated = false): void {
    const line = this.lineOf(index);
    const top = this.tops[line] ?? 0;
    const bottom = (this.tops[line + 1] ?? top) - this.gap;
    const y = Math.min(top, Math.max(this.scroll.y, bottom - this.height));
    if (y !== this.scroll.y) this.scroll.moveTo(0, y, animated);
  }

  /** The row's cell; none while it is out of sight. */
  cellAt(index: number): UIComponent | null {
    return this.cells.get(index) ?? null;
  }

  /** Makes the list as high as its rows, at most `limit`. */
  resizeToFit(limit = Number.POSITIVE_INFINITY): void {
    this.height = Math.min(limit, this.scroll.contentHeight);
  }

  protected override onSized(): void {
    this.measure();
    this.fill();
  }

  private nameFor(index: number): string {
    return this.itemFor?.(index) ?? this.item;
  }

  private lineOf(index: number): number {
    return Math.floor(index / this.columns);
  }

  private measure(): void {
    this.scroll.contentHeight = Math.max(0, this.tops[this.tops.length - 1] - this.gap);
    this.scroll.refresh();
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

  private fill(): void {
    const { columns, scroll } = this;
    const first = this.lineAt(scroll.y) * columns;
    const isAbove = (index: number) => this.tops[this.lineOf(index)] < scroll.y + this.height;
    for (const [index, cell] of this.cells) {
      if (index < first || index >= this.total || !isAbove(index)) this.release(index, cell);
    }
    for (let index = first; index < this.total && isAbove(index); index++) {
      if (!this.cells.has(index)) this.renderCell(index, this.takeCell(index));
    }
  }

  private takeCell(index: number): UIComponent {
    const name = this.nameFor(index);
    const cell = this.spare.get(name)?.pop() ?? createComponent(name);
    cell.visible = true;
    this.cells.set(index, cell);
    if (cell.parent !== this.content) this.content.addChild(cell);
    return cell;
  }

  private renderCell(index: number, cell: UIComponent): void {
    const line = this.lineOf(index);
    cell.onTap = this.onItemTap && (() => this.onItemTap?.(index, cell));
    this.render?.(index, cell);
    const width = this.width / this.columns;
    cell.position.set((index % this.columns) * width + (width - cell.width) / 2, this.tops[line]);
    const change = this.columns === 1 ? cell.height + this.gap - (this.tops[line + 1] - this.tops[line]) : 0;
    if (change) this.shift(line, change);
  }

  /** A row has another height than was thought: all below it moves. */
  private shift(line: number, by: number): void {
    for (let next = line + 1; next < this.tops.length; next++) this.tops[next] += by;
    for (const [index, cell] of this.cells) if (index > line) cell.y = this.tops[index];
    this.measure();
  }

  private release(index: number, cell: UIComponent): void {
    this.cells.delete(index);
    cell.visible = false;
    const name = cell.label;
    this.spare.set(name, [...(this.spare.get(name) ?? []), cell]);
  }

  private clear(): void {
    for (const [index, cell] of this.cells) this.release(index, cell);
  }
}
