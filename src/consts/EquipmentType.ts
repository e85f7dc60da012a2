/** The first four characters of an equipment item id name its slot. */
export const EquipmentType = {
  WEAPON: '1001',
  ACCESSORY: '1009',
  HAT: '1002',
  ARMOR: '1003',
  BELT: '1004',
  WRISTBAND: '1005',
  SHOE: '1006',
  NECKLACE: '1007',
  RING: '1008',
} as const;
export type EquipmentType = (typeof EquipmentType)[keyof typeof EquipmentType];
