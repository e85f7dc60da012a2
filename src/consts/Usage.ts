/** What a stone strengthens. */
export const Usage = {
  ABILITY: 'ability',
  SKILL: 'skill',
} as const;
export type Usage = (typeof Usage)[keyof typeof Usage];
