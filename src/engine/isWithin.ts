import type { Container } from 'pixi.js';

/** Whether the object is the container, or lies anywhere in it. */
export function isWithin(object: Container | null, container: unknown): boolean {
  for (let one = object; one; one = one.parent) if (one === container) return true;
  return false;
}
