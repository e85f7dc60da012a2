/*
 * Shows a partner in two sizes, as a small list cell and as a large card that may also stand
 * empty. Both read loosely typed fields through the same helpers and derive picture names from id
 * and quality. The card sets the visibility of its parts on every call, so one component can
 * change between empty and filled.
 */
import { EntityType } from '#consts/EntityType';
import { nameOf } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { type Id, readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** A character as a list shows him. */
export interface PartnerRecord {
  itemId?: Id;
  /** The job. */
  type?: string | null;
  lv?: unknown;
  quality?: unknown;
  /** Lent by another player. */
  isAssign?: unknown;
}

export function showPartnerCell(cell: ComponentMap['cmpItemPartner088'], partner: PartnerRecord): void {
  // Only a lower bound here, whereas the card below also passes 10 as the upper one.
  const quality = readWhole(partner.quality, 1);
  cell.get('icon').src = `avatar${readText(partner.itemId)}`;
  cell.get('txtLv').text = `${readWhole(partner.lv, 1)}级`;
  cell.get('loadJob').src = readText(partner.type);
  cell.get('loadStar').src = `starRank${quality}`;
  UIUtils.setQualityBg(cell.get('imgBg'), quality);
}

/**
 * Shown only with a partner. `loadAttr` is left out because it depends on the loan as well.
 */
const FILLED_PARTS = ['loadJob', 'txtLv', 'LvBg', 'loadIcon', 'loadStar'] as const;

/** A partner to the waist. Without one the card is empty. */
export function showPartnerCard(card: ComponentMap['partnerCard'], partner: PartnerRecord | null | undefined): void {
  for (const part of FILLED_PARTS) card.get(part).visible = !!partner;
  card.get('loadAttr').visible = toNumber(partner?.isAssign) === 1;
  if (!partner) {
    card.get('loadBg').src = 'partnerCardBg001';
    card.get('txtName').text = '????';
    // The hidden parts keep their old pictures and texts, which the next partner overwrites.
    return;
  }
  const quality = readWhole(partner.quality, 1, 10);
  const id = readText(partner.itemId);
  UIUtils.setQualityCardBg(card.get('loadBg'), quality);
  card.get('loadIcon').src = id;
  card.get('loadAttr').src = 'btnpartner1';
  card.get('loadJob').src = readText(partner.type);
  card.get('loadStar').src = `starRank${quality}`;
  card.get('txtLv').text = `${readWhole(partner.lv, 1)}级`;
  card.get('txtName').text = nameOf(EntityType.PARTNER, id);
}
