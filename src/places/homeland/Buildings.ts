import { BuildingType } from '#consts/BuildingType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { nameOf } from '#display/texts';
import { platform } from '#engine/platform';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import type { BuildingRecord } from '#model/BuildingInfo';
import { readList, readText } from '#model/readRecord';
import type { Answer } from '#net/Answer';
import { Freshness } from '#net/Freshness';
import { type Building, readBuilding } from '#places/homeland/Building';
import type { BuildingWin } from '#places/homeland/BuildingWin';
import type { HomelandController } from '#places/homeland/HomelandController';
import { BuildingUtils } from '#rules/BuildingUtils';
import { addToBalance, takeStock } from '#rules/balances';
import { takeBuildingLevel } from '#rules/takeBuildingLevel';
import { type NumberLike, toNumber } from '#rules/toNumber';

const { ARENA, BANK, FOODFACTORY, HOUSE, SLOT, TIMBER, TOWER } = BuildingType;

/** People work there. */
export const producing: string[] = [FOODFACTORY, TIMBER, BANK, TOWER];

const PRAYERS = 'prayers';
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
  /** Ends that the server has refused once. */
  private readonly early = new Set<string>();
  private readonly freshness = new Freshness();
  private prayers: Partial<Building> = {};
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
    this.early.clear();
    for (const record of readList(records)) {
      const building = readBuilding(record);
      this.known.set(building.type, building);
      // What was asked before knows less.
      this.freshness.takes(building.type, {});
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

  get(type: string): Building | undefined {
    return this.known.get(type);
  }

  /** Whatever an answer tells of buildings comes here, and into the profile when it makes the player stronger. */
  book(answer: Answer): void {
    for (const record of recordsIn(answer)) {
      const building = readBuilding(record);
      if (!this.freshness.takes(building.type, answer)) continue;
      takeStock(this.owner.userInfo, answer, { building: record });
      const isPrayedSince = building.type === SLOT && this.freshness.isOld(PRAYERS, answer);
      this.known.set(building.type, { ...building, ...(isPrayedSince && this.prayers) });
      takeBuildingLevel(this.owner.userInfo, building);
    }
  }

  /** What a prayer leaves for the day. Its answer holds no record of the temple. */
  takePrayers(answer: Answer, left: Partial<Building>): void {
    if (!this.freshness.takes(PRAYERS, answer)) return;
    this.prayers = Object.fromEntries(Object.entries(left).filter(([, value]) => value !== undefined));
    const temple = this.known.get(SLOT);
    if (temple) this.known.set(SLOT, { ...temple, ...this.prayers });
  }

  /** The buildings on the screen and in their windows. */
  show(answer: Answer): void {
    for (const { type } of recordsIn(answer)) {
      const building = this.known.get(readText(type));
      if (!building) continue;
      this.owner.view.refreshBtn(building);
      const window = this.openWindow(building.type);
      const hasRisen = window && building.lv > window.level;
      window?.setData(building);
      if (hasRisen) window.playLvUpEffe();
    }
  }

  /** The stock has changed, and with it what the player can afford. */
  showStock(): void {
    const { HomelandBuildingInfo, HomelandBuildingValInfo, HomelandHouse, HomelandSlotInfo } = ViewConst;
    for (const key of [HomelandBuildingInfo, HomelandBuildingValInfo, HomelandHouse, HomelandSlotInfo]) {
      App.ViewManager.getShown<BuildingWin>(key)?.showStock();
    }
  }

  /** The building's window, while it shows that building. */
  private openWindow(type: string): BuildingWin | null {
    const window = App.ViewManager.getShown<BuildingWin>(windowOf(type));
    return window?.getType() === type ? window : null;
  }

  // ---- Windows

  /** Of several buildings that were tapped only the last one opens. */
  private info(type: string): void {
    const { owner } = this;
    if (type === ARENA) {
      owner.applyFunc(GameConst.HOMELAND_SHOW_ARENA);
      return;
    }
    const isWanted = App.ViewManager.want(ViewConst.Homeland);
    const show = (answer: Answer) => {
      if (!isWanted()) return;
      for (const key of [ViewConst.HomelandBuildingInfo, ViewConst.HomelandBuildingValInfo, ViewConst.HomelandHouse]) {
        App.ViewManager.close(key);
      }
      if (type === SLOT) owner.prayers.getSlotInfo(isWanted);
      else if (type === HOUSE) owner.workers.showHouse(answer);
      else this.open(windowOf(type), owner.userInfo, this.known.get(type), answer.crew);
    };
    owner.askHome('buildingInfo', { type }, { show, reload: undefined });
  }

  private open(key: number, ...args: unknown[]): void {
    App.ViewManager.openWin(key, ...args);
  }

  // ---- Upgrades

  private upgrade(type: string): void {
    this.owner.askHome(
      'upgradeBuilding',
      { type },
      {
        book: (answer) => {
          if (!answer.balances && !answer.building?.balances) this.pay(answer);
        },
      },
    );
  }

  /** An old server tells what it has taken, not what is left. The workers' new number is told apart. */
  private pay(answer: Answer): void {
    for (const { itemId, val } of readList<{ itemId?: string; val?: NumberLike }>(answer.cost)) {
      const field = BuildingUtils.costField(readText(itemId));
      if (field && field !== 'crew') addToBalance(this.owner.userInfo, answer, field, -toNumber(val));
    }
  }

  /** Some messages name the building. */
  refuse(type: string, { code, type: running, lv }: Answer): void {
    const { view } = this.owner;
    const name = nameOf(EntityType.BUILDING, Number(code) === ANOTHER_RUNS ? (running ?? type) : type);
    if ([ANOTHER_RUNS, WRONG_STATE].includes(Number(code))) view.showTipByCode(code, { name });
    else if (Number(code) === TOWNHALL_FIRST) view.showTipByCode(code, { lv });
    else view.showTipByCode(code);
  }

  /** A countdown has ended. The homeland asks every second; the server hears it once, and after a failure later. */
  private updated(type: string): void {
    const now = platform.now();
    if (now < (this.nextAsk.get(type) ?? 0)) return;
    this.nextAsk.set(type, now + AGAIN_MS);
    this.owner.askHome(
      'buildingUpdated',
      { type },
      {
        book: () => {
          this.nextAsk.delete(type);
          this.early.delete(type);
        },
        refuse: (answer) => {
          // The server may count the last second a little later.
          if (this.early.delete(type)) this.refuse(type, answer);
          else {
            this.early.add(type);
            this.nextAsk.delete(type);
          }
        },
        reload: undefined,
      },
    );
  }

  private chkLvUpedOp(): void {
    // After a failure the next one comes in a moment.
    if (this.owner.isHere) this.owner.askHome('chkBuildingUpgrade', {}, { refuse: () => {}, reload: undefined });
    else this.stopCheck();
  }

  // ---- Speed-ups

  private showSpeedUp(type: string, seconds: number): void {
    const show = ({ val }: Answer) => {
      // The player may have turned to something else.
      if (!this.openWindow(type)) return;
      this.open(ViewConst.HomelandUpgradeSpeedUp, toNumber(val), seconds, type, EntityType.BUILDING);
    };
    this.owner.ask('bag.bagHandler.getSpeedUpInfo', {}, { show });
  }

  private speedUp(val: number, type: string): void {
    this.hasten('speedUpBuildingUpgrade', { type, val });
  }

  private speedUpAd(type: string): void {
    this.hasten('speedUpBuildingUpgrade4AD', { type });
  }

  private hasten(method: string, body: { type: string; val?: number }): void {
    this.owner.askHome(method, body, {
      show: ({ up }) => {
        if (toNumber(up) === 1) App.SoundManager.playEffect('cheer');
      },
    });
  }
}

/** What is left of the day's prayers may stand beside the record. */
function recordsIn({ building, buildings, val }: Answer): BuildingRecord[] {
  const records = readList<BuildingRecord>([building, buildings].flat());
  return val === undefined ? records : records.map((record) => ({ ...record, remain: val }));
}
