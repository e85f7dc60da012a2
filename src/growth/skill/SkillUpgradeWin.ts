/*
 * Lets the player put a skill to use, take it off or raise it, on top of the shared card. Opening
 * stores the user info and then the skill; info redraws the card and sets the buttons, and can be
 * called again when the skill has changed. Taps only send messages.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { WindowEffects } from '#framework/WindowEffects';
import { SkillCardWin } from '#growth/skill/SkillCardWin';
import { readText } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { SkillUtils } from '#rules/SkillUtils';
import { attackOf, growthOf, isUsed } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** One of the leader's skills, to use and to raise. */
export class SkillUpgradeWin extends SkillCardWin {
  declare protected _view: ComponentMap['cmpSkillUpgrade'];
  protected userInfo!: UserInfo;
  protected skill!: SkillInfo;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSkillUpgrade');
    this.prepare();
  }

  /**
   * Called once the view exists, so a subclass can swap the view first. The handlers read
   * this.skill when tapped, so they follow whatever info has set last.
   */
  protected prepare(): void {
    const [use, rise] = [this._view.get('btnUse'), this._view.get('btnLvUp')];
    use.onTap = () => {
      const message = isUsed(this.skill) ? GameConst.COMMON_UNUSE : GameConst.COMMON_USE;
      this.applyFunc(message, readText(this.skill.id), EntityType.SKILL);
      this.hide();
    };
    rise.onTap = () => {
      // Keeps a second tap from sending the message again; info sets the button anew by whether
      // the skill is ready.
      rise.enabled = false;
      this.applyFunc(GameConst.COMMON_LVUP, readText(this.skill.id), EntityType.SKILL);
    };
  }

  override open(key: number, userInfo: UserInfo, skill: SkillInfo, ..._more: unknown[]): void {
    super.open(key);
    this.userInfo = userInfo;
    this.info(skill);
    this.showWin(true);
  }

  shows(id: string): boolean {
    // May be asked before open has set a skill.
    return readText(this.skill?.id) === id;
  }

  /**
   * Without an argument it redraws the current skill. It needs userInfo, which open therefore sets
   * first.
   */
  info(skill = this.skill): void {
    this.skill = skill;
    const { leader } = this.userInfo;
    this.showSkill(skill, attackOf(leader));
    const [use, rise] = [this._view.get('btnUse'), this._view.get('btnLvUp')];
    use.title = this.getGameUI('skill', isUsed(skill) ? 'btnUnuse' : 'btnUse');
    // The default skill of the leader's type can't be taken off.
    use.enabled = readText(skill.itemId) !== SkillUtils.getDefaultUtils(leader?.type ?? '');
    rise.enabled = rise.get('imgTip').visible = growthOf(skill).isReady;
  }

  playLvUpEffe(): void {
    WindowEffects.showLvUpEffe(this._view.get('mcLvUp'));
  }
}
