/*
 * Fills one cell from a character record: the face, a bar that runs up to the pieces needed for
 * the next level, and the marks for a possible level-up and for being chosen.
 */
import { showPartnerCell } from '#display/partnerCell';
import type { CharRecord } from '#model/CharRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Somebody's face, with the pieces that he has and whether they reach for a level. */
export function showCharItem(cell: ComponentMap['cmpCharItem'], char: CharRecord, isChosen = false): void {
  const needed = AccessoryUtils.calLvUpNeedVal(toNumber(char.quality), toNumber(char.lv));
  const pieces = toNumber(char.val);
  showPartnerCell(cell.get('cmpFace'), char);
  Object.assign(cell.get('progLv'), { min: 0, max: needed, value: pieces });
  // Having exactly the needed number is enough: the mark shows as soon as the bar is full.
  cell.get('imgLvUp').visible = pieces >= needed;
  cell.get('imgSel').visible = cell.get('imgGlow').visible = cell.get('cmpFace').selected = isChosen;
}
