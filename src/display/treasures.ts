/*
 * Fills the parts of screens that show a treasure: list tiles, faces, progress bars, names and
 * cards of values. The larger parts are put together from the smaller ones, so a change to
 * `showFace` reaches both tiles and cards. `growthOf` decides whether there are enough copies, for
 * the mark on a tile as well as for the colour of its bar. Nothing is kept here between calls.
 */
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { getPropIconName } from '#display/lookups';
import { getQualityColor, qualityTitle, setQualityBg } from '#display/qualities';
import { nameOf, shortNumber } from '#display/texts';
import { LangResService } from '#framework/LangResService';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import { readText, readWhole } from '#model/readRecord';
import { growthOf, isUsed, kindOf, type Treasure } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIText } from '#ui/UIText';

// What skills, amulets and horses have in common on all screens.

export const qualityOf = ({ quality }: Treasure): number => readWhole(quality, 1, 10);

/** A row of a list. */
export function showTile(tile: ComponentMap['treasureTile'], treasure: Treasure, isOdd: boolean): void {
  const { isReady } = growthOf(treasure);
  // Being used goes before the stripe, so a used treasure looks the same in odd and even rows.
  tile.get('imgBg').src = isUsed(treasure) ? 'rowJade' : isOdd ? 'rowOdd' : 'rowEven';
  tile.pages('use').selectedPage = isUsed(treasure) ? 'used' : 'idle';
  tile.pages('rise').selectedPage = isReady ? 'yes' : 'no';
  showFace(tile.get('cmpItem'), treasure);
  tile.get('imgName').src = `nameStrip${qualityOf(treasure)}`;
  tile.get('txtName').text = nameOf(kindOf(treasure), readText(treasure.itemId));
  // A quality without a colour sets null, so a tile filled again doesn't keep the colour of its
  // former treasure.
  tile.get('txtName').color = getQualityColor(qualityOf(treasure)) ?? null;
  showCopies(tile.get('progLv'), treasure);
}

/**
 * Shows picture, level and background. Skills have backgrounds of their own, named after the
 * quality; other kinds take the common frames.
 */
export function showFace(face: ComponentMap['treasureFace'], treasure: Treasure): void {
  const quality = qualityOf(treasure);
  if (kindOf(treasure) === EntityType.SKILL) face.get('imgBg').src = `skillLv${quality}`;
  else setQualityBg(face.get('imgBg'), quality);
  face.get('icon').src = readText(treasure.itemId);
  face.get('txtVal').text = `${readWhole(treasure.lv)}级`;
}

/** Gold tells that there are enough. */
export function showCopies(bar: ComponentMap['barCopies'], treasure: Treasure): void {
  const { held, needed, isReady } = growthOf(treasure);
  // The limits go in together with the value, since `needed` can differ from one treasure to the
  // next.
  Object.assign(bar, { min: 0, max: needed, value: held });
  // Both numbers are written as they are: 7 held of 5 needed reads "7/5".
  bar.get('title').text = `${held}/${needed}`;
  bar.get('bar').src = isReady ? 'barUpgrade' : 'barExp';
}

/** "[传奇]九天雷动" in the colour of the quality. */
export function showName(text: UIText, treasure: Treasure): void {
  text.text = qualityTitle(nameOf(kindOf(treasure), readText(treasure.itemId)), qualityOf(treasure));
  text.color = getQualityColor(qualityOf(treasure)) ?? null;
}

/**
 * The card's child, the item's field that it shows, and its icon. `as const` keeps the names as
 * literal types, so `card.get`, `item[stat]` and `labelOf` are checked against them.
 */
const ROWS = [
  ['cmpTotal', 'total', 'iconPower'],
  ['cmpHp', BuffType.HP, getPropIconName(BuffType.HP)],
  ['cmpDef', BuffType.DEF, getPropIconName(BuffType.DEF)],
  ['cmpAtk', BuffType.ATK, getPropIconName(BuffType.ATK)],
  ['cmpTalent', 'talent', 'iconWis'],
] as const;

/** The values of an amulet or a horse; beside another one they tell which is better. */
export function showRoll(card: ComponentMap['rollCard'], item: AccessoryInfo, other?: AccessoryInfo): void {
  card.get('imgTitle').src = `rollCard${item.quality}`;
  showFace(card.get('cmpItem'), item);
  showName(card.get('txtName'), item);
  for (const [part, stat, icon] of ROWS) {
    const row = card.get(part);
    // Without another item, or where that one lacks the value, the item is compared with itself
    // and the row shows no change. 120 beside 100 gives `up`, 80 beside 100 `down`. Text that is
    // no number gives `none`, because NaN is neither greater nor less.
    const [value, former] = [Number(item[stat]), Number(other?.[stat] ?? item[stat])];
    row.get('icon').src = icon;
    row.get('labName').text = labelOf(stat);
    // The talent is shown as the item has it, the other values in their short form.
    row.get('txtVal').text = stat === 'talent' ? item.talent : shortNumber(value);
    row.pages('change').selectedPage = value > former ? 'up' : value < former ? 'down' : 'none';
  }
}

/**
 * The words for the total and the talent stand in other groups of the language table. A new stat
 * in `ROWS` needs a word in the group `prop` or a case here.
 */
function labelOf(stat: (typeof ROWS)[number][1]): string {
  if (stat === 'total') return LangResService.getGameUI('player', 'txtTotal');
  return stat === 'talent' ? LangResService.getGameUI('leader', 'txtTalent') : LangResService.getGameUI('prop', stat);
}
