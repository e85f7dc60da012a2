import 'pixi.js/graphics';
import { Container, Graphics, type PointData, Sprite, Texture } from 'pixi.js';
import { Silhouette } from '#common/Silhouette';
import type { SpineType } from '#consts/SpineType';
import { rehearse } from '#engine/rehearse';
import { Ease, stopTweens, tween } from '#engine/tween';
import { isInOutline } from '#model/isInOutline';
import { SpineSprite } from '#model/SpineSprite';

/** Where companions stand, from the middle of the screen: each where neither a leader nor a word covers him. */
const POSTS = {
  left: [
    { x: 62, y: 318, size: 1.85 },
    { x: -172, y: -8, size: 1.7 },
    { x: -246, y: -138, size: 1.6 },
  ],
  right: [
    { x: -42, y: -84, size: 1.7 },
    { x: 176, y: 286, size: 1.7 },
    { x: 212, y: 156, size: 1.45 },
  ],
};
const COLOURS = {
  left: { body: 0x08424a, rim: 0xb4ffee },
  right: { body: 0x640f16, rim: 0xffd0a4 },
};
/** One after the other steps in from the side of the screen, while the leaders draw back for their blow. */
const [WAIT_MS, APART_MS, STEP_MS] = [300, 90, 240];
const WAY = 420;
/** They end at the inner side of the line between both halves, whatever they hold. */
const EDGE = { angle: Math.PI / 3, half: 11, reach: 1200 };

/** The companions of a leader, in the colour of their side. Whoever isn't loaded in time stays away. */
export class Retinue extends Container {
  private figures: SpineSprite[] = [];
  private readonly ground: Graphics;
  private readonly silhouette: Silhouette;

  constructor(private readonly side: keyof typeof POSTS) {
    super();
    const { angle, half, reach } = EDGE;
    const top = side === 'left' ? half : -half - reach;
    this.ground = this.addChild(new Graphics().rect(-reach, top, 2 * reach, reach).fill(0xffffff));
    this.ground.rotation = angle;
    this.mask = this.ground;
    this.visible = false;
    const { body, rim } = COLOURS[side];
    this.silhouette = new Silhouette(body, rim);
    void rehearse(() => Object.assign(new Sprite(Texture.WHITE), { filters: [this.silhouette] }));
  }

  /** Around the middle of the screen, on which all are larger by that factor. */
  gather(middle: PointData, room: number, type: SpineType, ids: string[], scaleX: number, scaleY: number): void {
    this.dismiss();
    this.visible = ids.length > 0;
    this.ground.position.copyFrom(middle);
    const away = this.side === 'left' ? -WAY : WAY;
    for (const [i, { x, y, size }] of POSTS[this.side].slice(0, ids.length).entries()) {
      const figure = new SpineSprite(type, ids[i], 0, 0, scaleX, scaleY);
      const end = middle.x + room * x;
      figure.position.set(end + away, middle.y + room * y);
      figure.scale.set(room * size);
      figure.visible = false;
      this.figures.push(this.addChildAt(figure, 0));
      void this.dress(figure);
      tween(figure)
        .wait(WAIT_MS + i * APART_MS)
        .to({ x: end }, STEP_MS, Ease.circOut);
    }
  }

  /** They may stand ready for the fight itself. */
  dismiss(): void {
    for (const figure of this.figures) {
      stopTweens(figure);
      figure.filters = [];
      figure.reclaim();
    }
    this.figures = [];
    this.visible = false;
  }

  private async dress(figure: SpineSprite): Promise<void> {
    if (!(await figure.createSpine())) return;
    figure.ske!.skel.shows = isInOutline;
    figure.filters = [this.silhouette];
    figure.visible = true;
    void figure.playAction('idle');
  }
}
