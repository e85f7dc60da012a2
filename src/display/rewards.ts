/*
 * Puts rewards into a panel's numbered cells and hides the cells left over.
 */
import { setQualityBg } from '#display/qualities';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';

export interface Reward {
  itemId: string | number;
  val: NumberLike;
  quality?: NumberLike;
}

/**
 * Cells are looked up as far as `cmpItem10`; an eleventh reward isn't shown.
 */
const MOST = 10;

/** Shows the rewards in the panel's children `cmpItem1` and on, as many as there are. */
export function showBonus(panel: UIComponent, rewards: Reward[]): void {
  for (let place = 1; place <= MOST; place++) {
    const cell = panel.find<ComponentMap['cmpItemProp088']>(`cmpItem${place}`);
    const reward = rewards[place - 1];
    // Panels may have fewer cells. The reward of a missing one doesn't move to the next.
    if (!cell) continue;
    // With two rewards, `cmpItem3` finds nothing at index 2 and is hidden.
    cell.visible = !!reward;
    if (!reward) continue;
    cell.get('icon').src = String(reward.itemId);
    cell.get('txtVal').text = reward.val;
    setQualityBg(cell.get('imgBg'), toNumber(reward.quality));
  }
}
