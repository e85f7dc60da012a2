/*
 * Checks through UIUtils how item cards, affix texts, quality pictures and reward rows are filled.
 * Several tests fill the same component twice, because a card in use must lose what its former
 * item left behind. Expected texts are those that the player reads, with short forms such as
 * "3.6万".
 */
import { beforeAll, expect, test } from 'vitest';
import { UIUtils } from '#display/UIUtils';
import type { Affixed } from '#rules/affixes';
import { useGameScreens } from '#test/gameScreens';
import { createComponent } from '#ui/screens';
import { UIImage } from '#ui/UIImage';

beforeAll(useGameScreens);

/**
 * Has neither attack nor defence, so each test adds just the values that it needs.
 */
const sword = { itemId: '10011001', quality: 7, lv: 42, hp: 860, total: 36000.9 };

test('a card names the piece and drops the rows of the former one', () => {
  const card = createComponent('equipmentCard');
  // Joins name and value of the visible rows only, so a leftover in a hidden row does not count.
  const rows = () =>
    (['cmpAbility1', 'cmpAbility2', 'cmpAbility3'] as const)
      .map((name) => card.get(name))
      .filter((row) => row.visible)
      .map((row) => row.get('labName').text + row.get('txtVal').text);

  UIUtils.setCard(card, { ...sword, atk: 12800, def: 356 });
  expect(card.get('txtName').text).toBe('[传奇]青木剑');
  expect(card.get('cmpIcon').get('txtVal').text).toBe('42级');
  expect(card.get('cmpTotal').get('txtVal').text).toBe('3.6万');
  expect(rows()).toEqual(['生命860', '攻击1.28万', '防御356']);
  // An attack of 0 takes no row, and the defence moves up into the second one; 20.9 reads 20.
  UIUtils.setCard(card, { ...sword, atk: 0, def: 20.9 });
  expect(rows()).toEqual(['生命860', '防御20']);
  UIUtils.setCard(card, sword);
  expect(rows()).toEqual(['生命860']);
  // No item leaves the card untouched, so the former name remains.
  UIUtils.setCard(card, null);
  expect(card.get('txtName').text).toBe('[传奇]青木剑');
});

// Affixes may leave gaps in their numbering, and values may come as text. One that is no number
// yields no line.
test.each<[Affixed & { quality?: number }, string]>([
  [{}, ''],
  [{ buff1: 'atk', buff1Val: 5.234, buff3: 'wood', buff3Val: '3' }, '攻击:+5.23%\n木材:+3'],
  [{ buff2: 'crit', buff2Val: 4, quality: 5 }, '暴击：触发率4%，造成数倍伤害'],
  [{ buff1: 'hp', buff1Val: 'x' }, ''],
])('affixes of %o', (record, lines) => {
  const text = createComponent('equipmentCard').get('txtBuff');
  // Hidden beforehand, to prove that `setCardBuff` shows the text again even when it ends up
  // empty.
  text.visible = false;
  UIUtils.setCardBuff(text, record);
  expect([text.text, text.visible]).toEqual([lines, true]);
});

// One decimal at most, and none for whole numbers. Text and infinity read as 0.
test.each([
  [12.34, '12.3'],
  [5, '5'],
  [0.05, '0.1'],
  ['x', '0'],
  [Number.POSITIVE_INFINITY, '0'],
])('a chance of %s reads %s', (value, text) => {
  expect(UIUtils.formatCombatBuffDisplayNumber(value)).toBe(text);
});

test('a card of pieces tells what the next level takes', () => {
  const card = createComponent('pieceCard');
  // At quality 1 and level 1 the next level takes two pieces: with one the tip stays hidden, with
  // two it appears.
  const record = { ...sword, type: 'equipment', quality: 1, lv: 1, val: 1, atk: 10, talent: 'A' };
  UIUtils.setCard2(card, record);
  const cell = card.get('cmpAvatar');
  expect([card.get('txtPiece').text, cell.get('imgTip').visible, cell.data]).toEqual(['1/2', false, record]);
  expect(card.get('cmpAbility').get('labFortune').text).toBe('幸运');
  UIUtils.setCard2(card, { ...record, val: 2 });
  expect(cell.get('imgTip').visible).toBe(true);
});

// Quality 11 lies beyond the last one: the frame falls back to the first, the card picture is
// empty, and neither name nor colour exists.
test.each([
  [1, 'frame101', 'partnerCard101', '普通', 0xe3e4e5],
  [10, 'frame110', 'partnerCard110', '永恒', 0xff94ed],
  [11, 'frame101', '', undefined, undefined],
])('quality %d', (quality, frame, cardPicture, name, color) => {
  const [bg, card] = [new UIImage(), new UIImage()];
  UIUtils.setQualityBg(bg, quality);
  UIUtils.setQualityCardBg(card, quality);
  expect([bg.src, card.src]).toEqual([frame, cardPicture]);
  expect([UIUtils.getQualityName(quality), UIUtils.getQualityColor(quality)]).toEqual([name, color]);
});

test('rewards fill as many slots as the panel has', () => {
  const panel = createComponent('rewardRow');
  const visible = () => [1, 2, 3, 4, 5].map((place) => panel.find(`cmpItem${place}`)!.visible);
  const reward = { itemId: '701001', val: 5, quality: 3 };
  // Seven rewards meet five slots, and the two beyond them are dropped. The single reward
  // afterwards must hide the four slots that are no longer used.
  UIUtils.showBonus(panel, Array(7).fill(reward));
  expect(visible()).toEqual([true, true, true, true, true]);
  UIUtils.showBonus(panel, [reward]);
  expect(visible()).toEqual([true, false, false, false, false]);
  expect(panel.get('cmpItem1').get('imgBg').src).toBe('frame103');
});
