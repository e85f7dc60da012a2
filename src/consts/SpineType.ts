/** Folders of the skeleton animations. */
export const SpineType = {
  MONSTER: 'monster',
  CHAR: 'char',
  OTHER: 'other',
} as const;
export type SpineType = (typeof SpineType)[keyof typeof SpineType];
