/*
 * Loads small language tables from faked files and reads them back through the static getters,
 * with known and unknown keys. Whether the tables are loaded is kept on the class and outlives a
 * test, so each test ends by clearing it; otherwise the next would find the texts loaded and read
 * no files.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { CodeUtils } from '#framework/CodeUtils';
import { LangResService } from '#framework/LangResService';

/**
 * The empty message 3001 stands for an entry that exists but has no text; the getters treat it
 * like a missing one.
 */
const tables = {
  gameMsg: { 503: '未知错误原因', 500: '系统异常', 3001: '' },
  gameObj: { common: { unknow: 'Unknow' }, partner: { 102001: { name: '闻笛' } } },
  gameUI: { common: { unknow: '未知', OK: '确定' } },
  gameDrama: { opening: [{ lines: '…' }] },
  gameGuide: {},
  gamePrivacy: {},
  adve: {},
  cartoon: {},
};

let machine: ManualPlatform;
let restore: () => void;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  for (const [name, table] of Object.entries(tables))
    machine.files.set(`lang/sc/${name}_sc.json`, JSON.stringify(table));
});

afterEach(() => {
  LangResService.clearLangRes();
  restore();
});

/**
 * Turns the callbacks into a promise: `done` resolves it, and `failed` rejects it with the error
 * of the load.
 */
const load = () => new Promise<void>((done, failed) => LangResService.loadRes('lang/sc/', 'sc', done, null, failed));

test('all who wait are called in their order, later ones at once', async () => {
  const calls: number[] = [];
  const loadText = vi.spyOn(machine, 'loadText');
  LangResService.loadRes('lang/sc/', 'sc', () => calls.push(1));
  LangResService.loadRes('lang/sc/', 'sc', () => calls.push(2));
  // Even a quick load answers through a promise, so no callback runs within the call.
  expect(calls).toEqual([]);
  await load();
  LangResService.loadRes('lang/sc/', 'sc', () => calls.push(3));
  expect(calls).toEqual([1, 2, 3]);
  // One read at most for each of the eight tables, though three callers asked before they were
  // there.
  expect(loadText.mock.calls.length).toBeLessThanOrEqual(8);
});

test('a missing table is reported, and the next call tries again', async () => {
  const file = 'lang/sc/gameUI_sc.json';
  const text = machine.files.get(file) as string;
  machine.files.delete(file);
  await expect(load()).rejects.toThrow(file);
  // The failed load cleared its promise, so the next call reads the files anew instead of getting
  // the old rejection.
  machine.files.set(file, text);
  await load();
  expect(LangResService.getGameUI('common', 'OK')).toBe('确定');
});

test('unknown keys give the fallback texts', async () => {
  await load();
  expect([0, 3001, '4999', undefined].map((code) => LangResService.getGameMsg(code))).toEqual(
    Array(4).fill('未知错误原因'),
  );
  expect(LangResService.getGameUI('nowhere', 'x')).toBe('未知');
  expect(LangResService.getGameObj('partner', '102001').name).toBe('闻笛');
  expect(LangResService.getGameObj<string>('partner', '1')).toBe('Unknow');
  // The fallback is the text "Unknow", not a record; reading `name` from a string gives undefined
  // and doesn't throw.
  expect(LangResService.getGameObj('partner', '1').name).toBeUndefined();
  expect(LangResService.getGameDrama('none')).toBeUndefined();
  expect(LangResService.getAdveCfg()).toBeUndefined();
  // An unknown entry of a table gives message 500, while an unknown result code gives 503.
  expect(LangResService.getResByCode('cartoon', 'none')).toBe('系统异常');
});

test('result codes are found by name', () => {
  const codes = CodeUtils.getSingtonInstance();
  // Without the table the answer is 400 already, so the codes put in below differ from it to prove
  // that they were found.
  expect(codes.get('CLAN', 'FA_NOT_IN_CLAN')).toBe(400);
  resources.put('code_json', { FA_PARAMS: 400, FAIL: 500, CLAN: { FA_NOT_IN_CLAN: 39013 } });
  expect(codes.get('CLAN', 'FA_NOT_IN_CLAN')).toBe(39013);
  expect([codes.get('CLAN', 'x'), codes.get('x', 'x'), codes.getCommon('FAIL')]).toEqual([400, 400, 500]);
});
