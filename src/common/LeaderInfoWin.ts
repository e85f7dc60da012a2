/*
 * Draws the player's leader through a ProfilePanel and turns taps into messages for the
 * controllers. The panel gets its tap actions from here, so it needs no knowledge of where they
 * lead. An opening runs setInfo and then sets two tips; setInfo can run again with new data. The
 * last user info is kept, because the number of skill places and the type of a worn item are
 * worked out from it.
 */
import { ProfilePanel } from '#common/ProfilePanel';
import { isDefault, tellDefault } from '#common/partnerSkills';
import { BuffType } from '#consts/BuffType';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { abilitiesOf, type Raise } from '#display/abilityRows';
import { BaseWin } from '#framework/BaseWin';
import type { Handler } from '#framework/Messages';
import { tellGuide } from '#framework/tellGuide';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { JoinerInfo } from '#model/JoinerInfo';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { toNumber } from '#rules/toNumber';
import { UserinfoUtils } from '#rules/UserinfoUtils';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** What can be put on or levelled up. */
export type News = { fight?: unknown; lvUp?: unknown } | undefined;

/**
 * The two flags are summed, so a 1 in either of them is enough.
 */
export const hasNews = (news: News): boolean => toNumber(news?.fight) + toNumber(news?.lvUp) > 0;

const MOST_SKILLS = 7;
const LEVELS_PER_SKILL = 10;
const raisedProperties = [BuffType.HP, BuffType.ATK, BuffType.DEF];

/** The player's own profile. Growth redraws it while it is open. */
export class LeaderInfoWin extends BaseWin {
  declare protected _view: ComponentMap['cmpLeaderInfo'];
  private panel!: ProfilePanel;
  private userInfo!: UserInfo;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpLeaderInfo');
    const { _view } = this;
    // Each of these functions gives back the action for a tap instead of carrying it out.
    this.panel = new ProfilePanel(_view.get('cmpInfo'), {
      forSkill: (skill) => this.deedForSkill(skill),
      forItem: (item) => this.deedForItem(item as AccessoryInfo),
      forMember:
        ({ id }) =>
        () =>
          this.toHub(GameConst.DISPATCH_SHOW_CHAR_DESP, id),
    });
    _view.get('btnSkills').onTap = () => this.toSession(GameConst.COMMON_SHOW_SKILLS);
    _view.get('btnAmulet').onTap = () => this.toSession(GameConst.COMMON_SHOW_AMULETS);
    _view.get('btnSetting').onTap = () => this.toHub(GameConst.DISPATCH_SHOW_SETTING);
    _view.get('cmpInfo').get('btnChangeName').onTap = () => this.toHub(GameConst.DISPATCH_SHOW_CHG_NAME);
  }

  override open(key: number, userInfo: UserInfo, skill: News, amulet: News): void {
    super.open(key);
    this.setInfo(userInfo);
    // Comes after setInfo, whose loadSkillList has already set this tip from the free places: on
    // opening, the caller's news has the last word.
    this.showSkillTip(hasNews(skill));
    this.showAmuletTip(hasNews(amulet));
    this.showWin(true);
  }

  override close(...args: unknown[]): void {
    this.panel.leave();
    super.close(...args);
  }

  protected override onShown(): void {
    tellGuide(NewbieStepType.WINDOW, this._key);
  }

  // ---- What it shows

  setInfo(userInfo: UserInfo): void {
    this.userInfo = userInfo;
    const { leader, playerName, lv, amulet, propBuffs, actBuffs } = userInfo;
    // Without a leader the former drawing stays as it is, though the new user info is already
    // kept.
    if (!leader) return;
    this.panel.showLeader(playerName, lv, leader);
    this.loadSkillList(leader.skills);
    // Properties whose bonus is missing or zero are left out; the others keep the order of
    // raisedProperties and stand before the actBuffs.
    const properties = raisedProperties.filter((id) => propBuffs[id]).map((id): Raise => [id, propBuffs[id]]);
    this.panel.showAbilities(abilitiesOf(leader), [...properties, ...Object.entries(actBuffs)]);
    this.panel.showGear(leader.equipments, amulet);
    this.showPartner(userInfo.team);
  }

  /** Every ten levels of the leader open another place. */
  loadSkillList(skills?: SkillInfo[] | null): void {
    if (!skills) return;
    // Asks for the value of one skill at a time, so that those without any don't count as held.
    const held = skills.filter((skill) => UserinfoUtils.getSkillsVal([skill]));
    // Level 9 gives ceil(10 / 10) = 1 place, level 10 gives ceil(11 / 10) = 2, and level 60
    // reaches all 7, beyond which the cap holds.
    const open = Math.min(MOST_SKILLS, Math.ceil(((this.userInfo.leader?.lv ?? 0) + 1) / LEVELS_PER_SKILL));
    this.panel.showSkills(held, open);
    // At level 35 four places are open, so three held skills show the tip and four hide it.
    this.showSkillTip(held.length < open);
  }

  showPartner(team: JoinerInfo[]): void {
    this.panel.showTeam(team);
  }

  showSkillTip(visible: boolean): void {
    this._view.get('btnSkills').get('imgTip').visible = visible;
  }

  showAmuletTip(visible: boolean): void {
    this._view.get('btnAmulet').get('imgTip').visible = visible;
  }

  // ---- Where it leads

  private deedForSkill(skill: SkillInfo | null): () => void {
    // An empty place leads to the list of skills. Below, a skill without an id or a default one
    // only gets tellDefault, as there is nothing to look up by id.
    if (!skill) return () => this.toSession(GameConst.COMMON_SHOW_SKILLS);
    if (!skill.id || isDefault(skill)) return tellDefault;
    return () => this.applyFunc(GameConst.COMMON_SKILL_INFO, skill.id);
  }

  private deedForItem(item: AccessoryInfo): () => void {
    // The type is written onto the item itself and travels with it in the message. Amulets are
    // told by identity, so userInfo has to be stored before the panel is given the gear.
    item.type = item === this.userInfo.amulet ? EntityType.AMULET : EntityType.EQUIPMENT;
    return () => this.toHub(GameConst.DISPATCH_SHOW_ACCESSORY_INFO, item);
  }

  private toSession(message: typeof GameConst.COMMON_SHOW_SKILLS | typeof GameConst.COMMON_SHOW_AMULETS): void {
    this.applyControllerFunc(ControllerConst.Common, message);
  }

  private toHub<Id extends number>(message: Id, ...args: Parameters<Handler<Id>>): void {
    this.applyControllerFunc(ControllerConst.Dispatch, message, ...args);
  }
}
