import type { PointData } from 'pixi.js';

const blend = (points: PointData[], shares: number[]): PointData => ({
  x: points.reduce((sum, { x }, i) => sum + x * shares[i], 0),
  y: points.reduce((sum, { y }, i) => sum + y * shares[i], 0),
});

/** Quadratic: `t` runs from 0 to 1. */
export function getBezierPoint(t: number, p0: PointData, p1: PointData, p2: PointData): PointData {
  const left = 1 - t;
  return blend([p0, p1, p2], [left * left, 2 * t * left, t * t]);
}

export function getCubicBezierPoint(t: number, p0: PointData, p1: PointData, p2: PointData, p3: PointData): PointData {
  const left = 1 - t;
  return blend([p0, p1, p2, p3], [left ** 3, 3 * t * left * left, 3 * t * t * left, t ** 3]);
}
