import 'pixi.js/graphics';
import { Container, Graphics, GraphicsContext } from 'pixi.js';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import type { SpineSprite } from '#model/SpineSprite';

const BONES = ['eye1', 'eye2'];
/** Of a monster's file, for one of the light. */
const SIZE = 2.4;
const BREATH_MS = 900;

const place = { x: 0, y: 0 };

const light = new GraphicsContext()
  .circle(0, 0, 17)
  .fill({ color: 0xffa02c, alpha: 0.16 })
  .circle(0, 0, 11)
  .fill({ color: 0xffb43c, alpha: 0.3 })
  .ellipse(0, 0, 8, 6)
  .fill(0xffd46a)
  .ellipse(0, 0, 5, 3.6)
  .fill(0xfffff0);

/** Two lights where a monster has its eyes. */
export class LitEyes extends Container {
  /** How wide they are open: 1 as ever, more while they flare up. */
  blaze = 1;
  private readonly lights = BONES.map(() => this.addChild(new Graphics(light)));

  /** From beside the figure. */
  follow(figure: SpineSprite, now: number, strength: number): void {
    const skel = figure.ske?.skel;
    if (!skel) return;
    this.position.copyFrom(figure.position);
    this.scale.set(figure.scale.x * skel.scale.x, figure.scale.y * skel.scale.y);
    this.alpha = figure.alpha * strength * Math.min(1, this.blaze) * (0.85 + 0.15 * Math.sin(now / BREATH_MS));
    this.open(skel);
  }

  /** As a part of the figure, also when a blow bends it. */
  keepTo({ ske }: SpineSprite): void {
    if (!ske) return;
    const { skel } = ske;
    this.position.copyFrom(skel.position);
    this.scale.copyFrom(skel.scale);
    this.rotation = skel.rotation;
    this.open(skel);
  }

  /** With the lights: their shape would hold on to them for ever. */
  override destroy(): void {
    super.destroy({ children: true });
  }

  private open(skel: Skeleton): void {
    for (let i = 0; i < BONES.length; i++) {
      const eye = skel.bonePosition(BONES[i], place);
      this.lights[i].visible = eye !== null;
      if (eye) this.lights[i].position.set(eye.x, -eye.y);
      this.lights[i].scale.set(SIZE * this.blaze);
    }
  }
}
