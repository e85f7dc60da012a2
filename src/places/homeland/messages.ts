/*
 * Gives the homeland's messages their argument types by merging them into the Messages interface
 * of the framework. It holds types alone and adds nothing at run time. A key is a GameConst member
 * and its value the shape of the handler, so sender and receiver can be checked against the same
 * list. A change of arguments here must be followed on both sides.
 */
import type { GameConst } from '#consts/GameConst';
import type { BuildingRecord } from '#model/BuildingInfo';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { NumberLike } from '#rules/toNumber';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.HOMELAND_INIT]: (userInfo: UserInfo, buildings: BuildingRecord[]) => void;
    [GameConst.HOMELAND_INITED]: () => void;
    [GameConst.HOMELAND_SHOW_BUILDING_INFO]: (type: string) => void;
    [GameConst.HOMELAND_BUILDING_UPGRADE]: (type: string) => void;
    [GameConst.HOMELAND_SHOW_TREASRUY]: () => void;
    [GameConst.HOMELAND_SHOW_ARENA]: () => void;
    [GameConst.HOMELAND_TO_OPPOLAND]: (id: string, name: string) => void;
    /**
     * Workers registers the four employee messages; the type names the building whose workers
     * change.
     */
    [GameConst.HOMELAND_ADD_EMPLOYEE]: (type: string) => void;
    [GameConst.HOMELAND_ADD_EMPLOYEESPEC]: (type: string) => void;
    [GameConst.HOMELAND_SUB_EMPLOYEE]: (type: string) => void;
    [GameConst.HOMELAND_SUB_EMPLOYEESPEC]: (type: string) => void;
    [GameConst.HOMELAND_REFRESH_MAKE_BAR]: (second: number) => void;
    /**
     * The stock may be left out here, as for mithril and wood, so a handler must cope with
     * undefined.
     */
    [GameConst.HOMELAND_REFRESH_FOOD]: (stock?: number) => void;
    [GameConst.HOMELAND_REFRESH_MITHRIL]: (stock?: number) => void;
    [GameConst.HOMELAND_UPDATED]: (type: string) => void;
    [GameConst.HOMELAND_SHOW_OPPO]: (medal: number, total: number, rank: number, ticket: number) => void;
    [GameConst.HOMELAND_SLOT]: (all?: boolean) => void;
    [GameConst.HOMELAND_SHOW_ARENA_INIT]: (id?: Id, total?: NumberLike, name?: string) => void;
    [GameConst.HOMELAND_REFRESH_WOOD]: (stock?: number) => void;
    [GameConst.HOMELAND_SHOW_BUILDING_MSG]: (type: string, food: number, workers: number) => void;
    [GameConst.HOMELAND_REFRESH_OPPO]: () => void;
    [GameConst.HOMELAND_BUILDING_SPEEDUP_AD]: (type: string) => void;
  }
}
