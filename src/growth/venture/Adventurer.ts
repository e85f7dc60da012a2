import type { AbilityType } from '#consts/AbilityType';
import type { Stone } from '#growth/venture/stones';
import type { Id } from '#model/readRecord';
import type { NumberLike } from '#rules/toNumber';

export interface Adventurer extends Partial<Record<AbilityType, NumberLike>> {
  id?: Id;
  /** A partner's kind, maybe with "char_" before it. */
  itemId?: Id;
  lv?: NumberLike;
  exp?: NumberLike;
  cityId?: Id;
  /** To be given to abilities. */
  point?: NumberLike;
  stones?: Stone[];
}

export interface AdventurerSkill {
  itemId?: Id;
  lv?: NumberLike;
  /** 1 when it can rise. */
  lvUp?: NumberLike;
}
