/*
 * Checks the sentences and numbers made of skill records, with the game's tables in place before
 * the first test. Marks in square brackets are taken out of the sentences, so the tests compare
 * just the words.
 */
import { beforeAll, expect, test } from 'vitest';
import { UIUtils } from '#display/UIUtils';
import { useGameTables } from '#test/gameTables';

beforeAll(useGameTables);

const UNKNOWN = '未知错误原因';
const plain = (text: string) => text.replace(/\[.*?\]/g, '');
/**
 * With an attack of 201 this gives 10 + 201 × 50 / 100 = 110.5, and a `cd` of 1500 reads as 1.5
 * seconds.
 */
const skill = { type: 'atk', range: 'point', cd: 1500, val: 50, baseVal: 10 };
const prop = { type: 'poison', val: 4 };

test.each([
  [skill, '每1.5秒攻击一名敌人，造成110.5点伤害（10＋攻击的50%）。'],
  [{ ...skill, prop }, '每1.5秒攻击一名敌人，造成110.5点伤害（10＋攻击的50%），并有几率附带中毒。'],
  [{ ...skill, range: 'all', baseVal: 0 }, '每1.5秒攻击全体敌人，造成100.5点伤害（0＋攻击的50%）。'],
  [{ ...skill, type: 'def', prop }, '每1.5秒施展一次，恢复110.5点生命，并有几率获得中毒。'],
  [{ type: 'def', val: 'x' }, '每0秒施展一次，恢复0点生命。'],
  [{ ...skill, range: 'line' }, UNKNOWN],
  [{ ...skill, type: '' }, UNKNOWN],
  [null, UNKNOWN],
])('skill %o', (record, text) => {
  expect(plain(UIUtils.getSkillDesp(201, record))).toBe(text);
});

// Without a base the second part of the sentence is left out.
test.each([
  [null, '每升一级，威力提升0%'],
  [{ increase: 2.5 }, '每升一级，威力提升2.5%'],
  [{ increase: 2, baseIncrease: 3.456 }, '每升一级，威力提升2%，另加3.46点'],
])('growth of %o', (record, text) => {
  expect(plain(UIUtils.getSkillIncreaseStr(record))).toBe(text);
});

test('the total is rounded up', () => {
  expect(UIUtils.getSkillAtkBaseDetail(201, skill)).toEqual({
    baseVal: '10',
    atkVal: '50',
    totalVal: 111,
    totalValStr: '110.5',
  });
});
