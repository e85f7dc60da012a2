/*
 * Shows the team in three places and all partners in a sortable list. The view sends no requests
 * itself: taps call controller functions, and missing pages are reported through onMissing. The
 * controller hands answers back, the roster files the rows by page and order, and showList draws
 * from it. So the roster has to be changed first and drawn afterwards. Marks and button states are
 * set separately, since an answer may tell of only some of them.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { EntityStatus } from '#consts/EntityStatus';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { MainHeader } from '#display/MainHeader';
import { showPartnerCard } from '#display/partnerCell';
import { nameOf } from '#display/texts';
import { BasePanel } from '#framework/BasePanel';
import { Roster, type SortKey } from '#growth/partner/Roster';
import type { CharRecord } from '#model/CharRecord';
import { readText, readWhole } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const PLACES = ['cmpFight1', 'cmpFight2', 'cmpFight3'] as const;
/**
 * Indexed by the roster's phase; 0 is also the icon of the buttons that are not chosen.
 */
const SORT_ICONS = ['iconSortDefault', 'iconSortDown', 'iconSortUp'];
const sortButtons = {
  btnTotalSort: 'total',
  btnHpSort: 'hp',
  btnAtkSort: 'atk',
  btnDefSort: 'def',
  btnFortuneSort: 'fortune',
  btnWisdomSort: 'wisdom',
  btnAgilitySort: 'agility',
} as const satisfies Record<string, SortKey>;
type SortButton = keyof typeof sortButtons;

/** The team on its terrace, and all partners of the player. */
export class PartnerView extends BasePanel {
  /**
   * Only narrows the type. With declare no field is created here that could overwrite the one of
   * the base class.
   */
  declare protected _view: ComponentMap['panelPartner'];
  protected override background = 'default_bg';
  readonly roster = new Roster();
  /** Asks for a page of the list that the player is about to see. */
  onMissing: (page: number) => void = () => {};
  header!: MainHeader;
  /**
   * Same order as PLACES, so one index serves both place and figure.
   */
  private figures: FigurePlace[] = [];

  override initUI(): void {
    super.initUI();
    this._view = createComponent('panelPartner');
    const { _view } = this;
    this.header = new MainHeader(this._controller, _view.get('cmpEntry'), 'partner');
    this.figures = PLACES.map((name) => new FigurePlace(_view.get(name).get('place'), SpineType.CHAR, 0.66, 16));
    for (const name of Object.keys(sortButtons) as SortButton[]) {
      _view.get('cmpSortBar').get(name).onTap = () => this.sortBy(sortButtons[name]);
    }
    _view.get('btnFight').onTap = () => {
      // Disabled before the call, not after: an answer that came at once would enable the button,
      // and it would then go dead for good.
      this.setBtnFight(false);
      this.applyFunc(GameConst.PARTNER_AUTO_FIGHT);
    };
    _view.get('btnLvUp').onTap = () => {
      this.setBtnLvUp(false);
      this.applyFunc(GameConst.PARTNER_AUTO_LVUP);
    };
    _view.get('btnInherit').onTap = () => this.applyFunc(GameConst.PARTNER_SHOW_INHERIT_QUALITY_SEL);
    // This button takes the place of the list when there are no partners.
    _view.get('btnNull').onTap = () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, EntityType.UNSEAL);
  }

  override open(
    userInfo: UserInfo,
    chars: CharRecord[],
    fighters: CharRecord[],
    hasFight: boolean,
    hasLvUp: boolean,
  ): void {
    super.open();
    this.header.open(userInfo);
    // A former visit may have ended with a request still open and the buttons disabled.
    this.setBtnFight(true);
    this.setBtnLvUp(true);
    this.loadAllFighter(fighters);
    // The roster must be filled before the next two calls, which read the sort order and the rows
    // from it.
    this.roster.begin(chars);
    this.showSort();
    this.showList(true);
    // The mark also lights without the server's word: two members in three places and one idle
    // partner in the loaded rows are enough. With three members only hasFight counts.
    this.setFighterTip(hasFight || (membersOf(fighters).length < PLACES.length && this.roster.rows.some(isIdle)));
    this.setLvUpTip(hasLvUp);
    // Comes last, because the controller's reply works on the finished panel.
    this.applyFunc(GameConst.PARTNER_INITED);
  }

  override close(...args: unknown[]): void {
    // Figures are cleared by hand, apart from what the base class closes.
    for (const figure of this.figures) figure.clear();
    super.close(...args);
  }

  override onReconnect(): void {
    // Changes may have been missed while the link was down, so team and list are asked for anew.
    this.applyFunc(GameConst.PARTNER_REFRESH_ALL);
  }

  // ---- News

  /** What an answer tells of team, list and what there is to do; the rest stays. */
  refreshPartnerByPageRsp({ fighters, chars, hasFight, hasLvUp }: Answer): void {
    // Each part is checked on its own: an empty answer changes nothing, and an answer with
    // fighters alone leaves list and marks as they are.
    if (Array.isArray(fighters)) this.loadAllFighter(fighters);
    if (Array.isArray(chars)) this.showPage(0, chars);
    // Compared with undefined, since 0 is a message too and has to put the mark out.
    if (hasFight !== undefined) this.setFighterTip(toNumber(hasFight) === 1);
    if (hasLvUp !== undefined) this.setLvUpTip(toNumber(hasLvUp) === 1);
  }

  /** Somebody has come or gone. The rows come by quality, whatever the player has chosen. */
  refreshPartnerListOnly(chars: CharRecord[]): void {
    // The second argument tells the roster whether the new rows already stand in the chosen order.
    // That is so only when the player sorts by quality.
    this.roster.replace(chars, this.roster.pagingFor(0).sortBy === 'quality');
    this.showList(false);
  }

  showPage(page: number, chars: CharRecord[]): void {
    this.roster.take(page, chars);
    this.showList(false);
  }

  setFighterTip(visible: boolean): void {
    this._view.get('btnFight').get('imgTip').visible = visible;
  }

  setLvUpTip(visible: boolean): void {
    this._view.get('btnLvUp').get('imgTip').visible = visible;
  }

  setBtnFight(touchable: boolean): void {
    this._view.get('btnFight').enabled = touchable;
  }

  setBtnLvUp(touchable: boolean): void {
    this._view.get('btnLvUp').enabled = touchable;
  }

  // ---- The team

  /** The server's list begins with the leader, who has no place here. */
  loadAllFighter(fighters: CharRecord[]): void {
    const members = membersOf(fighters);
    // The loop runs over the places, not the members: with two members the third place gets
    // undefined and is emptied, and a fourth member would not be shown.
    for (const [index, name] of PLACES.entries()) this.showMember(index, this._view.get(name), members[index]);
  }

  private showMember(index: number, place: ComponentMap['teamPlace'], partner: CharRecord | undefined): void {
    const quality = readWhole(partner?.quality, 1, 10);
    // An empty place uses number 0, which is kept apart from the qualities that begin at 1.
    place.get('loadBg').src = `partnerDais${partner ? quality : 0}`;
    place.get('txtName').text = partner ? nameOf(EntityType.PARTNER, readText(partner.itemId)) : '????';
    place.get('txtLv').text = partner ? `${readWhole(partner.lv, 1)}级` : '';
    place.get('loadJob').src = readText(partner?.type);
    place.get('imgLvUp').visible = !!partner && hasPieces(partner);
    place.touchable = !!partner;
    // The handler of the previous partner has to go as well, or an emptied place would still hold
    // him.
    place.onTap = partner ? () => this.applyFunc(GameConst.COMMON_SHOW_CHAR_INFO, partner) : null;
    if (partner) this.figures[index].show(readText(partner.itemId));
    else this.figures[index].clear();
  }

  // ---- The list

  private sortBy(key: SortKey): void {
    // The choice is stored first; buttons and rows are then drawn from it, beginning at the top
    // because the old position means nothing in a new order.
    this.roster.choose(key);
    this.showSort();
    this.showList(true);
  }

  private showSort(): void {
    const { kind, phase } = this.roster;
    for (const name of Object.keys(sortButtons) as SortButton[]) {
      const button = this._view.get('cmpSortBar').get(name);
      button.selected = kind === sortButtons[name];
      // The icon shows the direction only on the chosen button; the others fall back to index 0.
      button.get('loadSort').src = SORT_ICONS[button.selected ? phase : 0];
    }
  }

  /** Rows whose page is missing ask for it. */
  showList(fromTop: boolean): void {
    const { rows } = this.roster;
    const list = this._view.get('listPartner');
    // List and empty button are never visible together.
    list.visible = rows.length > 0;
    this._view.get('btnNull').visible = !rows.length;
    list.showRows('cmpPartnerListItem', rows, (cell, partner, index) => this.showPartner(cell, partner, index));
    // New pages and refreshed rows keep the place where the player is reading; only opening and
    // sorting go back to the top.
    if (fromTop) list.scrollTo(0);
  }

  private showPartner(cell: ComponentMap['cmpPartnerListItem'], partner: CharRecord, index: number): void {
    showPartnerCard(cell.get('cmpCard'), partner);
    const status = statusOf(partner);
    // Mask and banner belong together: both show for a partner who fights or is stationed.
    cell.get('cmpUse').visible = cell.get('imgMask').visible = !!status;
    cell.get('cmpUse').get('txtMsg').text = status ? this.getGameObj<string>('status', status) : '';
    // The bar is full at the number of pieces for the next level. With 12 of 30 it stands at 12
    // and the mark below stays hidden; with 30 the mark appears.
    Object.assign(cell.get('progLv'), { min: 0, max: piecesFor(partner), value: toNumber(partner.val) });
    cell.get('imgLvUp').visible = hasPieces(partner);
    cell.onTap = () => this.applyFunc(GameConst.COMMON_SHOW_CHAR_INFO, partner);
    // A negative result means there is nothing to fetch. Page 0 is a real page, so a plain truth
    // test would skip it.
    const page = this.roster.missingAt(index);
    if (page >= 0) this.onMissing(page);
  }
}

const isFighting = ({ isFight }: CharRecord): boolean => toNumber(isFight) === 1;
const isStationed = ({ status }: CharRecord): boolean => toNumber(status) === EntityStatus.STATION;
/**
 * Neither fighting nor stationed, hence free for an open place in the team.
 */
const isIdle = (partner: CharRecord): boolean => !isFighting(partner) && !isStationed(partner);

/**
 * Null entries are dropped before their fields are read, and the leader is left out even though he
 * fights.
 */
const membersOf = (fighters: CharRecord[]): CharRecord[] =>
  fighters.filter((one) => one && isFighting(one) && !toNumber(one.leader));

function statusOf(partner: CharRecord): 'fight' | 'station' | null {
  // Fighting is tested first, so it wins if a record claims both.
  if (isFighting(partner)) return 'fight';
  return isStationed(partner) ? 'station' : null;
}

const piecesFor = ({ quality, lv }: CharRecord): number =>
  AccessoryUtils.calLvUpNeedVal(toNumber(quality), toNumber(lv));
/**
 * Exactly the needed number is enough: 30 of 30 counts, 29 does not.
 */
const hasPieces = (partner: CharRecord): boolean => toNumber(partner.val) >= piecesFor(partner);
