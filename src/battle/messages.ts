/*
 * Gives the battle's messages their types: each key of GameConst listed here is tied to the
 * signature of its handlers. Nothing of it exists at run time.
 */
import type { BattleAction } from '#battle/ActionLoop';
import type { TaskRecord } from '#battle/BattleHud';
import type { GameConst } from '#consts/GameConst';
import type { ActRst } from '#model/ActRst';
import type { JoinerInfo } from '#model/JoinerInfo';

/**
 * This merges with the interface that the module declares. It does so only while the file has an
 * import or export of its own; otherwise it would declare the module anew.
 */
declare module '#framework/Messages' {
  interface Messages {
    [GameConst.COMMON_BATTLE_FAIL]: () => void;
    [GameConst.COMMON_BATTLE_SUCCESS]: () => void;
    [GameConst.COMMON_CHAR_EXPUP]: () => void;
    [GameConst.COMMON_PLAY_START_DRAMA]: () => void;
    [GameConst.COMMON_PLAY_OPEN_DRAMA]: () => void;
    [GameConst.COMMON_TASK_FINISH]: (task: TaskRecord) => void;
    [GameConst.COMMON_TASK_PROMOTE]: (task: TaskRecord) => void;
    [GameConst.COMMON_REFRESH_SKILL]: () => void;
    [GameConst.BATTLE_LEFT_ATK]: (joiner: JoinerInfo, action: BattleAction) => void;
    [GameConst.BATTLE_RIGHT_ATK]: (joiner: JoinerInfo, action: BattleAction) => void;
    [GameConst.BATTLE_LEFT_DEATH]: (hit: ActRst) => void;
    [GameConst.BATTLE_RIGHT_DEATH]: (hit: ActRst) => void;
    [GameConst.BATTLE_GET_MONSTERS]: () => void;
  }
}
