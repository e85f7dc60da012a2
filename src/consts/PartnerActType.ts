/** What the friend picker is opened for. */
export const PartnerActType = {
  ASSIGN: 'assign',
  RECOMMAND: 'recommand', // sic
} as const;
export type PartnerActType = (typeof PartnerActType)[keyof typeof PartnerActType];
