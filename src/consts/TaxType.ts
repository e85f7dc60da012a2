/** Tax rate of a city. */
export const TaxType = {
  HIGH: 1,
  MIDDLE: 2,
  LOW: 3,
} as const;
export type TaxType = (typeof TaxType)[keyof typeof TaxType];
