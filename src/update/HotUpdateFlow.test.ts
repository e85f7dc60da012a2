/*
 * Plays the native shell against the update flow. Messages posted to the bridge are collected in
 * `sent`, `say` speaks to the page as the shell would, and the manual platform moves the clock and
 * notes where the page leaves for. The flow keeps its state in static fields, so it carries over
 * from test to test, while bridge, platform and scene are set up anew before each.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import { installNativeBridge } from '#engine/nativeBridge';
import { stage } from '#engine/Stage';
import { App, type GlobalData } from '#framework/App';
import { useGameScreens } from '#test/gameScreens';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { uiRoot } from '#ui/uiRoot';
import { HotUpdateFlow } from '#update/HotUpdateFlow';
import { UpdateController } from '#update/UpdateController';
import { UpdateScene } from '#update/UpdateScene';

interface Page {
  NativeBridge?: { postMessage(json: string): void };
  __nativeCallExternalInterface(name: string, payload: string): void;
  __nativeBridgeCallback(id: string, answer: unknown): void;
}
const page = globalThis as unknown as Page;

await useGameScreens();
App.ControllerManager.register(ControllerConst.Update, new UpdateController());

let machine: ManualPlatform;
let restore: () => void;
/** Texts and requests that the shell got. */
let sent: string[];
/**
 * Overwritten by each message, so it belongs to the latest one; an answer has to be given before
 * anything else is sent.
 */
let requestId: string;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  App.GlobalData = { bundledResourceVersion: 123 } as GlobalData;
  sent = [];
  page.NativeBridge = {
    postMessage: (json) => {
      const { message, action, callbackId } = JSON.parse(json);
      sent.push(message ?? action);
      requestId = callbackId;
    },
  };
  App.SceneManager.register(SceneConsts.Update, new UpdateScene());
  installNativeBridge();
  // This already sends a check, so `sent` starts with `HotUpdateCheck||123` unless a test empties
  // it.
  HotUpdateFlow.initAndCheck();
});
afterEach(() => {
  App.SceneManager.clear();
  restore();
  vi.restoreAllMocks();
});

/**
 * A string goes through as it is, which lets a test send damaged JSON.
 */
const say = (name: string, payload: unknown) =>
  page.__nativeCallExternalInterface(name, typeof payload === 'string' ? payload : JSON.stringify(payload));

/** What the update screen shows: the bar's value, or the way to try again. */
function shown(): number | 'retry' {
  const panel = uiRoot.children[0] as ComponentMap['panelUpdate'];
  const [bar, retry] = [panel.get('progUpdate'), panel.get('btnRetry')];
  // Bar and button take each other's place: exactly one of them is visible.
  expect(bar.visible).toBe(!retry.visible);
  return retry.visible ? 'retry' : bar.value;
}

// The leading digits count, so `45beta` is version 45. Whatever comes to 0 or less, or to no
// number, leaves the command without a version.
test.each([
  [123, 'HotUpdateCheck||123'],
  ['45beta', 'HotUpdateCheck||45'],
  [0, 'HotUpdateCheck'],
  [-3, 'HotUpdateCheck'],
  ['', 'HotUpdateCheck'],
  ['beta', 'HotUpdateCheck'],
  [undefined, 'HotUpdateCheck'],
])('the check for version %j says %s', (bundledResourceVersion, command) => {
  Object.assign(App.GlobalData, { bundledResourceVersion });
  sent = [];
  HotUpdateFlow.initAndCheck();
  expect(sent).toEqual([command]);
});

test('without a phone or a shell nothing is asked', () => {
  sent = [];
  // The next `beforeEach` puts the bridge back.
  delete page.NativeBridge;
  const error = vi.spyOn(console, 'error');
  HotUpdateFlow.initAndCheck();
  expect(error).not.toHaveBeenCalled();
});

test('a needed update is downloaded under a screen that follows it', () => {
  // No need, a damaged text and a JSON null all leave the player where he is.
  for (const payload of [{ needUpdate: false }, '{', 'null']) say('HotUpdateNeed', payload);
  expect(App.SceneManager.getCurrScene()).toBe(null);
  say('HotUpdateNeed', { needUpdate: true });
  // The repeated message finds the update scene already running, so the download is started only
  // once.
  say('HotUpdateNeed', { needUpdate: true });
  expect(App.SceneManager.getCurrScene()).toBe(SceneConsts.Update);
  expect(sent).toEqual(['HotUpdateCheck||123', 'HotUpdateStart||123']);
  expect(uiRoot.height).toBe(stage.height);

  // A negative percent and one that isn't a number are dropped, and the bar stays at 37. The flow
  // passes 150 on as it is, but the bar ends at 100.
  const percents = [37, -1, 'x', 150].map((percent) => {
    say('HotUpdateProgress', { phase: 'download', percent });
    return shown();
  });
  expect(percents).toEqual([37, 37, 37, 100]);

  // The shell gives no reason here; the flow puts a text of its own in its place, since an empty
  // one would not count as an error.
  say('HotUpdateFailed', '');
  expect(shown()).toBe('retry');
  tap((uiRoot.children[0] as ComponentMap['panelUpdate']).get('btnRetry'));
  expect(sent.at(-1)).toBe('RestartApp');
  // News after a failure brings the bar back in place of the button, whatever the phase.
  say('HotUpdateProgress', { phase: 'verify', percent: 5 });
  expect(shown()).toBe(5);
});

test('a shell that is silent for minutes still works; in the end another try is offered, which works without it', () => {
  say('HotUpdateNeed', { needUpdate: true });
  // Twelve minutes pass in all, but each message restarts the five-minute wait, so no gap of four
  // minutes ends it. A message without a percent counts as news too.
  for (let i = 0; i < 3; i++) {
    machine.advance(4 * 60_000);
    say('HotUpdateProgress', { phase: 'unpack' });
  }
  expect(shown()).not.toBe('retry');
  // A damaged message must not stop the silence timer, or the player would be left without a way
  // to try again.
  say('HotUpdateReady', '{');
  machine.advance(5 * 60_000);
  expect(shown()).toBe('retry');
  tap((uiRoot.children[0] as ComponentMap['panelUpdate']).get('btnRetry'));
  expect(sent.at(-1)).toBe('RestartApp');
  // Nothing answers the restart request, so the page reloads itself.
  machine.advance(3000);
  expect(machine.departures).toEqual(['reload']);
});

const answerWith = (hotEntryUrl: unknown) => ({ ok: true, data: { hotEntryUrl } });

// Only http, https and file addresses are followed. The one with a space and a line break matters
// because the URL parser drops both and still finds a script. An answer that isn't ok is refused
// even with a good address.
test.each([
  [answerWith('file:///data/hot/index.html'), 'file:///data/hot/index.html'],
  [answerWith('https://localhost/hot/'), 'https://localhost/hot/'],
  [answerWith('javascript:alert(1)'), 'reload'],
  [answerWith(' java\nscript:alert(1)'), 'reload'],
  [answerWith('data:text/html,hello'), 'reload'],
  [answerWith(undefined), 'reload'],
  [{ ...answerWith('https://localhost/hot/'), ok: false }, 'reload'],
  [null, 'reload'],
])('when the new copy is ready, the answer %j leads to %s', (answer, departure) => {
  sent = [];
  say('HotUpdateReady', {});
  // The flow waits 50 ms before it leaves, so at 49 nothing has been sent.
  machine.advance(49);
  expect(sent).toEqual([]);
  machine.advance(1);
  expect(sent).toEqual(['HotUpdateShowOverlay', 'getEntryUrl']);
  page.__nativeBridgeCallback(requestId, answer);
  // Well past the ten seconds allowed for an answer: had the answer not cancelled that timer, a
  // second departure would be listed.
  machine.advance(20_000);
  expect(machine.departures).toEqual([departure]);
});

test('a shell that never names the new page has the present one start anew; a damaged message does nothing', () => {
  say('HotUpdateReady', '{');
  machine.advance(20_000);
  expect(machine.departures).toEqual([]);
  say('HotUpdateReady', {});
  // 50 ms before leaving and 10,000 ms of waiting for the address make 10,050, so this stops one
  // short.
  machine.advance(10_049);
  expect(machine.departures).toEqual([]);
  machine.advance(1);
  expect(machine.departures).toEqual(['reload']);
});
