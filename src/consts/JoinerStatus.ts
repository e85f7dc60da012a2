/** State of a combatant. */
export const JoinerStatus = {
  NORMAL: 'normal',
  DEAD: 'dead',
  STATION: 'station', // stationed in a city
} as const;
export type JoinerStatus = (typeof JoinerStatus)[keyof typeof JoinerStatus];
