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

const padlock =
  stroke('M32 40V32A12 12 0 0 1 56 32V40', '#16222A', 11) +
  stroke('M32 40V32A12 12 0 0 1 56 32V40', '#9FB2B8', 6) +
  rect(26, 38, 36, 26, 5, downward('#B7C6CA', '#7F949A'), outline('#16222A', 2.5)) +
  path('M44 45a4 4 0 0 1 2 7.5l1.4 5.5h-6.8l1.4 -5.5a4 4 0 0 1 2 -7.5Z', '#22353F');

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
  cellLocked: () => ({ width: size, height: size, svg: empty + place(padlock, { y: -8 }) }),

  /** Open, but nothing is in it yet. */
  frame014: () => {
    const plus = 'M44 28V60M28 44H60';
    return cell(empty + stroke(plus, '#0F3D40', 13) + stroke(plus, jade[300], 7));
  },

  /** Strip under the level, at the foot of a cell. */
  cellLevel: () => ({
    width: 24,
    height: 22,
    svg: rect(0, 0, 24, 22, 5, '#0E181F', { opacity: 0.62 }),
    slice: [8, 8, 8, 8],
  }),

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

  skillLock: () => ({ width: 56, height: 64, svg: place(padlock, { x: -16, y: -10 }) }),

  star: () => ({ width: 24, height: 24, svg: star(goldLine, gold[900]) }),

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

/** One to five gold stars; from quality 6 on they turn red one by one. */
function starRow(quality: number): Drawing {
  const red = Math.max(0, quality - 5);
  const stars = Array.from({ length: Math.min(5, quality) }, (_, index) =>
    place(index < red ? star(downward('#FFC2B0', '#E2503E', '#93281F'), '#55120F') : star(goldLine, gold[900]), {
      x: index * 16,
      scale: 0.75,
    }),
  );
  return { width: stars.length * 16 + 2, height: 18, svg: stars.join('') };
}
