/*
 * Adds to a task record the style that a claim sends back along with the id, and types the
 * arguments of the task messages.
 */
import type { TaskRecord } from '#battle/BattleHud';
import type { GameConst } from '#consts/GameConst';
import type { TaskStyle } from '#consts/TaskStyle';
import type { UserInfo } from '#model/UserInfo';

export interface ListedTask extends TaskRecord {
  style: TaskStyle;
}

declare module '#framework/Messages' {
  interface Messages {
    [GameConst.TASK_INIT]: (userInfo: UserInfo) => void;
    [GameConst.TASK_INITED]: () => void;
    [GameConst.TASK_GET]: (style: TaskStyle) => void;
    [GameConst.TASK_BONUS]: (id: string, style: TaskStyle) => void;
  }
}
