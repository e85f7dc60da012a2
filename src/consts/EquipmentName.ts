/** Equipment slots: the keys of a character's equipment. */
export const EquipmentName = {
  ACCESSORY: 'accessory',
  ARMOR: 'armor',
  BELT: 'belt',
  HAT: 'hat',
  NECKLACE: 'necklace',
  RING: 'ring',
  SHOE: 'shoe',
  WEAPON: 'weapon',
  WRISTBAND: 'wristband',
} as const;
export type EquipmentName = (typeof EquipmentName)[keyof typeof EquipmentName];
