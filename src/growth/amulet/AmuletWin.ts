/*
 * Lists the player's amulets, with buttons to wear the best and to level up all. The list itself
 * is inherited; this class supplies words, view and messages, and passes the inherited treasures
 * along when an amulet is chosen. Hiding it asks for the leader's tips to be refreshed.
 */
import { GearListWin } from '#common/GearListWin';
import { GameConst } from '#consts/GameConst';
import { NewbieStepType } from '#consts/NewbieStepType';
import { tellGuide } from '#framework/tellGuide';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import { growthOf } from '#rules/treasures';
import { createComponent } from '#ui/screens';

export class AmuletWin extends GearListWin {
  protected override readonly words = {
    title: '法宝',
    useAll: '一键佩戴',
    none: '还没有法宝',
    toFirst: '去商店唤取法宝',
    picture: 'frame010',
  };

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAmulet');
    const [place, none] = [this._view.get('cmpNullFighter'), this._view.get('cmpNull')];
    place.title = '还没有佩戴法宝';
    // What says that there is nothing gives way at once.
    this.prepare(
      () => {
        place.visible = false;
        this.applyFunc(GameConst.COMMON_AMULET_AUTO_FIGHT);
      },
      () => {
        none.visible = false;
        this.applyFunc(GameConst.COMMON_AMULET_LVUP_ALL);
      },
    );
  }

  /** Here the badges also tell what the server hasn't noticed yet. */
  override open(key: number, userInfo: UserInfo, amulets: AccessoryInfo[], hasFight: unknown, hasLvUp: unknown): void {
    // The flags passed in are handled first. What follows can only switch a badge on, never off.
    super.open(key, userInfo, amulets, hasFight, hasLvUp);
    const power = userInfo.amulet?.total ?? 0;
    // With 100 worn, an amulet of 120 lights the badge and one of 100 doesn't. With nothing worn
    // the power is 0, so any positive total does.
    if (amulets.some(({ total }) => total > power)) this.showFightTip(true);
    if (amulets.some((amulet) => growthOf(amulet).isReady)) this.showLvUpTip(true);
  }

  override hide(): void {
    super.hide();
    this.applyFunc(GameConst.COMMON_REFRESH_LEADER_TIP);
  }

  protected override onShown(): void {
    tellGuide(NewbieStepType.WINDOW, this._key);
  }

  protected override choose(amulet: AccessoryInfo): void {
    this.applyFunc(GameConst.COMMON_SHOW_AMULET_INFO, amulet, this.treasures);
  }
}
