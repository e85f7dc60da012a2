/*
 * Builds the wanted figures and clips into a cache folder, serves them with a page that lays them
 * out, and saves a screenshot of that page. The request travels in the address's hash, and the
 * page answers by setting a global height, which tells how much to cut out.
 */
import { parseArgs } from 'node:util';
import { startServer } from '#standin/server/startServer';
import { openBrowser } from '#tools/browser';
import { buildPage } from '#tools/build/scripts';
import { buildFigures } from '#tools/figures/buildFigures';
import type { Request } from '#tools/figures/preview/page';

// Puts moments of figures and clips side by side, as the game plays them:
// npx tsx tools/figures/preview.ts [--motion Attack]… [--columns 8] [--row 150] [--scale 0.4] FILE.png spine/char/102001 mc/other/soul …

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    motion: { type: 'string', multiple: true, default: [] },
    columns: { type: 'string', default: '8' },
    row: { type: 'string', default: '150' },
    scale: { type: 'string', default: '0.4' },
  },
});
const [picture, ...paths] = positionals;
/**
 * Drops the leading folder and keeps the rest as type and id: `spine/char/102001` becomes `char`
 * and `102001`.
 */
const under = (folder: string) =>
  paths.filter((path) => path.startsWith(folder)).map((path) => path.split('/').slice(1) as [string, string]);
const request: Request = {
  figures: under('spine/'),
  clips: under('mc/'),
  motions: values.motion,
  columns: Number(values.columns),
  row: Number(values.row),
  scale: Number(values.scale),
};

const root = '.cache/preview';
await buildFigures(`${root}/resource/assets`, paths);
await buildPage('tools/figures/preview', root);
const server = await startServer({ root, phoneCode: '000000' });
const browser = await openBrowser();
const page = await browser.newPage({ viewport: { width: 1280, height: 8000 }, ignoreHTTPSErrors: true });
// Listens before the page is opened, so that errors while it loads are printed too.
page.on('pageerror', (error) => console.error(error));
page.on('console', (message) => message.text().includes('[Warn]') && console.error(message.text()));
await page.goto(`${server.url}#${encodeURIComponent(JSON.stringify(request))}`);
// The page sets its height last, once its rows are laid out.
await page.waitForFunction('globalThis.height');
await page.waitForTimeout(300);
const height = Number(await page.evaluate('globalThis.height')) * 2;
await page.screenshot({ path: picture, clip: { x: 0, y: 0, width: 1280, height } });
// Server and browser are still open here, and this ends the run regardless.
process.exit(0);
