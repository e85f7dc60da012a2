/** Card image of each quality. */
export const QualityCardBg = {
  LV1: 'partnerCard101',
  LV2: 'partnerCard102',
  LV3: 'partnerCard103',
  LV4: 'partnerCard104',
  LV5: 'partnerCard105',
  LV6: 'partnerCard106',
  LV7: 'partnerCard107',
  LV8: 'partnerCard108',
  LV9: 'partnerCard109',
  LV10: 'partnerCard110',
} as const;
/**
 * Built from the values, which `as const` keeps literal; without it this would widen to string and
 * accept 'partnerCard111'.
 */
export type QualityCardBg = (typeof QualityCardBg)[keyof typeof QualityCardBg];
