import 'pixi.js/graphics';
import { Container, Graphics, GraphicsContext, Sprite } from 'pixi.js';
import { chance } from '#battle/effects/chance';
import { pictureNow } from '#ui/pictures';

/** Seen from the edge it still has some width. */
const EDGE = 0.14;
/** By how much it is lower when it lies. */
const LOW = 0.6;
/** From the side it is that dark. */
const SHADE = 0.62;
/** How long the trail is, in coins. */
const TRAIL = 1.8;

/** Points to the left of where it begins, one long and as high as a coin. */
const trail = new GraphicsContext()
  .poly([0, -0.42, -1, 0, 0, 0.42])
  .fill({ color: 0xffc84a, alpha: 0.2 })
  .poly([0, -0.24, -0.8, 0, 0, 0.24])
  .fill({ color: 0xfff0b0, alpha: 0.35 });

/** A coin that turns around itself, lies down, and leaves a trail of light where it is moved. */
export class SpinningCoin extends Container {
  private readonly face = new Sprite({ texture: pictureNow('iconGold') ?? undefined, anchor: 0.5 });
  private readonly trail = this.addChild(new Graphics({ context: trail, visible: false, blendMode: 'add' }));
  private readonly tilt = chance() * Math.PI;
  private turned = 0;
  private lying = 0;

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

  moveTo(x: number, y: number): void {
    const { trail, size } = this;
    if (x === this.x && y === this.y) return;
    trail.visible = true;
    trail.rotation = Math.atan2(y - this.y, x - this.x);
    trail.scale.set(TRAIL * size, size);
    this.position.set(x, y);
  }

  private draw(): void {
    const { face, size, lying } = this;
    const width = Math.abs(Math.cos(2 * Math.PI * this.turned));
    face.setSize(size * Math.max(EDGE, width), size * (1 - LOW * lying));
    face.rotation = this.tilt * (1 - lying);
    face.tint = [1, 1, 1].map((part) => part * (SHADE + (1 - SHADE) * width));
  }
}
