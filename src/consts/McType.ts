/** Folders of the frame animations. */
export const McType = {
  ARCHER: 'archer',
  WARRIOR: 'warrior',
  ENCHANTER: 'enchanter',
  WIZARD: 'wizard',
  OTHER: 'other', // buffs and hits
  SKILL: 'skill',
  DEFAULT: 'default', // attacks without a clip of their own
  LOTTERY: 'lottery', // the lottery button
  THUNDER: 'thunder', // tribulation lightning
} as const;
export type McType = (typeof McType)[keyof typeof McType];
