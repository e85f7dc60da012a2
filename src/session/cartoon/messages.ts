/*
 * Adds the signatures of the four cartoon messages to the shared Messages interface, so that their
 * arguments are typed.
 */
import type { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.CARTOON_INIT]: (userInfo: UserInfo, story: string) => void;
    [GameConst.CARTOON_INITED]: () => void;
    [GameConst.CARTOON_TO_HOME]: () => void;
    [GameConst.CARTOON_TO_GUILD]: () => void;
  }
}
