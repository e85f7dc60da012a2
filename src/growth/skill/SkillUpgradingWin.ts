/*
 * Shows a skill whose upgrade is under way, with a countdown on the button that speeds it up.
 * Opening draws the card as its parent does and then starts the clock; when it runs out, a message
 * asks for the result.
 */
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import { Countdown } from '#display/Countdown';
import { App } from '#framework/App';
import { SkillUpgradeWin } from '#growth/skill/SkillUpgradeWin';
import { readText } from '#model/readRecord';
import type { SkillInfo } from '#model/SkillInfo';
import type { UserInfo } from '#model/UserInfo';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

/** A skill while its upgrade runs on the server. */
export class SkillUpgradingWin extends SkillUpgradeWin {
  declare protected _view: ComponentMap['cmpSkillUpgrading'];
  private readonly countdown = new Countdown();

  protected override prepare(): void {
    // Takes the place of the view that the parent's initUI has just made. It must come before
    // super.prepare, which would otherwise tie its handlers to the buttons of the old one.
    this._view = createComponent('cmpSkillUpgrading');
    super.prepare();
    this._view.get('btnClose').onTap = () => this.hide();
    this._view.get('btnSpeedUp').onTap = () =>
      this.applyFunc(GameConst.COMMON_SHOW_SPEED_UP, readText(this.skill.id), this.countdown.left, EntityType.SKILL);
  }

  override open(key: number, userInfo: UserInfo, skill: SkillInfo, _kind: string, seconds: number): void {
    super.open(key, userInfo, skill);
    this.countdown.start(
      // The first one is under way.
      Math.max(0, seconds - 1),
      (left) => (this._view.get('btnSpeedUp').title = `加速 ${App.DateUtils.getFormatBySecond(left, 1)}`),
      () => this.applyFunc(GameConst.COMMON_SKILL_UPGRADE_RST, readText(this.skill.id)),
    );
  }

  override close(...args: unknown[]): void {
    // A clock left running would still ask for the result after the window has closed.
    this.countdown.stop();
    super.close(...args);
  }
}
