/*
 * Lists the candidates for one place of a city and previews the strength of the one that is
 * tapped. Opening sorts the list and empties the card; a tap remembers the candidate and asks the
 * controller for his record, which comes back through setCard. From the record and the city's
 * facilities it works out what each value gains, and the total with and without those gains. The
 * station button then hands city, place and candidate to the controller. The window is used again
 * for later openings, so each opening resets the choice and the card.
 */
import { type Candidate, type CityRef, type Facility, readFacilities } from '#cities/stationRecords';
import { EntityType } from '#consts/EntityType';
import { FacilityType } from '#consts/FacilityType';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { showPartnerCell } from '#display/partnerCell';
import { nameOf, shortNumber } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import type { CharRecord } from '#model/CharRecord';
import { readText } from '#model/readRecord';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { roundUp } from '#rules/roundUp';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIComponent } from '#ui/UIComponent';

const NOBODY_CHOSEN = 33003;
/** Has no name among the facilities' constants. */
const ABATIS = 'abatis';

/**
 * These names are also the ends of the card's field names: 'Hp' stands behind txtHp and txtAddHp.
 * A new one needs both texts on the card.
 */
type Stat = 'Total' | 'Hp' | 'Def' | 'Atk' | 'Agility' | 'Fortune' | 'Wisdom';
const stats: Stat[] = ['Total', 'Hp', 'Def', 'Atk', 'Agility', 'Fortune', 'Wisdom'];

type Values = Record<Stat, number>;
/** A candidate's passing gains, which don't count here. */
const withoutGains = { addAtk: 0, addDef: 0, addAgility: 0, addFortune: 0 };
/**
 * Shared, so it must not be written to. getStationAdd spreads it into a new object, because
 * setCard later sets Total on the result.
 */
const nothing: Values = { Total: 0, Hp: 0, Def: 0, Atk: 0, Agility: 0, Fortune: 0, Wisdom: 0 };

/** Chooses a partner for an empty place of a city, and shows how strong he would be there. */
export class StationSelWin extends BaseWin {
  declare protected _view: ComponentMap['cmpStationSel'];
  private figure!: FigurePlace;
  /**
   * Either a plain reference or an object that may carry its own facilities; open looks into it
   * only in the second case.
   */
  private city: CityRef = '';
  private slot = '';
  private candidates: Candidate[] = [];
  private facilities: Facility[] = [];
  /**
   * Null from each opening until the first tap. It decides which record setCard accepts and
   * whether the station button has somebody to send.
   */
  private chosen: Candidate | null = null;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpStationSel');
    this.figure = new FigurePlace(this._view.get('imgSkel'), SpineType.CHAR, 0.5, 10);
    this._view.get('btnStation').onTap = () => this.station();
    this._view.get('btnClose').onTap = () => this.hide();
    const list = this._view.get('listChars');
    list.onItemTap = (index) => this.choose(index);
  }

  override open(key: number, city: CityRef, candidates: Candidate[], slot: string, facilities?: object[] | null): void {
    super.open(key);
    // Facilities that the caller passes win over those of the city; the city's own count only
    // where the argument is null or left out.
    const own = typeof city === 'object' ? (city as { facilities?: object[] }).facilities : null;
    Object.assign(this, { city, slot, chosen: null, facilities: readFacilities(facilities ?? own) });
    // Sorts a copy, so the caller's array keeps its order. The rows are shown from this same
    // sorted array, and choose relies on that when it takes a row's index for the candidate's.
    this.candidates = [...candidates].sort((a, b) => toNumber(b.wisdom) - toNumber(a.wisdom));
    const list = this._view.get('listChars');
    // The selection of the former opening would otherwise still mark a row, although nobody is
    // chosen.
    list.selectedIndex = -1;
    list.showRows('cmpItemPartner088', this.candidates, showPartnerCell);
    list.scrollTo(0);
    this._view.get('cmpNullFighter').visible = !this.candidates.length;
    this.clearCard();
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    this.figure.leave();
    super.close(...args);
  }

  /** The partner whose record the server has sent. An answer for somebody else comes too late. */
  setCard(record: CharRecord): void {
    if (!record || readText(record.id) !== readText(this.chosen?.id)) return;
    // Its Total is still 0 here and is filled in below, once both totals are known.
    const added = this.getStationAdd(record);
    // Total already includes what the city adds, while the other values are the partner's own and
    // show the gain only beside them.
    const base: Values = {
      Total: this.getStationTotal(record, added),
      Hp: toNumber(record.hp),
      Def: toNumber(record.def),
      Atk: toNumber(record.atk),
      Agility: toNumber(record.agility),
      Fortune: toNumber(record.fortune),
      Wisdom: toNumber(record.wisdom),
    };
    // The gain in total is the difference of two full calculations, such as 1064 - 1004 = 60. It
    // is kept from falling below 0, as the card puts a plus before it.
    added.Total = Math.max(0, base.Total - this.getStationTotal(record, nothing));
    showStats(this._view.get('cmpInfo'), base, added);
    const itemId = readText(record.itemId);
    this._view.get('txtName').text = nameOf(EntityType.PARTNER, itemId);
    this._view.get('imgNobody').visible = false;
    this.figure.show(itemId);
  }

  /** What the facilities add: the barricades to life and the walls to defence. */
  getStationAdd({ hp, def, atk }: CharRecord): Values {
    // The facility's val is a percentage: 5 gives a share of 0.05. If a kind occurs twice, the
    // first one counts.
    const share = (kind: string) => toNumber(this.facilities.find(({ type }) => type === kind)?.val) / 100;
    return {
      ...nothing,
      Hp: roundUp(toNumber(hp) * share(ABATIS)),
      Def: roundUp(toNumber(def) * share(FacilityType.BARRIER)),
      Atk: roundUp(toNumber(atk) * share(FacilityType.ARROW)),
    };
  }

  /**
   * Reckons the total as if the additions were the partner's own values. With the additions of
   * `nothing` it gives the total that he has without the city.
   */
  getStationTotal(record: CharRecord, { Hp, Def, Atk }: Values): number {
    const hp = toNumber(record.hp) + Hp;
    const skills = (record.skills ?? []).map((skill) => ({ ...skill }));
    // The order of the spreads matters: the later keys replace the passing gains and the raw
    // values of the record. Life and its maximum are set alike, so he counts as unhurt.
    return AccessoryUtils.calTotal({
      ...record,
      ...withoutGains,
      hp,
      maxHp: hp,
      def: toNumber(record.def) + Def,
      atk: toNumber(record.atk) + Atk,
      skills,
    } as never);
  }

  private choose(index: number): void {
    this._view.get('listChars').selectedIndex = index;
    // Set before the request, since setCard compares the answer with it. Until that answer comes,
    // the card keeps what it showed before.
    this.chosen = this.candidates[index];
    this.applyFunc(GameConst.COMMON_STATION_SEL_INFO, this.chosen);
  }

  private station(): void {
    if (this.chosen) this.applyFunc(GameConst.COMMON_STATION_SEL, this.city, this.slot, this.chosen);
    else this.showTipByCode(NOBODY_CHOSEN);
  }

  private clearCard(): void {
    const card: UIComponent = this._view.get('cmpInfo');
    for (const stat of stats) for (const part of ['', 'Add']) card.get(`txt${part}${stat}`).text = '--';
    this._view.get('txtName').text = '--';
    this._view.get('imgNobody').visible = true;
    this.figure.clear();
  }
}

/** Each value with what the city adds to it. */
export function showStats(card: UIComponent, base: Values, added: Values): void {
  // The plus is fixed text, so the additions are expected to be 0 or more.
  for (const stat of stats) {
    card.get(`txt${stat}`).text = shortNumber(base[stat]);
    card.get(`txtAdd${stat}`).text = ` +(${shortNumber(added[stat])})`;
  }
}
