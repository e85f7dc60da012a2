/*
 * Puts up to three of the player's partners on the terraces and lets them walk to and fro without
 * end. show pairs the partners with the terraces in the order of `starts`, and send gives each
 * figure one looping tween. The figures are kept so that clear can stop and return them.
 */
import type { Container } from 'pixi.js';
import { SpineType } from '#consts/SpineType';
import { stopTweens, tween } from '#engine/tween';
import type { CharRecord } from '#model/CharRecord';
import { SpineSprite } from '#model/SpineSprite';

const SCALE = 0.14;
/**
 * The way of 96 units takes 96 * 50 = 4800 ms in one direction.
 */
const MS_PER_UNIT = 50;
const REST_MS = 2500;
/** The way on each terrace, in its picture. */
const WAY = { x: 214, length: 96 };
const starts = { terrace1: 448, terrace2: 74, terrace3: 74 } as const;

/** The player's partners, who walk up and down the way between the buildings. */
export class Strollers {
  private readonly figures: SpineSprite[] = [];

  constructor(private readonly terraces: Record<keyof typeof starts, Container>) {}

  show(team: Pick<CharRecord, 'itemId'>[]): void {
    // Lets show be called again without doubling the figures.
    this.clear();
    for (const [index, name] of (Object.keys(starts) as (keyof typeof starts)[]).entries()) {
      // A team of two leaves the last terrace empty; partners after the third don't appear.
      const partner = team[index];
      if (partner) this.send(String(partner.itemId), this.terraces[name], starts[name]);
    }
  }

  clear(): void {
    // `splice(0)` empties the list while handing out its figures, so a second clear finds nothing
    // to reclaim twice.
    for (const figure of this.figures.splice(0)) {
      // The tween loops for ever and must end before the figure is given back.
      stopTweens(figure);
      figure.reclaim();
    }
  }

  private send(id: string, terrace: Container, from: number): void {
    const figure = new SpineSprite(SpineType.CHAR, id, 0, 0, SCALE, SCALE);
    figure.position.set(WAY.x, from);
    this.figures.push(terrace.addChild(figure));
    const walk = (towards: number): void => {
      // The sign of the scale turns the figure round: 1 on the way out, -1 on the way back.
      figure.scale.x = towards;
      void figure.playAction('Walk');
    };
    const rest = (): void => void figure.playAction('idle');
    walk(1);
    // One round is 4800 + 2500 + 4800 + 2500 = 14600 ms. On terrace1 the figure goes from y 448 to
    // 544 and back, and it turns round before the loop starts again.
    tween(figure)
      .to({ y: from + WAY.length }, WAY.length * MS_PER_UNIT)
      .call(rest)
      .wait(REST_MS)
      .call(() => walk(-1))
      .to({ y: from }, WAY.length * MS_PER_UNIT)
      .call(rest)
      .wait(REST_MS)
      .call(() => walk(1))
      .loop();
  }
}
