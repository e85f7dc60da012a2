/** Attributes of an adventurer that take points. */
export const AbilityType = {
  HP: 'hp',
  MP: 'mp',
  STRENGTH: 'strength',
  PHYSICAL: 'physical',
  INTELL: 'intell',
  SPIRIT: 'spirit',
  AGILITY: 'agility',
  FORTUNE: 'fortune',
} as const;
export type AbilityType = (typeof AbilityType)[keyof typeof AbilityType];
