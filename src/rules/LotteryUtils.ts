import { BuffType } from '#consts/BuffType';
import { resources } from '#engine/ResourceStore';
import type { Affixed } from '#rules/affixes';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** What automatic drawing keeps: the lowest quality, and wanted affixes, each empty or "none" when unused. */
export interface LotteryFilter {
  equipment?: NumberLike;
  buff1?: string;
  buff2?: string;
  buff3?: string;
  buff4?: string;
}

/** A level of the shop's draws and the experience that it spans. */
export interface UnsealLevel {
  lv: string;
  min: number;
  max: number;
  val: number;
}

type Levels = Record<string, { min: number; max: number }>;

export class LotteryUtils {
  /** Whether automatic drawing keeps the piece. */
  static chkAuto(item: Affixed & { quality?: NumberLike }, filter: LotteryFilter | null | undefined): boolean {
    if (!filter) return true;
    if (toNumber(item.quality) < toNumber(filter.equipment)) return false;
    const wanted = [filter.buff1, filter.buff2, filter.buff3, filter.buff4].filter((id) => id && id !== BuffType.NONE);
    return !wanted.length || wanted.some((id) => id === item.buff1 || id === item.buff2);
  }

  /** The level that the experience reaches in the draws for "skill", "partner" or "amulet"; the last one beyond it. */
  static getUnsealVal(kind: string, val: number): UnsealLevel {
    const levels = Object.entries(resources.get<Record<string, Levels>>('slot_json')?.[kind] ?? {});
    const reached = levels.find(([, { min, max }]) => min <= val && val <= max) ?? levels.at(-1);
    const [lv, { min, max }] = reached ?? ['1', { min: 0, max: 0 }];
    return { lv, min, max, val };
  }
}
