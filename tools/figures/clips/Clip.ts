/** A short film, drawn anew for each share of its time from 0 to 1. Its origin is where the game puts it. */
export interface Clip {
  draw: (share: number) => string;
  /** How many drawings it has. */
  drawings: number;
}
