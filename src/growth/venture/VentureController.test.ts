/*
 * Plays the adventurers' windows through real taps against a fake server. Before each test the
 * scene opens and a tap on the first row brings up the hero's window. `asked` records the requests
 * and `answers` supplies the replies, so a test can compare what was sent with what is then shown.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ControllerConst } from '#consts/ControllerConst';
import { ViewConst } from '#consts/ViewConst';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';
import { VentureController } from '#growth/venture/VentureController';
import { VentureScene } from '#growth/venture/VentureScene';
import { UserInfo } from '#model/UserInfo';
import type { Answer } from '#net/Answer';
import { fakeClient } from '#test/fakeClient';
import { playFrames } from '#test/frames';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { tap } from '#test/tap';
import type { ComponentMap } from '#ui/ComponentMap.gen';
import { uiRoot } from '#ui/uiRoot';

await useGameScreens();
useGameTables();
const SCENE = 999;
App.ControllerManager.register(ControllerConst.Venture, new VentureController());
App.SceneManager.register(SCENE, new VentureScene());

/**
 * One property in percent and one in points, to cover both endings of a described line.
 */
const params = JSON.stringify([
  { type: 'hp', val: 5, unit: 'percent' },
  { type: 'atk', val: 30 },
]);
const ruby = { id: 7, itemId: 'ruby', pos: 1, lv: 2, params };
/**
 * Its `params` are not JSON, yet the window that describes it must still open. It has no `pos`
 * either, as it lies in the bag.
 */
const opal = { id: 8, itemId: 'opal', lv: 1, params: 'damaged' };
/**
 * Level 15 opens two of the three skills.
 */
const hero = { id: 'a1', itemId: 'char_102010', lv: 15, cityId: 'city000', hp: 90, strength: 12, point: 3 };
/**
 * `mount` and `unmount` bring different `hp` than the first 90, so a test can see that the
 * abilities are drawn again.
 */
const answers: Record<string, object> = {
  getChar4Attr: { char: { ...hero, stones: [ruby] } },
  getSkill4W: { skills: [{ itemId: '301001', lvUp: 1 }, { itemId: '301002', lvUp: 0 }, { itemId: '301003' }] },
  upgradeSkill: { skills: [] },
  getByUsage: { items: [opal] },
  mount: { char: { ...hero, hp: 95 } },
  unmount: { char: { ...hero, hp: 85 } },
};

let machine: ManualPlatform;
let restore: () => void;
let asked: [method: string, body: object][];
/** A method whose answers wait, and those that do. */
let slow: string;
let held: (() => void)[];
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  [asked, slow, held] = [[], '', []];
  App.pomelo = fakeClient((route, body, use) => {
    // 'bag.bagHandler.mount' gives 'mount'.
    const method = route.split('.')[2];
    asked.push([method, body]);
    // Other methods are answered at once, inside the request itself. A held one is answered when
    // the test calls its entry in `held`.
    if (method === slow) held.push(() => use(answers[method] as Answer));
    else use(answers[method] as Answer);
  });
  App.SceneManager.runScene(SCENE, new UserInfo(), [hero]);
  const row = (uiRoot.children[0] as ComponentMap['panelVenture']).get('listVenture').cellAt(0);
  tap((row as ComponentMap['cmpVentureItem']).get('btnInfo'));
  playFrames(machine, 500);
});
afterEach(() => {
  App.ViewManager.closeAll();
  stage.removeChildren();
  restore();
});

const shown = <Name extends keyof ComponentMap>(key: number, _name: Name) =>
  App.ViewManager.getShown(key)?.getRootUI() as ComponentMap[Name];
const info = () => shown(ViewConst.VentureCharInfo, 'cmpCharInfoW');
/**
 * The first row of the abilities is `hp`.
 */
const life = () => (info().get('listAbility').cellAt(0) as ComponentMap['ventureAbility']).get('txtVal').text;

test('skills open with the level, and rise where the server allows it', () => {
  expect([info().get('btnAbility').title, life()]).toEqual(['能力[3]', '90']);
  tap(info().get('btnSkill'));
  const skills = [0, 1, 2].map((index) => info().get('listSkill').cellAt(index) as ComponentMap['ventureSkill']);
  expect(skills.map(({ greyed }) => greyed)).toEqual([false, false, true]);
  // The second skill has `lvUp` 0, so its button is disabled and its tap must send nothing. That
  // leaves a single request.
  for (const skill of skills.slice(0, 2)) tap(skill.get('btnUp'));
  expect(asked.filter(([method]) => method === 'upgradeSkill')).toEqual([
    ['upgradeSkill', { cid: 'a1', itemId: '301001' }],
  ]);
});

test('a stone goes into the chosen socket, and out of it', () => {
  tap(info().get('loadStone2'));
  playFrames(machine, 500);
  tap(shown(ViewConst.VentureUpdateItem, 'cmpUpdateItems').get('listItem').cellAt(0)!);
  playFrames(machine, 500);
  tap(shown(ViewConst.VentureMountItem, 'cmpMountItem').get('btnMount'));
  // The stone has no place of its own; `pos` 2 comes from the tapped socket.
  expect([asked.at(-1), info().get('loadStone2').icon, life()]).toEqual([
    ['mount', { itemId: 8, cId: 'a1', pos: 2 }],
    'opal',
    '95',
  ]);

  // Lets the closing windows finish before the next tap.
  playFrames(machine, 500);
  tap(info().get('loadStone1'));
  playFrames(machine, 500);
  const choice = shown(ViewConst.VentureUpdateItemW, 'cmpUpdateItemsW');
  expect(choice.get('txtProp').text).toMatch(/提升5%\n.*提升30点\n/);
  tap(choice.get('btnUnmount'));
  // The id goes out as the text '7' here, while mounting sent the number 8.
  expect([asked.at(-1), info().get('loadStone1').icon, life()]).toEqual([
    ['unmount', { itemId: '7', cId: 'a1', pos: 1 }],
    'itemCardBg',
    '85',
  ]);
  expect(App.ViewManager.isShow(ViewConst.VentureUpdateItemW)).toBe(false);
});

test('a stone goes where it was meant for, although the player has gone on to another socket', () => {
  // Must stand before the tap on the button, or the answer would come at once.
  slow = 'mount';
  tap(info().get('loadStone2'));
  playFrames(machine, 500);
  tap(shown(ViewConst.VentureUpdateItem, 'cmpUpdateItems').get('listItem').cellAt(0)!);
  playFrames(machine, 500);
  tap(shown(ViewConst.VentureMountItem, 'cmpMountItem').get('btnMount'));
  playFrames(machine, 500);
  // Changes the window's `socket` to 3 while the answer for place 2 is still held.
  tap(info().get('loadStone3'));
  held[0]();
  expect([info().get('loadStone2').icon, info().get('loadStone3').icon]).toEqual(['opal', 'itemCardBg']);
});
