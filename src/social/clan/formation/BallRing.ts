import { Container } from 'pixi.js';
import { FrameClip } from '#engine/clip/FrameClip';
import { loadClip } from '#engine/clip/loadClip';
import { ticker } from '#engine/Ticker';
import { EllipsePath } from '#social/clan/formation/EllipsePath';
import type { UINode } from '#ui/UINode';

const BALLS = ['blueBall', 'goldBall', 'greenBall', 'purpleBall', 'redBall'];
const TURN_MS = 6000;
/** After a standstill the ring goes on from where it was. */
const LONGEST_STEP_MS = 100;

interface Orbit {
  ball: FrameClip;
  /** Its place in the ring, as a share of a turn. */
  offset: number;
}

interface BallLook {
  scale: number;
  alpha?: number;
}

/** Coloured balls that circle on the ellipse inside a box, all at the same distance from one another. */
export class BallRing {
  private readonly layer = new Container({ eventMode: 'none', interactiveChildren: false });
  private readonly path = new EllipsePath();
  private orbits: Orbit[] = [];
  private count = 0;
  private progress = 0;
  private lastStep = 0;
  /** Balls that were asked for before the last clearing come too late. */
  private generation = 0;

  /** The ring lies directly below the clip. */
  constructor(
    private readonly box: UINode,
    clip: UINode,
    private readonly look: BallLook,
  ) {
    clip.parent!.addChildAt(this.layer, clip.parent!.getChildIndex(clip));
  }

  /** Builds the ring anew, unless it has so many balls. */
  show(count: number): void {
    if (count === this.count) return;
    this.clear();
    this.count = count;
    this.progress = Math.random();
    for (let i = 0; i < count; i++) void this.addBall(i / count);
  }

  clear(): void {
    this.generation++;
    this.count = 0;
    ticker.remove(this.step);
    for (const { ball } of this.orbits) ball.destroy();
    this.orbits = [];
  }

  /** One whose pictures are missing leaves its place empty. */
  private async addBall(offset: number): Promise<void> {
    const { generation, look } = this;
    const name = BALLS[Math.floor(Math.random() * BALLS.length)];
    const data = await loadClip(`resource/assets/mc/other/${name}/${name}`);
    if (!data || generation !== this.generation) return;
    const ball = this.layer.addChild(new FrameClip(data));
    ball.scale.set(look.scale);
    ball.alpha = look.alpha ?? 1;
    ball.play(0, undefined, Math.floor(Math.random() * data.frames.length));
    this.orbits.push({ ball, offset });
    if (this.orbits.length === 1) this.start();
    this.place();
  }

  private start(): void {
    this.lastStep = 0;
    ticker.add(this.step);
  }

  private readonly step = (now: number): void => {
    const passed = this.lastStep ? Math.min(LONGEST_STEP_MS, Math.max(0, now - this.lastStep)) : 0;
    this.lastStep = now;
    this.progress = (this.progress + passed / TURN_MS) % 1;
    this.place();
  };

  private place(): void {
    const { x, y, width, height } = this.box;
    for (const { ball, offset } of this.orbits) {
      const angle = this.path.angleAt(this.progress + offset, width, height);
      ball.position.set(x + ((1 + Math.cos(angle)) * width) / 2, y + ((1 + Math.sin(angle)) * height) / 2);
    }
  }
}
