import { afterEach, expect, test } from 'vitest';
import { createPlayer, readyPlayers } from '#standin/server/Player';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

test('the music plays as loud as the player has set it, also the next time', async () => {
  visitor = await Visitor.atHome();
  const { page } = visitor;
  await visitor.tap('panelHome.btnSetting');
  await visitor.tap('cmpSetting.slidMusic', 0.8);
  const { x } = await visitor.see('slidMusic.grip');
  const volume = await visitor.until('no music', () => page.evaluate(volumeOfMusic));
  expect(volume).toBeCloseTo(0.8, 1);

  await page.reload();
  await visitor.tap('panelHome.btnSetting');
  expect((await visitor.see('slidMusic.grip')).x).toBeCloseTo(x, 0);
  expect(await visitor.until('no music', () => page.evaluate(volumeOfMusic))).toBe(volume);
});

test('a minor reads how long he may play, and is shown out when the time is up, whatever he does', async () => {
  const account = 'platform-player';
  visitor = await Visitor.arrive();
  visitor.server.players.set(account, { ...createPlayer(readyPlayers.veteran, account), offlineBonus: undefined });
  await visitor.open('?shell=taptap&age=8&remain=9');
  await visitor.tap('btnTaptap');
  expect(await visitor.read('cmpAlertWin.txtDesp')).toContain('8至15周岁');
  await visitor.tap('cmpAlertWin.btnExcute');
  await visitor.miss('cmpAlertWin');
  await visitor.tap('panelHome.btnSetting');
  await visitor.see('cmpSetting');
  expect(await visitor.read('cmpAlertWin.txtDesp')).toContain('游戏时间已用完');
  await visitor.tap('cmpAlertWin.btnExcute');
  await visitor.until('the app stays', () => visitor.page.evaluate(() => window.shell.commands.includes('ExitGame')));
});

/** Runs in the page. */
function volumeOfMusic(): number | undefined {
  const { _howls } = (globalThis as unknown as { Howler: { _howls: { playing(): boolean; volume(): number }[] } })
    .Howler;
  return _howls.find((sound) => sound.playing())?.volume();
}
