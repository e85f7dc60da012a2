import { figurePoints } from '#battle/effects/figurePoints';
import { BuffType } from '#consts/BuffType';
import { McType } from '#consts/McType';
import { BaseMc } from '#model/BaseMc';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';

type Figure = SpineSprite | null | undefined;

/** Of these one takes the place of another. */
const STATUSES = [BuffType.EXHAUSTED, BuffType.DIZZINESS, BuffType.POISON, BuffType.WEAK];

/** The session shows it, whose script comes before all else that fights show. */
export function showLvUp(figure: Figure): void {
  if (!figure?.ske) return;
  hideStatuses(figure);
  const { x, y } = figurePoints.chest(figure);
  void BaseMc.playByTimes(McType.OTHER, 'lvUp', x, y, 1, 1, 1, figure);
}

/** Healing, a rise in level and timed debuffs stay. */
export function hideStatuses(figure: Figure): void {
  if (figure) for (const status of STATUSES) McObject.remove(figure, status);
}
