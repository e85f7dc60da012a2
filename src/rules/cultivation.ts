import { resources } from '#engine/ResourceStore';
import type { UserInfo } from '#model/UserInfo';
import { SenseUtils } from '#rules/SenseUtils';
import { toNumber } from '#rules/toNumber';

/** The experience from which a level goes up to which. Experience is counted from the very start. */
export interface CultivationLevel {
  lv: number;
  min: number;
  max: number;
}
type CultivationTable = CultivationLevel[] | { catelog?: CultivationLevel[]; catalog?: CultivationLevel[] };

/** How a break begins: a tribulation leads into another realm. */
export type BreakKind = 'ordinary' | 'phase' | 'tribulation';

const REALM_LEVELS = 30;
const PHASE_LEVELS = 10;

// ---- The table

export function getCultivationLvCfg(): CultivationLevel[] {
  const table = resources.get<CultivationTable>('cult_json') ?? resources.get<CultivationTable>('lv_json');
  if (!table) return [];
  return Array.isArray(table) ? table : (table.catelog ?? table.catalog ?? []);
}

export function getCultivationLvItem(levels: CultivationLevel[], lv: number): CultivationLevel | undefined {
  return levels[lv]?.lv === lv ? levels[lv] : levels.find((level) => level.lv === lv);
}

/** What the player's progress is measured by: his level, else the one that his experience belongs to. */
export function currentBand({ lv, exp }: UserInfo): CultivationLevel | undefined {
  const levels = getCultivationLvCfg();
  const byExp = () => levels.find(({ min, max }) => exp >= min && exp <= max) ?? levels.at(-1);
  return getCultivationLvItem(levels, lv) ?? byExp();
}

// ---- Breaks

/** Whether the player has the experience for a breakthrough to the next level. */
export function canBreakCultivation(userInfo: UserInfo | null | undefined): boolean {
  if (!userInfo) return false;
  const levels = getCultivationLvCfg();
  const lv = toNumber(userInfo.lv) || 1;
  const max = getCultivationLvItem(levels, lv)?.max;
  return typeof max === 'number' && !!getCultivationLvItem(levels, lv + 1) && toNumber(userInfo.exp) >= max;
}

export function breakKindOf(toLv: number): BreakKind {
  if (toLv > 1 && (toLv - 1) % REALM_LEVELS === 0) return 'tribulation';
  return toLv > 1 && (toLv - 1) % PHASE_LEVELS === 0 ? 'phase' : 'ordinary';
}

// ---- News of the server

/** Level, experience and sense, as answers name them. */
export interface CultivationNews {
  lv?: unknown;
  exp?: unknown;
  sense?: unknown;
}

/** Values that are lower than the held ones are old, and those that the table doesn't know are none. */
export function raiseCultivation(userInfo: UserInfo, { lv, exp, sense }: CultivationNews): void {
  const level = toNumber(lv);
  const levels = getCultivationLvCfg();
  if (!levels.length || getCultivationLvItem(levels, level)) userInfo.lv = Math.max(userInfo.lv || 1, level);
  userInfo.exp = Math.max(userInfo.exp, toNumber(exp));
  userInfo.sense = Math.max(userInfo.sense, toNumber(sense));
}

/** After a break. What was asked before it no longer counts. */
export function takeBreak(userInfo: UserInfo, news: CultivationNews, answer: object): void {
  raiseCultivation(userInfo, news);
  SenseUtils.applySnapshot(userInfo, answer);
  userInfo.cultivationMutationEpoch++;
}
