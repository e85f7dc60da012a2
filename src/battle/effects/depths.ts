/** Which of a field's effects lie before which. What is pinned lies above all. */
export const depths = {
  /** Dust hangs behind all who fight; what flies off them comes down before them. */
  dust: -1,
  scraps: 900_000,
  bolts: 940_000,
  bursts: 945_000,
  /** What passes close before the player's eyes. */
  nearby: 950_000,
};
