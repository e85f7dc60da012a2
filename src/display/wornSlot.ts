import { UIUtils } from '#display/UIUtils';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { type Id, readWhole } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import { PACKAGE_ADDRESS } from '#ui/UIImage';

export type Worn = Pick<AccessoryInfo, 'itemId' | 'quality' | 'lv' | 'val'> & { id?: Id };

/** Something worn, or somebody of the team. The badge says that there is enough to raise its level. */
export function showWorn(slot: ComponentMap['wornSlot'], worn: Worn | null | undefined, picture: string): void {
  slot.data = worn ?? null;
  slot.icon = PACKAGE_ADDRESS + picture;
  slot.get('txtVal').text = worn ? `${readWhole(worn.lv)}级` : '';
  slot.get('txtVal').visible = slot.get('imgTxtBg').visible = !!worn;
  UIUtils.setQualityBg(slot.get('loadBg'), worn?.quality ?? 1);
  markFree(slot, !worn);
  slot.get('imgTip').visible = !!worn && worn.val >= AccessoryUtils.calLvUpNeedVal(worn.quality, worn.lv);
}

/** An empty place invites to fill it, if the slot has a look for that. */
export function markFree(slot: UIComponent, isFree: boolean): void {
  if (slot.find('imgFree')) slot.pages('use').selectedPage = isFree ? 'free' : 'worn';
}
