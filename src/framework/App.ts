import { GameConst } from '#consts/GameConst';
import { ENGINE_VERSION } from '#engine/engine';
import { resources } from '#engine/ResourceStore';
import { AnchorUtils } from '#framework/AnchorUtils';
import { ArrayUtils } from '#framework/ArrayUtils';
import { BitmapNumber } from '#framework/BitmapNumber';
import { CodeUtils } from '#framework/CodeUtils';
import { ControllerManager } from '#framework/ControllerManager';
import { DateUtils } from '#framework/DateUtils';
import { DebugUtils } from '#framework/DebugUtils';
import { DeviceUtils } from '#framework/DeviceUtils';
import { DisplayUtils } from '#framework/DisplayUtils';
import { EasyLoading } from '#framework/EasyLoading';
import { EffectUtils } from '#framework/EffectUtils';
import { Http } from '#framework/Http';
import { Log } from '#framework/Log';
import { MathUtils } from '#framework/MathUtils';
import { NumberUtils } from '#framework/NumberUtils';
import { RandomUtils } from '#framework/RandomUtils';
import { RawRandomUtils } from '#framework/RawRandomUtils';
import { ResourceUtils } from '#framework/ResourceUtils';
import { ScaleUtils } from '#framework/ScaleUtils';
import { SceneManager } from '#framework/SceneManager';
import { ShockUtils } from '#framework/ShockUtils';
import { StageUtils } from '#framework/StageUtils';
import { StringUtils } from '#framework/StringUtils';
import { playClick } from '#framework/sound/playClick';
import { SoundManager } from '#framework/sound/SoundManager';
import { TimerManager } from '#framework/TimerManager';
import { TweenUtils } from '#framework/TweenUtils';
import { ViewManager } from '#framework/ViewManager';
import type { Pomelo } from '#net/Pomelo';
import { uiConfig } from '#ui/uiConfig';

/** The settings that are installed with the game as `resource/config/global.json`. */
export interface GlobalData {
  /** Writes debug lines to the console. */
  IsDebug: boolean;
  /** Address of the account server, with "https://". */
  HttpSerever: string;
  /** Host and port of the game server's gate. */
  SocketServer: string;
  SocketPort: string;
  /** What the player sees as the game's version, and the server hears at sign-in. */
  version: string;
  /** What the shell's update check compares; without it there is nothing newer to ask for. */
  bundledResourceVersion: number | string;
  /** The folder of the language tables. */
  lang: string;
  /** A `PlayerChannel`: 11 signs in by the platform's button in place of the phone form. */
  channel: number;
  /** Goes along with purchases. With "TapTap" diamonds can't be bought. */
  pay: string;
  /** Stands before prices in real money. */
  currency: string;
  /** From 0 to 100, until the player has chosen. */
  musicVolume: string;
  effectVolume: string;
  /** By which the account server knows the game. */
  product: string;
  /** With "None" the buttons for adverts say that there are none yet. */
  AD: string;
}

/** The way to the framework's services, each made on first use. */
export class App {
  /** The current client of the game server; sign-in and reconnect put a new one in its place. */
  static pomelo: Pomelo | null = null;
  static GlobalData: GlobalData;
  /** True while the player is signed in and the connection stands. */
  static connected = false;

  /** One-time set-up, once the configuration is loaded. */
  static Init(): void {
    Log.info('Current engine version:', ENGINE_VERSION);
    App.setScreenFactors();
    uiConfig.playClick = playClick;
    App.GlobalData = resources.get<GlobalData>('global')!;
    Log.info('Current game version', App.GlobalData.version);
    App.DebugUtils.isOpen(App.GlobalData.IsDebug);
    App.DebugUtils.setThreshold(5);
    App.Http.initServer(App.GlobalData.HttpSerever);
  }

  private static setScreenFactors(): void {
    const { clientWidth, clientHeight } = document.documentElement;
    const ratio = window.devicePixelRatio || 1;
    const [width, height] = [clientWidth * ratio, clientHeight * ratio];
    GameConst.scaleX = Number(App.StringUtils.formatNumber(width / 1200, 1));
    GameConst.scaleY = Number(App.StringUtils.formatNumber(height / 2400, 1));
    const smaller = Math.min(GameConst.scaleX, GameConst.scaleY);
    GameConst.globalScale = smaller < 1 ? Math.round(10 * smaller) / 10 : 1;
    Log.info('真实屏幕分辨率:', width, height, GameConst.scaleX, GameConst.scaleY, GameConst.globalScale);
  }

  static get AnchorUtils() {
    return AnchorUtils.getSingtonInstance();
  }
  static get ArrayUtils() {
    return ArrayUtils.getSingtonInstance();
  }
  static get BitmapNumber() {
    return BitmapNumber.getSingtonInstance();
  }
  static get CodeUtils() {
    return CodeUtils.getSingtonInstance();
  }
  static get ControllerManager() {
    return ControllerManager.getSingtonInstance();
  }
  static get DateUtils() {
    return DateUtils.getSingtonInstance();
  }
  static get DebugUtils() {
    return DebugUtils.getSingtonInstance();
  }
  static get DeviceUtils() {
    return DeviceUtils.getSingtonInstance();
  }
  static get DisplayUtils() {
    return DisplayUtils.getSingtonInstance();
  }
  static get EasyLoading() {
    return EasyLoading.getSingtonInstance();
  }
  static get EffectUtils() {
    return EffectUtils.getSingtonInstance();
  }
  static get Http() {
    return Http.getSingtonInstance();
  }
  static get MathUtils() {
    return MathUtils.getSingtonInstance();
  }
  static get NumberUtils() {
    return NumberUtils.getSingtonInstance();
  }
  static get RandomUtils() {
    return RandomUtils.getSingtonInstance();
  }
  static get RawRandomUtils() {
    return RawRandomUtils.getSingtonInstance();
  }
  static get ResourceUtils() {
    return ResourceUtils.getSingtonInstance();
  }
  static get ScaleUtils() {
    return ScaleUtils.getSingtonInstance();
  }
  static get SceneManager() {
    return SceneManager.getSingtonInstance();
  }
  static get ShockUtils() {
    return ShockUtils.getSingtonInstance();
  }
  static get SoundManager() {
    return SoundManager.getSingtonInstance();
  }
  static get StageUtils() {
    return StageUtils.getSingtonInstance();
  }
  static get StringUtils() {
    return StringUtils.getSingtonInstance();
  }
  static get TimerManager() {
    return TimerManager.getSingtonInstance();
  }
  static get TweenUtils() {
    return TweenUtils.getSingtonInstance();
  }
  static get ViewManager() {
    return ViewManager.getSingtonInstance();
  }
}
