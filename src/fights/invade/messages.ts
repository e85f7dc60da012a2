/*
 * Merges INVADE_INIT, which carries the player's data, into Messages.
 */
import type { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.INVADE_INIT]: (userInfo: UserInfo) => void;
  }
}
