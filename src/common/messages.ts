/*
 * Merges the argument lists of two messages into Messages; it holds types only.
 */
import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMMON_SHOW_SPEED_UP]: (id: string, seconds: number, kind: string) => void;
    [GameConst.COMMON_SPEED_UP]: (count: number, id: string, kind: string) => void;
  }
}
