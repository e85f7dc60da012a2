import { isMobile } from 'pixi.js';
import { SingtonClass } from '#framework/SingtonClass';

/** What the page's host may have put on the global object. */
interface Host {
  NativeBridge?: { postMessage?: unknown };
  wx?: { createInnerAudioContext?: unknown };
  __MERROW_HARMONY_OS__?: unknown;
  __FORCE_HARMONY_OS__?: unknown;
  __MERROW_HARMONY_SINGLE_STREAM__?: unknown;
  __MERROW_SILENCE_WEBVIEW_AUDIO__?: unknown;
}

interface Machine {
  userAgent?: string;
  platform?: string;
  product?: string;
  userAgentData?: { platform?: string };
}

const host = globalThis as Host;

const harmonyAgent = /harmonyos|openharmony|arkweb|ohos|hmos/i;
const harmonyName = /harmony|ohos/i;

/** In this order: an Android device names Linux too. */
const systems: [name: string, marks: RegExp][] = [
  ['ios', /ipod|iphone|ipad|macintosh|ios/i],
  ['windows', /windows/i],
  ['android', /android/i],
  ['symbian', /symbian/i],
  ['linux', /linux/i],
];

/** Facts about the device and the program that shows the page. */
export class DeviceUtils extends SingtonClass {
  static readonly OS_IOS = 'ios';
  static readonly OS_Android = 'android';

  get IsMobile(): boolean {
    return isMobile.any;
  }

  get IsPC(): boolean {
    return !this.IsMobile;
  }

  get IsHtml5(): boolean {
    return !this.IsNative && !this.IsWxGame;
  }

  /** A script runtime without a page: it names itself where a browser says "Gecko". */
  get IsNative(): boolean {
    return /^(ReactNative|NativeScript)$/.test(machine().product ?? '');
  }

  /** A mini-game host; a page shown by the same program has no audio contexts. */
  get IsWxGame(): boolean {
    return typeof host.wx?.createInnerAudioContext === 'function';
  }

  get IsHarmonyOS(): boolean {
    if (host.__MERROW_HARMONY_OS__ === true || host.__FORCE_HARMONY_OS__ === true) return true;
    const { userAgent = '', platform = '', userAgentData } = machine();
    if (this.IsNative) return harmonyName.test(platform);
    return this.IsHtml5 && (harmonyAgent.test(userAgent) || harmonyName.test(userAgentData?.platform ?? ''));
  }

  /** The Android shell listens to what the page sends. */
  get HasAndroidWebViewBridge(): boolean {
    return this.IsHtml5 && typeof host.NativeBridge?.postMessage === 'function';
  }

  get IsWebViewAudioSilenced(): boolean {
    return host.__MERROW_SILENCE_WEBVIEW_AUDIO__ === true;
  }

  get ShouldHarmonySingleStreamAudio(): boolean {
    const wish = host.__MERROW_HARMONY_SINGLE_STREAM__;
    return typeof wish === 'boolean' ? wish : this.IsHarmonyOS;
  }

  /** "ios", "windows", "android", "symbian", "linux" or empty. */
  get DeviceOs(): string {
    const { userAgent = '', platform = '' } = machine();
    const description = this.IsHtml5 ? userAgent : platform;
    return systems.find(([, marks]) => marks.test(description))?.[0] ?? '';
  }
}

function machine(): Machine {
  return globalThis.navigator ?? {};
}
