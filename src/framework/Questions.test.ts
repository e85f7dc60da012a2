/*
 * Plays a controller's questions against a silent socket. `told` keeps the order in which
 * callbacks ran, `tips` the toasts. Each test starts on Home with a new Pomelo and a clock moved
 * by hand, so question ids count from 1 and `answer(2, …)` replies to the second question sent. A
 * question that joins one under way sends nothing and takes no id.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { SceneConsts } from '#consts/SceneConsts';
import { ManualPlatform } from '#engine/ManualPlatform';
import type { SilentSocket } from '#engine/SilentSocket';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { BaseScene } from '#framework/BaseScene';
import type { Answer } from '#net/Answer';
import { Pomelo } from '#net/Pomelo';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { hearTips } from '#test/hearTips';
import { PlainController } from '#test/PlainController';
import { tap } from '#test/tap';
import { wirePackage } from '#test/wireBytes';
import { createComponent } from '#ui/screens';

const controller = new PlainController();
let machine: ManualPlatform;
let restore: () => void;
let socket: SilentSocket;
let told: string[];
let tips: string[];

beforeAll(async () => {
  await useGameScreens();
  useGameTables();
});
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  App.pomelo = new Pomelo();
  App.pomelo.init({ url: 'wss://game:1' });
  socket = machine.sockets[0].socket;
  socket.open();
  // Drops what opening the connection has sent, so that the tests count questions alone.
  socket.sent.length = 0;
  for (const scene of [SceneConsts.Home, SceneConsts.Shop]) {
    App.SceneManager.register(scene, new (class extends BaseScene {})());
  }
  App.SceneManager.runScene(SceneConsts.Home);
  [told, tips] = [[], hearTips()];
});
afterEach(() => {
  // The controller outlives each test. A question left under way would swallow the next test's
  // equal `ask()`, which would join it and send nothing.
  controller.onAccountChange();
  App.SceneManager.clear();
  vi.restoreAllMocks();
  restore();
});

const answer = (id: number, body: object) => socket.onMessage!(wirePackage(4, 0x04, id, JSON.stringify(body)));
const note = (name: string) => () => void told.push(name);
/**
 * `more` comes last, so that a test can replace a callback. The empty `recover` is there because a
 * reply with `book` has to name either `recover` or `anew`.
 */
const ask = (body: object = {}, more = {}) =>
  controller.ask('a', body, { book: note('book'), show: note('show'), end: note('end'), recover: () => {}, ...more });

// Patience ends after 8000 ms, so 9000 means silence. The late answer therefore has its toast and
// its `end` first, and still books and shows afterwards. A lost connection ends the waiting
// without a toast, since it is dealt with after the reconnect.
test.each<[string, () => unknown, string[], number]>([
  ['in time', () => answer(1, {}), ['end', 'book', 'show'], 0],
  ['after the player has left', () => [App.SceneManager.runScene(SceneConsts.Shop), answer(1, {})], ['end', 'book'], 0],
  ['late', () => [machine.advance(9000), answer(1, {})], ['end', 'book', 'show'], 1],
  ['that refuses', () => answer(1, { error: true, code: 29003 }), ['end'], 1],
  ['that never comes', () => machine.advance(9000), ['end'], 1],
  ['that a lost connection has taken', () => socket.onClose!({}), ['end'], 0],
  ['that a new connection has taken', () => controller.onServerClient(), ['end'], 0],
])('an answer %s', (_, happen, expected, toasts) => {
  ask();
  happen();
  expect([told, tips.length]).toEqual([expected, toasts]);
});

// Route and body together make the key: city 2 is a question of its own, and city 1 may be asked
// again once its answer has freed the key.
test('the same question about the same thing is under way once', () => {
  ask({ city: 1 });
  ask({ city: 1 });
  ask({ city: 2 });
  expect(socket.sent).toHaveLength(2);
  answer(1, {});
  ask({ city: 1 });
  expect(socket.sent).toHaveLength(3);
});

// Asking again takes the silent question out of `unanswered`. Its late answer still books, since
// the server did the deed, but no longer shows.
test('of two answers to the same question the screen takes the later question’s, the profile both', () => {
  ask();
  machine.advance(9000);
  ask();
  told.length = 0;
  answer(1, {});
  expect(told).toEqual(['book']);
  answer(2, {});
  expect(told).toEqual(['book', 'end', 'book', 'show']);
});

// `refuse` takes the place of the toast and is bound to the scene where it was asked. After the
// move to Shop neither is heard, while `end` still runs.
test('a refusal is for who has asked to hear it, while the player is there', () => {
  const refuse = note('refuse');
  ask({}, { refuse });
  answer(1, { error: true, code: 500 });
  ask({}, { refuse });
  App.SceneManager.runScene(SceneConsts.Shop);
  answer(2, { error: true, code: 500 });
  expect([told, tips]).toEqual([['end', 'refuse', 'end'], []]);
});

// `reload` goes before `refuse` on silence, so just one of them runs. Both are bound to the scene.
test('after silence the screen asks how things stand, if it knows a way', () => {
  const ways = { refuse: note('refuse'), reload: note('reload') };
  ask({}, ways);
  machine.advance(9000);
  expect([told, tips]).toEqual([['end', 'reload'], []]);
  ask({}, ways);
  App.SceneManager.runScene(SceneConsts.Shop);
  machine.advance(9000);
  expect(told).toEqual(['end', 'reload', 'end']);
});

// `recover` isn't bound to the scene, unlike the toast, which stays away here.
test('after silence the profile is brought up to date also when the player has left', () => {
  ask({}, { recover: note('recover') });
  App.SceneManager.runScene(SceneConsts.Shop);
  machine.advance(9000);
  expect([told, tips]).toEqual([['end', 'recover'], []]);
});

// Question 1 is asked on Home and question 2 in Shop, where the player stays. After the reconnect
// both recover, but only the second may reload its screen. The second `onReconnect` adds nothing,
// because the first has emptied the list.
test.each<[string, () => unknown]>([
  ['cut off', () => socket.onClose!({})],
  ['asked on a dying line', () => machine.advance(9000)],
])('what was %s may have been done: the next connection shows, also who has left', (_, lose) => {
  const ways = {
    recover: note('recover'),
    // Tells the reload after a reconnect from the one after mere silence, which the second case
    // also sets off before `told` is emptied.
    reload: ({ connection }: Answer) => told.push(connection ? 'reload' : 'silence'),
  };
  ask({ id: 1 }, ways);
  App.SceneManager.runScene(SceneConsts.Shop);
  ask({ id: 2 }, ways);
  lose();
  controller.onServerClient();
  told.length = 0;
  controller.onReconnect();
  controller.onReconnect();
  expect([told, tips]).toEqual([['recover', 'recover', 'reload'], []]);
});

// The first recovery throws, and the other two must run all the same. Both ask `b` anew, which
// would normally send two questions; during a recovery the second joins the first, as nothing can
// have changed in between.
test('after a lost connection all deeds recover, and together ask once how things stand', () => {
  const recover = () => controller.ask('b', {}, { anew: true });
  ask({ id: 1 }, { recover: () => expect.fail('broken') });
  for (const id of [2, 3]) ask({ id }, { recover: () => recover() });
  controller.onServerClient();
  vi.spyOn(console, 'error').mockReturnValue();
  socket.sent.length = 0;
  controller.onReconnect();
  expect(socket.sent).toHaveLength(1);
});

// The second question takes over `show` and `end` of the first but brings its own `book`. Answer 1
// then belongs to a question that no longer runs, and is ignored.
test('who asks anew takes no answer from before, and hears for all who have asked', () => {
  ask({}, { anew: true });
  controller.ask('a', {}, { book: note('book anew'), anew: true });
  answer(1, {});
  expect(told).toEqual([]);
  answer(2, {});
  expect(told).toEqual(['end', 'book anew', 'show']);
});

// Both `redraw` replies send a new question, the last `open` joins the third. Waiting and
// redrawing callbacks are kept in separate fields, so each passes from question to question and
// runs once.
test('who redraws a window takes the answer from nobody who waits for one, nor the other way round', () => {
  const [open, redraw] = [{ show: note('open') }, { show: note('redraw'), anew: true }];
  for (const reply of [open, redraw, redraw, open]) controller.ask('a', {}, reply);
  answer(3, {});
  expect(told).toEqual(['open', 'redraw']);
});

// Here the older answer arrives last. Booking it would put the state from before the change over
// the newer one.
test('an answer from before a change doesn’t count after a silence either', () => {
  ask({}, { anew: true });
  machine.advance(9000);
  ask({}, { anew: true });
  told.length = 0;
  answer(2, {});
  answer(1, {});
  expect(told).toEqual(['end', 'book', 'show']);
});

// The first `show` belongs to the visit that has ended, so the later one must replace it. The
// `end` callbacks add up instead, or a button of the first visit would stay locked.
test('who comes back while his question is under way gets the answer', () => {
  ask();
  App.SceneManager.runScene(SceneConsts.Shop);
  App.SceneManager.runScene(SceneConsts.Home);
  ask({}, { show: note('show again'), end: note('end again') });
  answer(1, {});
  expect([socket.sent.length, told]).toEqual([1, ['end', 'end again', 'book', 'show again']]);
});

// Joining must keep the callback that the newcomer lacks, whichever of the two asks first.
test.each([
  ['book', 'show'],
  ['show', 'book'],
])('of two who ask the same, one to %s and one to %s, both get what they want', (...wishes) => {
  for (const wish of wishes) controller.ask('a', {}, { [wish]: note(wish) });
  answer(1, {});
  expect([socket.sent.length, told]).toEqual([1, ['book', 'show']]);
});

// The waiting sign depends on `press.acting`: the first question is asked outside a tap and shows
// none. The second tap asks the same as the first and adds another `end` to question 2, so one
// answer has to take away both waits.
test('what the player has tapped tells him when it waits long, and keeps no tap away', () => {
  const isWaiting = () => stage.children.some(({ label }) => label === 'cmpWait');
  ask();
  machine.advance(1000);
  expect(isWaiting()).toBe(false);
  const button = createComponent('btnPrimary72');
  button.onTap = () => ask({ id: 1 });
  stage.addChild(button);
  tap(button);
  machine.advance(1000);
  expect(isWaiting()).toBe(true);
  tap(button);
  answer(2, {});
  expect(isWaiting()).toBe(false);
  button.destroy();
});
