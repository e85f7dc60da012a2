/*
 * Runs the fault finder over the real tables, which must give no fault, then over the same tables
 * with one thing spoilt, which must give exactly that fault.
 */
import { expect, test } from 'vitest';
import { readTextTables, textFaults } from '#tools/tables/textTables';

test('the installed tables are sound', () => {
  expect(textFaults(readTextTables())).toEqual([]);
});

test.each([
  ['code', { NEW: { FA_NEW: 40001 } }, 'result code 40001 has no text'],
  ['gameMsg', { 503: '未知' }, 'gameMsg.503 is not "未知错误原因"'],
  ['gameUI', { common: {} }, 'gameUI.common.unknow is not "未知"'],
  ['gameUI', { mail: { txtMailTitle: '' } }, 'gameUI.mail.txtMailTitle is empty'],
  ['gameMsg', { 1: '[color=#D66922]{name}' }, 'gameMsg.1 has an open mark or brace'],
  ['gameMsg', { 1: '[b][color=#D66922]3[/b][/color]' }, 'gameMsg.1 has an open mark or brace'],
  ['cartoon', { opening: ['{name'] }, 'cartoon.opening.0 has an open mark or brace'],
] as const)('a fault in %s: %o', (table, entries, fault) => {
  // Read anew for each case, since `Object.assign` changes the tables. It replaces whole top-level
  // keys: `{ common: {} }` drops all of `common`.
  const tables = readTextTables();
  Object.assign(tables[table], entries);
  expect(textFaults(tables)).toEqual([fault]);
});
