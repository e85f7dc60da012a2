/*
 * Plays the making of a leader from the opened scene to the call for the first battle, with the
 * real controller, scene and view. The server is a fake client fed from `answers`, the clock is a
 * `ManualPlatform`, and the hub is a plain controller whose only function is the spy `toAssault`.
 * Each test sets `answers`, taps on the panel, and then checks the requests sent, the player's
 * data and the spy. The controllers are registered once for all tests, while player, requests and
 * scene are new for each.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { OnboardingStage } from '#consts/OnboardingStage';
import { ManualPlatform } from '#engine/ManualPlatform';
import { pictureMemory } from '#engine/pictureMemory';
import { usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { GuildController } from '#session/guild/GuildController';
import { GuildScene } from '#session/guild/GuildScene';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import type { UIComponent } from '#ui/UIComponent';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
useGameTables();
const hub = new PlainController();
const toAssault = vi.fn();
hub.registerFunc(GameConst.DISPATCH_TO_ASSAULT, toAssault);
App.ControllerManager.register(ControllerConst.Dispatch, hub);
App.ControllerManager.register(ControllerConst.Guild, new GuildController());
vi.spyOn(console, 'warn').mockReturnValue();

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let figures: string[];
/** What the server answers in turn; the last one again and again. */
let answers: Answer[];
let requests: [route: string, body: object][];
// The platform and client must be in place before `onEnter`, because entering the scene already
// loads figures and uses them.
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  figures = [];
  usePlatform({
    loadText: async (url) => {
      // Notes the folder of each JSON file asked for, which names the figure: a path ending in
      // `102904/x.json` gives `102904`. The load then fails, so the tests see what was chosen
      // without needing the pictures.
      if (url.endsWith('.json')) figures.push(url.split('/').at(-2)!);
      throw new Error('no figures here');
    },
  });
  requests = [];
  App.pomelo = fakeClient((route, body, use) => {
    // Keeps only the last part of the route: `char.charHandler.setLeader` is noted as `setLeader`.
    requests.push([route.split('.')[2], body]);
    // With `[created, battle]` the first request gets `created` and every later one `battle`,
    // since the last answer is never taken out.
    use(answers.length > 1 ? answers.shift()! : answers[0]);
  });
  userInfo = Object.assign(new UserInfo(), { onboardingV2: true, onboardingStage: OnboardingStage.NEED_LEADER });
  new GuildScene().onEnter(userInfo);
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  // The spy lives as long as the file, so its calls must be cleared or the next test would count
  // them too.
  toAssault.mockClear();
  restore();
});

/**
 * A function, because each test opens a new panel and a stored one would be stale.
 */
const panel = () => uiRoot.children[0] as ComponentMap['panelGuild'];
const toast = () => (stage.children.findLast(({ label }) => label === 'cmpTip') as UIComponent)?.get('txtTip').text;
const choice = () => [
  panel().get('cmpJob').pages('ctlJob').selectedPage,
  panel().get('cmpGender').pages('ctrlGender').selectedPage,
  figures.at(-1),
];

async function settle(): Promise<void> {
  // Lets chains of promises run on without moving the clock; twenty turns are a generous bound,
  // not an exact count.
  for (let i = 0; i < 20; i++) await Promise.resolve();
}

/** The tap on the button, the figure's joy and what follows from it. */
async function finish(): Promise<void> {
  tap(panel().get('btnDone'));
  await settle();
  // The time must also cover `TWEEN_TIME`, which the controller waits between creating the leader
  // and asking for the battle.
  playFrames(machine, 3000);
}

const char = { id: 7, itemId: '102901', type: 'wizard', leader: 1, hp: 900, atk: 80, skills: [] };
const created = { code: 200, char, lottery: 5, onboardingStage: OnboardingStage.NEED_FIRST_ASSAULT };
const battle = { code: 200, chars: [{ id: 1 }], battleId: 'b1' };
/**
 * Differs from a plain error by `timeout`, which is what makes the request go out three times
 * instead of once.
 */
const lost = { error: true, code: 500, timeout: true };

test('arrows and buttons choose the job; a choice of gender begins with the warrior again', () => {
  expect(choice()).toEqual(['warrior', 'male', '102904']);
  tap(panel().get('btnLeft'));
  expect(choice()).toEqual(['enchanter', 'male', '102902']);
  tap(panel().get('btnRight'));
  // Two steps right from the enchanter pass the warrior and reach the archer, so the arrows run in
  // a ring.
  tap(panel().get('btnRight'));
  expect(choice()).toEqual(['archer', 'male', '102903']);
  tap(panel().get('cmpGender').get('optFemale'));
  expect(choice()).toEqual(['warrior', 'female', '102804']);
  tap(panel().get('cmpJob').get('btnWizard'));
  expect(choice()).toEqual(['wizard', 'female', '102801']);
  expect(panel().get('cmpMsg').get('txtMsg').text).toContain('引动风雷水火');
});

test('the choice shows with its first figure, but does not wait for it once the player has chosen', async () => {
  // The scene from `beforeEach` has to go first, since its figures already failed to load; this
  // test needs one whose loads stay pending.
  App.ViewManager.closeAll();
  await settle();
  const never = () => new Promise<never>(() => {});
  usePlatform({ loadText: never, loadImage: never });
  new GuildScene().onEnter(userInfo);
  await settle();
  expect(pictureMemory.isIncomplete(stage, machine.time)).toBe(true);
  answers = [created, battle];
  await finish();
  expect(toAssault).toHaveBeenCalledOnce();
});

test('the chosen leader is created, also without a figure, and goes to the first battle', async () => {
  answers = [{ ...created, partner: { id: 8, isFight: 1, skills: [] } }, battle];
  tap(panel().get('cmpGender').get('optFemale'));
  tap(panel().get('cmpJob').get('btnWizard'));
  await finish();
  expect(requests).toEqual([
    ['setLeader', { gender: 'female', type: 'wizard', onboardingV2: true }],
    ['getFirstAssault', { city: 'city000' }],
  ]);
  // The answer has no `lotteryLv`, so the 1 is the default from `takeLeader`.
  expect(userInfo).toMatchObject({ gender: 'female', lottery: 5, lotteryLv: 1, onboardingBattleId: 'b1' });
  expect([userInfo.leader?.type, userInfo.leader?.hp, userInfo.team.map(({ id }) => id)]).toEqual([
    'wizard',
    900,
    ['8'],
  ]);
  expect(userInfo.total).toBeGreaterThan(0);
  expect(toAssault).toHaveBeenCalledExactlyOnceWith('city000', battle.chars, 'b1');
});

test('without staged first steps the battle is an ordinary one', async () => {
  userInfo.onboardingV2 = false;
  // An empty `chars` and no `battleId` are enough here; in the staged case the same answer is
  // refused.
  answers = [created, { code: 200, chars: [] }];
  await finish();
  expect(requests.at(-1)?.[0]).toBe('getAssaultInfo');
  expect(toAssault).toHaveBeenCalledExactlyOnceWith('city000', [], '');
});

// The two answers with code 200 carry no error, yet lack the list of skills, so the controller
// falls back to its general message.
test.each([
  ['an error', { error: true, code: 500 }, 1, '系统异常'],
  ['an answer without a character', { code: 200 }, 1, '系统异常'],
  ['an answer without skills', { code: 200, char: {} }, 1, '系统异常'],
  ['no answer, three times', lost, 3, '系统异常'],
])('the server refuses with %s: the player reads why and may try again', async (_, answer, tries, text) => {
  answers = [answer];
  await finish();
  expect([requests.length, toast(), userInfo.leader]).toEqual([tries, text, null]);
  answers = [created, battle];
  await finish();
  expect(toAssault).toHaveBeenCalledOnce();
});

test('a leader is created only once, even when the battle cannot be had', async () => {
  answers = [created, { code: 200, chars: [] }];
  // Together with the tap in `finish` the button is hit twice, and still only one `setLeader` goes
  // out.
  tap(panel().get('btnDone'));
  await finish();
  expect([requests.map(([route]) => route), toAssault.mock.calls]).toEqual([['setLeader', 'getFirstAssault'], []]);
  answers = [battle];
  await finish();
  // The leader is kept from the first round, so the second try asks for the battle alone.
  expect(requests.map(([route]) => route)).toEqual(['setLeader', 'getFirstAssault', 'getFirstAssault']);
  expect(toAssault).toHaveBeenCalledOnce();
});
