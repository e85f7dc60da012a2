import { SpineType } from '#consts/SpineType';
import { ViewConst } from '#consts/ViewConst';
import { chores } from '#engine/chores';
import { App } from '#framework/App';
import { SpineObject } from '#model/SpineObject';
import type { UserInfo } from '#model/UserInfo';
import { bringUp, features, isCurrent } from '#session/features';
import { prepareFirstLand } from '#session/prepareFirstLand';
import { loadPicture, preparePictures } from '#ui/pictures';

let isPrepared = false;

/** Most players go on to explore: what they see there first is loaded on the map. */
export function prepareExploration({ leader, team }: UserInfo): void {
  if (isPrepared || !leader || !isCurrent('Home')) return;
  isPrepared = true;
  bringUp('Explore');
  const view = App.ViewManager.getView(ViewConst.Explore)!;
  // He may have come from there.
  if (!view.isInit) view.initUI();
  for (const { itemId } of [leader, ...team]) void SpineObject.prepare(SpineType.CHAR, itemId);
  // Their heads stand beside his gear.
  preparePictures(() => {
    for (const { itemId } of team) void loadPicture(`avatar${itemId}`);
  });
  prepareFirstLand();
}

/** A layer ends with its boss, whose scene follows in the midst of the march. */
export async function prepareBoss(): Promise<void> {
  if (!features.Boss) return;
  await chores.add(() => bringUp('Boss'));
  App.ViewManager.prepare(ViewConst.Boss);
}
