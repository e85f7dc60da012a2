/*
 * Merges three gather messages into the framework's message table, so that the arguments of their
 * handlers are type-checked.
 */
import type { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.GATHER_INIT]: (userInfo: UserInfo, gathers: object[], city: string) => void;
    [GameConst.GATHER_TO_HOME]: () => void;
    [GameConst.GATHER_CHECK]: (city?: string) => void;
  }
}
