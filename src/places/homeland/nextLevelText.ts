import { BuildingType } from '#consts/BuildingType';
import type { Building } from '#places/homeland/Building';
import { producing } from '#places/homeland/Buildings';
import { BuildingUtils } from '#rules/BuildingUtils';

/** What the next level is sure to bring. The effects of the other buildings are the server's to tell. */
export function nextLevelText(building: Building): string {
  const next = { lv: building.lv + 1 };
  if (BuildingUtils.isBuildingMaxed(building)) return '';
  if (building.type === BuildingType.TOWNHALL) return `下一级：其他建筑可升至 ${next.lv} 级`;
  if (building.type === BuildingType.SLOT) {
    return `下一级：每日随机奖励 ${BuildingUtils.getBuildingPrayerQuota(next).total} 份`;
  }
  const places = BuildingUtils.getBuildingEmployeeCapacity(next);
  return producing.includes(building.type) ? `下一级：可安排 ${places} 人工作` : '';
}
