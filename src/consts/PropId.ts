/** Item ids of the resources in rewards and costs. */
export const PropId = {
  GOLD: '701001',
  DIAMOND: '702001',
  SPEEDUP: '703001',
  LOTTERY: '703002', // draws of the equipment lottery
  CREW: '703003', // workers
  TRUMPET: '703004', // chat trumpets
  WOOD: '703005',
  FOOD: '703006',
  MITHRIL: '703007',
  SHIELD: '703009',
  WEALTH: '703010',

  // Shop packs
  WOOD_1000: '703012',
  FOOD_1000: '703013',
  MITHRIL_1000: '703014',
} as const;
export type PropId = (typeof PropId)[keyof typeof PropId];
