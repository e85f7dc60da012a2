/*
 * Types the arguments of the raid's messages for the framework's Messages interface, without any
 * code at run time.
 */
import type { GameConst } from '#consts/GameConst';
import type { BuildingRecord } from '#model/BuildingInfo';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    /**
     * The same four values reach OppolandController.init and then OppolandView.open, in this
     * order.
     */
    [GameConst.OPPOLAND_INIT]: (userInfo: UserInfo, buildings: BuildingRecord[], id: string, name: string) => void;
    [GameConst.OPPOLAND_INITED]: () => void;
    [GameConst.OPPOLAND_START_STEAL]: () => void;
    [GameConst.OPPOLAND_START_ROB]: () => void;
    [GameConst.OPPOLAND_START_DESTORY]: () => void;
    [GameConst.OPPOLAND_ARENA]: (type: string) => void;
  }
}
