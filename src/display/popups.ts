import type { Container } from 'pixi.js';
import { GlowFilter } from 'pixi-filters/glow';
import type { UINode } from '#ui/UINode';

export { popWin } from '#framework/popWin';

/** Gives the title of a result window its glow. */
export function titleEffe(title: Container): void {
  const distance = 24;
  title.filters = [new GlowFilter({ color: 0xd67a3c, alpha: 0.6, distance, outerStrength: 3, quality: 2 / distance })];
}

/** The object's scale on the stage. */
export function getGlobalScale(object: Container): { x: number; y: number } {
  const scale = { x: 1, y: 1 };
  for (let one: Container | null = object; one; one = one.parent) {
    scale.x *= one.scale.x;
    scale.y *= one.scale.y;
  }
  return scale;
}

/** The object's size in pixels of the device. */
export function getRealSize(object: UINode): { width: number; height: number } {
  const { x, y } = getGlobalScale(object);
  const ratio = globalThis.devicePixelRatio || 1;
  return { width: object.width * x * ratio, height: object.height * y * ratio };
}
