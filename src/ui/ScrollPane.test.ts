/*
 * Tests scrolling by driving real components with touches and a clock that moves only when told
 * to. Each test gets a fresh panel of 640 by 1136 over a map of 1600 by 2400, so its ends lie at x
 * 960 and y 1264. The expected numbers follow from these sizes and from the limits in ScrollPane.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { playFrames } from '#test/frames';
import { useScreens } from '#test/screens';
import { tap, tapAt } from '#test/tap';
import { drag, touch } from '#test/touch';
import { createComponent } from '#ui/screens';
import type { UIScroll } from '#ui/UIScroll';

beforeAll(() =>
  useScreens(`
    <scroll name="panelMap" width="640" height="1136" direction="both">
      <cmpMap name="cmpMap"/>
      <cmpEntry name="cmpEntry" pinned="true" x="0" right="0" bottom="0"/>
    </scroll>
    <component name="cmpMap" width="1600" height="2400"><btnCity name="btnCity" x="1000" y="2000"/></component>
    <component name="cmpEntry" width="640" height="112" opaque="true"/>
    <button name="btnCity" width="100" height="100"/>
    <scroll name="cmpView" width="400" height="300"><cmpMap name="cmpMap"/></scroll>
    <scroll name="cmpTerms" width="400" height="300">
      <text name="txtTerms" wrap="true" grow="true" x="10" right="10" y="0"/>
    </scroll>
  `),
);

let machine: ManualPlatform;
let restore: () => void;
let panel: UIScroll;
const tapped = vi.fn();
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  panel = stage.addChild(createComponent('panelMap')) as UIScroll;
  panel.find('cmpMap.btnCity')!.onTap = tapped;
  tapped.mockReset();
});
afterEach(() => {
  // Destroying the panel also takes its glide off the ticker, so none runs on into the next test.
  panel.destroy({ children: true });
  restore();
});

test('the panel follows the finger both ways, within its ends, while what is pinned stays', () => {
  drag(machine, [500, 900], [300, 600]);
  expect([panel.scroll.x, panel.scroll.y]).toEqual([200, 300]);
  // Pinned to the bottom: 1136 - 112 = 1024, however far the map has moved.
  expect(panel.get('cmpEntry').stageBox()).toMatchObject({ x: 0, y: 1024 });
  touch('pointerup', 300, 600);
  panel.scroll.moveTo(5000, 5000);
  expect([panel.scroll.x, panel.scroll.y]).toEqual([960, 1264]);
  panel.setSize(640, 1400);
  // The taller box leaves less to scroll, 2400 - 1400 = 1000, so the position is drawn back from
  // 1264.
  expect(panel.scroll.y).toBe(1000);
  expect(panel.get('cmpEntry').stageBox().bottom).toBe(1400);
});

test('a move can be animated, until a finger stops it', () => {
  panel.scroll.moveTo(300, 600, true);
  playFrames(machine, 400);
  expect([panel.scroll.x, panel.scroll.y]).toEqual([300, 600]);
  panel.scroll.moveTo(0, 0, true);
  // 60 of the 300 ms, so the touch meets the move on its way.
  playFrames(machine, 60);
  touch('pointerdown', 300, 300);
  const { y } = panel.scroll;
  playFrames(machine, 400);
  expect(panel.scroll.y).toBe(y);
  touch('pointerup', 300, 300);
});

test('a frame that falls on the very end of a move doesn’t hold the game up', () => {
  let rounds = 0;
  // Throws after 100 calls, so a loop that never ends fails the test instead of hanging it.
  const goal = () => {
    if (++rounds > 100) throw new Error('it never arrives');
    return { x: 300, y: 600 };
  };
  panel.scroll.moveToward(goal, true);
  // So close to the end the eased way can round to 0 early, and the next step sets 0 again.
  // Dividing 0 by 0 would give NaN, which never equals itself, and the loop in wayLeft would wait
  // for it forever.
  machine.advance(300 - 1e-9);
  ticker.step();
  machine.advance(20);
  ticker.step();
  expect([panel.scroll.x, panel.scroll.y]).toEqual([300, 600]);
});

test('a drag cancels the tap on what lies under the finger; a tap that trembles does not', () => {
  // 1600 lies beyond the end, so y stops at 1264 and the button stands at (100, 736).
  panel.scroll.moveTo(900, 1600);
  const city = panel.find('cmpMap.btnCity')!.stageBox();
  // 30 units are more than the 12 at which a drag starts.
  drag(machine, [city.x + 50, city.y + 50], [city.x + 50, city.y + 80]);
  touch('pointerup', city.x + 50, city.y + 80);
  playFrames(machine, 1000);
  expect(tapped).not.toHaveBeenCalled();

  // Back to the same place, so the button's box measured above still holds.
  panel.scroll.moveTo(900, 1600);
  // 3 across and 8 down make about 8.5 units, too few for a drag.
  drag(machine, [city.x + 50, city.y + 50], [city.x + 53, city.y + 58]);
  touch('pointerup', city.x + 53, city.y + 58);
  expect(tapped).toHaveBeenCalledOnce();
});

test('a flick glides on; the touch that stops it taps nothing but can drag and flick again', () => {
  drag(machine, [300, 900], [300, 700], 100);
  touch('pointerup', 300, 700);
  playFrames(machine, 100);
  const passed = panel.scroll.y;
  // The drag alone gives 200. The rest is the glide.
  expect(passed).toBeGreaterThan(250);

  // Puts the button at y 800 on the screen, where the first tap stops the glide and only the
  // second one counts.
  panel.find('cmpMap.btnCity')!.position.set(250, passed + 800);
  tap(panel.find('cmpMap.btnCity')!);
  expect(tapped).not.toHaveBeenCalled();
  tap(panel.find('cmpMap.btnCity')!);
  expect(tapped).toHaveBeenCalledOnce();

  drag(machine, [300, 900], [300, 700], 100);
  touch('pointerup', 300, 700);
  playFrames(machine, 40);
  drag(machine, [300, 900], [300, 800], 100);
  // The two drags give 200 + 100 = 300, and the glide between them adds the rest.
  expect(panel.scroll.y).toBeGreaterThan(passed + 300);
  touch('pointerup', 300, 800);
});

test('a finger that rests before it is lifted throws nothing', () => {
  drag(machine, [300, 900], [300, 700], 100);
  // Longer than the 60 ms of rest after which the speed is dropped.
  playFrames(machine, 200);
  touch('pointerup', 300, 700);
  playFrames(machine, 500);
  expect(panel.scroll.y).toBe(200);
});

test('beyond an end the content gives way and springs back', () => {
  drag(machine, [300, 200], [300, 400]);
  // 200 units beyond the top count for half.
  expect(panel.scroll.y).toBe(-100);
  touch('pointerup', 300, 400);
  playFrames(machine, 1000);
  expect(panel.scroll.y).toBe(0);
});

test('a text that grows later can be scrolled to its end, and what is hidden takes no taps', () => {
  const terms = stage.addChild(createComponent('cmpTerms')) as UIScroll;
  const txtTerms = terms.get('txtTerms');
  expect(terms.scroll.maxY).toBe(0);
  txtTerms.text = '云'.repeat(600);
  txtTerms.onTap = tapped;
  playFrames(machine, 20);
  expect(terms.scroll.maxY).toBe(txtTerms.height - 300);
  // The box ends at 300: the text reaches 320 but is cut there, while 280 is still in sight.
  tapAt(200, 320);
  expect(tapped).not.toHaveBeenCalled();
  tapAt(200, 280);
  expect(tapped).toHaveBeenCalledOnce();
  terms.destroy({ children: true });
});

test('what scrolls in a part of the screen is cut where its box stands, not where the content has moved', () => {
  const view = stage.addChild(createComponent('cmpView')) as UIScroll;
  // The container that the pane moves, and so the one that carries the mask. The box is smaller
  // than the stage and the map larger than the box, so a cut is needed.
  const content = view.get('cmpMap').parent!;
  expect(content.mask).toBeTruthy();
  // PixiJS places the mask of a render group in the group.
  expect(content.isRenderGroup).toBe(false);
  view.destroy({ children: true });
});
