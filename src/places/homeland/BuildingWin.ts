/*
 * Fills the window of a building and switches between two panels, one with the costs of the next
 * level and one with the time left on a running upgrade. open stores the profile, hands the
 * building to setData and starts a timer that refreshes the time each second. setData can be
 * called again with a newer record while the window is open, and showStock redraws the costs when
 * the player's stock changes. Subclasses name the component and may extend these steps.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { shortNumber } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { WindowEffects } from '#framework/WindowEffects';
import type { UserInfo } from '#model/UserInfo';
import { type Building, secondsLeft } from '#places/homeland/Building';
import { nextLevelText } from '#places/homeland/nextLevelText';
import { BuildingUtils } from '#rules/BuildingUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

type Cost = { itemId: string; val: number };

const NOT_OPEN = 702;
const [ENOUGH, TOO_LITTLE] = ['#23854C', '#D0402F'];

/** Base of the buildings' windows: what the building is, what its next level costs, and how long its work still takes. */
export abstract class BuildingWin extends BaseWin {
  declare protected _view: ComponentMap['buildingWindow'];
  /**
   * Subclasses set this as a field, which exists once the base constructor has returned; initUI
   * reads it and so must not run from that constructor.
   */
  protected abstract readonly component: keyof ComponentMap;
  protected userInfo!: UserInfo;
  protected building!: Building;
  private costs: Cost[] = [];
  private countdown: TimerId = 0;

  override initUI(): void {
    super.initUI();
    this._view = createComponent(this.component) as ComponentMap['buildingWindow'];
    const [upgrade, work] = [this._view.get('cmpUpgrade'), this._view.get('cmpUpgrading')];
    this._view.get('btnClose').onTap = () => this.hide();
    upgrade.get('btnCancel').onTap = () => this.hide();
    upgrade.get('btnLvUp').onTap = () => this.applyFunc(GameConst.HOMELAND_BUILDING_UPGRADE, this.getType());
    upgrade.get('listUpgrade').render = (index, row) =>
      this.renderCost(row as ComponentMap['cmpNeedTicketBuild'], this.costs[index]);
    // The seconds are worked out at the tap, so the speed-up window starts from the time left
    // then.
    work.get('btnSpeedUp').onTap = () =>
      this.applyFunc(GameConst.COMMON_SHOW_SPEED_UP, this.getType(), secondsLeft(this.building), EntityType.BUILDING);
    work.get('btnAD').onTap = () => {
      if (App.GlobalData.AD === 'None') this.showTipByCode(NOT_OPEN);
      else this.applyFunc(GameConst.HOMELAND_BUILDING_SPEEDUP_AD, this.getType());
    };
  }

  /**
   * Buildings.info may pass more after the building; this base takes the first extra argument
   * alone.
   */
  override open(key: number, userInfo: UserInfo, ...[building]: unknown[]): void {
    super.open(key);
    // Must come before setData, because the costs are compared with this profile.
    this.userInfo = userInfo;
    this.setData(building as Building);
    // Runs even when nothing is being upgraded, so an upgrade that begins while the window is open
    // counts down without a new timer.
    this.countdown = every(1000, () => this.showTime());
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    cancelTimer(this.countdown);
    super.close(...args);
  }

  getType(): string {
    // Empty until a building has been set. Buildings compares this with a type to find out whether
    // the window shows that building.
    return this.building?.type ?? '';
  }

  /**
   * Buildings.show reads this before it calls setData, to notice that the level has risen.
   */
  get level(): number {
    return this.building.lv;
  }

  setData(building: Building): void {
    this.building = building;
    const { type, lv, isUpgrading } = building;
    const { name, desp } = this.getGameObj(EntityType.BUILDING, type);
    this._view.get('txtTitle').text = `${lv}级${name}`;
    this._view.get('loadBanner').src = `banner${type}`;
    this._view.get('txtDesp').text = desp;
    UIUtils.showBuff(this._view.get('txtBuff'), building);
    const next = nextLevelText(building);
    // An empty text for the next level hides its panel.
    this._view.get('cmpNext').visible = !!next;
    this._view.get('cmpNext').title = next;
    this._view.get('cmpUpgrade').visible = !isUpgrading;
    this._view.get('cmpUpgrading').visible = isUpgrading;
    this.showTime();
    this.showStock();
  }

  /** What the next level costs, and whether the player has it. */
  showStock(): void {
    // During an upgrade the cost panel is hidden, so there is nothing to redraw.
    if (!this.building.isUpgrading) this.showUpgrade();
  }

  playLvUpEffe(): void {
    WindowEffects.showLvUpEffe(this._view.get('mcLvUp'));
  }

  /** A building that can't rise shows no costs and no time. */
  private showUpgrade(): void {
    const { building, userInfo } = this;
    const panel = this._view.get('cmpUpgrade');
    // Kept apart from being able to pay: this hides the costs and the time, while isPossible picks
    // the button.
    const isOver = !!building.upgradeBlocked || BuildingUtils.isBuildingMaxed(building);
    const isPossible = BuildingUtils.canAffordBuilding(building, userInfo);
    // Stored before the count is set, because renderCost is given its entries from this.costs.
    this.costs = BuildingUtils.getBuildingUpgradeCosts(building);
    panel.get('listUpgrade').visible = !isOver;
    panel.get('listUpgrade').count = this.costs.length;
    panel.get('btnLvUp').visible = isPossible;
    panel.get('btnLvUpD').visible = !isPossible;
    // Both buttons get the time, since either may be the visible one.
    for (const button of ['btnLvUp', 'btnLvUpD'] as const) {
      panel.get(button).get('txtTime').text = isOver ? '--' : App.DateUtils.getFormatBySecond(building.duration);
    }
  }

  private renderCost(row: ComponentMap['cmpNeedTicketBuild'], { itemId, val }: Cost): void {
    const field = BuildingUtils.costField(itemId);
    // An item without a matching profile field counts as 0 held, but its icon is not greyed and
    // its text stays empty.
    const held = field ? toNumber(this.userInfo[field]) : 0;
    row.get('loadIcon').src = itemId;
    row.get('loadIcon').greyed = !!field && held < val;
    // Holding exactly the price is enough: 80 of 80 takes ENOUGH, 79 of 80 takes TOO_LITTLE. The
    // colour marks the held number, not the price.
    const color = held < val ? TOO_LITTLE : ENOUGH;
    row.get('txtCost').text = field ? `[color=${color}]${shortNumber(held)}[/color]/${shortNumber(val)}` : '';
  }

  private showTime(): void {
    // The timer also calls this while no upgrade runs, when the panel is hidden.
    if (!this.building.isUpgrading) return;
    const time = this._view.get('cmpUpgrading').get('btnSpeedUp').get('txtTime');
    time.text = App.DateUtils.getFormatBySecond(secondsLeft(this.building));
  }
}
