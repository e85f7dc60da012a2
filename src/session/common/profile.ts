/*
 * Opens the profiles of the player and of others, keeps the flags behind the badges up to date,
 * and changes name and head. Windows that need an answer first ask want before the request and
 * check it again on arrival, so an answer no longer wanted opens nothing. Changes are written to
 * userInfo first, and then the scene and an open profile window are told.
 */
import { hasNews, type LeaderInfoWin } from '#common/LeaderInfoWin';
import type { SocialInfoWin } from '#common/SocialInfoWin';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { sendApplyFunc } from '#framework/sceneRouter';
import { type Id, readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import type { CommonController } from '#session/common/CommonController';
import type { ChgNameWin } from '#social/char/ChgNameWin';

// Profiles of players, and what is new in one's own: growth, name and head.

export function profileWin(): LeaderInfoWin | null {
  return App.ViewManager.getShown(ViewConst.CommonLeaderInfo);
}

export function showLeader(session: CommonController): void {
  const isWanted = App.ViewManager.want(ViewConst.CommonLeaderInfo);
  const show = ({ skill, amulet }: Answer) =>
    isWanted() && App.ViewManager.openWin(ViewConst.CommonLeaderInfo, session.userInfo, skill, amulet);
  session.ask('char.charHandler.checkUpdate', {}, { show });
}

export function showSocialInfo(session: CommonController, id: Id | undefined): void {
  const isWanted = App.ViewManager.want(ViewConst.CommonSocialInfo);
  const show = ({ char }: Answer) => {
    if (!char || !isWanted()) return;
    const { leader, amulet, team, total, buffs } = char;
    App.ViewManager.openWin(ViewConst.CommonSocialInfo, id, char, leader, amulet, team, total);
    // The buffs aren't among the arguments of openWin; they go to the window once it shows, and
    // are dropped if none does.
    App.ViewManager.getShown<SocialInfoWin>(ViewConst.CommonSocialInfo)?.loadBuffs(leader, buffs);
  };
  session.ask('char.charHandler.getSocialInfo', { id }, { show });
}

/** Asks anew what the badges tell of. */
export function refreshLeaderTip(session: CommonController): void {
  const { userInfo } = session;
  const book = ({ skill, amulet, char }: Answer) => {
    // The three flags are kept as 0 or 1, so the boolean is turned into a number.
    userInfo.skillUpdate = Number(hasNews(skill));
    userInfo.amuletUpdate = Number(hasNews(amulet));
    userInfo.charUpdate = Number(hasNews(char));
    profileWin()?.showSkillTip(hasNews(skill));
    profileWin()?.showAmuletTip(hasNews(amulet));
    // The avatar's badge goes by skills and amulets; news of char is kept in charUpdate alone.
    sendApplyFunc(GameConst.COMMON_REFRESH_AVATAR_TIP, hasNews(skill) || hasNews(amulet));
  };
  session.ask('char.charHandler.checkUpdate', {}, { book, anew: true });
}

export interface ProfileChange {
  name?: string;
  head?: string;
}

/** Gives the player another name, another head, or both. */
export function confirmName(session: CommonController, change: string | ProfileChange = {}): void {
  const { userInfo, view } = session;
  const sent = typeof change === 'string' ? { name: change } : change;
  const window = App.ViewManager.getShown<ChgNameWin>(ViewConst.CommonChgName);
  const ifOpen = window?.whileOpen();
  session.ask('player.playerHandler.updateProfile', sent, {
    book: ({ name, head }) => {
      // The server's name wins, then the one sent, then the old one. If only a head was sent and
      // the answer has no name, playerName stays as it was, and so does isRecruit below.
      userInfo.playerName = readText(name) || sent.name || userInfo.playerName;
      userInfo.head = readText(head) || userInfo.head;
      if (sent.name) userInfo.isRecruit = false;
      sendApplyFunc(GameConst.COMMON_REFRESH_NAME, userInfo.playerName);
      profileWin()?.setInfo(userInfo);
    },
    // Nothing but the next sign-in tells the name.
    recover: () => {},
    // The assertion holds because ifOpen exists only if window did.
    show: () => ifOpen?.(() => window!.hide()),
    refuse: ({ code }) => view.showTipByCode(code, { name: App.StringUtils.replaceSymbol(sent.name ?? '') }),
  });
}
