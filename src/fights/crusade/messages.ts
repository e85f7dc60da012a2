/*
 * Merges three crusade messages, whose handlers take no arguments, into Messages.
 */
import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.CRUSADE_RESTART]: () => void;
    [GameConst.CRUSADE_CLEAR]: () => void;
    [GameConst.CRUSADE_NEXT]: () => void;
  }
}
