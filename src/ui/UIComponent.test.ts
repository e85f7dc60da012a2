/*
 * Checks how a component built from its screen definition finds its children, lays them out again
 * on a new size and applies page differences, and how progress bars and sliders turn values into
 * widths and positions. A fresh cmpTabs is made before each test; bars and sliders are created
 * where they are needed. A manual platform stands in for the clock while the tests run.
 */
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { useScreens } from '#test/screens';
import { drag, touch } from '#test/touch';
import { createComponent } from '#ui/screens';
import { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import type { UIProgressBar } from '#ui/UIProgressBar';
import type { UISlider } from '#ui/UISlider';
import { UIText } from '#ui/UIText';

beforeAll(() =>
  useScreens(`
    <look name="strong" font="sans" weight="700" size="24" color="#3F332E"/>
    <component name="cmpTabs" width="400" height="300">
      <pages name="tab" of="all gear pill"/>
      <text name="txtNote" color="#665852" color.gear="#D66922" x="10" x.gear="50" y="0" width="100" height="20"/>
      <cmpPane name="cmpGear" on="gear pill" fill="0"/>
      <image name="imgMark" alpha.pill="0.5" right="10" bottom="20" width="30" height="30"/>
    </component>
    <component name="cmpPane" width="10" height="10">
      <btnGo name="btnGo" center="10" middle="-5"/>
      <image name="imgLine" x="5" right="15" bottom="0" height="2"/>
    </component>
    <button name="btnGo" width="20" height="20"/>
    <progress name="bar" width="200" height="20">
      <image name="bar" fill="2"/>
      <text name="title" fill="0"/>
    </progress>
    <slider name="slider" width="220" height="20" max="10">
      <image name="bar" fill="0"/>
      <image name="grip" width="20" height="20"/>
    </slider>
  `),
);

let tabs: UIComponent;
beforeEach(() => void (tabs = createComponent('cmpTabs')));

test('children are found by name and along a path', () => {
  expect(tabs.get('txtNote')).toBeInstanceOf(UIText);
  expect(tabs.find('cmpGear.btnGo', UIButton)?.label).toBe('btnGo');
  // The three misses differ: no such child, a step through a text, which has no named children,
  // and a child of another type. find answers null to each, whereas get throws.
  expect([tabs.find('cmpGear.btnNone'), tabs.find('txtNote.btnGo'), tabs.find('txtNote', UIButton)]).toEqual([
    null,
    null,
    null,
  ]);
  expect(() => tabs.get('btnNone')).toThrow('cmpTabs has no child btnNone');
});

const boxOf = (path: string) => {
  const { x, y, width, height } = tabs.find(path)!;
  return [x, y, width, height];
};

test('children keep their distances when the component changes its size', () => {
  // center and middle are offsets from the centred position: (400 - 20) / 2 + 10 = 200 and (300 -
  // 20) / 2 - 5 = 135.
  expect(boxOf('cmpGear.btnGo')).toEqual([200, 135, 20, 20]);
  tabs.setSize(600, 500);
  expect(boxOf('imgMark')).toEqual([560, 450, 30, 30]);
  expect(boxOf('cmpGear')).toEqual([0, 0, 600, 500]);
  expect(boxOf('cmpGear.btnGo')).toEqual([300, 235, 20, 20]);
  expect(boxOf('cmpGear.imgLine')).toEqual([5, 498, 580, 2]);
  // With the anchor in the middle, x and y name the centre of the picture, while its distances to
  // the edges stay: 400 - 10 - 15 = 375 and 300 - 20 - 15 = 265.
  tabs.get('imgMark').setAnchor(0.5);
  tabs.setSize(400, 300);
  expect(boxOf('imgMark').slice(0, 2)).toEqual([375, 265]);
});

test('a page changes what differs on it, and gives it back', () => {
  const tab = tabs.pages('tab');
  const { txtNote, cmpGear, imgMark } = {
    txtNote: tabs.get('txtNote'),
    cmpGear: tabs.get('cmpGear'),
    imgMark: tabs.get('imgMark'),
  };
  // No page lists the text as a difference, so this value set by code must survive every switch
  // below. Colour, x, visibility and alpha return to what they were at building.
  txtNote.text = '三件';
  const shown = () => [txtNote.text, txtNote.color, txtNote.x, cmpGear.visible, imgMark.alpha];
  expect(shown()).toEqual(['三件', '#665852', 10, false, 1]);
  tab.selectedPage = 'gear';
  expect(shown()).toEqual(['三件', '#D66922', 50, true, 1]);
  tab.selectedIndex = 2;
  expect(shown()).toEqual(['三件', '#665852', 10, true, 0.5]);
  // Without a page followPages finds no differences and puts back the usual values.
  tab.selectedIndex = -1;
  expect([tab.selectedPage, ...shown()]).toEqual([null, '三件', '#665852', 10, false, 1]);
});

// The inner bar has 2 left free on each side, so a full one is 196 wide and half of any range is
// 98. A value of 1 would give 1.96, but 16 is expected; 250 stops at the full width. At the
// minimum, and for a range without length, the bar is hidden and its width is not checked.
test.each([
  [0, 100, 0, 0, false],
  [0, 100, 50, 98, true],
  [0, 100, 1, 16, true],
  [0, 100, 250, 196, true],
  [200, 300, 250, 98, true],
  [5, 5, 5, 0, false],
])('a bar from %i to %i at %i is %i wide', (min, max, value, width, visible) => {
  const bar = createComponent('bar') as UIProgressBar;
  Object.assign(bar, { min, max, value, title: '一半' });
  expect(bar.get('bar').visible).toBe(visible);
  if (visible) expect(bar.get('bar').width).toBe(width);
  expect(bar.title).toBe('一半');
});

let restore: () => void;
let machine: ManualPlatform;
beforeEach(() => void ([machine, restore] = ManualPlatform.install()));
afterEach(() => restore());

test('a slider follows the finger to its ends and tells every change', () => {
  const slider = stage.addChild(createComponent('slider')) as UISlider;
  const values: number[] = [];
  slider.onChange = (value) => values.push(value);
  slider.value = 3;
  drag(machine, [110, 10], [610, 300]);
  // The grip of 20 leaves 200 of the 220 for travel, so x 110 with the grip centred there means 5,
  // and 610 is held at the maximum of 10. The 3 set by code is not reported.
  expect(values).toEqual([5, 10]);
  expect(slider.get('grip').x).toBe(200);
  touch('pointerup', 610, 300);
  // Once the finger is up, a move no longer changes the value.
  touch('pointermove', 0, 0);
  expect(slider.value).toBe(10);
  slider.destroy({ children: true });
});
