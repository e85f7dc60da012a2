/*
 * Plays small made-up frame clips through BaseMc against a clock moved by hand, and checks what
 * shows, when it fades and who is called back. A clip file has to be installed before it is
 * played; then time goes on only through `pass`, so every moment in a clip's life can be counted
 * out. One run of the shared clip takes 400 ms, its four frame times at 10 a second, and an
 * ordinary fade takes 300 ms more. Several tests then ask McObject for the same key again, to see
 * whether the finished clip was kept for reuse.
 */
import { Container } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { pictureMemory } from '#engine/pictureMemory';
import { usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { BaseMc } from '#model/BaseMc';
import { McObject } from '#model/McObject';
import { pictureFile } from '#test/pictureFile';

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // The picture must have room for both cut-outs of `res`, which reach as far as 40 in x and in y.
  usePlatform({ loadImage: async () => pictureFile(100, 100) });
  // Finished clips stay with McObject for the next user, so a test has to begin without those of
  // the one before.
  McObject.clearCache();
});
afterEach(() => {
  // Clips that are played without a parent land on the shared stage and would otherwise still be
  // there in the next test.
  stage.removeChildren();
  restore();
});

/** Three pictures at 10 frames a second; the second stays for two. */
const clip = {
  frameRate: 10,
  frames: [
    { res: 'a', x: -20, y: -30 },
    { res: 'b', x: 0, y: 5, duration: 2 },
    { res: 'a', x: 1, y: 2 },
  ],
};
/**
 * A frame's bounds are its own offset plus the size given here: `b` at y 5 with height 40 ends at
 * 45, the lowest edge of the clip and so its `bottom`.
 */
const res = { a: { x: 0, y: 0, w: 10, h: 20 }, b: { x: 10, y: 0, w: 30, h: 40 } };

function install(path: string, mc: object): void {
  machine.files.set(`resource/assets/mc/${path}.json`, JSON.stringify({ file: 'other.png', res, mc }));
}

/**
 * The clock moves first, so that the single tick after it sees the whole span as passed.
 */
function pass(ms: number): void {
  machine.advance(ms);
  ticker.step();
}

test('a clip plays its times, fades out, calls back and is used again', async () => {
  install('other/heal/heal', { other: { frames: [] }, heal: clip });
  const parent = new Container();
  const done: unknown[] = [];
  const first = await BaseMc.playByTimes(
    'other',
    'heal',
    7,
    8,
    2,
    3,
    2,
    parent,
    (...args) => done.push(args),
    null,
    'a',
  );
  const mc = first!.mc;
  expect(mc).toMatchObject({ parent, label: 'heal', x: 7, y: 8, alpha: 1, bottom: 45 });
  expect(mc.visualBounds).toMatchObject({ minX: -20, minY: -30, maxX: -10, maxY: -10 });
  // At 250 ms the second picture shows, since it lasts from 100 to 300 ms.
  pass(250);
  expect(mc.visualBounds).toMatchObject({ minX: 0, minY: 5, maxX: 30, maxY: 45 });
  // This step reaches 800 ms, the end of two runs, where the fade begins. The next one is 200 of
  // 300 ms into it, and the cubic easing leaves 1 - (2/3)³, about 0.70.
  pass(550);
  pass(200);
  expect([mc.parent, done]).toEqual([parent, []]);
  expect(mc.alpha).toBeCloseTo(1 - (2 / 3) ** 3);
  pass(100);
  expect([mc.parent, done]).toEqual([null, [['a']]]);

  const second = await BaseMc.playByTimes('other', 'heal', 0, 0, 1, 1, 1, parent, () => done.push('second'));
  expect(second!.mc).toBe(mc);
  // The first user's late call doesn't take the clip from the second one.
  first!.reclaim(10, () => done.push('late'));
  pass(100);
  expect([mc.parent, mc.alpha]).toEqual([parent, 1]);
  // Together with the 100 ms above this completes the one run of 400 ms; the step after it covers
  // the fade.
  pass(300);
  pass(300);
  expect(done).toEqual([['a'], 'late', 'second']);
});

test('a clip repeats for its time; a second one of its name is left out unless it is asked for', async () => {
  install('default/warriorYellow', { NewProject: clip });
  const parent = new Container();
  const done = vi.fn();
  const play = [`default`, 'warriorYellow', 0, 0, undefined, undefined, 30, 1000, parent, done] as const;
  // The calls wait for each other, so the first clip is already in the parent when the second call
  // looks for its label.
  const [shown, skipped, added] = [
    await BaseMc.playByDuration(...play),
    await BaseMc.playByDuration(...play),
    await BaseMc.playByDurationD(...play),
  ];
  expect(parent.children).toEqual([shown!.mc, added!.mc]);
  expect([shown!.mc.angle, skipped!.mc.parent]).toEqual([expect.closeTo(30), null]);
  pass(1000);
  expect(parent.children).toHaveLength(2);
  pass(300);
  expect(parent.children).toHaveLength(0);
  // Two calls for three plays: the one that was left out never calls back.
  expect(done).toHaveBeenCalledTimes(2);
});

test('a clip that is reclaimed twice fades the shorter way, is back once and calls both', async () => {
  install('other/soul/soul', { soul: clip });
  const done: string[] = [];
  const lent = await BaseMc.playByTimesD('other', 'soul', 0, 0, 1, 1, 1, null, () => done.push('played'));
  expect(lent!.mc.parent).toBe(stage);
  pass(400);
  // The run has ended and its 300 ms fade has begun; the second reclaim cuts what is left to 10
  // ms.
  lent!.reclaim(10, () => done.push('moved'));
  pass(10);
  expect(done).toEqual(['played', 'moved']);
  pass(1000);
  // If the clip had gone back twice, both users would get the same one.
  const users = [await McObject.init('other', 'soul'), await McObject.init('other', 'soul')];
  expect(users[0]!.mc).toBe(lent!.mc);
  expect(users[1]!.mc).not.toBe(lent!.mc);
});

test('a clip that was thrown away with its window still ends its time, and is not used again', async () => {
  install('other/poison/poison', { poison: clip });
  const parent = new Container();
  const done = vi.fn();
  const lent = await BaseMc.playByDuration('other', 'poison', 0, 0, 1, 1, 0, 500, parent, done);
  // Destroys the clip along with its parent while half a second of play is still to come.
  parent.destroy({ children: true });
  pass(500);
  pass(300);
  expect(done).toHaveBeenCalledOnce();
  expect((await McObject.init('other', 'poison'))!.mc).not.toBe(lent!.mc);
});

test('without its files or frames a clip counts as played', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  install('thunder/thunder2/thunder2', {});
  const done = vi.fn();
  expect(await BaseMc.playByTimes('thunder', 'thunder1', 0, 0, 1, 1, 1, null, done)).toBeNull();
  expect(await BaseMc.playByDuration('thunder', 'thunder2', 0, 0, 1, 1, 0, 500, null, done)).toBeNull();
  // The callback is put off by a timer of 0 ms, so it needs a tick even though the promises have
  // already resolved.
  pass(0);
  expect(done).toHaveBeenCalledTimes(2);
  expect(warn.mock.lastCall?.[0]).toContain('MovieClip data is empty: thunder2');
  warn.mockRestore();
});

test('the game goes on while the picture of a clip comes back to the graphics chip', async () => {
  install('other/cure/cure', { cure: clip });
  const play = () => BaseMc.playByTimes('other', 'cure', 0, 0, 1, 1, 1, stage);
  const { mc } = (await play())!;
  const { page } = mc.data;
  // Makes the page look as if it were on the graphics chip, so that it has something to let go of.
  page._gpuData[1] = {} as never;
  page.letGo(true);
  page._gpuData = {};
  McObject.removeAll(stage);
  expect(page.isAsleep).toBe(true);
  expect((await play())!.mc).toBe(mc);
  // The clip stays hidden while its picture loads, yet the stage doesn't count as incomplete, so
  // nothing has to wait for it.
  expect([mc.visible, pictureMemory.isIncomplete(stage, machine.time)]).toEqual([false, false]);
  await vi.waitFor(() => expect(mc.visible).toBe(true));
  expect(page.isAsleep).toBe(false);
});
