/*
 * Adds the argument lists of the home messages to the framework's Messages interface, so that the
 * compiler knows what goes with a GameConst key. It holds types alone and leaves nothing to run.
 */
import type { CityRef } from '#cities/stationRecords';
import type { GameConst } from '#consts/GameConst';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { NumberLike } from '#rules/toNumber';

/**
 * The imports make this a module, and so the block extends the existing declaration instead of
 * standing in for it. The path must stay that of the module which declares Messages.
 */
declare module '#framework/Messages' {
  interface Messages {
    [GameConst.HOME_INIT]: (userInfo: UserInfo, ...startData: unknown[]) => void;
    [GameConst.HOME_INITED]: (isEntry?: boolean) => void;
    [GameConst.HOME_TAPTAP_ANTI_SYNC]: (userInfo: UserInfo) => void;
    [GameConst.HOME_REFRESH_UNREAD_MAIL_VAL]: () => void;
    [GameConst.HOME_HIDE_SIGNIN_TIP]: () => void;
    [GameConst.HOME_TO_EXPLORE]: (city: string) => void;
    [GameConst.HOME_TO_ASSAULT]: (city: string, enemies: object[]) => void;
    [GameConst.HOME_MAP_ACT]: (city: string, union: string, isNeighbor?: boolean) => void;
    [GameConst.HOME_TO_ASSAULT_INIT]: (city: string, enemies: object[]) => void;
    [GameConst.HOME_AUTO_STATION]: (city: string) => void;
    [GameConst.HOME_STATION_INFO]: (city: CityRef, partner: { id: Id }) => void;
    [GameConst.HOME_SHOW_STATION_SEL]: (city: CityRef, slot: string) => void;
    [GameConst.HOME_CITY_BETRAY]: (cityId: string, unionId: Id) => void;
    /**
     * The COMMON_ messages are declared here as well, next to the home ones.
     */
    [GameConst.COMMON_TASK_STATUS]: () => void;
    [GameConst.COMMON_REFRESH_WEALTH]: (wealth: NumberLike) => void;
    [GameConst.COMMON_REFRESH_SHIELD]: (count: number) => void;
  }
}
