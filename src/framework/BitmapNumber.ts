import type { Container } from 'pixi.js';
import { SingtonClass } from '#framework/SingtonClass';

/** Numbers drawn with a picture for each digit. */
export class BitmapNumber extends SingtonClass {
  /** Takes the number off its parent for good. */
  desstroyNumPic(number: Container): void {
    number.destroy({ children: true });
  }
}
