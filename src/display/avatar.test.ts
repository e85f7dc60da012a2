/*
 * Checks which head, badge and level band a player profile leads to, going through UIUtils as the
 * screens do.
 */
import { beforeAll, expect, test } from 'vitest';
import { UIUtils } from '#display/UIUtils';
import { UserInfo } from '#model/UserInfo';
import { useGameScreens } from '#test/gameScreens';
import { useGameTables } from '#test/gameTables';
import { createComponent } from '#ui/screens';

beforeAll(async () => {
  await useGameScreens();
  useGameTables();
});

/**
 * Fields that a case leaves out keep the defaults of a fresh UserInfo.
 */
const player = (fields: object) => Object.assign(new UserInfo(), fields);

// The leader's item outranks the gender field: 102802 makes the first player female, so the male
// head 102903 gives way to 102800. An item that tells no category, such as 7, leaves the choice to
// gender.
test.each([
  [{ leader: { itemId: '102802' }, gender: 'male', head: '102903' }, 'female', '102800'],
  [{ leader: { itemId: 102904 }, head: 102903 }, 'male', '102903'],
  [{ leader: { itemId: 102803 }, head: '' }, 'female', '102803'],
  [{ leader: { itemId: '7' }, gender: 'female', head: '102804' }, 'female', '102804'],
  [{ head: '102801' }, 'female', '102801'],
  [{}, 'male', '102901'],
])('the head of %o', (fields, category, head) => {
  const userInfo = player(fields);
  expect([UIUtils.getPlayerHeadCategory(userInfo), UIUtils.getEffectivePlayerHead(userInfo)]).toEqual([category, head]);
});

// At level 1 the badge starts at exactly 96 exp, while at level 360 even 9e9 isn't enough.
test.each([
  [{ lv: 1, exp: 95 }, false],
  [{ lv: 1, exp: 96 }, true],
  [{ lv: 360, exp: 9e9 }, false],
  [{ lv: 1, amuletUpdate: 1 }, true],
  [{ lv: 1, charUpdate: 1 }, false],
])('the badge of %o: %s', (fields, shown) => {
  expect(UIUtils.shouldShowEntryAvatarTip(player(fields))).toBe(shown);
});

// The bar gets exp unclamped: at level 101, 9e9 lies far below min and is still passed on as the
// value.
test.each([
  [2, 150, 61, 240],
  [101, 9e9, 714412773071501, 814412773071500],
])('the block shows level %d within its band', (lv, exp, min, max) => {
  const block = createComponent('avatarBlock');
  UIUtils.setEntryAvatar(block, player({ playerName: '云中客', total: 12345.6, leader: { lv, exp } }));
  expect([block.get('txtName').text, block.get('txtTotal').text]).toEqual(['云中客', '1.23万']);
  expect(block.get('txtLv').text).toBe(`${lv}级`);
  expect(block.get('progExp')).toMatchObject({ min, max, value: exp });
});

test('nothing happens without a profile', () => {
  const block = createComponent('avatarBlock');
  UIUtils.setEntryAvatar(block, null);
  expect([block.get('txtName').text, block.get('imgTip').visible]).toEqual(['', false]);
});
