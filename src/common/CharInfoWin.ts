/*
 * Shows one of the player's partners with his pieces and the buttons for what can be done with
 * him. `open` and later refreshes both go through `setInfo`, which stores the partner and redraws
 * card, pieces and buttons from him. Button handlers read that stored partner when tapped, so they
 * act on the latest record. Most deeds send a message and hide the window, but a level-up keeps it
 * open.
 */
import { PartnerWin } from '#common/PartnerWin';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { JoinerStatus } from '#consts/JoinerStatus';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { getQualityName, qualityTitle } from '#display/qualities';
import { nameOf } from '#display/texts';
import { App } from '#framework/App';
import { WindowEffects } from '#framework/WindowEffects';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { UserInfo } from '#model/UserInfo';
import { AccessoryUtils } from '#rules/AccessoryUtils';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const SHARED = '该同伴正在宗门共享中，请先在宗门演武场回收。';
const BUSY = 29007;

/**
 * Any non-empty source type marks a partner as lent by somebody else; name, lend button and
 * `assign` all branch on this.
 */
const isBorrowed = ({ externalSourceType }: JoinerInfo) => Boolean(externalSourceType);

/** One of the player's partners, and what can be done with him. Its controller serves the deeds that it answers. */
export class CharInfoWin extends PartnerWin {
  declare protected _view: ComponentMap['cmpCharInfo'];
  private partner!: JoinerInfo;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpCharInfo');
    this._view.get('txtTitle').text = this.getGameUI('char', 'txtTitle');
    this.prepare();
    const deeds = this._view.get('cmpAct');
    deeds.get('btnFight').onTap = () => this.send(GameConst.COMMON_CHAR_FIGHT);
    deeds.get('btnUnFight').onTap = () => this.send(GameConst.COMMON_CHAR_UNFIGHT);
    deeds.get('btnWithdraw').onTap = () => this.send(GameConst.PARTNER_WITHDRAW);
    deeds.get('btnAssign').onTap = () => this.assign();
    deeds.get('btnInherit').onTap = () => this.applyFunc(GameConst.COMMON_CHAR_SHOW_INHERIT, this.partner);
    deeds.get('btnLvUp').onTap = () => this.lvUp();
  }

  override open(key: number, _userInfo: UserInfo, partner: JoinerInfo): void {
    super.open(key);
    this.begin(partner);
    this.setInfo(partner);
    this.showWin(true);
  }

  shows(id: string): boolean {
    return this.partnerId === id;
  }

  setInfo(partner: JoinerInfo): void {
    // Stored first, because `showPieces` and `showDeeds` take the partner from the field.
    this.partner = partner;
    const name = isBorrowed(partner) ? `来自${nameOfBorrowed(partner)}` : qualityTitle(partner.name, partner.quality);
    const station = partner.city ? nameOf(EntityType.CITY, partner.city) : this.getGameUI('common', 'none');
    this.showPartner(partner, name, station);
    this.showPieces();
    this.showDeeds();
  }

  playLvUpEffe(): void {
    WindowEffects.showLvUpEffe(this._view.get('mcLvUp'));
  }

  /** The level-up waits for its answer; `setInfo` or this brings the button back. */
  showPieces(): void {
    const { quality, lv, val } = this.partner;
    const needed = AccessoryUtils.calLvUpNeedVal(toNumber(quality), lv);
    // Having exactly enough is enough: 50 of 50 is ready, while 30 of 50 shows "30/50" and the
    // dull picture.
    const isReady = val >= needed;
    const pieces = this._view.get('cmpPiece');
    Object.assign(pieces.get('progLv'), { min: 0, max: needed, value: val, title: `${val}/${needed}` });
    pieces.get('imgLvUp').src = isReady ? 'riseOn' : 'riseOff';
    const button = this._view.get('cmpAct').get('btnLvUp');
    // A partner shared with the clan can't be raised even with enough pieces; he keeps the bright
    // picture but loses the hint on the button.
    button.enabled = isReady && !this.partner.clanShared;
    button.get('imgTip').visible = button.enabled;
  }

  private showDeeds(): void {
    const { partner } = this;
    const deeds = this._view.get('cmpAct');
    const isExploring = App.SceneManager.getCurrScene() === SceneConsts.Explore;
    const isFighting = toNumber(partner.isFight) === 1;
    const isStationed = partner.status === JoinerStatus.STATION;
    // Exactly one of these three buttons shows. Exploring comes first and leaves `btnUnFight`
    // visible but disabled, then fighting shows it enabled, then being stationed shows
    // `btnWithdraw`, and whoever is left gets `btnFight`.
    deeds.get('btnUnFight').visible = isExploring || isFighting;
    deeds.get('btnUnFight').enabled = !isExploring;
    deeds.get('btnWithdraw').visible = !isExploring && !isFighting && isStationed;
    deeds.get('btnFight').visible = !isExploring && !isFighting && !isStationed;
    deeds.get('btnFight').enabled = !partner.clanShared;

    const lend = deeds.get('btnAssign');
    lend.title = this.getGameUI('partner', isBorrowed(partner) ? 'back' : 'assign');
    const lends = isBorrowed(partner)
      ? GameConst.COMMON_RETURN_EXTERNAL_PARTNER
      : GameConst.DISPATCH_SHOW_ASSIGN_FRIEND_INFO;
    // The button serves two deeds, so the check is for the message that this partner would need.
    // Sharing hides it only for the player's own partners, as a borrowed one can still be given
    // back.
    lend.visible = this.answers(lends) && (isBorrowed(partner) || !partner.clanShared);
    deeds.get('btnInherit').visible = this.answers(GameConst.COMMON_CHAR_SHOW_INHERIT);
    deeds.get('btnInherit').enabled = !partner.clanShared;
    // Read after both buttons have been set, since the page depends on whether either of them is
    // visible.
    deeds.pages('deeds').selectedPage = lend.visible || deeds.get('btnInherit').visible ? 'all' : 'one';
  }

  /** For deeds after which the window has nothing more to say. */
  private send(message: DeedMessage): void {
    // The id is sent before hiding, and it is the only argument, which is why only the messages in
    // `DeedMessage` fit here.
    this.applyFunc(message, this.partner.id);
    this.hide();
  }

  private lvUp(): void {
    // Disabled before the message goes out, so that a second tap can't ask for another level while
    // the first is pending.
    this._view.get('cmpAct').get('btnLvUp').enabled = false;
    this.applyFunc(GameConst.COMMON_LVUP, this.partner.id, EntityType.PARTNER);
  }

  private assign(): void {
    const { partner } = this;
    // The order matters: a borrowed partner is offered for return whatever his status, and only
    // the player's own are held back for being shared, fighting or stationed.
    if (isBorrowed(partner)) this.confirmReturn();
    else if (partner.clanShared) this.showTip(SHARED);
    else if (toNumber(partner.isFight) === 1 || partner.status === JoinerStatus.STATION) this.showTipByCode(BUSY);
    else {
      this.hide();
      this.applyFunc(GameConst.DISPATCH_SHOW_ASSIGN_FRIEND_INFO, partner);
    }
  }

  private confirmReturn(): void {
    const question = `确认归还来自${nameOfBorrowed(this.partner)}吗？`;
    const title = this.getGameUI('partner', 'back');
    // Nothing is sent until the question is confirmed; `send` then also hides this window.
    this.showConfirmWin(ViewConst.PartnerExternalReturnConfirm, title, question, () =>
      this.send(GameConst.COMMON_RETURN_EXTERNAL_PARTNER),
    );
  }
}

type DeedMessage =
  | typeof GameConst.COMMON_CHAR_FIGHT
  | typeof GameConst.COMMON_CHAR_UNFIGHT
  | typeof GameConst.PARTNER_WITHDRAW
  | typeof GameConst.COMMON_RETURN_EXTERNAL_PARTNER;

/** Whose he is, and who. */
function nameOfBorrowed({ externalOwnerName, quality, name }: JoinerInfo): string {
  // Owner, quality and name are joined without spaces, and a quality that has no name adds nothing
  // instead of the word "undefined".
  return `${App.StringUtils.replaceSymbol(externalOwnerName)}${getQualityName(quality) ?? ''}${name}`;
}
