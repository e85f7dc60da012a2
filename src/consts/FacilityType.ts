/** Facilities of a city. */
export const FacilityType = {
  OFFICE: 'office',
  MARKET: 'market',
  ARROW: 'arrow',
  FARM: 'farm',
  BARRIER: 'barrier',
  HOUSE: 'house',
  TIMBER: 'timber',
  QUARRY: 'quarry',
} as const;
/**
 * 'house' and 'timber' also occur in BuildingType, so the string alone does not tell which.
 */
export type FacilityType = (typeof FacilityType)[keyof typeof FacilityType];
