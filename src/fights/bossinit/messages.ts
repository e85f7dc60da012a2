/*
 * Types the messages of the introduction: the first brings the whole fight, the second needs no
 * arguments because the controller has kept them.
 */
import type { GameConst } from '#consts/GameConst';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.BOSSINIT_INIT]: (
      userInfo: UserInfo,
      city: string,
      layer: number,
      curLayer: number,
      monsters: CharRecord[],
    ) => void;
    [GameConst.BOSSINIT_TO_BATTLE]: () => void;
  }
}
