/*
 * Checks how chat texts come about from message codes, received text, typed input and lists of
 * gathered herbs. Preset messages go in as JSON bodies and are compared with the finished
 * sentences, so the results rest on the game's language tables, which are loaded once before the
 * tests.
 */
import { beforeAll, expect, test } from 'vitest';
import { ChatMsgType } from '#consts/ChatMsgType';
import { ChatUtils } from '#framework/ChatUtils';
import { useGameScreens } from '#test/gameScreens';

beforeAll(useGameScreens);

/**
 * Cuts out the markup in square brackets, so that the rows below hold plain sentences.
 */
const render = (code: number, param: object) =>
  ChatUtils.getPreSetMsg(JSON.stringify({ code, param })).replace(/\[.*?\]/g, '');

// An id without an entry, such as the city "gone", reads 未知. Code 5054 takes the name for its text
// from itemId, and items that are no array give an empty list.
test.each([
  [5048, { lv: 3 }, '宝箱升级到3级。'],
  [5051, { name: '闻笛', city: 'city000' }, '您攻击了闻笛的青岚城，但是战斗失败，没有取得任何成果。'],
  [5051, { name: '闻笛', city: 'gone' }, '您攻击了闻笛的未知，但是战斗失败，没有取得任何成果。'],
  [5049, { type: 'townhall', lv: 2 }, '指挥中心升级到2级。'],
  [5054, { name: '闻笛', itemId: 102001 }, '派遣时间已到，沈青崖已经返回了闻笛麾下。'],
  [
    5063,
    { union: '300001', fromCity: 'city000', toCity: 'city000' },
    '青云盟的青岚城攻占了您的青岚城，该城市已归属青云盟。',
  ],
  [5061, { items: 'none' }, '使用引路蜂自动采集到：。'],
  [1, { lv: 3 }, '未知错误原因'],
])('message %i', (code, param, text) => {
  expect(render(code, param)).toBe(text);
});

test.each(['', '{', 'null', '7'])('the damaged body %j stops nothing', (body) => {
  expect(ChatUtils.getPreSetMsg(body)).toBe('未知错误原因');
});

test('what players write is no markup and stays on one line', () => {
  // The line break of two characters becomes one space, the mark that turns the text round goes,
  // and the brackets become full-width ones.
  const name = '[color=#FF0000]闻\r\n笛\u202e';
  expect(ChatUtils.getPreSetMsg(JSON.stringify({ code: 5037, param: { name } }))).toContain('［color=#FF0000］闻 笛[');
  // 200 characters and the ellipsis make 201.
  expect(ChatUtils.formatReceived('长'.repeat(10_000))).toHaveLength(201);
  expect([ChatUtils.formatReceived(null), ChatUtils.formatReceived({}), ChatUtils.formatReceived(7)]).toEqual([
    '',
    '',
    '7',
  ]);
});

// The id counts even as a string. The name alone doesn't: with another id it needs the system
// channel.
test.each([
  [{ fromId: '10000', from: '闻笛' }, true],
  [{ fromId: 7, from: 'Admin', type: ChatMsgType.SYSTEM }, true],
  [{ fromId: 7, from: 'Admin', type: ChatMsgType.GLOBAL }, false],
])('%j speaks for the game: %s', (message, isAdmin) => {
  expect(ChatUtils.isAdmin(message)).toBe(isAdmin);
});

test('gathered herbs are counted by kind and quality', () => {
  const herb = (itemId: unknown, quality: unknown, val: unknown) => ({ itemId, quality, val });
  // Quality is held between 1 and 4, so 7 counts as 4 and "x" as 1. The numeric and the string id
  // fall into one group, where 2 and 3.9, cut to 3, make 5. Groups that add up to 0 are left out.
  const found = ChatUtils.formatAutoGatherItems([
    herb(705101, 2, 2),
    herb(705101, 7, 1),
    herb('705101', '2', 3.9),
    herb('gone', 'x', 1),
    herb(705101, 1, -2),
    herb(705101, 3, undefined),
  ]);
  expect(found).toBe(['5个中品青灵草', '1个极品青灵草', '1个下品未知物品（gone）'].join('、'));
});

test('input goes on one line, with the space within it', () => {
  expect(ChatUtils.formatChatMsg('  你好\r\n 道友\u3000 ')).toBe('你好 道友');
  expect(ChatUtils.formatChatMsg(' \n ')).toBe('');
});

test('server numbers name channels', () => {
  expect([0, '1', 2, 3, 4].map(ChatUtils.getClientType)).toEqual(['global', 'friendlist', 'system', 'clan', undefined]);
});
