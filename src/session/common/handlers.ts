import { GameConst } from '#consts/GameConst';
import type { CommonController } from '#session/common/CommonController';
import { defendFight, defendSurrender, defendSurrenderRst, robGold } from '#session/common/defence';
import { addLeaderExp } from '#session/common/leaderExp';
import { complain, showItemDesp } from '#session/common/notices';
import { finishDefeatEnemy, refreshFighter, refreshTotal } from '#session/common/team';

type Handler = (session: CommonController, ...args: never[]) => void;

/** What the session-wide controller answers. A handler gets the controller and then what the message carries. */
export const handlers: [message: number, handler: Handler][] = [
  [GameConst.COMMON_REFRESH_TOTAL, refreshTotal],
  [GameConst.COMMON_REFRESH_FIGHTER, refreshFighter],
  [GameConst.COMMON_ADD_EXP, addLeaderExp],
  [GameConst.COMMON_FINISH_DEFEATENEMY, finishDefeatEnemy],
  [GameConst.COMMON_COMPLAIN, complain],
  [GameConst.COMMON_SHOW_ITEM_DESP, showItemDesp],
  [GameConst.COMMON_DEFEND_FIGHT, defendFight],
  [GameConst.COMMON_DEFEND_SURRENDER, defendSurrender],
  [GameConst.COMMON_SURRENDER, defendSurrenderRst],
  [GameConst.COMMON_ROB_GOLD, robGold],
];
