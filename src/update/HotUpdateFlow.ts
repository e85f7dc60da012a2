import { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { type NativeAnswer, onNativeCallback, requestNative, sendToNative } from '#engine/nativeBridge';
import { platform } from '#engine/platform';
import { after, cancelTimer, type TimerId } from '#engine/timers';
import { App } from '#framework/App';
import { Log } from '#framework/Log';
import type { UpdateController } from '#update/UpdateController';
import type { UpdateView } from '#update/UpdateView';

const LEAVE_MS = 50;
const ADDRESS_TIMEOUT_MS = 10_000;
/**
 * Only a shell that tells nothing for so long has given up without a word: one that unpacks, or counts whole percents on a
 * slow line, may be silent for minutes, and another try would end its work.
 */
const SILENCE_MS = 300_000;
const PAGE_PROTOCOLS = ['http:', 'https:', 'file:'];

/** Has the native shell put a newer copy of the game in place, and leaves for it. */
export class HotUpdateFlow {
  private static _inited = false;
  private static _lastPercent = 0;
  private static _lastError: string | null = null;
  private static _silenceId: TimerId = 0;

  /** Has the scene made, and ends what the player is in the middle of: there is no way back from the update screen. */
  static beforeScreen = (): void => {};

  /** Asks the shell whether an update is needed. Without a shell it does nothing. */
  static initAndCheck(): void {
    if (!this.shouldUseNativeHotUpdate()) return;
    this.log(this._inited ? 'initAndCheck_again' : 'initAndCheck');
    if (!this._inited) {
      this._inited = true;
      onNativeCallback('HotUpdateNeed', (text) => this.onNeedMessage(text));
      onNativeCallback('HotUpdateProgress', (text) => this.onProgressMessage(text));
      onNativeCallback('HotUpdateReady', (text) => this.onReadyMessage(text));
      onNativeCallback('HotUpdateFailed', (text) => this.onFailedMessage(text));
    }
    this.requestCheck();
  }

  static requestCheck(): void {
    this.send('HotUpdateCheck');
  }

  static startDownload(): void {
    this._lastError = null;
    this.expectNews();
    this.send('HotUpdateStart');
  }

  /** Brings a view that has just opened up to what the shell has said so far. */
  static syncStateToUpdateView(view: UpdateView): void {
    view.showProgress(this._lastPercent);
    if (this._lastError) view.showRetry();
  }

  static onNeedMessage(text: string): void {
    const need = this.read('HotUpdateNeed', text);
    if (!need) return;
    this._lastError = null;
    if (need.needUpdate) this.enterUpdateScene();
  }

  static onProgressMessage(text: string): void {
    const progress = parseMessage(text);
    if (!progress) {
      this.log('recv_HotUpdateProgress_parse_failed');
      return;
    }
    if (this.shownController()) this.expectNews();
    const { phase, percent, downloadedBytes, totalBytes } = progress;
    if (phase !== 'download') this.log('recv_HotUpdateProgress_phase', { phase });
    else if (Number(percent) % 10 === 0) {
      this.log('recv_HotUpdateProgress_download', { percent, downloadedBytes, totalBytes });
    }
    if (typeof percent !== 'number' || percent < 0) return;
    this._lastPercent = percent;
    this.shownController()?.onHotUpdateProgress(percent);
  }

  static onReadyMessage(text: string): void {
    if (!this.read('HotUpdateReady', text)) return;
    this._lastError = null;
    cancelTimer(this._silenceId);
    after(LEAVE_MS, () => this.leave());
  }

  static onFailedMessage(text: string): void {
    cancelTimer(this._silenceId);
    const message = text || 'hot_update_failed';
    this._lastError = message;
    this.log('recv_HotUpdateFailed', { message });
    this.shownController()?.onHotUpdateFailed();
  }

  static shouldUseNativeHotUpdate(): boolean {
    return App.DeviceUtils.IsMobile || App.DeviceUtils.HasAndroidWebViewBridge;
  }

  /** 0 when the configuration names none. */
  static getBundledResourceVersion(): number {
    return Number.parseInt(String(App.GlobalData.bundledResourceVersion), 10) || 0;
  }

  static buildHotUpdateNativeCmd(command: string): string {
    const version = this.getBundledResourceVersion();
    return version > 0 ? `${command}||${version}` : command;
  }

  static log(step: string, data?: unknown): void {
    Log.info(`[HotUpdate] ${step}${data === undefined ? '' : ` ${JSON.stringify(data)}`}`);
  }

  private static send(command: string): void {
    const msg = this.buildHotUpdateNativeCmd(command);
    this.log(`sendToNative_${command}`, { msg, bundledResourceVersion: this.getBundledResourceVersion() });
    sendToNative(msg);
  }

  private static read(name: string, text: string): Record<string, unknown> | null {
    this.log(`recv_${name}_raw`, text);
    const record = parseMessage(text);
    if (record) this.log(`recv_${name}`, record);
    else this.log(`recv_${name}_parse_failed`);
    return record;
  }

  private static enterUpdateScene(): void {
    const { SceneManager } = App;
    if (SceneManager.getCurrScene() === SceneConsts.Update) return;
    this.log('enter_UpdateScene');
    this.beforeScreen();
    SceneManager.runScene(SceneConsts.Update);
  }

  private static expectNews(): void {
    cancelTimer(this._silenceId);
    this._silenceId = after(SILENCE_MS, () => this.onFailedMessage('hot_update_silent'));
  }

  /** The controller while its screen shows. */
  private static shownController(): UpdateController | null {
    if (App.SceneManager.getCurrScene() !== SceneConsts.Update) return null;
    return App.ControllerManager.getController(ControllerConst.Update);
  }

  /** The shell names the page of the new copy. When it doesn't, the present page starts anew. */
  private static leave(): void {
    this.log('sendToNative_HotUpdateShowOverlay');
    sendToNative('HotUpdateShowOverlay');
    const timeout = after(ADDRESS_TIMEOUT_MS, () => this.goTo(null));
    requestNative('hotUpdate', 'getEntryUrl', {}, (answer) => {
      cancelTimer(timeout);
      this.log('native_getEntryUrl_result', answer);
      this.goTo(entryUrl(answer));
    });
  }

  private static goTo(url: string | null): void {
    if (url) {
      this.log('navigate_to_hotEntryUrl', { url });
      platform.replacePage(url);
    } else {
      this.log('navigate_fallback_reload');
      platform.reloadPage();
    }
  }
}

/** None for a damaged text and for one that says nothing. */
function parseMessage(text: string): Record<string, unknown> | null {
  try {
    return JSON.parse(text) || null;
  } catch {
    return null;
  }
}

/** None unless it leads to a page: an address may also be a script. */
function entryUrl(answer: NativeAnswer | null): string | null {
  const url = answer?.ok === true && answer.data?.hotEntryUrl;
  if (!url || typeof url !== 'string') return null;
  try {
    return PAGE_PROTOCOLS.includes(new URL(url).protocol) ? url : null;
  } catch {
    return null;
  }
}
