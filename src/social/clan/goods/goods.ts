import { EntityType } from '#consts/EntityType';
import { getHerbQualityName } from '#display/qualities';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { LangResService } from '#framework/LangResService';
import { type Id, readText, readWhole } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

/** Some herbs or pills of a kind, as the clan trades them. */
export interface Goods {
  itemId?: Id;
  /** "herb" or "pill". */
  type?: string;
  quality?: NumberLike;
  quantity?: NumberLike;
}

/** Shows the goods in a cell of a list, with their number or another one. */
export function showGoods(cell: ComponentMap['cmpItemProp112'], goods: Goods, value: unknown = goods.quantity): void {
  UIUtils.setQualityBg(cell.get('imgBg'), readWhole(goods.quality, 1));
  cell.icon = readText(goods.itemId);
  cell.get('txtVal').text = shortNumber(value);
  for (const mark of ['imgMask', 'imgTip', 'imgSel'] as const) cell.get(mark).visible = false;
}

/** What the object table says of it; empty texts for what it lacks. */
export function describeGoods({ type, itemId }: Goods): { name: string; desp: string } {
  const kind = readText(type);
  const id = readText(itemId);
  const entry = kind && id ? LangResService.getGameObj<{ name?: string; desp?: string }>(kind, id) : undefined;
  return { name: entry?.name ?? '', desp: entry?.desp ?? '' };
}

export function goodsName(goods: Goods): string {
  return describeGoods(goods).name;
}

/** The name with the word for the quality of a herb; pills carry theirs. */
export function fullGoodsName(goods: Goods): string {
  const name = goodsName(goods);
  return name && goods.type === EntityType.HERB ? getHerbQualityName(readWhole(goods.quality, 1)) + name : name;
}

/** The name as tasks have it: herbs with the word for their quality, of which there are two; pills carry theirs. */
export function taskGoodsName(goods: Goods): string {
  if (goods.type === EntityType.PILL) return goodsName(goods);
  const word = readWhole(goods.quality) === 4 ? 'clanTaskQuality4' : 'clanTaskQuality3';
  return LangResService.getGameUI('common', word) + goodsName(goods);
}
