import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { after, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { BaseController } from '#framework/BaseController';
import { LayerManager } from '#framework/LayerManager';
import { resumeScene } from '#framework/sceneRouter';
import { ResumeView } from '#session/resume/ResumeView';

const ROUTE_MS = 1000;

/** Covers the return to the scene that ran before the connection was lost. */
export class ResumeController extends BaseController {
  private _view = new ResumeView(this, LayerManager.UI_Main);
  private _routeId: TimerId = 0;

  constructor() {
    super();
    App.ViewManager.register(ViewConst.Resume, this._view);
    this.registerFunc(GameConst.RESUME_INIT, () => App.ViewManager.open(ViewConst.Resume));
    this.registerFunc(GameConst.RESUME_INITED, () => this._view.resume());
    this.registerFunc(GameConst.RESUME_END, this.endResume);
  }

  /** The bar and the hub may both report the end. */
  private endResume(): void {
    this._routeId ||= after(ROUTE_MS, () => {
      this._routeId = 0;
      if (!App.ViewManager.isShow(ViewConst.Resume)) return;
      this._view.endResume();
      resumeScene(this);
    });
  }
}
