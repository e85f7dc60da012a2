import { Container, type FederatedPointerEvent, Sprite, Texture } from 'pixi.js';
import { GlobalCfg } from '#consts/GlobalCfg';
import { stage } from '#engine/Stage';
import { cancelTimer, type TimerId } from '#engine/timers';
import { Ease, stopTweens, tween } from '#engine/tween';
import { App } from '#framework/App';
import type { BaseController } from '#framework/BaseController';
import type { BaseSpriteLayer } from '#framework/BaseSpriteLayer';
import { EasyTip } from '#framework/EasyTip';
import { LangResService } from '#framework/LangResService';
import { Log } from '#framework/Log';
import type { UIComponent } from '#ui/UIComponent';
import { PACKAGE_ADDRESS } from '#ui/UIImage';
import { uiConfig } from '#ui/uiConfig';

type Callback = (...args: never[]) => void;
type TapHandler = (event: FederatedPointerEvent) => void;

/** What a confirmation takes beyond its first button. */
export interface ConfirmOptions {
  cancelBtnTitle?: string;
  cancelCallback?: Callback;
  cancelThisObj?: unknown;
  cancelArgs?: unknown[];
  autoCancelSeconds?: number;
}

/** How `ConfirmWin` tells options from an extra argument. */
export interface MarkedConfirmOptions extends ConfirmOptions {
  __confirmOptions: true;
}

/** Base of every screen and window. The view registry calls its hooks; a view that overrides one calls the base first. */
export abstract class BaseSpriteView extends Container {
  /** The view's component of the screen package. */
  protected _view: UIComponent | null = null;

  private _resources: string[] | null = null;
  private _isInit = false;
  private _modalWaitPane: Sprite | null = null;
  private _outsideClose: { target: Container; handler: TapHandler; guard?: TapHandler; listener: TapHandler } | null =
    null;
  private _tip: EasyTip | null = null;

  constructor(
    protected _controller: BaseController,
    private _myParent: BaseSpriteLayer,
  ) {
    super({ eventMode: 'passive' });
  }

  get myParent(): BaseSpriteLayer {
    return this._myParent;
  }

  get isInit(): boolean {
    return this._isInit;
  }

  isShow(): boolean {
    return this.visible && this._myParent === this.parent && this._myParent.parent === stage;
  }

  setResources(keys: string[]): void {
    this._resources = keys;
  }

  applyFunc<Result = unknown>(id: number, ...args: unknown[]): Result | undefined {
    return this._controller.applyFunc<Result>(id, ...args);
  }

  applyControllerFunc<Result = unknown>(key: number, id: number, ...args: unknown[]): Result | null | undefined {
    return this._controller.applyControllerFunc<Result>(key, id, ...args);
  }

  addToParent(): void {
    this._myParent.addChild(this);
  }

  // ---- Hooks

  /** Before the first opening. */
  initUI(): void {
    this._isInit = true;
  }

  initData(): void {}

  open(..._args: unknown[]): void {}

  close(..._args: unknown[]): void {
    this.disableClickOutsideClose();
  }

  onResize(): void {}

  override destroy(): void {
    this.disableClickOutsideClose();
    this._resources = null;
    super.destroy();
  }

  /** Loads the view's own resources, if it names any, and then calls both functions in turn. */
  loadResource(first: () => void, second: () => void): void {
    const done = () => {
      first();
      second();
    };
    if (this._resources?.length) void App.ResourceUtils.loadResource(this._resources, [], done);
    else done();
  }

  setVisible(visible: boolean): void {
    this.visible = visible;
  }

  getRootUI(): UIComponent | null {
    return this._view;
  }

  // ---- Modal panel

  /** Dims the stage and keeps taps from all that lies below. Whatever is added to the stage later stands above it. */
  showModalPanel(): void {
    this._modalWaitPane ??= new Sprite({ texture: Texture.WHITE, tint: uiConfig.modalColor, eventMode: 'static' });
    const shade = this._modalWaitPane;
    shade.setSize(stage.width, stage.height);
    stage.addChild(shade);
    stopTweens(shade);
    shade.alpha = 0;
    tween(shade).to({ alpha: uiConfig.modalAlpha }, GlobalCfg.TWEEN_TIME);
  }

  hideModalPanel(): void {
    this.disableClickOutsideClose();
    if (!this._modalWaitPane) {
      Log.warn('not found');
      return;
    }
    this.clearTweenEffe(this._modalWaitPane, true);
  }

  /** The next tap beside the window calls the handler. */
  enableModalPanelClickClose(handler: () => void): void {
    this.enableClickOutsideClose(this._modalWaitPane, handler);
  }

  /** The next tap on the target that the guard allows calls the handler, once. */
  enableClickOutsideClose(
    target: Container | null,
    handler: TapHandler | null,
    guard?: (event: FederatedPointerEvent) => boolean,
  ): void {
    this.disableClickOutsideClose();
    if (!target || !handler || !isOnStage(target)) return;
    const listener = (event: FederatedPointerEvent) => {
      if (guard && !guard.call(this, event)) return;
      this.disableClickOutsideClose();
      handler.call(this, event);
    };
    target.on('pointertap', listener);
    this._outsideClose = { target, handler, guard, listener };
  }

  disableClickOutsideClose(): void {
    if (!this._outsideClose) return;
    this._outsideClose.target.off('pointertap', this._outsideClose.listener);
    this._outsideClose = null;
  }

  // ---- Toasts and common windows

  showTip(text: string, params?: object | null, ms?: number): void {
    this._tip = new EasyTip(text, params);
    this._tip.show(ms);
  }

  hideTip(): void {
    this._tip?.hide();
  }

  showTipByCode(code: number | string | undefined, params?: object | null, ms?: number): void {
    this.showTip(this.getGameMsg(code), params, ms);
  }

  showAlertWin(key: number, btnTitle: string, text: string, callback?: Callback, thisObj?: unknown): void {
    App.ViewManager.open(key, key, btnTitle, text, callback, thisObj);
  }

  showConfirmWin(
    key: number,
    btnTitle: string,
    text: string,
    callback?: Callback | null,
    thisObj?: unknown,
    ...args: unknown[]
  ): void {
    App.ViewManager.open(key, key, btnTitle, text, callback, thisObj, ...args);
  }

  showConfirmWinEx(
    key: number,
    btnTitle: string,
    text: string,
    callback?: Callback | null,
    thisObj?: unknown,
    options?: ConfirmOptions | null,
    ...args: unknown[]
  ): void {
    const marked: MarkedConfirmOptions = { ...options, __confirmOptions: true };
    this.showConfirmWin(key, btnTitle, text, callback, thisObj, marked, ...args);
  }

  showEasyTipWin(key: number, first: unknown, second: unknown): void {
    App.ViewManager.open(key, key, first, second);
  }

  hideConfirmWin(key: number): void {
    App.ViewManager.close(key);
  }

  hideAlertWin(key: number): void {
    App.ViewManager.close(key);
  }

  hideEasyTipWin(key: number): void {
    App.ViewManager.close(key);
  }

  // ---- Fades, tweens and timers

  showWinAlphaTween(target: Container, callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    target.alpha = 0;
    tween(target)
      .to({ alpha: 1 }, GlobalCfg.TWEEN_TIME, Ease.backIn)
      .call(() => {
        stopTweens(target);
        callback?.apply(thisObj, args as never[]);
      });
  }

  hideWinAlphaTween(target: Container, callback?: Callback, thisObj?: unknown, ...args: unknown[]): void {
    const fade = tween(target);
    if (!callback) {
      fade.to({ alpha: 0 }, GlobalCfg.TWEEN_TIME);
      return;
    }
    fade.to({ alpha: 0, scale: 0.5 }, GlobalCfg.TWEEN_TIME, Ease.backIn).call(() => {
      stopTweens(target);
      callback.apply(thisObj, args as never[]);
    });
  }

  rmTween(target: Container): void {
    stopTweens(target);
  }

  clearTweenEffe(target: Container, remove = false): void {
    stopTweens(target);
    if (remove) target.removeFromParent();
  }

  clearTimeOutId(id: TimerId | null | undefined): void {
    cancelTimer(id);
  }

  clearIntervalId(id: TimerId | null | undefined): void {
    cancelTimer(id);
  }

  // ---- Texts and pictures

  getGameMsg(code: number | string | undefined): string {
    return LangResService.getGameMsg(code);
  }

  getGameUI(section: string, key: string): string {
    return LangResService.getGameUI(section, key);
  }

  getGameObj<T = { name?: string; desp?: string }>(kind: string, id: string | number): T {
    return LangResService.getGameObj<T>(kind, id);
  }

  getPackageRes(name: string): string {
    return PACKAGE_ADDRESS + name;
  }
}

function isOnStage(object: Container): boolean {
  for (let one: Container | null = object; one; one = one.parent) if (one === stage) return true;
  return false;
}
