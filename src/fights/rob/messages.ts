/*
 * Types the raid's messages by adding them to the shared interface. ROB_INIT and ROB_INITED open
 * the raid in turn, and ROB_CITY carries what take needs.
 */
import type { GameConst } from '#consts/GameConst';
import type { Target } from '#fights/modes/LootView';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.ROB_INIT]: (userInfo: UserInfo, target: Target | undefined, city: string, map: object[]) => void;
    [GameConst.ROB_INITED]: () => void;
    [GameConst.ROB_TO_HOME]: () => void;
    [GameConst.ROB_CITY]: (id: Id, city: string) => void;
  }
}
