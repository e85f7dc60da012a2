import { afterEach, expect, test } from 'vitest';
import { explorationOf } from '#standin/server/game/exploration';
import { type Player, readyPlayers } from '#standin/server/Player';
import { hurry } from './hurry';
import { Visitor } from './Visitor';

const DRAW = 'bag.bagHandler.lottery';
const SELL = 'bag.bagHandler.sellLottery';
/** The page's time may run faster than the server's. */
const QUIET = { heartbeat: 100_000 };

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

const enemy = { type: 'warrior', lv: 9, quality: 1, def: 0 };
const weakling = { ...enemy, itemId: '102010', hp: 1, atk: 1 };
const giant = { ...enemy, itemId: '100001', hp: 9e9, atk: 9e6 };

const purse = ({ player, resources }: Player) => ({ gold: player.gold, souls: resources.lottery });

/** The veteran on his first wave. */
async function explore(options = {}): Promise<Visitor> {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account, ...options });
  visitor.player.offlineBonus = undefined;
  await visitor.open();
  await visitor.tap('panelHome.btnExplore');
  await visitor.see('panelBattle.cmpTask');
  return visitor;
}

test('a new player comes from the first page into his first layer, draws and wears what he has drawn', async () => {
  visitor = await Visitor.arrive(QUIET);
  const { server, page } = visitor;
  await visitor.open();
  await visitor.signIn('13912345678');
  await visitor.tap('panelCartoon.btnStart');
  server.next.opponents = [weakling];
  await visitor.tap('panelGuild.btnDone');
  await visitor.see('panelArena');
  await hurry(page, 10);
  const player = [...server.players.values()].at(-1)!;
  const gear = () => Object.keys(player.formation.fighter[0].equipment ?? {});
  await visitor.followGuide(() => gear().length === 2, 150_000);
  expect([player.onboardingStage, gear().sort()]).toEqual([0, ['armor', 'weapon']]);
}, 180_000);

test('a drawn piece can be sold', async () => {
  const { player } = await explore();
  await visitor.tap('btnLottery');
  await visitor.see('cmpEquipmentReplace.btnSell');
  const before = purse(player);
  expect(before.souls).toBe(readyPlayers.veteran.resources.lottery - 1);
  await visitor.tap('cmpEquipmentReplace.btnSell');
  await visitor.miss('cmpEquipmentReplace');
  expect(player.player.gold).toBeGreaterThan(before.gold);
});

test('after a lost wave the player tries again', async () => {
  await explore(QUIET);
  visitor.server.next.wave = [giant];
  await hurry(visitor.page, 10);
  await visitor.see('cmpBattleFWin.btnAgain');
  await hurry(visitor.page, 1);
  await visitor.tap('cmpBattleFWin.btnAgain');
  await visitor.miss('cmpBattleFWin');
  await visitor.see('panelBattle.cmpTask');
});

test('a link that is cut in the middle of a wave, a draw and a sale costs nothing and doubles nothing', async () => {
  const { server, player } = await explore();
  const cut = async () => {
    const { token } = explorationOf(player);
    server.dropLinks();
    await visitor.until('the exploration is lost', async () => explorationOf(player).token !== token);
    await visitor.see('panelBattle.cmpTask');
  };
  await cut();

  const { souls } = purse(player);
  server.faults.lost = [DRAW];
  await visitor.tap('btnLottery');
  await visitor.until('nothing is drawn', async () => !server.faults.lost.length);
  await cut();
  await visitor.tap('btnLottery');
  await visitor.see('cmpEquipmentReplace.btnSell');
  expect(purse(player).souls).toBeGreaterThanOrEqual(souls - 1);

  server.faults.lost = [SELL];
  await visitor.tap('cmpEquipmentReplace.btnSell');
  await visitor.until('nothing is sold', async () => !server.faults.lost.length);
  await cut();
  await visitor.miss('cmpEquipmentReplace');
  await visitor.tap('btnLottery');
  await visitor.see('cmpEquipmentReplace.btnSell');
}, 120_000);

test('an hour of exploration with automatic drawing goes on and on, and leaves nothing behind', async () => {
  const { page, server } = await explore(QUIET);
  let draws = 0;
  const draw = server.routes[DRAW];
  server.routes[DRAW] = (...request) => {
    draws++;
    return draw(...request);
  };
  await visitor.tap('btnAutoLottery');
  await page.evaluate(drawSeldom);
  await hurry(page, 200);
  const start = await page.evaluate(() => performance.now());
  const tools = await page.context().newCDPSession(page);
  const after = async (minutes: number) => {
    const look = async () => {
      if (await visitor.sees('cmpBattleFWin.btnAgain')) await visitor.tap('cmpBattleFWin.btnAgain');
      return (await page.evaluate(() => performance.now())) - start >= minutes * 60_000;
    };
    await visitor.until('the time stands still', look, 300_000);
    await tools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await tools.send('Runtime.getHeapUsage');
    return { draws, heap: usedSize, ...(await page.evaluate(takeStock)) };
  };
  const early = await after(10);
  const late = await after(60);
  expect(late.draws).toBeGreaterThan(early.draws + 50);
  expect(late.objects).toBeLessThan(early.objects * 1.5);
  expect(late.timers).toBeLessThan(early.timers + 30);
  expect(late.heap).toBeLessThan(early.heap * 1.5);
}, 400_000);

/** Runs in the page. Drawing takes most of the time, and nobody looks. */
function drawSeldom(): void {
  const { renderer } = (
    globalThis as unknown as { __PIXI_DEVTOOLS__: { renderer: { render(...args: unknown[]): void } } }
  ).__PIXI_DEVTOOLS__;
  const render = renderer.render.bind(renderer);
  let frames = 0;
  renderer.render = (...args) => {
    if (++frames % 20 === 0) render(...args);
  };
}

/** Runs in the page. */
function takeStock(): { objects: number; timers: number } {
  interface Node {
    children: Node[];
  }
  const count = ({ children }: Node): number => 1 + children.reduce((sum, child) => sum + count(child), 0);
  const { stage } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { stage: Node } }).__PIXI_DEVTOOLS__;
  return { objects: count(stage), timers: globalThis.hurriedClock!.waiting };
}
