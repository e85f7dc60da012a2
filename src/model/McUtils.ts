/*
 * Starts the 'explode' clip in a parent through BaseMc without waiting for it, handing on place,
 * scale and callback unchanged.
 */
import type { Container } from 'pixi.js';
import { McType } from '#consts/McType';
import { BaseMc } from '#model/BaseMc';

export class McUtils {
  static explode(
    parent: Container,
    x: number,
    y: number,
    scaleX: number,
    scaleY: number,
    callback?: () => void,
    thisObj?: unknown,
  ): void {
    void BaseMc.playByTimes(McType.OTHER, 'explode', x, y, scaleX, scaleY, 1, parent, callback, thisObj);
  }
}
