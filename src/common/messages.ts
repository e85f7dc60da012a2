import type { GameConst } from '#consts/GameConst';

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMMON_SPEED_UP]: (count: number, id: string, kind: string) => void;
  }
}
