import { readFileSync } from 'node:fs';

const LANGUAGE_TABLES = ['gameMsg', 'gameUI', 'gameDrama', 'gameGuide', 'gamePrivacy', 'adve', 'cartoon'] as const;

/** What the lookups answer when a text is missing. */
const FALLBACKS = { 'gameMsg.503': '未知错误原因', 'gameUI.common.unknow': '未知' };

export type TextTables = Record<'code' | (typeof LANGUAGE_TABLES)[number], object>;

export function readTextTables(): TextTables {
  return Object.fromEntries([
    ['code', readTable('config/code')],
    ...LANGUAGE_TABLES.map((name) => [name, readTable(`assets/lang/sc/${name}_sc`)]),
  ]);
}

function readTable(path: string) {
  return JSON.parse(readFileSync(`resource/${path}.json`, 'utf8'));
}

/** What is wrong with the tables, one line a fault. */
export function textFaults({ code, ...tables }: TextTables): string[] {
  const texts = new Map(leavesOf(tables));
  const codes = new Set(leavesOf(code).map(([, number]) => number));
  return [
    ...[...codes]
      .filter((number) => !texts.has(`gameMsg.${number}`))
      .map((number) => `result code ${number} has no text`),
    ...Object.entries(FALLBACKS)
      .filter(([path, text]) => texts.get(path) !== text)
      .map(([path, text]) => `${path} is not "${text}"`),
    ...[...texts].filter(([path, text]) => /^game(Msg|UI)/.test(path) && !text).map(([path]) => `${path} is empty`),
    ...[...texts].filter(([, text]) => !isBalanced(`${text}`)).map(([path]) => `${path} has an open mark or brace`),
  ];
}

/** Every value of a nested table with the dotted path to it. */
function leavesOf(table: object, parent = ''): [path: string, value: string | number][] {
  return Object.entries(table).flatMap(([key, value]) =>
    value instanceof Object ? leavesOf(value, `${parent}${key}.`) : [[parent + key, value]],
  );
}

const PAIR = /\[color=#[0-9A-F]{6}\]([^[\]]*)\[\/color\]|\[b\]([^[\]]*)\[\/b\]|\{(\w+)\}/g;

/** Takes whole marks and placeholders away from the inside out: no bracket may be left. */
function isBalanced(text: string): boolean {
  const bare = text.replace(PAIR, '$1$2$3');
  return bare === text ? !/[[\]{}]/.test(text) : isBalanced(bare);
}
