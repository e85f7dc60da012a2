/*
 * Merges the signatures of three steal messages into the framework's Messages interface, keyed by
 * their GameConst numbers.
 */
import type { GameConst } from '#consts/GameConst';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.STEAL_INIT]: (userInfo: UserInfo, ...args: unknown[]) => void;
    [GameConst.STEAL_TO_HOME]: () => void;
    [GameConst.STEAL_CITY]: (id: Id | undefined, city: string) => void;
  }
}
