/*
 * Holds the data of a boss fight while its introduction is shown, then passes them to the
 * dispatcher. The opening message stores them and opens the view; the view's own message, which
 * carries nothing, sends them on. So the opening has to come first.
 */
import { ArenaType } from '#consts/ArenaType';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { BossInitView } from '#fights/bossinit/BossInitView';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { CharRecord } from '#model/CharRecord';
import type { UserInfo } from '#model/UserInfo';

/** The leader faces the boss of a layer in a scene of its own. Nothing runs it yet. */
export class BossInitController extends BaseController {
  /**
   * In the order the scene 'Boss' is given them: city, layer, curLayer, monsters. Empty until init
   * has run, and replaced by each later one.
   */
  private fight: unknown[] = [];

  constructor() {
    super();
    App.ViewManager.register(ViewConst.BossInit, new BossInitView(this, LayerManager.UI_Main));
    this.registerFunc(GameConst.BOSSINIT_INIT, this.init);
    // Reads the field when the message comes, not when it is registered, so the latest fight is
    // sent.
    this.registerFunc(GameConst.BOSSINIT_TO_BATTLE, () =>
      this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_SCENE, 'Boss', this.fight, 'boss'),
    );
  }

  private init(userInfo: UserInfo, city: string, layer: number, curLayer: number, monsters: CharRecord[]): void {
    this.fight = [city, layer, curLayer, monsters];
    App.ViewManager.openWin(ViewConst.BossInit, userInfo, monsters, ArenaType.BOSS);
  }
}
