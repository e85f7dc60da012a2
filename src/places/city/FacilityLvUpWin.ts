/*
 * Offers up to three facilities, one of which the player may raise. A pick goes to CityLevel,
 * which hides the window once the answer is in; the pay and advert buttons ask it for other
 * offers, which replace these through showOffers. The guide is told when the window has appeared
 * and when it closes.
 */
import { CoinType } from '#consts/CoinType';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { BaseWin } from '#framework/BaseWin';
import { tellGuide } from '#framework/tellGuide';
import { readText, readWhole } from '#model/readRecord';
import type { FacilityOffer } from '#places/city/CityLevel';
import { facilityText } from '#places/city/facilityText';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const NOT_OPEN = 702;
const OFFERS = ['cmpLvUp1', 'cmpLvUp2', 'cmpLvUp3'] as const;

/** A new level of the city raises one of these facilities. */
export class FacilityLvUpWin extends BaseWin {
  declare protected _view: ComponentMap['cmpFacilitiesUp'];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpFacilitiesUp');
    this._view.get('btnPay').onTap = () => this.applyFunc(GameConst.CITY_FACILITY_LV_UP_PAY, CoinType.GOLD);
    this._view.get('btnAD').onTap = () => {
      // Without adverts the player gets a message and no request goes out.
      if (App.GlobalData.AD === 'None') this.showTipByCode(NOT_OPEN);
      else this.applyFunc(GameConst.CITY_FACILITY_LV_UP_AD, CoinType.FREE);
    };
  }

  override open(key: number, offers: FacilityOffer[]): void {
    super.open(key);
    this.showOffers(offers);
    this.showWin(true);
  }

  override hide(): void {
    // CityLevel may call this as well as the player, so a window no longer shown stops here and
    // the guide does not hear of a second closing.
    if (!App.ViewManager.isShow(this._key)) return;
    tellGuide(NewbieStepType.WINDOWCLOSE, this._key);
    super.hide();
  }

  protected override onShown(): void {
    tellGuide(NewbieStepType.WINDOW, this._key);
  }

  /** A place without an offer hides. */
  showOffers(offers: FacilityOffer[]): void {
    // Goes through the places: two offers hide the third place, and a fourth offer would not be
    // drawn.
    for (const [index, name] of OFFERS.entries()) {
      const slot = this._view.get(name);
      const offer = offers[index];
      slot.visible = !!offer;
      if (!offer) continue;
      const [type, lv] = [readText(offer.type), readWhole(offer.lv, 1)];
      slot.get('icon').src = `${type}${lv}`;
      slot.get('txtName').text = nameOf(EntityType.FACILITY, type);
      slot.get('txtLv').text = `${lv}级`;
      slot.get('txtDesp').text = facilityText(offer);
      // Sends the type alone. The window stays open until the answer comes, so a failed request
      // leaves the offers standing.
      slot.get('btnLvUp').onTap = () => this.applyFunc(GameConst.CITY_FACILITY_LV_UP, { type });
    }
  }
}
