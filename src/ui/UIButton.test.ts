/*
 * Checks how buttons answer touches: the pressed look, check and radio modes, page choice, the
 * disabled state, the click sound and the widened tap area. The screens are registered once, and
 * each test gets a fresh form on the shared stage, destroyed afterwards. Raw touches use stage
 * coordinates, so the positions in the markup decide which button they meet. Looks are mostly read
 * from the "state" controller.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { pictureMemory } from '#engine/pictureMemory';
import { platform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { useScreens } from '#test/screens';
import { tap, tapAt } from '#test/tap';
import { touch } from '#test/touch';
import { createComponent } from '#ui/screens';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import { uiConfig } from '#ui/uiConfig';

// The small buttons stand 4 apart: btnUpper covers y 100 to 130, btnLower begins at 134. Both are
// below the minimum tap size of 64 by 72, so their widened areas overlap.
beforeAll(() =>
  useScreens(`
    <button name="btnPlain" width="100" height="80" states="up down on off">
      <image src="a" src.down="b" src.on="c" src.off="d" fill="0"/>
      <text name="title" x="0" y="0">开始</text>
    </button>
    <button name="btnSmall" width="40" height="30"/>
    <component name="cmpForm" width="640" height="1136">
      <pages name="job" of="archer wizard"/>
      <btnPlain name="btnTap" x="0" y="0"/>
      <btnPlain name="btnCheck" mode="check" x="0" y="100"/>
      <btnPlain name="btnRadio" mode="radio" x="0" y="200"/>
      <btnPlain name="btnArcher" selects="archer" x="0" y="300"/>
      <btnPlain name="btnWizard" selects="wizard" x="0" y="400"/>
      <btnSmall name="btnUpper" x="300" y="100"/>
      <btnSmall name="btnLower" x="300" y="134"/>
    </component>
  `),
);

let form: UIComponent;
beforeEach(() => void (form = stage.addChild(createComponent('cmpForm'))));
afterEach(() => form.destroy({ children: true }));

const button = (name: string): UIButton => form.get(name);
const stateOf = (name: string) => button(name).pages('state').selectedPage;

test('the button under the finger looks pressed, also after the finger has left it and come back', () => {
  const onTap = vi.fn();
  button('btnTap').onTap = onTap;
  touch('pointerdown', 50, 40);
  expect([stateOf('btnTap'), button('btnTap').scale.x]).toEqual(['down', 0.97]);
  // This point lies on the form but on no button. Leaving ends the pressed look while press.button
  // still holds btnTap, so coming back presses it again without a new pointerdown.
  touch('pointermove', 300, 600);
  expect([stateOf('btnTap'), button('btnTap').scale.x]).toEqual(['up', 1]);
  touch('pointermove', 50, 40);
  expect(stateOf('btnTap')).toBe('down');
  touch('pointermove', 300, 600);
  touch('pointerup', 300, 600);
  expect(onTap).not.toHaveBeenCalled();
  tap(button('btnTap'));
  expect(onTap).toHaveBeenCalledOnce();
  expect([stateOf('btnTap'), button('btnTap').scale.x]).toEqual(['up', 1]);
});

test('a button that the code has scaled keeps its scale and its place under a finger', () => {
  const one = button('btnTap');
  one.origin.set(50, 40);
  // showPress shrinks a button only from a scale of exactly 1. At 1.5 it leaves scale and origin
  // alone; resetting the origin on release would move the box.
  one.scale.set(1.5);
  const place = one.stageBox();
  tap(one);
  expect([one.scale.x, one.stageBox()]).toEqual([1.5, place]);
});

test('a button that is let go beside it gives no tap to what holds it', () => {
  form.onTap = vi.fn();
  touch('pointerdown', 50, 40);
  // The release raises pointerupoutside on the button, which sets press.over so that the form does
  // not count the touch as its own tap.
  touch('pointerup', 300, 600);
  expect(form.onTap).not.toHaveBeenCalled();
});

test('a scale that the code has set outlives a tap', () => {
  button('btnTap').scale.set(-1, 1);
  // Mirrored about its left edge, the button would span x -100 to 0; at 100 it covers 0 to 100
  // again.
  button('btnTap').x = 100;
  tap(button('btnTap'));
  expect(button('btnTap').scale).toMatchObject({ x: -1, y: 1 });
});

test('check buttons turn on and off, radio buttons only on, and each tells of a change', () => {
  const seen: boolean[] = [];
  for (const name of ['btnCheck', 'btnRadio']) {
    button(name).onChange = () => seen.push(button(name).selected);
    tap(button(name));
    tap(button(name));
  }
  // The radio button stays on at its second tap, yet onChange runs again, since handleTap calls it
  // without comparing old and new values.
  expect(seen).toEqual([true, false, true, true]);
  expect([stateOf('btnCheck'), stateOf('btnRadio')]).toEqual(['up', 'on']);
});

test('a button that chooses a page does so before its action, and shows which page it is', () => {
  const job = form.pages('job');
  let seen = '';
  // handleTap sets the controller's index before it calls the inherited handler, so the action
  // already reads the new page.
  button('btnWizard').onTap = () => (seen = job.selectedPage!);
  expect([stateOf('btnArcher'), stateOf('btnWizard')]).toEqual(['on', 'up']);
  tap(button('btnWizard'));
  expect(seen).toBe('wizard');
  expect([stateOf('btnArcher'), stateOf('btnWizard')]).toEqual(['up', 'on']);
  job.selectedIndex = -1;
  expect([stateOf('btnArcher'), stateOf('btnWizard')]).toEqual(['up', 'up']);
});

test('the page that a tap chooses shows once its pictures are there', async () => {
  let arrive = () => {};
  const picture = new Promise<void>((resolve) => (arrive = resolve));
  const isHeld = () => pictureMemory.isIncomplete(stage, platform.now());
  // What other tests have opened.
  pictureMemory.hurry(stage, platform.now());
  const loading = pictureMemory.expect(form, picture);
  tap(button('btnWizard'));
  expect(isHeld()).toBe(true);
  // Meanwhile he can choose another one, and nothing else.
  const canMean = pictureMemory.hurry(stage, platform.now());
  // handleTap passes the controller's tabs to pictureMemory.open. bindPage has put btnArcher among
  // them, while btnTap chooses no page.
  expect(['btnArcher', 'btnTap'].map((name) => canMean(button(name)))).toEqual([true, false]);
  tap(button('btnArcher'));
  expect(isHeld()).toBe(true);
  arrive();
  await loading;
  expect(isHeld()).toBe(false);
});

test('a button that is not enabled looks so and takes no taps; its title stays', () => {
  const onTap = vi.fn();
  const btnTap = button('btnTap');
  Object.assign(btnTap, { onTap, title: '领取', enabled: false });
  tap(btnTap);
  expect(onTap).not.toHaveBeenCalled();
  expect([stateOf('btnTap'), btnTap.title]).toEqual(['off', '领取']);
  btnTap.enabled = true;
  btnTap.tapOnce(onTap);
  tap(btnTap);
  tap(btnTap);
  expect(onTap).toHaveBeenCalledOnce();
  expect([stateOf('btnTap'), btnTap.title]).toEqual(['up', '领取']);
});

test('a tap clicks at the volume that is set', () => {
  const playClick = vi.spyOn(uiConfig, 'playClick');
  uiConfig.soundVolume = 0.3;
  tap(button('btnTap'));
  expect(playClick.mock.calls).toEqual([[0.3]]);
});

// Half the missing size is added on each side, here 12 across and 21 up and down, so btnUpper
// reaches from y 79 to 151 and btnLower from 113 to 185. At 128 both areas match, but the point is
// inside btnUpper's own box, so btnLower yields; at 136 it is the other way round.
test.each([
  [320, 85, 'btnUpper'],
  [320, 128, 'btnUpper'],
  [320, 136, 'btnLower'],
  [320, 180, 'btnLower'],
])('a small button is hit at %i, %i without taking the touches of its neighbour', (x, y, hit) => {
  const taps: string[] = [];
  for (const name of ['btnUpper', 'btnLower']) button(name).onTap = () => taps.push(name);
  tapAt(x, y);
  expect(taps).toEqual([hit]);
});
