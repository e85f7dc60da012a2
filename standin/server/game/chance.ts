/** Whether what happens with this probability happens now. */
export function chance(probability: number): boolean {
  return Math.random() < probability;
}

/** A whole number between these two, both among them. */
export function whole(least: number, most: number): number {
  return least + Math.floor(Math.random() * (most - least + 1));
}

export function pick<Value>(values: readonly Value[]): Value {
  return values[whole(0, values.length - 1)];
}

/** Some different ones of these. */
export function pickSome<Value>(values: readonly Value[], count: number): Value[] {
  const rest = [...values];
  return Array.from({ length: Math.min(count, rest.length) }, () => rest.splice(whole(0, rest.length - 1), 1)[0]);
}

/** A factor around 1. */
export function spread(width: number): number {
  return 1 + width * (2 * Math.random() - 1);
}

/** The index that a draw hits when each has this share. */
export function draw(shares: readonly number[]): number {
  let rest = Math.random() * shares.reduce((sum, share) => sum + share, 0);
  const index = shares.findIndex((share) => (rest -= share) < 0);
  return Math.max(0, index);
}

/** A level of the draws: each quality's share of the numbers 1 to `total`. */
export interface Odds {
  total: number;
  val: [low: number, high: number][];
}

/** The probability of each quality. */
export const sharesOf = ({ total, val }: Odds): number[] =>
  val.map(([low, high]) => (high ? (high - low + 1) / total : 0));
