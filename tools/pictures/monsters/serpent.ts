/*
 * Builds a coiled serpent from SVG strings, stacked from the ground up. The parts function draws
 * the tail, then the coils, the neck and the head, and each piece hides the open end of the one
 * before it. Pale belly shapes reuse stretches of the outline below them, so an edge that changes
 * in one path has to change in the other.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { downward, path, stroke } from '#tools/pictures/drawing/svg';
import { cloth, contour, lined } from '#tools/pictures/figures/paint';
import { angryEye, type Family, type MonsterPaint } from '#tools/pictures/monsters/paint';

/**
 * The eye positions repeat the centres passed to angryEye in the head, and the box leaves room for
 * the slanted brows: the eyes reach from about 21 to 75, the box from 14 to 82.
 */
export const serpent: Family = {
  width: 70,
  face: [34, -126, 88],
  eyes: {
    part: 'head',
    box: [14, -164, 68, 36],
    at: [
      [34, -142],
      [66, -145],
    ],
  },
  paints: [
    { body: '#6FA85A', second: '#F3EBC0', dark: '#34603A', glow: '#FFD36B' },
    { body: '#C0503E', second: '#F8DDB0', dark: '#6A2224', glow: '#FFE08A' },
    { body: '#4F9CB0', second: '#E6F6EE', dark: '#1F5468', glow: '#9CFFE8' },
    { body: '#8A6CB0', second: '#F2E4F4', dark: '#46306A', glow: '#FF9AD8' },
    { body: '#4E5860', second: '#E8DCB8', dark: '#22292F', glow: '#FF8A6A' },
  ],
  parts: (paint) => [
    { name: 'tail', joint: [-44, -24], svg: tail(paint) },
    { name: 'coils', joint: [0, -10], svg: coils(paint) },
    { name: 'neck', joint: [0, -56], svg: neck(paint) },
    { name: 'head', joint: [10, -128], svg: head(paint) },
  ],
};

const tail = ({ body, dark }: MonsterPaint): string =>
  path('M-38 -12C-76 -8 -98 -30 -92 -58C-90 -70 -82 -78 -74 -80C-80 -62 -72 -42 -38 -40Z', cloth(body), lined()) +
  stroke('M-88 -50L-78 -52M-84 -36L-74 -42M-74 -24L-66 -34', dark, 3, 0.7);

function coils({ body, second, dark }: MonsterPaint): string {
  // The curve reaches only three quarters of the way to its control points. For coil(-24, 68, 25)
  // the top is -24 - 0.75 * 25 = -42.75 and the bottom about -6.2, just above the ground. Each
  // chevron starts 6 units left of its mark, which puts its tip exactly on r * side.
  const coil = (y: number, r: number, height: number): string =>
    path(
      `M${-r} ${y}C${-r} ${y - height} ${r} ${y - height} ${r} ${y}C${r} ${y + height * 0.95} ${-r} ${y + height * 0.95} ${-r} ${y}Z`,
      cloth(body),
      lined(),
    ) +
    path(
      `M${6 - r} ${y + 7}C${-r * 0.6} ${y + height * 0.86} ${r * 0.6} ${y + height * 0.86} ${r - 6} ${y + 7}C${r * 0.5} ${y + height * 0.5} ${-r * 0.5} ${y + height * 0.5} ${6 - r} ${y + 7}Z`,
      second,
      lined(1.8),
    ) +
    stroke(
      [-0.6, -0.3, 0, 0.3, 0.6].map((side) => `M${r * side - 6} ${y - height * 0.34}l6 -6l6 6`).join(''),
      dark,
      3,
      0.6,
    );
  // The upper ring spans about -66.5 to -34.3, so it overlaps the lower one and has to be drawn
  // second.
  return coil(-24, 68, 25) + coil(-50, 50, 22);
}

/**
 * The belly repeats the right edge of the neck point for point, from (34, -122) to (30, -50).
 */
const neck = ({ body, second }: MonsterPaint): string =>
  path(
    'M-30 -52C-44 -84 -44 -118 -14 -134L34 -122C12 -112 6 -100 12 -84C18 -70 28 -62 30 -50Q0 -38 -30 -52Z',
    cloth(body),
    lined(),
  ) +
  path(
    'M34 -122C12 -112 6 -100 12 -84C18 -70 28 -62 30 -50Q20 -46 10 -45C6 -62 -10 -76 -8 -96C-6 -112 4 -122 16 -127Z',
    second,
    lined(2),
  ) +
  stroke(
    'M-8 -96Q2 -92 9 -94M-4 -82Q6 -80 13 -82M4 -68Q12 -68 20 -70M9 -56Q18 -56 27 -58',
    darken(second, 0.35),
    2,
    0.7,
  );

/**
 * Tongue and crest come first because the skull covers their roots. The tongue is stroked twice
 * along the same line, 5 wide and then 2.6, which leaves a border of 1.2; both copies of the line
 * must stay equal.
 */
const head = ({ body, second, dark, glow, isDead }: MonsterPaint): string =>
  stroke('M88 -130Q100 -126 108 -134M100 -129L108 -122', contour, 5) +
  stroke('M88 -130Q100 -126 108 -134M100 -129L108 -122', '#E0493A', 2.6) +
  path(
    'M10 -158C0 -178 -16 -190 -34 -192C-26 -184 -24 -176 -24 -170C-34 -174 -42 -172 -50 -166C-36 -162 -30 -154 -28 -146C-34 -146 -40 -142 -44 -136C-28 -134 -10 -128 4 -128Z',
    downward(lighten(glow, 0.3), dark),
    lined(),
  ) +
  path(
    'M-10 -138C-10 -166 20 -178 46 -170C68 -164 90 -152 94 -138C96 -122 72 -110 46 -110C14 -108 -10 -116 -10 -138Z',
    cloth(body),
    lined(),
  ) +
  path('M6 -116C34 -116 66 -122 94 -138C96 -122 72 -110 46 -110C28 -109 14 -111 6 -116Z', second, lined(2)) +
  path('M66 -124L70 -112L75 -127Z', '#ffffff', lined(1.4)) +
  stroke('M84 -146l3 1', contour, 3) +
  stroke('M2 -158Q16 -168 34 -167', lighten(body, 0.6), 4, 0.5) +
  angryEye(34, -142, 1, glow, isDead) +
  angryEye(66, -145, -0.7, glow, isDead);
