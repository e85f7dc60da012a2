/*
 * Adds the handler's signature for CHALLENGE_SEL_CITY to the shared Messages.
 */
import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.CHALLENGE_SEL_CITY]: (city: string) => void;
  }
}
