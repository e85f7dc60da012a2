/*
 * Sends a complaint to the server with its id and reason, and shows the description of an item
 * that the player taps. Both end in a tip on the session's view.
 */
import type { ComplainWin } from '#common/ComplainWin';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { type Id, readText } from '#model/readRecord';
import { findItem } from '#rules/findItem';
import type { CommonController } from '#session/common/CommonController';

export function complain(session: CommonController, id: string, name: string, reason: string): void {
  const window = App.ViewManager.getShown<ComplainWin>(ViewConst.CommonComplain);
  // Taken before the request goes out, so the answer's closing is tied to the window open now;
  // without one only the tip shows.
  const ifOpen = window?.whileOpen();
  const show = () => {
    session.view.showTipByCode(3016, { name: App.StringUtils.replaceSymbol(name) });
    ifOpen?.(() => App.ViewManager.close(ViewConst.CommonComplain));
  };
  session.ask('chat.chatHandler.complain', { id, reason }, { show });
}

/** Explains a reward that the player taps. */
export function showItemDesp({ view }: CommonController, { itemId }: { itemId?: Id }): void {
  const { desp } = findItem(readText(itemId));
  if (desp) view.showTip(desp);
}
