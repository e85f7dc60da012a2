import { ArrayUtils } from '#framework/ArrayUtils';
import type { SkillInfo } from '#model/SkillInfo';
import { type Affixed, affixesOf } from '#rules/affixes';
import { CombatBuffUtils } from '#rules/CombatBuffUtils';
import { JoinerInfoUtils } from '#rules/JoinerInfoUtils';
import { roundUp } from '#rules/roundUp';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** What the power of an item or a character depends on: one of our records, or the server's. */
export interface PowerRecord extends Affixed {
  quality?: NumberLike;
  maxHp?: NumberLike;
  hp?: NumberLike;
  atk?: NumberLike;
  addAtk?: NumberLike;
  def?: NumberLike;
  addDef?: NumberLike;
  agility?: NumberLike;
  addAgility?: NumberLike;
  fortune?: NumberLike;
  addFortune?: NumberLike;
  skills?: SkillInfo[] | null;
}

/** Better items need fewer pieces; by quality, from 1 on. */
const PIECE_FACTORS = [Number.NaN, 1, 0.9, 0.82, 0.75, 0.69, 0.64, 0.6, 0.56, 0.53, 0.5];
const MAX_ITEM_LV = 9999;

/** Level-up, combat power and order of items and characters. */
export class AccessoryUtils {
  /** Pieces that the next level takes. NaN for an unknown quality, so that no comparison with it holds. */
  static calLvUpNeedVal(quality: number, lv: number): number {
    const level = toNumber(lv);
    const growth = 1 + 0.1 * level + 0.0065 * level ** 2;
    return Math.max(1, roundUp(growth * (PIECE_FACTORS[quality] ?? Number.NaN)));
  }

  /** The level that the pieces lead to, and those that are left. */
  static calLvUp(quality: number, lv: number, val: number): { lv: number; val: number } {
    while (lv < MAX_ITEM_LV && val >= AccessoryUtils.calLvUpNeedVal(quality, lv)) {
      val -= AccessoryUtils.calLvUpNeedVal(quality, lv);
      lv++;
    }
    return { lv, val };
  }

  /** The combat power. Fills the `total` of each skill. */
  static calTotal(record: PowerRecord | null | undefined): number {
    if (!record) return 0;
    const atk = toNumber(record.atk) + toNumber(record.addAtk);
    let total = AccessoryUtils.calBasePower(record) + AccessoryUtils.calAffixPower(record);
    for (const skill of Array.isArray(record.skills) ? record.skills : []) {
      if (!skill) continue;
      skill.total = JoinerInfoUtils.getSkillTotal(skill, atk);
      total += skill.total;
    }
    return roundUp(total);
  }

  /** The power of life and stats, not rounded. */
  static calBasePower(record: PowerRecord): number {
    return (
      (toNumber(record.maxHp) || toNumber(record.hp)) / 5 +
      8 * (toNumber(record.atk) + toNumber(record.addAtk)) +
      4 * (toNumber(record.def) + toNumber(record.addDef)) +
      20 * (toNumber(record.agility) + toNumber(record.addAgility)) +
      25 * (toNumber(record.fortune) + toNumber(record.addFortune))
    );
  }

  /** The power of the affixes that are combat effects, not rounded. */
  static calAffixPower(record: Affixed & { quality?: NumberLike }): number {
    const quality = toNumber(record.quality);
    return affixesOf(record).reduce(
      (sum, [id, value]) =>
        sum + AccessoryUtils.getAffixBasePower(id) * AccessoryUtils.normalizeChance(id, value, quality),
      0,
    );
  }

  static getAffixBasePower(id: string): number {
    return CombatBuffUtils.getPowerWeight(id);
  }

  /** The affix's chance as a fraction. */
  static normalizeChance(id: string, value: number, quality: number): number {
    if (CombatBuffUtils.isEffect(id)) return CombatBuffUtils.getTriggerChance(id, value, quality);
    return value > 1 ? value / 100 : value;
  }

  /** A copy of the list: what is in use first, then by kind, then the strongest first. */
  static sortAll<T extends object>(list: T[]): T[] {
    return ArrayUtils.getSingtonInstance().multiSort(list, [
      { key: 'isFight', order: 'desc' },
      { key: 'itemId', order: 'asc' },
      { key: 'total', order: 'desc' },
    ]);
  }
}
