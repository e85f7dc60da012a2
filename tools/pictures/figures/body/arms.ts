import { builds } from '#tools/pictures/figures/body/builds';
import type { Look } from '#tools/pictures/figures/look';
import type { Point } from '#tools/pictures/figures/parts';

// An arm has two halves of the same length, bent at the elbow.

const DEGREES = 180 / Math.PI;
/** Of the middle build. */
export const HALF = 35;

export interface Arm {
  shoulder: Point;
  elbow: Point;
  hand: Point;
}

export const halfArm = ({ build }: Pick<Look, 'build'>): number => HALF * builds[build].trunk;

/** Bends an arm so that its hand comes as near to the point as it can. */
export function reach(shoulder: Point, to: Point, half: number, isFront: boolean): Arm {
  const [x, y] = shoulder;
  const length = Math.min(Math.hypot(to[0] - x, to[1] - y), half * 1.98) || 1;
  const angle = direction(shoulder, to);
  const [ux, uy] = [Math.cos(angle / DEGREES), Math.sin(angle / DEGREES)];
  // Elbows point down and away from the body. They change sides where an arm is mostly straight.
  const isTurned = isFront ? angle > 100 : angle > -160 && angle < -39;
  const bulge = Math.sqrt(half ** 2 - (length / 2) ** 2) * (isTurned ? -1 : 1);
  const elbow: Point = [x + (ux * length) / 2 - uy * bulge, y + (uy * length) / 2 + ux * bulge];
  return { shoulder, elbow, hand: [x + ux * length, y + uy * length] };
}

/** Degrees from one point to the other, clockwise from the right. */
export const direction = ([x, y]: Point, [toX, toY]: Point): number => Math.atan2(toY - y, toX - x) * DEGREES;
