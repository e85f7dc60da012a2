import type { Container } from 'pixi.js';
import { SingtonClass } from '#framework/SingtonClass';

/** Moves the point that x and y name to a share of the object's size. */
export class AnchorUtils extends SingtonClass {
  setAnchor(object: Container, share: number): void {
    this.setAnchorX(object, share);
    this.setAnchorY(object, share);
  }

  setAnchorX(object: Container, share: number): void {
    object.pivot.x = (object.width / object.scale.x) * share;
  }

  setAnchorY(object: Container, share: number): void {
    object.pivot.y = (object.height / object.scale.y) * share;
  }
}
