/** Colour of the number that floats over a hit combatant. */
export const ValColor = {
  YELLOW: 'yellow',
  RED: 'red',
  GREEN: 'green',
  BLUE: 'blue',
} as const;
export type ValColor = (typeof ValColor)[keyof typeof ValColor];
