/*
 * Checks through UIUtils what buildings show: the text of their effects, the row of worker heads
 * and the building card. The shared hook runs once before all tests, and each test then creates
 * its own text or component.
 */
import { beforeAll, expect, test } from 'vitest';
import { UIUtils } from '#display/UIUtils';
import { useGameScreens } from '#test/gameScreens';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';
import { UIText } from '#ui/UIText';

beforeAll(useGameScreens);

test.each([
  [{ type: 'slot', lv: 1, remain: 2 }, '每日随机奖励：5 份；剩余：2 份\n每日首祈建筑券：3 张；今日已领：0 张'],
  [
    { type: 'townhall', lv: 9, buff1Val: '1.5' },
    '其他建筑等级上限：9 级\n竞技场掠夺减免：1.5 个百分点（基础 5%，最低 1%）',
  ],
  [{ type: 'house', buff1Val: 40 }, '总人口：40 人'],
  [{ type: 'timber', buff1: 'wood', buff1Val: 8, buff2: 'def', buff2Val: 2 }, '木材+8\n防御:+2%'],
  [{ type: 'tower', buff1: 'detheft', buff1Val: 3, buff2: 'wood', buff2Val: 1 }, '防盗:+3\n木材+1'],
  [{ type: 'camp' }, '无附加属性。'],
])('effect of %o', (building, effect) => {
  const text = new UIText();
  UIUtils.showBuff(text, building);
  expect(text.text).toBe(effect);
});

// With 30 places of which 15 are taken, ten heads stand for three places each and five are blue. A
// single taken place still colours one head, a negative count colours none, and a capacity that is
// no number counts as one place.
test.each([
  [0, 0, 1, 0],
  [5, 9, 5, 5],
  [30, 15, 10, 5],
  [30, 1, 10, 1],
  [99, -3, 10, 0],
  [Number.NaN, 1, 1, 1],
])('of %d places %d are taken: %d heads, %d of them blue', (capacity, employed, heads, blue) => {
  const row = createComponent('workerHeads');
  UIUtils.showEmloyee(row, capacity, employed);
  // Visible heads come first in the row, so an index in this filtered list still fits the child's
  // number below.
  const shown = Array.from({ length: 10 }, (_, index) => row.find(`cmp${index + 1}`)!).filter((head) => head.visible);
  expect(shown).toHaveLength(heads);
  expect(shown.filter((_, index) => row.find(`cmp${index + 1}.icon`, UIImage)!.src === 'blueHead')).toHaveLength(blue);
});

test('a building card names the effects that the building has', () => {
  const card = createComponent('buildingCard');
  // The second effect has an id but no value, which must hide its line.
  UIUtils.showBuildingCard(card, { type: 'bank', lv: 3, buff1: 'hp', buff1Val: 5, buff2: 'wood' });
  expect([card.get('txtName').text, card.get('txtBuff1').text]).toEqual(['储物空间', '生命:+5%']);
  expect(card.get('txtBuff2').visible).toBe(false);
});
