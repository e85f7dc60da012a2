/*
 * Runs marked texts through `parseMarkup` and compares the tagged text and the tag styles it
 * returns.
 */
import { expect, test } from 'vitest';
import { parseMarkup } from '#ui/markup';

// In the crossed case `[/b]` meets an open colour, not a bold mark, so it stays as written and
// both tags are closed at the end, innermost first.
test.each([
  ['得[color=#D66922]灵石[/color]', '得<color=#D66922>灵石</color=#D66922>'],
  ['[b]升到[color=#D66922]3[/color]级[/b]', '<b>升到<color=#D66922>3</color=#D66922>级</b>'],
  ['[color=#D66922]灵石', '<color=#D66922>灵石</color=#D66922>'],
  ['灵石[/color]', '灵石[/color]'],
  ['[b]灵[color=#D66922]石[/b]', '<b>灵<color=#D66922>石[/b]</color=#D66922></b>'],
  ['[b]升[/b]到<b>系统</b>', '<b>升</b>到＜b>系统＜/b>'],
  ['[传奇]剑 [color=red]红[/color]', '[传奇]剑 [color=red]红[/color]'],
])('%s', (source, text) => {
  expect(parseMarkup(source).text).toBe(text);
});

test('each mark has its style', () => {
  expect(parseMarkup('[b]升[/b][color=#D66922]3[/color]').tagStyles).toEqual({
    b: { fontWeight: '700' },
    'color=#D66922': { fill: '#D66922' },
  });
});
