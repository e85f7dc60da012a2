import { BuildingType } from '#consts/BuildingType';
import { BuildingInfo, type BuildingRecord } from '#model/BuildingInfo';
import { readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { showPowerChange } from '#rules/grow';
import { UserinfoUtils } from '#rules/UserinfoUtils';

const { ACADEMY, CAMP, HOSPITAL } = BuildingType;

/** Their effects count for the combat power. */
const strengthening: string[] = [ACADEMY, CAMP, HOSPITAL];

/** Brings a building's new level into the profile. The player sees it when it makes him stronger. */
export function takeBuildingLevel(userInfo: UserInfo, record: BuildingRecord): void {
  const building = BuildingInfo.createBuilding(readText(record.type), record)!;
  const { type, lv } = building;
  const held = userInfo.buildingInfo[type];
  if (!lv || held?.lv === lv) return;
  if (strengthening.includes(type)) {
    const former = userInfo.total;
    UserinfoUtils.refreshBuilding(userInfo, building);
    showPowerChange(userInfo, former);
  } else if (held) held.lv = lv;
  else userInfo.buildingInfo[type] = building;
}
