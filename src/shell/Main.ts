import { Container } from 'pixi.js';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ViewConst } from '#consts/ViewConst';
import { attempt } from '#engine/attempt';
import { frames, lifecycle } from '#engine/engine';
import { platform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import { SafeAreaUtils } from '#framework/SafeAreaUtils';
import { loadClick } from '#framework/sound/playClick';
import { restoreSound } from '#framework/sound/storedSound';
import { Pomelo } from '#net/Pomelo';
import { bringUp, loadFeatures } from '#session/features';
import { LoginController } from '#session/login/LoginController';
import { LoginScene } from '#session/login/LoginScene';
import { loadGame } from '#session/login/loadGame';
import { rememberedSignIn } from '#session/login/rememberedSignIn';
import { addPackage, loadConfigs, loadResources, PACKAGE } from '#shell/loadGame';
import { pageStatus } from '#shell/pageStatus';
import { uiRoot } from '#ui/uiRoot';

const ROOT = 'resource/';
const REPAIR_MS = 300;

/** The first object on the stage: brings the game up to the sign-in screen and sees it through pause and resume. */
export class Main extends Container {
  private _effectVolume: number | null = null;
  private _repairScheduled = false;

  constructor() {
    super();
    this.once('added', () => {
      lifecycle.onPause = () => this.pause();
      lifecycle.onResume = () => this.resume();
      this.start().then(() => frames.afterDrawing(() => this.onFirstScreen()), pageStatus().fail);
    });
  }

  private async start(): Promise<void> {
    SafeAreaUtils.followCamera();
    await loadConfigs(ROOT);
    // A player who is remembered sees no sign-in screen.
    const isRemembered = !!rememberedSignIn();
    const pictures = resources.loadGroup(isRemembered ? 'loading' : 'signIn');
    await loadResources((share) => pageStatus().progress(0.3 + 0.6 * share));
    App.Init();
    addPackage();
    if (!App.pomelo || App.pomelo.isConnected() === undefined) App.pomelo = new Pomelo();
    restoreSound();
    // Whoever is away comes back to the volume that has just been read.
    this._effectVolume = null;
    if (platform.isHidden()) this.silence();
    if (!isRemembered) await pictures;
    this.runLogin();
    await pictures;
  }

  /** The first screen is drawn. While the player is busy with it, the game gets ready for what follows. */
  private onFirstScreen(): void {
    pageStatus().hide();
    // Whatever fails here is tried again when it's needed.
    loadGame()
      .then(() => {
        bringUp('Home');
        App.ViewManager.prepare(ViewConst.Home);
        return Promise.all([loadClick(), loadFeatures()]);
      })
      .catch(() => {});
  }

  private runLogin(): void {
    const { ControllerManager, SceneManager } = App;
    if (!SceneManager.isExists(SceneConsts.Login)) SceneManager.register(SceneConsts.Login, new LoginScene());
    if (!ControllerManager.isExists(ControllerConst.Login)) {
      ControllerManager.register(ControllerConst.Login, new LoginController());
    }
    SceneManager.runScene(SceneConsts.Login);
  }

  private pause(): void {
    runEach(
      () => tellHub(GameConst.DISPATCH_APP_PAUSE),
      () => frames.resume(),
      () => this.silence(),
    );
  }

  private silence(): void {
    App.SoundManager.pauseBg();
    this._effectVolume ??= App.SoundManager.getEffectVolume();
    App.SoundManager.setEffectVolume(0);
  }

  private resume(): void {
    runEach(
      () => frames.resume(),
      () => {
        App.SoundManager.resumeBg();
        if (this._effectVolume !== null) App.SoundManager.setEffectVolume(this._effectVolume);
        this._effectVolume = null;
      },
      () => tellHub(GameConst.DISPATCH_APP_RESUME),
      () => this.scheduleRepair(),
    );
  }

  /** A web view may come back without its pictures and with another size. */
  private scheduleRepair(): void {
    if (this._repairScheduled) return;
    this._repairScheduled = true;
    after(REPAIR_MS, async () => {
      this._repairScheduled = false;
      if (!resources.has(PACKAGE)) await resources.loadGroup('ui').catch(() => {});
      addPackage();
      window.dispatchEvent(new Event('resize'));
      uiRoot.fitStage();
    });
  }
}

function tellHub(message: number): void {
  const { ControllerManager } = App;
  if (ControllerManager.isExists(ControllerConst.Dispatch))
    ControllerManager.applyFunc(ControllerConst.Dispatch, message);
}

/** Each step runs even when the one before it failed. */
function runEach(...steps: (() => void)[]): void {
  for (const step of steps) attempt('[Error]pause or resume', step);
}
