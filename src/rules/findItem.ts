import { EntityType } from '#consts/EntityType';
import { PropId } from '#consts/PropId';
import { LangResService } from '#framework/LangResService';

interface Item {
  name: string;
  desp?: string;
}

/** The sections of the object table that hold what a player can be given. No id stands in two of them. */
const kinds = [
  EntityType.ITEM,
  EntityType.GIFT,
  EntityType.HERB,
  EntityType.PILL,
  EntityType.RECIPE,
  EntityType.EQUIPMENT,
  EntityType.SKILL,
  EntityType.AMULET,
  EntityType.HORSE,
  EntityType.PARTNER,
  EntityType.SLOT,
];

/** What is counted, not held: the table has only packs of it. */
const currencies: Record<string, string> = {
  [PropId.GOLD]: 'coin',
  [PropId.DIAMOND]: 'diamond',
  iconGold: 'coin',
  iconExp: 'exp',
};

/** Name and description of any item. */
export function findItem(itemId: string): Item {
  if (currencies[itemId]) return { name: LangResService.getGameUI('common', currencies[itemId]) };
  for (const kind of kinds) {
    const item = LangResService.getGameObjs<Item>(kind)[itemId];
    if (item) return item;
  }
  return { name: LangResService.getGameUI('common', 'unknow') };
}
