/*
 * Checks how a text is shrunk, cut, wrapped, placed and measured, with looks and a component that
 * are set up before all tests. Most tests lay out a text through one helper, then read the drawn
 * PixiJS text, its measured lines or the size of its box. Since letters have round widths, each
 * expected number can be worked out by hand.
 */
import { CanvasTextMetrics, Text } from 'pixi.js';
import { beforeAll, expect, test } from 'vitest';
import { ticker } from '#engine/Ticker';
import { useScreens } from '#test/screens';
import { createComponent } from '#ui/screens';
import { UIText } from '#ui/UIText';

// In these tests a Chinese character is as wide as the font is high: 20. A line is 30 high.
beforeAll(() =>
  useScreens(`
    <look name="plain" font="sans" weight="500" size="20" leading="30" color="#665852"/>
    <look name="outlined" font="sans" weight="500" size="20" leading="30" color="#665852" outline="3" outlineColor="#000000"/>
    <component name="cmpNote" width="300" height="200">
      <text name="txtWide" look="plain" wrap="true" grow="true" x="50" right="50" y="10"/>
      <text name="txtMiddle" look="plain" grow="true" center="0" bottom="0"/>
    </component>
  `),
);

function textOf(content: string, settings: Partial<UIText>): { box: UIText; view: Text } {
  const box = Object.assign(new UIText(), { look: 'plain', ...settings, text: content });
  // The setters only mark the text as stale, so a step of the ticker is needed before the view
  // holds the result.
  ticker.step();
  return { box, view: box.children.find((child) => child instanceof Text)! };
}

// Shrinking stops at 0.85. Nine letters are 180 wide, still 153 at that scale, so letters go until
// the rest and the "…" fit into 100. With no room at all the "…" stays, though it may stick out.
test.each([
  ['fits', '云中客', 100, '云中客', 1],
  ['is a little too long', '云中客云中客', 110, '云中客云中客', 110 / 120],
  ['is much too long', '云中客云中客云中客', 100, '云中客云中…', 0.85],
  ['has no room at all', '云中客', 10, '…', 0.85],
])('a text that %s', (_, content, width, shown, scale) => {
  const { view } = textOf(content, { width });
  expect(view.text).toBe(shown);
  expect(view.scale.x).toBeCloseTo(scale);
});

// Marked texts and numbers are never cut, so the scale has no lower bound here.
test.each([
  ['a text with marks', '[b]云中客云中客云中客[/b]', true, '云中客云中客云中客'],
  ['a number', '100.37万', false, '100.37万'],
  ['a bonus', '+(26.049亿)', false, '+(26.049亿)'],
  ['a limit', '/ 123456', false, '/ 123456'],
  ['a part of a number', '12.35万/200万', false, '12.35万/200万'],
])('%s keeps all that it has and shrinks until it fits', (_, content, rich, shown) => {
  const { view } = textOf(content, { width: 50, rich });
  expect(view.text).toContain(shown);
  expect(view.width).toBeCloseTo(50);
});

// The letter takes 20 × 30 of 100 × 100, which leaves 80 and 70 to share out: half of that is 40
// and 35. The outline of 3 moves the view, not the letters.
test.each([
  ['left', 'top', 0, 0],
  ['center', 'middle', 40, 35],
  ['right', 'bottom', 80, 70],
] as const)('it stands %s and %s in its box, with an outline outside the letters', (align, valign, x, y) => {
  const { view } = textOf('云', { width: 100, height: 100, align, valign });
  expect(view.position).toMatchObject({ x, y });
  const outlined = textOf('云', { width: 100, height: 100, align, valign, look: 'outlined' });
  expect(outlined.view.position).toMatchObject({ x: x - 3, y: y - 3 });
});

// Empty text keeps the height of a line. A shrunk line still counts as 30 high, and an outline
// adds nothing to the box.
test.each([
  ['', { grow: true }, 0, 30],
  ['云中客', { grow: true }, 60, 30],
  ['云中客', { grow: true, look: 'outlined' }, 60, 30],
  ['云中客云中客', { grow: true, maxWidth: 100 }, 100, 30],
  ['云中客云中客', { grow: true, maxWidth: 100, wrap: true }, 100, 60],
  ['云中客云中客', { grow: true, width: 40, wrap: true }, 40, 90],
])('"%s" with %j is %i × %i', (content, settings, width, height) => {
  const { box } = textOf(content, settings);
  expect([box.width, box.height]).toEqual([width, height]);
});

// Reading a size lays the text out at once, so no step of the ticker is needed. The sides leave
// 200, thus 10 letters a line and three lines; the middle text lands at (300 - 60) / 2 and 200 -
// 30.
test('a grown text keeps its place in the component', () => {
  const note = createComponent('cmpNote');
  note.get('txtWide').text = '云'.repeat(25);
  note.get('txtMiddle').text = '云中客';
  expect([note.get('txtWide').width, note.get('txtWide').height]).toEqual([200, 90]);
  expect(note.get('txtMiddle').height).toBe(30);
  expect(note.get('txtMiddle').position).toMatchObject({ x: 120, y: 170 });
});

test('no line begins with a closing mark, and numbers stay whole', () => {
  const { view } = textOf('云中客云中，得12.5%', { width: 100, wrap: true, height: 100 });
  expect(view.height).toBe(90);
});

// A clause may end the first line only if the shorter line has over 0.3 of both: 4 of 12 letters
// will do, 2 of 12 won't. Otherwise the width narrows from 200 to 120, six letters each.
test.each([
  ['云中客云中客云中客云中客', ['云中客云中客', '云中客云中客']],
  ['云中客云中客云，中客云中', ['云中客云中客云，', '中客云中']],
  ['云中客云，中客云中客云中', ['云中客云，', '中客云中客云中']],
  ['云，中客云中客云中客云中', ['云，中客云中', '客云中客云中']],
])('centred lines are of one length, or end with a clause: %s', (content, lines) => {
  const { view } = textOf(content, { width: 200, wrap: true, align: 'center' });
  expect(CanvasTextMetrics.measureText(view.text, view.style).lines).toEqual(lines);
});

// At this width a last line of up to two letters is a scrap, unless it is the whole paragraph, as
// in the last case.
test.each([
  ['云中客，云中客云中客。', ['云中客，', '云中客云中客。']],
  ['云中\n云中客，云中客云中客。', ['云中', '云中客，', '云中客云中客。']],
  ['云中\n云中客云中客（云中客）', ['云中', '云中客云中客', '（云中客）']],
  ['云中客云中客云中\n云中', ['云中客云中客云中', '云中']],
])('a paragraph leaves no scrap for its last line: %j', (content, lines) => {
  const { view } = textOf(content, { width: 200, wrap: true });
  expect(CanvasTextMetrics.measureText(view.text, view.style).lines).toEqual(lines);
});

test('a line ends between two Chinese letters rather than early at a space, and never begins with one', () => {
  const linesOf = (content: string) => {
    const { view } = textOf(content, { width: 100, wrap: true });
    // Wrapping turns spaces into no-break ones; they are turned back to compare.
    return CanvasTextMetrics.measureText(view.text, view.style).lines.map((line) => line.replaceAll('\u00a0', ' '));
  };
  expect(linesOf('来自 云中客云中客')).toEqual(['来自 云中', '客云中客']);
  expect(linesOf('云中客云中 客')).toEqual(['云中客云', '中 客']);
  expect(linesOf('云中客云×10')).toEqual(['云中客云', '×10']);
});
