/**
 * Gender as stored strings; the type admits just these three values.
 */
export const Gender = {
  FEMALE: 'female',
  MALE: 'male',
  UNKNOWN: 'unknow', // sic
} as const;
export type Gender = (typeof Gender)[keyof typeof Gender];
