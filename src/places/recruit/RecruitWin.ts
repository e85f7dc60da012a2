/*
 * Shows one partner with level, abilities and skills, and lets the player pick how many diamonds
 * to offer. `initUI` builds the component and wires the buttons; `open` stores the partner first,
 * because the show methods read it from the field. The stepper holds the count, which sets the
 * success rate in the button's title and goes out with the `RECRUIT_RECRUIT` call.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { diamondStepper } from '#display/diamondStepper';
import type { Stepper } from '#display/Stepper';
import { nameOf } from '#display/texts';
import { BaseWin } from '#framework/BaseWin';
import { readList, readText, readWhole } from '#model/readRecord';
import type { Recruit } from '#places/recruit/RecruitView';
import { type Odds, rateOf } from '#rules/recruitOdds';
import { toNumber } from '#rules/toNumber';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** Each field with the texts that show it: the value itself, and what it does in a fight. */
const abilities = {
  hp: ['txtHp'],
  mp: ['txtMp'],
  strength: ['txtStrength', 'txtPhyAtk'],
  physical: ['txtPhysical', 'txtPhyDef'],
  intell: ['txtIntel', 'txtIntelAtk'],
  spirit: ['txtSpirit', 'txtSpiritDef'],
  agility: ['txtAgility', 'txtAgilityDef'],
  fortune: ['txtFortune', 'txtFortuneAtk'],
} as const;

const SKILLS = ['cmpSkill1', 'cmpSkill2', 'cmpSkill3'] as const;
const LEVELS_A_SKILL = 10;

/** A partner who might join, and the player's offer. */
export class RecruitWin extends BaseWin {
  /**
   * `declare` narrows the type without creating a field, so nothing here can overwrite what the
   * base class has stored.
   */
  declare protected _view: ComponentMap['cmpRecruitCharInfo'];
  private choice!: Stepper;
  private partner!: Recruit;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpRecruitCharInfo');
    this.choice = diamondStepper(this._view);
    this._view.get('btnClose').onTap = () => this.hide();
    // Partner and count are read at the tap, not when the handler is made, so the same handler
    // serves whichever partner was opened last.
    this._view.get('btnRecruit').onTap = () =>
      this.applyFunc(GameConst.RECRUIT_RECRUIT, this.partner.id, this._view.get('txtTitle').text, this.choice.count);
  }

  override open(key: number, partner: Recruit, odds: Odds, left: number): void {
    super.open(key);
    this.partner = partner;
    this.showPartner();
    this.showAbilities();
    this.showSkills();
    const show = (diamonds: number) => {
      this._view.get('txtVal').text = diamonds;
      this._view.get('btnRecruit').title = `招募[成功率${rateOf(odds, diamonds)}%]`;
    };
    // The offer runs from 0 to `odds.diamond`. `show` and `showLeft` both write the button's
    // title; `showLeft` comes after `begin`, so the window opens with the tries left, and a later
    // call of `show` replaces them with the rate.
    this.choice.begin({ least: 0, most: toNumber(odds.diamond), show });
    this.showLeft(left);
    this.showWin();
  }

  /**
   * The stepper is stopped before the window goes, so that it doesn't outlast it.
   */
  override close(...args: unknown[]): void {
    this.choice.stop();
    super.close(...args);
  }

  /**
   * With 3 left the button is enabled and shows the 3; at 0 or below it is disabled and says that
   * the limit is reached.
   */
  showLeft(left: number): void {
    const button = this._view.get('btnRecruit');
    button.enabled = left > 0;
    button.title = left > 0 ? `招募[剩余${left}次]` : '已达最大招募次数';
  }

  private showPartner(): void {
    const { itemId, lv, exp, cityId } = this.partner;
    const id = readText(itemId);
    const bar = this._view.get('progExp');
    this._view.get('txtTitle').text = nameOf(EntityType.PARTNER, id);
    this._view.get('txtLv').text = `${readWhole(lv, 1)} 级`;
    this._view.get('labCity').text = nameOf(EntityType.CITY, readText(cityId));
    // Only a leading `char_` is cut off: `char_12` loads `12`, while an id without it is used
    // whole.
    this._view.get('loadChar').src = id.replace(/^char_/, '');
    // Sets the bar back first, so that it doesn't start from an earlier partner's value.
    bar.value = bar.min;
    this.showLvProg(bar, readWhole(lv, 1), toNumber(exp));
  }

  private showAbilities(): void {
    const card = this._view.get('cmpAbilityR');
    for (const [field, texts] of Object.entries(abilities)) {
      for (const text of texts) card.get(text).text = toNumber(this.partner[field as keyof typeof abilities]);
    }
  }

  /** The second and the third skill wait for a higher level. */
  private showSkills(): void {
    const skills = readList(this.partner.skills);
    for (const [index, name] of SKILLS.entries()) {
      const row = this._view.get('cmpSkill').get(name);
      const skill = skills[index];
      // A partner with fewer than three skills leaves rows over. They are hidden, and must be
      // shown again for the next one.
      row.visible = !!skill;
      if (!skill) continue;
      const id = readText(skill.itemId);
      const entry = this.getGameObj(EntityType.SKILL, id);
      row.get('loadIcon').src = id;
      // The index sets the threshold: the first skill is lit from level 1, the second is grey up
      // to 10 and lit from 11, the third is lit from 21.
      row.get('loadIcon').greyed = readWhole(this.partner.lv) <= index * LEVELS_A_SKILL;
      row.get('txtName').text = nameOf(EntityType.SKILL, id);
      row.get('txtDesp').text = entry?.desp ?? '';
      row.get('txtLv').text = `${readWhole(skill.lv, 1)}级`;
    }
  }
}
