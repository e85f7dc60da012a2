import { attempt } from '#engine/attempt';
import { platform } from '#engine/platform';

type TextHandler = (text: string) => void;
type AnswerHandler = (answer: NativeAnswer | null) => void;

/** What the shell answers to a request, as it comes: nothing in it is checked. */
export interface NativeAnswer {
  ok?: unknown;
  error?: unknown;
  data?: Record<string, unknown> | null;
}

/** What the shell and the scripts find on the page's global object. */
interface BridgeGlobals {
  /** Given by the shell. */
  NativeBridge?: { postMessage?(json: string): void };
  __nativeCallExternalInterface?: (name: string, payload: unknown) => void;
  __nativeBridgeCallback?: (id: string, answer: NativeAnswer | null) => void;
  NativeBridgeClient?: { call: typeof requestNative };
}

const page = globalThis as BridgeGlobals;
const callbacks = new Map<string, TextHandler>();
const pending = new Map<string, AnswerHandler>();

/** Opens the ways by which the shell reaches the scripts. */
export function installNativeBridge(): void {
  page.__nativeCallExternalInterface = (name, payload) =>
    attempt('[NativeBridge]', () => callbacks.get(name)?.(String(payload ?? '')));
  page.__nativeBridgeCallback = (id, answer) => {
    const handler = pending.get(id);
    pending.delete(id);
    attempt('[NativeBridgeClient]', () => handler?.(answer));
  };
  page.NativeBridgeClient = { call: requestNative };
}

/** Sends the shell a text. When there is no shell, or it fails, that is only logged. */
export function sendToNative(message: string): void {
  post('[NativeBridge]', { cmd: 'sendToNative', message });
}

/** Sets the one handler for what the shell sends under the name. */
export function onNativeCallback(name: string, handler: TextHandler): void {
  callbacks.set(name, handler);
}

/** Asks the shell and hands on its answer, which may never come. Without a shell one comes within the call. */
export function requestNative(module: string, action: string, params: object = {}, handler?: AnswerHandler): void {
  const callbackId = `cb_${platform.wallClock()}_${platform.random().toString(36).slice(2, 11)}`;
  pending.set(callbackId, handler ?? (() => {}));
  if (post('[NativeBridgeClient]', { module, action, params, callbackId })) return;
  pending.delete(callbackId);
  handler?.({ ok: false, error: 'native_bridge_missing' });
}

/** False without a shell. */
function post(tag: string, envelope: object): boolean {
  const shell = page.NativeBridge;
  if (!shell?.postMessage) {
    console.error(`${tag} NativeBridge not available`);
    return false;
  }
  attempt(tag, () => shell.postMessage!(JSON.stringify(envelope)));
  return true;
}
