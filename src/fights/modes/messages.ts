import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    /** To the running scene. It answers true when it tells the player itself, and leads him on. */
    [GameConst.COMMON_TRIP_REFUSED]: (text: string) => boolean;
  }
}
