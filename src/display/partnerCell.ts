import { UIUtils } from '#display/UIUtils';
import { type Id, readText, readWhole } from '#model/readRecord';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** A character as a list shows him. */
export interface PartnerRecord {
  itemId?: Id;
  /** The job. */
  type?: string | null;
  lv?: unknown;
  quality?: unknown;
}

export function showPartnerCell(cell: ComponentMap['cmpItemPartner088'], partner: PartnerRecord): void {
  const quality = readWhole(partner.quality, 1);
  cell.get('icon').src = `avatar${readText(partner.itemId)}`;
  cell.get('txtLv').text = `${readWhole(partner.lv, 1)}级`;
  cell.get('loadJob').src = readText(partner.type);
  cell.get('loadStar').src = `starRank${quality}`;
  UIUtils.setQualityBg(cell.get('imgBg'), quality);
}
