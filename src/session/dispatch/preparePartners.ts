import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import type { UserInfo } from '#model/UserInfo';
import { bringUp, isCurrent } from '#session/dispatch/features';
import { loadPicture } from '#ui/pictures';

let isPrepared = false;

/** A look at the partners shouldn't make anybody wait: their screen is made on the map, with the pictures of the team. */
export function preparePartners({ team }: UserInfo): void {
  if (isPrepared || !team.length || !isCurrent('Home')) return;
  isPrepared = true;
  bringUp('Partner');
  App.ViewManager.getView(ViewConst.Partner)!.initUI();
  for (const { itemId } of team) void loadPicture(itemId);
}
