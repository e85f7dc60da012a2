/*
 * Runs an exploration under a token from its options: while the scene is open a timer sends
 * checkpoints, and an effect in the answer goes on to the pill display. Leaving stops the timer
 * and tells the server, with a limited number of tries. Without a token neither request is sent.
 */
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { after, cancelTimer, every, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { FeatureScene } from '#framework/FeatureScene';
import { isRecord } from '#framework/parseRecord';
import { sendApplyFunc } from '#framework/sceneRouter';
import { readText } from '#model/readRecord';
import type { UserInfo } from '#model/UserInfo';

const CHECKPOINT_MS = 15_000;
const PATIENCE_MS = 8000;
const FAREWELLS = 3;
const WAIT_MS = 400;

/** Keeps the server's side of an exploration alive while it runs, and ends it afterwards. */
export class ExploreScene extends FeatureScene {
  private _exploreToken = '';
  private _heartbeatId: TimerId = 0;
  private _userInfo: UserInfo | null = null;

  constructor() {
    super(ControllerConst.Explore, GameConst.EXPLORE_INIT);
  }

  override onEnter(userInfo: UserInfo, ...args: unknown[]): void {
    // The user is not counted in args, so index 5 is the seventh parameter of exploreInit, the
    // options.
    const options = args[5];
    this._userInfo = userInfo;
    this._exploreToken = isRecord(options) && options.__exploreInitOptions ? readText(options.exploreToken) : '';
    // Entering again without an exit must not leave two timers running.
    cancelTimer(this._heartbeatId);
    if (this._exploreToken) this._heartbeatId = every(CHECKPOINT_MS, () => this.checkpoint());
    super.onEnter(userInfo, ...args);
  }

  override onExit(): void {
    const exploreToken = this._exploreToken;
    cancelTimer(this._heartbeatId);
    // Emptied so that a checkpoint answer still on its way no longer matches and is dropped.
    this._exploreToken = '';
    // The user may already hold the token of another exploration, which has to stay.
    if (this._userInfo?.pillExploreToken === exploreToken) this._userInfo.pillExploreToken = '';
    this._userInfo = null;
    if (exploreToken) leave(exploreToken);
    super.onExit();
  }

  private checkpoint(): void {
    const exploreToken = this._exploreToken;
    if (App.SceneManager.getCurrScene() !== SceneConsts.Explore) return;
    App.pomelo?.requestBounded('city.cityHandler.checkpointExplore', { exploreToken }, PATIENCE_MS, (answer) => {
      if (exploreToken !== this._exploreToken || answer.error || !answer.effect) return;
      sendApplyFunc(GameConst.COMMON_REFRESH_PILL_TIME, answer.effect);
    });
  }
}

function leave(exploreToken: string, attempt = 1): void {
  App.pomelo?.requestBounded('city.cityHandler.leaveExplore', { exploreToken }, PATIENCE_MS, ({ error }) => {
    // The wait grows with each try: 400 ms after the first error, 800 ms after the second, and the
    // third ends it.
    if (error && attempt < FAREWELLS) after(WAIT_MS * attempt, () => leave(exploreToken, attempt + 1));
  });
}
