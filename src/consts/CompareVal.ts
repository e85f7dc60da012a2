/** The worn piece of equipment compared with the drawn one. */
export const CompareVal = {
  LARGE: 1,
  SMALL: 2,
  EQUAL: 3,
} as const;
export type CompareVal = (typeof CompareVal)[keyof typeof CompareVal];
