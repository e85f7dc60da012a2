/** Keeps what scrolls within its owner's box. */
export interface Edge {
  /** Costs drawing time while it hides. Touches beyond the box are kept away too. */
  hideBeyond(hide: boolean): void;
}
