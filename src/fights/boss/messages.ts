/*
 * Types the end of a cooldown as a message without arguments.
 */
import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMMON_CD_END]: () => void;
  }
}
