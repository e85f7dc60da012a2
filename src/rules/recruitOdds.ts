import { type NumberLike, toNumber } from '#rules/toNumber';

/** The chance in percent without diamonds and with all of them, and how many there can be. */
export interface Odds {
  min?: NumberLike;
  max?: NumberLike;
  diamond?: NumberLike;
}

/** In recruitment the step is rounded first, as the server does it. */
export function rateOf(odds: Odds, diamonds: number): number {
  return raise(odds, diamonds * (rangeOf(odds) / toNumber(odds.diamond)));
}

/** On the map only the whole gain is rounded. */
export function mapRateOf(odds: Odds, diamonds: number): number {
  return raise(odds, (diamonds * rangeOf(odds)) / toNumber(odds.diamond));
}

const rangeOf = ({ min, max }: Odds) => toNumber(max) - toNumber(min);

function raise({ min, max }: Odds, gain: number): number {
  return Math.min(toNumber(max), toNumber(min) + Math.ceil(gain || 0));
}
