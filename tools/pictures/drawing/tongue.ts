import { downward, path } from '#tools/pictures/drawing/svg';

/** A tongue of fire, 40 wide and 80 high, its foot at the origin. */
export const tongue =
  path(
    'M0 0C-22 -4 -26 -26 -14 -42C-12 -34 -8 -32 -6 -36C-8 -54 0 -68 8 -80C8 -64 18 -56 20 -38C26 -18 18 -2 0 0Z',
    downward('#FF8A3A', ['#F0542A', 0.6], '#B8261C'),
  ) +
  path(
    'M0 -2C-14 -4 -16 -20 -8 -30C-6 -24 -3 -24 -2 -28C-2 -40 4 -48 8 -56C8 -44 14 -36 14 -24C17 -10 10 -2 0 -2Z',
    downward('#FFD24A', '#FF9A2E'),
  ) +
  path('M1 -3C-7 -5 -8 -14 -3 -20C1 -24 3 -30 5 -34C6 -26 10 -20 9 -13C9 -7 6 -3 1 -3Z', '#FFF6D0');
