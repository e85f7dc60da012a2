import type { PointData } from 'pixi.js';
import type { Skeleton } from '#engine/skeleton/Skeleton';
import type { SpineSprite } from '#model/SpineSprite';

const ABOVE = 40;
/** Where a blow leaves a figure: the first of these bones that it has. */
const WEAPONS = ['flare', 'arrow', 'lantern2', 'head', 'all'];

/** As it shows; 0 until the figure is loaded. */
export function heightOf({ ske }: SpineSprite): number {
  return ske ? ske.h * Math.abs(ske.skel.scale.y) : 0;
}

/** Half its breadth on the field; 0 until the figure is loaded. */
export function halfOf({ ske, scale }: SpineSprite): number {
  return ske ? (ske.w / 2) * Math.abs(ske.skel.scale.x) * scale.y : 0;
}

/** Where a point of the figure's skeleton, whose bones count upwards, is on the field. */
export function boneOnField({ x, y, scale, ske }: SpineSprite, bone: PointData | null | undefined): PointData {
  if (!ske || !bone) return { x, y };
  const { skel } = ske;
  return { x: x + (skel.x + bone.x * skel.scale.x) * scale.x, y: y + (skel.y - bone.y * skel.scale.y) * scale.y };
}

/** In the skeleton's own directions. */
export function weaponOf(skel: Skeleton): PointData {
  return WEAPONS.map((name) => skel.bonePosition(name)).find(Boolean) ?? { x: 0, y: 0 };
}

export const weaponOnField = (figure: SpineSprite): PointData =>
  boneOnField(figure, figure.ske && weaponOf(figure.ske.skel));

/** Points of a figure, seen from its feet. */
export const figurePoints = {
  head: (figure: SpineSprite): PointData => ({ x: 0, y: -0.92 * heightOf(figure) }),
  chest: (figure: SpineSprite): PointData => ({ x: 0, y: -heightOf(figure) / 2 - ABOVE }),
  middle: (figure: SpineSprite): PointData => ({ x: 0, y: -heightOf(figure) / 2 }),
};
export type FigurePoint = keyof typeof figurePoints;
