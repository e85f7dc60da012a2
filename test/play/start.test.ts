/*
 * Checks how the page starts: that the sign-in screen takes input, how little it loads, and how it
 * fares when files are held back, damaged or lost. Routes and page scripts are set between
 * arrive() and open(), so that they are in force for the requests of the start. Tests of a second
 * try lift the route again before they tap or click. Unlike a check on what leave() gives,
 * afterEach here only closes the visitor, and the first test looks at the errors itself.
 */
import { afterEach, expect, test } from 'vitest';
import { readyPlayers } from '#standin/server/Player';
import { Visitor } from './Visitor';

let visitor: Visitor;
afterEach(() => visitor.leave());

test('the page comes up to the sign-in screen, which takes input', async () => {
  visitor = await Visitor.arrive();
  await visitor.open();
  await visitor.type('cmpTelLogin.txtTel', '13800138000');
  expect(await visitor.read('cmpTelLogin.txtTel')).toBe('13800138000');
  await visitor.tap('cmpTelLogin.btnLogin');
  expect(await visitor.read('cmpTip.txtTip')).toBe('输入验证码');
  await visitor.tap('btnAgeConfirm');
  await visitor.tap('cmpAgeWin.btnClose');
  await visitor.miss('cmpAgeWin');
  expect(visitor.errors).toEqual([]);
});

test('however many features follow, the sign-in screen needs few files', async () => {
  visitor = await Visitor.arrive();
  const { page } = visitor;
  // An init script runs before the scripts of the page, so the observer misses no change of the
  // document.
  await page.addInitScript(() => {
    const look = () => {
      // The sign-in screen counts as standing once there is a canvas and the element with the id
      // status is gone. Until both hold, the next change is awaited.
      if (!document.querySelector('canvas') || document.getElementById('status')) return;
      // Without this the list would be taken again at later changes and would grow by files that
      // load after the screen stands.
      observer.disconnect();
      // The navigation entry is the page itself, so it counts as one of the fewer than 30 files.
      const files = ['navigation', 'resource'].flatMap((type) => performance.getEntriesByType(type));
      Object.assign(globalThis, { files: files.map((file) => file.toJSON()) });
    };
    const observer = new MutationObserver(look);
    observer.observe(document, { childList: true, subtree: true });
  });
  await visitor.open();
  const read = () => (globalThis as { files?: PerformanceResourceTiming[] }).files;
  const files = (await (await page.waitForFunction(read)).jsonValue())!;
  const scripts = files.filter(({ name }) => name.endsWith('.js'));
  expect(files.length).toBeLessThan(30);
  // encodedBodySize counts the bytes before unpacking, so the limit of 307,200 bytes applies to
  // compressed scripts.
  expect(scripts.reduce((bytes, file) => bytes + file.encodedBodySize, 0)).toBeLessThan(300 * 1024);
});

test('the sign-in screen waits for nothing of the game behind it', async () => {
  visitor = await Visitor.arrive();
  // The text of the page names the scripts that it loads by itself. It is fetched beside the
  // browser page, before the route is set.
  const page = await (await visitor.page.request.get(visitor.server.url)).text();
  const held: string[] = [];
  await visitor.page.route('**/js/*.js', (route) => {
    const file = route.request().url().split('/').pop()!;
    // A script that the page doesn't name is neither continued nor aborted. Its request stays
    // open, as on a line that has stalled.
    return page.includes(file) ? route.continue() : void held.push(file);
  });
  await visitor.open();
  await visitor.type('cmpTelLogin.txtTel', '13800138000');
  // Proves that the route has held something back; otherwise the test would also pass if no
  // further script were ever asked for.
  await visitor.until('the game never comes', async () => held.length > 0);
});

test.each([
  ['a script', /game-.*\.js/],
  ['the list of scripts', /manifest\.json/],
  ['the configuration', /global\.json/],
  ['the screen package', /QorvaneSlg\.json/],
  ['a language table', /gameMsg_sc\.json/],
])('%s that is damaged gives a message, and another try brings the game', async (_, file) => {
  visitor = await Visitor.arrive();
  // The text breaks off in the middle, so it is valid neither as JSON nor as a script.
  await visitor.page.route(file, (route) => route.fulfill({ body: '{"initial": [' }));
  await visitor.open();
  await visitor.page.waitForSelector('#failure', { state: 'visible' });
  await visitor.page.unroute(file);
  await visitor.page.click('#retry');
  await visitor.see('panelLogin.cmpTelLogin');
});

test('pictures that are missing do not stop the sign-in screen', async () => {
  visitor = await Visitor.arrive();
  await visitor.page.route(/\.webp$/, (route) => route.abort());
  await visitor.open();
  await visitor.see('panelLogin.cmpTelLogin');
});

test('a way whose script is lost says so, and leads on with the next try', async () => {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account });
  visitor.player.offlineBonus = undefined;
  const { page } = visitor;
  await page.route(/furtherFeatures/, (route) => route.abort());
  await visitor.open();
  await visitor.tap('panelHome.btnShop');
  expect(await visitor.read('cmpTip.txtTip')).toContain('网络连接失败');
  await page.unroute(/furtherFeatures/);
  // The same tap has to ask for the script anew; a failure kept from the first try would leave the
  // shop shut.
  await visitor.tap('panelHome.btnShop');
  await visitor.see('panelShop.btnHome');
});
