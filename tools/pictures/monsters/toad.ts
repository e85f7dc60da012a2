/*
 * Builds a squat toad with glowing warts from SVG strings. The parts function layers a far leg,
 * the body, the thigh, a near leg and the head, with both front legs coming from one helper that
 * takes its fill from the caller. The eyes are built inside the head instead of using the shared
 * eye helpers, because they bulge above the skull and need sockets and lids in the colour of the
 * skin.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, ellipse, halo, path, radialFrom, stroke } from '#tools/pictures/drawing/svg';
import { cloth, contour, lined } from '#tools/pictures/figures/paint';
import { type Family, hide, type MonsterPaint } from '#tools/pictures/monsters/paint';

export const toad: Family = {
  width: 76,
  face: [22, -58, 78],
  eyes: {
    part: 'head',
    box: [-2, -120, 76, 42],
    at: [
      [19, -96],
      [55, -96],
    ],
  },
  paints: [
    { body: '#7C9A52', second: '#F2ECC4', dark: '#3E5430', glow: '#FFD36B' },
    { body: '#B0704C', second: '#F8E2BC', dark: '#5E3426', glow: '#FF9A5A' },
    { body: '#4F8C96', second: '#DFF2E6', dark: '#20484E', glow: '#9CFFE0' },
    { body: '#8A6494', second: '#F0DFF0', dark: '#462E50', glow: '#FF9AE0' },
    { body: '#D0A040', second: '#FFF4CC', dark: '#6E4A1A', glow: '#FFF08A' },
  ],
  // The body covers the far leg down to the foot. The near leg stands before the body, and the
  // head drawn after it hides its flat top at -42.
  parts: (paint) => [
    { name: 'farLeg', joint: [48, -34], svg: frontLeg(paint, 46, darken(paint.body, 0.25)) },
    { name: 'body', joint: [0, -20], svg: body(paint) },
    { name: 'thigh', joint: [-40, -24], svg: thigh(paint) },
    { name: 'leg', joint: [24, -34], svg: frontLeg(paint, 18, hide(paint.body)) },
    { name: 'head', joint: [-4, -60], svg: head(paint) },
  ],
};

/**
 * The halo lies under the disc and reaches 2.6 times as far: a wart of radius 7 glows out to 18.2.
 */
const wart = (x: number, y: number, r: number, glow: string): string =>
  halo(x, y, r * 2.6, glow, 0.6) + circle(x, y, r, radialFrom([0.4, 0.35, 0.7], '#ffffff', glow), lined(1.8));

const body = ({ body, second, glow }: MonsterPaint): string =>
  path(
    'M-78 -26C-84 -72 -44 -104 2 -104C52 -104 82 -74 80 -40C78 -12 48 -4 4 -4C-36 -4 -72 -4 -78 -26Z',
    cloth(body),
    lined(),
  ) +
  path('M6 -48C36 -40 66 -42 80 -46C80 -14 48 -4 4 -4C-8 -4 -18 -4 -26 -5C-6 -14 -4 -34 6 -48Z', second, lined(2)) +
  stroke('M14 -26Q40 -20 66 -28M10 -14Q32 -10 54 -14', darken(second, 0.3), 2.2, 0.6) +
  wart(-52, -66, 7, glow) +
  wart(-34, -86, 6, glow) +
  wart(-62, -44, 5, glow) +
  wart(-26, -62, 4.6, glow);

const thigh = ({ body, dark }: MonsterPaint): string =>
  path(
    'M-80 -12C-88 -44 -54 -62 -34 -42C-20 -26 -30 -6 -46 -4H-22Q-14 -2 -18 2H-78Q-88 0 -80 -12Z',
    cloth(body),
    lined(),
  ) + stroke('M-66 -34Q-52 -44 -42 -32', dark, 3, 0.5);

/**
 * Everything is relative to x, but the joint in parts is not derived from it: a leg moved by
 * changing x needs its joint changed too.
 */
const frontLeg = ({ dark }: MonsterPaint, x: number, fill: string): string =>
  path(
    `M${x - 4} -42C${x - 8} -26 ${x - 2} -14 ${x - 8} -4Q${x - 10} 2 ${x} 2H${x + 24}Q${x + 28} -4 ${x + 18} -7C${x + 14} -18 ${x + 20} -30 ${x + 18} -42Z`,
    fill,
    lined(),
  ) + stroke(`M${x + 6} 1V-4M${x + 14} 1V-4`, dark, 2.2);

function head({ body, second, glow, isDead }: MonsterPaint): string {
  // The socket is drawn in both states, so shutting an eye replaces just what lies within it. This
  // calls openEye, a constant declared below, and therefore must not run before that declaration.
  const eye = (x: number, r: number): string =>
    circle(x, -98, r + 4, cloth(body), lined()) +
    (isDead ? stroke(`M${x - r} -97Q${x + 1} -84 ${x + r + 2} -97`, contour, 3.4) : openEye(x, r));
  // The lid is a half disc over the upper half of the eye. With r = 13 the pupil begins at -94 -
  // 3.9 = -97.9, right under the lid edge at -98.
  const openEye = (x: number, r: number): string =>
    circle(x + 1, -97, r, radialFrom([0.4, 0.35, 0.7], lighten(glow, 0.7), glow), lined(2)) +
    ellipse(x + 3, -94, r * 0.55, r * 0.3, contour) +
    circle(x - 3, -96, 1.8, '#ffffff') +
    path(`M${x + 1 - r} -98A${r} ${r} 0 0 1 ${x + 1 + r} -98Z`, cloth(body), lined(2.4));
  // The right eye precedes the skull, which covers its lower part; the left eye follows and sits
  // in front.
  return (
    eye(54, 11) +
    path(
      'M-16 -66C-14 -94 14 -100 38 -98C66 -96 88 -78 88 -60C86 -44 58 -38 34 -40C6 -42 -16 -46 -16 -66Z',
      cloth(body),
      lined(),
    ) +
    path(
      'M-14 -60C10 -46 60 -46 88 -62C88 -44 58 -36 34 -37C8 -38 -14 -44 -14 -60Z',
      downward(second, darken(second, 0.15)),
      lined(2.2),
    ) +
    stroke('M-14 -60C10 -46 60 -46 88 -62', contour, 3.4) +
    stroke('M72 -76l3 -1M80 -73l2 1', contour, 3) +
    eye(18, 13) +
    stroke('M34 -92Q52 -92 64 -84', lighten(body, 0.6), 3.4, 0.5)
  );
}
