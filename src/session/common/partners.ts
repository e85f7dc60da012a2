/*
 * Raises a partner's level, opens a partner's card and takes a partner out of the fight. The two
 * changes go through grow, which is handed separate steps: book writes the answer into userInfo
 * and tells the scene, show turns to the windows, and recover reads the team again by
 * refreshFighter. Windows are looked up when an answer is handled, since the player may have
 * closed them or turned to another partner meanwhile.
 */
import type { CharInfoWin } from '#common/CharInfoWin';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { sendApplyFunc } from '#framework/sceneRouter';
import { tellRefusal } from '#framework/tellRefusal';
import type { Id } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { grow } from '#rules/grow';
import { createOwnPartner } from '#rules/ownPartner';
import { takeMember, takeTeam } from '#rules/teamNews';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { CommonController } from '#session/common/CommonController';
import { profileWin } from '#session/common/profile';
import { refreshFighter } from '#session/common/team';
import { isCurrent } from '#session/features';

// Partners, on all screens but their own.

export function lvUpChar(session: CommonController, id: string): void {
  const { userInfo } = session;
  const book = (answer: Answer) => {
    if (takeMember(userInfo, answer, id)) sendApplyFunc(GameConst.EXPLORE_REFRESH_PARTNER, userInfo.team);
  };
  const show = ({ char }: Answer) => {
    profileWin()?.setInfo(userInfo);
    const window = windowOf(id);
    if (!char || !window) return;
    window.playLvUpEffe();
    // The member kept in userInfo comes first; if getMember finds none, a partner is built from
    // the answer's char.
    window.setInfo(UserinfoUtils.getMember(userInfo, id) ?? createOwnPartner(userInfo, char));
  };
  const end = () => windowOf(id)?.showPieces();
  // It may have been done.
  const recover = () => refreshFighter(session);
  // This reload tells the refusal itself and then reads the card again, provided it still shows
  // this partner. The isFight of 1 lets showCharInfo refresh the properties when the answer has
  // isUpgrade 1.
  const reload = (silence: Answer) => {
    tellRefusal(silence);
    if (windowOf(id)) showCharInfo(session, { id, isFight: 1 });
  };
  grow(session, 'char.charHandler.lvUp', { id }, { book, show, end, recover, reload });
}

/** The partner's window, if it is he whom it shows. */
function windowOf(id: string): CharInfoWin | null {
  const window = App.ViewManager.getShown<CharInfoWin>(ViewConst.CommonCharInfo);
  return window?.shows(id) ? window : null;
}

export function showCharInfo(session: CommonController, { id, isFight }: { id?: Id; isFight?: unknown }): void {
  const { userInfo } = session;
  const isWanted = App.ViewManager.want(ViewConst.CommonCharInfo);
  const show = ({ char, isUpgrade }: Answer) => {
    if (!char || !isWanted()) return;
    if (toNumber(isUpgrade) === 1 && toNumber(isFight) === 1) UserinfoUtils.refreshAllProp(userInfo);
    App.ViewManager.openWin(ViewConst.CommonCharInfo, userInfo, createOwnPartner(userInfo, char));
  };
  session.ask('char.charHandler.getCharInfo', { id }, { show });
}

export function unfightChar(session: CommonController, id: string): void {
  if (isCurrent('Partner')) return;
  const { userInfo } = session;
  const book = (answer: Answer) => {
    const { fighters, chars } = answer;
    // The first of the two that is an array becomes the team: with fighters undefined and chars a
    // list, chars is taken; with neither, takeTeam gets undefined.
    takeTeam(userInfo, answer, [fighters, chars].find(Array.isArray));
    sendApplyFunc(GameConst.PARTNER_REFRESH, chars);
    sendApplyFunc(GameConst.EXPLORE_REFRESH_PARTNER, userInfo.team);
  };
  const show = () => profileWin()?.showPartner(userInfo.team);
  const recover = () => refreshFighter(session);
  grow(session, 'char.charHandler.unfight', { id }, { book, show, recover });
}
