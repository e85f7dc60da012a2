import 'pixi.js/graphics';
import { Container, Graphics, GraphicsContext, type PointData, Sprite } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { getBezierPoint } from '#battle/effects/curves';
import { Progress } from '#battle/effects/Progress';
import { Ease, tween } from '#engine/tween';
import { pictureNow } from '#ui/pictures';

/** Seen from the edge it still has some width. */
const EDGE = 0.14;
/** By how much it is lower when it lies. */
const LOW = 0.6;
/** From the side it is that dark. */
const SHADE = 0.62;
/** How long the trail becomes, in coins, and how much of the way it covers until then. */
const TRAIL = { length: 2.4, share: 0.5 };
/** On its way into a purse it turns so often, and shrinks to the coin there. */
const FLIGHT = { ms: 520, turns: 3, size: 36 };

/** It runs out to the left of the coin, one long and as high as a coin, and is brightest in the middle. */
const trail = [0.46, 0.36, 0.26, 0.16, 0.08].reduce(
  (context, half) => context.poly([0, -half, -0.3 - 1.5 * half, 0, 0, half]).fill({ color: 0xffc860, alpha: 0.16 }),
  new GraphicsContext(),
);

/** A coin that turns around itself, lies down, and leaves a trail of light where it is moved. */
export class SpinningCoin extends Container {
  private readonly face = new Sprite({ texture: pictureNow('iconGold') ?? undefined, anchor: 0.5 });
  private readonly trail = this.addChild(new Graphics({ context: trail, visible: false }));
  private readonly tilt = chance() * Math.PI;
  private turned = 0;
  private lying = 0;
  private flown = 0;

  constructor(readonly size: number) {
    super({ eventMode: 'none' });
    this.addChild(this.face);
    this.draw();
  }

  get turns(): number {
    return this.turned;
  }
  set turns(turns: number) {
    this.turned = turns;
    this.draw();
  }

  /** 1 for one that lies on the ground. */
  get flatness(): number {
    return this.lying;
  }
  set flatness(share: number) {
    this.lying = share;
    this.draw();
  }

  /** In an arc, and is gone then. The owner's tweens move it. */
  flyTo(purse: PointData, bend: PointData, owner: unknown, onArrive: () => void): void {
    const from = { x: this.x, y: this.y };
    const { ms, turns, size } = FLIGHT;
    const way = new Progress(this, (share) => {
      const { x, y } = getBezierPoint(share, from, bend, purse);
      this.moveTo(x, y);
    });
    tween(this, owner).to({ turns: this.turns + turns, flatness: 0, scale: size / this.size }, ms);
    tween(way, owner)
      .to({ share: 1 }, ms, Ease.sineIn)
      .call(() => {
        this.destroy({ children: true });
        onArrive();
      });
  }

  private moveTo(x: number, y: number): void {
    const { trail, size } = this;
    const [across, down] = [x - this.x, y - this.y];
    if (!across && !down) return;
    this.flown += Math.hypot(across, down);
    trail.visible = true;
    trail.rotation = Math.atan2(down, across);
    trail.scale.set(Math.min(TRAIL.length * size, TRAIL.share * this.flown), size);
    this.position.set(x, y);
  }

  private draw(): void {
    const { face, size, lying } = this;
    const width = Math.abs(Math.cos(2 * Math.PI * this.turned));
    face.setSize(size * Math.max(EDGE, width), size * (1 - LOW * lying));
    face.rotation = this.tilt * (1 - lying);
    face.tint = Math.round(255 * (SHADE + (1 - SHADE) * width)) * 0x010101;
  }
}
