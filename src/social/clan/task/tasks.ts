import { headPicture } from '#display/avatar';
import { UIUtils } from '#display/UIUtils';
import { LangResService } from '#framework/LangResService';
import { type Id, readText, readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import { type Goods, taskGoodsName } from '#social/clan/goods/goods';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** What a member wants, and what he gives for it. */
export interface ClanTask extends Goods {
  taskId?: Id;
  taskVersion?: NumberLike;
  rewardContribution?: NumberLike;
  publisherName?: string;
  publisherHead?: Id;
  publisherLv?: NumberLike;
  canFulfill?: unknown;
}

/** What a member may ask for. Pills of another quality are other things. */
export interface TaskTarget extends Goods {
  targetKey?: Id;
  quality3ItemId?: Id;
  quality4ItemId?: Id;
  order?: NumberLike;
}

export interface TaskBoard {
  contributionBalance?: NumberLike;
  tasks?: ClanTask[];
  canPublish?: unknown;
  /** "PLAYER_ACTIVE" when the player has a task already; otherwise the clan has enough of them. */
  publishDisabledReason?: string;
  maxQuantity?: NumberLike;
  materialItems?: TaskTarget[];
  pillItems?: TaskTarget[];
}

/** The goods that a target stands for in that quality. */
export function goodsOf({ type, itemId, quality3ItemId, quality4ItemId }: TaskTarget, quality: number): Goods {
  return { type, itemId: (quality === 4 ? quality4ItemId : quality3ItemId) || itemId, quality };
}

export function showTask(row: ComponentMap['clanTaskRow'], task: ClanTask): void {
  row.get('cmpHead').get('loadAvatar').src = headPicture(task.publisherHead);
  row.get('txtLv').text = readWhole(task.publisherLv, 1);
  row.get('txtName').text = readText(task.publisherName);
  const unit = LangResService.getGameUI('common', 'clanContributionUnit');
  row.get('txtMeritPoint').text = `${readWhole(task.rewardContribution)}${unit}`;
  UIUtils.setQualityBg(row.get('loadItemBg'), readWhole(task.quality, 1));
  row.get('loadItem').src = readText(task.itemId);
  row.get('txtItemName').text = taskGoodsName(task);
  row.get('txtVal').text = `X${readWhole(task.quantity)}`;
}
