/** The form of a screen package as the build joins it from the files below `resource/ui`. */
export interface ScreenPackage {
  components: Record<string, ComponentDef>;
  looks: Record<string, TextLook>;
  pictures: PictureIndex;
}

export interface ComponentDef {
  kind: ComponentKind;
  width: number;
  height: number;
  /** Page names by controller. */
  pages?: Record<string, string[]>;
  props?: Props;
  children: NodeDef[];
}

export type ComponentKind = 'component' | 'button' | 'progress' | 'slider' | 'scroll';

export interface NodeDef {
  /** An element of the kit, such as `text`, or the name of a component. */
  is: string;
  name?: string;
  at: Placement;
  props?: Props;
  /** Stays in place while its siblings scroll. */
  pinned?: true;
  /** The controller and the page that a button chooses. */
  selects?: [controller: string, page: number];
  /** What differs while a page shows, by controller and page. */
  pages?: Record<string, Record<string, Difference>>;
}

export interface Difference {
  at?: Placement;
  props: Props;
}

export type Props = Record<string, string | number | boolean>;

/** Where an object stands in its parent. Two opposite edges stretch it. */
export interface Placement {
  x?: number;
  right?: number;
  /** From the parent's centre. */
  center?: number;
  y?: number;
  bottom?: number;
  /** From the parent's middle. */
  middle?: number;
  width?: number;
  height?: number;
}

/** How a text looks. Sizes are in units, an outline is what stands outside the letter. */
export interface TextLook {
  font: 'sans' | 'serif' | 'brush';
  weight: number;
  size: number;
  color: string;
  leading?: number;
  spacing?: number;
  outline?: number;
  outlineColor?: string;
}

export interface PictureIndex {
  /** Scale is pixels a unit. */
  sheets: Record<string, { file: string; scale: number }>;
  frames: Record<string, PictureFrame>;
  /** Pictures that stand alone, by name. */
  files: Record<string, { file: string; width: number; height: number }>;
}

export interface PictureFrame {
  sheet: string;
  /** x, y, width, height in the sheet's pixels. */
  box: [number, number, number, number];
  /** Width and height in units, before transparent edges were cut off. */
  size: [number, number];
  /** Units cut off at the left and the top. */
  offset?: [number, number];
  /** Nine-slice insets in units: left, top, right, bottom. */
  slice?: [number, number, number, number];
}
