/*
 * Adds the signatures of the four update messages to the framework's Messages; types only.
 */
import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.UPDATE_INIT]: (userInfo: unknown, argument: unknown) => void;
    [GameConst.UPDATE_INITED]: () => void;
    [GameConst.UPDATE_TO_HOME]: () => void;
    [GameConst.UPDATE_RETRY]: () => void;
  }
}
