/** Frame image of each quality. */
export const QualityBg = {
  LV1: 'frame101',
  LV2: 'frame102',
  LV3: 'frame103',
  LV4: 'frame104',
  LV5: 'frame105',
  LV6: 'frame106',
  LV7: 'frame107',
  LV8: 'frame108',
  LV9: 'frame109',
  LV10: 'frame110',
} as const;
/**
 * Union of the image names, not the keys: 'frame101' fits, 'LV1' does not.
 */
export type QualityBg = (typeof QualityBg)[keyof typeof QualityBg];
