/** The mode that a versus intro leads to. */
export const ArenaType = {
  BOSS: 'boss',
  ASSAULT: 'assault',
  ARENA: 'arena',
  CHALLENGE: 'challenge',
} as const;
export type ArenaType = (typeof ArenaType)[keyof typeof ArenaType];
