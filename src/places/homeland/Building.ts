import { EntityStatus } from '#consts/EntityStatus';
import { platform } from '#engine/platform';
import { secondsUntil } from '#engine/timers';
import type { BuildingRecord } from '#model/BuildingInfo';
import { readText, readWhole } from '#model/readRecord';
import { toNumber } from '#rules/toNumber';

/** A building of the homeland, as the server has told of it last. */
export interface Building extends BuildingRecord {
  type: string;
  lv: number;
  employee: number;
  /** Seconds that the next level takes. */
  duration: number;
  isUpgrading: boolean;
  /** When that level is reached, by the engine's clock. */
  upgradeEnds: number;
}

export function readBuilding(record: BuildingRecord): Building {
  const duration = Math.max(0, toNumber(record.duration));
  return {
    ...record,
    type: readText(record.type),
    lv: readWhole(record.lv, 1),
    employee: readWhole(record.employee),
    duration,
    remain: record.remain ?? record.val,
    isUpgrading: toNumber(record.status) === EntityStatus.COMPOSITING,
    upgradeEnds: platform.now() + duration * 1000,
  };
}

/** Seconds until the next level. */
export function secondsLeft({ upgradeEnds }: Building): number {
  return secondsUntil(upgradeEnds);
}
