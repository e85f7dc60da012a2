/*
 * Adds the loading messages to the framework's Messages. Its imports are types only, so it creates
 * no run-time cycle with LoadingController.
 */
import type { GameConst } from '#consts/GameConst';
import type { UserInfo } from '#model/UserInfo';
import type { Retry } from '#session/loading/LoadingController';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.LOADING_INIT]: (userInfo: UserInfo, plan: unknown, retry?: Retry) => void;
    [GameConst.LOADING_INITED]: () => void;
    [GameConst.LOADING_TO_HOME]: () => void;
    [GameConst.LOADING_RETRY]: () => void;
  }
}
