/** Buildings of the homeland. */
export const BuildingType = {
  FOODFACTORY: 'foodFactory',
  TIMBER: 'timber',
  STEEL: 'steel',
  HOUSE: 'house',
  TOWER: 'tower',
  CAMP: 'camp',
  TOWNHALL: 'townhall',
  ACADEMY: 'academy',
  BANK: 'bank',
  HOSPITAL: 'hospital',
  ARENA: 'arena',
  SLOT: 'slot', // the prayer building
} as const;
/**
 * Covers the values, which are case-sensitive: 'foodFactory' belongs to it, while 'FOODFACTORY'
 * and 'foodfactory' do not.
 */
export type BuildingType = (typeof BuildingType)[keyof typeof BuildingType];
