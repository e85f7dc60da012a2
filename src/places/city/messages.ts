/*
 * Merges the city messages into the framework's `Messages` interface, so that the compiler ties
 * each id to the arguments of its handler; with nothing but type imports and declarations, it does
 * nothing at run time.
 */
import type { CityRef, Facility } from '#cities/stationRecords';
import type { CoinType } from '#consts/CoinType';
import type { GameConst } from '#consts/GameConst';
import type { TaxType } from '#consts/TaxType';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { CityYield } from '#places/city/CityController';
import type { WealthNews } from '#places/city/CityTaxes';
import type { CityRecord } from '#places/city/OwnCity';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.CITY_INIT]: (userInfo: UserInfo, cityId: string, record: CityRecord, cities: Id[]) => void;
    [GameConst.CITY_INITED]: () => void;
    [GameConst.CITY_TO_HOME]: () => void;
    [GameConst.CITY_SHOW]: (userInfo: UserInfo, records: CityRecord[]) => void;
    [GameConst.CITY_REFRESH_WEALTH]: (news: WealthNews[]) => void;
    [GameConst.CITY_TAX]: (city: string) => void;
    [GameConst.CITY_TAX_ALL]: () => void;
    [GameConst.CITY_AUTO_STATION]: (city: string) => void;
    [GameConst.CITY_SHOW_TAX_RATE_WIN]: () => void;
    [GameConst.CITY_LV_UP]: () => void;
    /**
     * Only the type is promised here, so a handler must look up the level and the values of the
     * facility itself.
     */
    [GameConst.CITY_FACILITY_LV_UP]: (facility: Pick<Facility, 'type'>) => void;
    /**
     * Unlike the confirmation message below, this one names no city: a handler has to know it from
     * elsewhere.
     */
    [GameConst.CITY_SWITCH_TAX_RATE]: (rate: TaxType) => void;
    [GameConst.CITY_STATION_INFO]: (city: CityRef, partner: { id: Id }) => void;
    [GameConst.CITY_SHOW_STATION_SEL]: (city: CityRef, slot: string) => void;
    [GameConst.CITY_REFRESH_CITY_RES]: (yields: CityYield[]) => void;
    [GameConst.CITY_FACILITY_LV_UP_PAY]: (type: CoinType) => void;
    [GameConst.CITY_FACILITY_LV_UP_AD]: (type: CoinType) => void;
    /**
     * The city may be undefined, and a handler has to cope with that.
     */
    [GameConst.CITY_ADD_WEALTH]: (cityId: string | undefined, amount: number) => void;
    [GameConst.CITY_FACILITY_INFO]: (facility: Facility) => void;
    /**
     * `TaxRateWin` sends this with the city first and the rate second.
     */
    [GameConst.CITY_SHOW_SWITCH_TAX_RATE_CONFIRM]: (city: string, rate: TaxType) => void;
    [GameConst.CITY_LEFT]: (city: string) => void;
    [GameConst.CITY_RIGHT]: (city: string) => void;
  }
}
