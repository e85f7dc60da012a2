import { type Facility, readFacilities, readStationed, type Stationed } from '#cities/stationRecords';
import { SysBool } from '#consts/SysBool';
import { type Id, readText, readWhole } from '#model/readRecord';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** A city of the player's. Whoever shows it and whoever changes it share one object. */
export interface OwnCity {
  cityId: string;
  lv: number;
  taxRate: number;
  supportRate: number;
  prosperity: number;
  wealth: number;
  /** It can be raised. */
  isLvUp: boolean;
  /** It has room for another defender. */
  isStation: boolean;
  stationVal: number;
  stations: Stationed[];
  facilities: Facility[];
}

/** As the server tells of it. */
export type CityRecord = {
  [Field in keyof OwnCity]?: OwnCity[Field] extends number | boolean
    ? NumberLike
    : OwnCity[Field] extends string
      ? Id
      : object[] | null;
};

export const isTrue = (flag: unknown): boolean => toNumber(flag) === SysBool.TRUE;

export function readCity(record: CityRecord | null | undefined): OwnCity {
  const { cityId, lv, taxRate, supportRate, prosperity, wealth, isLvUp, isStation, stationVal } = record ?? {};
  return {
    cityId: readText(cityId),
    lv: readWhole(lv, 1),
    taxRate: readWhole(taxRate),
    supportRate: toNumber(supportRate),
    prosperity: toNumber(prosperity),
    wealth: toNumber(wealth),
    isLvUp: isTrue(isLvUp),
    isStation: isTrue(isStation),
    stationVal: toNumber(stationVal),
    stations: readStationed(record?.stations),
    facilities: readFacilities(record?.facilities),
  };
}
