/*
 * Gives props a common dark edge, a gold fill and a burst of two stars around (0, 0), the smaller
 * white one laid over the coloured one.
 */
import { gold } from '#tools/pictures/drawing/colours';
import { downward, outline, path } from '#tools/pictures/drawing/svg';

export const edge = outline('#33221F', 3);
export const goldFill = downward(gold[100], '#EDBB52', gold[700]);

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
