/*
 * Runs a raid on a single city without waiting for a tap. The first message stores player, target
 * and city and opens the view, which reports back once it has shown its map. That report starts a
 * timer, and the timer calls the inherited take with the stored values.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { after } from '#engine/timers';
import { LootController } from '#fights/modes/LootController';
import type { Target } from '#fights/modes/LootView';
import { RobEndWin } from '#fights/rob/RobEndWin';
import { RobView } from '#fights/rob/RobView';
import { App } from '#framework/App';
import { LayerManager } from '#framework/LayerManager';
import type { Id } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';

const RAID_AFTER_MS = 1000;

/** After a defence that was won: gold from a city of the attacker. It is taken without a further tap. */
export class RobController extends LootController {
  override readonly view = new RobView(this, LayerManager.UI_Main);
  private targetId: Id = '';
  private city = '';

  constructor() {
    super('city.cityHandler.defendPassBonus', GameConst.ROB_TO_HOME);
    App.ViewManager.register(ViewConst.Rob, this.view);
    App.ViewManager.register(ViewConst.RobEndWin, new RobEndWin(this, LayerManager.UI_Main));
    this.registerFunc(GameConst.ROB_INIT, this.init);
    this.registerFunc(GameConst.ROB_INITED, this.inited);
    this.registerFunc(GameConst.ROB_CITY, this.take);
  }

  private init(userInfo: UserInfo, target: Target | undefined, city: string, map: object[]): void {
    this.userInfo = userInfo;
    // Stored before the view opens, because the raid that the view's report sets off reads these
    // fields when its timer fires.
    this.targetId = target?.id ?? '';
    this.city = city;
    App.ViewManager.open(ViewConst.Rob, userInfo, target, city, map);
  }

  private inited(): void {
    const raid = () => this.take(this.targetId, this.city);
    // Bound to the visit: who leaves within the second sends no request.
    after(RAID_AFTER_MS, App.SceneManager.whileHere(raid));
  }
}
