/** Colour of each quality, for tints. */
export const QualityColor = {
  LV1: 0xe3e4e5,
  LV2: 0x8bf0ad,
  LV3: 0x51e0e0,
  LV4: 0x80aaff,
  LV5: 0xdd99ff,
  LV6: 0xff80aa,
  LV7: 0xff7575,
  LV8: 0xffb870,
  LV9: 0xebd775,
  LV10: 0xff94ed,
} as const;
export type QualityColor = (typeof QualityColor)[keyof typeof QualityColor];
