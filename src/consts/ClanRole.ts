/** Identifiers, not a ranking. */
export const ClanRole = {
  LEADER: 1,
  MEMBER: 2,
  ELDER: 3,
} as const;
export type ClanRole = (typeof ClanRole)[keyof typeof ClanRole];
