import { stage } from '#engine/Stage';
import { Log } from '#framework/Log';
import { uiConfig } from '#ui/uiConfig';
import { uiRoot } from '#ui/uiRoot';

/** What the shell tells of the screen, in its own pixels and in those of the page. */
interface Insets {
  bottomPx?: unknown;
  dpr?: unknown;
  viewportWidthCss?: unknown;
  viewportHeightCss?: unknown;
}

interface SafeAreaGlobals {
  __nativeOnInsetsChanged?: (payload: Insets | null) => void;
  __debugSetBottomInsetPx?: (bottomPx: number) => void;
}

const page = globalThis as SafeAreaGlobals;

/**
 * Keeps the interface above the strip at the foot of the screen that the system uses itself, of which the shell tells, and
 * below the camera, of which the page's own styles know.
 */
export class SafeAreaUtils {
  private static _bottomInsetPx = 0;
  /** 0 in these three: not told, the page's own value counts. */
  private static _dpr = 0;
  private static _viewportWidthCss = 0;
  private static _viewportHeightCss = 0;
  private static _lastAppliedInsetStage = -1;

  /** Opens the ways by which the shell tells of changes. */
  static initBridge(): void {
    page.__nativeOnInsetsChanged ??= (payload) => SafeAreaUtils.onNativeInsetsChanged(payload);
    page.__debugSetBottomInsetPx ??= (bottomPx) => SafeAreaUtils.onNativeInsetsChanged({ bottomPx });
  }

  static onNativeInsetsChanged(payload: Insets | null): void {
    this._bottomInsetPx = positive(payload?.bottomPx);
    this._dpr = positive(payload?.dpr);
    this._viewportWidthCss = positive(payload?.viewportWidthCss);
    this._viewportHeightCss = positive(payload?.viewportHeightCss);
    this.apply();
  }

  /** The strip's height in units of the stage. */
  static getBottomInsetStage(): number {
    const inset = this._bottomInsetPx / (this._dpr || globalThis.devicePixelRatio || 1);
    if (!inset) return 0;
    const height = this._viewportHeightCss || document.documentElement.clientHeight;
    if (height) return (inset * stage.height) / height;
    const width = this._viewportWidthCss || document.documentElement.clientWidth;
    return width ? (inset * stage.width) / width : 0;
  }

  static followCamera(): void {
    const probe = document.createElement('div');
    probe.style.cssText = 'position: fixed; width: 100%; height: env(safe-area-inset-top); pointer-events: none';
    document.body.append(probe);
    new ResizeObserver(([{ contentRect }]) => {
      uiConfig.topInset = (contentRect.height * stage.height) / document.documentElement.clientHeight;
      stage.fitAll();
    }).observe(probe);
  }

  private static apply(): void {
    const insetStage = this.getBottomInsetStage();
    if (insetStage === this._lastAppliedInsetStage) return;
    if (this._lastAppliedInsetStage < 0) {
      const { _bottomInsetPx: bottomPx, _dpr: dpr } = this;
      Log.info('[SafeArea] init', { bottomPx, dpr, insetStage, stageW: stage.width, stageH: stage.height });
    }
    this._lastAppliedInsetStage = insetStage;
    uiRoot.bottomInset = insetStage;
    Log.info('[SafeArea] applied', { insetStage, safeH: uiRoot.height });
  }
}

const positive = (value: unknown) => (typeof value === 'number' && value > 0 ? value : 0);
