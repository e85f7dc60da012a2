/*
 * Adds the assault's messages to the framework's `Messages` by declaration merging, so that the
 * compiler knows the arguments of each. With nothing but type imports and declarations, it leaves
 * no code to run.
 */
import type { CityRef } from '#cities/stationRecords';
import type { GameConst } from '#consts/GameConst';
import type { BonusItem } from '#model/BonusItem';
import type { Id } from '#model/readRecord';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.ASSAULT_REFRESH_BONUS]: (bonus: BonusItem[] | undefined) => void;
    [GameConst.ASSAULT_SHOW_STATION_CITY]: (city: string) => void;
    [GameConst.ASSAULT_AUTO_STATION]: (city: string) => void;
    [GameConst.ASSAULT_STATION_INFO]: (city: CityRef, partner: { id: Id }) => void;
    [GameConst.ASSAULT_SHOW_STATION_SEL]: (city: CityRef, slot: string) => void;
  }
}
