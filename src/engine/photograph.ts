import { Rectangle, type Texture, type WebGLRenderer } from 'pixi.js';
import { stage } from '#engine/Stage';

/** None where nothing is drawn. */
let camera: WebGLRenderer | undefined;

/** Whoever draws the stage lends the means. */
export function photographWith(renderer: WebGLRenderer): void {
  camera = renderer;
}

/** The whole stage as it is now, if it is drawn at all. Whoever asks for the picture destroys it. */
export function photograph(): Texture | null {
  if (!camera || camera.context.isLost) return null;
  const frame = new Rectangle(0, 0, stage.width, stage.height);
  return camera.textureGenerator.generateTexture({ target: stage, frame });
}
