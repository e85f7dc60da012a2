import { platform } from '#engine/platform';
import { SingtonClass } from '#framework/SingtonClass';

export class RandomUtils extends SingtonClass {
  /** A whole number from min to max, both included. */
  limitInteger(min: number, max: number): number {
    return min + Math.floor(platform.random() * (max - min + 1));
  }

  randomArray<T>(array: readonly T[]): T {
    return array[this.limitInteger(0, array.length - 1)];
  }
}
