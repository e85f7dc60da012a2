import { builds } from '#tools/pictures/figures/body';
import type { Look } from '#tools/pictures/figures/look';
import type { Point } from '#tools/pictures/figures/parts';

// An arm has two halves of the same length, bent at the elbow.

const HALF = 35;

export interface Arm {
  shoulder: Point;
  elbow: Point;
  hand: Point;
}

export const halfArm = ({ build }: Pick<Look, 'build'>): number => HALF * builds[build].trunk;

/** Bends an arm so that its hand comes as near to the point as it can. */
export function reach(shoulder: Point, to: Point, half: number, isFront: boolean): Arm {
  const [dx, dy] = [to[0] - shoulder[0], to[1] - shoulder[1]];
  const distance = Math.hypot(dx, dy) || 1;
  const length = Math.min(distance, half * 1.98);
  const [ux, uy] = [dx / distance, dy / distance];
  const bulge = Math.sqrt(half ** 2 - (length / 2) ** 2);
  const elbows = [1, -1].map(
    (side): Point => [
      shoulder[0] + (ux * length) / 2 - uy * bulge * side,
      shoulder[1] + (uy * length) / 2 + ux * bulge * side,
    ],
  );
  // Elbows point away from the body, rather down than up.
  const ease = ([x, y]: Point): number => (isFront ? x + y : -x + 0.8 * y);
  const [elbow] = elbows.sort((one, other) => ease(other) - ease(one));
  return { shoulder, elbow, hand: [shoulder[0] + ux * length, shoulder[1] + uy * length] };
}

/** Degrees from one point to the other, clockwise from the right. */
export const direction = ([x, y]: Point, [toX, toY]: Point): number => (Math.atan2(toY - y, toX - x) * 180) / Math.PI;
