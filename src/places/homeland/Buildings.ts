import { BuildingType } from '#consts/BuildingType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { PropId } from '#consts/PropId';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { platform } from '#engine/platform';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BuildingInfo, type BuildingRecord } from '#model/BuildingInfo';
import { readList } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { type Building, readBuilding } from '#places/homeland/Building';
import type { BuildingWin } from '#places/homeland/BuildingWin';
import type { HomelandController } from '#places/homeland/HomelandController';
import { showPowerChange } from '#rules/grow';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';

const { ACADEMY, ARENA, BANK, CAMP, FOODFACTORY, HOSPITAL, HOUSE, SLOT, TIMBER, TOWER } = BuildingType;

/** Their effects count for the combat power. */
const strengthening: string[] = [ACADEMY, CAMP, HOSPITAL];
/** People work there. */
export const producing: string[] = [FOODFACTORY, TIMBER, BANK, TOWER];

/** What an upgrade takes from the stock. The workers' new number is told apart. */
const stock: string[] = [PropId.GOLD, PropId.MITHRIL, PropId.WOOD, PropId.FOOD];

const CHECK_MS = 10_000;
const AGAIN_MS = 10_000;
const ANOTHER_RUNS = 28002;
const WRONG_STATE = 28003;
const TOWNHALL_FIRST = 28006;

/** The window of a building. That of the prayers has a question of its own. */
function windowOf(type: string): number {
  if (producing.includes(type)) return ViewConst.HomelandBuildingValInfo;
  if (type === HOUSE) return ViewConst.HomelandHouse;
  return type === SLOT ? ViewConst.HomelandSlotInfo : ViewConst.HomelandBuildingInfo;
}

/** The buildings' levels: their windows, upgrades and what shortens those. */
export class Buildings {
  private readonly known = new Map<string, Building>();
  /** When the end of an upgrade may be asked about again. */
  private readonly nextAsk = new Map<string, number>();
  private check: TimerId = 0;

  constructor(private readonly owner: HomelandController) {
    owner.registerFunc(GameConst.HOMELAND_SHOW_BUILDING_INFO, this.info, this);
    owner.registerFunc(GameConst.HOMELAND_BUILDING_UPGRADE, this.upgrade, this);
    owner.registerFunc(GameConst.HOMELAND_UPDATED, this.updated, this);
    owner.registerFunc(GameConst.COMMON_SHOW_SPEED_UP, this.showSpeedUp, this);
    owner.registerFunc(GameConst.COMMON_SPEED_UP, this.speedUp, this);
    owner.registerFunc(GameConst.HOMELAND_BUILDING_SPEEDUP_AD, this.speedUpAd, this);
  }

  /** The homeland is entered. */
  begin(records: BuildingRecord[]): void {
    this.known.clear();
    this.nextAsk.clear();
    for (const record of readList(records)) {
      const building = readBuilding(record);
      this.known.set(building.type, building);
    }
  }

  get all(): Building[] {
    return [...this.known.values()];
  }

  startCheck(): void {
    this.stopCheck();
    this.chkLvUpedOp();
    this.check = every(CHECK_MS, () => this.chkLvUpedOp());
  }

  stopCheck(): void {
    cancelTimer(this.check);
  }

  /**
   * Whatever the server tells of a building comes here, and goes to its button, its open window and, when it makes the
   * player stronger, into the profile.
   */
  take(record: BuildingRecord | null | undefined): void {
    if (!record) return;
    const building = readBuilding(record);
    const { type, lv } = building;
    const former = this.known.get(type);
    this.known.set(type, building);
    this.strengthen(building);
    if (!this.owner.isHere) return;
    this.owner.view.refreshBtn(building);
    const window = this.openWindow(type);
    window?.setData(building);
    if (former && lv > former.lv) window?.playLvUpEffe();
  }

  private strengthen(building: Building): void {
    const { userInfo } = this.owner;
    const { type, lv } = building;
    if (userInfo.buildingInfo[type]?.lv === lv) return;
    const info = BuildingInfo.createBuilding(type, building)!;
    if (!strengthening.includes(type)) {
      userInfo.buildingInfo[type] = info;
      return;
    }
    const former = userInfo.total;
    UserinfoUtils.refreshBuilding(userInfo, info);
    showPowerChange(former);
  }

  /** The building's window, while it shows that building. */
  private openWindow(type: string): BuildingWin | null {
    const key = windowOf(type);
    const window = App.ViewManager.isShow(key) ? App.ViewManager.getView<BuildingWin>(key) : null;
    return window?.getType() === type ? window : null;
  }

  // ---- Windows

  private info(type: string): void {
    const { owner } = this;
    if (type === ARENA) {
      owner.applyFunc(GameConst.HOMELAND_SHOW_ARENA);
      return;
    }
    const open = App.SceneManager.whileHere((answer: Answer) => {
      for (const key of [ViewConst.HomelandBuildingInfo, ViewConst.HomelandBuildingValInfo, ViewConst.HomelandHouse]) {
        App.ViewManager.close(key);
      }
      if (type === SLOT) owner.prayers.getSlotInfo();
      else if (type === HOUSE) owner.workers.showHouse(answer);
      else this.open(windowOf(type), owner.userInfo, this.known.get(type), answer.crew);
    });
    owner.inquire('city.cityHandler.buildingInfo', { type }, (answer) => {
      this.take(answer.building);
      open(answer);
    });
  }

  private open(key: number, ...args: unknown[]): void {
    App.ViewManager.openWin(key, ...args);
  }

  // ---- Upgrades

  private upgrade(type: string): void {
    const { owner } = this;
    owner.inquire(
      'city.cityHandler.upgradeBuilding',
      { type },
      (answer) => {
        this.take(answer.building);
        if (!answer.balances && !answer.building?.balances) this.pay(readList(answer.cost));
      },
      (answer) => this.refuse(type, answer),
    );
  }

  /** An old server tells what it has taken, not what is left. */
  private pay(costs: { itemId?: string; val?: number }[]): void {
    const { owner } = this;
    for (const { itemId = '', val } of costs) {
      if (stock.includes(itemId)) UserinfoUtils.refreshBonus(owner.userInfo, itemId, -toNumber(val));
    }
    owner.showStock();
  }

  private refuse(type: string, { code, type: running, lv }: Answer): void {
    const { view } = this.owner;
    const name = nameOf(EntityType.BUILDING, Number(code) === ANOTHER_RUNS ? (running ?? type) : type);
    if ([ANOTHER_RUNS, WRONG_STATE].includes(Number(code))) view.showTipByCode(code, { name });
    else if (Number(code) === TOWNHALL_FIRST) view.showTipByCode(code, { lv });
    else view.showTipByCode(code);
  }

  /** A countdown has ended. Buttons and windows ask every second; the server hears it once, and after a failure later. */
  private updated(type: string): void {
    const now = platform.now();
    if (now < (this.nextAsk.get(type) ?? 0)) return;
    this.nextAsk.set(type, now + AGAIN_MS);
    this.owner.inquire(
      'city.cityHandler.buildingUpdated',
      { type },
      ({ building, val }) => {
        this.nextAsk.delete(type);
        this.take(building && { ...building, ...(val !== undefined && { remain: val }) });
      },
      (answer) => this.refuse(type, answer),
    );
  }

  private chkLvUpedOp(): void {
    const { owner } = this;
    if (!owner.isHere) {
      this.stopCheck();
      return;
    }
    owner.inquire(
      'city.cityHandler.chkBuildingUpgrade',
      {},
      ({ buildings }) => {
        for (const record of readList<BuildingRecord>(buildings)) {
          if (record.type === SLOT) owner.syncOutpost({ building: record });
          this.take(record);
        }
      },
      // The next one comes in a moment.
      () => {},
    );
  }

  // ---- Speed-ups

  private showSpeedUp(type: string, seconds: number): void {
    const { owner } = this;
    const open = App.SceneManager.whileHere(({ val }: Answer) =>
      this.open(ViewConst.HomelandUpgradeSpeedUp, toNumber(val), seconds, type, EntityType.BUILDING),
    );
    owner.inquire('bag.bagHandler.getSpeedUpInfo', {}, open);
  }

  private speedUp(val: number, type: string): void {
    this.hasten('city.cityHandler.speedUpBuildingUpgrade', { type, val });
  }

  private speedUpAd(type: string): void {
    this.hasten('city.cityHandler.speedUpBuildingUpgrade4AD', { type });
  }

  private hasten(route: string, body: { type: string; val?: number }): void {
    this.owner.inquire(
      route,
      body,
      ({ building, up, val }) => {
        if (toNumber(up) === 1) App.SoundManager.playEffect('cheer');
        this.take(building && { ...building, ...(val !== undefined && { remain: val }) });
      },
      (answer) => this.refuse(body.type, answer),
    );
  }
}
