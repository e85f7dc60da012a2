/*
 * Builds the game, serves it to a browser and prints measured times, sizes and counts beside their
 * aims. visit() gives each measurement a browser context of its own, and repeat() takes medians
 * over several such visits. Inside, most measurements open the bench page with openMeasures() and
 * call functions of its global measures by name through measure(). The visits share one server and
 * one player, and measureWork fills up that player's belongings for good, so it comes after the
 * other visits. The last figure needs no browser and is taken in this process.
 */
import { statSync } from 'node:fs';
import { readdir } from 'node:fs/promises';
import { setTimeout as sleep } from 'node:timers/promises';
import type { BrowserContext, Page } from 'playwright-core';
import { putIntoBag } from '#standin/server/game/bag';
import { createCharacter } from '#standin/server/game/fighters';
import { createTreasure } from '#standin/server/game/treasures';
import { readyPlayers } from '#standin/server/Player';
import { startServer } from '#standin/server/startServer';
import type { Measures } from '#tools/bench/page';
import { type Frame, watchFrames } from '#tools/bench/watchFrames';
import { openBrowser } from '#tools/browser';
import { build } from '#tools/build';
import { buildPage } from '#tools/build/scripts';
import { skills } from '#tools/tables/skills';

const SCREEN = { viewport: { width: 640, height: 1136 }, ignoreHTTPSErrors: true };
const PHONE_CODE = '000000';
/** Other programs may disturb a single visit. */
const VISITS = 7;
const TYPING_MS = 1500;
const OUTAGE_MS = 1000;
const LOOK_MS = 3000;
/** The screen has then shown the frame before twice. */
const LATE_MS = 25;
const LOOK = ['cmpSkill1', 'cmpPartner1', 'cmpWeapon', 'cmpAmulet', 'cmpHorse'];
/** The last of each four closes the window by a tap beside it. */
const DEEDS = LOOK.flatMap((name) => ['btnLottery', 'btnSell', name, 'beside']);
/**
 * The first two are totals up to which the player's lists are filled, whatever they hold already;
 * the third is an amount that is added to the bag.
 */
const PARTNERS = 300;
const SKILLS = 300;
const THINGS = 500;

const root = '.cache/bench';
await build(root);
// Goes into a folder below the root that the server gives out, where openMeasures() finds it as
// bench/. It follows the build of the game, which writes to that same root.
await buildPage('tools/bench', `${root}/bench`);
const server = await startServer({ root, phoneCode: PHONE_CODE });
const { account } = readyPlayers.veteran;
// A window of rewards would lie over the map.
server.players.get(account)!.offlineBonus = undefined;
const browser = await openBrowser();

const sizes = (await readdir(`${root}/resource`, { recursive: true })).map(
  (name) => statSync(`${root}/resource/${name}`).size,
);
// The sum has no start value, so an empty resource folder would end the run with a TypeError here.
print('Files to install', sizes.reduce((sum, size) => sum + size) / 2 ** 20, 'MB', '50 MB');
const starts = await repeat(measureStart);
print('Sign-in screen stands after', starts.ms, 'ms', '1000 ms');
print('  requests', starts.requests, '', '30');
print('  bytes', starts.bytes / 1024, 'KB');
print('  script, packed', starts.script / 1024, 'KB', '300 KB');
const visits = await repeat(measureVisit);
print('  draw calls', visits.entranceDraws, '', '40');
print('  textures', visits.entranceTextures, 'MB', '100 MB');
print('From the tap on 登录 to the home map', visits.signIn, 'ms', '500 ms');
print('  draw calls', visits.homeDraws, '', '40');
print('  textures', visits.homeTextures, 'MB', '100 MB');
print('From the page to the home map, signed in before', visits.returning, 'ms', '1500 ms');
print('From another scene to the home map', visits.returnHome, 'ms', '200 ms');
print('From the return of the network into the game', visits.reconnect, 'ms', '1000 ms');
// Each speed gets a single visit, not a median. The aims stand in the order shop, exploration,
// partners.
for (const [speed, rate, aims] of [
  ['', 1, ['400 ms', '400 ms', '1500 ms']],
  [', six times slower', 6, ['1500 ms', '1500 ms', '5000 ms']],
] as const) {
  const whole = await visit((context) => measureWholeScreens(context, rate));
  print(`From the map to the whole shop${speed}`, whole.shop, 'ms', aims[0]);
  print('  to the whole exploration', whole.exploration, 'ms', aims[1]);
  print('  from the page to the partners, who showed before', whole.partners, 'ms', aims[2]);
}
const tour = await visit(measureTour);
print('After a tour of six screens, pictures on the chip', tour.onChip, 'MB', '150 MB');
print('  decoded beside it', tour.beside, 'MB', '100 MB');
const frames = await visit(measureExploration);
/**
 * A frame counts only above the limit, and the two lines overlap: one with 20 ms of work is in
 * both, one with exactly 8 ms in neither.
 */
const countAbove = (limit: number) => frames.filter(({ work }) => work > limit).length;
// At 60 frames a second a frame comes every 16.7 ms and one left out makes 33.3 ms, so 25 ms lies
// between the two.
print('Frames that come late in a minute of exploration', frames.filter(({ wait }) => wait > LATE_MS).length, '', '0');
print('  with over 16 ms of work', countAbove(16), '', '0');
print('  with over 8 ms of work', countAbove(8), '', '10');
const work = await visit(measureWork);
print('From the tap to the partners', work.partners.opening, 'ms', '200 ms');
print('  draw calls', work.partners.drawCalls, '', '40');
print('From the tap to the leader', work.leader.opening, 'ms', '200 ms');
print('  draw calls', work.leader.drawCalls, '', '40');
print('From the tap to the skills', work.skills.opening, 'ms', '100 ms');
print('From the tap to the bag', work.bag.opening, 'ms', '100 ms');
print('Script a frame, scrolling the home map', work.map, 'ms', '4 ms');
print('  2,000 chat messages', work.chat.scrolling, 'ms', '2 ms');
print('  the longest frame while 200 messages come in a second', work.chat.burst, 'ms', '16 ms');
print('  300 partners', work.partners.scrolling, 'ms', '2 ms');
print('  300 skills', work.skills.scrolling, 'ms', '2 ms');
print('  500 things in the bag', work.bag.scrolling, 'ms', '2 ms');
print('  the leader in practice', work.leader.rest, 'ms', '0.5 ms');
print('  a tribulation', work.storm.usual, 'ms', '3 ms');
print('  2,000 moving sprites', work.sprites, 'ms', '4 ms');
print('  a list of 10,000 rows scrolling', work.list, 'ms', '4 ms');
print('  a leader with three partners against 15 monsters', work.battle.usual, 'ms', '3 ms');
print('  the longest frame while others come in', work.battle.longest, 'ms', '50 ms');
print('Messages encoded and decoded a second', work.messages);
print('Power of a team in full gear a second', work.power, '', '50,000');
// Loaded dynamically, so that it runs only now and before the module of the battles. A static
// import would run ahead of everything above.
await import('#test/noDisplay');
// Of the pictures that nobody needs there.
console.warn = () => {};
const { unseenBattles } = await import('#tools/bench/unseenBattles');
print('Battles of a minute that nobody sees, a second', await unseenBattles(), '', '100');

await browser.close();
await server.close();
// Ends the process even if something still keeps it alive, such as a timer or an open handle.
process.exit(0);

/** In a browser that has nothing stored. A page that stays open would slow the next one down. */
async function visit<Result>(measure: (context: BrowserContext) => Promise<Result>): Promise<Result> {
  const context = await browser.newContext(SCREEN);
  const result = await measure(context);
  await context.close();
  return result;
}

/** The median of each value over several visits. */
async function repeat<Values extends Record<string, number>>(
  measure: (context: BrowserContext) => Promise<Values>,
): Promise<Values> {
  // The visits run one after another, so that they don't take the processor from each other.
  const visits: Values[] = [];
  while (visits.length < VISITS) visits.push(await visit(measure));
  // With 7 visits the index is 3, the fourth smallest value. Each name is sorted by itself, so the
  // medians may come from different visits. The comparison is needed because sort() orders numbers
  // as text otherwise. VISITS should stay odd, or there is no middle value.
  const median = (name: string) => visits.map((one) => one[name]).sort((a, b) => a - b)[VISITS >> 1];
  return Object.fromEntries(Object.keys(visits[0]).map((name) => [name, median(name)])) as Values;
}

/** From the opening of the page to the sign-in screen. */
async function measureStart(context: BrowserContext) {
  const page = await context.newPage();
  // Waiting for the full load would put off the polling below until the pictures are there, and
  // the time would come out too long.
  await page.goto(server.url, { waitUntil: 'domcontentloaded' });
  const start = await page.waitForFunction(() => {
    // null keeps the polling going. performance.now() counts from the start of the navigation, so
    // it already is the time since the page was opened.
    if (document.getElementById('status')) return null;
    const files = ['navigation', 'resource'].flatMap((type) => performance.getEntriesByType(type));
    return { ms: performance.now(), files: files.map((file) => file.toJSON() as PerformanceResourceTiming) };
  });
  const { ms, files } = (await start.jsonValue())!;
  const sum = (list: PerformanceResourceTiming[]) => list.reduce((bytes, file) => bytes + file.encodedBodySize, 0);
  return {
    ms,
    requests: files.length,
    bytes: sum(files),
    script: sum(files.filter(({ name }) => name.endsWith('.js'))),
  };
}

/** A player signs in, comes back from another scene and loses the network for a while. */
async function measureVisit(context: BrowserContext) {
  const page = await openMeasures(context);
  const entrance = await measure(page, 'graphics');
  // A pause like that of a player who types his number; what the page loads meanwhile doesn't
  // count for the sign-in.
  await sleep(TYPING_MS);
  const signIn = await measure(page, 'signIn', account, PHONE_CODE);
  const home = await measure(page, 'graphics');
  const returnHome = await measure(page, 'returnHome');
  // Started before the network goes and awaited only after it is back. Awaited here, it would hold
  // up the very steps that bring the outage about.
  const reconnection = measure(page, 'reconnect');
  // Offline comes before the links are dropped; the other way round the page could link again at
  // once and there would be no outage.
  await context.setOffline(true);
  server.dropLinks();
  await sleep(OUTAGE_MS);
  await context.setOffline(false);
  const reconnected = await reconnection;
  await page.close();
  // The first page is closed by now, but the context still holds what the sign-in has stored.
  // measureReturn() relies on that for a player who is remembered.
  return {
    returning: await measureReturn(context),
    entranceDraws: entrance.drawCalls,
    entranceTextures: entrance.megabytes,
    signIn,
    homeDraws: home.drawCalls,
    homeTextures: home.megabytes,
    returnHome,
    reconnect: reconnected,
  };
}

/** A player whom the page remembers gets to the home map by himself. */
async function measureReturn(context: BrowserContext): Promise<number> {
  const page = await context.newPage();
  await page.goto(server.url, { waitUntil: 'domcontentloaded' });
  // Until the map exists the expression gives null or undefined and is tried again. After that it
  // gives the milliseconds since the page was opened, which are never 0 here.
  const map = await page.waitForFunction(
    "globalThis.__PIXI_DEVTOOLS__?.stage.getChildByLabel('panelHome', true) && performance.now()",
  );
  return (await map.jsonValue()) as number;
}

/** Until screens show with all that belongs to them, on a processor so many times slower. */
async function measureWholeScreens(context: BrowserContext, rate: number) {
  // The slowdown holds for one page only, so each new page needs it again.
  const slowDown = async (page: Page) =>
    (await context.newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate });
  const page = await openMeasures(context);
  await slowDown(page);
  await measure(page, 'signIn', account, PHONE_CODE);
  // A slower processor gets as much more time to finish what goes on behind the map: 3 s at rate
  // 1, 18 s at rate 6.
  await sleep(rate * LOOK_MS);
  const shop = await measure(page, 'enter', 'panelShop');
  // Back to the map, so that the way to the exploration starts from the same place as the way to
  // the shop.
  await measure(page, 'enter', 'panelHome');
  const exploration = await measure(page, 'enter', 'panelBattle');
  // The partners are the last screen before the page closes; the next page in this context is then
  // measured coming back to them.
  await measure(page, 'enter', 'panelPartner');
  await page.close();
  // The steps of openMeasures() are repeated here because the slowdown has to be in force before
  // the page starts to load.
  const next = await context.newPage();
  await slowDown(next);
  await next.goto(`${server.url}bench/`);
  await next.waitForFunction('globalThis.measures');
  return { shop, exploration, partners: await measure(next, 'comeBack', 'panelPartner') };
}

/** A player looks at one screen after another. */
async function measureTour(context: BrowserContext) {
  const page = await openMeasures(context);
  await measure(page, 'signIn', account, PHONE_CODE);
  return measure(page, 'tour');
}

/** A player explores for a minute, and meanwhile draws, sells and looks at what he has. */
async function measureExploration(context: BrowserContext): Promise<Frame[]> {
  const page = await openMeasures(context);
  await measure(page, 'signIn', account, PHONE_CODE);
  await measure(page, 'explore');
  return watchFrames(page, async () => {
    // DEEDS has 5 × 4 = 20 entries, and with 3 s after each they fill the minute that the printed
    // line speaks of.
    for (const name of DEEDS) {
      // A good piece would bring a question.
      server.next.draw = { quality: 1 };
      // The place is asked for anew before each click, since the deed before may have opened or
      // closed a window.
      const { x, y } = await measure(page, 'placeOf', name);
      // A real click of the browser, so that the handling of the input is part of the watched
      // frames.
      await page.mouse.click(x, y);
      await sleep(LOOK_MS);
    }
  });
}

async function measureWork(context: BrowserContext) {
  // This is the server's own object, so it has to be filled before the page signs in and receives
  // it, and it stays filled afterwards.
  const player = server.players.get(account)!;
  const { reserve, spare } = player;
  // Of these every piece lies apart.
  putIntoBag(player, '703018', THINGS);
  // The ids run from 102001 to 102065 and then begin again: a length of 64 gives 102065, a length
  // of 65 gives 102001.
  while (reserve.length < PARTNERS) reserve.push(createCharacter(String(102001 + (reserve.length % 65)), 9, 3));
  const skillIds = Object.keys(skills());
  while (spare.skill.length < SKILLS) {
    const index = spare.skill.length;
    // The ids repeat when the table is used up. The last argument goes from 1 to 10 in turn: index
    // 9 gives 10, index 10 gives 1.
    spare.skill.push(createTreasure('skill', skillIds[index % skillIds.length], 1 + (index % 10)));
  }
  const page = await openMeasures(context);
  await measure(page, 'signIn', account, PHONE_CODE);
  const map = await measure(page, 'scrollMap');
  // Both stand in one array but are awaited in turn, so neither slows the other.
  const [messages, power] = [await measure(page, 'messages'), await measure(page, 'power')];
  const chat = await measure(page, 'chat');
  const learned = await measure(page, 'skills');
  // Takes the screen just measured away, so that its work doesn't go into the figures of the next
  // one.
  await measure(page, 'clearStage');
  const bag = await measure(page, 'bag');
  await measure(page, 'clearStage');
  const partners = await measure(page, 'partners');
  await measure(page, 'clearStage');
  const leader = await measure(page, 'leader');
  // There is no clearing before this one: it starts on the stage as the measurement of the leader
  // has left it.
  const storm = await measure(page, 'storm');
  await measure(page, 'clearStage');
  // The awaits in this object run in the order in which they are written, so the last three
  // measurements don't overlap either.
  return {
    map,
    chat,
    partners,
    leader,
    storm,
    skills: learned,
    bag,
    messages,
    power,
    sprites: await measure(page, 'movingSprites'),
    list: await measure(page, 'scrollingList'),
    battle: await measure(page, 'battle'),
  };
}

async function openMeasures(context: BrowserContext): Promise<Page> {
  const page = await context.newPage();
  await page.goto(`${server.url}bench/`);
  await page.waitForFunction('globalThis.measures');
  return page;
}

/**
 * The call travels as text: 'enter' with 'panelShop' becomes measures.enter(...["panelShop"]).
 * Arguments must therefore survive JSON, and results must be such as Playwright can carry back. A
 * promise from the page is awaited there.
 */
function measure<Name extends keyof Measures>(
  page: Page,
  name: Name,
  ...args: Parameters<Measures[Name]>
): Promise<Awaited<ReturnType<Measures[Name]>>> {
  return page.evaluate(`measures.${name}(...${JSON.stringify(args)})`) as never;
}

/**
 * Only prints; a missed aim doesn't fail the run. Times below 10 ms keep two decimals, other
 * values are rounded: 3.5 ms gives 3.50 ms, 1234.4 ms gives 1,234 ms, and 9.6 draw calls give 10.
 */
function print(what: string, value: number, unit = '', aim = ''): void {
  const shown = value < 10 && unit === 'ms' ? value.toFixed(2) : Math.round(value).toLocaleString('en');
  console.log(`${what.padEnd(50)}${`${shown} ${unit}`.trim().padStart(12)}   ${aim && `aim: ${aim}`}`.trimEnd());
}
