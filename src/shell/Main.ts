import { Container } from 'pixi.js';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { SceneConsts } from '#consts/SceneConsts';
import { frames, lifecycle } from '#engine/engine';
import { loadFont } from '#engine/fonts';
import { platform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { stage } from '#engine/Stage';
import { after } from '#engine/timers';
import { App } from '#framework/App';
import { LangResService } from '#framework/LangResService';
import { SafeAreaUtils } from '#framework/SafeAreaUtils';
import { Pomelo } from '#net/Pomelo';
import { LoginController } from '#session/login/LoginController';
import { LoginScene } from '#session/login/LoginScene';
import { pageStatus } from '#shell/pageStatus';
import type { ScreenPackage } from '#ui/screenFormat';
import { addScreenPackage, hasScreenPackage } from '#ui/screens';
import { uiConfig } from '#ui/uiConfig';
import { uiRoot } from '#ui/uiRoot';

const PACKAGE = 'QorvaneSlg';
const ROOT = 'resource/';
const CONFIGS = ['default', 'ui', 'sound'];
const GROUPS = ['preload', 'ui', 'effect', 'music', 'battleMusic'];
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
      this.start().then(() => pageStatus().hide(), pageStatus().fail);
    });
  }

  private async start(): Promise<void> {
    const fonts = this.loadFonts();
    for (const name of CONFIGS) resources.addConfig(`${ROOT}${name}.res.json`, ROOT);
    await resources.loadConfigs();
    await this.loadGroups();
    App.Init();
    this.addPackage();
    if (!App.pomelo || App.pomelo.isConnected() === undefined) App.pomelo = new Pomelo();
    this.restoreMusic();
    this.restoreEffects();
    await fonts;
    await this.loadTexts();
    this.runLogin();
  }

  private async loadFonts(): Promise<void> {
    const folder = `${ROOT}assets/font/`;
    await Promise.all([
      loadFont('font', `${folder}font.ttf`, '100 600'),
      loadFont('font', `${folder}fontBold.ttf`, '700 900'),
      loadFont('fontSerif', `${folder}fontSerif.ttf`),
      loadFont('fontBrush', `${folder}fontBrush.ttf`),
    ]);
  }

  private async loadGroups(): Promise<void> {
    const shares = GROUPS.map(() => 0);
    await Promise.all(
      GROUPS.map((group, i) =>
        resources.loadGroup(group, (loaded, total) => {
          shares[i] = total ? loaded / total : 1;
          pageStatus().progress(0.3 + (0.6 * shares.reduce((sum, share) => sum + share)) / GROUPS.length);
        }),
      ),
    );
  }

  private addPackage(): void {
    const content = resources.get<ScreenPackage>(PACKAGE);
    if (content && !hasScreenPackage(PACKAGE)) addScreenPackage(PACKAGE, content);
  }

  private loadTexts(): Promise<void> {
    const { lang } = App.GlobalData;
    return new Promise((resolve, reject) =>
      LangResService.loadRes(`${ROOT}assets/lang/${lang}/`, lang, resolve, null, reject),
    );
  }

  private restoreMusic(): void {
    const isOn = platform.storage.getItem('bgMusicFlag') !== '0';
    App.SoundManager.setBgOn(isOn);
    if (isOn) App.SoundManager.setBgVolume(storedVolume('musicVolume'));
  }

  private restoreEffects(): void {
    const isOn = platform.storage.getItem('effectMusicFlag') !== '0';
    App.SoundManager.setEffectOn(isOn);
    uiConfig.soundVolume = isOn ? storedVolume('effectVolume') : 0;
    if (isOn) App.SoundManager.setEffectVolume(uiConfig.soundVolume);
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
      () => {
        App.SoundManager.pauseBg();
        this._effectVolume ??= App.SoundManager.getEffectVolume();
        App.SoundManager.setEffectVolume(0);
      },
    );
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
      this.addPackage();
      window.dispatchEvent(new Event('resize'));
      uiRoot.setSize(stage.width, stage.height - SafeAreaUtils.getBottomInsetStage());
    });
  }
}

function tellHub(message: number): void {
  const { ControllerManager } = App;
  if (ControllerManager.isExists(ControllerConst.Dispatch))
    ControllerManager.applyFunc(ControllerConst.Dispatch, message);
}

/** The stored volume as 0 to 1; the configured one, which is stored then, when there is none. */
function storedVolume(key: 'musicVolume' | 'effectVolume'): number {
  const stored = platform.storage.getItem(key);
  if (stored === null) platform.storage.setItem(key, App.GlobalData[key]);
  return Number(stored ?? App.GlobalData[key]) / 100;
}

/** Each step runs even when the one before it failed. */
function runEach(...steps: (() => void)[]): void {
  for (const step of steps) {
    try {
      step();
    } catch (error) {
      console.warn('[Warn]pause or resume', error);
    }
  }
}
