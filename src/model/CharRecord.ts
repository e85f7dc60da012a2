import type { ItemRecord } from '#model/AccessoryInfo';
import type { Id } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { Affixed } from '#rules/affixes';
import type { NumberLike } from '#rules/toNumber';

/** A character or a monster as the server sends it. */
export interface CharRecord extends Affixed {
  id?: Id;
  /** Its kind in the object table. */
  itemId?: Id;
  unionId?: Id;
  /** Its job. */
  type?: string | null;
  city?: string | null;
  leader?: NumberLike | boolean;
  isFight?: NumberLike | boolean;
  status?: NumberLike;
  lv?: NumberLike;
  exp?: NumberLike;
  quality?: NumberLike;
  hp?: NumberLike;
  atk?: NumberLike;
  def?: NumberLike;
  wisdom?: NumberLike;
  agility?: NumberLike;
  fortune?: NumberLike;
  total?: NumberLike;
  val?: NumberLike;
  duration?: NumberLike;
  skills?: SkillInfo[] | null;
  equipment?: Record<string, ItemRecord | null> | null;
  /** Lent by another player, as the card marks it. */
  isAssign?: NumberLike;
  clanShared?: unknown;
  externalSourceType?: Id;
  externalOwnerName?: Id;
  externalOwnerPlayerId?: Id;
  externalReferenceId?: Id;
}
