/*
 * Draws a plum blossom, and a branch that carries nine flowers as buds or open blossoms. The
 * branch reuses the blossom and decides for each place which of the two it shows, so growing
 * progress is just a higher number passed in. Wood is painted before the flowers, which sit on top
 * of it.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, ellipse, halo, outline, place, radialFrom, stroke } from '#tools/pictures/drawing/svg';

/** An open plum blossom around (0, 0), `r` wide to each side. */
export function plumBlossom(r: number, colour: string): string {
  // The light centre of the gradient lies at the lower end of the petal, so each one is pale at
  // the heart of the flower and takes its full colour towards the tip.
  const fill = radialFrom([0.5, 0.75, 0.75], [lighten(colour, 0.75), 0], [lighten(colour, 0.25), 0.6], [colour, 1]);
  const petal = ellipse(0, -6, 5, 5.4, fill, outline(darken(colour, 0.45), 1));
  const stamen = stroke('M0 0V-4.6', '#FFF3CC', 0.8);
  const flower =
    [0, 72, 144, 216, 288].map((turn) => place(petal, { turn })).join('') +
    [20, 80, 140, 200, 260, 320].map((turn) => place(stamen, { turn })).join('') +
    circle(0, 0, 1.8, '#F4C04A');
  // The parts are drawn for a radius of 10 and scaled together, outlines included: r = 15 gives a
  // scale of 1.5.
  return place(flower, { scale: r / 10 });
}

/**
 * Also the order in which they open, so moving an entry changes which flower comes next.
 */
const FLOWERS = [
  [34, -22],
  [66, -46],
  [92, -30],
  [112, -66],
  [138, -50],
  [52, -74],
  [156, -84],
  [176, -58],
  [124, -98],
];

/**
 * The first entry is the main branch, and the thinner ones start on it.
 */
const WOOD: [data: string, width: number][] = [
  ['M-16 14C10 -2 30 -10 58 -24C92 -40 126 -42 176 -58', 9],
  ['M44 -18C50 -42 48 -58 54 -76', 5.5],
  ['M88 -38C104 -56 112 -74 124 -98', 5.5],
  ['M132 -46C146 -60 152 -70 158 -86', 4],
];

/** A branch that grows to the right from (0, 0); so many of its nine flowers are open. */
export function plumBranch(open: number): string {
  // With open = 3 the places 0 to 2 bloom and the other six stay buds. Zero leaves buds alone, and
  // nine or more opens everything. The index also varies size and shade, so a flower keeps its
  // look as others open.
  const flower = (index: number): string =>
    index < open
      ? halo(0, 0, 26, '#FFB0C0', 0.55) + plumBlossom(15 + (index % 3) * 2, index % 4 === 1 ? '#E85C78' : '#F58AA0')
      : circle(0, 0, 6, radialFrom([0.4, 0.35, 0.7], '#FFC2CE', '#D24A68'), outline('#4A1420', 1.6));
  // Each layer is finished for all the wood before the next starts, otherwise the dark rim of a
  // twig would cut across the main branch.
  return (
    WOOD.map(([data, width]) => stroke(data, '#2A1A18', width + 4)).join('') +
    WOOD.map(([data, width]) => stroke(data, '#7A4E3C', width)).join('') +
    WOOD.map(([data, width]) => stroke(data, '#B98562', width * 0.3, 0.8)).join('') +
    FLOWERS.map(([x, y], index) => place(flower(index), { x, y, turn: index * 29 })).join('')
  );
}
