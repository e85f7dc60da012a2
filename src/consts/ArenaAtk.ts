/** What a raid on a rival homeland does. */
export const ArenaAtk = {
  STEAL: 'steal',
  ROB: 'rob',
  DESTORY: 'destory', // sic
} as const;
export type ArenaAtk = (typeof ArenaAtk)[keyof typeof ArenaAtk];
