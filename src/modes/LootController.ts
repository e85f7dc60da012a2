/*
 * Passes an attempt at another city's gold to takeLoot and sends each outcome to the view: the
 * gold, the shield, or an alert that leads home.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { BaseController } from '#framework/BaseController';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';
import type { LootView } from '#modes/LootView';
import { offerHome } from '#modes/offerHome';
import { takeLoot } from '#modes/takeLoot';

/** Base of theft and raid: gold from another player's city, without a fight. */
export abstract class LootController extends BaseController {
  protected abstract readonly view: LootView;
  /**
   * Not set in this class: it must be there before take runs.
   */
  protected userInfo!: UserInfo;

  constructor(
    private readonly route: string,
    toHome: number,
  ) {
    // The view can't be used yet: fields of a subclass are set after this constructor.
    super();
    this.registerFunc(toHome, () => this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME));
  }

  protected take(id: Id, city: string): void {
    const { view } = this;
    takeLoot(this.route, this.userInfo, id, city, {
      won: (gold) => view.showGold(city, gold),
      shielded: () => view.showShield(city),
      failed: (code) => offerHome(view, view.getGameMsg(code)),
    });
  }
}
