export interface Place {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface Shelf {
  y: number;
  height: number;
  /** What is free of it, from left to right. */
  gaps: { x: number; width: number }[];
}

/** Gives out the places of a sheet, on shelves as high as what stands on them. */
export class Shelves {
  private shelves: Shelf[] = [];

  constructor(
    private readonly width: number,
    private readonly height: number,
  ) {}

  /** None where there is no room. */
  take(width: number, height: number): Place | null {
    const shelf = this.shelfFor(width, height) ?? this.open(height);
    const gap = shelf?.gaps.find((one) => one.width >= width);
    if (!gap) return null;
    const { x } = gap;
    gap.x += width;
    gap.width -= width;
    return { x, y: shelf!.y, width, height };
  }

  give({ x, y, width }: Place): void {
    const shelf = this.shelves.find((one) => one.y === y)!;
    const gaps = [...shelf.gaps, { x, width }].sort((one, other) => one.x - other.x);
    shelf.gaps = [];
    for (const gap of gaps) {
      const former = shelf.gaps.at(-1);
      if (former && former.x + former.width === gap.x) former.width += gap.width;
      else if (gap.width) shelf.gaps.push(gap);
    }
    // Free shelves at the end make room for others of any height.
    while (this.shelves.at(-1)?.gaps[0]?.width === this.width) this.shelves.pop();
  }

  /** The lowest one that has room. What is much lower would waste it. */
  private shelfFor(width: number, height: number): Shelf | undefined {
    return this.shelves
      .filter((shelf) => shelf.height >= height && shelf.height <= height * 1.5)
      .sort((one, other) => one.height - other.height)
      .find(({ gaps }) => gaps.some((gap) => gap.width >= width));
  }

  private open(height: number): Shelf | null {
    const last = this.shelves.at(-1);
    const y = last ? last.y + last.height : 0;
    if (y + height > this.height) return null;
    const shelf = { y, height, gaps: [{ x: 0, width: this.width }] };
    this.shelves.push(shelf);
    return shelf;
  }
}
