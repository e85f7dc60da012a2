/*
 * Collects taxes, changes the tax rate and keeps the list of cities up to date. The list has its
 * own city objects, apart from the owner's city on the screen, so one city can exist twice and a
 * tax result is written to both. Collecting from one city or from all runs through collect, which
 * books the gold and the city data and then redraws. The rate goes through several messages: a
 * check with the server, the choice, the confirmation and the switch itself.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { TaxType } from '#consts/TaxType';
import { ViewConst } from '#consts/ViewConst';
import { nameOf, shortNumber } from '#display/texts';
import { App } from '#framework/App';
import type { Reply } from '#framework/Questions';
import { type Id, readList, readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import type { CityController } from '#places/city/CityController';
import type { CityWin } from '#places/city/CityWin';
import { type CityRecord, isTrue, type OwnCity, readCity } from '#places/city/OwnCity';
import { addToBalance } from '#rules/balances';
import { type NumberLike, toNumber } from '#rules/toNumber';

/** What a city has paid. */
interface TaxResult {
  city?: Id;
  prosperity?: NumberLike;
  isLvUp?: NumberLike;
  tax?: NumberLike;
}

export interface WealthNews {
  city?: Id;
  wealth?: NumberLike;
  /**
   * Ends up as supportRate in the listed city.
   */
  support?: NumberLike;
  /**
   * Anything but zero means that the city is lost and leaves the list.
   */
  betray?: NumberLike;
  union?: Id;
}

const GAINED = 5045;
const NO_CHANGE_HERE = 33027;
const WAIT = 33016;

/** Taxes and their rate, of the city on the screen or of all in the list. */
export class CityTaxes {
  /** Those in the list, while it is open. */
  private listed: OwnCity[] = [];

  constructor(private readonly owner: CityController) {
    owner.registerFunc(GameConst.CITY_SHOW, this.showCityWin, this);
    owner.registerFunc(GameConst.CITY_REFRESH_WEALTH, this.refreshWealth, this);
    owner.registerFunc(GameConst.CITY_TAX, this.tax, this);
    owner.registerFunc(GameConst.CITY_TAX_ALL, this.taxAll, this);
    owner.registerFunc(GameConst.CITY_SHOW_TAX_RATE_WIN, this.showTaxRate, this);
    owner.registerFunc(GameConst.CITY_SHOW_SWITCH_TAX_RATE_CONFIRM, this.showSwitchTaxRateConfirm, this);
    owner.registerFunc(GameConst.CITY_SWITCH_TAX_RATE, this.switchTaxRate, this);
  }

  // ---- The list

  private showCityWin(userInfo: UserInfo, records: CityRecord[]): void {
    // Taxes from the list add their gold to owner.userInfo, so it is set before the window can
    // send a tap.
    this.owner.userInfo = userInfo;
    // readCity makes new objects. The window draws these same ones, so a change here shows after
    // reloadList.
    this.listed = readList(records).map(readCity);
    this.open(ViewConst.CityWin, userInfo, this.listed);
  }

  private refreshWealth(news: WealthNews[]): void {
    for (const { city, wealth, support, betray, union } of readList(news)) {
      // The index is looked up anew for each piece of news, because an earlier one may have
      // removed a city and moved the rest. Ids are compared as text; news of a city not in the
      // list is skipped.
      const index = this.listed.findIndex(({ cityId }) => cityId === readText(city));
      if (index < 0) continue;
      if (toNumber(betray)) {
        this.owner.applyControllerFunc(ControllerConst.Home, GameConst.HOME_CITY_BETRAY, readText(city), union ?? null);
        this.listed.splice(index, 1);
      } else Object.assign(this.listed[index], { wealth: toNumber(wealth), supportRate: toNumber(support) });
    }
    this.reloadList();
  }

  private reloadList(): void {
    App.ViewManager.getShown<CityWin>(ViewConst.CityWin)?.loadList(this.listed);
  }

  // ---- Taxes

  private tax(city: string): void {
    // Here tax is a single result, and it is wrapped in a list so that collect can treat it like
    // the answer for all cities.
    const reply = this.collect(({ tax }) => readList([tax]));
    const refuse = ({ code }: Answer) => this.owner.tellRefusal(city, code);
    this.owner.ask('city.cityHandler.tax', { city }, { ...reply, refuse });
  }

  private taxAll(): void {
    const reply = this.collect(({ tax }) => readList(tax));
    this.owner.ask('city.cityHandler.taxAll', {}, { ...reply, refuse: () => {} });
  }

  /** The gold counts in any case; the list or the screen shows what is left in the city. */
  private collect(read: (answer: Answer) => TaxResult[]): Reply {
    const { owner } = this;
    return {
      book: (answer) => {
        const results = read(answer);
        for (const { city: id, prosperity, isLvUp } of results) {
          // The tax empties the city, so wealth is set to 0 and not read from the answer.
          const news = { wealth: 0, prosperity: toNumber(prosperity), isLvUp: isTrue(isLvUp) };
          for (const city of this.recordsOf(id)) owner.update(city, answer, news);
        }
        // Results of 120 and 80 give 200 gold in one sum. It stands outside the loop over records,
        // so a city held twice does not count twice.
        addToBalance(owner.userInfo, answer, 'gold', sumOf(results));
      },
      show: (answer) => {
        const results = read(answer);
        this.reloadList();
        // The view changes only if the city on the screen is among those taxed and is still shown.
        if (results.some(({ city }) => readText(city) === owner.city.cityId) && owner.shows(owner.city))
          owner.view.showTaxed();
        const gold = sumOf(results);
        // The tip names one city, so it needs exactly one result with gold: 120 gives a tip; 120
        // and 80, a lone 0 or an empty list give none. This also makes results[0] certain below.
        if (!gold || results.length > 1) return;
        const city = nameOf(EntityType.CITY, readText(results[0].city));
        owner.view.showTipByCode(GAINED, { city, wealth: shortNumber(gold) });
      },
      recover: owner.recover,
      reload: () => this.reload(),
    };
  }

  /**
   * Fetches the city on the screen anew. If the list is open it is closed too, and Dispatch is
   * told to show the cities again, since the objects in listed may be out of date.
   */
  private reload(): void {
    const { owner } = this;
    owner.reload(owner.city);
    if (!App.ViewManager.isShow(ViewConst.CityWin)) return;
    App.ViewManager.close(ViewConst.CityWin);
    owner.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_SHOW_CITY);
  }

  /**
   * Gives no record, one or two: a city that is both listed and on the screen comes back as two
   * separate objects, and both need the change.
   */
  private recordsOf(id: Id | undefined): OwnCity[] {
    return [...this.listed, this.owner.city].filter(({ cityId }) => cityId === readText(id));
  }

  // ---- The rate

  private showTaxRate(): void {
    const { owner } = this;
    const { city } = owner;
    const isWanted = App.ViewManager.want(ViewConst.CityTaxRate);
    owner.ask(
      'city.cityHandler.chkLastTaxRate',
      { city: city.cityId },
      {
        // The choice opens only after the server agrees, and only if it is still wanted and the
        // same city is shown.
        show: () => isWanted() && owner.shows(city) && this.open(ViewConst.CityTaxRate, city.cityId, city.taxRate),
        refuse: (answer) => this.refuseChange(city, answer),
      },
    );
  }

  private refuseChange({ cityId }: OwnCity, { code, last }: Answer): void {
    // Number(null) would be 0 and pass as a real time, so a missing last becomes NaN first. With
    // last at 30 and a code other than 33027 the tip gets 30; without last, or with 33027,
    // tellRefusal speaks instead.
    const isTooSoon = Number(code) !== NO_CHANGE_HERE && Number.isFinite(Number(last ?? Number.NaN));
    if (isTooSoon) this.owner.view.showTipByCode(WAIT, { val: Number(last) });
    else this.owner.tellRefusal(cityId, code);
  }

  /**
   * Changes nothing yet; the switch follows with CITY_SWITCH_TAX_RATE once the player confirms.
   */
  private showSwitchTaxRateConfirm(city: string, rate: TaxType): void {
    this.open(ViewConst.CityTaxRateConfirm, city, rate);
  }

  private switchTaxRate(rate: TaxType): void {
    const { owner } = this;
    const { city } = owner;
    owner.change(
      'switchTaxRate',
      city,
      { rate },
      {
        // The rate in the answer counts, not the one asked for; the present rate is the fallback.
        book: (answer) => owner.update(city, answer, { taxRate: toNumber(answer.rate, city.taxRate) }),
        show: () => {
          if (!owner.shows(city)) return;
          owner.view.loadCityInfo();
          App.ViewManager.close(ViewConst.CityTaxRate);
        },
        refuse: (answer) => this.refuseChange(city, answer),
      },
    );
  }

  private open(key: number, ...args: unknown[]): void {
    App.ViewManager.openWin(key, ...args);
  }
}

/**
 * An empty list gives 0, which the tip in collect relies on.
 */
function sumOf(results: TaxResult[]): number {
  return results.reduce((sum, { tax }) => sum + toNumber(tax), 0);
}
