import { Container, EventBoundary, type PointData } from 'pixi.js';
import { isWithin } from '#engine/isWithin';
import { stage } from '#engine/Stage';
import { isShown } from '#session/newbie/controls';
import { UINode } from '#ui/UINode';

const boundary = new EventBoundary(stage);
/** Where a control is tried for a touch, as shares of its size: the middle first. */
const SHARES = [0.5, 0.2, 0.8];

/** Lies unseen over the stage and takes the taps that the guide doesn't want. What stands above the guided screen keeps its own. */
export class GuideClickMask extends Container {
  /** While one of them shows, nothing else of its screen can be tapped. */
  targets: UINode[] = [];
  /** What can't be tapped. */
  disabled: UINode[] = [];
  private isAside = false;

  constructor() {
    super({ label: 'newbieGuideClickMask', eventMode: 'static', interactiveChildren: false });
    this.hitArea = { contains: (x, y) => !this.isAside && this.takes(this.toGlobal({ x, y })) };
    this.on('pointertap', (event) => event.stopImmediatePropagation());
  }

  /** Whether the player can tap the control, now that all that shows has been drawn. */
  isWithinReach(control: UINode): boolean {
    if (!isShown(control)) return false;
    const points = SHARES.flatMap((x) => SHARES.map((y) => ({ x: control.width * x, y: control.height * y })));
    return points.some((point) => this.belongsTo(control, this.touchedAt(control.toGlobal(point))));
  }

  /** Whether something above the object's screen, such as a window, takes the touches in the middle of the stage. */
  isCovered(object: Container): boolean {
    const touched = this.touchedAt({ x: stage.width / 2, y: stage.height / 2 });
    return !!touched && layerOf(object) >= 0 && layerOf(touched) > layerOf(object);
  }

  belongsTo(control: UINode, touched: Container | null): boolean {
    return isWithin(touched, control) || (!!touched && touched === ownerOfTaps(control));
  }

  private takes(point: PointData): boolean {
    const touched = this.touchedAt(point);
    const targets = this.targets.filter(isShown);
    if (touched && targets.some((target) => layerOf(touched) > layerOf(target))) return false;
    if (targets.length) return !targets.some((target) => this.belongsTo(target, touched));
    return this.disabled.some((control) => isShown(control) && isWithin(touched, control));
  }

  /** What would take a touch there if there were no guide. */
  private touchedAt({ x, y }: PointData): Container | null {
    this.isAside = true;
    const touched = boundary.hitTest(x, y);
    this.isAside = false;
    return touched === stage ? null : touched;
  }
}

/** A control without an action of its own belongs to a larger one that has one. */
function ownerOfTaps(control: UINode): Container | null {
  let one: Container | null = control;
  while (one && !(one instanceof UINode && one.onTap)) one = one.parent;
  return one;
}

/** How high the object's layer or window lies on the stage; -1 when it isn't there. */
function layerOf(object: Container): number {
  let one: Container | null = object;
  while (one && one.parent !== stage) one = one.parent;
  return one ? stage.getChildIndex(one) : -1;
}
