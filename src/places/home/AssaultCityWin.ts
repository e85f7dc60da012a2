/*
 * Shows a city's defenders and bonus together with a forecast of the fight. Opening reads the
 * defenders into one field, and the rows, the fallback for their power, a tap on a row and the
 * assault button then work from that same list. The power shown in the window is also the one the
 * forecast compares with the player's total, so the two can't disagree.
 */
import { CityPopup } from '#cities/CityPopup';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { showPartnerCell } from '#display/partnerCell';
import { showRewardCells } from '#display/rewardList';
import { fillMessage, shortNumber } from '#display/texts';
import { tellGuide } from '#framework/tellGuide';
import type { BonusItem } from '#model/BonusItem';
import type { CharRecord } from '#model/CharRecord';
import { readList } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { BattleUtils } from '#rules/BattleUtils';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';

const DANGER = 'danger';
const DANGEROUS_RATE = 10;

/** A city of another union: who defends it, and what the player may expect. */
export class AssaultCityWin extends CityPopup {
  declare protected _view: ComponentMap['cmpAssaultCity'];
  protected readonly component = 'cmpAssaultCity';
  private defenders: CharRecord[] = [];

  override initUI(): void {
    super.initUI();
    const list = this._view.get('listPartner');
    // The row index fits this.defenders because open makes the rows from that very list. The field
    // is read at the tap, so one handler serves each later opening.
    list.onItemTap = (index) =>
      this.applyControllerFunc(
        ControllerConst.Dispatch,
        GameConst.DISPATCH_SHOW_ASSAULT_CHAR_DESP,
        this.defenders[index],
        this.city,
      );
    this._view.get('btnAssault').onTap = () =>
      this.applyFunc(GameConst.HOME_TO_ASSAULT_INIT, this.city, this.defenders);
  }

  override open(
    key: number,
    union: string,
    city: string,
    defenders: CharRecord[],
    isNeighbor: boolean,
    bonus: BonusItem[],
    total: number,
    winRate?: unknown,
    toPower?: NumberLike,
  ): void {
    super.open(key);
    this.showCity(city, union);
    this.defenders = readList(defenders);
    this._view.get('listPartner').showRows('cmpItemPartner088', this.defenders, showPartnerCell);
    showRewardCells(this._view.get('listBonus'), bonus);
    const held = this.defenders.reduce((sum, defender) => sum + AccessoryUtils.calTotal(defender as never), 0);
    // A power that is missing, zero or negative gives way to the sum over the defenders: '5000'
    // stays 5000, while 0 shows what the defenders add up to.
    const power = Math.max(0, toNumber(toPower)) || held;
    this._view.get('cmpTotal').get('txtVal').text = shortNumber(power);
    this._view.get('txtMsg').text = this.chanceText(total, power, winRate);
    // One of the two buttons is visible at a time, and of the two this class gives a tap handler
    // to btnAssault alone.
    this._view.get('btnAssault').visible = isNeighbor;
    this._view.get('btnAssaultD').visible = !isNeighbor;
    this.showWin(true);
  }

  protected override onShown(): void {
    tellGuide(NewbieStepType.WINDOW, this._key);
  }

  private chanceText(total: number, power: number, winRate: unknown): string {
    // The exact word 'danger' outweighs both totals: even 5000 against a power of 1 then gives the
    // Unfavorable text with 10. With other values the totals decide.
    const isDangerous = winRate === DANGER;
    const chance = isDangerous ? 'Unfavorable' : BattleUtils.getChance(total, power);
    const val = isDangerous ? DANGEROUS_RATE : BattleUtils.getWinRate(total, power);
    return fillMessage(this.getGameObj<string>(EntityType.CHANCE, chance), { val });
  }
}
