/*
 * Merges three messages into the framework's `Messages` interface, so that whoever sends or
 * handles one is held to these arguments.
 */
import type { Candidate, CityRef } from '#cities/stationRecords';
import type { GameConst } from '#consts/GameConst';
import type { Id } from '#model/readRecord';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMMON_STATION_SEL]: (city: CityRef, slot: string, candidate: Candidate) => void;
    [GameConst.COMMON_STATION_SEL_INFO]: (candidate: Candidate) => void;
    [GameConst.COMMON_STATION_WITHDRAW]: (city: CityRef, id: Id) => void;
  }
}
