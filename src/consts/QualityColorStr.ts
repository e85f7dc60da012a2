/** Colour of each quality, for rich text. */
export const QualityColorStr = {
  LV1: '#E3E4E5',
  LV2: '#8BF0AD',
  LV3: '#51E0E0',
  LV4: '#80AAFF',
  LV5: '#DD99FF',
  LV6: '#FF80AA',
  LV7: '#FF7575',
  LV8: '#FFB870',
  LV9: '#EBD775',
  LV10: '#FF94ED',
} as const;
export type QualityColorStr = (typeof QualityColorStr)[keyof typeof QualityColorStr];
