/*
 * Runs the picture memory without a renderer: a frame here is a call of take, which ends the frame
 * before, followed by the question whether the new one must be held back. Pictures count as drawn
 * when they get an entry in _gpuData and a time of last use. The first tests pass their own times
 * to each frame, while those on what opens move the machine's clock and use the real stage. The
 * memory's queue and sets belong to the module and outlast a test, so tests clean up what they
 * leave in them.
 */
import { Container, Sprite, Texture } from 'pixi.js';
import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { PictureSource } from '#engine/PictureSource';
import { pictureMemory } from '#engine/pictureMemory';
import { usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { pictureFile } from '#test/pictureFile';

/** Sixteen megabytes on the graphics chip: eight of them fill its room. */
const SIDE = 2048;
/**
 * The key under which a picture gets its entry in _gpuData; emptying that object plays a chip that
 * has lost the picture.
 */
const CHIP = 1;

let machine: ManualPlatform;
let restore: () => void;
let readings: string[];
let isDamaged = false;
let side = SIDE;
let now = 0;

beforeEach(() => {
  readings = [];
  side = SIDE;
  [machine, restore] = ManualPlatform.install();
  usePlatform({
    loadImage: async (url) =>
      pictureFile(side, side, () => {
        readings.push(url);
        if (isDamaged) throw new Error('no memory');
      }),
  });
});
afterEach(() => {
  isDamaged = false;
  pictureMemory.rest();
  restore();
});

const load = async (...names: string[]) => Promise.all(names.map((name) => PictureSource.load(name)));

/** A frame at that time, with these pictures on the screen. Tells whether it was drawn. */
async function frame(time: number, ...shown: PictureSource[]): Promise<boolean> {
  return frameOf(undefined, time, ...shown);
}

/** One that has taken so long already. */
async function frameOf(frameMs: number | undefined, time: number, ...shown: PictureSource[]): Promise<boolean> {
  // Serves both as the upload and as the drawing. It returns true, so a picture is never left in
  // parts here.
  const onChip = (picture: PictureSource) => {
    picture._gpuData[CHIP] ??= {} as never;
    picture._gcLastUsed = now;
    return true;
  };
  now = time;
  pictureMemory.take(onChip, time, frameMs);
  const stage = new Container({ children: shown.map((source) => new Sprite(new Texture({ source }))) });
  const isDrawn = !pictureMemory.isIncomplete(stage, time);
  // A held frame draws nothing, so its pictures don't count as used at that time.
  if (isDrawn) shown.forEach(onChip);
  // Lets a reading that a wake has begun get on before the next frame looks.
  await Promise.resolve();
  await Promise.resolve();
  return isDrawn;
}

test('pictures that nothing shows make room for others, and are read again before they show', async () => {
  const pictures = await load('a', 'b', 'c', 'd', 'e', 'f', 'g', 'h');
  const [first, ...others] = pictures;
  for (let i = 0; i < pictures.length; i++) await frame(i, ...pictures);
  expect(pictures.map((picture) => picture.resource)).toEqual(Array(8).fill(null));
  // The first was last drawn at 7, so it is now far more than the allowed 1000 ms behind the
  // others.
  await frame(5000, ...others);
  const [ninth] = await load('i');
  // Nine pictures take 144 megabytes, and the room is 124.
  await frame(6000, ninth, ...others);
  expect([first, ...others, ninth].filter((picture) => picture.isAsleep)).toEqual([first]);

  readings = [];
  expect(await frame(6001, first)).toBe(false);
  expect(await frame(6002, first)).toBe(true);
  expect(readings).toEqual(['a']);
  expect(first.isAsleep).toBe(false);
});

test('what the chip has lost comes back; what can not be read holds the screen for a moment only', async () => {
  const [picture] = await load('a');
  await frame(10_000, picture);
  picture._gpuData = {};
  isDamaged = true;
  expect(await frame(10_010, picture)).toBe(false);
  expect(await frame(10_020, picture)).toBe(false);
  // The wait began at 10 010; after 390 ms the patience of 300 is used up, and the frame is drawn
  // without the picture.
  expect(await frame(10_400, picture)).toBe(true);
  // One reading is from the load and one from the failed attempt: further frames did not try again
  // at once.
  expect(readings).toHaveLength(2);
  isDamaged = false;
  machine.advance(3000);
  await frame(13_400, picture);
  await frame(13_410, picture);
  expect([readings.length, picture.isAsleep]).toEqual([3, false]);
});

test('who taps goes on at once, though a picture is still missing', async () => {
  const [picture] = await load('a');
  await frame(10_000, picture);
  picture._gpuData = {};
  isDamaged = true;
  expect(await frame(10_010, picture)).toBe(false);
  const sprite = new Sprite(new Texture({ source: picture }));
  // Sets the start of the wait to minus infinity, so the next frame finds its patience used up,
  // only 10 ms after the first.
  pictureMemory.hurry(new Container({ children: [sprite] }), 10_015);
  expect(await frame(10_020, picture)).toBe(true);
});

test('a picture at hand takes no room before it shows, and is read for the first frame that shows it', async () => {
  const picture = await PictureSource.prepare('a');
  await frame(20_000);
  expect([picture.isOnChip, picture.resource, picture.pixelWidth]).toEqual([false, null, SIDE]);
  expect(await frame(20_010, picture)).toBe(false);
  expect(await frame(20_020, picture)).toBe(true);
  expect([picture.isOnChip, picture.isAsleep]).toEqual([true, false]);
});

test.each(['another picture', 'a new object', 'an object that was hidden'])(
  'on a screen that stands, %s has the missing picture read again',
  async (news) => {
    const [picture] = await load('a');
    // Until its resource is let go, a picture that loses its place on the chip would not have to
    // be read again.
    while (picture.resource) await frame(20_000, picture);
    picture._gpuData = {};
    readings = [];
    const texture = new Texture({ source: picture });
    const shown = new Sprite(Texture.EMPTY);
    const hidden = new Sprite({ texture, visible: false });
    const list = new Container({ isRenderGroup: true, children: [shown, hidden] });
    const stage = new Container({ isRenderGroup: true, children: [list] });
    const isDrawn = () => !pictureMemory.isIncomplete(stage, 20_010);
    // This look goes through the whole stage, since a picture was lost, but passes over the hidden
    // sprite. It also counts the loss, so later looks follow only what has changed.
    expect(isDrawn()).toBe(true);
    // As the renderer does once it has drawn them.
    for (const { renderGroup } of [stage, list]) {
      // Left set, this flag would have the whole group searched each time, and the test would not
      // show that single changes are noticed.
      renderGroup.structureDidChange = false;
      renderGroup.childrenRenderablesToUpdate.index = 0;
    }
    // PixiJS lists a changed sprite for its render group only while this is false; otherwise the
    // new texture would go unnoticed.
    shown.didViewUpdate = false;
    expect(isDrawn()).toBe(true);

    if (news === 'another picture') shown.texture = texture;
    else if (news === 'a new object') list.addChild(new Sprite(texture));
    else hidden.visible = true;
    expect(isDrawn()).toBe(false);
    expect(readings).toEqual(['a']);
  },
);

test('what a frame has drawn by itself is given up in the next one, however much it is', async () => {
  const pictures = await load('a', 'b', 'c');
  await frame(30_000, ...pictures);
  await frame(30_010);
  // Those already on the chip cost nothing of what a frame may take, so all three leave the queue
  // together.
  expect(pictures.map((picture) => picture.resource)).toEqual([null, null, null]);
});

test('what a screen has left behind makes room a little later, though nothing more comes', async () => {
  const former = await load('a', 'b', 'c', 'd', 'e');
  await frame(40_000, ...former);
  const shown = await load('f', 'g', 'h', 'i');
  await frame(40_500, ...shown);
  await frame(40_510, ...shown);
  // Nine pictures take 144 megabytes, too many for the room, but the former ones were drawn only
  // about 500 ms ago.
  expect(former.filter((picture) => picture.isAsleep)).toEqual([]);
  await frame(42_000, ...shown);
  // Room is made before a frame is drawn, so only this one sees that the last use of the others
  // lies 2000 ms back.
  await frame(42_010, ...shown);
  // Two are enough: 144 less 32 megabytes is 112, which is within 124.
  expect(former.filter((picture) => picture.isAsleep)).toHaveLength(2);
});

test('what has come for later outlasts what a former screen has shown since then', async () => {
  const [prepared] = await load('a');
  await frame(45_000);
  const former = await load(...'bcdefgh');
  const [shown] = former;
  for (const time of [45_500, 45_510]) await frame(time, ...former);
  for (const time of [47_000, 47_010]) await frame(time, shown);
  expect(former.some((picture) => picture.isAsleep)).toBe(true);
  // The unseen picture counts as used at 45 000 + 20 000, thus later than the former ones at 45
  // 510. One of those goes, and 112 megabytes remain.
  expect([prepared.isOnChip, prepared.isAsleep, shown.isAsleep]).toEqual([true, false, false]);
});

test.each([
  ['large ones one by one', SIDE, 16, 1],
  ['small ones together', 64, 16, 8],
  ['more of them where frames are slow', SIDE, 50, 3],
])('pictures that nobody has drawn yet come to the chip: %s', async (_, size, frameMs, count) => {
  side = size;
  await frame(50_000);
  const pictures = await load(...'abcdefghij');
  // A frame's share is 2 megabytes. A large picture uses it up, a small one counts as a quarter of
  // a megabyte, so eight fit, and 50 ms count as three frames.
  await frame(50_000 + frameMs);
  const taken = pictures.filter((picture) => picture.isOnChip);
  // Resting leaves the queue filled; destroyed pictures are passed over there at no cost to a
  // later test.
  for (const picture of pictures) picture.destroy();
  expect(taken).toHaveLength(count);
});

test('where the chip draws slowly, busy frames bring pictures too', async () => {
  await frame(55_000);
  const pictures = await load(...'abcdefghij');
  const counts: number[] = [];
  for (const i of [1, 2, 3]) {
    await frameOf(9, 55_000 + 200 * i);
    counts.push(pictures.filter((picture) => picture.isOnChip).length);
  }
  for (const picture of pictures) picture.destroy();
  // After 200 ms a frame may bring four shares at most, hence four, four and the last two.
  expect(counts).toEqual([4, 8, 10]);
});

test('a quiet frame brings more pictures, and a busy one leaves them to the next', async () => {
  const pictures = await load(...'abcdefghij');
  const counts: number[] = [];
  for (const [i, frameMs] of [9, 1, 9, 9, 9, 9].entries()) {
    await frameOf(frameMs, 60_000 + 16 * i);
    counts.push(pictures.filter((picture) => picture.isOnChip).length);
  }
  for (const picture of pictures) picture.destroy();
  // The quiet frame goes up to the limit of four, as the machine's clock stands still meanwhile.
  // Busy frames bring none until the fourth in a row, which brings one.
  expect(counts).toEqual([0, 4, 4, 4, 4, 5]);
});

describe('what opens', () => {
  const isHeld = (ms: number) => {
    machine.advance(ms);
    return pictureMemory.isIncomplete(stage, machine.time);
  };
  let arrive: () => void;
  // Whether arrive will fulfil or reject is settled here, so isDamaged has to be set before. Each
  // call also replaces the arrive of the one before.
  const load = (object: Container) =>
    pictureMemory.expect(object, new Promise<void>((resolve, reject) => (arrive = isDamaged ? reject : resolve)));
  let figure: Container;
  beforeEach(() => {
    machine.time = 70_000;
    figure = stage.addChild(new Container());
    void load(figure).catch(() => {});
  });
  afterEach(async () => {
    arrive();
    await Promise.resolve();
    // Emptied first, the stage has nothing to wait for, so hurry leaves no ended wait behind and
    // only clears the opening.
    stage.removeChildren();
    pictureMemory.hurry(stage, machine.time);
  });

  test.each([false, true])('waits for what it lacks, also if that can not be had: %s', async (isMissing) => {
    isDamaged = isMissing;
    const other = stage.addChild(new Container());
    const loading = load(other).catch(() => {});
    // Its arrival can no longer be settled, so it must be out of sight or it would hold the screen
    // too.
    figure.removeFromParent();
    expect(isHeld(0)).toBe(false);
    pictureMemory.open();
    expect([isHeld(0), isHeld(2900)]).toEqual([true, true]);
    arrive();
    await loading;
    // At 72 910 the opening would last until 73 000: it is the arrival that ends the wait.
    expect(isHeld(10)).toBe(false);
  });

  test('waits for three seconds at most, whatever opens meanwhile', () => {
    pictureMemory.open();
    expect(isHeld(0)).toBe(true);
    machine.advance(2000);
    pictureMemory.open();
    // The second opening lasts until 75 000, but the figure has been missed since 70 000, so its
    // three seconds end at 73 000.
    expect([isHeld(900), isHeld(200), isHeld(1000)]).toEqual([true, false, false]);
  });

  test('does not wait once more for what has come too late already', () => {
    pictureMemory.open();
    expect([isHeld(0), isHeld(3100)]).toEqual([true, false]);
    // The figure keeps the time since when it was first missed, so a new opening gives it no new
    // three seconds.
    pictureMemory.open();
    expect(isHeld(10)).toBe(false);
  });

  test.each<[string, () => void]>([
    ['hidden', () => (figure.visible = false)],
    ['beside the screen', () => (figure.x = 700)],
    ['gone', () => figure.removeFromParent()],
  ])('does not wait for what is %s', (_, hide) => {
    pictureMemory.open();
    // Hidden only after the opening, since each frame judges anew what is in sight.
    hide();
    expect(isHeld(0)).toBe(false);
  });

  test('shows at once when the player taps, who has meant nothing of it; what he opens next waits again', () => {
    pictureMemory.open();
    expect(isHeld(0)).toBe(true);
    expect(pictureMemory.hurry(stage, machine.time)(figure)).toBe(false);
    expect(isHeld(10)).toBe(false);
    // The first tap has used up the list of what had opened, so nothing rules the figure out now.
    expect(pictureMemory.hurry(stage, machine.time)(figure)).toBe(true);
    pictureMemory.open(1000);
    expect([isHeld(0), isHeld(900), isHeld(200)]).toEqual([true, true, false]);
  });

  test('leaves the player what stays as it is, unless something else opens too', () => {
    const [row, other] = [0, 1].map(() => stage.addChild(new Container()));
    const tab = row.addChild(new Container());
    // One tap for both targets: hurry runs once, and what it gives is asked about each.
    const canMean = () => [tab, other].map(pictureMemory.hurry(stage, machine.time));
    pictureMemory.open(1000, [row]);
    // The figure is still loading, so this frame is held; a drawn one would clear the list of what
    // has opened.
    isHeld(0);
    expect(canMean()).toEqual([true, false]);
    pictureMemory.open(1000, [row]);
    pictureMemory.open();
    isHeld(0);
    // A target must be steady for everything that has opened, and the second opening names nothing
    // steady.
    expect(canMean()).toEqual([false, false]);
  });
});
