import { Brook } from '#display/Brook';
import { terraces } from '#display/terraces';
import { ticker } from '#engine/Ticker';
import type { UIComponent } from '#ui/UIComponent';
import type { UINode } from '#ui/UINode';

const SWAY = { angle: 3, ms: 2400 };
const WHEEL_MS = 8000;
/** Where a lantern hangs, as a share of its height. */
const HOOK = 0.17;

/** What moves in a homeland's valley by itself: its lanterns sway, light runs down the brook, and the mill's wheel turns. */
export class ValleyLife {
  private readonly lanterns: UINode[];
  private readonly wheel: UINode;
  private readonly brooks: Brook[];

  constructor(valley: UIComponent) {
    this.lanterns = valley.getChildrenByLabel(/^lantern/, true) as UINode[];
    for (const lantern of this.lanterns) lantern.origin.set(lantern.width / 2, lantern.height * HOOK);
    this.wheel = valley.getChildByLabel('imgWheel', true) as UINode;
    this.wheel.origin.set(this.wheel.width / 2, this.wheel.height / 2);
    this.brooks = terraces.map((terrace, index) => new Brook(terrace, valley.find(`terrace${index + 1}`)!));
  }

  begin(): void {
    ticker.add(this.step);
  }

  end(): void {
    ticker.remove(this.step);
  }

  private readonly step = (now: number): void => {
    for (const [index, lantern] of this.lanterns.entries()) {
      lantern.angle = SWAY.angle * Math.sin((2 * Math.PI * now) / SWAY.ms + index);
    }
    this.wheel.angle = ((now % WHEEL_MS) / WHEEL_MS) * 360;
    for (const brook of this.brooks) brook.flow(now);
  };
}
