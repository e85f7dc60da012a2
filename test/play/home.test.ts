import { afterEach, expect, test } from 'vitest';
import { newPlayer } from '#standin/server/Player';
import { createFighter } from '#standin/server/routes/rivals';
import { PHONE_CODE, Visitor } from './Visitor';

let visitor: Visitor;
afterEach(() => visitor.leave());

function veteran(account: string) {
  const player = newPlayer(account, '云中客');
  Object.assign(player, { recruit: false, onboardingStage: 0 });
  Object.assign(player.player, { gender: 'male', tutorial: 5, newbie: '' });
  player.formation.fighter = [{ ...createFighter('102901', 12, 'wizard'), leader: 1 }];
  return player;
}

test('by phone', async () => {
  visitor = await Visitor.arrive({ players: [veteran('13800138000')] });
  await visitor.open();
  await visitor.type('cmpTelLogin.txtTel', '13800138000');
  await visitor.type('cmpTelLogin.txtCode', PHONE_CODE);
  await visitor.tap('cmpTelLogin.btnLogin');
  await visitor.see('panelHome.cmpRightEntry.btnSetting');
  await visitor.page.waitForTimeout(1500);
  await visitor.page.screenshot({ path: '/tmp/play1.png' });
  expect(visitor.errors).toEqual([]);
});

test('a minor', async () => {
  visitor = await Visitor.arrive({ players: [veteran('platform-player')] });
  visitor.page.on('console', (m) => console.log(m.text().slice(0, 200)));
  await visitor.open('?shell=taptap&age=8&remain=12');
  await visitor.tap('btnTaptap');
  await visitor.see('panelHome.cmpRightEntry.btnSetting');
  await visitor.see('cmpAlertWin');
  await visitor.page.screenshot({ path: '/tmp/play2.png' });
  await visitor.tap('cmpAlertWin.btnExcute');
  await visitor.miss('cmpAlertWin');
  await visitor.tap('btnSetting');
  await visitor.page.waitForTimeout(8000);
  await visitor.see('cmpAlertWin');
  await visitor.page.waitForTimeout(4000);
  await visitor.page.screenshot({ path: '/tmp/play3.png' });
  await visitor.tap('cmpAlertWin.btnExcute');
  await visitor.page.waitForTimeout(500);
  console.log(await visitor.page.evaluate('shell.commands'));
  expect(visitor.errors).toEqual([]);
});
