import { GameConst } from '#consts/GameConst';
import type { Handler } from '#framework/Messages';
import type { CommonController } from '#session/common/CommonController';
import { defendFight, defendSurrender, defendSurrenderRst, robGold } from '#session/common/defence';
import { lvUp } from '#session/common/growth';
import { addLeaderExp } from '#session/common/leaderExp';
import { complain, showItemDesp } from '#session/common/notices';
import { showCharInfo, unfightChar } from '#session/common/partners';
import { confirmName, refreshLeaderTip, showLeader, showSocialInfo } from '#session/common/profile';
import { finishDefeatEnemy, refreshFighter, refreshTotal } from '#session/common/team';

type Row = [message: number, handler: (session: CommonController, ...args: never[]) => void];

/** Checks a handler against what its message carries. */
const row = <Id extends number>(
  message: Id,
  handler: (session: CommonController, ...args: Parameters<Handler<Id>>) => void,
): Row => [message, handler as Row[1]];

/** What the session-wide controller answers. A handler gets the controller and then what the message carries. */
export const handlers: Row[] = [
  row(GameConst.COMMON_REFRESH_TOTAL, refreshTotal),
  row(GameConst.COMMON_REFRESH_FIGHTER, refreshFighter),
  row(GameConst.COMMON_ADD_EXP, addLeaderExp),
  row(GameConst.COMMON_LVUP, lvUp),
  row(GameConst.COMMON_SHOW_CHAR_INFO, showCharInfo),
  row(GameConst.COMMON_CHAR_UNFIGHT, unfightChar),
  row(GameConst.COMMON_SHOW_LEADER, showLeader),
  row(GameConst.COMMON_SHOW_SOCIAL_INFO, showSocialInfo),
  row(GameConst.COMMON_REFRESH_LEADER_TIP, refreshLeaderTip),
  row(GameConst.COMMON_CHG_NAME, confirmName),
  row(GameConst.COMMON_FINISH_DEFEATENEMY, finishDefeatEnemy),
  row(GameConst.COMMON_COMPLAIN, complain),
  row(GameConst.COMMON_SHOW_ITEM_DESP, showItemDesp),
  row(GameConst.COMMON_DEFEND_FIGHT, defendFight),
  row(GameConst.COMMON_DEFEND_SURRENDER, defendSurrender),
  row(GameConst.COMMON_SURRENDER, defendSurrenderRst),
  row(GameConst.COMMON_ROB_GOLD, robGold),
];
