/*
 * Drives a real UIList on the stage, 300 by 200, with small components declared here as markup.
 * Most rows are 50 high, so four fill the list and the expected positions can be worked out by
 * hand. Setting `count` lays out and fills the list at once; only drags and animated scrolling
 * need frames, which the tests play on a manual platform. The chat tests use rows whose height is
 * known only once they are rendered.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { playFrames } from '#test/frames';
import { useScreens } from '#test/screens';
import { tap } from '#test/tap';
import { drag, touch } from '#test/touch';
import { componentHeight, createComponent } from '#ui/screens';
import type { UIButton } from '#ui/UIButton';
import type { UIComponent } from '#ui/UIComponent';
import { UIList } from '#ui/UIList';
import { UIText } from '#ui/UIText';

beforeAll(() =>
  useScreens(`
    <component name="row" width="100" height="50">
      <text name="txtRow" x="0" y="0" width="100" height="30"/>
      <btnMore name="btnMore" right="0" y="0"/>
    </component>
    <component name="rowHigh" width="100" height="80"/>
    <button name="btnMore" width="50" height="50"/>
    <button name="btnRow" width="100" height="50"/>
    <component name="bubble" width="100" height="60">
      <text name="txtMsg" wrap="true" grow="true" maxWidth="240" x="10" y="10"/>
    </component>
    <component name="group" width="100" height="40"><list name="listIn" item="row" x="0" right="0" y="40"/></component>
  `),
);

let machine: ManualPlatform;
let restore: () => void;
let list: UIList;
beforeEach(() => {
  // Installed before the list is made, and restored after it is destroyed, because the stage
  // outlives each test.
  [machine, restore] = ManualPlatform.install();
  list = stage.addChild(new UIList(createComponent, componentHeight));
  list.setSize(300, 200);
  list.item = 'row';
});
afterEach(() => {
  list.destroy({ children: true });
  restore();
});

const shownRows = () => [...Array(list.count).keys()].filter((index) => list.cellAt(index));
const topOf = (index: number) => list.cellAt(index)!.stageBox().y;

test('only the rows in sight have cells, and cells are used again', () => {
  const cells = new Set<UIComponent>();
  list.render = (_, cell) => cells.add(cell);
  list.count = 10_000;
  for (let index = 0; index < 10_000; index += 777) list.scrollTo(index);
  list.scrollToEnd();
  // The content is 500000 high, so the end is at 499800, where row 9996 begins. A pass needs at
  // most five cells, as the row starting right at the lower edge counts too, and cells out of
  // sight are released before others are taken.
  expect(shownRows()).toEqual([9996, 9997, 9998, 9999]);
  expect(cells.size).toBeLessThan(12);
  expect(list.cellAt(9999)!.width).toBe(300);
});

test('a redraw keeps the scroll position as far as it exists, an emptied list starts at its top', () => {
  list.count = 100;
  list.scrollTo(50);
  list.count = 100;
  expect(topOf(50)).toBe(0);
  list.count = 10;
  // Ten rows are 500 high, which leaves 300 to scroll.
  expect(list.scroll.y).toBe(300);
  list.count = 0;
  list.count = 100;
  expect(topOf(0)).toBe(0);
});

test('a shortened list shows no ghosts of the rows that it had', () => {
  list.count = 4;
  const { children } = list.cellAt(0)!.parent!;
  for (const count of [1, 3, 0]) {
    list.count = count;
    // Released cells stay in the container and are only hidden, so counting the children would
    // prove nothing.
    expect(children.filter(({ visible }) => visible)).toHaveLength(count);
  }
});

test('the component of a row may change with a refresh', () => {
  let second = 'row';
  list.itemFor = (index) => (index === 1 ? second : 'row');
  list.count = 3;
  second = 'rowHigh';
  // A refresh doesn't lay the lines out anew: the cell with the wrong label is released, and
  // rendering its successor finds 30 more than the 50 assumed, which moves row 2 from 100 to 130.
  list.refresh();
  expect([topOf(1), topOf(2)]).toEqual([50, 130]);
  expect(list.cellAt(1)!.label).toBe('rowHigh');
});

test('several columns share a line', () => {
  list.columns = 3;
  list.gap = 10;
  list.count = 8;
  // Eight rows make three lines: 3 × (50 + 10), less the gap behind the last.
  expect(list.scroll.contentHeight).toBe(170);
  expect(list.cellAt(7)!.position).toMatchObject({ x: 100, y: 120 });
});

test('a tap on a button in a row is not a tap on the row', () => {
  const taps: string[] = [];
  list.onItemTap = (index) => taps.push(`row ${index}`);
  list.render = (index, cell) => {
    // Cells are used again, so the action has to be cleared for other rows. Without one, the
    // button leaves the tap to its row.
    cell.get('btnMore').onTap = index === 1 ? () => taps.push('more') : null;
  };
  list.count = 3;
  tap(list.cellAt(2)!);
  tap(list.cellAt(1)!.get('btnMore'));
  tap(list.cellAt(0)!.get('btnMore'));
  expect(taps).toEqual(['row 2', 'more', 'row 0']);
});

test('one row shows as selected', () => {
  list.item = 'btnRow';
  list.count = 3;
  list.selectedIndex = 1;
  expect([0, 1, 2].map((index) => (list.cellAt(index) as UIButton).selected)).toEqual([false, true, false]);
});

test('reveal moves no further than it takes', () => {
  list.count = 100;
  list.reveal(2);
  expect(list.scroll.y).toBe(0);
  list.reveal(10);
  // Row 10 ends at 550, so the list scrolls to 350 and the row's top shows at 150. Row 9 is then
  // whole already, and nothing moves.
  expect(topOf(10)).toBe(150);
  list.reveal(9);
  expect(topOf(10)).toBe(150);
  list.reveal(5, true);
  playFrames(machine, 400);
  expect(topOf(5)).toBe(0);
});

/** Rows as high as their text: the higher, the further down. */
function chat(count: number): void {
  list.item = 'bubble';
  list.render = (index, cell) => {
    const txtMsg = cell.get('txtMsg');
    txtMsg.text = '云'.repeat(10 + 3 * index);
    // The list compares this height with the usual 60 right after `render` and moves the rows
    // below by the difference.
    cell.height = txtMsg.height + 20;
  };
  list.count = count;
}

test('the end of a chat is reached although its rows are higher than was thought', () => {
  chat(40);
  // The end lies further away than the first estimate of 40 × 60, and moves on as rows are
  // measured on the way.
  list.scrollToEnd(true);
  playFrames(machine, 100);
  expect(list.scroll.shareY).toBeLessThan(1);
  playFrames(machine, 300);
  const last = list.cellAt(39)!;
  expect(last.stageBox().bottom).toBeCloseTo(200);
  expect(last.height).toBeGreaterThan(400);
  list.scrollTo(7);
  expect(topOf(7)).toBeCloseTo(0);
});

test('what is in sight of a chat stays still when rows come in above it', () => {
  chat(40);
  list.scrollToEnd();
  for (let moved = 0; moved < 1500; moved += 30) {
    const row = shownRows().at(-1)!;
    const before = topOf(row);
    list.scroll.y -= 30;
    // Rows coming in above turn out higher than assumed; the scroll position must shift by as
    // much, or this row would jump. It may also have left at the bottom, and then has no cell.
    if (list.cellAt(row)) expect(topOf(row)).toBeCloseTo(before + 30);
  }
  list.count = 41;
  const before = topOf(shownRows()[0]);
  // Laying out anew must use the heights measured so far, not the usual ones.
  list.count = 40;
  expect(topOf(shownRows()[0])).toBeCloseTo(before);
});

test('a list in a cell that shows all its rows leaves scrolling to the outer one', () => {
  list.item = 'group';
  list.render = (index, cell) => {
    const inner = cell.find('listIn', UIList)!;
    inner.render = (_, row) => (row.find('txtRow', UIText)!.text = index);
    inner.count = index + 1;
    // As high as its content, the inner list has nothing left to scroll. Row 1 holds two rows
    // below its 40: 40 + 100 = 140.
    inner.height = inner.scroll.contentHeight;
    cell.height = inner.y + inner.height;
  };
  list.count = 3;
  expect([topOf(0), topOf(1)]).toEqual([0, 90]);
  expect(list.cellAt(1)!.height).toBe(140);
  drag(machine, [20, 180], [20, 120]);
  expect(list.scroll.y).toBe(60);
  touch('pointerup', 20, 120);
});

test('a row that the edge cuts fades out there, and is clear again as soon as it is whole', () => {
  const cut = () => list.edge.cuts.map(({ beyond }) => Math.max(0, beyond));
  list.height = 170;
  list.count = 5;
  // Row 3 runs from 150 to 200 and the list ends at 170, so 30 of it are cut off.
  expect(cut()).toEqual([0, 30]);
  list.scrollToEnd();
  expect(cut()).toEqual([30, 0]);
  list.height = 250;
  expect(cut()).toEqual([0, 0]);
});

test('scrolling near the end can ask for more rows', () => {
  list.count = 20;
  list.scroll.onScroll = () => {
    // At 790 of 800 the share is about 0.99. Twenty more rows make it 790 of 1800, so the handler
    // doesn't ask again.
    if (list.scroll.shareY >= 0.98) list.count += 20;
  };
  list.scroll.y = 790;
  expect(list.count).toBe(40);
  expect(topOf(19)).toBe(160);
});

test('a pull beyond the end asks once, when it is let go', () => {
  const onPull = vi.fn();
  list.scroll.onPull = onPull;
  list.count = 2;
  drag(machine, [20, 10], [20, 190]);
  // A pull of 180 beyond the start moves the rows by only half.
  expect(topOf(0)).toBe(90);
  expect(onPull).not.toHaveBeenCalled();
  touch('pointerup', 20, 190);
  expect(onPull.mock.calls).toEqual([['start']]);
  playFrames(machine, 1000);
  expect(topOf(0)).toBe(0);
});
