/*
 * Builds a selection of figures, clips and one battlefield into a temporary folder, then checks
 * the files with the same readers the engine uses. The build runs once before the tests, which
 * only read its result and so don't depend on their order. They cover the motions and events the
 * game asks for, loops that close, limits on size, and strips that join. Figures that share their
 * files are checked last.
 */
import { mkdtemp, readFile, rm, stat } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { LeaderManId } from '#consts/LeaderManId';
import { LeaderWomanId } from '#consts/LeaderWomanId';
import { Bone, Pose, SLOT_SIZE } from '#engine/skeleton/Pose';
import { readAtlas } from '#engine/skeleton/readAtlas';
import { readSkeleton } from '#engine/skeleton/readSkeleton';
import { buildFigures } from '#tools/figures/buildFigures';

/** A figure for each way to fight. */
const fighters = [2, 3, 10, 11, 18, 20, 28, 34, 39, 43, 44, 45, 46, 48, 53, 63].map((number) =>
  String(102_000 + number),
);
/**
 * Named as the folders are below `spine`; the part before the slash also tells people from
 * monsters in the test of dying.
 */
const people = [LeaderManId.warrior, LeaderWomanId.archer, ...fighters].map((id) => `char/${id}`);
const monsters = [0, 1, 2, 3, 4, 5, 6, 7].map((family) => `monster/${100_008 + family}`);
/** Looks like the third of them. */
const twin = 'monster/100026';

let folder: string;
beforeAll(async () => {
  // `mkdtemp` adds random characters to the name, so runs at the same time don't meet.
  folder = await mkdtemp(`${tmpdir()}/figures`);
  const props = ['hammer', 'victory'].map((id) => `other/${id}`);
  const skeletons = [...people, ...monsters, twin, ...props].map((name) => `spine/${name}`);
  await buildFigures(folder, [...skeletons, 'mc/other/soul', 'mc/default/warriorRed', 'battleBg/coast']);
}, 60_000);
afterAll(() => rm(folder, { recursive: true }));

async function load(name: string) {
  // The files bear the name of their folder: `char/102002` is read from `spine/char/102002/102002`
  // with three endings.
  const file = `${folder}/spine/${name}/${name.split('/')[1]}`;
  const atlas = readAtlas(await readFile(`${file}.atlas`, 'utf8'));
  const { data, skipped } = readSkeleton(JSON.parse(await readFile(`${file}.json`, 'utf8')), atlas);
  // Fails as soon as the reader leaves out something that the figure contains.
  expect(skipped).toEqual(new Set());
  return { data, atlas, file };
}

/**
 * What a monster can do; people can do all this and more. Order doesn't matter, as both sides are
 * sorted before they are compared.
 */
const ofMonsters = ['Attack', 'Dead', 'Hit', 'Idle', 'Run', 'Skill1', 'Walk'];
const ofPeople = [...ofMonsters, 'Cute', 'Dizzy', 'Fierce', 'Guard', 'Joy', 'Leap', 'Proud', 'Ready', 'Weary', 'Wince'];

test.each([
  ...people.map((name) => [name, ofPeople] as const),
  ...monsters.map((name) => [name, ofMonsters] as const),
  ['other/hammer', ['Back', 'Bounce', 'Hit', 'Idle', 'Strike']] as const,
  ['other/victory', ['Idle', 'Victory']] as const,
])('%s does all that the game asks of it, and its loops close', async (name, motions) => {
  const { data, atlas, file } = await load(name);
  // Compares the whole set, so a motion too many fails as well as a missing one.
  expect([...data.animations.keys()].sort()).toEqual([...motions].sort());
  if (data.animations.has('Attack')) {
    const events = [...data.animations.values()].flatMap((animation) => animation.events.map((event) => event.name));
    // Counts over all motions together: each event must occur exactly once. Only the found names
    // are sorted, so the expected ones have to be written in alphabetical order.
    expect(events.sort()).toEqual(['OnAttack', ...(data.animations.has('Leap') ? ['OnLeap'] : []), 'OnSkill1']);
  }
  for (const loop of ['Idle', 'Ready', 'Walk', 'Run', 'Dizzy', 'Proud', 'Weary']) {
    // A figure without this motion passes: no timeline runs, both poses stay as they began, and
    // the gaps are 0.
    const animation = data.animations.get(loop);
    const [first, last] = [new Pose(data), new Pose(data)];
    // Puts one pose at the start of the motion and the other at its end; the loop closes if their
    // numbers nearly agree.
    for (const timeline of animation?.timelines ?? []) {
      timeline(first, 0);
      timeline(last, animation!.duration);
    }
    const gaps = first.numbers.map((number, i) => Math.abs(number - last.numbers[i]));
    // The rays of the victory turn on to where the next one stood.
    expect(Math.max(...gaps)).toSatisfy((gap: number) => gap < 0.2 || (name === 'other/victory' && gap === 30));
  }

  const { width, height } = await sharp(`${file}.webp`).metadata();
  // The regions are measured on a page of the size the atlas states, so it must be that of the
  // picture.
  expect([...atlas.values()][0].page).toEqual({ width, height });
  expect(Math.max(width, height)).toBeLessThanOrEqual(1024);
  // Skeleton, atlas and picture together must stay below 150,000 bytes.
  const sizes = await Promise.all(['json', 'atlas', 'webp'].map(async (type) => (await stat(`${file}.${type}`)).size));
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(150_000);
});

test.each([...people, ...monsters])('%s dies with the face for it, and goes on lying there', async (name) => {
  const { data } = await load(name);
  const { timelines, duration } = data.animations.get('Dead')!;
  const pose = new Pose(data);
  // Applied at the full duration, this gives the pose in which the figure is left lying.
  for (const timeline of timelines) timeline(pose, duration);
  const face = name.startsWith('char/') ? 'beaten' : 'shutEyes';
  // A figure without such a slot fails too: the index is then -1 and nothing is found there.
  expect(pose.attachments[data.slots.findIndex((slot) => slot.name === face)]).toBe(face);
  // The numbers of the slots follow those of all bones, and the fourth of each slot is its alpha.
  // A minimum of 1 means that no part has faded out.
  const alphas = data.slots.map((_, i) => pose.numbers[data.bones.length * Bone.size + i * SLOT_SIZE + 3]);
  expect(Math.min(...alphas)).toBe(1);
});

test.each(['other/soul/soul', 'default/warriorRed'])('the frames of clip %s lie on its sheet', async (path) => {
  const { res, mc } = JSON.parse(await readFile(`${folder}/mc/${path}.json`, 'utf8'));
  const { width, height } = await sharp(`${folder}/mc/${path}.webp`).metadata();
  // The clip is listed under the last part of the path: `soul` for `other/soul/soul`.
  const { frames } = mc[path.split('/').at(-1)!];
  expect(frames.length).toBeGreaterThan(4);
  for (const frame of frames) {
    const { x, y, w, h } = res[frame.res];
    expect(x + w <= width && y + h <= height).toBe(true);
  }
});

test.each([1, 2, 3, 4])('layer %i of a battlefield goes on where it ends', async (layer) => {
  const { data, info } = await sharp(`${folder}/battleBg/coast/coastbg${layer}.webp`)
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  // One column of the picture from top to bottom, as four bytes for each pixel.
  const column = (x: number) =>
    Array.from({ length: info.height }, (_, y) =>
      data.subarray((y * info.width + x) * 4, (y * info.width + x) * 4 + 4),
    );
  /** How far apart two columns are, of 255. */
  const gap = (one: number, other: number) => {
    const [a, b] = [column(one), column(other)];
    // Adds up the differences in alpha and green only; the division by height and by 2 gives the
    // mean for one value.
    const sum = a.reduce((total, pixel, y) => total + Math.abs(pixel[3] - b[y][3]) + Math.abs(pixel[1] - b[y][1]), 0);
    return sum / info.height / 2;
  };
  // The last 4 columns repeat the first ones, as many as the strip's overlap. In a strip 964 wide
  // this is column 960, where the next round begins.
  const next = info.width - 4;
  // Stepping from the last column of the round to the first may show hardly more change than two
  // neighbours inside the picture.
  expect(gap(next - 1, 0)).toBeLessThan(gap(300, 301) + 1.5);
  // Here the same column is compared with its repetition, so only small losses from saving are
  // allowed.
  expect(gap(next, 0)).toBeLessThan(1.5);
});

test('figures that look alike have their files once', async () => {
  const same = JSON.parse(await readFile(`${folder}/sameFigures.json`, 'utf8'));
  // The list must hold this one pair and no other: the figure left out points to the one whose
  // files it uses.
  expect(same).toEqual({ [twin]: monsters[2] });
  await expect(stat(`${folder}/spine/${twin}`)).rejects.toThrow('ENOENT');
});
