import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { BaseSpriteView } from '#framework/BaseSpriteView';
import { sendApplyFunc } from '#framework/sceneRouter';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { toNumber } from '#rules/toNumber';
import type { CommonController } from '#session/common/CommonController';

// The player's own profile: what is new in it, name and head.

/** The leader's window, as growth redraws it. */
interface ProfileWin extends BaseSpriteView {
  setInfo(userInfo: UserInfo): void;
  showPartner(team: JoinerInfo[]): void;
  showSkillTip(visible: boolean): void;
  showAmuletTip(visible: boolean): void;
}

/** What can be put on or levelled up. */
type News = { fight?: unknown; lvUp?: unknown } | undefined;

const hasNews = (news: News): boolean => toNumber(news?.fight) + toNumber(news?.lvUp) > 0;

export function profileWin(): ProfileWin | null {
  return App.ViewManager.getShown(ViewConst.CommonLeaderInfo);
}

/** Asks anew what the badges tell of. */
export function refreshLeaderTip(session: CommonController): void {
  const { userInfo } = session;
  const book = ({ skill, amulet, char }: Answer) => {
    userInfo.skillUpdate = Number(hasNews(skill));
    userInfo.amuletUpdate = Number(hasNews(amulet));
    userInfo.charUpdate = Number(hasNews(char));
    profileWin()?.showSkillTip(hasNews(skill));
    profileWin()?.showAmuletTip(hasNews(amulet));
    sendApplyFunc(GameConst.COMMON_REFRESH_AVATAR_TIP, hasNews(skill) || hasNews(amulet));
  };
  session.ask('char.charHandler.checkUpdate', {}, { book });
}

export interface ProfileChange {
  name?: string;
  head?: string;
}

/** Gives the player another name, another head, or both. */
export function confirmName(session: CommonController, change: string | ProfileChange = {}): void {
  const { userInfo, view } = session;
  const sent = typeof change === 'string' ? { name: change } : change;
  session.ask('player.playerHandler.updateProfile', sent, {
    book: ({ name, head }) => {
      userInfo.playerName = readText(name) || sent.name || userInfo.playerName;
      userInfo.head = readText(head) || userInfo.head;
      if (sent.name) userInfo.isRecruit = false;
      sendApplyFunc(GameConst.COMMON_REFRESH_NAME, userInfo.playerName);
      profileWin()?.setInfo(userInfo);
    },
    show: () => App.ViewManager.close(ViewConst.CommonChgName),
    refuse: ({ code }) => view.showTipByCode(code, { name: App.StringUtils.replaceSymbol(sent.name ?? '') }),
  });
}
