import type { Id } from '#model/readRecord';
import type { SkillProp } from '#rules/BuffUtils';
import type { NumberLike } from '#rules/toNumber';

/** A skill as the server sends it and characters keep it. The record of a battle action has the same fields. */
export interface SkillInfo {
  id?: Id;
  itemId?: Id;
  lv?: NumberLike;
  quality?: NumberLike;
  /** Copies held toward the next level. */
  cnt?: NumberLike;
  /** An `EntityStatus`. */
  status?: NumberLike;
  /** 1 when the leader has it equipped. */
  isFight?: NumberLike | boolean;
  /** An `ActType`. */
  type?: string;
  /** What it does besides, a `BuffType`; "hp" for a heal. */
  buff?: string;
  /** A `Range`. */
  range?: string;
  /** Cool-down in ms. */
  cd?: NumberLike;
  /** Percent of the attack; of a skill without a base of its own, the damage itself. */
  val?: NumberLike;
  baseVal?: NumberLike;
  /** Growth a level, of `val` and of the base. */
  increase?: NumberLike;
  baseIncrease?: NumberLike;
  prop?: SkillProp | null;
  /** Combat power that its numbers don't show. */
  skillExtraPower?: NumberLike;
  extraPower?: NumberLike;
  /** Its combat power, once that of its owner is computed. */
  total?: number;
  /** Names the battle action. */
  __actionId?: string;
}
