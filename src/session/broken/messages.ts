/*
 * Declares that the failure screen's messages carry no arguments.
 */
import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.BROKEN_INIT]: () => void;
    [GameConst.BROKEN_INITED]: () => void;
    [GameConst.BROKEN_RESTART]: () => void;
  }
}
