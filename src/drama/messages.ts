/*
 * Merges the drama messages into the framework's `Messages`, so that each key carries the
 * parameters which its senders and handlers must agree on.
 */
import type { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.DRAMA_INIT]: (userInfo: UserInfo) => void;
    [GameConst.DRAMA_INITED]: (userInfo: UserInfo) => void;
    [GameConst.DRAMA_SHOW]: (
      type: number,
      key: string,
      params: string | object,
      callback?: () => void,
      thisObj?: unknown,
      args?: unknown[],
    ) => void;
  }
}
