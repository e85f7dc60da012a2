import {
  ColorMatrixFilter,
  Container,
  type FederatedPointerEvent,
  type Filter,
  type PointData,
  Rectangle,
} from 'pixi.js';
import { stage } from '#engine/Stage';
import type { PageController } from '#ui/PageController';
import { press } from '#ui/press';
import type { Placement } from '#ui/screenFormat';
import { uiConfig } from '#ui/uiConfig';

export type TapHandler = (event: FederatedPointerEvent) => void;

let grey: Filter | null = null;

function greyFilter(): Filter {
  if (!grey) {
    const matrix = new ColorMatrixFilter();
    matrix.desaturate();
    grey = matrix;
  }
  return grey;
}

/** An object of the UI kit: a display object with a size of its own, a place in its parent and one tap action. */
export class UINode extends Container {
  /** Free for whoever fills the object. */
  data: unknown = null;
  placement: Placement | null = null;

  protected boxWidth = 0;
  protected boxHeight = 0;
  /** The sides that someone has set. An object with a size of its own chooses the others. */
  protected isSet = { width: false, height: false };
  private anchor = { x: 0, y: 0 };
  private tapHandler: TapHandler | null = null;
  private takesTouches = true;
  private catchesTouches = false;
  private isGreyed = false;
  private isBelowCamera = false;
  /** What the camera took when the object was sized last: with another one its children stand elsewhere. */
  private sizedBelow = uiConfig.topInset;

  constructor() {
    super();
    this.on('pointertap', (event) => this.handleTap(event));
    this.updateTouch();
  }

  override get width(): number {
    return this.boxWidth;
  }
  override set width(width: number) {
    this.resize(width);
  }

  override get height(): number {
    return this.boxHeight;
  }
  override set height(height: number) {
    this.resize(undefined, height);
  }

  override setSize(width: number, height: number): void {
    this.resize(width, height);
  }

  /** Makes x and y name the point at these shares of the size; the object scales and turns round it. */
  setAnchor(x: number, y = x): void {
    this.anchor = { x, y };
    this.setBox(this.boxWidth, this.boxHeight);
  }

  /** Its parent counts as beginning where the phone's camera ends. For what reaches up to the edge of the stage. */
  get belowCamera(): boolean {
    return this.isBelowCamera;
  }
  set belowCamera(isBelow: boolean) {
    if (isBelow === this.isBelowCamera) return;
    this.isBelowCamera = isBelow;
    this.placeAgain();
  }

  /** Puts the object where its placement says, in a parent of this size. */
  place(parentWidth: number, parentHeight: number): void {
    const at = this.placement;
    if (!at) return;
    const top = this.isBelowCamera ? uiConfig.topInset : 0;
    const room = parentHeight - top;
    this.resize(at.width ?? span(parentWidth, at.x, at.right), at.height ?? span(room, at.y, at.bottom));
    const x = edge(parentWidth, this.width, at.x, at.right, at.center);
    const y = top + edge(room, this.height, at.y, at.bottom, at.middle);
    this.position.set(x + this.pivot.x, y + this.pivot.y);
  }

  /** The one tap action. Setting it replaces the former one; none removes it. */
  get onTap(): TapHandler | null {
    return this.tapHandler;
  }
  set onTap(handler: TapHandler | null) {
    this.tapHandler = handler;
    this.updateTouch();
  }

  /** Sets a tap action that the first tap uses up. */
  tapOnce(handler: TapHandler): void {
    this.onTap = (event) => {
      this.onTap = null;
      handler(event);
    };
  }

  /** False keeps every touch from the object and all in it. */
  get touchable(): boolean {
    return this.takesTouches;
  }
  set touchable(touchable: boolean) {
    this.takesTouches = touchable;
    this.updateTouch();
  }

  /** True keeps touches on its area from what lies below, also without a tap action. */
  get opaque(): boolean {
    return this.catchesTouches;
  }
  set opaque(opaque: boolean) {
    this.catchesTouches = opaque;
    this.updateTouch();
  }

  get greyed(): boolean {
    return this.isGreyed;
  }
  set greyed(greyed: boolean) {
    if (greyed === this.isGreyed) return;
    this.isGreyed = greyed;
    this.showGreyed(greyed);
  }

  /** Its area on the stage. */
  stageBox(): Rectangle {
    const from = this.toGlobal({ x: 0, y: 0 });
    const to = this.toGlobal({ x: this.boxWidth, y: this.boxHeight });
    return new Rectangle(
      Math.min(from.x, to.x),
      Math.min(from.y, to.y),
      Math.abs(to.x - from.x),
      Math.abs(to.y - from.y),
    );
  }

  fillStage(): void {
    this.setSize(stage.width, stage.height);
  }

  centreOnStage(): void {
    this.position.set((stage.width - this.width) / 2 + this.pivot.x, (stage.height - this.height) / 2 + this.pivot.y);
  }

  /** Makes the object choose a page of its parent, if it is one that can. */
  bindPage?(controller: PageController, page: number): void;

  /** After a change of size. */
  protected onSized(): void {}

  /** To be called when the object has changed its own size: its place may depend on it. */
  protected placeAgain(): void {
    let { parent } = this;
    while (parent && !(parent instanceof UINode)) parent = parent.parent;
    parent?.placeChild(this);
  }

  protected placeChild(child: UINode): void {
    child.place(this.boxWidth, this.boxHeight);
  }

  protected setBox(width: number, height: number): void {
    this.boxWidth = width;
    this.boxHeight = height;
    this.pivot.set(width * this.anchor.x, height * this.anchor.y);
  }

  /**
   * Whether a touch there is the object's own: one without a use for touches leaves them to what lies below. Its children
   * are asked for theirs, also beyond its box.
   */
  containsPoint(point: PointData): boolean {
    return this.isInteractive() && this.boxContains(point);
  }

  boxContains({ x, y }: PointData): boolean {
    return x >= 0 && y >= 0 && x < this.boxWidth && y < this.boxHeight;
  }

  protected showGreyed(greyed: boolean): void {
    const others = [...(this.filters ?? [])].filter((filter) => filter !== greyFilter());
    this.filters = greyed ? [...others, greyFilter()] : others;
  }

  protected handleTap(event: FederatedPointerEvent): void {
    // The innermost object with an action answers; the event goes on to those who watch the stage.
    if (!this.tapHandler || press.over) return;
    press.over = press.acting = true;
    try {
      this.tapHandler(event);
    } finally {
      press.acting = false;
    }
  }

  private resize(width?: number, height?: number): void {
    if (width !== undefined) this.isSet.width = true;
    if (height !== undefined) this.isSet.height = true;
    const newWidth = width ?? this.boxWidth;
    const newHeight = height ?? this.boxHeight;
    const { topInset } = uiConfig;
    if (newWidth === this.boxWidth && newHeight === this.boxHeight && topInset === this.sizedBelow) return;
    this.sizedBelow = topInset;
    this.setBox(newWidth, newHeight);
    this.onSized();
  }

  protected updateTouch(): void {
    this.interactiveChildren = this.takesTouches;
    if (!this.takesTouches) this.eventMode = 'none';
    else this.eventMode = this.tapHandler || this.catchesTouches ? 'static' : 'passive';
  }
}

function span(parent: number, near?: number, far?: number): number | undefined {
  return near === undefined || far === undefined ? undefined : parent - near - far;
}

function edge(parent: number, size: number, near?: number, far?: number, middle?: number): number {
  if (near !== undefined) return near;
  if (far !== undefined) return parent - far - size;
  return middle === undefined ? 0 : (parent - size) / 2 + middle;
}
