/*
 * Opens the drama view and starts a story in it for each request. The view is the parent of these
 * stories, so taking it off the stage ends them. The player's data comes with earlier messages and
 * is handed to each story as it starts.
 */
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { DramaUtils } from '#drama/DramaUtils';
import { DramaView } from '#drama/DramaView';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import type { UserInfo } from '#model/UserInfo';

/** Tells stories for those who ask by message. They go on while scenes change, until the player signs out. */
export class DramaController extends BaseController {
  private readonly _view = new DramaView(this, LayerManager.UI_Tips);
  /**
   * Null until one of the two init messages comes. A story told before that has no name or figure
   * for the player's own lines.
   */
  private _userInfo: UserInfo | null = null;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Drama, this._view);
    this.registerFunc(GameConst.DRAMA_INIT, this.dramaInit);
    this.registerFunc(GameConst.DRAMA_INITED, this.inited);
    this.registerFunc(GameConst.DRAMA_SHOW, this.showDrama);
  }

  private dramaInit(userInfo: UserInfo): void {
    this._userInfo = userInfo;
    App.ViewManager.open(ViewConst.Drama);
  }

  /**
   * Renews the player's data without opening the view.
   */
  private inited(userInfo: UserInfo): void {
    this._userInfo = userInfo;
  }

  private showDrama(
    _type: number,
    key: string,
    params: string | object,
    callback?: () => void,
    thisObj?: unknown,
    args?: unknown[],
  ): void {
    // Opened first, because the story listens for the removal of this view.
    if (!App.ViewManager.isShow(ViewConst.Drama)) App.ViewManager.open(ViewConst.Drama);
    const story = new DramaUtils(this._view, key, params, callback, thisObj, args);
    // `show` needs the lines and the panel that `init` prepares.
    story.init(this._userInfo);
    story.show();
  }
}
