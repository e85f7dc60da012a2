/*
 * Plays through the daily chores: tasks, mail, sign-in rewards and a change of name. A fresh
 * visitor stands on the home screen before each test, and the helpers work on that shared visitor.
 * The tests act through taps, compare the diamonds in the header with fixed totals, and so depend
 * on the exact state the player starts with. Windows are closed before the next step, since one
 * left open would lie over the buttons that follow.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Visitor } from './Visitor';

/**
 * In seconds, as passTime counts them: 86,400.
 */
const DAY = 24 * 3600;

let visitor: Visitor;
beforeEach(async () => {
  visitor = await Visitor.atHome();
});
afterEach(async () => expect(await visitor.leave()).toEqual([]));

const diamonds = () => visitor.read('panelHome.cmpDiamond.txtVal');

/** Reads the rewards and closes their window, which hears no tap before it has sprung open. */
async function thank(...rewards: string[]): Promise<void> {
  await visitor.see('cmpBonus.txtName');
  // The names must match in number and order, so a reward too many fails as well as a missing one.
  expect(await visitor.readAll('cmpBonus', 'txtName')).toEqual(rewards);
  await visitor.until('the rewards stay', async () => {
    await visitor.tapBeside();
    // Gives the window time to go before the look; without it the next round would tap while it is
    // still closing.
    await visitor.page.waitForTimeout(600);
    return !(await visitor.sees('cmpBonus'));
  });
}

/** Sells the drawn piece. Before he gives a good one away the player is asked. */
async function sell(): Promise<void> {
  await visitor.see('cmpEquipmentReplace.btnSell');
  await visitor.until('the piece stays', async () => {
    // Looked up anew in each round, because the question appears only after the first tap on the
    // sell button. The loop thus presses sell, then confirm if asked, and ends when the piece's
    // window is gone.
    const isAsked = await visitor.sees('cmpConfirmWin.btnExcute');
    await visitor.tap(isAsked ? 'cmpConfirmWin.btnExcute' : 'cmpEquipmentReplace.btnSell');
    await visitor.page.waitForTimeout(600);
    return !(await visitor.sees('cmpEquipmentReplace'));
  });
}

test('a task is done by playing, and its reward is booked', async () => {
  // A draw costs one of these, so 20 are enough for the three draws below. Set before the task
  // window opens.
  visitor.player.resources.lottery = 20;
  await visitor.tap('cmpLeftEntry.btnTask');
  await visitor.see('cmpTask');
  expect(await visitor.readAll('cmpTask', 'txtName')).toContain('召唤3次装备');
  // The one that is done already: he has signed in.
  await visitor.tap('cmpTaskItem.btnGet');
  await thank('灵石', '水滴');
  await visitor.tapBeside();
  await visitor.miss('cmpTask');
  expect(await diamonds()).toBe('3300');

  await visitor.tap('panelHome.btnExplore');
  for (const _ of [1, 2, 3]) {
    await visitor.tap('panelBattle.btnLottery');
    await sell();
  }
  // A cave may ask its question first.
  await visitor.until('the exploration stays', async () => {
    await visitor.tap('cmpBottomEntry.btnHome');
    await visitor.page.waitForTimeout(600);
    // The mark on the task button tells that the three draws have been counted and a reward waits.
    return visitor.sees('btnTask.imgTip');
  });
  await visitor.tap('cmpLeftEntry.btnTask');
  await visitor.tap('cmpTaskItem.btnGet');
  await thank('灵石', '怪物精魄', '加速券');
  await visitor.tapBeside();
  await visitor.miss('btnTask.imgTip');
  // 50 more than after the first reward, which also shows that nothing was booked twice.
  expect(await diamonds()).toBe('3350');
});

test('one mail is opened, and then all of them', async () => {
  await visitor.see('btnMail.imgTip');
  await visitor.tap('cmpLeftEntry.btnMail');
  await visitor.tap('cmpMailAttrItem.btnFetch');
  await thank('金币', '水滴', '加速券');
  await visitor.tap('cmpMail.btnFetch');
  await visitor.see('cmpMail.btnFetchD');
  // No single mail may still offer its button once the rest has been fetched together.
  expect(await visitor.sees('cmpMailAttrItem.btnFetch')).toBe(false);
  await visitor.tapBeside();
  await visitor.miss('btnMail.imgTip');
  expect(await diamonds()).toBe('3640');
});

test('each day brings its reward', async () => {
  // The first entry is the total of diamonds after the reward, the others are the reward's names.
  // The total stays 3480 on the second day because that day brings gold.
  for (const [total, ...reward] of [
    ['3480', '灵石'],
    ['3480', '金币'],
  ]) {
    await visitor.see('btnSignin.imgTip');
    await visitor.tap('cmpLeftEntry.btnSignin');
    await visitor.tap('cmpSigninItem.txtClick');
    await thank(...reward);
    expect(await visitor.sees('cmpSigninItem.txtClick')).toBe(false);
    await visitor.tapBeside();
    await visitor.miss('cmpSignin');
    await visitor.miss('btnSignin.imgTip');
    expect(await diamonds()).toBe(total);
    visitor.server.passTime(DAY);
    // Going to the shop and back shows the home screen again after the new day has begun; the next
    // round starts by waiting for the mark there.
    await visitor.tap('panelHome.btnShop');
    await visitor.tap('cmpBottomEntry.btnHome');
  }
});

test('the player has another name, which the header shows', async () => {
  await visitor.tap('panelHome.cmpAvatar');
  await visitor.tap('panelLeader.cmpAvatar');
  // The space in the middle is what gets refused; the Chinese characters pass, as the second name
  // shows.
  await visitor.type('cmpChangeName.txtName', '云 海');
  await visitor.tap('cmpChangeName.btnExcute');
  expect(await visitor.read('cmpTip.txtTip')).toBe('不能输入字母和数字以外的字符');
  await visitor.type('cmpChangeName.txtName', '云海行者');
  await visitor.tap('cmpChangeName.btnExcute');
  await visitor.miss('cmpChangeName');
  expect(await visitor.read('panelLeader.cmpAvatar.txtName')).toBe('云海行者');
  await visitor.tap('panelLeader.btnClose');
  expect(await visitor.read('panelHome.cmpAvatar.txtName')).toBe('云海行者');
  expect(visitor.player.player.name).toBe('云海行者');
});
