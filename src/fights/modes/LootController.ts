/*
 * Hands the chosen city to takeLoot and passes each outcome on, to the view or to the way out. A
 * subclass supplies the view and must set userInfo before it calls take, since the compiler
 * doesn't check that field. The route and the message that leads home differ by subclass and come
 * in through the constructor.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import type { LootView } from '#fights/modes/LootView';
import { offerHome } from '#fights/modes/offerHome';
import { takeLoot } from '#fights/modes/takeLoot';
import { WayOut } from '#fights/modes/WayOut';
import { BaseController } from '#framework/BaseController';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';

/** Base of theft and raid: gold from another player's city, without a fight. */
export abstract class LootController extends BaseController {
  abstract readonly view: LootView;
  protected userInfo!: UserInfo;
  private readonly wayOut = new WayOut(this);

  constructor(
    private readonly route: string,
    toHome: number,
  ) {
    super();
    this.registerFunc(toHome, () => this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME));
  }

  protected take(id: Id | undefined, city: string): void {
    const { view } = this;
    const body = { id, city };
    // The view hears of the city before takeLoot starts, so none of the outcomes below can reach
    // it first.
    view.aim(city);
    takeLoot(this, this.userInfo, this.route, body, {
      won: (gold) => view.showGold(city, gold),
      shielded: () => view.showShield(city),
      failed: (code) => offerHome(view, view.getGameMsg(code)),
      cut: () => this.wayOut.expect(),
    });
  }
}
