/** The four jobs. Warrior suppresses archer, archer enchanter, enchanter wizard, wizard warrior. */
export const JoinerType = {
  ARCHER: 'archer',
  WARRIOR: 'warrior',
  ENCHANTER: 'enchanter',
  WIZARD: 'wizard',
} as const;
export type JoinerType = (typeof JoinerType)[keyof typeof JoinerType];
