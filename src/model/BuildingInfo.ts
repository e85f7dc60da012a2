import { type Id, readWhole } from '#model/readRecord';
import { type Affixed, copyAffixes } from '#rules/affixes';
import type { NumberLike } from '#rules/toNumber';

/** A building as the server sends it. */
export interface BuildingRecord extends Affixed {
  type?: Id;
  lv?: NumberLike;
  /** An `EntityStatus`. */
  status?: NumberLike;
  /** Seconds: what is left of an upgrade, or what the next one takes. */
  duration?: NumberLike;
  /** Who works there. */
  employee?: NumberLike;
  treasury?: unknown;
  maxLv?: NumberLike;
  maxed?: boolean;
  upgradeBlocked?: boolean;
  /** 2 when `upgradeCosts` holds the full list; else `upgrade` does, without the workers. */
  upgradeCostVersion?: number;
  upgradeCosts?: BuildingCost[];
  upgrade?: BuildingCost[];
  employeeCapacity?: NumberLike;
  // Of the prayer building: draws and building tickets of a day, draws that are left, tickets that were drawn.
  dailyDrawLimit?: number;
  dailyTicketLimit?: number;
  remain?: NumberLike;
  /** What is left of them, in the regular check. */
  val?: NumberLike;
  dailyTicketsClaimed?: NumberLike;
  /** What the player has of the homeland's stock. */
  balances?: Record<string, NumberLike> | null;
}

export interface BuildingCost {
  itemId: string;
  val: NumberLike;
}

/** One of the player's buildings. */
export class BuildingInfo {
  name = '';
  lv = 0;
  buff1 = '';
  buff1Val = 0;
  buff2 = '';
  buff2Val = 0;
  treasury = false;

  /** `type` is a `BuildingType`, also the building's key in the profile. */
  constructor(public type: string) {}

  static getFromCfg(type: string, record: BuildingRecord, entry: { name?: string } | null | undefined): BuildingInfo {
    const building = new BuildingInfo(type);
    building.name = entry?.name ?? '';
    building.lv = readWhole(record.lv);
    building.treasury = !!record.treasury;
    copyAffixes(building, record, 2, true);
    return building;
  }

  /** The building after a change: it has no name. None without a record. */
  static createBuilding(type: string, record: BuildingRecord | null | undefined): BuildingInfo | null {
    if (!record) return null;
    const building = new BuildingInfo(type);
    building.lv = readWhole(record.lv);
    copyAffixes(building, record, 2);
    return building;
  }
}
