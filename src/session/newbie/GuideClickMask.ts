import { Container, type PointData } from 'pixi.js';
import { isShown } from '#session/newbie/controls';
import type { UINode } from '#ui/UINode';

/** Lies unseen over the stage and takes the taps that the guide doesn't want. */
export class GuideClickMask extends Container {
  /** While one of them shows, nothing else can be tapped. */
  targets: UINode[] = [];
  /** What can't be tapped, by the step that says so. */
  readonly disabled = new Map<string, Set<UINode>>();

  constructor() {
    super({ label: 'newbieGuideClickMask', eventMode: 'static', interactiveChildren: false });
    this.hitArea = { contains: (x, y) => this.takes({ x, y }) };
    this.on('pointertap', (event) => event.stopImmediatePropagation());
  }

  private takes(point: PointData): boolean {
    const targets = this.targets.filter(isShown);
    if (targets.some((target) => isAt(target, point))) return false;
    if (targets.length) return true;
    const disabled = [...this.disabled.values()].flatMap((controls) => [...controls]);
    return disabled.some((control) => isShown(control) && isAt(control, point));
  }
}

function isAt(control: UINode, point: PointData): boolean {
  return control.containsPoint(control.toLocal(point));
}
