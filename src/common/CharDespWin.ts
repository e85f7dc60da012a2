/*
 * Shows a partner read-only, with the city he is stationed in, on top of what `PartnerWin` does
 * for such cards. `open` hands the partner to `begin` before `showPartner` fills the card, and
 * afterwards hides the wisdom row if wisdom is 0. Taps on skills arrive in `explain`, which picks
 * the message to send.
 */
import { PartnerWin } from '#common/PartnerWin';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { qualityTitle } from '#display/qualities';
import { nameOf } from '#display/texts';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A partner to look at: one of the player's own, or one who defends another player's city. */
export class CharDespWin extends PartnerWin {
  declare protected _view: ComponentMap['cmpCharDesp'];
  protected override readonly showsSkillLevels = true;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpCharDesp');
    this.prepare();
  }

  override open(key: number, _userInfo: UserInfo, partner: JoinerInfo, city?: string): void {
    super.open(key);
    this.begin(partner);
    const station = city ? nameOf(EntityType.CITY, city) : this.getGameUI('common', 'none');
    this.showPartner(partner, qualityTitle(partner.name, partner.quality), station);
    this._view.get('cmpAbility').get('cmpWisdom').visible = partner.wisdom !== 0;
    this.showWin(true);
  }

  /** Of an enemy the server has told all that the card knows. */
  protected override explain(skill: SkillInfo): void {
    // The base handles empty slots and skills for which both partner and skill have an id. If
    // either id is missing, the skill itself is sent along with the attack, as there is nothing to
    // look it up by.
    if (!skill.itemId || (this.partnerId && skill.id)) super.explain(skill);
    else this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SHOW_CLIENT_SKILL_DESP, skill, this.attack);
  }
}
