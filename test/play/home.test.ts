/*
 * Checks the settings and rules around the home screen: the volume of the music, its place after a
 * pause, and the time limit for minors. The music is read from the sound library's own list inside
 * the page, since nothing on screen tells what is playing. Functions handed to evaluate run in the
 * page and can use only what they define themselves or find there.
 */
import { afterEach, expect, test } from 'vitest';
import { createPlayer, readyPlayers } from '#standin/server/Player';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

test('the music plays as loud as the player has set it, also the next time', async () => {
  visitor = await Visitor.atHome();
  const { page } = visitor;
  await visitor.tap('panelHome.btnSetting');
  // The number is the place along the slider, four fifths from its start.
  await visitor.tap('cmpSetting.slidMusic', 0.8);
  const { x } = await visitor.see('slidMusic.grip');
  // Until nothing plays the volume is undefined and the look is repeated; a volume of 0 would
  // count as no music too.
  const volume = await visitor.until('no music', () => page.evaluate(volumeOfMusic));
  expect(volume).toBeCloseTo(0.8, 1);

  await page.reload();
  await visitor.tap('panelHome.btnSetting');
  // Within half a pixel of where the grip was before the reload.
  expect((await visitor.see('slidMusic.grip')).x).toBeCloseTo(x, 0);
  expect(await visitor.until('no music', () => page.evaluate(volumeOfMusic))).toBe(volume);
});

test('music of an audio element goes on after a pause where it was, though the server sends files only whole', async () => {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account });
  visitor.player.offlineBonus = undefined;
  const { page } = visitor;
  await page.addInitScript(runOnVivo);
  await visitor.open();
  await visitor.tap('panelHome.btnSetting');
  // While nothing plays the place is undefined, and a comparison with undefined is false, so the
  // wait simply goes on.
  const isBeyond = async (seconds: number) => (await page.evaluate(placeOfMusic))! > seconds;
  await visitor.until('no music', () => isBeyond(5));
  for (const isHidden of [true, false]) await page.evaluate(hide, isHidden);
  // The limit of four seconds is what makes this a test: music that began anew could have reached
  // second 4 at most, never second 5.
  await visitor.until('the music begins anew', () => isBeyond(5), 4000);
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
  // Read while the settings are open: the notice has to come over whatever window the player is
  // in.
  expect(await visitor.read('cmpAlertWin.txtDesp')).toContain('游戏时间已用完');
  await visitor.tap('cmpAlertWin.btnExcute');
  await visitor.until('the app stays', () => visitor.page.evaluate(() => window.shell.commands.includes('ExitGame')));
});

interface Howl {
  playing(): boolean;
  volume(): number;
  seek(): number;
}

/** Runs in the page. */
function volumeOfMusic(): number | undefined {
  // Howler keeps its sounds in this internal list, which has no public counterpart.
  const { _howls } = (globalThis as unknown as { Howler: { _howls: Howl[] } }).Howler;
  return _howls.find((sound) => sound.playing())?.volume();
}

/** Runs in the page. */
function placeOfMusic(): number | undefined {
  const { _howls } = (globalThis as unknown as { Howler: { _howls: Howl[] } }).Howler;
  return _howls.find((sound) => sound.playing())?.seek();
}

/** Runs in the page before its own scripts: there the game plays sounds through audio elements. */
function runOnVivo(): void {
  // The browser offers the user agent through a getter alone, so a plain assignment would change
  // nothing.
  Object.defineProperty(navigator, 'userAgent', { value: 'Android' });
  Object.assign(window, { NativeBridge: { postMessage: () => {}, getDeviceManufacturer: () => 'vivo' } });
}

/** Runs in the page, which the player leaves or comes back to. */
function hide(isHidden: boolean): void {
  // Covers the browser's own value with one on the document. It must stay configurable, because
  // the function runs twice and the second definition would throw otherwise.
  Object.defineProperty(document, 'hidden', { value: isHidden, configurable: true });
  // Sent after the value has changed, as listeners read document.hidden when they hear it.
  document.dispatchEvent(new Event('visibilitychange'));
}
