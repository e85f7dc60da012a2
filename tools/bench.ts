import type { Browser, Page } from 'playwright-core';
import { startServer } from '#standin/server/startServer';
import { openBrowser } from '#tools/browser';
import { build } from '#tools/build';
import { buildPage } from '#tools/build/scripts';

const SCREEN = { viewport: { width: 640, height: 1136 }, ignoreHTTPSErrors: true };
const rows: [what: string, value: string, aim: string][] = [];

const root = '.cache/bench';
await build(root);
await buildPage('tools/bench', `${root}/bench`);
const server = await startServer({ root, phoneCode: '000000' });
const browser = await openBrowser();
await measureStart(browser);
await measureWork(browser);
await browser.close();
await server.close();
for (const [what, value, aim] of rows) console.log(`${what.padEnd(44)}${value.padStart(14)}   ${aim}`);
process.exit(0);

/** From the opening of the page to the sign-in screen, in a browser that has nothing stored. */
async function measureStart(browser: Browser): Promise<void> {
  const page = await (await browser.newContext(SCREEN)).newPage();
  const sizes: Promise<{ script: boolean; bytes: number }>[] = [];
  page.on('requestfinished', (request) =>
    sizes.push(
      request.sizes().then(({ responseBodySize }) => ({
        script: request.resourceType() === 'script',
        bytes: responseBodySize,
      })),
    ),
  );
  const opened = Date.now();
  await page.goto(server.url);
  await page.waitForSelector('#status', { state: 'detached' });
  const ms = Date.now() - opened;
  const files = await Promise.all(sizes);
  const sum = (list: typeof files) => list.reduce((total, { bytes }) => total + bytes, 0);
  rows.push(['Sign-in screen stands after', `${ms} ms`, 'aim: 1000 ms']);
  rows.push(['Requests until then', `${files.length}`, 'aim: 30']);
  rows.push(['Bytes until then', kb(sum(files)), '']);
  rows.push(['Script, packed', kb(sum(files.filter(({ script }) => script))), 'aim: 300 KB']);
  await page.context().close();
}

async function measureWork(browser: Browser): Promise<void> {
  const page: Page = await browser.newPage(SCREEN);
  await page.goto(`${server.url}bench/`);
  await page.waitForFunction('globalThis.result', null, { timeout: 120_000 });
  const result = (await page.evaluate('result')) as { sprites: number; list: number; messages: number };
  rows.push(['Script a frame, 2,000 moving sprites', `${result.sprites.toFixed(2)} ms`, 'aim: 4 ms']);
  rows.push(['Script a frame, list of 10,000 rows scrolling', `${result.list.toFixed(2)} ms`, 'aim: 4 ms']);
  rows.push(['Messages encoded and decoded a second', result.messages.toLocaleString('en'), '']);
}

function kb(bytes: number): string {
  return `${Math.round(bytes / 1024)} KB`;
}
