import { GameConst } from '#consts/GameConst';
import { sendApplyFunc } from '#framework/sceneRouter';
import type { Answer } from '#net/Answer';
import { grow } from '#rules/grow';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { CommonController } from '#session/common/CommonController';
import { profileWin } from '#session/common/profile';
import { isCurrent } from '#session/dispatch/features';

// Partners, on all screens but their own.

export function lvUpChar(session: CommonController, id: string): void {
  const { userInfo } = session;
  const book = ({ char }: Answer) => {
    if (toNumber(char?.isFight) !== 1) return;
    UserinfoUtils.refreshTeam(userInfo, id, char);
    sendApplyFunc(GameConst.EXPLORE_REFRESH_PARTNER, userInfo.team);
  };
  const show = () => profileWin()?.setInfo(userInfo);
  grow(session, 'char.charHandler.lvUp', { id }, { book, show });
}

export function unfightChar(session: CommonController, id: string): void {
  if (isCurrent('Partner')) return;
  const { userInfo } = session;
  const book = ({ fighters, chars }: Answer) => {
    const records = [fighters, chars].find(Array.isArray);
    if (records) UserinfoUtils.refreshAllTeamMember(userInfo, records);
    sendApplyFunc(GameConst.PARTNER_REFRESH, chars);
    sendApplyFunc(GameConst.EXPLORE_REFRESH_PARTNER, userInfo.team);
  };
  const show = () => profileWin()?.showPartner(userInfo.team);
  grow(session, 'char.charHandler.unfight', { id }, { book, show });
}
