import { EntityType } from '#consts/EntityType';
import { ViewConst } from '#consts/ViewConst';
import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import type { UserInfo } from '#model/UserInfo';
import { bringUp, isCurrent } from '#session/dispatch/features';
import { loadPicture } from '#ui/pictures';

/** One of each sheet that cards of partners, rows of skills and the homeland are put together from. */
const PARTS = [
  ...['iconSortDefault', 'partnerCard101', 'btnpartner1', 'skillLv1', 'skillHalo'],
  ...['valley1', 'valley2', 'valley3', 'valley4', 'townhall'],
];

const { Partner, CommonSkills, CommonAmulets } = ViewConst;

let isPrepared = false;

/** Nobody should wait for what players look at most: it is made on the map, with its pictures. */
export function prepareScreens({ team }: UserInfo): void {
  if (isPrepared || !team.length || !isCurrent('Home')) return;
  isPrepared = true;
  bringUp('Partner');
  for (const key of [Partner, CommonSkills, CommonAmulets]) {
    const view = App.ViewManager.getView(key)!;
    if (!view.isInit) view.initUI();
  }
  const catalogue = resources.get<Record<string, object>>('gameObj')?.[EntityType.PARTNER] ?? {};
  for (const name of [...PARTS, ...Object.keys(catalogue)]) void loadPicture(name);
}
