/*
 * Small lookups from game values to what the screens show: icon names, tax texts, the tint of a
 * union and children found by path. Unknown input is answered with undefined, null or a default
 * and not with an error, so callers of the first two kinds must handle the gap.
 */
import type { ColorMatrix } from 'pixi.js';
import { JoinerType } from '#consts/JoinerType';
import { TaxType } from '#consts/TaxType';
import { LangResService } from '#framework/LangResService';
import type { UIComponent } from '#ui/UIComponent';
import type { UINode } from '#ui/UINode';

const propIcons: Record<string, string> = {
  hp: 'iconAbilityHp',
  atk: 'iconAbilityAtk',
  def: 'iconAbilityDef',
  agility: 'iconAbilityAgi',
  wisdom: 'iconAbilityWisdom',
  fortune: 'iconAbilityLuk',
};

const taxLevels: Record<number, string> = { [TaxType.HIGH]: 'high', [TaxType.MIDDLE]: 'middle', [TaxType.LOW]: 'low' };

/** What each union's colour leaves of red, green and blue. */
const unionTints: Record<string, [red: number, green: number, blue: number]> = {
  '300002': [1, 0.7, 0.5],
  '300003': [1, 0.95, 0.5],
  '300004': [0.5, 0.66, 1],
  '300005': [1, 0.5, 0.5],
  '300006': [1, 0.5, 1],
  '300007': [0.5, 1, 0.5],
  '300008': [0.5, 0.5, 0.5],
};
const ownTint = [0.5, 1, 1];

/**
 * Taken off `LangResService` and called on their own, so neither may rely on `this` unless it is
 * bound.
 */
export const { getGameObj: getGameObjProp, getGameUI: getGameUIProp } = LangResService;

export function getJoinerTypeIcon(job: string): string | undefined {
  // A known job is its own icon name; any other gives undefined.
  return Object.values(JoinerType).find((type) => type === job);
}

export function getPropIconName(stat: string): string {
  // Upper and lower case do not matter, and a stat without an icon of its own gets the general
  // one.
  return propIcons[stat.toLowerCase()] ?? 'iconAbilityBuff';
}

export function getTaxLvStr(rate: number): string | undefined {
  // Rates outside the table give undefined before any text is looked up.
  return taxLevels[rate] && LangResService.getGameUI('lv', taxLevels[rate]);
}

/** The matrix of a filter that tints grey pictures in the union's colour. */
export function getUnionColor(unionId: string | number): ColorMatrix {
  // The factors sit on the diagonal and opacity stays as it is. For "300002" a grey of 200 becomes
  // 200, 140, 100. Ids outside the table take `ownTint`.
  const [red, green, blue] = unionTints[unionId] ?? ownTint;
  // biome-ignore format: a row a colour
  return [
    red, 0, 0, 0, 0,
    0, green, 0, 0, 0,
    0, 0, blue, 0, 0,
    0, 0, 0, 1, 0,
  ];
}

/** The child along a path such as "cmpEntry.cmpBottomEntry.btnShop". */
export function findCmp(component: UIComponent | null | undefined, path: string | null | undefined): UINode | null {
  return component?.find(path ?? '') ?? null;
}
