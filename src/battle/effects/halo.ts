import 'pixi.js/graphics';
import { GraphicsContext } from 'pixi.js';

/** So many that nobody sees them. */
const RINGS = 44;
/** Of the radius: the innermost one. */
const CORE = 0.1;

/** Light or mist around a point, thicker towards the middle: each ring adds so much. */
export function halo(color: number, radius: number, alpha: number): GraphicsContext {
  const light = new GraphicsContext();
  for (let i = 0; i < RINGS; i++) light.circle(0, 0, radius * (1 - (i * (1 - CORE)) / RINGS)).fill({ color, alpha });
  return light;
}
