/*
 * Builds a crested bird with a fanned tail from SVG strings. The paint passes through the parts
 * function to one helper for each part, except for the legs, whose colour is fixed. The body
 * carries the crest, eyes and beak as well, so there is no separate head, and the eye record names
 * the body as the part to redraw when the eyes shut.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, path, place, stroke } from '#tools/pictures/drawing/svg';
import { cloth, contour, lined } from '#tools/pictures/figures/paint';
import { angryEye, type Family, type MonsterPaint } from '#tools/pictures/monsters/paint';

/**
 * The box of the eyes also takes in part of the beak. A shut-eye patch is cut from the whole body
 * drawing, so the beak still overlaps the right eye there.
 */
export const bird: Family = {
  width: 46,
  face: [20, -98, 84],
  eyes: {
    part: 'body',
    box: [8, -116, 62, 40],
    at: [
      [28, -96],
      [56, -98],
    ],
  },
  paints: [
    { body: '#7C8C98', second: '#EEE9DC', dark: '#3C4854', glow: '#FFC46B' },
    { body: '#C8503C', second: '#FFE2B8', dark: '#6E2020', glow: '#FFD94A' },
    { body: '#4A5470', second: '#D8DCE8', dark: '#222A44', glow: '#9CC8FF' },
    { body: '#4E9C84', second: '#F2F4D8', dark: '#1F5A50', glow: '#FFA0C0' },
    { body: '#ECE8DE', second: '#FFFFFF', dark: '#8A92A0', glow: '#8FE8FF' },
  ],
  parts: (paint) => [
    { name: 'tail', joint: [-36, -52], svg: tail(paint) },
    { name: 'legs', joint: [4, -22], svg: leg(-12) + leg(12) },
    { name: 'body', joint: [4, -30], svg: body(paint) },
    { name: 'wing', joint: [2, -70], svg: wing(paint) },
  ],
};

function tail({ body, dark, glow }: MonsterPaint): string {
  // Only the height follows length: at 1.12 the 84 units of the outline become about 94, while the
  // width stays at 0.9.
  const feather = (turn: number, length: number): string =>
    place(
      path('M0 4C-13 -18 -17 -56 0 -84C17 -56 13 -18 0 4Z', downward(glow, [body, 0.35], dark), lined()) +
        circle(0, -60, 6, lighten(glow, 0.5), lined(1.8)) +
        stroke('M0 -50V-14', dark, 2, 0.6),
      { x: -32, y: -50, turn, scale: [0.9, length] },
    );
  // The feathers go from the edges of the fan to its middle, so the longest, at -56 degrees, lies
  // on top.
  return feather(-106, 0.84) + feather(-4, 0.9) + feather(-82, 1) + feather(-30, 1.02) + feather(-56, 1.12);
}

const leg = (x: number): string => {
  // The shank starts at -24, inside the body that reaches down to -18, so its open end stays
  // hidden.
  const bones = `M${x} -24V-4M${x - 9} -1L${x} -5L${x + 11} -1M${x} -5L${x + 2} 0`;
  return stroke(bones, contour, 7) + stroke(bones, '#E09A44', 3.4);
};

/**
 * The crest comes first to have its roots covered, and the beak follows the eyes to overlap the
 * right one.
 */
const body = ({ body, second, dark, glow, isDead }: MonsterPaint): string =>
  path('M8 -122C-6 -134 -12 -148 -6 -162C6 -154 16 -142 20 -126Z', glow, lined(2)) +
  path('M18 -124C12 -142 16 -158 28 -168C34 -154 34 -140 32 -124Z', dark, lined(2)) +
  path('M28 -122C32 -136 42 -146 54 -148C54 -136 48 -124 40 -116Z', glow, lined(2)) +
  path(
    'M-48 -62C-50 -104 -14 -128 20 -126C52 -124 68 -100 64 -70C60 -38 36 -18 6 -18C-26 -18 -46 -34 -48 -62Z',
    cloth(body),
    lined(),
  ) +
  path(
    'M14 -76C34 -88 56 -84 63 -64C58 -36 36 -18 6 -18C-2 -18 -10 -20 -16 -23C0 -36 0 -64 14 -76Z',
    second,
    lined(2),
  ) +
  stroke('M24 -62l6 5l6 -5M38 -54l6 5l6 -5M18 -44l6 5l6 -5M32 -36l6 5l6 -5', darken(second, 0.3), 2.2, 0.6) +
  stroke('M-18 -108Q-4 -119 14 -119', lighten(body, 0.6), 4, 0.5) +
  angryEye(28, -96, 1.05, glow, isDead) +
  angryEye(56, -98, -0.66, glow, isDead) +
  path('M46 -92Q62 -98 90 -78Q76 -76 66 -66Q48 -70 46 -92Z', downward('#FFD98A', '#D9822E'), lined()) +
  stroke('M50 -82Q68 -84 86 -78', '#8A4A1A', 2.2);

const wing = ({ body, dark }: MonsterPaint): string =>
  path(
    'M-30 -82C-12 -98 16 -88 16 -66C14 -46 -6 -34 -26 -32C-38 -31 -52 -26 -66 -30C-56 -34 -54 -38 -52 -42C-58 -42 -62 -44 -66 -48C-48 -50 -44 -68 -30 -82Z',
    downward(lighten(body, 0.12), [body, 0.4], dark),
    lined(),
  ) + stroke('M2 -66Q-8 -50 -28 -44M6 -56Q-6 -42 -22 -38M-8 -74Q-18 -60 -34 -54', darken(body, 0.5), 2.2, 0.6);
