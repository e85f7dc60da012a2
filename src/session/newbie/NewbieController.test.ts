import { Rectangle, Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { GameConst } from '#consts/GameConst';
import { Gender } from '#consts/Gender';
import { JobStatus } from '#consts/JobStatus';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import { resources } from '#engine/ResourceStore';
import { DESIGN_HEIGHT, stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { App } from '#framework/App';
import type { BaseScene } from '#framework/BaseScene';
import { BaseSpriteView } from '#framework/BaseSpriteView';
import { LayerManager } from '#framework/LayerManager';
import { UserInfo } from '#model/UserInfo';
import type { Answer, AnswerCallback } from '#net/Answer';
import { fingerPlacement } from '#session/newbie/GuideFinger';
import { type GuideStep, nextStepOf } from '#session/newbie/guideSteps';
import { NewbieController } from '#session/newbie/NewbieController';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { PlainController } from '#test/PlainController';
import { tap, tapAt } from '#test/tap';
import type { UIComponent } from '#ui/UIComponent';
import { UINode } from '#ui/UINode';
import { uiRoot } from '#ui/uiRoot';

const { Explore, Shop } = ViewConst;

/** Has whatever control it is asked for, except those that are missing. */
class Screen extends BaseSpriteView {
  /**
   * Keyed by the full dotted path. Its size also decides where the next control is placed.
   */
  readonly controls = new Map<string, UINode>();
  /**
   * Paths that `find` denies. `control` still makes them, so a test can hold a control that the
   * guide can't find.
   */
  readonly missing = new Set<string>();

  /**
   * The screen is its own root, so a lookup by path ends in `find` below; the cast is there
   * because it is no real UIComponent.
   */
  override getRootUI(): UIComponent {
    return this as unknown as UIComponent;
  }

  /**
   * Asking makes the control exist, so the guide and the test get the same node, whichever of them
   * asks first.
   */
  find(path: string): UINode | null {
    return this.missing.has(path) ? null : this.control(path);
  }

  /**
   * The map has to be cleared along with the children: otherwise `control` would hand out nodes
   * that no longer hang on the screen. The next control starts at place 0 again.
   */
  empty(): void {
    this.removeChildren();
    this.controls.clear();
    this.missing.clear();
  }

  /**
   * Makes the parents first, by calling itself with the path up to the last dot. On an empty
   * screen 'cmpNew.btnUse' makes 'cmpNew' at place 0 and then the button inside it at place 1.
   */
  control(path: string): UINode {
    const known = this.controls.get(path);
    if (known) return known;
    const parent = path.includes('.') ? this.control(path.slice(0, path.lastIndexOf('.'))) : this;
    const control = parent.addChild(new UINode());
    const place = this.controls.size;
    control.setSize(60, 60);
    // A grid of eight in a row, 80 apart for controls of 60, so that no two overlap and a tap hits
    // just one. Place 9 lies at x 80, y 40 + 80 = 120. `toLocal` keeps a nested control on this
    // grid as seen from the stage, instead of shifting it by its parent's position.
    control.position.copyFrom(parent.toLocal({ x: (place % 8) * 80, y: 40 + Math.floor(place / 8) * 80 }));
    control.label = path;
    // With an action of its own, a control is the owner of its taps, so the mask doesn't count a
    // touch on its parent as one on the control. `tapped` is read at the tap, which finds the list
    // of the running test.
    control.onTap = () => tapped.push(path);
    this.controls.set(path, control);
    return control;
  }
}

const SCENE = 1;
// Empty handlers are enough for `enter` to change the scene.
App.SceneManager.register(SCENE, { onEnter: () => {}, onExit: () => {} } as unknown as BaseScene);
// GuideFinger creates its picture under this name as it is constructed, so the texture is put
// there before the guide is made.
resources.put('guideFinger', Texture.WHITE);
await useGameScreens();
useGameTables();
/**
 * Kept aside here because `useSteps` later puts other tables under the same name.
 */
const shippedSteps = resources.get<Record<string, GuideStep>>('newbie_json')!;
/**
 * Several steps may share a root. The map keeps one screen for each, the last one made, and that
 * one is registered below.
 */
const views = new Map(
  Object.values(shippedSteps).map(({ root }) => [root!, new Screen(new PlainController(), LayerManager.UI_Main)]),
);
for (const [key, view] of views) App.ViewManager.register(key, view);
/** The menu of the screen that shows. */
uiRoot.addChild(Object.assign(new UINode(), { find: (path: string) => explore.find(path) }));
/**
 * One guide serves all tests; NEWBIE_INIT is what gives it another player.
 */
const guide = new NewbieController();
/**
 * The `find` given to uiRoot above reads this when it is called, not when it is defined, so
 * nothing may look up the menu before this line has run.
 */
const explore = views.get(Explore)!;

let machine: ManualPlatform;
let restore: () => void;
let userInfo: UserInfo;
let tapped: string[];
/**
 * What the server has been asked and not yet answered, oldest first. Of the route just the third
 * part is kept, as 'showDrama' would be of 'player.playerHandler.showDrama'.
 */
let requests: [route: string, step: string, answer: AnswerCallback][];
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // `afterEach` takes this layer off the stage, so each test has to put it back.
  stage.addChild(LayerManager.UI_Main);
  tapped = [];
  requests = [];
  const client = fakeClient((route, { step }: { step?: string }, answer) =>
    requests.push([route.split('.')[2], step!, answer]),
  );
  // Stories are reported through `notify`. With a mock of its own they don't turn up in
  // `requests`, which some tests expect to be empty.
  App.pomelo = Object.assign(client, { notify: vi.fn() });
  userInfo = Object.assign(new UserInfo(), { newbie: 'step1' });
  // The guide works on this very object: the tests read the step it has reached from
  // `userInfo.newbie`.
  guide.applyFunc(GameConst.NEWBIE_INIT, userInfo);
  App.ViewManager.open(Explore);
});
afterEach(() => {
  // The guide gets a fresh player while the screens still stand; after that they are closed and
  // emptied.
  guide.applyFunc(GameConst.NEWBIE_INIT, new UserInfo());
  App.ViewManager.closeAll();
  // A story ends with its scene.
  LayerManager.UI_Main.removeFromParent();
  for (const view of views.values()) view.empty();
  stage.resize(DESIGN_HEIGHT);
  // `playFrom` registers a controller here that writes to its own test's list, so it mustn't
  // outlive that test.
  App.ControllerManager.unregister(ControllerConst.Explore);
  restore();
});

/** As step1, step3, step5 …: before some of the others, the server is asked for a draw. */
const useSteps = (...steps: object[]) =>
  resources.put('newbie_json', Object.fromEntries(steps.map((step, index) => [`step${2 * index + 1}`, step])));
/** The player comes to another screen. */
const enter = (...roots: number[]) => {
  // Without roots this leaves a scene with no screen open, which the battle tests need.
  App.SceneManager.runScene(SCENE);
  App.ViewManager.closeAll();
  for (const root of roots) App.ViewManager.open(root);
};
/** Tells the guide of an event and lets it act. */
const report = (type: string, key: string, value?: unknown) => {
  guide.applyFunc(GameConst.NEWBIE_TUTORIAL, type, key, value);
  playFrames(machine, 40);
};
/**
 * GuideFinger leaves its picture on the stage but invisible while its control is out of reach.
 * That counts as no finger here, just like a picture that has been removed.
 */
const finger = () => stage.children.find(({ label, visible }) => label === 'guideFinger' && visible);
/**
 * Takes the oldest request off the list, so what remains is still unanswered. With none waiting it
 * throws.
 */
const answer = (body: Answer) => requests.shift()![2](body);
/** Taps through the stories that are being told. */
const listen = () => {
  // Looked up anew after each tap, since a tap may close the panel or bring up another. With no
  // story on the stage, `listen` does nothing.
  const story = () => stage.getChildByLabel('cmpDrama') as UINode | null;
  for (let panel = story(); panel; panel = story()) {
    panel.onTap!({} as never);
    playFrames(machine, 40);
  }
};
const named = (...names: string[]) => names.map((name) => ({ name }));

/**
 * Points at nothing, so no finger can show for it. The value is text, while the tests mostly
 * report the round as a number.
 */
const atRound = { type: 'explore', condition: { key: 'round', value: '3' }, root: Explore };
const pointing = { ...atRound, flash: named('btnA') };

test('the whole guide can be played: each step lets its own control be tapped, and the server ends it', () => {
  resources.put('newbie_json', shippedSteps);
  for (const [key, { type, condition, root, flash }] of Object.entries(shippedSteps)) {
    expect(userInfo.newbie).toBe(key);
    // A step that begins with the closing of a window is played without its screen open.
    enter(...(type === 'windowClose' ? [] : [root!]));
    report(type!, condition!.key!, condition!.value);
    listen();
    // Before some steps the guide first asks for a draw. It is answered here, which also takes it
    // off the list, so that the check below finds the step's end alone.
    if (requests[0]?.[0] === 'triggerNewbie') {
      answer({ error: false, lottery: 3 });
      listen();
    }
    // One tap is enough, on the first control named; a step without `flash` gets none.
    for (const { name } of flash?.slice(0, 1) ?? []) {
      playFrames(machine, 20);
      tap(views.get(root!)!.control(name));
    }
    listen();
    // Exactly one report for each step, under that step's own key.
    expect(requests.map(([route, step]) => [route, step])).toEqual([['completeNewbie', key]]);
    answer({ error: false, tutorial: key === 'step33' ? JobStatus.FINISH : JobStatus.INIT, step: nextStepOf(key) });
    playFrames(machine, 60);
  }
  // The last draw has left its 3, and the finished guide has cleared the step. The lines below
  // check that the controls are free and that nothing hidden stays hidden.
  expect([userInfo.tutorial, userInfo.newbie, userInfo.lottery]).toEqual([JobStatus.FINISH, '', 3]);
  expect(finger()).toBeUndefined();
  App.ViewManager.open(Explore);
  tap(explore.control('cmpEntry.cmpBottomEntry.btnHome'));
  expect(tapped.at(-1)).toBe('cmpEntry.cmpBottomEntry.btnHome');
  expect(explore.control('btnLottery').visible).toBe(true);
});

test.each([
  ['its event', {}, ['explore', 'round', 3], true],
  ['a later round', {}, ['explore', 'round', 4], true],
  ['an earlier round', {}, ['explore', 'round', 2], false],
  ['another key', {}, ['explore', 'layer', 3], false],
  ['another type', {}, ['scene', 'round', 3], false],
  ['any value, if it names none', { condition: { key: 'round' } }, ['explore', 'round', 7], true],
  ['any event, if it names no key', { condition: {} }, ['explore', 'window'], true],
  ['any type, if it names none', { type: undefined }, ['window', 'round', '3'], true],
  ['nothing, without a condition', { condition: undefined }, ['explore', 'round', 3], false],
  ['nothing, while its screen is away', { root: Shop }, ['explore', 'round', 3], false],
])('a step begins with %s', (_, change, event, begins) => {
  // The change is spread last, so even an explicit `undefined` takes the place of what `pointing`
  // has.
  useSteps({ ...pointing, ...change });
  report(...(event as [string, string, unknown]));
  expect(!!finger()).toBe(begins);
});

test('a control that rests until its tap is answered is left alone by the guide', () => {
  // The second step waits for round 9, so nothing after the tap can touch the button but the
  // clearing up of the first.
  useSteps(pointing, { ...atRound, condition: { key: 'round', value: '9' } });
  report('explore', 'round', 3);
  const button = explore.control('btnA');
  // The button could be tapped when the finger came, so `enableUI` has noted nothing to restore.
  // What its own action sets must therefore still hold after the step has ended.
  button.onTap = () => (button.touchable = false);
  tap(button);
  playFrames(machine, 3000);
  expect([userInfo.newbie, button.touchable, finger()]).toEqual(['step3', false, undefined]);
});

test.each([
  ['wakes meanwhile stays awake', true],
  ['still rests goes on resting', false],
])('a resting button that the guide points at and that %s', (_, wakes) => {
  useSteps(pointing, { ...atRound, condition: { key: 'round', value: '9' } });
  const button = explore.control('btnA');
  // Greyed and resting, so `enableUI` notes `true` for it and wakes it. When the step ends, it
  // stays awake if that note is true and it is no longer greyed: woken meanwhile gives true &&
  // !false = true, still greyed gives true && !true = false.
  Object.assign(button, { greyed: true, touchable: false });
  report('explore', 'round', 3);
  if (wakes) Object.assign(button, { greyed: false, touchable: true });
  tap(button);
  playFrames(machine, 40);
  expect([userInfo.newbie, button.touchable]).toEqual(['step3', wakes]);
});

test('only what the finger points at can be tapped; the tap does its work and ends the step', () => {
  useSteps({ ...pointing, endAction: { ctrl: ControllerConst.Explore, key: 1, param: ['a', 2] } }, atRound);
  // Mocked so that the end action is just noted and no controller has to exist for it.
  const told = vi.spyOn(guide, 'applyControllerFunc').mockReturnValue(null);
  // Resting without being greyed: `enableUI` notes `false`, so the button goes back to rest after
  // the step, as checked below.
  explore.control('btnA').touchable = false;
  report('explore', 'round', 3);
  tap(explore.control('btnB'));
  tapAt(600, 1100);
  expect([tapped, userInfo.newbie]).toEqual([[], 'step1']);
  tap(explore.control('btnA'));
  // The next step counts at once, though the server hasn't answered.
  expect([tapped, userInfo.newbie]).toEqual([['btnA'], 'step3']);
  expect(told).toHaveBeenCalledWith(ControllerConst.Explore, 1, 'a', 2);
  told.mockRestore();
  expect(explore.control('btnA').touchable).toBe(false);
  tap(explore.control('btnB'));
  expect(tapped).toEqual(['btnA', 'btnB']);
});

test('hole and finger stay with their control when the screen changes its size', () => {
  useSteps(pointing);
  report('explore', 'round', 3);
  stage.resize(1400);
  const control = explore.control('btnA');
  control.position.set(500, 1300);
  playFrames(machine, 60);
  // The control's middle is (530, 1330), right of and below the middle of the stage, so the finger
  // takes its top left corner and is turned by 180.
  expect(finger()).toMatchObject({ x: 500, y: 1300, angle: 180 });
  // The middle of place 0, 0 + 30 and 40 + 30, where the button lay before it was moved. The mask
  // must no longer leave a hole there.
  tapAt(30, 70);
  tap(control);
  expect([tapped, requests.length]).toEqual([['btnA'], 1]);
});

test.each([
  ['a control that is missing', { ...pointing, flash: named('nobody') }],
  ['a hidden control', { ...pointing, invisible: named('btnA') }],
  ['lists that are none', { ...pointing, flash: 'btnA', disable: 5, invisible: {}, init: 'x' }],
  ['empty entries', { ...pointing, flash: [null, {}], disable: [null, { cmp: null }], init: [null] }],
  ['a screen that does not exist', { ...pointing, root: 77 }],
  ['nothing at all', {}],
  ['no record', null],
])('a step with %s leaves the game free', (_, step) => {
  // Neither name may lead to a control, the empty one included.
  explore.missing.add('nobody').add('');
  useSteps(step as object);
  report('explore', 'round', 3);
  tap(explore.control('btnB'));
  // The tap goes through, and nothing was reported: the step has neither begun nor ended.
  expect([tapped, requests]).toEqual([['btnB'], []]);
});

test('disabled controls take no taps, from before the step begins until their screen has gone', () => {
  const disable = [{ root: Explore, cmp: named('btnB') }];
  const init = { type: 'scene', condition: { key: 'scene', value: '14' }, disable, invisible: named('btnC') };
  // `forceEnd` ends the step as soon as it begins, and `clearDisable: false` keeps its disabled
  // controls blocked beyond that end.
  useSteps({ ...atRound, init, disable, forceEnd: true, clearDisable: false }, pointing);
  report('scene', 'scene', 14);
  expect([explore.control('btnC').visible, requests]).toEqual([false, []]);
  // Without targets the mask takes touches on disabled controls alone: this tap is swallowed, the
  // next one passes.
  tap(explore.control('btnB'));
  tap(explore.control('btnA'));
  report('explore', 'round', 3);
  expect([requests.length, userInfo.newbie]).toEqual([1, 'step3']);
  tap(explore.control('btnB'));
  expect(tapped).toEqual(['btnA']);
  const { x, y } = explore.control('btnB');
  App.ViewManager.close(Explore);
  App.ViewManager.open(Shop);
  const below = views.get(Shop)!.control('below');
  // Exactly where the blocked control lay. That one no longer shows, so the mask has to let the
  // tap through to the new screen.
  below.position.set(x, y);
  tap(below);
  expect(tapped).toEqual(['btnA', 'below']);
});

test('when the server refuses an end, the player is back at that step, and free', () => {
  useSteps({ ...pointing, forward: true }, { ...pointing, flash: named('btnB') });
  report('explore', 'round', 3);
  tap(explore.control('btnA'));
  playFrames(machine, 60);
  // Swallowed, because by now the second step points at btnB.
  tap(explore.control('btnA'));
  expect(tapped).toEqual(['btnA']);
  // A refusal with a code sets the player back. An answer marked `timeout` doesn't, as a later
  // test shows.
  answer({ error: true, code: 500 });
  expect([userInfo.newbie, finger()]).toEqual(['step1', undefined]);
  tap(explore.control('btnC'));
  report('explore', 'round', 3);
  tap(explore.control('btnA'));
  expect([tapped, requests.length]).toEqual([['btnA', 'btnC', 'btnA'], 1]);
});

test('steps that end meanwhile are reported in turn, unless the server goes on elsewhere', () => {
  const ending = { ...atRound, forceEnd: true };
  useSteps(ending, ending, ending, pointing, { ...pointing, flash: named('btnB') });
  report('explore', 'round', 3);
  playFrames(machine, 80);
  // One event has carried the player through three steps, but just the first end has been sent;
  // the others wait for its answer.
  expect(userInfo.newbie).toBe('step7');
  // The server names the step that the guide reports next anyway, so the player stays where he is
  // and the next end goes out.
  answer({ error: false, step: 'step3' });
  expect([userInfo.newbie, requests[0][1]]).toEqual(['step7', 'step3']);
  // After step3 the guide would have reported step5. The server names another step, so the waiting
  // end is dropped and the player moves there.
  answer({ error: false, step: 'step9' });
  playFrames(machine, 60);
  expect([userInfo.newbie, requests]).toEqual(['step9', []]);
  tap(explore.control('btnA'));
  tap(explore.control('btnB'));
  expect(tapped).toEqual(['btnB']);
});

test('a step begins anew when what it pointed at has gone', () => {
  useSteps(pointing);
  report('explore', 'round', 3);
  App.ViewManager.close(Explore);
  App.ViewManager.open(Explore);
  report('explore', 'round', 3);
  tap(explore.control('btnB'));
  tap(explore.control('btnA'));
  expect([tapped, requests.length]).toEqual([['btnA'], 1]);
});

test('a story is told once, before the finger shows; then counts what has happened meanwhile', () => {
  useSteps({ ...pointing, startDrama: 'newbie_step2', endDrama: 'newbie_step9_end' }, pointing, pointing);
  report('explore', 'round', 3);
  expect([stage.getChildByLabel('cmpDrama'), finger()]).toEqual([expect.anything(), undefined]);
  expect(App.pomelo!.notify).toHaveBeenCalledWith('player.playerHandler.showDrama', { key: 'newbie_step2' });
  listen();
  tap(explore.control('btnA'));
  // The tap has been made, but the closing story holds the step open until it has been heard.
  expect(userInfo.newbie).toBe('step1');
  listen();
  expect(userInfo.newbie).toBe('step3');

  guide.applyFunc(GameConst.NEWBIE_RECONNECT, Object.assign(userInfo, { newbie: 'step1' }));
  report('explore', 'round', 3);
  // The story is known by now, so the finger comes without it.
  expect([stage.getChildByLabel('cmpDrama'), !!finger()]).toEqual([null, true]);
});

test('who speaks for the guide is loaded in the battle before the first lesson', () => {
  // Fails on purpose: a figure that can't be loaded must not disturb the guide, and vitest would
  // report a rejection that nobody handles.
  const loadText = vi.fn(async () => Promise.reject(new Error('no figures here')));
  usePlatform({ loadText });
  Object.assign(userInfo, { gender: Gender.FEMALE, leader: {} });
  enter();
  playFrames(machine, 40);
  expect(loadText).toHaveBeenCalledWith('resource/assets/spine/char/102905/102905.json');
});

test('a step that the server names during a story begins after it', () => {
  useSteps({ ...atRound, forceEnd: true }, { ...pointing, startDrama: 'newbie_step2' }, pointing);
  report('explore', 'round', 3);
  expect(stage.getChildByLabel('cmpDrama')).not.toBeNull();
  answer({ error: false, step: 'step5' });
  playFrames(machine, 60);
  expect(finger()).toBeUndefined();
  listen();
  tap(explore.control('btnA'));
  // No end of step3 is reported: its story was still running when the server named step5.
  expect(requests.map(([, step]) => step)).toEqual(['step5']);
});

/** The shipped steps from this one on, whose stories are known. What the guide tells the battle is noted. */
function playFrom(step: string): string[] {
  resources.put('newbie_json', shippedSteps);
  // The opening stories count as told, so `listen` isn't needed for them. `join` leaves an empty
  // entry for a step without a story.
  machine.stored.set(
    'drama',
    Object.values(shippedSteps)
      .map(({ startDrama }) => startDrama)
      .join(),
  );
  // Handed to the test at the end, yet still filled by the functions below as the test goes on.
  const battle: string[] = [];
  const controller = new PlainController();
  controller.registerFunc(GameConst.EXPLORE_PAUSE, () => battle.push('stops'));
  controller.registerFunc(GameConst.EXPLORE_RESUME, () => battle.push('goes on'));
  App.ControllerManager.unregister(ControllerConst.Explore);
  App.ControllerManager.register(ControllerConst.Explore, controller);
  userInfo.newbie = step;
  enter(Explore);
  // Lets the guide prepare the screen, such as by hiding what the player hasn't learned yet,
  // before the test starts.
  report('scene', 'scene', 14);
  return battle;
}

test.each([
  ['a trip that is refused', 'step12', 2, 'cmpEntry.cmpBottomEntry.btnShop'],
  ['a draw that comes to nothing', 'step2', 3, 'btnLottery'],
])('%s leaves the player free, and the finger shows the way once more', (_, step, round, way) => {
  const battle = playFrom(step);
  report('explore', 'round', round);
  if (step === 'step2') answer({ error: false, lottery: 1 });
  playFrames(machine, 40);
  const button = explore.control(way);
  tap(button);
  // The button rests as if its answer were still on the way. As long as it does, the guide goes on
  // holding the player: the tap on btnHome below isn't counted.
  button.touchable = false;
  playFrames(machine, 9000);
  tap(explore.control('cmpEntry.cmpBottomEntry.btnHome'));
  expect([battle, tapped, finger()]).toEqual([['stops'], [way], undefined]);
  button.touchable = true;
  // However slow the machine is, he sees some frames before the guide gives up.
  for (let frame = 0; frame < 15; frame++) {
    // Fifteen frames of 400 each, far apart, in place of many short ones.
    machine.advance(400);
    ticker.step();
  }
  expect(finger()).toBeUndefined();
  playFrames(machine, 500);
  report('explore', 'round', round + 1);
  expect([battle, !!finger()]).toEqual([['stops', 'goes on'], true]);
  // What he hasn't learned yet stays out of sight.
  expect(explore.control('btnAutoLottery').visible).toBe(step !== 'step2');
  // Now the finger merely shows the way and blocks nothing. Three taps are counted in the end: the
  // button, btnHome and the button again.
  tap(explore.control('cmpEntry.cmpBottomEntry.btnHome'));
  tap(button);
  expect([tapped.length, userInfo.newbie]).toEqual([3, nextStepOf(step)]);
});

test.each(
  ['step3', 'step5', 'step7'].flatMap((step) => [
    [step, ViewConst.SlotEquipmentNew, 'btnUse'] as const,
    [step, ViewConst.SlotEquipmentRep, 'cmpNew.btnUse'] as const,
  ]),
)('in %s a drawn piece may show in window %d', (step, root, button) => {
  const battle = playFrom(step);
  App.ViewManager.open(root);
  report('slotEquipment', 'lottery', '106331');
  tap(views.get(root)!.control(button));
  expect([userInfo.newbie, battle]).toEqual([nextStepOf(step), ['goes on']]);
});

test.each(['step3', 'step7'])('who comes back in %s, before he has drawn, is shown where', (step) => {
  playFrom(step);
  expect(explore.control('btnLottery').visible).toBe(true);
  // No event is reported here; the finger comes by waiting alone.
  playFrames(machine, 1200);
  expect(finger()).toBeDefined();
  tap(explore.control('btnLottery'));
  // The tap reaches the button but doesn't end the step, which is about the piece drawn and not
  // about the draw.
  expect([tapped, userInfo.newbie]).toEqual([['btnLottery'], step]);
});

test.each([
  ['step3', ViewConst.SlotEquipmentNew, ['goes on']],
  ['step3', ViewConst.SlotEquipmentRep, ['goes on']],
  ['step32', ViewConst.CityFacilityLvUp, []],
])('who has chosen before the finger came has no need of %s: %d', (step, root, heard) => {
  const battle = playFrom(step);
  App.ViewManager.open(root);
  report('windowClose', 'windowClose', root);
  expect([userInfo.newbie, battle]).toEqual([nextStepOf(step), heard]);
});

test.each([
  ['step13', 'cmpUnseal.cmpPartner.btnDraw10', 'cmpEntry.cmpBottomEntry.btnPartner'],
  ['step19', 'cmpUnseal.cmpAmulet.btnDraw10', 'cmpEntry.cmpAvatar.cmpHead'],
])('who has used up the free draw of %s by himself is led on', (step, draw, next) => {
  playFrom(step);
  enter(Shop);
  // Made and hidden before the event. Otherwise the guide's own lookup would make a visible one
  // and point at it.
  views.get(Shop)!.control(draw).visible = false;
  report('scene', 'scene', 5);
  playFrames(machine, 1200);
  expect(finger()).toBeDefined();
  tap(views.get(Shop)!.control(next));
  expect([tapped, userInfo.newbie]).toEqual([[next], nextStepOf(step)]);
});

test('a player who finds the shop by himself is led on from there', () => {
  playFrom('step12');
  enter(Shop);
  report('scene', 'scene', 5);
  tap(views.get(Shop)!.control('cmpUnseal.cmpPartner.btnDraw10'));
  // One tap in the shop takes him past both step12 and step13.
  expect(userInfo.newbie).toBe('step14');
});

test.each([
  ['a victory that leads straight on', ViewConst.BossPass, 'step11'],
  ['a defeat', ViewConst.BossFail, 'step10'],
])('after %s the guide goes on from there', (_, window, next) => {
  playFrom('step10');
  enter();
  report('window', 'bossEnd', window);
  // A victory takes him one step further, while a defeat leaves him at step10.
  expect(userInfo.newbie).toBe(next);
});

test('a lost connection takes neither the finger from a screen that stays nor what has been learned', () => {
  playFrom('step13');
  enter(Shop);
  report('scene', 'scene', 5);
  tap(views.get(Shop)!.control('cmpUnseal.cmpPartner.btnDraw10'));
  report('window', 'window', ViewConst.ShopSlotRstWin);
  expect(finger()).toBeDefined();
  // The server hasn't heard of it.
  guide.applyFunc(GameConst.NEWBIE_RECONNECT, Object.assign(userInfo, { newbie: 'step13' }));
  playFrames(machine, 40);
  expect([userInfo.newbie, !!finger()]).toEqual(['step14', true]);
  // The first report was never answered, so the end is told again after the reconnect. The player
  // stays at step14, though the server named step13.
  expect(requests.map(([, step]) => step)).toEqual(['step13', 'step13']);
  // This refuses the report from before the reconnect, and it doesn't set the player back.
  answer({ error: true, code: 500 });
  expect(userInfo.newbie).toBe('step14');
});

test('the end of a step that is lost on its way is told again, and the player goes on meanwhile', () => {
  useSteps(pointing, pointing);
  report('explore', 'round', 3);
  tap(explore.control('btnA'));
  answer({ error: true, timeout: true });
  playFrames(machine, 500);
  // The answer took the first report off the list, so the one found here is a second sending of
  // the same end.
  expect([requests.map(([, step]) => step), userInfo.newbie]).toEqual([['step1'], 'step3']);
});

test('a control that nobody can reach keeps nobody waiting', () => {
  useSteps(pointing);
  report('explore', 'round', 3);
  // Off the right edge, so none of the points at which the mask tries the control can be touched.
  // After some time the guide gives up, and btnB can be tapped.
  explore.control('btnA').x = 900;
  playFrames(machine, 1700);
  tap(explore.control('btnB'));
  expect([tapped, finger()]).toEqual([['btnB'], undefined]);
});

// Each row has the top left corner of a box of 40 by 40, then the expected tip and angle. At the
// bottom left the box's middle is (120, 920), left of and below the stage's, so the tip takes the
// top right corner: 100 + 40 and 900, turned by -90. In the very middle both sides count as 0,
// which is treated like left and above: 340, 588 and no turn.
test.each([
  ['above the middle', [300, 100], [340, 140, 0]],
  ['below the middle', [300, 900], [300, 900, 180]],
  ['in the very middle', [300, 548], [340, 588, 0]],
  ['right of the middle', [500, 548], [500, 548, 180]],
  ['left of the middle', [100, 548], [140, 588, 0]],
  ['at the top right', [500, 100], [500, 140, 90]],
  ['at the top left', [100, 100], [140, 140, 0]],
  ['at the bottom left', [100, 900], [140, 900, -90]],
  ['at the bottom right', [500, 900], [500, 900, 180]],
])('the finger lies towards the middle of the stage from a control %s', (_, [left, top], [x, y, angle]) => {
  expect(fingerPlacement(new Rectangle(left, top, 40, 40))).toEqual({ x, y, angle });
});
