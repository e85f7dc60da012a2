/*
 * Shows a partner stationed in a city, with his abilities split into his own share and the city's,
 * and lets the player call him back. The opening stores partner and city first, because the
 * ability card, the skill taps and the withdraw button all read them from the window. Skill
 * descriptions and the withdrawal are asked for by message, and neither closes the window here.
 */
import { type CityRef, idOf } from '#cities/stationRecords';
import { showPartnerSkills } from '#common/partnerSkills';
import { showStats } from '#common/StationSelWin';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { SpineType } from '#consts/SpineType';
import { FigurePlace } from '#display/FigurePlace';
import { nameOf } from '#display/texts';
import { UIUtils } from '#display/UIUtils';
import { BaseWin } from '#framework/BaseWin';
import type { JoinerInfo } from '#model/JoinerInfo';
import { readText } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { roundUp } from '#rules/roundUp';
import { type NumberLike, toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** What the city adds to a partner who defends it. */
type StationProp = Partial<Record<'addHp' | 'addDef' | 'addAtk' | 'addTotal', NumberLike>>;

/**
 * In the order in which the skills are handed their places.
 */
const SLOTS = ['cmpSkill1', 'cmpSkill2', 'cmpSkill3'] as const;

/** A partner who defends a city, and the way home for him. */
export class StationInfoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpStationInfo'];
  private figure!: FigurePlace;
  /**
   * Unset until the first opening; nothing that reads it may run before that.
   */
  private partner!: JoinerInfo;
  private city: CityRef = '';

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpStationInfo');
    this.figure = new FigurePlace(this._view.get('loadChar'), SpineType.CHAR, 0.6, 36);
    this._view.get('btnClose').onTap = () => this.hide();
    // Reads city and partner at the tap, so one handler serves every opening.
    this._view.get('btnWithdraw').onTap = () =>
      this.applyFunc(GameConst.COMMON_STATION_WITHDRAW, this.city, this.partner.id);
  }

  override open(
    key: number,
    _userInfo: UserInfo,
    partner: JoinerInfo,
    city: CityRef,
    _unused?: unknown,
    stationProp?: StationProp | null,
  ): void {
    super.open(key);
    // Has to precede showAbility, which takes both from the window.
    Object.assign(this, { partner, city });
    const { itemId, lv, quality, type } = partner;
    const id = readText(itemId);
    this._view.get('loadJob').src = UIUtils.getJoinerTypeIcon(type) ?? '';
    UIUtils.setQualityTitle(this._view.get('txtName'), EntityType.PARTNER, id, quality);
    this._view.get('txtDesp').text = this.getGameObj(EntityType.PARTNER, id).desp;
    this._view.get('txtLv').text = `${lv}级`;
    // Without a record the city's additions are read from an empty one.
    this.showAbility(stationProp ?? {});
    const slots = SLOTS.map((name) => this._view.get(name));
    showPartnerSkills(slots, partner.skills, (skill) => this.explain(skill));
    this.figure.show(id);
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    // The figure leaves before the base class closes the window.
    this.figure.leave();
    super.close(...args);
  }

  /** The partner's own values hold what the city adds. */
  private showAbility(prop: StationProp): void {
    const { partner } = this;
    const [Hp, Def, Atk] = [toNumber(prop.addHp), toNumber(prop.addDef), toNumber(prop.addAtk)];
    // A total that is given and not zero wins; otherwise it is weighted from the three additions.
    // With Hp 100, Def 10 and Atk 5 that is 20 + 40 + 40 = 100.
    const Total = toNumber(prop.addTotal) || roundUp(0.2 * Hp + 4 * Def + 8 * Atk);
    const card = this._view.get('cmpAbility');
    const { agility, fortune, wisdom, total } = partner;
    // Takes the city's share off again so that it isn't counted twice beside its own figure: maxHp
    // 1000 with addHp 200 gives 800 and 200. A share larger than the value gives 0, not a negative
    // number.
    const base = {
      Total: toNumber(total),
      Hp: Math.max(0, partner.maxHp - Hp),
      Def: Math.max(0, partner.def - Def),
      Atk: Math.max(0, partner.atk - Atk),
      ...{ Agility: agility, Fortune: fortune, Wisdom: toNumber(wisdom) },
    };
    // The keys must match those of base. Agility, fortune and wisdom get a fixed 0, as the city's
    // record has no additions for them.
    showStats(card, base, { Total, Hp, Def, Atk, Agility: 0, Fortune: 0, Wisdom: 0 });
    // The city noted on the partner comes first; the one passed to open fills in when he has none.
    card.get('txtStation').text = nameOf(EntityType.CITY, partner.city || idOf(this.city));
  }

  private explain({ id, itemId }: SkillInfo): void {
    // Sent as it stands, since this attack already holds the city's addition.
    const { id: partnerId, atk } = this.partner;
    // A skill without an id gets a tip on the spot instead of a request.
    if (!id) this.showTip('默认攻击技能');
    else this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_SKILL_DESP, partnerId, itemId, atk);
  }
}
