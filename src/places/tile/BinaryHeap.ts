/** Gives its items in their order. */
export class BinaryHeap<T> {
  /** The first item is at 1, so that half an item's position is that of its parent. */
  private readonly items: T[] = [null!];

  constructor(private readonly isBefore: (a: T, b: T) => boolean = (a, b) => a < b) {}

  ins(item: T): void {
    const { items } = this;
    let at = items.length;
    for (; at > 1 && this.isBefore(item, items[at >> 1]); at >>= 1) items[at] = items[at >> 1];
    items[at] = item;
  }

  /** Takes the first item out; none when there is no more. */
  pop(): T | undefined {
    const { items } = this;
    if (items.length === 1) return undefined;
    const first = items[1];
    const last = items.pop()!;
    if (items.length > 1) this.sink(last);
    return first;
  }

  /** Puts the item in the place of the first one, or as far below it as it belongs. */
  private sink(item: T): void {
    const { items } = this;
    let at = 1;
    while (at * 2 < items.length) {
      let child = at * 2;
      if (child + 1 < items.length && this.isBefore(items[child + 1], items[child])) child++;
      if (!this.isBefore(items[child], item)) break;
      items[at] = items[child];
      at = child;
    }
    items[at] = item;
  }
}
