import type { PointData } from 'pixi.js';
import type { SpineSprite } from '#model/SpineSprite';

const ABOVE = 40;

/** As it shows; 0 until the figure is loaded. */
export function heightOf({ ske }: SpineSprite): number {
  return ske ? ske.h * Math.abs(ske.skel.scale.y) : 0;
}

/** Points of a figure, seen from its feet. */
export const figurePoints = {
  head: (figure: SpineSprite): PointData => ({ x: 0, y: -heightOf(figure) - ABOVE }),
  chest: (figure: SpineSprite): PointData => ({ x: 0, y: -heightOf(figure) / 2 - ABOVE }),
  middle: (figure: SpineSprite): PointData => ({ x: 0, y: -heightOf(figure) / 2 }),
};
export type FigurePoint = keyof typeof figurePoints;
