import { RandomUtils } from '#framework/RandomUtils';
import { SingtonClass } from '#framework/SingtonClass';

export class RawRandomUtils extends SingtonClass {
  /** A whole number from min to max, both included. */
  RandIntBetween(min: number, max: number): number {
    return RandomUtils.getSingtonInstance().limitInteger(min, max);
  }
}
