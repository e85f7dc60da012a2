import { type Container, RenderTexture, type WebGLRenderer } from 'pixi.js';
import { chores } from '#engine/chores';

const SIDE = 64;

/** None where nothing is drawn. */
let draw: ((object: Container) => void) | undefined;

/** Whoever draws the stage lends the means. */
export function rehearseWith(renderer: WebGLRenderer): void {
  const target = RenderTexture.create({ width: SIDE, height: SIDE });
  draw = (container) => {
    if (!renderer.context.isLost) renderer.render({ container, target });
  };
}

export const canRehearse = (): boolean => draw !== undefined;

/**
 * Makes and draws an object once where nobody sees it, and throws it away: the graphics chip takes its pictures and learns
 * its filters before they are needed in the midst of something.
 */
export async function rehearse(make: () => Container): Promise<void> {
  if (!canRehearse()) return;
  const object = await chores.addFirst(make);
  await chores.addFirst(() => draw!(object));
  object.destroy({ children: true });
}
