/*
 * Checks when the play time limit shows its notice, leads out of the game and asks the shell for
 * the remaining time. A hand-driven clock replaces real waiting, and a fake bridge records the
 * questions while `say` plays the shell's answers. Alerts are recorded with the second at which
 * they came, so the tests compare plain lists of times. Each test gets a new clock, limit and user
 * info.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { installNativeBridge } from '#engine/nativeBridge';
import { App } from '#framework/App';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';
import { UserInfo } from '#model/UserInfo';
import { PlayTimeLimit } from '#places/home/PlayTimeLimit';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';

const SECOND = 1000;
const { CommonAgeAlert, CommonTimeAlert } = ViewConst;
const { getGameMsg } = BaseSpriteView.prototype;

class PlainView extends BaseSpriteView {}

const page = globalThis as {
  NativeBridge?: { postMessage(json: string): void };
  __nativeCallExternalInterface?(name: string, payload: string): void;
};

let machine: ManualPlatform;
let restore: () => void;
let limit: PlayTimeLimit;
let userInfo: UserInfo;
/** The alerts so far, each with the seconds after which it came. */
let alerts: [window: number, seconds: number, text: string][];
/** The seconds at which the shell was asked. */
let questions: number[];

beforeAll(() => {
  useGameTables();
  installNativeBridge();
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  [alerts, questions] = [[], []];
  const seconds = () => machine.time / SECOND;
  page.NativeBridge = {
    // Other messages to the shell are ignored; a question about the time is noted with its second.
    postMessage: (json) => void (JSON.parse(json).message === 'RemainTime' && questions.push(seconds())),
  };
  const view = new PlainView(new PlainController(), LayerManager.UI_Main);
  // Stands in for the window and confirms it at once, so whatever follows a tap on the button runs
  // without one.
  vi.spyOn(view, 'showAlertWin').mockImplementation((key, _button, text, callback) => {
    alerts.push([key, seconds(), text]);
    callback?.();
  });
  // Keeps the exit from reaching a real controller and lets a test check the call.
  vi.spyOn(App.ControllerManager, 'applyFunc').mockReturnValue(null);
  limit = new PlayTimeLimit(view);
  userInfo = new UserInfo();
});
afterEach(() => {
  delete page.NativeBridge;
  vi.restoreAllMocks();
  restore();
});

/**
 * Writes into the same user info each time, so an age that the shell has told is overwritten by
 * the next start.
 */
function start(age: number, remain: number): void {
  Object.assign(userInfo, { age, remain });
  limit.start(userInfo);
}

/**
 * The bridge takes its payload in base64, hence btoa.
 */
const say = (text: string) => page.__nativeCallExternalInterface!('sendToJS', btoa(text));
const exits = () => alerts.filter(([window]) => window === CommonTimeAlert).map(([, seconds]) => seconds);
const notices = () => alerts.filter(([window]) => window === CommonAgeAlert).map(([, , text]) => text);

// The clock runs 10,000 seconds, longer than any time in the table. So 9998 leads to an exit and
// 9999, which sets no limit, does not. A remaining 0 or an unknown age brings a question to the
// shell instead; at an unknown age even the given 600 seconds aren't used.
test.each([
  // Known at the start: age, seconds left; then the notice, the exit and the questions
  [16, 600, '1026', [600], []],
  [8, 9998, '1025', [9998], []],
  [0, 9999, '1024', [], []],
  [18, 9999, null, [], []],
  [8, -1, '1025', [], []],
  [8, 0, null, [], [0]],
  [-1, 600, null, [], [0]],
  [Number.NaN, 600, null, [], [0]],
])('age %d with %d seconds left', (age, remain, notice, exit, asked) => {
  start(age, remain);
  machine.advance(10_000 * SECOND);
  expect(notices()).toEqual(notice ? [getGameMsg(notice)] : []);
  expect(exits()).toEqual(exit);
  expect(questions).toEqual(asked);
});

// The start with -1 and -1 asks once, at second 0. An unreadable age leaves -1 but the time beside
// it still counts, while a missing or unreadable time sets no limit. An answer of 0 is followed by
// four more questions, 3 seconds apart.
test.each([
  // The shell's answer; then the age that is kept, the notice, the exit and the questions
  ['REMAINTIME||||8|1', 8, '1025', [1], [0]],
  ['REMAINTIME||||18|9999', 18, null, [], [0]],
  ['REMAINTIME||||-1|60', -1, null, [60], [0]],
  ['REMAINTIME||||abc|60', -1, null, [60], [0]],
  ['REMAINTIME||||16', 16, '1026', [], [0]],
  ['REMAINTIME||||16|soon', 16, '1026', [], [0]],
  ['REMAINTIME||||16|0', 16, '1026', [], [0, 3, 6, 9, 12]],
  ['REMAINTIME', -1, null, [], [0]],
  ['APP_RESUME', -1, null, [], [0]],
])('the shell answers %s', (answer, age, notice, exit, asked) => {
  start(-1, -1);
  say(answer);
  machine.advance(10_000 * SECOND);
  expect(userInfo.age).toBe(age);
  expect(notices()).toEqual(notice ? [getGameMsg(notice)] : []);
  expect(exits()).toEqual(exit);
  expect(questions).toEqual(asked);
});

test('the exit alert leads out of the game, once', () => {
  start(8, 60);
  machine.advance(60 * SECOND);
  expect(alerts.at(-1)).toEqual([CommonTimeAlert, 60, getGameMsg('1023')]);
  expect(App.ControllerManager.applyFunc).toHaveBeenCalledWith(ControllerConst.Dispatch, GameConst.DISPATCH_TO_EXIT);
  // Ten more minutes show that the alert doesn't repeat by itself.
  machine.advance(600 * SECOND);
  expect(exits()).toEqual([60]);
});

test('whoever leaves the map and comes back has no more time than before, unless the shell says so', () => {
  start(16, 600);
  machine.advance(300 * SECOND);
  // At second 300 the profile still says 600, yet the exit stays at second 600. The third start
  // finds the time used up and alerts at once, hence the second 600.
  start(16, 600);
  machine.advance(300 * SECOND);
  start(16, 600);
  expect(exits()).toEqual([600, 600]);
  // Now the 600 seconds count from here, so the exit comes at 1200.
  limit.start(userInfo, true);
  machine.advance(600 * SECOND);
  expect(exits()).toEqual([600, 600, 1200]);
});

test.each([
  ['the profile knows more than the shell has said', 16, 600],
  ['the shell, asked again, stays silent', -1, -1],
  ['the profile has no time left and the shell stays silent', 16, 0],
])('a limit that runs goes on when the player comes back to the map and %s', (_, age, remain) => {
  start(-1, -1);
  // The answer at second 0 sets the exit at 100. The return at 60 changes nothing, whatever the
  // profile says, and another at 120 alerts at once because the time is over.
  say('REMAINTIME||||16|100');
  machine.advance(60 * SECOND);
  start(age, remain);
  machine.advance(60 * SECOND);
  expect(exits()).toEqual([100]);
  start(age, remain);
  expect(exits()).toEqual([100, 120]);
});

test('of several answers the last one counts', () => {
  start(-1, -1);
  say('REMAINTIME||||8|60');
  // Replaces the limit of 60 seconds just set, so no exit comes at second 60.
  say('REMAINTIME||||8|9999');
  machine.advance(60 * SECOND);
  // Asks for a new question 3 seconds later, at 63.
  say('REMAINTIME||||8|0');
  machine.advance(4 * SECOND);
  say('REMAINTIME||||8|0');
  // Cancels the question that the 0 before it would have brought at 67, and sets the exit at 64 +
  // 120 = 184.
  say('REMAINTIME||||8|120');
  machine.advance(1000 * SECOND);
  expect(questions).toEqual([0, 63]);
  expect(exits()).toEqual([184]);
});

test('no more than four questions follow, however often the answer is 0', () => {
  start(8, 0);
  // The shell says 0 twenty times, but these answers don't renew the allowance: after the first
  // question at 0 come those at 3, 6, 9 and 12, then silence.
  for (let i = 0; i < 20; i++) {
    say('REMAINTIME||||8|0');
    machine.advance(3 * SECOND);
  }
  expect(questions).toEqual([0, 3, 6, 9, 12]);
});

test('the notice shows once a day, and again after another sign-in', () => {
  start(0, 9999);
  // The same day, so this start adds no second notice.
  start(0, 9999);
  expect(notices()).toHaveLength(1);
  machine.advance(24 * 3600 * SECOND);
  start(0, 9999);
  expect(notices()).toHaveLength(2);
  // The day of the last notice is remembered under this key; without it the notice comes again
  // although no time has passed.
  machine.storage.removeItem('ageAlert');
  start(0, 9999);
  expect(notices()).toHaveLength(3);
});
