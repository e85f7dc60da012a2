import { type FigurePoint, figurePoints } from '#battle/effects/figurePoints';
import { pinToBottom, pinToTop } from '#battle/effects/pins';
import { EntityType } from '#consts/EntityType';
import { McType } from '#consts/McType';
import { LangResService } from '#framework/LangResService';
import { BaseMc } from '#model/BaseMc';
import { McObject } from '#model/McObject';
import type { SpineSprite } from '#model/SpineSprite';

const LONGEST_DEBUFF_MS = 60_000;

/** How often each timed debuff of a figure was shown or hidden: a clip that loads meanwhile comes too late. */
const changes = new WeakMap<SpineSprite, Map<string, number>>();

/** Shows what a combatant suffers or enjoys, unless it shows already. */
export async function playStatus(figure: SpineSprite, key: string, at: FigurePoint, ms: number): Promise<void> {
  const { x, y } = figurePoints[at](figure);
  const scale = scaleOf(key);
  await BaseMc.playByDuration(McType.OTHER, key, x, y, scale, scale, 0, ms, figure);
  const clip = figure.getChildByLabel(key);
  // The figure may have gone, or died, while the clip was loading.
  if (!figure.ske || figure.isDead) McObject.remove(figure, key);
  else if (clip && at === 'head') pinToTop(figure, clip);
  else if (clip) pinToBottom(figure, clip);
}

export async function playDebuff(figure: SpineSprite, id: string, ms: number): Promise<void> {
  const change = countChange(figure, id);
  await playStatus(figure, id, 'middle', Math.max(1, Math.min(LONGEST_DEBUFF_MS, Math.floor(Number(ms) || 0))));
  if (changes.get(figure)?.get(id) !== change) McObject.remove(figure, id);
}

export function hideDebuff(figure: SpineSprite, id: string): void {
  countChange(figure, id);
  McObject.remove(figure, id);
}

function countChange(figure: SpineSprite, id: string): number {
  const counts = changes.get(figure) ?? new Map<string, number>();
  changes.set(figure, counts);
  const count = (counts.get(id) ?? 0) + 1;
  counts.set(id, count);
  return count;
}

function scaleOf(key: string): number {
  const scale = Number(LangResService.getGameObj<{ scale?: unknown }>(EntityType.BUFF, key)?.scale);
  return scale > 0 && Number.isFinite(scale) ? scale : 1;
}
