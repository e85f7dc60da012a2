/*
 * Checks animated figures from their JSON and atlas text through to bone places and drawn
 * triangles, with time moved by hand. `figure` puts a small two-bone skeleton on the stage, a test
 * starts animations on it, and `pass` moves the clock and runs the ticker once. Results are then
 * read through `handX`, in the skeleton's directions with y up, or through `corners`, where y
 * counts downwards. Stage and platform are shared, so both are put back after each test.
 */
import { Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { stage } from '#engine/Stage';
import { readAtlas } from '#engine/skeleton/readAtlas';
import { readSkeleton } from '#engine/skeleton/readSkeleton';
import { Skeleton } from '#engine/skeleton/Skeleton';
import type { AnimationJson, SkeletonJson } from '#engine/skeleton/skeletonJson';
import type { TriangleMesh } from '#engine/skeleton/TriangleMesh';
import { ticker } from '#engine/Ticker';

/**
 * The two regions are written in both notations, `bounds` and `xy` with `size`. The blue one lies
 * turned on the page and was cut from a 20 by 40 picture, 4 from its left and 8 from its bottom.
 */
const atlas = `
page.png
size: 100, 100
filter: Linear, Linear
red
bounds: 0, 0, 10, 20
blue
  rotate: true
  xy: 50, 0
  size: 10, 20
  orig: 20, 40
  offset: 4, 8
  index: -1
`;

let machine: ManualPlatform;
let restore: () => void;
beforeEach(() => void ([machine, restore] = ManualPlatform.install()));
// A figure that is off the stage no longer advances, even if the ticker still calls its step, so
// none reaches into the next test.
afterEach(() => {
  stage.removeChildren();
  restore();
});

/**
 * However long the time, the figure gets it as one single step; a test that needs several frames
 * must call this several times.
 */
function pass(seconds: number): void {
  machine.advance(seconds * 1000);
  ticker.step();
}

function figure(json: Partial<SkeletonJson>): Skeleton {
  const whole = { bones: [{ name: 'root' }, { name: 'hand', parent: 'root', x: 10 }], ...json };
  return stage.addChild(new Skeleton(readSkeleton(whole, readAtlas(atlas)).data, Texture.EMPTY));
}

const animated = (animations: Record<string, AnimationJson>, spine = '4.1') =>
  figure({ skeleton: { spine }, animations });

/** What a mesh of the figure draws: x, y and the place on the page of each corner. */
function corners(skeleton: Skeleton, mesh = 0): number[][] {
  const drawn = skeleton.children[0].children[mesh] as TriangleMesh;
  const { positions, uvs } = drawn.geometry;
  // Adding 0 turns -0 into 0, which `toEqual` would otherwise tell apart.
  return Array.from({ length: positions.length / 2 }, (_, i) =>
    [positions[i * 2], positions[i * 2 + 1], uvs[i * 2], uvs[i * 2 + 1]].map(
      (number) => Math.round(number * 1000) / 1000 + 0,
    ),
  );
}

const round = (number = 0) => Math.round(number * 1000) / 1000 + 0;
const handX = (skeleton: Skeleton) => round(skeleton.bonePosition('hand')?.x);

test('a far jump brings every event in its order and then the end, once', () => {
  const said: string[] = [];
  const events = [
    { time: 0, name: 'start' },
    { time: 0.4, name: 'hit' },
    { time: 1, name: 'last' },
  ];
  const skeleton = animated({ attack: { events } });
  skeleton.play('attack', { times: 2, onEvent: (name) => said.push(name), onEnd: () => said.push('end') });
  // One round lasts 1 second, as far as the last event. The next step ends at 1.09 seconds, so it
  // finishes the first round and fires `start` of the second.
  pass(0.39);
  expect(said).toEqual(['start']);
  pass(0.7);
  expect(said).toEqual(['start', 'hit', 'last', 'start']);
  pass(100);
  expect(said).toEqual(['start', 'hit', 'last', 'start', 'hit', 'last', 'end']);
  pass(100);
  expect(said).toHaveLength(7);
  expect(skeleton.playing).toBe('attack');
});

test('a figure that is held stands still, also over a pause, and ends in time all the same', () => {
  const said: string[] = [];
  const skeleton = animated({
    attack: {
      events: [
        { time: 0.2, name: 'hit' },
        { time: 1, name: 'last' },
      ],
    },
  });
  skeleton.play('attack', { times: 1, onEvent: (name) => said.push(name) });
  pass(0.1);
  skeleton.hold(100);
  pass(0.09);
  skeleton.timeScale = 0;
  pass(5);
  skeleton.timeScale = 1;
  expect(said).toEqual([]);
  // The hold left 0.09 seconds owing, and the frozen 5 seconds neither add to that nor pay it
  // back. This step moves by 0.1 + 0.09, from 0.1 to 0.29, past the hit at 0.2. The eight steps
  // after it reach 1.01; without the debt made up they would stop at 0.92.
  pass(0.1);
  expect(said).toEqual(['hit']);
  for (let i = 0; i < 8; i++) pass(0.09);
  expect(said).toEqual(['hit', 'last']);
});

test('an animation that is replaced falls silent at once, also from its own event', () => {
  const said: string[] = [];
  // Events without a time both lie at 0, so `b` is due in the same loop that is calling the
  // listener for `a`. With `mix`, the attack goes on underneath as the former animation, but
  // silenced.
  const skeleton = animated({ attack: { events: [{ name: 'a' }, { name: 'b' }] }, idle: {} });
  const onEvent = (name: string) => {
    said.push(name);
    skeleton.play('idle', { mix: 1 });
  };
  skeleton.play('attack', { times: 1, onEvent, onEnd: () => said.push('end') });
  pass(0.1);
  pass(5);
  expect(said).toEqual(['a']);
  expect(skeleton.playing).toBe('idle');
});

test('a figure stands still while its time is frozen or it is off the stage, and goes on from there', () => {
  const skeleton = animated({ walk: { bones: { hand: { translate: [{}, { time: 10, x: 100 }] } } } });
  skeleton.play('walk');
  pass(1);
  expect(handX(skeleton)).toBe(20);
  skeleton.timeScale = 0;
  pass(1);
  skeleton.timeScale = 2;
  pass(1);
  expect(handX(skeleton)).toBe(40);
  // The step still notes the time while the figure is off the stage, so the second spent there
  // isn't made up later. Half a second at double pace then adds 10.
  skeleton.removeFromParent();
  pass(1);
  stage.addChild(skeleton);
  pass(0.5);
  expect(handX(skeleton)).toBe(50);
  skeleton.stop();
  expect(handX(skeleton)).toBe(10);
});

test('one animation passes over to the next; what only one of them moves comes from or goes to rest', () => {
  const skeleton = animated({
    run: { bones: { root: { rotate: [{ value: 350 }] }, hand: { translate: [{ x: 40 }] } } },
    idle: { bones: { root: { rotate: [{ value: 10 }], translate: [{ y: 8 }] } } },
  });
  skeleton.play('run');
  skeleton.play('idle', { mix: 0.4 });
  // Half of the mix is over: the hand's own shift is on its way from 40 to 0, which gives 10 + 20
  // = 30, and the root's height from 0 to 8.
  pass(0.2);
  // Half way from 350 to 10 degrees is 0, not 180.
  expect(skeleton.bonePosition('hand')).toEqual({ x: expect.closeTo(30), y: expect.closeTo(4) });
  pass(0.2);
  expect(skeleton.bonePosition('root')?.y).toBe(8);
  const [cos, sin] = [Math.cos(Math.PI / 18), Math.sin(Math.PI / 18)];
  expect(skeleton.bonePosition('root', undefined, { x: 0, y: 10 })).toEqual({
    x: expect.closeTo(-10 * sin),
    y: expect.closeTo(8 + 10 * cos),
  });
  expect(handX(skeleton)).toBe(round(10 * Math.cos(Math.PI / 18)));
});

test('a higher track covers only what it moves', () => {
  const skeleton = animated({
    walk: { bones: { root: { translate: [{ x: 1, y: 1 }] }, hand: { translate: [{ x: 5 }] } } },
    wave: { bones: { hand: { translate: [{ x: 50 }] } } },
  });
  skeleton.play('walk');
  skeleton.play('wave', { track: 1 });
  // The root keeps its 1 from the walk, while the hand's 5 is replaced and not added to: 1 + 10 +
  // 50.
  expect(handX(skeleton)).toBe(61);
  expect(skeleton.playing).toBe('walk');
});

test('what is added moves on what plays below, outlives it, and leaves nothing behind', () => {
  const skeleton = animated({
    walk: { bones: { hand: { translate: [{ x: 5 }, { time: 9, x: 5 }] } } },
    run: { bones: { hand: { translate: [{ x: 30 }, { time: 9, x: 30 }] } } },
    limp: { bones: { hand: { translate: [{ x: 8 }, { time: 1, x: 8 }] } } },
    wince: { bones: { hand: { translate: [{ x: 100 }, { time: 1, x: 100 }] } } },
  });
  skeleton.play('walk');
  const atRest = handX(skeleton) - 5;
  skeleton.play('limp', { track: 1, adds: true, mix: 0.2 });
  // Half of the 0.2 seconds of mix, so half of the limp's 8.
  pass(0.1);
  expect(handX(skeleton)).toBeCloseTo(atRest + 5 + 4);
  skeleton.halt();
  skeleton.play('run');
  skeleton.play('wince', { track: 2, adds: true, times: 1 });
  pass(0.5);
  expect(handX(skeleton)).toBeCloseTo(atRest + 30 + 8 + 100);
  // The wince has played its one time and is dropped with its whole share, while the limp, which
  // has no `times`, starts over and stays.
  pass(0.6);
  expect(handX(skeleton)).toBeCloseTo(atRest + 30 + 8);
  skeleton.release(1);
  pass(0.1);
  expect(handX(skeleton)).toBeCloseTo(atRest + 30 + 4);
  pass(0.2);
  expect(handX(skeleton)).toBeCloseTo(atRest + 30);
});

/**
 * At a quarter of its own length this curve has used 0.2265625 of the time but gone only 0.15625
 * of the way, hence 15.625 of 100. The 4.1 form gives the same handles in seconds and values, four
 * numbers each for x and y.
 */
const curve = [0.25, 0, 0.75, 1];
test.each([
  ['straight', '4.1', [{}, { time: 2, x: 100 }], 22.656],
  ['stepped', '4.1', [{ curve: 'stepped' }, { time: 2, x: 100 }], 0],
  ['curved', '4.1', [{ curve: [0.5, 0, 1.5, 100, 0.5, 0, 1.5, 0] }, { time: 2, x: 100 }], 15.625],
  ['curved, version 3.6', '3.6', [{ curve }, { time: 2, x: 100 }], 15.625],
  [
    'curved, version 3.8',
    '3.8',
    [
      { curve: 0.25, c2: 0, c3: 0.75, c4: 1 },
      { time: 2, x: 100 },
    ],
    15.625,
  ],
])('a %s way', (_, spine, translate, way) => {
  const skeleton = animated({ walk: { bones: { hand: { translate } } } }, spine);
  skeleton.play('walk');
  // Here the curve has gone a quarter of its own length.
  pass(2 * 0.2265625);
  expect(handX(skeleton) - 10).toBeCloseTo(way, 1);
});

// Half way from 170 to -170 is 180 by the short turn, which puts the hand at -10, but 0 when the
// numbers are taken as they stand, which leaves it at 10.
test.each([
  ['3.8', [{ angle: 170 }, { time: 1, angle: -170 }], -10],
  ['4.1', [{ value: 170 }, { time: 1, value: -170 }], 10],
])('version %s turns by %j', (spine, rotate, x) => {
  const skeleton = animated({ turn: { bones: { root: { rotate } } } }, spine);
  skeleton.play('turn');
  pass(0.5);
  expect(handX(skeleton)).toBe(x);
});

const slots = [{ name: 'coat', bone: 'root', attachment: 'coat' }];
const red = { coat: { coat: { path: 'red', width: 10, height: 20 } } };
const blue = { coat: { coat: { path: 'blue', width: 20, height: 40, x: 100 } } };

test.each([
  ['a table', { default: red, '102': blue }],
  [
    'a list',
    [
      { name: 'default', attachments: red },
      { name: '102', attachments: blue },
    ],
  ],
])('skins as %s; a turned and cut picture lies where it was drawn', (_, skins) => {
  const skeleton = figure({ slots, skins });
  expect(corners(skeleton)[0]).toEqual([-5, -10, 0, 0]);
  expect(corners(skeleton)[2]).toEqual([5, 10, 0.1, 0.2]);
  expect(skeleton.setSkin('103')).toBe(false);
  expect(skeleton.setSkin('102')).toBe(true);
  // The whole picture would begin at 100 - 10 = 90, and the cut adds 4. Its lower edge is at -20 +
  // 8 = -12 with y up, so the upper one is at 8, drawn as -8. Being turned, it takes 20 by 10 on
  // the page.
  expect(corners(skeleton)[0]).toEqual([94, -8, 0.5, 0.1]);
  expect(corners(skeleton)[2]).toEqual([104, 12, 0.7, 0]);
});

test('a vertex between two bones moves with both, and a deform moves it further', () => {
  // Each vertex gives its number of bones, then bone, x, y and weight for each. The second hangs
  // half on the root at 20 and half on the hand at 10, which is the same place at rest.
  const cloth = {
    type: 'mesh',
    path: 'red',
    uvs: [0, 0, 1, 0, 1, 1],
    triangles: [0, 1, 2],
    vertices: [1, 0, 0, 0, 1, 2, 0, 20, 0, 0.5, 1, 10, 0, 0.5, 1, 1, 0, 5, 1],
  };
  const skeleton = figure({
    slots,
    skins: [{ name: 'default', attachments: { coat: { coat: cloth } } }],
    animations: {
      wave: {
        bones: { hand: { translate: [{ y: 6 }] } },
        attachments: { default: { coat: { coat: { deform: [{}, { time: 1, offset: 2, vertices: [8, 0, 4] }] } } } },
      },
    },
  });
  expect(corners(skeleton)).toEqual([
    [0, 0, 0, 0],
    [20, 0, 0.1, 0],
    [10, -5, 0.1, 0.2],
  ]);
  skeleton.play('wave');
  // The deform skips two numbers and is half done, so it adds 4, 0 and 2: the second vertex's
  // points become 24 on the root and 12 on the hand. That gives 24 / 2 + (10 + 12) / 2 = 23, and
  // half of the hand's rise of 6.
  pass(0.5);
  expect(corners(skeleton).map(([x, y]) => [x, y])).toEqual([
    [0, 0],
    [23, -3],
    [10, -11],
  ]);
});

test('a figure that fades does so as one picture, with nothing showing through', () => {
  const names = ['body', 'coat'];
  const fade = { alpha: [{ value: 1 }, { time: 1, value: 0 }] };
  const skeleton = figure({
    slots: names.map((name) => ({ name, bone: 'root', attachment: name })),
    skins: { default: Object.fromEntries(names.map((name) => [name, { [name]: { path: 'red' } }])) },
    animations: { die: { slots: { body: fade, coat: fade } } },
  });
  const [drawing] = skeleton.children;
  skeleton.play('die', { times: 1 });
  expect(drawing.filters ?? []).toEqual([]);
  pass(0.5);
  // The filter fades the finished drawing, and the meshes stay opaque; fading each slot by itself
  // would let the body show through the coat.
  expect(drawing.filters).toMatchObject([{ alpha: expect.closeTo(0.5, 2) }]);
  expect(drawing.children[0].alpha).toBe(1);
  skeleton.stop();
  expect(drawing.filters ?? []).toEqual([]);
});

test('slots change their order, pictures and colours; those of one colour are drawn together', () => {
  const names = ['a', 'b', 'c', 'd'];
  const skeleton = figure({
    slots: names.map((name) => ({ name, bone: 'root', attachment: name })),
    skins: { default: Object.fromEntries(names.map((name, x) => [name, { [name]: { path: 'red', x, width: 0 } }])) },
    animations: {
      flash: {
        drawOrder: [{ time: 1, offsets: [{ slot: 'a', offset: 2 }] }],
        slots: {
          b: { attachment: [{ time: 1, name: null }] },
          d: { rgba: [{ time: 1, color: 'ff000080' }] },
        },
      },
    },
  });
  // Width 0 puts all corners of a picture at its slot's number, and each picture takes six
  // corners, so the first of every six names the slot. Counting only visible meshes works while
  // hidden ones come last.
  const drawn = () =>
    skeleton.children[0].children
      .filter((mesh) => mesh.visible)
      .map((mesh, i) => [
        mesh.tint,
        round(mesh.alpha),
        ...corners(skeleton, i).flatMap(([x], j) => (j % 6 ? [] : [x])),
      ]);
  expect(drawn()).toEqual([[0xffffff, 1, 0, 1, 2, 3]]);
  skeleton.play('flash', { times: 1 });
  pass(1);
  // `a` moves two places up, which gives b, c, a, d, and `b` shows nothing. The mesh keeps its
  // room for four pictures, with the two unused ones at 0. The red `d` needs a mesh of its own,
  // with alpha 128 / 255.
  expect(drawn()).toEqual([
    [0xffffff, 1, 2, 0, 0, 0],
    [0xff0000, 0.502, 3],
  ]);
  skeleton.stop();
  expect(drawn()).toEqual([[0xffffff, 1, 0, 1, 2, 3]]);
});
