import { UIUtils } from '#display/UIUtils';
import { LangResService } from '#framework/LangResService';
import { type Id, readText, readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import { type Goods, taskGoodsName } from '#social/clan/goods';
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

export function showTask(row: ComponentMap['clanTaskRow'], task: ClanTask): void {
  row.get('cmpHead').get('loadAvatar').src = `avatar${readText(task.publisherHead)}`;
  row.get('txtLv').text = readWhole(task.publisherLv, 1);
  row.get('txtName').text = readText(task.publisherName);
  const unit = LangResService.getGameUI('common', 'clanContributionUnit');
  row.get('txtMeritPoint').text = `${readWhole(task.rewardContribution)}${unit}`;
  UIUtils.setQualityBg(row.get('loadItemBg'), readWhole(task.quality, 1));
  row.get('loadItem').src = readText(task.itemId);
  row.get('txtItemName').text = taskGoodsName(task);
  row.get('txtVal').text = `X${readWhole(task.quantity)}`;
}
