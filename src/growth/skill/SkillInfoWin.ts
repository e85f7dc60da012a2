/*
 * Shows the shared skill card with numbers worked out from the attack of the player's own leader,
 * so unlike a stranger's skill it needs no attack from the caller.
 */
import { SkillCardWin } from '#growth/skill/SkillCardWin';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import { attackOf } from '#rules/treasures';
import { createComponent } from '#ui/screens';

/** One of the leader's skills to look at, with its copies. */
export class SkillInfoWin extends SkillCardWin {
  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpSkillInfo');
  }

  override open(key: number, { leader }: UserInfo, skill: SkillInfo): void {
    super.open(key);
    this.showSkill(skill, attackOf(leader));
    this.showWin(true);
  }
}
