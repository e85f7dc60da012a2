import 'pixi.js/graphics';
import { type Container, Graphics, GraphicsContext, type PointData } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { Ease, stopTweens, tween } from '#engine/tween';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const FLIGHT_MS = 430;
/** One after another. */
const GAP_MS = 28;
/** How far apart they leave, and how far aside they fly. */
const [SPREAD, ASIDE] = [90, 150];
const COUNT = { heavy: 12, light: 3 };
/** The bar with each arrival. */
const SWELL = { heavy: 1.09, light: 1.025 };
const LIGHT = { heavy: 0.85, light: 0.3 };
const [UP_MS, DOWN_MS] = [70, 230];

/** It flies to the right. */
const mote = new GraphicsContext()
  .poly([-46, 0, -4, -9, 4, 0, -4, 9])
  .fill({ color: 0x9a4dff, alpha: 0.5 })
  .circle(0, 0, 10)
  .fill({ color: 0xa65cff, alpha: 0.75 })
  .poly([-22, 0, 0, -5, 5, 0, 0, 5])
  .fill(0xf3e2ff)
  .circle(0, 0, 5)
  .fill(0xffffff);

/** What a blow brings flies from the beast into the bar, which swells. */
export class PointStream {
  private layer: Container | null = null;

  constructor(private readonly bar: ComponentMap['trialBar']) {
    bar.origin.set(bar.width / 2, bar.height / 2);
  }

  /** The point is one of the stage. */
  send(layer: Container, from: PointData, isHeavy: boolean): void {
    this.layer = layer;
    const weight = isHeavy ? 'heavy' : 'light';
    const start = layer.toLocal(from);
    for (let i = 0; i < COUNT[weight]; i++) {
      const one = layer.addChild(new Mote(start, layer.toLocal(this.end)));
      tween(one, this)
        .wait(i * GAP_MS)
        .to({ way: 1 }, FLIGHT_MS, Ease.sineIn)
        .call(() => one.destroy());
    }
    tween(this.bar, this)
      .wait(FLIGHT_MS)
      .call(() => this.swell(weight));
  }

  clear(): void {
    stopTweens(this);
    stopTweens(this.bar);
    this.bar.scale.set(1);
    this.bar.get('imgLight').alpha = 0;
    for (const child of [...(this.layer?.children ?? [])]) if (child instanceof Mote) child.destroy();
    this.layer = null;
  }

  private swell(weight: keyof typeof SWELL): void {
    const { bar } = this;
    const light = bar.get('imgLight');
    light.width = bar.get('bar').width;
    tween(bar, this).to({ scale: SWELL[weight] }, UP_MS, Ease.sineOut).to({ scale: 1 }, DOWN_MS, Ease.sineInOut);
    tween(light, this).to({ alpha: LIGHT[weight] }, UP_MS).to({ alpha: 0 }, DOWN_MS);
  }

  /** Of what is full. */
  private get end(): PointData {
    const { bar } = this;
    return bar.toGlobal({ x: bar.get('bar').width, y: bar.height / 2 });
  }
}

/** A point of light on its way along a curve. */
class Mote extends Graphics {
  private readonly start: PointData;
  private readonly over: PointData;
  private share = 0;

  constructor(
    { x, y }: PointData,
    private readonly end: PointData,
  ) {
    super(mote);
    const any = () => chance() - 0.5;
    this.start = { x: x + SPREAD * any(), y: y + SPREAD * any() };
    this.over = { x: (x + end.x) / 2 + 2 * ASIDE * any(), y: (y + end.y) / 2 + ASIDE * any() };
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
    this.scale.set(1.25 - 0.5 * share);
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
