/*
 * Pairs the session's messages with the functions that answer them. CommonController goes through
 * the table once, in its constructor, and registers each row with a closure that puts the
 * controller in front of the message's arguments, so the functions need no reference of their own
 * to the session. COMMON_INITED and COMMON_RECONNECT_PROXY have no row, as their handlers are
 * private methods which the controller registers itself. Gold from a surrender, stolen gold and
 * the refresh of the fighters are also set off by server pushes, through CommonProxy. Methods of
 * amulets and horses stand in arrow functions to keep their this.
 */
import { GameConst } from '#consts/GameConst';
import type { Handler } from '#framework/Messages';
import type { CommonController } from '#session/common/CommonController';
import { defendFight, defendSurrender, defendSurrenderRst, robGold } from '#session/common/defence';
import { horseUpgrade, showSpeedUp, skillUpgrade } from '#session/common/fusion';
import { lvUp, speedUp, unuse, use } from '#session/common/growth';
import { addLeaderExp } from '#session/common/leaderExp';
import { complain, showItemDesp } from '#session/common/notices';
import { showCharInfo, unfightChar } from '#session/common/partners';
import { confirmName, refreshLeaderTip, showLeader, showSocialInfo } from '#session/common/profile';
import {
  amuletCancelUpgrade,
  amuletKeepUpgrade,
  amuletUpgrade,
  chkAmuletUpgrade,
  showAmuletUpgrade,
} from '#session/common/refining';
import {
  showClientSkillDesp,
  showSkills,
  showSkillUpgrade,
  skillAutoFight,
  skillAutoLvUp,
  skillDesp,
  skillInfo,
  skillUpgradeRst,
} from '#session/common/skills';
import { finishDefeatEnemy, refreshFighter, refreshTotal } from '#session/common/team';
import { amulets, horses } from '#session/common/WornGear';

/**
 * The never[] lets handlers with quite different arguments share one array, but it also means that
 * the pair itself proves nothing about them. The check happens in row(), before its cast drops the
 * argument types, so a pair written without row() would compile even with a handler that doesn't
 * suit the message. A handler may take less than the message carries: COMMON_AMULET_UNFIGHT brings
 * an amulet, and its row ignores it. For COMMON_LVUP with an id and a kind, the call becomes
 * lvUp(session, id, kind).
 */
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
  row(GameConst.COMMON_USE, use),
  row(GameConst.COMMON_UNUSE, unuse),

  row(GameConst.COMMON_SHOW_SKILLS, showSkills),
  row(GameConst.COMMON_SHOW_SKILL_UPGRADE, showSkillUpgrade),
  row(GameConst.COMMON_SKILL_INFO, skillInfo),
  row(GameConst.COMMON_SKILL_DESP, skillDesp),
  row(GameConst.COMMON_SHOW_CLIENT_SKILL_DESP, showClientSkillDesp),
  row(GameConst.COMMON_SKILL_AUTO_FIGHT, skillAutoFight),
  row(GameConst.COMMON_SKILL_AUTO_LVUP, skillAutoLvUp),
  row(GameConst.COMMON_SKILL_UPGRADE, skillUpgrade),
  row(GameConst.COMMON_SKILL_UPGRADE_RST, skillUpgradeRst),

  row(GameConst.COMMON_SHOW_AMULETS, (session) => amulets.showList(session)),
  row(GameConst.COMMON_SHOW_AMULET_INFO, (session, amulet, owned) => amulets.showInfo(session, amulet, owned)),
  row(GameConst.COMMON_AMULET_FIGHT, (session, amulet) => amulets.use(session, amulet)),
  row(GameConst.COMMON_AMULET_UNFIGHT, (session) => amulets.takeOff(session)),
  row(GameConst.COMMON_AMULET_AUTO_FIGHT, (session) => amulets.useBest(session)),
  row(GameConst.COMMON_AMULET_LVUP_ALL, (session) => amulets.levelUpAll(session)),
  row(GameConst.COMMON_AMULET_SHOW_UPGRADE, showAmuletUpgrade),
  row(GameConst.COMMON_AMULET_UPGRADE, amuletUpgrade),
  row(GameConst.COMMON_AMULET_KEEP_UPGRADE, amuletKeepUpgrade),
  row(GameConst.COMMON_AMULET_CANCEL_UPGRADE, amuletCancelUpgrade),
  row(GameConst.COMMON_AMULET_CHK_UPGRADE, chkAmuletUpgrade),
  row(GameConst.COMMON_AMULET_UPGRADE_RST, (session, id) => amulets.finishUpgrade(session, id)),

  row(GameConst.COMMON_SHOW_HORSES, (session) => horses.showList(session)),
  row(GameConst.COMMON_SHOW_HORSE_INFO, (session, horse) => horses.showInfo(session, horse)),
  row(GameConst.COMMON_HORSE_FIGHT, (session, horse) => horses.use(session, horse)),
  row(GameConst.COMMON_HORSE_AUTO_FIGHT, (session) => horses.useBest(session)),
  row(GameConst.COMMON_HORSE_LVUP_ALL, (session) => horses.levelUpAll(session)),
  row(GameConst.COMMON_HORSE_UPGRADE, horseUpgrade),
  row(GameConst.COMMON_HORSE_UPGRADE_RST, (session, id) => horses.finishUpgrade(session, id)),
  row(GameConst.COMMON_SHOW_SPEED_UP, showSpeedUp),
  row(GameConst.COMMON_SPEED_UP, speedUp),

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
