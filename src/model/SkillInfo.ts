import type { Id } from '#model/readRecord';
import type { SkillProp } from '#rules/BuffUtils';
import type { SkillRecord } from '#rules/JoinerInfoUtils';
import type { NumberLike } from '#rules/toNumber';

/** A skill as the server sends it and characters keep it. The record of a battle action has the same fields. */
export interface SkillInfo extends SkillRecord {
  id?: Id;
  itemId?: Id;
  lv?: NumberLike;
  quality?: NumberLike;
  /** 1 when the leader has it equipped. */
  isFight?: NumberLike | boolean;
  prop?: SkillProp | null;
  /** Names the battle action. */
  __actionId?: string;
}
