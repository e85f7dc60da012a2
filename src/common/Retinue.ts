import 'pixi.js/graphics';
import { Container, Graphics, type PointData } from 'pixi.js';
import type { SpineType } from '#consts/SpineType';
import { Ease, stopTweens, tween } from '#engine/tween';
import { isInOutline } from '#model/isInOutline';
import { SpineSprite } from '#model/SpineSprite';

/** Where companions stand, as seen from their leader: in his own measure, and how large they are beside him. */
const POSTS = {
  left: [
    { x: 42, y: -14, size: 0.74 },
    { x: 12, y: -74, size: 0.66 },
    { x: -30, y: -66, size: 0.66 },
  ],
  right: [
    { x: -44, y: -30, size: 0.7 },
    { x: 36, y: 72, size: 0.74 },
    { x: 44, y: -14, size: 0.66 },
  ],
};
const COLORS = { left: 0x03191e, right: 0x260609 };
/** One after the other steps in from the side of the screen, while the leaders draw back for their blow. */
const [WAIT_MS, APART_MS, STEP_MS] = [360, 110, 240];
const WAY = 170;
/** They end at the inner side of the line between both halves, whatever they hold. */
const EDGE = { angle: Math.PI / 3, half: 11, reach: 1200 };

/** The companions of a leader, as dark shapes behind him. Whoever isn't loaded in time stays away. */
export class Retinue extends Container {
  private figures: SpineSprite[] = [];
  private readonly ground: Graphics;

  constructor(private readonly side: keyof typeof POSTS) {
    super();
    const { angle, half, reach } = EDGE;
    const top = side === 'left' ? half : -half - reach;
    this.ground = this.addChild(new Graphics().rect(-reach, top, 2 * reach, reach).fill(0xffffff));
    this.ground.rotation = angle;
    this.mask = this.ground;
    this.visible = false;
  }

  /** The leader stands on the same half, which has this middle. */
  gather(leader: SpineSprite, middle: PointData, type: SpineType, ids: string[], scaleX: number, scaleY: number): void {
    this.dismiss();
    this.visible = ids.length > 0;
    this.ground.position.copyFrom(middle);
    const unit = leader.scale.x;
    const away = this.side === 'left' ? -WAY : WAY;
    for (const [i, { x, y, size }] of POSTS[this.side].slice(0, ids.length).entries()) {
      const figure = new SpineSprite(type, ids[i], 0, 0, scaleX, scaleY);
      figure.position.set(leader.x + (x + away) * unit, leader.y + y * unit);
      figure.scale.set(size * unit);
      figure.visible = false;
      this.figures.push(this.addChildAt(figure, 0));
      void this.darken(figure);
      tween(figure)
        .wait(WAIT_MS + i * APART_MS)
        .to({ x: leader.x + x * unit }, STEP_MS, Ease.circOut);
    }
  }

  /** They may stand ready for the fight itself. */
  dismiss(): void {
    for (const figure of this.figures) {
      stopTweens(figure);
      figure.reclaim();
    }
    this.figures = [];
    this.visible = false;
  }

  private async darken(figure: SpineSprite): Promise<void> {
    if (!(await figure.createSpine())) return;
    const { skel } = figure.ske!;
    skel.tint = COLORS[this.side];
    skel.shows = isInOutline;
    figure.visible = true;
    void figure.playAction('idle');
  }
}
