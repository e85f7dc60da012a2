/*
 * Lets the player choose amulets to burn for a refining, and holds the outcome back until the fire
 * is over. refine starts the fire and sends the request; the answer comes in through afterFire,
 * which either shows it at once or leaves it for endFire. After a refusal giveBack frees the slots
 * instead. A window that is hidden early still shows an outcome that waits.
 */
import { MATERIALS, MaterialWin } from '#common/MaterialWin';
import { ControllerConst } from '#consts/ControllerConst';
import { EntityType } from '#consts/EntityType';
import { GameConst } from '#consts/GameConst';
import type { AccessoryInfo } from '#model/AccessoryInfo';
import type { UserInfo } from '#model/UserInfo';
import { isUsed } from '#rules/treasures';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { createComponent } from '#ui/screens';

const CHOOSE = 28014;

/** Refining takes four idle amulets of the same quality. */
export class AmuletUpgradeWin extends MaterialWin {
  declare protected _view: ComponentMap['cmpAmuletUpgrade'];
  private isBurning = false;
  /** What comes of it. */
  private reveal: (() => void) | null = null;

  override initUI(): void {
    super.initUI();
    this._view = createComponent('cmpAmuletUpgrade');
    this.prepare();
    this._view.get('cmpNull').icon = 'frame010';
    this._view.get('cmpNull').title = '没有同品质的闲置法宝';
    this._view.get('btnUpgrade').onTap = () => this.refine();
    this._view.get('btnNull').onTap = () => {
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SHOP, EntityType.UNSEAL);
      this.hide();
    };
  }

  override open(key: number, _userInfo: UserInfo, target: AccessoryInfo, amulets: AccessoryInfo[]): void {
    super.open(key);
    const { id, quality } = target;
    // The target can't be its own material, and amulets in use are left out.
    const candidates = amulets.filter((one) => one.id !== id && one.quality === quality && !isUsed(one));
    this.offer(target, candidates);
    this._view.get('cmpNull').visible = this._view.get('btnNull').visible = !candidates.length;
    this.rest(false);
    this.showWin(true);
  }

  /** On other screens the home map asks for the choice again. */
  override close(...args: unknown[]): void {
    // Drops a waiting outcome without showing it, unlike hide.
    this.isBurning = false;
    this.reveal = null;
    super.close(...args);
  }

  override hide(): void {
    // Read first, because close sets it to null.
    const { reveal } = this;
    super.hide();
    reveal?.();
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_REFRESH_LEADER_TIP);
  }

  /** While the server refines. */
  rest(isResting: boolean): void {
    // The button also stays off while an outcome waits for the fire.
    this._view.get('btnUpgrade').enabled = !isResting && !this.reveal;
  }

  /** The player sees his four amulets burn before he sees what for. */
  afterFire(reveal: () => void): void {
    if (!this.isBurning) {
      reveal();
      return;
    }
    this.reveal = reveal;
    this.rest(true);
  }

  /** The server has taken none of them. */
  giveBack(): void {
    this.isBurning = false;
    this.resetSlots();
  }

  private endFire(): void {
    const { reveal } = this;
    this.isBurning = false;
    // Cleared before the call, so that hiding the window from within it doesn't show the outcome
    // twice.
    this.reveal = null;
    reveal?.();
  }

  protected override refuseMore(): void {
    this.showTipByCode(CHOOSE, { val: MATERIALS });
  }

  private refine(): void {
    const { target, chosenIds } = this;
    if (chosenIds.length < MATERIALS) {
      this.refuseMore();
      return;
    }
    // Set before the request goes out, so that even a quick answer finds the fire burning and
    // waits.
    this.isBurning = true;
    this.feedFire(() => this.endFire());
    this.applyControllerFunc(ControllerConst.Common, GameConst.COMMON_AMULET_UPGRADE, target, chosenIds);
  }
}
