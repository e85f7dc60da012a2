/*
 * Opens the comic for a player and a story, and on the view's messages leads on to the home screen
 * or to the guild scene. The opening message has to come first, since it stores the player that
 * the later steps read.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';
import { CartoonView } from '#session/cartoon/CartoonView';
import { bringUp } from '#session/features';

/** Shows the opening comic, which leads on to the creation of the leader. */
export class CartoonController extends BaseController {
  private _userInfo!: UserInfo;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Cartoon, new CartoonView(this, LayerManager.UI_Main));
    this.registerFunc(GameConst.CARTOON_INIT, this.viewInit);
    this.registerFunc(GameConst.CARTOON_INITED, this.inited);
    this.registerFunc(GameConst.CARTOON_TO_HOME, this.toHome);
    this.registerFunc(GameConst.CARTOON_TO_GUILD, this.toGuild);
  }

  private viewInit(userInfo: UserInfo, story: string): void {
    // Must be set before the view opens: its report can come back within that call, and `inited`
    // reads the player.
    this._userInfo = userInfo;
    App.ViewManager.open(ViewConst.Cartoon, userInfo, story);
  }

  /**
   * A player without a leader goes to the guild next, so that view is prepared while the comic
   * plays.
   */
  private inited(): void {
    this.applyControllerFunc(ControllerConst.Login, GameConst.LOGIN_HIDE_LOGO);
    if (this._userInfo.leader) return;
    bringUp('Guild');
    App.ViewManager.prepare(ViewConst.Guild);
  }

  private toHome(): void {
    this.applyControllerFunc(ControllerConst.Dispatch, GameConst.DISPATCH_TO_HOME);
  }

  private toGuild(): void {
    // Needed here too, as `inited` skips it for a player who has a leader.
    bringUp('Guild');
    App.SceneManager.runScene(SceneConsts.Guild, this._userInfo);
  }
}
