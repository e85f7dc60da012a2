/** Source of an attack. */
export const AckType = {
  SKILL: 2,
} as const;
export type AckType = (typeof AckType)[keyof typeof AckType];
