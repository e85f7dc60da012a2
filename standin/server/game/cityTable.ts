import { FacilityType } from '#consts/FacilityType';
import { TaxType } from '#consts/TaxType';
import { levels } from '#tools/tables/levels';

// What the facilities, the taxes and the levels of a city bring.

/** What a facility of the first level yields in an hour, or adds in percent to those who are stationed. */
const YIELDS = {
  [FacilityType.OFFICE]: 1,
  [FacilityType.MARKET]: 30,
  [FacilityType.HOUSE]: 300,
  [FacilityType.FARM]: 60,
  [FacilityType.TIMBER]: 45,
  [FacilityType.QUARRY]: 15,
  [FacilityType.ARROW]: 3,
  [FacilityType.BARRIER]: 3,
  abatis: 3,
};
/** These grow evenly, the others by half of the first level's yield more with every level. */
const EVEN: string[] = [FacilityType.OFFICE, FacilityType.ARROW, FacilityType.BARRIER, 'abatis'];

export type Facility = keyof typeof YIELDS;
export const facilityTypes = Object.keys(YIELDS) as Facility[];

export function isFacility(type: unknown): type is Facility {
  return facilityTypes.includes(type as Facility);
}

export function yieldAt(type: Facility, lv: number): number {
  return EVEN.includes(type) ? YIELDS[type] * lv : Math.round(YIELDS[type] * lv * (1 + 0.5 * (lv - 1)));
}

/** How each tax rate moves the people's support in an hour, and the share of the wealth that it leaves the city. */
export const taxRates: Record<TaxType, { support: number; kept: number }> = {
  [TaxType.LOW]: { support: 1, kept: 1 },
  [TaxType.MIDDLE]: { support: 0, kept: 0.5 },
  [TaxType.HIGH]: { support: -3, kept: 0 },
};

const bands = levels();

/** The prosperity with which a city of this level can rise; none for the last level. */
export function prosperityFor(lv: number): number {
  return bands[lv + 1]?.min ?? Number.POSITIVE_INFINITY;
}
