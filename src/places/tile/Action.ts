/** What an entity does. The values begin the labels of its animation. */
export const Action = {
  Prepare: 'prepare',
  Attack: 'attack',
  Attacked: 'attacked',
  Die: 'die',
  Move: 'move',
  Stand: 'stand',
} as const;
export type Action = (typeof Action)[keyof typeof Action];
