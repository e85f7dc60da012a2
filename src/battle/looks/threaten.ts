/*
 * Makes a standing figure play 'Fierce' once, with dust at its feet.
 */
import { showDust } from '#battle/effects/dust';
import type { SpineSprite } from '#model/SpineSprite';

/** Unless he strikes just now. */
export function threaten(figure: SpineSprite | null): void {
  // The dust needs the parent to lie in.
  if (!figure?.parent || figure.isStriking) return;
  figure.playOnce('Fierce');
  showDust(figure.parent, figure.x, figure.y, figure.scale.y);
}
