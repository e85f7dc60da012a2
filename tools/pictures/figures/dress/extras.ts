/*
 * Merges the four tables of extras and draws those a wearer has from whichever table is passed, in
 * the order of `wearer.extras`; names that table lacks add nothing.
 */
import { airs } from '#tools/pictures/figures/dress/airs';
import { capes } from '#tools/pictures/figures/dress/capes';
import { gear } from '#tools/pictures/figures/dress/gear';
import { packs } from '#tools/pictures/figures/dress/packs';
import type { Wearer } from '#tools/pictures/figures/look';

export const extras = { ...capes, ...packs, ...gear, ...airs };
export type Extra = keyof typeof extras;

/** What somebody wears of a table. */
export const worn = (wearer: Wearer, table: Partial<Record<Extra, (wearer: Wearer) => string>>): string =>
  wearer.extras.map((name) => table[name]?.(wearer) ?? '').join('');
