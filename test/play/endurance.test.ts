/*
 * Lets the page explore for an hour of its own time and compares what it holds after ten minutes
 * with what it holds at the end. The clock from hurry runs 200 times faster and few frames are
 * drawn, so the hour takes far less real time. The test drives the page through the visitor, while
 * two functions that run inside the page restart lost battles and count objects, timers and
 * touches. Growth within set bounds passes; a steady leak would exceed them.
 */
import { afterEach, expect, test } from 'vitest';
import { readyPlayers } from '#standin/server/Player';
import { drawSeldom, hurry } from './hurry';
import { Visitor } from './Visitor';

const DRAW = 'bag.bagHandler.lottery';

let visitor: Visitor;
afterEach(async () => expect(await visitor.leave()).toEqual([]));

test('an hour of exploration with automatic drawing goes on and on, and leaves nothing behind', async () => {
  visitor = await Visitor.arrive({ remembers: readyPlayers.veteran.account, heartbeat: 100_000 });
  const { page, server } = visitor;
  visitor.player.offlineBonus = undefined;
  await visitor.open();
  await visitor.tap('panelHome.btnExplore');
  await visitor.see('panelBattle.cmpTask');
  let draws = 0;
  const draw = server.routes[DRAW];
  // Counts the draws on the server and hands request and answer through unchanged.
  server.routes[DRAW] = (...request) => {
    draws++;
    return draw(...request);
  };
  await visitor.tap('btnAutoLottery');
  await drawSeldom(page, 20);
  await hurry(page, 200);
  // Taken after hurry has replaced performance.now, so that start and the later readings come from
  // the same clock.
  const start = await page.evaluate(() => performance.now());
  const tools = await page.context().newCDPSession(page);
  // Minutes count from start, not from the last call: after(60) waits just 50 more once after(10)
  // is done. At 200 times the speed, ten minutes need at least three real seconds.
  const after = async (minutes: number) => {
    const look = async () => {
      // A round that restarts a lost battle doesn't count, even if the time is up, so no stock is
      // taken on the result screen.
      if (await page.evaluate(tryAgain)) return false;
      return (await page.evaluate(() => performance.now())) - start >= minutes * 60_000;
    };
    await visitor.until('the time stands still', look, 200_000);
    // Without this, garbage not yet collected would count as used and blur the comparison.
    await tools.send('HeapProfiler.collectGarbage');
    const { usedSize } = await tools.send('Runtime.getHeapUsage');
    // In the middle of a blow there is far more than on the road: what counts is what is always there.
    const stocks: Stock[] = [];
    while (stocks.length < 10) {
      stocks.push(await visitor.until('the exploration is left', () => page.evaluate(takeStock)));
      await page.waitForTimeout(20);
    }
    // The least of ten looks, for each number on its own; the looks are 20 real milliseconds
    // apart, about four seconds of the page's time.
    const least = (key: keyof Stock) => Math.min(...stocks.map((stock) => stock[key]));
    return { draws, heap: usedSize, objects: least('objects'), timers: least('timers'), touches: least('touches') };
  };
  const early = await after(10);
  const late = await after(60);
  // Guards the other bounds: an exploration that has stopped would not leak either.
  expect(late.draws).toBeGreaterThan(early.draws + 50);
  expect(late.objects).toBeLessThan(early.objects * 1.5);
  expect(late.timers).toBeLessThan(early.timers + 30);
  expect(late.heap).toBeLessThan(early.heap * 1.5);
  expect(late.touches).toBe(0);
}, 300_000);

/** Runs in the page. At this pace a finger would meet what lies below the result by now. */
function tryAgain(): boolean {
  interface Node {
    label: string | null;
    children: Node[];
    onTap?: () => void;
  }
  // Searches depth first and must stay inside, as page.evaluate sends over the function's own text
  // and nothing around it.
  const find = (node: Node, label: string): Node | undefined => {
    if (node.label === label) return node;
    for (const child of node.children) {
      const found = find(child, label);
      if (found) return found;
    }
  };
  const { stage } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { stage: Node } }).__PIXI_DEVTOOLS__;
  const result = find(stage, 'cmpBattleFWin');
  const button = result && find(result, 'btnAgain');
  button?.onTap?.();
  return !!button;
}

type Stock = Record<'objects' | 'timers' | 'touches', number>;

/** Runs in the page. Fights against bosses, which show less, don't count. */
function takeStock(): Stock | null {
  interface Node {
    label: string | null;
    children: Node[];
  }
  // Set by count as it passes the panel, so count must have run before this is read.
  let isExploring = false;
  const count = ({ label, children }: Node): number => {
    isExploring ||= label === 'panelBattle';
    return 1 + children.reduce((sum, child) => sum + count(child), 0);
  };
  type Renderer = { events: { rootBoundary: { mappingState: { trackingData: object } } } };
  const { stage, renderer } = (globalThis as unknown as { __PIXI_DEVTOOLS__: { stage: Node; renderer: Renderer } })
    .__PIXI_DEVTOOLS__;
  const objects = count(stage);
  const touches = Object.keys(renderer.events.rootBoundary.mappingState.trackingData).length;
  // Null makes the caller look again, as until waits for a truthy value.
  return isExploring ? { objects, timers: globalThis.hurriedClock!.waiting, touches } : null;
}
