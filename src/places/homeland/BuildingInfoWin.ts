import { BuildingWin } from '#places/homeland/BuildingWin';

/** A building where nobody works. */
export class BuildingInfoWin extends BuildingWin {
  protected readonly component = 'cmpBuildingInfo';
}
