/** A picture drawn by program. All measures are design units: the screen is 640 wide. */
export interface Picture {
  name: string;
  width: number;
  height: number;
  /** What stands inside the `<svg>` element, for a viewBox of 0 0 width height. */
  svg: string;
  /** Nine-slice insets. A picture without them is never stretched. */
  slice?: [left: number, top: number, right: number, bottom: number];
  /** The sheet it is packed in; a picture without one is a file of its own. */
  sheet?: string;
  /** A file of the resources that is shown in place of the drawing. */
  file?: string;
  /** Pixels a unit, 2 as a rule. What is soft needs fewer. */
  scale?: number;
}

/** What the drawing modules return: the catalogue adds the name and the sheet. */
export type Drawing = Omit<Picture, 'name' | 'sheet' | 'file'>;

/** Drawings by picture name. */
export type Drawings = Record<string, () => Drawing>;
