/*
 * Draws the rival's land with a button for each building he has, and marks those that can be
 * attacked. The table sites pairs buttons with building types and drives the taps, the titles and
 * the marks. open fills levels from the records, and showSites and markDestructible read them from
 * there. The view decides nothing about an attack: it sends the tapped type to the controller,
 * which calls markTreasuries, markDestructible and lower in return.
 */
import { BuildingType } from '#consts/BuildingType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { spreadTerraces } from '#display/terraces';
import { nameOf } from '#display/texts';
import { ValleyLife } from '#display/ValleyLife';
import { BasePanel } from '#framework/BasePanel';
import type { BuildingRecord } from '#model/BuildingInfo';
import { readList, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/**
 * A building type that is missing here has no button, so it is neither shown nor open to a tap.
 */
const sites = [
  ['btnAcademy', BuildingType.ACADEMY],
  ['btnPub', BuildingType.TOWER],
  ['btnCamp', BuildingType.CAMP],
  ['btnTownHall', BuildingType.TOWNHALL],
  ['btnBank', BuildingType.BANK],
  ['btnHospital', BuildingType.HOSPITAL],
] as const;
const treasuries: string[] = [BuildingType.TOWNHALL, BuildingType.BANK, BuildingType.HOSPITAL];

/** The homeland of a rival. */
export class OppolandView extends BasePanel {
  declare protected _view: ComponentMap['panelArenaHomeland'];
  private life!: ValleyLife;
  /**
   * Levels by building type for the current visit. A type without an entry has its button hidden.
   */
  private readonly levels = new Map<string, number>();

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelArenaHomeland');
    this.life = new ValleyLife(this._view.get('cmpHomeland'));
    this._view.get('cmpPanelTitle').get('btnBackHome').onTap = () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
    for (const [name, type] of sites) {
      this._view.get('cmpHomeland').get(name).onTap = () => this.applyFunc(GameConst.OPPOLAND_ARENA, type);
    }
  }

  override open(_userInfo: UserInfo, buildings: BuildingRecord[], _id: string, name: string): void {
    super.open();
    this._view.get('cmpPanelTitle').get('txtTitle').text = `${name}的家园`;
    // The view is used again for the next visit, so the levels of the last rival must go first.
    this.levels.clear();
    for (const { type, lv } of readList(buildings)) this.levels.set(String(type), readWhole(lv, 1));
    this.showSites();
    // Takes away marks left from an earlier choice; new ones come with the next choice.
    this.mark(() => false);
    this.life.begin();
    // Sent last, because the controller opens the menu on it and the land should be complete by
    // then.
    this.applyFunc(GameConst.OPPOLAND_INITED);
  }

  override close(...args: unknown[]): void {
    // Ends what open began with life.begin, before the panel itself closes.
    this.life.end();
    super.close(...args);
  }

  override onResize(): void {
    spreadTerraces(this._view.get('cmpHomeland'));
  }

  markTreasuries(): void {
    this.mark((type) => treasuries.includes(type));
  }

  /** Nothing is left of a building of the first level. */
  markDestructible(): void {
    // An unknown level counts as 1 and is not marked.
    this.mark((type) => (this.levels.get(type) ?? 1) > 1);
  }

  /**
   * Takes off one level but never goes below 1: 4 becomes 3, and 1 stays 1. The titles are written
   * anew afterwards.
   */
  lower(type: string): void {
    this.levels.set(type, Math.max(1, (this.levels.get(type) ?? 1) - 1));
    this.showSites();
  }

  private showSites(): void {
    for (const [name, type] of sites) {
      const button = this._view.get('cmpHomeland').get(name);
      button.visible = this.levels.has(type);
      button.title = `${nameOf(EntityType.BUILDING, type)} LV.${this.levels.get(type)}`;
    }
  }

  /**
   * Sets the mark of every site, on or off, so a new choice replaces the old marks.
   */
  private mark(isTarget: (type: string) => boolean): void {
    for (const [name, type] of sites) this._view.get('cmpHomeland').get(name).get('imgAtk').visible = isTarget(type);
  }
}
