/** Standing between factions. */
export const Relationship = {
  ALLY: 'ally',
  FRIENDLY: 'friendly',
  NEUTRAL: 'neutral',
  STRAINED: 'strained',
  BAD: 'bad',
  ENEMY: 'enemy',
} as const;
/**
 * Follows the object: a standing added there joins this union by itself.
 */
export type Relationship = (typeof Relationship)[keyof typeof Relationship];
