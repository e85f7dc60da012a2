import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { PointBar } from '#social/clan/trial/PointBar';

/** The bar moves while one still looks at the blow. */
const STARTS_MS = 30;
const FLIGHT_MS = 230;
/** One after another. */
const GAP_MS = 28;
/** How far apart they leave, and how far aside they fly. */
const [SPREAD, ASIDE] = [70, 110];
const COUNT = { heavy: 8, light: 3 };
const SIZE = { first: 0.75, last: 0.4 };
/** Just behind the beast: nothing seems to fly into its face. */
const BEHIND = 0.5;

/** It flies to the right. */
const mote = new GraphicsContext()
  .circle(0, 0, 17)
  .fill({ color: 0xb06cff, alpha: 0.3 })
  .poly([-58, 0, -3, -10, 0, 0, -3, 10])
  .fill({ color: 0xa65cff, alpha: 0.55 })
  .circle(0, 0, 10)
  .fill({ color: 0xcf9dff, alpha: 0.7 })
  .circle(0, 0, 7)
  .fill(0xf6eaff);

/** What a blow brings flies from the beast into the bar. */
export class PointStream {
  private readonly motes: Mote[] = [];

  constructor(private readonly bar: PointBar) {}

  /** Over the field, round the beast. With the first light that arrives the bar counts what has been reached. */
  send(field: Container, beast: Container, from: PointData, isHeavy: boolean, reached: number): void {
    const weight = isHeavy ? 'heavy' : 'light';
    const end = field.toLocal(this.bar.head);
    for (let i = 0; i < COUNT[weight]; i++) {
      const one = this.motes.find(({ isFree }) => isFree) ?? this.create(field);
      one.zIndex = beast.zIndex - BEHIND;
      one.begin(from, end);
      tween(one, this)
        .wait(STARTS_MS + i * GAP_MS)
        .to({ way: 1 }, FLIGHT_MS, Ease.sineIn)
        .call(() => one.rest());
    }
    tween(this.bar, this)
      .wait(STARTS_MS + FLIGHT_MS)
      .call(() => this.bar.countTo(reached, weight));
  }

  clear(): void {
    stopTweens(this);
    for (const one of this.motes.splice(0)) one.destroy();
  }

  private create(field: Container): Mote {
    const one = field.addChild(new Mote());
    this.motes.push(one);
    return one;
  }
}

/** A point of light on its way along a curve. */
class Mote extends Graphics {
  isFree = true;
  private start: PointData = { x: 0, y: 0 };
  private over = this.start;
  private end = this.start;
  private share = 0;

  constructor() {
    super(mote);
  }

  begin({ x, y }: PointData, end: PointData): void {
    const any = () => chance() - 0.5;
    this.start = { x: x + SPREAD * any(), y: y + SPREAD * any() };
    this.over = { x: (x + end.x) / 2 + 2 * ASIDE * any(), y: (y + end.y) / 2 + ASIDE * any() };
    this.end = end;
    this.share = 0;
    this.isFree = this.visible = false;
  }

  rest(): void {
    this.isFree = true;
    this.visible = false;
  }

  get way(): number {
    return this.share;
  }
  set way(share: number) {
    const { start, over, end } = this;
    const left = 1 - share;
    this.share = share;
    this.visible = true;
    this.scale.set(SIZE.first + (SIZE.last - SIZE.first) * share);
    this.position.set(
      left * left * start.x + 2 * left * share * over.x + share * share * end.x,
      left * left * start.y + 2 * left * share * over.y + share * share * end.y,
    );
    this.rotation = Math.atan2(
      left * (over.y - start.y) + share * (end.y - over.y),
      left * (over.x - start.x) + share * (end.x - over.x),
    );
  }
}
