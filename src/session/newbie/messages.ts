/*
 * Merges the guide's four messages into the `Messages` interface, which ties each key to its
 * parameters; nothing here runs.
 */
import type { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.NEWBIE_INIT]: (userInfo: UserInfo) => void;
    [GameConst.NEWBIE_TUTORIAL]: (type: string, key: string, value?: unknown) => void;
    [GameConst.NEWBIE_END_STEP]: () => void;
    [GameConst.NEWBIE_RECONNECT]: (userInfo: UserInfo) => void;
  }
}
