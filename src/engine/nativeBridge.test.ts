/*
 * Plays the shell's part on the global object: what the scripts post is collected as parsed
 * objects, and the tests call the two entry functions as the shell would. Each test starts with a
 * shell that records and the bridge installed. Those that need a failing shell or none swap it
 * midway, which works since the bridge looks it up at each post. Handlers set by name live in the
 * module and outlast a test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { installNativeBridge, onNativeCallback, requestNative, sendToNative } from '#engine/nativeBridge';

interface Page {
  NativeBridge?: { postMessage(json: string): void };
  __nativeCallExternalInterface(name: string, payload?: unknown): void;
  __nativeBridgeCallback(id: string, answer: unknown): void;
}
const page = globalThis as unknown as Page;

let posted: Record<string, unknown>[];
let errors: ReturnType<typeof vi.spyOn>;
let machine: ManualPlatform;
let restore: () => void;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  posted = [];
  page.NativeBridge = { postMessage: (json) => void posted.push(JSON.parse(json)) };
  errors = vi.spyOn(console, 'error').mockImplementation(() => {});
  installNativeBridge();
});
afterEach(() => {
  restore();
  delete page.NativeBridge;
  vi.restoreAllMocks();
});

test('a text reaches the shell; without one, or when it fails, the caller goes on', () => {
  sendToNative('StartEnd');
  expect(posted).toEqual([{ cmd: 'sendToNative', message: 'StartEnd' }]);
  page.NativeBridge = {
    postMessage: () => {
      throw new Error('the shell is closing');
    },
  };
  sendToNative('ExitGame');
  delete page.NativeBridge;
  sendToNative('ExitGame');
  // One error for the shell that throws and one for the missing shell; neither reaches the caller.
  expect(errors).toHaveBeenCalledTimes(2);
});

test('the handler that was set last hears the shell, also after the bridge is installed again', () => {
  const [first, second] = [vi.fn(), vi.fn()];
  onNativeCallback('sendToJS', first);
  onNativeCallback('sendToJS', second);
  // Installing replaces the functions on the global object but leaves the map of handlers as it
  // was.
  installNativeBridge();
  for (const payload of ['text', null, undefined, 5]) page.__nativeCallExternalInterface('sendToJS', payload);
  expect(second.mock.calls).toEqual([['text'], [''], [''], ['5']]);
  expect(first).not.toHaveBeenCalled();
});

test('nobody waits for a name or an id, or its handler fails: the shell is not told', () => {
  onNativeCallback('broken', () => {
    throw new Error('broken');
  });
  page.__nativeCallExternalInterface('broken');
  expect(errors).toHaveBeenCalledTimes(1);
  // Plain objects inherit this name, but the handlers are kept in a Map, which finds nothing under
  // it.
  page.__nativeCallExternalInterface('constructor');
  page.__nativeBridgeCallback('cb_0_unknown', {});
  expect(errors).toHaveBeenCalledTimes(1);
});

test('an answer goes once, as it came, to whoever asked', () => {
  // In base 36 these are 0.i and 0.9, so the ids differ even if the clock reads the same.
  machine.randoms = [0.5, 0.25];
  const [first, second] = [vi.fn(), vi.fn()];
  requestNative('hotUpdate', 'getEntryUrl', {}, first);
  requestNative('hotUpdate', 'getEntryUrl', undefined, second);
  const [{ callbackId, ...request }] = posted;
  expect(request).toEqual({ module: 'hotUpdate', action: 'getEntryUrl', params: {} });
  const answer = { ok: true };
  page.__nativeBridgeCallback(callbackId as string, answer);
  // The first answer took its id out of the pending ones, so this one finds no handler.
  page.__nativeBridgeCallback(callbackId as string, answer);
  expect(first.mock.calls).toEqual([[answer]]);
  expect(second).not.toHaveBeenCalled();
});

test('without a shell the answer comes within the call', () => {
  delete page.NativeBridge;
  const handler = vi.fn();
  requestNative('hotUpdate', 'getEntryUrl', {}, handler);
  expect(handler).toHaveBeenCalledWith({ ok: false, error: 'native_bridge_missing' });
});
