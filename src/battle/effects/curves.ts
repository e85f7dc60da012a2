/*
 * Finds points on Bézier curves by weighting the given points; the weights add up to 1, so the
 * curve starts at the first point and ends at the last.
 */
import type { PointData } from 'pixi.js';

/** Quadratic: `t` runs from 0 to 1. */
export function getBezierPoint(t: number, p0: PointData, p1: PointData, p2: PointData): PointData {
  const left = 1 - t;
  // Halfway: 0.25, 0.5, 0.25.
  const [a, b, c] = [left * left, 2 * t * left, t * t];
  return { x: a * p0.x + b * p1.x + c * p2.x, y: a * p0.y + b * p1.y + c * p2.y };
}

export function getCubicBezierPoint(t: number, p0: PointData, p1: PointData, p2: PointData, p3: PointData): PointData {
  const left = 1 - t;
  const [a, b, c, d] = [left ** 3, 3 * t * left * left, 3 * t * t * left, t ** 3];
  return { x: a * p0.x + b * p1.x + c * p2.x + d * p3.x, y: a * p0.y + b * p1.y + c * p2.y + d * p3.y };
}
