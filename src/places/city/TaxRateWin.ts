/*
 * Shows the tax rates as pages of one controller and turns the chosen page into a request for
 * confirmation; the rate itself is not changed here. Opening stores the city and preselects its
 * page, and the tax button reads both later.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { TaxType } from '#consts/TaxType';
import { BaseWin } from '#framework/BaseWin';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const rates = { Low: TaxType.LOW, Middle: TaxType.MIDDLE, High: TaxType.HIGH } as const;
type Page = keyof typeof rates;
const pages = Object.keys(rates) as Page[];

/** Chooses the city's tax rate. */
export class TaxRateWin extends BaseWin {
  declare protected _view: ComponentMap['cmpTaxRate'];
  private city = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpTaxRate');
    for (const page of pages) {
      // The page name serves as a key twice: `Low` fills `txtLowDesp` from the entry `low`.
      this._view.get(`txt${page}Desp`).text = this.getGameObj(EntityType.TAX_RATE, page.toLowerCase()).desp;
    }
    this._view.get('btnClose').onTap = () => this.hide();
    this._view.get('btnTax').onTap = () => {
      const page = this._view.pages('ctrlRate').selectedPage as Page | null;
      this.applyFunc(GameConst.CITY_SHOW_SWITCH_TAX_RATE_CONFIRM, this.city, rates[page ?? 'High']);
    };
  }

  override open(key: number, city: string, rate: number): void {
    super.open(key);
    this.city = city;
    // A rate that matches no page leaves none selected, and the tax button then sends `HIGH`.
    this._view.pages('ctrlRate').selectedPage = pages.find((page) => rates[page] === rate) ?? null;
    this.showWin(true);
  }
}
