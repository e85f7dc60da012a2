import { SingtonClass } from '#framework/SingtonClass';

export interface SortCriterion {
  key: string;
  order: 'asc' | 'desc';
}

const collator = new Intl.Collator('zh-Hans-CN');

export class ArrayUtils extends SingtonClass {
  /** A sorted copy: the first criterion on which two elements differ decides. A missing or empty list comes back as it is. */
  multiSort<L extends object[] | null | undefined>(list: L, criteria: SortCriterion[]): L {
    if (!list?.length) return list;
    return [...list].sort((a, b) => compareBy(criteria, a, b)) as L;
  }

  forEach<T>(list: T[], fn: (item: T) => void, thisObj?: unknown): void {
    for (const item of list) fn.call(thisObj, item);
  }
}

function compareBy(criteria: SortCriterion[], a: object, b: object): number {
  for (const { key, order } of criteria) {
    const result = compare(Reflect.get(a, key), Reflect.get(b, key));
    if (result) return order === 'asc' ? result : -result;
  }
  return 0;
}

/** Missing values come first. Dates, booleans and texts of digits compare as numbers, but two texts always as texts. */
function compare(a: unknown, b: unknown): number {
  if (a === b) return 0;
  if (a == null || b == null) return Number(b == null) - Number(a == null);
  const areTexts = typeof a === 'string' && typeof b === 'string';
  const difference = areTexts ? Number.NaN : Number(a) - Number(b);
  return Number.isNaN(difference) ? collator.compare(String(a), String(b)) : difference;
}
