import { type Id, readList, readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';

// What cities, the map's popups and their windows read of an own city.

export interface Facility {
  type: string;
  lv: number;
  /** An hourly yield or a percentage. */
  val: number;
}

/** A partner who defends the city. */
export interface Stationed {
  id: string;
  itemId: string;
  /** His job. */
  type: string;
  lv: number;
  quality: number;
}

export function readStationed(list: object[] | null | undefined): Stationed[] {
  return readList(list as Partial<Record<keyof Stationed, Id>>[]).map(({ id, itemId, type, lv, quality }) => ({
    id: readText(id),
    itemId: readText(itemId),
    type: readText(type),
    lv: readWhole(lv, 1),
    quality: readWhole(quality, 1),
  }));
}

export function readFacilities(list: object[] | null | undefined): Facility[] {
  return readList(list as Partial<Record<keyof Facility, Id>>[]).map(({ type, lv, val }) => ({
    type: readText(type),
    lv: readWhole(lv, 1),
    val: toNumber(val),
  }));
}

/** Somebody who may be sent into a city. */
export interface Candidate {
  id: Id;
  itemId?: Id;
  type?: string;
  lv?: Id;
  quality?: Id;
  wisdom?: Id;
}

/** A city as its screen names it: the record or the id alone. */
export type CityRef = { cityId: string } | string;

export const idOf = (city: CityRef): string => (typeof city === 'string' ? city : city.cityId);
