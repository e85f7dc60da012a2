import { type NumberLike, toNumber } from '#rules/toNumber';

/** The chance in percent without diamonds and with all of them, and how many there can be. */
export interface Odds {
  min?: NumberLike;
  max?: NumberLike;
  diamond?: NumberLike;
}

/** The step is rounded first, as the server does it. */
export function rateOf({ min, max, diamond }: Odds, diamonds: number): number {
  const [least, most] = [toNumber(min), toNumber(max)];
  if (!diamonds) return least;
  const step = (most - least) / toNumber(diamond);
  return Math.min(most, least + Math.ceil(diamonds * step));
}
