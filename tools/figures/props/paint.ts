import { gold } from '#tools/pictures/drawing/colours';
import { circle, downward, outline, path, radialFrom, rect, stroke } from '#tools/pictures/drawing/svg';

export const edge = outline('#33221F', 3);
export const goldFill = downward(gold[100], '#EDBB52', gold[700]);

/** A coin with a square hole, around (0, 0). */
export const coin = (r: number): string =>
  circle(0, 0, r, radialFrom([0.38, 0.32, 0.8], '#FFF3CC', '#F2BE4A', '#B8761E'), edge) +
  circle(0, 0, r * 0.72, 'none', { stroke: '#A9691F', 'stroke-width': 2 }) +
  rect(-r * 0.24, -r * 0.24, r * 0.48, r * 0.48, 1, '#8A5216') +
  stroke(`M${-r * 0.62} ${-r * 0.3}Q${-r * 0.45} ${-r * 0.66} ${-r * 0.05} ${-r * 0.74}`, '#FFFFFF', 3, 0.8);

/** The light of a blow. */
export const burst = (colour: string): string =>
  path(
    'M0 -70L12 -22L52 -48L28 -8L74 4L26 16L46 58L8 26L-10 72L-16 24L-58 44L-30 8L-74 -8L-28 -16L-48 -56L-10 -26Z',
    colour,
  ) +
  path(
    'M0 -40L8 -13L30 -28L16 -4L42 2L15 9L26 33L5 15L-6 41L-9 14L-33 25L-17 5L-42 -5L-16 -9L-27 -32L-6 -15Z',
    '#FFFFFF',
  );
