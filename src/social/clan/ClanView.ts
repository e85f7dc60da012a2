/*
 * Draws the clan's mountain and turns taps on its buildings into messages for the facilities.
 * `open` fills in what is known of clan and membership and then reports that the screen is ready,
 * upon which the controller asks for the rest. Later answers come back through the setters, which
 * do nothing until the interface is built.
 */
import type { Sprite } from 'pixi.js';
import { GameConst } from '#consts/GameConst';
import { MainHeader } from '#display/MainHeader';
import { shortNumber } from '#display/texts';
import { stage } from '#engine/Stage';
import { BasePanel } from '#framework/BasePanel';
import { readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import { toNumber } from '#rules/toNumber';
import type { ClanController } from '#social/clan/ClanController';
import { BallRing } from '#social/clan/formation/BallRing';
import type { ClanRecord, Membership } from '#social/clan/membership';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';
import type { UIClip } from '#ui/UIClip';

const HIGHEST_LV = 10;

/**
 * The keys must be names of components inside `cmpPlaces`, since `initUI` looks them up by these
 * names.
 */
const places = {
  cmpHall: GameConst.CLAN_SHOW_HALL,
  cmpWarehouse: GameConst.CLAN_SHOW_WAREHOUSE,
  cmpShop: GameConst.CLAN_SHOW_SHOP,
  cmpTask: GameConst.CLAN_SHOW_TASK,
  cmpTree: GameConst.CLAN_SHOW_TREE,
  cmpFormation: GameConst.CLAN_SHOW_FORMATION,
  cmpMartialArena: GameConst.CLAN_SHOW_MARTIAL_ARENA,
  cmpBeast: GameConst.CLAN_SHOW_BEAST,
} as const;
type Place = keyof typeof places;

/**
 * Arena and trial aren't listed, so they stay open to a player without membership.
 */
const forMembers: Place[] = ['cmpHall', 'cmpTree', 'cmpWarehouse', 'cmpShop', 'cmpTask', 'cmpFormation'];

/** The clan's mountain, with a building for each of its facilities. */
export class ClanView extends BasePanel {
  declare protected _controller: ClanController;
  declare protected _view: ComponentMap['panelClan'];
  protected override background = 'clan_bg';
  private header!: MainHeader;
  private ring!: BallRing;

  override initUI(): void {
    super.initUI();
    // Has to come before header and ring, which take their parts from `_view`, the ring by way of
    // the getters below.
    this._view = createComponent('panelClan');
    this.header = new MainHeader(this._controller, this._view.get('cmpEntry'), 'clan');
    this.ring = new BallRing(this.formation.get('imgBallPos'), this.crystal, { scale: 0.3 });
    for (const [name, message] of Object.entries(places)) {
      this._view.get('cmpPlaces').get(name as Place).onTap = () => this.applyFunc(message);
    }
  }

  override open(userInfo: UserInfo, clan: ClanRecord = {}, membership: Membership = {}): void {
    super.open();
    this.header.open(userInfo);
    this.header.showPartnerTip(userInfo.charUpdate === 1);
    this.showClan(clan);
    this.setMembership(membership);
    // Without a value this shows '--', so no balance of an earlier visit remains until the new one
    // arrives.
    this.setContributionBalance();
    this.crystal.play();
    // Comes last, because the controller starts its requests on this message and their answers
    // write into the fields set above.
    this.applyFunc(GameConst.CLAN_INITED);
  }

  override close(...args: unknown[]): void {
    this.crystal.stop();
    this.ring.clear();
    super.close(...args);
  }

  private get formation(): ComponentMap['clanFormationPlace'] {
    return this._view.get('cmpPlaces').get('cmpFormation');
  }

  private get crystal(): UIClip {
    return this.formation.get('mcFormation');
  }

  override onReconnect(): void {
    this._controller.renew();
  }

  /** The mountain stands on the foot of the stage; a taller one shows more sky. */
  protected override fitBackground(bg: Sprite): void {
    super.fitBackground(bg);
    bg.position.set(0, stage.height - bg.height);
  }

  showClan(clan: ClanRecord): void {
    this._view.get('cmpTitle').get('txtName').text = readText(clan.name);
    this.updateClanTree(clan);
  }

  /** The clan is as high as its tree. */
  updateClanTree({ level, lv }: { level?: unknown; lv?: unknown }): void {
    // The component doesn't exist before the first opening.
    if (!this.isInit) return;
    // `??` passes over only null and undefined, so a `level` of 0 still wins over `lv` and is then
    // raised to 1.
    const reached = Math.min(HIGHEST_LV, Math.max(1, Math.floor(toNumber(level ?? lv))));
    this._view.get('cmpTitle').get('txtLv').text = `${reached}级`;
    // The number is padded to two digits: 3 gives clanTree03, 10 gives clanTree10.
    this._view.get('cmpPlaces').get('cmpTree').icon = `clanTree${String(reached).padStart(2, '0')}`;
    // News that comes after the player has left sets nothing in motion.
    if (this._controller.isHere) this.ring.show(reached);
  }

  /** The places of members are closed to anybody else. */
  setMembership({ joined }: Membership): void {
    // `viewInit` sets the membership before it opens this view, so the first call can come too
    // early; `open` hands it over again.
    if (!this.isInit) return;
    for (const name of forMembers) this._view.get('cmpPlaces').get(name).enabled = joined === true;
  }

  setContributionBalance(value?: unknown): void {
    if (!this.isInit) return;
    // The pattern keeps out text that `Number` would accept, such as '1e3' or '-1'; whatever fails
    // becomes NaN and ends as '--'.
    const balance = typeof value === 'number' || /^\s*\d+\s*$/.test(String(value)) ? Number(value) : Number.NaN;
    const isGood = Number.isSafeInteger(balance) && balance >= 0;
    this._view.get('cmpTitle').get('cmpReputation').get('txtVal').text = isGood ? shortNumber(balance) : '--';
  }

  /** Counts to what the player has now. */
  refreshCoinEffe(): void {
    const { gold, diamond } = this._controller.userInfo;
    this.refreshCurrencyEffe(this._view.get('cmpEntry').get('cmpCurrency'), gold, diamond);
  }
}
