import type { UIComponent } from '#ui/UIComponent';

/** What the hall lists under one of its tabs. */
export interface HallTab {
  /** In a row, 1 when missing. */
  readonly columns?: number;
  count(): number;
  /** News is on its way: an empty list doesn't mean that there is nothing. */
  readonly isLoading?: boolean;
  itemFor(index: number): string;
  render(index: number, row: UIComponent): void;
  onItemTap?(index: number): void;
  /** From 0 at the top of the list to 1 at its end. */
  onScroll?(shareY: number): void;
  /** The player comes to the tab. */
  enter?(): void;
  /** The hall opens. */
  reset?(): void;
}
