/*
 * Draws the backdrop of a workroom as four pictures: the room, a beam with herbs, a strip of wall
 * to go above and a bench below. They share the width of 640, and the planks of the room and the
 * strip come from the same helper at the same steps of 80, so the two join without a visible seam.
 * The room is put together from back to front: wall, plank lines, window frame, shelves and floor,
 * each hiding the loose ends of what came before.
 */
import { goldLine, goldRule, waves } from '#tools/pictures/controls/ornaments';
import { gold, ink } from '#tools/pictures/drawing/colours';
import {
  circle,
  circlePath,
  downward,
  ellipse,
  outline,
  path,
  place,
  radial,
  rect,
  stroke,
} from '#tools/pictures/drawing/svg';
import * as goods from '#tools/pictures/items/goods';
import { herbAt } from '#tools/pictures/items/herbs';
import { lined, materials, type Painter } from '#tools/pictures/items/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// The alchemist's workroom. Its round window is open: behind it lies whatever the screen has there.

const WIDTH = 640;
const HEIGHT = 600;
/**
 * With its frame the window reaches 235 from the middle, so from x = 85 to 555. The shelves at
 * either side have to keep clear of that.
 */
const WINDOW = { x: 320, y: 298, r: 214 };
/**
 * The frame's lowest point is at 298 + 235 = 533, so the floor, drawn last, just covers it.
 */
const FLOOR = 532;
/**
 * The first colour of the room's wall and the only one of the strip above it. They have to stay
 * equal, or an edge shows where the two meet.
 */
const wallTop = '#262627';

const plankLine = (x: number, height: number): string =>
  rect(x - 2, 0, 4, height, 0, '#1A1614', { opacity: 0.45 }) +
  rect(x + 2, 0, 1.6, height, 0, '#8A6A50', { opacity: 0.35 });

/**
 * The painters draw in a square of 100, and x and y name the middle of its lower edge: size 52 at
 * (28, 215) is moved to (2, 163) and scaled by 0.52. The remainder lets the material number run
 * past the end of the list.
 */
const thing = (paint: Painter, x: number, y: number, size: number, material = 0): string =>
  place(paint(materials[material % materials.length]), { x: x - size / 2, y: y - size, scale: size / 100 });

const board = (x: number, y: number, width: number): string =>
  rect(x, y, width, 12, 2, downward('#B0764A', '#5A3422'), lined(2.4)) +
  rect(x, y + 12, width, 7, 0, '#0B0A0A', { opacity: 0.35 });

/** Boards by their place, with what stands on them. */
const shelves: [x: number, y: number, width: number, things: [Painter, number, number][]][] = [
  [
    -6,
    214,
    92,
    [
      [goods.gourd, 28, 52],
      [goods.bottle, 66, 42],
    ],
  ],
  [
    -6,
    334,
    76,
    [
      [goods.book, 24, 44],
      [goods.bottle, 54, 36],
    ],
  ],
  [
    -6,
    456,
    92,
    [
      [goods.pill, 24, 30],
      [goods.gourd, 62, 46],
    ],
  ],
  [
    554,
    214,
    92,
    [
      [goods.bottle, 578, 42],
      [goods.gourd, 614, 52],
    ],
  ],
  [
    570,
    334,
    76,
    [
      [goods.bottle, 590, 38],
      [goods.scroll, 620, 38],
    ],
  ],
  [
    554,
    456,
    92,
    [
      [goods.book, 584, 46],
      [goods.bottle, 618, 42],
    ],
  ],
];

function room(): Drawing {
  const { x, y, r } = WINDOW;
  // The wall's rectangle and the window's circle form one path. With the even-odd rule below, the
  // circle becomes a real hole and not a painted disc.
  const opening = `M0 0H${WIDTH}V${HEIGHT}H0Z${circlePath(x, y, r)}`;
  // Starting at 15 degrees, the twelve studs lie to either side of the topmost point, on the
  // middle line of the wooden ring.
  const stud = (index: number): string =>
    place(circle(0, -r - 11, 4, goldLine, lined(1.6)), { x, y, turn: index * 30 + 15 });
  const frame =
    circle(x, y, r + 11, 'none', outline('#17120F', 20)) +
    circle(x, y, r + 11, 'none', outline(downward('#A8683C', ['#6A3C24', 0.5], '#3A2016'), 14)) +
    circle(x, y, r + 3, 'none', outline(goldLine, 4)) +
    Array.from({ length: 12 }, (_, index) => stud(index)).join('');
  const floor =
    rect(0, FLOOR, WIDTH, HEIGHT - FLOOR, 0, downward('#8A5A3E', '#4A2A1E')) +
    [14, 34, 56].map((below) => rect(0, FLOOR + below, WIDTH, 2, 0, '#2A1812', { opacity: 0.6 })).join('') +
    ellipse(x, FLOOR + 32, 250, 30, radial(['#FFC25A', 0, 0.7], ['#FF8A3A', 0.5, 0.3], ['#FF8A3A', 1, 0]));
  // Things stand 1 unit deep in the board, so no gap shows. Adding both indexes gives neighbours
  // different materials.
  const things = shelves.map(
    ([left, top, width, row], index) =>
      board(left, top, width) +
      row.map(([paint, at, size], place) => thing(paint, at, top + 1, size, index + place)).join(''),
  );
  const wall = path(opening, downward(wallTop, ['#3A3230', 0.4], '#5A4030'), { 'fill-rule': 'evenodd' });
  // The lines between the planks end at the window's frame.
  const line = (_: unknown, index: number): string => {
    const aside = 80 * index - x;
    // Over the window a line stops on a circle of radius 224, in the middle of the frame that is
    // drawn over it: at x = 320 it is 74 long, at x = 160 about 141. Testing against the smaller r
    // keeps the root's argument positive.
    const height = Math.abs(aside) < r ? y - Math.sqrt((r + 10) ** 2 - aside ** 2) : FLOOR;
    return plankLine(80 * index, height);
  };
  const lines = Array.from({ length: 9 }, line).join('');
  return { width: WIDTH, height: HEIGHT, svg: wall + lines + frame + things.join('') + floor };
}

/** Under the ceiling, with herbs that dry. */
function beam(): Drawing {
  // A half turn around the origin throws the herb's square up and to the left, so it is moved by
  // its full size: 46 at x = 120 goes to (143, 86) and fills 97 to 143 and 40 to 86, upside down.
  // The beam is added later and hides the upper end of the string.
  const hung = ([index, x, size]: number[]): string =>
    stroke(`M${x} 22V44`, '#D9B98A', 2.4) +
    place(herbAt(index)(materials[0]), { x: x + size / 2, y: 40 + size, turn: 180, scale: size / 100 });
  const herbs = [
    [2, 120, 46],
    [4, 548, 46],
    [0, 600, 54],
  ];
  return {
    width: WIDTH,
    height: 100,
    svg: herbs.map(hung).join('') + rect(-4, 2, WIDTH + 8, 24, 0, downward('#8A5A3A', '#4A2A1C'), lined(2.4)),
  };
}

export const workroom: Drawings = {
  alchemyRoom: room,
  alchemyBeam: beam,
  /** Goes on above the room, as high as the screen is. */
  alchemyWall: () => ({
    width: WIDTH,
    height: 24,
    svg:
      rect(0, 0, WIDTH, 24, 0, wallTop) + Array.from({ length: 9 }, (_, index) => plankLine(80 * index, 24)).join(''),
    slice: [0, 8, 0, 8],
  }),
  /** The bench on which the controls lie. */
  alchemyBench: () => ({
    width: WIDTH,
    height: 456,
    svg:
      rect(0, 0, WIDTH, 25, 0, downward([ink.edge, 0, 0], [ink.edge, 1, 0.5])) +
      rect(0, 24, WIDTH, 432, 0, downward('#2B424D', ['#1C2C36', 0.25], '#121E26')) +
      waves(0, 24, WIDTH, 432, 0.13) +
      place(goldRule(0, WIDTH), { y: 23 }) +
      rect(0, 24, WIDTH, 1, 0, gold[700]),
  }),
};
