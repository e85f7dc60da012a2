import { SingtonClass } from '#framework/SingtonClass';

export class MathUtils extends SingtonClass {
  getDistance(x1: number, y1: number, x2: number, y2: number): number {
    return Math.hypot(x2 - x1, y2 - y1);
  }

  /** The direction from the first point to the second. */
  getRadian2(x1: number, y1: number, x2: number, y2: number): number {
    return Math.atan2(y2 - y1, x2 - x1);
  }

  /** Radians in degrees. */
  getAngle(radians: number): number {
    return (radians * 180) / Math.PI;
  }
}
