import { glyph } from '#tools/pictures/controls/glyphs';
import { goldLine, waves } from '#tools/pictures/controls/ornaments';
import { gold, ink, jade, lighten, mix, qualities } from '#tools/pictures/drawing/colours';
import {
  circle,
  clipped,
  cutRect,
  downward,
  outline,
  path,
  place,
  radial,
  radialFrom,
  rect,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

const size = 88;

const square = (inset: number, corner: number, fill: string): string =>
  rect(inset, inset, size - 2 * inset, size - 2 * inset, corner, fill);

const cell = (svg: string): Drawing => ({ width: size, height: size, svg, slice: [20, 20, 20, 20] });

const empty =
  square(0, 12, '#16222A') +
  square(1.5, 11, downward('#5B737C', '#3A505A')) +
  square(5, 8, downward('#1C2B34', '#2A3E48'));

/** A cell whose border and inner glow have the colour of the quality. */
function qualityCell(quality: number): string {
  const colour = qualities[quality];
  const well = downward(mix(colour, '#14202C', 0.8), [mix(colour, '#1C2C3A', 0.58), 0.6], mix(colour, '#22384A', 0.26));
  const light = radialFrom([0.5, 0.62, 0.62], [lighten(colour, 0.4), 0, 0.55], [colour, 0.75, 0]);
  return qualityFrame(quality, square(7, 7, well) + square(7, 7, light));
}

function qualityFrame(quality: number, inside: string): string {
  const colour = qualities[quality];
  const border = downward(lighten(colour, 0.55), [colour, 0.4], mix(colour, '#2A2030', 0.42));
  return (
    square(0, 12, '#16222A') +
    square(1.5, 11, border) +
    square(5.5, 8, '#16222A') +
    inside +
    (quality >= 5 ? cornerCaps(quality) : '') +
    (quality >= 9 ? path('M77 4l2.2 6.3l6.3 2.2l-6.3 2.2l-2.2 6.3l-2.2 -6.3l-6.3 -2.2l6.3 -2.2Z', '#ffffff') : '')
  );
}

function cornerCaps(quality: number): string {
  const cap =
    quality >= 8
      ? path('M1.5 24V11Q2 2 11 1.5H24L18 8H14Q8 8 8 14V18Z', goldLine, outline('#16222A', 1.4))
      : path('M1.5 20V11Q2 2 11 1.5H20L14 8Q8 8 8 14Z', lighten(qualities[quality], 0.35), outline('#16222A', 1.4));
  return [
    cap,
    place(cap, { x: size, scale: [-1, 1] }),
    place(cap, { y: size, scale: [1, -1] }),
    place(cap, { x: size, y: size, scale: -1 }),
  ].join('');
}

/** Brass, around (0, 0). */
const padlock =
  stroke('M-8 -2V-9A8 8 0 0 1 8 -9V-2', ink.edge, 8.5) +
  stroke('M-8 -2V-9A8 8 0 0 1 8 -9V-2', '#C9AE74', 4.4) +
  rect(-13, -3, 26, 20, 4, downward('#F0DBA2', '#B08C48', '#7E5C28'), outline(ink.edge, 2)) +
  path('M0 2a3 3 0 0 1 1.5 5.6l1 4.4h-5l1 -4.4a3 3 0 0 1 1.5 -5.6Z', ink.edge);

/** Says that something can be put here. */
const dashes = rect(10, 10, size - 20, size - 20, 7, 'none', {
  ...outline(jade[300], 1.8),
  'stroke-dasharray': '7 6',
  opacity: 0.7,
});

function row(fill: string, edge: string): Drawing {
  const svg = path(cutRect(0.8, 0.8, 38.4, 38.4, 8), fill, outline(edge, 1.6));
  return { width: 40, height: 40, svg, slice: [16, 16, 16, 16] };
}

function nameStrip(quality: number): Drawing {
  const svg = path(cutRect(1, 1, 30, 32, 7), downward(ink[600], ink[800]), outline(qualities[quality], 2));
  return { width: 32, height: 34, svg, slice: [12, 12, 12, 12] };
}

/** Ink in the colour of the quality, with hills at the foot. */
function goodsHead(quality: number): Drawing {
  const [width, height] = [520, 136];
  const colour = qualities[quality];
  const shape = cutRect(1.5, 1.5, width - 3, height - 3, 12);
  const hills = `M0 ${height}V110Q104 78 198 112T343 106Q416 62 468 96T520 102V${height}Z`;
  const light = radialFrom([0.13, 0.5, 0.4], [lighten(colour, 0.4), 0, 0.5], [colour, 0.5, 0.16], [colour, 1, 0]);
  const svg =
    path(shape, downward(mix(colour, '#1A2A38', 0.78), mix(colour, '#14222C', 0.6)), outline(colour, 2.4)) +
    clipped(shape, rect(0, 0, width, height, 0, light) + path(hills, lighten(colour, 0.2), { opacity: 0.13 }));
  return { width, height, svg };
}

/** The head of a window: its upper corners are those of the frame, and it goes on below. */
function frameHead(fill: string, more = ''): Drawing {
  const [width, height] = [550, 160];
  const shape = cutRect(0, 0, width, 2 * height, 13);
  return { width, height, svg: path(shape, fill) + clipped(shape, more) };
}

/** A picture for each quality, named after it. */
export const byQuality = (name: string, draw: (quality: number) => Drawing): Drawings =>
  Object.fromEntries([1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map((quality) => [`${name}${quality}`, () => draw(quality)]));

export const cells: Drawings = {
  rowEven: () => row('#FFFAEE', '#D8C49C'),
  rowOdd: () => row('#EADBBB', '#C3A878'),
  rowGold: () => row(slanting('#FFF6D0', '#F6DFA0'), '#C99A44'),
  rowJade: () => row(slanting('#F2FBF2', '#CDE9DC'), jade[500]),
  ...byQuality('nameStrip', nameStrip),
  ...byQuality('goodsHead', goodsHead),
  dealInk: () => frameHead(downward('#16222D', '#1F3341'), waves(0, 0, 550, 160, 0.12)),
  /** White, for any colour: a haze, the light behind a cell, and a line at the foot. */
  dealLight: () =>
    frameHead(
      downward(['#ffffff', 0, 0.16], ['#ffffff', 1, 0.4]),
      circle(78, 78, 130, radial(['#ffffff', 0, 0.7], ['#ffffff', 1, 0])) + rect(0, 157, 550, 3, 0, '#ffffff'),
    ),
  cell0: () => cell(empty),
  ...byQuality('cell', (quality) => cell(qualityCell(quality))),
  /** A place in a chest where nothing lies. */
  chestPlace: () => cell(square(0, 12, '#48646F') + square(1.4, 11, '#18242C')),
  /** For the corner of a cell whose picture shows. */
  cellPadlock: () => ({ width: 30, height: 40, svg: place(padlock, { x: 15, y: 22 }) }),
  cellLocked: () => ({ width: size, height: size, svg: empty + place(padlock, { x: 44, y: 36, scale: 1.3 }) }),

  /** Waits for what belongs here. */
  cellFree: () => cell(empty + dashes),

  /** Open, but nothing is in it yet. */
  frame014: () => {
    const plus = 'M44 30V58M30 44H58';
    return cell(empty + dashes + stroke(plus, jade[900], 13) + stroke(plus, jade[300], 7));
  },

  /** Strip under the level, at the foot of a cell: what the cell shows ends where it begins. */
  cellLevel: () => ({
    width: 24,
    height: 22,
    svg:
      rect(0, 0, 24, 22, 4, downward(['#1B2B35', 0, 0.98], ['#0B151B', 1, 0.98])) +
      rect(2, 0, 20, 1.4, 0.7, gold[500], { opacity: 0.75 }),
    slice: [8, 6, 8, 8],
  }),

  /** Darkens what lies below. */
  cellShade: () => ({
    width: 24,
    height: 22,
    svg: rect(0, 0, 24, 22, 5, '#0E181F', { opacity: 0.62 }),
    slice: [8, 8, 8, 8],
  }),

  /** Covers a cell that is about to be seen. */
  cellFlash: () => ({ width: 40, height: 40, svg: rect(0, 0, 40, 40, 10, '#FFFDF2'), slice: [14, 14, 14, 14] }),

  /** Stands 4 units outside the cell. */
  cellSelected: () => ({
    width: 96,
    height: 96,
    // Its darker edges set it off from paper.
    svg:
      rect(2.75, 2.75, 90.5, 90.5, 13, 'none', outline(gold[700], 5.5)) +
      rect(2.75, 2.75, 90.5, 90.5, 13, 'none', outline(gold[100], 2.5)),
    slice: [20, 20, 20, 20],
  }),

  /** A white edge for any colour. */
  cellRim: () => ({
    width: 96,
    height: 96,
    svg: rect(2.5, 2.5, 91, 91, 13, 'none', outline('#FFFFFF', 4)),
    slice: [20, 20, 20, 20],
  }),

  /** The level at which the place opens stands below it. */
  skillLock: () => {
    const hint = place(glyph('whirlwind', { size: 48, fill: ['#CFE3E6', '#8FA7AD'] }), { x: 36, y: 30, opacity: 0.16 });
    return { width: 72, height: 72, svg: hint + place(padlock, { x: 36, y: 28, scale: 0.95 }) };
  },

  ...byQuality('starRank', starRow),
};

/** Skills bring their own ground. */
export const skillFrames = byQuality('skillLv', (quality) => cell(qualityFrame(quality, square(7, 7, ink[900]))));

const star = (fill: string, edge: string): string =>
  path(
    'M12 1.8L15.1 8.3L22.2 9.2L17 14.1L18.4 21.2L12 17.7L5.6 21.2L7 14.1L1.8 9.2L8.9 8.3Z',
    fill,
    outline(edge, 1.8),
  );

/** One to five gold stars on ink; from quality 6 on they turn red one by one. */
function starRow(quality: number): Drawing {
  const red = Math.max(0, quality - 5);
  const count = Math.min(5, quality);
  const [width, height] = [count * 13 + 15, 18];
  const stars = Array.from({ length: count }, (_, index) =>
    place(index < red ? star(downward('#FFD0BE', '#E8503C', '#A32A20'), '#55120F') : star(goldLine, gold[900]), {
      x: index * 13 + 7.5,
      y: 2.4,
      scale: 0.55,
    }),
  );
  const plate = path(
    cutRect(0.7, 0.7, width - 1.4, height - 1.4, 5),
    downward(ink[600], '#0F1A21'),
    outline(gold[500], 1.4),
  );
  return { width, height, svg: plate + stars.join('') };
}
