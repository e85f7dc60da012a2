import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { UIUtils } from '#display/UIUtils';
import { App } from '#framework/App';
import type { BonusItem } from '#model/BonusItem';
import { readList, readWhole } from '#model/readRecord';
import { unpackReward } from '#rules/unpackReward';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIList } from '#ui/UIList';

const MOST_COLUMNS = 5;
/** Columns take more room than their cells. A cell alone is as wide as its list. */
const [PITCH, ALONE] = [100, 88];

/** Shows rewards as cells in the middle of the list's parent, up to five in a row. */
export function showRewards(list: UIList, rewards: BonusItem[] | null | undefined): void {
  list.item = 'cmpItemProp088';
  list.columns = Math.min(MOST_COLUMNS, Math.max(1, readList(rewards).length));
  list.width = list.columns > 1 ? list.columns * PITCH : ALONE;
  list.x = ((list.parent as ComponentMap['window']).width - list.width) / 2;
  showRewardCells(list, rewards);
}

/** Fills a list of item cells. A tap asks what one of them is. */
export function showRewardCells(list: UIList, rewards: BonusItem[] | null | undefined): void {
  const items = readList(rewards);
  list.render = (index, cell) => showReward(cell as ComponentMap['cmpItemProp088'], items[index]);
  list.onItemTap = (index) =>
    App.ControllerManager.applyFunc(ControllerConst.Common, GameConst.COMMON_SHOW_ITEM_DESP, items[index]);
  list.count = items.length;
  list.scrollTo(0);
}

/** What the item is and how many, with packs opened. */
export function showReward(cell: ComponentMap['cmpItemProp088'], item: BonusItem): void {
  const { itemId, val } = unpackReward(item);
  cell.icon = itemId;
  cell.get('txtVal').text = App.NumberUtils.getCnShort(val);
  cell.get('imgTip').visible = false;
  UIUtils.setQualityBg(cell.get('imgBg'), readWhole(item.quality, 1, 10));
}
