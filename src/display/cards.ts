/*
 * Fills the two kinds of item cards, one for equipment and one for items that grow by pieces. Both
 * share the title, the item cell and the affix text, while the stats are laid out differently:
 * equipment packs its values into up to three rows, the piece card addresses labelled fields by
 * name. Components are reused, so rows without a value are hidden explicitly. The equipment card
 * writes a looked-up name and type back into the record that it is given.
 */
import { BuffType } from '#consts/BuffType';
import { EntityType } from '#consts/EntityType';
import { setCardBuff } from '#display/affixLines';
import { getPropIconName } from '#display/lookups';
import { getQualityColor, qualityTitle, setQualityBg } from '#display/qualities';
import { nameOf, shortNumber } from '#display/texts';
import { LangResService } from '#framework/LangResService';
import type { ItemRecord } from '#model/AccessoryInfo';
import { readWhole } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { ItemUtils } from '#rules/ItemUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import type { UIImage } from '#ui/UIImage';
import { UIText } from '#ui/UIText';

/** An item: one of our records, or the server's. */
interface CardRecord extends ItemRecord {
  type?: string;
  name?: string;
  total?: NumberLike;
}

/**
 * An optional sign, digits, an optional fraction and an optional percent sign, so "+5.23%" is
 * matched as one piece.
 */
const AMOUNT = /[+-]?\d+(\.\d+)?%?/g;
const EMPHASIS = '#D66922';
/**
 * The keys are the endings of child names, such as `labAtk` and `txtAtk`; the values are fields of
 * the record.
 */
const stats = { Hp: 'hp', Atk: 'atk', Def: 'def', Agility: 'agility', Fortune: 'fortune' } as const;

/** Fills the card of a piece of equipment. */
export function setCard(card: ComponentMap['equipmentCard'], item: CardRecord | null | undefined): void {
  if (!item) return;
  // A record without a name gets name and type written into it, which the caller sees too and
  // which spares the lookup next time. One that has a name keeps its type as it is.
  if (!item.name) {
    item.name = nameOf(EntityType.EQUIPMENT, String(item.itemId));
    item.type = ItemUtils.getClientType(EntityType.EQUIPMENT, String(item.itemId));
  }
  showTitle(card, item.name, item.quality, 'gearCard');
  showItem(card.get('cmpIcon'), item);

  const rows = [card.get('cmpAbility1'), card.get('cmpAbility2'), card.get('cmpAbility3')];
  const values = cardStats(item);
  // `cardStats` may return fewer values than there are rows; the rest receive undefined and hide.
  for (const [index, row] of rows.entries()) showStat(row, values[index]);
  // The page follows the number of values: one selects page 0, three select page 2. The life is
  // always listed, so the index cannot become negative.
  card.pages('stats').selectedIndex = values.length - 1;
  card.get('cmpTotal').get('txtVal').text = shortNumber(item.total);

  showAffixes(card, item);
}

/** Below a heading, with their numbers in colour. Tells whether there are any. */
export function showAffixes(card: UIComponent<{ txtBuff: UIText; cmpBuff: UIComponent }>, item: ItemRecord): boolean {
  const affixes = card.get('txtBuff');
  setCardBuff(affixes, item);
  // Must follow `setCardBuff`, which writes the plain text. `$&` stands for the matched amount, so
  // "+3" becomes "[color=#D66922]+3[/color]".
  affixes.text = affixes.text.replace(AMOUNT, `[color=${EMPHASIS}]$&[/color]`);
  card.get('cmpBuff').visible = affixes.text !== '';
  return affixes.text !== '';
}

/** What a card lists: the life, and attack and defence if the piece has them. */
export function cardStats({ hp, atk, def }: ItemRecord): [stat: string, value: number][] {
  const stats: [stat: string, value: number][] = [
    [BuffType.HP, toNumber(hp)],
    [BuffType.ATK, toNumber(atk)],
    [BuffType.DEF, toNumber(def)],
  ];
  // The life stays even at 0, while attack and defence drop out at 0.
  return stats.filter(([stat, value]) => stat === BuffType.HP || value);
}

/** Fills the card of an item that grows by pieces. The record's type is its kind in the object table. */
export function setCard2(card: ComponentMap['pieceCard'], record: CardRecord & { type: string }): void {
  const [id, quality] = [String(record.itemId), toNumber(record.quality)];
  // Pieces for the next level, which depend on quality and present level. The tip and the "1/2"
  // text both use this number.
  const needed = AccessoryUtils.calLvUpNeedVal(quality, toNumber(record.lv));
  const pieces = toNumber(record.val);
  const cell = card.get('cmpAvatar');
  // The cell carries the whole record itself, not a copy, so later changes to the record show
  // through `data`.
  cell.data = record;
  cell.get('imgTip').visible = pieces >= needed;
  showItem(cell, record);

  showTitle(card, nameOf(record.type, id), quality, 'nameStrip');
  card.get('labPiece').text = LangResService.getGameUI('common', 'piece');
  card.get('txtPiece').text = `${pieces}/${toNumber(needed)}`;
  const desp = card.find('txtDesp', UIText);
  // The description's text field is optional on this card.
  if (desp) desp.text = ItemUtils.getVal<string>(record.type, id, 'desp');

  const ability = card.get('cmpAbility');
  ability.get('txtTalent').text = record.talent;
  for (const [part, stat] of Object.entries(stats)) {
    // Labels and values are looked up separately and either may be absent, so a layout can leave
    // some stats out.
    const [label, value] = [ability.find(`lab${part}`, UIText), ability.find(`txt${part}`, UIText)];
    if (label) label.text = LangResService.getGameUI('prop', stat);
    if (value) value.text = shortNumber(record[stat]);
  }
  card.get('cmpTotal').get('txtTotal').text = shortNumber(AccessoryUtils.calTotal(record));
  setCardBuff(card.get('txtBuff'), record);
}

/** The ground's picture has the colour of the quality. */
function showTitle(
  card: UIComponent<{ txtName: UIText; imgTitle: UIImage }>,
  name: string,
  given: NumberLike | undefined,
  ground: string,
): void {
  // Read with the bounds 1 and 10, because the number becomes part of a picture's name: quality 7
  // gives "gearCard7".
  const quality = readWhole(given, 1, 10);
  const text = card.get('txtName');
  text.text = qualityTitle(name, quality);
  text.color = getQualityColor(quality) ?? null;
  card.get('imgTitle').src = `${ground}${quality}`;
}

function showItem(cell: ComponentMap['cmpItemProp088'], { itemId, lv, quality }: CardRecord): void {
  cell.get('icon').src = String(itemId);
  cell.get('txtVal').text = `${toNumber(lv)}级`;
  setQualityBg(cell.get('imgBg'), toNumber(quality));
}

/** A row without a value hides. */
function showStat(row: ComponentMap['cardRow'], entry: [stat: string, value: number] | undefined): void {
  row.visible = !!entry;
  if (!entry) return;
  const [stat, value] = entry;
  row.get('icon').src = getPropIconName(stat);
  row.get('labName').text = LangResService.getGameUI('prop', stat);
  // The life is written in full, the others in short form: an attack of 12800 reads "1.28万".
  row.get('txtVal').text = stat === BuffType.HP ? value : shortNumber(value);
}
