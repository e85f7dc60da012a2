import type { UINode } from '#ui/UINode';
import { touch } from './touch';

/** Touches the middle of the object. Whatever stands above it there gets the tap, as on a screen. */
export function tap(object: UINode): void {
  const { x, y, width, height } = object.stageBox();
  tapAt(x + width / 2, y + height / 2);
}

export function tapAt(x: number, y: number): void {
  touch('pointerdown', x, y);
  touch('pointerup', x, y);
}
