import { EntityType } from '#consts/EntityType';
import { ViewConst } from '#consts/ViewConst';
import { resources } from '#engine/ResourceStore';
import { App } from '#framework/App';
import type { UserInfo } from '#model/UserInfo';
import { bringUp, isCurrent } from '#session/dispatch/features';
import { loadPicture } from '#ui/pictures';

/** One of each sheet that a card is put together from. */
const PARTS = ['iconSortDefault', 'partnerCard101', 'btnpartner1'];

let isPrepared = false;

/** A look at the partners shouldn't make anybody wait: their screen and their pictures are made ready on the map. */
export function preparePartners({ team }: UserInfo): void {
  if (isPrepared || !team.length || !isCurrent('Home')) return;
  isPrepared = true;
  bringUp('Partner');
  App.ViewManager.getView(ViewConst.Partner)!.initUI();
  const catalogue = resources.get<Record<string, object>>('gameObj')?.[EntityType.PARTNER] ?? {};
  for (const name of [...PARTS, ...Object.keys(catalogue)]) void loadPicture(name);
}
