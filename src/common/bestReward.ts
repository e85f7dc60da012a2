import type { BonusItem } from '#model/BonusItem';
import { readWhole } from '#model/readRecord';

/** From 1 to 10. */
export const qualityOf = ({ quality }: BonusItem): number => readWhole(quality, 1, 10);

/** The index of the rarest one, of equals the last; -1 for none. */
export function bestReward(items: readonly BonusItem[]): number {
  const qualities = items.map(qualityOf);
  return qualities.lastIndexOf(Math.max(...qualities));
}
