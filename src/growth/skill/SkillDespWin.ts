/*
 * Shows the shared skill card for reading only. The caller hands in the attack that the numbers
 * rest on, and the user info is taken but not used.
 */
import { SkillCardWin } from '#growth/skill/SkillCardWin';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { createComponent } from '#ui/screens';

/** A skill of anybody. */
export class SkillDespWin extends SkillCardWin {
  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSkillDesp');
  }

  override open(key: number, _userInfo: UserInfo, skill: SkillInfo, attack: number): void {
    super.open(key);
    this.showSkill(skill, attack);
    this.showWin(true);
  }
}
