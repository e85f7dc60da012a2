/*
 * Draws task and mail rows, the two letters and the parts that make up a calendar day, each from a
 * function that runs on demand. Rows and frames carry a `slice` for stretching, while letters,
 * number tags and the glow have a fixed size. Larger motifs are drawn around (0, 0) and then moved
 * to the middle of their picture, so turning and scaling happen about their own centre.
 */
import { goldLine } from '#tools/pictures/controls/ornaments';
import {
  circle,
  cutRect,
  downward,
  halo,
  outline,
  path,
  place,
  radial,
  radialFrom,
  rect,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { plumBlossom } from '#tools/pictures/scenery/plum';

// Rows of tasks and mails, and the days of the calendar.

const line = '#33221F';
const seal = '#C8392B';

/**
 * The outline's thickness sets the inset, so its outer side meets the edge of the picture: with
 * 1.8 the path runs from 0.9 to 39.1.
 */
function row(fill: string, edge: string, thick: number): Drawing {
  const svg = path(cutRect(thick / 2, thick / 2, 40 - thick, 40 - thick, 10), fill, outline(edge, thick));
  return { width: 40, height: 40, svg, slice: [16, 16, 16, 16] };
}

/** Around (0, 0), 92 wide. */
export const sealedLetter =
  path('M-46 -26H46V32H-46Z', downward('#FFF8E6', '#E8CF9C'), outline(line, 3)) +
  stroke('M-44 30L-12 4M44 30L12 4', '#B9985E', 2.6, 0.8) +
  path('M-46 -26H46L6 10Q0 14 -6 10Z', downward('#FFFDF4', '#F0DCB0'), outline(line, 3)) +
  circle(
    0,
    8,
    15,
    radialFrom([0.38, 0.32, 0.75], ['#FF9A7C', 0], ['#D2432C', 0.6], ['#96261A', 1]),
    outline(line, 2.8),
  ) +
  stroke('M0 0V16M-6 4H6M-6 12Q0 16 6 12', '#FFE3B0', 2.6);

/**
 * Painted from back to front: raised flap, sheet, writing, then the front, which hides the lower
 * part of the sheet. The sheet's foot at y 8 meets the lowest point of the front's notch; a
 * shorter sheet would show a gap there.
 */
const openedLetter =
  path('M-46 -26L0 -62L46 -26Z', downward('#D8C59A', '#BFA676'), outline(line, 3)) +
  path('M-34 -56H34V8H-34Z', downward('#FFFDF4', '#EFE2C4'), outline(line, 2.6)) +
  stroke('M-22 -44V-8M-8 -44V-14M6 -44V-4M20 -44V-20', '#B58A6A', 3, 0.75) +
  path('M-46 -26L0 8L46 -26V32H-46Z', downward('#EADDC0', '#CDB98E'), outline(line, 3)) +
  stroke('M-44 30L-10 2M44 30L10 2', '#B9985E', 2.4, 0.7);

export const daily: Drawings = {
  /** Of something whose reward waits. */
  rowReady: () => {
    const size = 60;
    // The blurred plate needs the free margin of 7 units around it. The card's visible edge
    // therefore lies 7.7 units inside the picture, whereas `rowOver` reaches its bounds.
    const svg =
      place(path(cutRect(7, 7, 46, 46, 12), '#FFC24A'), { opacity: 0.8, blur: 3 }) +
      path(cutRect(9, 9, 42, 42, 10), downward('#FFF9DC', '#F8DF9C'), outline('#C98A2A', 2.6));
    return { width: size, height: size, svg, slice: [26, 26, 26, 26] };
  },
  rowOver: () => row('#E6DABF', '#CDB88C', 1.8),

  /** The frame of a vermilion stamp. */
  stamp: () => {
    const svg =
      rect(2, 2, 36, 36, 7, '#FFF6E4', { opacity: 0.82 }) +
      rect(2, 2, 36, 36, 7, 'none', outline(seal, 3.6)) +
      rect(7, 7, 26, 26, 4, 'none', outline(seal, 1.4));
    return { width: 40, height: 40, svg, slice: [14, 14, 14, 14] };
  },

  iconMailOff: () => ({
    width: 100,
    height: 84,
    svg: halo(50, 42, 50, '#FFD27A', 0.9) + place(sealedLetter, { x: 50, y: 40, turn: -5, scale: 0.86 }),
  }),
  // The opened letter rises to y -62 above its origin, the sealed one just to -26, hence the lower
  // position and smaller scale: it spans about 6 to 79 of the 84 units.
  iconMailOn: () => ({ width: 100, height: 84, svg: place(openedLetter, { x: 50, y: 54, scale: 0.78 }) }),

  // ---- Days
  dayNumber: () => {
    const svg = path('M0 0H62V18Q62 24 56 24H0Z', '#22353F', { opacity: 0.92 });
    return { width: 62, height: 24, svg };
  },
  dayNumberToday: () => {
    // Same outline as `dayNumber`, with just the lower right corner rounded, but opaque.
    const svg = path('M0 0H62V18Q62 24 56 24H0Z', downward('#E56B52', '#9C2B22'));
    return { width: 62, height: 24, svg };
  },
  /** A veil that is thickest at the rim. */
  dayVeil: () => ({
    width: 116,
    height: 110,
    svg: rect(0, 0, 116, 110, 8, radialFrom([0.5, 0.5, 0.72], ['#FFF3D6', 0.35, 0], ['#FFF3D6', 1, 1])),
  }),
  dayFrame: () => {
    // The gold is painted over the inner part of the dark line, so dark shows from 0.5 to 2.5 and
    // gold from 2.5 to 7.5. Neither rect is filled, so the day stays visible inside.
    const svg =
      rect(2, 2, 56, 56, 14, 'none', outline('#4A260C', 3)) + rect(5, 5, 50, 50, 12, 'none', outline(goldLine, 5));
    return { width: 60, height: 60, svg, slice: [20, 20, 20, 20] };
  },
  dayGlow: () => {
    // Sixteen rays at 22.5 degrees close the circle, wide and narrow in turn: index 3 is narrow
    // and stands at 67.5 degrees. The light is centred on the ray's tip at (0, 0) and fades to
    // nothing at its far end.
    const ray = (index: number): string => {
      const half = index % 2 ? 7 : 13;
      const light = radialFrom([0.5, 1, 1], ['#FFC24A', 0, 0.9], ['#FFD070', 1, 0]);
      return place(path(`M0 0L${-half} -120L${half} -120Z`, light), { turn: 22.5 * index });
    };
    const svg =
      Array.from({ length: 16 }, (_, index) => ray(index)).join('') +
      circle(0, 0, 112, radial(['#FFD060', 0, 1], ['#FFC24A', 0.6, 0.6], ['#FFC24A', 1, 0]));
    return { width: 240, height: 240, svg: place(svg, { x: 120, y: 120 }) };
  },
  dayHint: () => ({
    width: 60,
    height: 38,
    svg: rect(1.5, 1.5, 57, 35, 9, downward('#FFE9A6', ['#F6C254', 0.45], '#E39A32'), outline('#4A260C', 2.6)),
    slice: [14, 0, 14, 0],
  }),
  daySigned: () => ({ width: 72, height: 72, svg: place(plumBlossom(31, '#F0708A'), { x: 36, y: 36 }) }),

  // ---- The window for the name
  headChosen: () => {
    // Both strokes follow the same circle. The dark one covers radius 44 to 50, the gold one 45.3
    // to 48.7, which leaves a dark rim on either side.
    const ring =
      circle(50, 50, 47, 'none', outline('#7A3A12', 6)) + circle(50, 50, 47, 'none', outline('#FFB84A', 3.4));
    const tick =
      circle(82, 82, 14, '#2B8278', outline('#0C3235', 2.4)) + stroke('M75.5 82l5 5.5 8 -10.5', '#FFFFFF', 3.6);
    return { width: 100, height: 100, svg: ring + tick };
  },
};
