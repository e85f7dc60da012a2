/*
 * Draws the backgrounds of a fight's outcome as SVG text: ground, rays, brush strokes, ribbon and
 * band. Helpers build their shapes around an origin of their own, and the entries move them into a
 * canvas of stated size. Chance comes from a seeded generator, so a drawing is the same text each
 * time it is made.
 */
import { waves } from '#tools/pictures/controls/ornaments';
import { gold, ink } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  clipped,
  d,
  downward,
  halo,
  outline,
  path,
  place,
  radialFrom,
  rect,
  sideward,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawings } from '#tools/pictures/Picture';

// Behind the word that ends a fight, and behind what the fight has brought.

const BRISTLES = 34;

/** A stroke of a wide brush that runs dry at its end. */
function brushStroke(colour: string, dark: string): string {
  // The colour is part of the seed, so the red and the ink stroke differ in their bristles. Each
  // call of random() takes the next number, so an added or reordered call changes all that
  // follows.
  const random = randomFrom(`brush${colour}`);
  const bristles = Array.from({ length: BRISTLES }, (_, index) => {
    const share = (index / (BRISTLES - 1)) * 2 - 1;
    // 1 in the middle and about 0.42 at the outer bristles (share -1 or 1), which rounds off both
    // ends of the stroke.
    const full = Math.sqrt(1 - 0.82 * share * share);
    // Squaring the random number keeps most right ends short and lets a few run far: a middle
    // bristle ends between 178 and 252.
    const [from, to] = [-214 * full - random() * 16, 188 * full + random() ** 2 * 74 - 10];
    const y = share * 54;
    const bow = -16 + 6 * share;
    return stroke(
      d`M${from} ${y + 8}Q${(from + to) / 2} ${y + bow} ${to} ${y - 4}`,
      random() < 0.3 ? dark : colour,
      5.4,
    );
  });
  const drops = Array.from({ length: 9 }, () => {
    const [x, y, r] = [190 + random() * 70, -50 + random() * 90, 1.5 + random() * 4];
    return rect(x, y, r * 2.4, r * 1.6, r, colour);
  });
  return bristles.join('') + drops.join('');
}

function rays(): string {
  // The tip lies at the origin, which is the foot of the shape's box, so the gradient centred at
  // (0.5, 1) is brightest there and fades out along the ray.
  const ray = (length: number, width: number, strength: number): string =>
    path(
      d`M0 0L${-width} ${-length}H${width}Z`,
      radialFrom([0.5, 1, 1], ['#FFF0B8', 0, strength], ['#FFD87A', 0.45, strength * 0.6], ['#FFD07A', 1, 0]),
    );
  const round = (count: number, from: number, svg: string): string =>
    Array.from({ length: count }, (_, index) => place(svg, { turn: from + (index * 360) / count })).join('');
  // Twelve rays stand 30 degrees apart; starting the short ones at 15 puts them into the gaps
  // between the long ones.
  return halo(0, 0, 300, '#FFC861', 0.5) + round(12, 0, ray(310, 30, 0.62)) + round(12, 15, ray(240, 12, 0.5));
}

const stretch = { width: 480, height: 150 };
const strokeOf = (colour: string, dark: string) => () => ({
  ...stretch,
  svg: place(brushStroke(colour, dark), { x: stretch.width / 2 - 10, y: stretch.height / 2 }),
});

export const results: Drawings = {
  /** Fills the screen, in the colour of the side that has won. */
  resultGround: () => {
    const [width, height] = [640, 1600];
    const light = radialFrom([0.5, 0.42, 0.66], '#FFFFFF', ['#A2A8AE', 0.45], '#2C3036');
    const svg = rect(0, 0, width, height, 0, light) + place(waves(0, 0, 291, 728, 0.16), { scale: 2.2 });
    return { width, height, svg, scale: 0.6 };
  },
  resultRays: () => ({ width: 620, height: 620, svg: place(rays(), { x: 310, y: 310 }), scale: 1 }),
  strokeRed: strokeOf('#A32A20', '#7C1A14'),
  strokeInk: strokeOf('#1B2A34', '#101A22'),

  /** A ribbon of gold silk with forked ends. */
  spoilsRibbon: () => {
    const [width, height] = [560, 120];
    // The same outline at different insets serves as body, clip and inner line. The notches move
    // with the sides, 26 deep at any inset.
    const ribbon = (inset: number): string => {
      const [left, right, top, foot] = [inset * 1.6, width - inset * 1.6, inset, height - inset];
      return d`M${left} ${top}H${right}L${right - 26} ${height / 2}L${right} ${foot}H${left}L${left + 26} ${height / 2}Z`;
    };
    // Odd rows shift by half a scallop. A row is 600 long, so even a shifted one, from -12 to 588,
    // covers the width of 560; the clip cuts off the rest.
    const scallops = Array.from({ length: 7 }, (_, row) =>
      Array.from({ length: 25 }, (_, i) => {
        const x = i * 24 - (row % 2) * 12;
        return d`M${x} ${14 + row * 15}a12 12 0 0 1 24 0`;
      }).join(''),
    ).join('');
    const svg =
      path(ribbon(2), downward(gold[100], [gold[300], 0.22], [gold[500], 0.7], gold[700]), outline(gold.edge, 3)) +
      clipped(ribbon(8), stroke(scallops, gold[900], 1.3, 0.2)) +
      path(ribbon(7.5), 'none', { ...outline(gold[100], 1.8), opacity: 0.85 });
    return { width, height, svg, scale: 1.5 };
  },

  /** An ink band over the whole width. */
  resultBand: () => {
    const [width, height] = [640, 48];
    const faded = (colour: string, opacity: number): string =>
      sideward([colour, 0, 0], [colour, 0.3, opacity], [colour, 0.7, opacity], [colour, 1, 0]);
    const line = (y: number): string => rect(0, y, width, 2, 0, faded(gold[500], 1));
    const svg = rect(0, 0, width, height, 0, faded(ink[900], 0.86)) + line(2) + line(height - 4);
    return { width, height, svg, slice: [0, 12, 0, 12] };
  },
};
