import { GlobalCfg } from '#consts/GlobalCfg';
import { PropId } from '#consts/PropId';
import { resources } from '#engine/ResourceStore';
import type { BuildingCost, BuildingRecord } from '#model/BuildingInfo';
import { readList } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { type NumberLike, toNumber } from '#rules/toNumber';

type Balances = Record<string, NumberLike>;

export interface BalanceAnswer {
  balances?: Balances | null;
  building?: { balances?: Balances | null } | null;
  crew?: NumberLike;
}

/** Workers that a level takes, by the highest level that takes so many. */
const CREW_COSTS = [
  [20, 1],
  [30, 2],
  [50, 3],
  [60, 4],
  [70, 5],
  [80, 6],
  [90, 7],
  [GlobalCfg.MAX_BUILDING_LV, 9],
];

const COST_FIELDS: Record<string, 'gold' | 'crew' | 'wood' | 'food' | 'mithril'> = {
  [PropId.GOLD]: 'gold',
  [PropId.CREW]: 'crew',
  [PropId.WOOD]: 'wood',
  [PropId.FOOD]: 'food',
  [PropId.MITHRIL]: 'mithril',
};

const BALANCE_FIELDS = ['gold', 'crew', 'speedUp', 'wood', 'food', 'mithril', 'lottery'] as const;

/** Daily draws at some levels; in between they grow evenly. Each of these levels also brings a ticket. */
const PRAYERS = [
  [1, 5],
  [10, 20],
  [30, 50],
  [60, 90],
  [90, 130],
  [99, 150],
];
const LEAST_TICKETS = 2;

/** Costs, caps and quotas of the homeland's buildings. */
export class BuildingUtils {
  /** Workers for the next level; 0 when there is none. */
  static calLvNeedVal4Building(lv: number): number {
    if (!Number.isInteger(lv) || lv < 1) return 0;
    return CREW_COSTS.find(([upTo]) => lv + 1 <= upTo)?.[1] ?? 0;
  }

  static isBuildingMaxed(building: BuildingRecord | null | undefined): boolean {
    if (!building) return false;
    return !!building.maxed || toNumber(building.lv) >= (toNumber(building.maxLv) || GlobalCfg.MAX_BUILDING_LV);
  }

  /** What the next level costs; empty when there is no upgrade. */
  static getBuildingUpgradeCosts(building: BuildingRecord | null | undefined): { itemId: string; val: number }[] {
    if (!building || building.upgradeBlocked || BuildingUtils.isBuildingMaxed(building)) return [];
    const { upgradeCostVersion, upgradeCosts, upgrade } = building;
    if (upgradeCostVersion === 2 && Array.isArray(upgradeCosts)) return readList(upgradeCosts).map(readCost);

    const costs = readList(upgrade)
      .map(readCost)
      .filter(({ itemId }) => itemId !== PropId.CREW);
    const crew = BuildingUtils.calLvNeedVal4Building(toNumber(building.lv));
    return crew ? [...costs, { itemId: PropId.CREW, val: crew }] : costs;
  }

  static canAffordBuilding(building: BuildingRecord | null | undefined, userInfo: UserInfo): boolean {
    const costs = BuildingUtils.getBuildingUpgradeCosts(building);
    return costs.length > 0 && costs.every(({ itemId, val }) => toNumber(userInfo[COST_FIELDS[itemId]], -1) >= val);
  }

  /** Where the profile keeps what a cost is paid with. */
  static costField(itemId: string): 'gold' | 'crew' | 'wood' | 'food' | 'mithril' | undefined {
    return COST_FIELDS[itemId];
  }

  static getBuildingEmployeeCapacity(building: BuildingRecord | null | undefined): number {
    const given = Number(building?.employeeCapacity);
    if (Number.isFinite(given)) return Math.min(30, Math.max(1, Math.floor(given)));
    return Math.ceil((98 + 29 * (levelOf(building) - 1)) / 98);
  }

  /** Daily draws of the prayer building, and the building tickets among them. */
  static getBuildingPrayerQuota(building: BuildingRecord | null | undefined): { total: number; tickets: number } {
    const lv = levelOf(building);
    const next = PRAYERS.findIndex(([anchor]) => lv <= anchor);
    const [toLv, toDraws] = PRAYERS[next];
    const [fromLv, fromDraws] = PRAYERS[next - 1] ?? [0, 0];
    const draws = Math.floor((fromDraws * (toLv - lv) + toDraws * (lv - fromLv)) / (toLv - fromLv));
    const tickets = LEAST_TICKETS + PRAYERS.filter(([anchor]) => lv >= anchor).length;
    return { total: numberOr(building?.dailyDrawLimit, draws), tickets: numberOr(building?.dailyTicketLimit, tickets) };
  }

  /** Takes the balances that the answer names into the profile. */
  static applyOutpostBalances(userInfo: UserInfo, answer: BalanceAnswer): void {
    const balances = answer.balances ?? answer.building?.balances;
    for (const field of BALANCE_FIELDS) setBalance(userInfo, field, balances?.[field]);
    setBalance(userInfo, 'crew', answer.crew);
  }

  static calNeedMithril(lv: number): number {
    return (lv + 1) ** 3;
  }

  /** Seconds that an upgrade takes. */
  static calUpgradeDuration(kind: string, lv: number): number {
    const tables = resources.get<Record<string, Record<string, { duration?: number }>>>('slot_json');
    return tables?.[kind]?.[lv]?.duration || 600 * lv ** 3;
  }
}

/** An amount that is no number stays one that nothing covers. */
function readCost({ itemId, val }: BuildingCost): { itemId: string; val: number } {
  return { itemId: String(itemId), val: toNumber(val, Number.NaN) };
}

/** Null empties the balance; what is missing or no number leaves it. */
function setBalance(userInfo: UserInfo, field: (typeof BALANCE_FIELDS)[number], value: NumberLike | undefined): void {
  const balance = Number(value);
  if (Number.isFinite(balance)) userInfo[field] = balance;
}

function levelOf(building: BuildingRecord | null | undefined): number {
  return Math.min(GlobalCfg.MAX_BUILDING_LV, Math.max(1, Math.floor(toNumber(building?.lv))));
}

function numberOr(value: unknown, fallback: number): number {
  return typeof value === 'number' && Number.isFinite(value) ? value : fallback;
}
