/*
 * Merges into the `Messages` interface the arguments that handlers of the exploration and shared
 * task, lottery and pill messages take; it is types alone and leaves nothing at runtime.
 */
import type { GameConst } from '#consts/GameConst';
import type { PillEffect } from '#display/PillTimePresenter';
import type { CharRecord } from '#model/CharRecord';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';

/**
 * The imports above make this a module, so the block adds to `Messages` instead of declaring that
 * module anew.
 */
declare module '#framework/Messages' {
  interface Messages {
    /**
     * `round` and `options` come unchecked: a handler must narrow them before use, as
     * `WaveLoop.enter` does with its round.
     */
    [GameConst.EXPLORE_INIT]: (
      userInfo: UserInfo,
      city: string,
      layer: number,
      monsters: CharRecord[],
      curLayer: number,
      round: unknown,
      options: unknown,
    ) => void;
    [GameConst.EXPLORE_INITED]: () => void;
    [GameConst.EXPLORE_TO_HOME]: () => void;
    [GameConst.EXPLORE_RESTART]: () => void;
    [GameConst.EXPLORE_REFRESH_PARTNER]: (team: JoinerInfo[]) => void;
    [GameConst.EXPLORE_REFRESH_AMULET]: () => void;
    [GameConst.EXPLORE_TO_BOSS]: (monsters: CharRecord[]) => void;
    [GameConst.EXPLORE_PAUSE]: () => void;
    [GameConst.EXPLORE_RESUME]: () => void;
    [GameConst.COMMON_SHOW_TASKBAR]: () => void;
    [GameConst.COMMON_HIDE_TASKBAR]: () => void;
    [GameConst.COMMON_GET_TASK_BONUS]: (id: string) => void;
    [GameConst.COMMON_REFRESH_LOTTERY]: () => void;
    [GameConst.COMMON_RIGHT_BONUS]: (x: number, y: number) => void;
    /**
     * Without `upgrading` a handler gets undefined, not false.
     */
    [GameConst.COMMON_REFRESH_LOTTERY_UPGRADE]: (level: number, upgrading?: boolean) => void;
    [GameConst.COMMON_REFRESH_PILL_TIME]: (effect: PillEffect) => void;
  }
}
