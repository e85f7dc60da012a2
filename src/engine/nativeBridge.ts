import { platform } from '#engine/platform';

type TextHandler = (text: string) => void;
type ResultHandler = (result: NativeResult) => void;

export interface NativeResult {
  ok: boolean;
  error?: string;
  data?: Record<string, unknown>;
}

/** What the shell and the scripts find on the page's global object. */
interface BridgeGlobals {
  /** Given by the shell. */
  NativeBridge?: { postMessage(json: string): void; getDeviceManufacturer?(): string };
  /** The handlers outlive a second run of the scripts. */
  __nativeCallbacks?: Record<string, TextHandler>;
  __nativeCallExternalInterface?: (name: string, payload: unknown) => void;
  __nativeBridgeCallback?: (id: string, payload: NativeResult) => void;
  NativeBridgeClient?: { call: typeof requestNative };
}

const page = globalThis as BridgeGlobals;
const pending = new Map<string, ResultHandler>();

/** Opens the ways by which the shell reaches the scripts. */
export function installNativeBridge(): void {
  page.__nativeCallbacks ??= {};
  page.__nativeCallExternalInterface = (name, payload) => {
    const handler = page.__nativeCallbacks?.[name];
    if (handler) guard('[NativeBridge]', () => handler(String(payload ?? '')));
  };
  if (page.NativeBridgeClient) return;
  page.NativeBridgeClient = { call: requestNative };
  page.__nativeBridgeCallback = (id, payload) => {
    const handler = pending.get(id);
    pending.delete(id);
    if (handler) guard('[NativeBridgeClient]', () => handler(payload));
  };
}

/** Sends the shell a text; without a shell it is only logged. */
export function sendToNative(message: string): void {
  if (!page.NativeBridge?.postMessage) console.error('[NativeBridge] NativeBridge not available');
  else page.NativeBridge.postMessage(JSON.stringify({ cmd: 'sendToNative', message }));
}

/** Sets the one handler for the texts that the shell sends under the name. */
export function onNativeCallback(name: string, handler: TextHandler): void {
  page.__nativeCallbacks ??= {};
  page.__nativeCallbacks[name] = handler;
}

/** Asks the shell and hands on its answer. Without a shell the answer comes within the call. */
export function requestNative(module: string, action: string, params: object = {}, handler?: ResultHandler): void {
  if (!page.NativeBridge?.postMessage) {
    console.error('[NativeBridgeClient] NativeBridge not available');
    handler?.({ ok: false, error: 'native_bridge_missing' });
    return;
  }
  const callbackId = `cb_${platform.wallClock()}_${platform.random().toString(36).slice(2, 11)}`;
  pending.set(callbackId, handler ?? (() => {}));
  page.NativeBridge.postMessage(JSON.stringify({ module, action, params, callbackId }));
}

function guard(tag: string, run: () => void): void {
  try {
    run();
  } catch (error) {
    console.error(tag, error);
  }
}
