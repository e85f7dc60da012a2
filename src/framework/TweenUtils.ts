import { pauseTweens, resumeTweens } from '#engine/tween';
import { SingtonClass } from '#framework/SingtonClass';

/** Holds every tween of the game at once. */
export class TweenUtils extends SingtonClass {
  pause(): void {
    pauseTweens();
  }

  resume(): void {
    resumeTweens();
  }
}
