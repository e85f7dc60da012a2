/*
 * Builds a horned beetle from SVG strings, one colour set at a time. The family record holds the
 * measurements and colours, and its parts function hands the chosen paint to the helpers below.
 * Later parts cover earlier ones, which puts one row of legs behind the shell and the other in
 * front. The eye positions appear both in the record and in the head, so they have to change
 * together.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { ellipse, halo, path, slanting, stroke } from '#tools/pictures/drawing/svg';
import { cloth, contour, lined } from '#tools/pictures/figures/paint';
import { type Family, glowingEye, type MonsterPaint } from '#tools/pictures/monsters/paint';

/**
 * The box of the eyes must hold their halos too: the left one has radius 6.4 * 2.6 = 16.64 and
 * starts at x = 55.36, the right one ends near 99, and the box spans 44 to 104.
 */
export const beetle: Family = {
  width: 72,
  face: [46, -66, 84],
  eyes: {
    part: 'head',
    box: [44, -70, 60, 44],
    at: [
      [72, -48],
      [87, -46],
    ],
  },
  paints: [
    { body: '#B5763A', second: '#F2CF7A', dark: '#4E3022', glow: '#FFD36B' },
    { body: '#4A8C7A', second: '#BFE8A8', dark: '#1F4440', glow: '#C8FF9A' },
    { body: '#B8443C', second: '#2C2430', dark: '#3A1E24', glow: '#FFB46B' },
    { body: '#5A6CA8', second: '#BFD0F4', dark: '#28305A', glow: '#9CE8FF' },
    { body: '#6E5A78', second: '#D8B8E0', dark: '#342840', glow: '#F0A0FF' },
  ],
  parts: (paint) => [
    { name: 'farLegs', joint: [0, -28], svg: leg(-26, -18, paint) + leg(14, 6, paint) + leg(48, 20, paint) },
    { name: 'head', joint: [48, -46], svg: head(paint) },
    { name: 'shell', joint: [-6, -28], svg: shell(paint) },
    { name: 'legs', joint: [0, -26], svg: leg(-44, -20, paint) + leg(-8, -6, paint) + leg(34, 16, paint) },
  ],
};

function leg(x: number, reach: number, { dark }: MonsterPaint): string {
  // A negative reach bends the leg to the left while the foot still points right: leg(-44, -20)
  // puts the ankle at -62 and the toe at -54.
  const shape = `M${x} -28Q${x + reach * 0.9} -30 ${x + reach} -14L${x + reach + 2} -2H${x + reach + 10}`;
  // The wider stroke comes first and leaves 2.5 units of outline on either side.
  return stroke(shape, contour, 11) + stroke(shape, lighten(dark, 0.15), 6);
}

const shell = ({ body, second, dark, glow }: MonsterPaint): string =>
  path('M-72 -38Q-8 -24 58 -40L56 -20Q-8 -2 -68 -18Z', darken(dark, 0.2), lined()) +
  path(
    'M-74 -28C-78 -92 -36 -122 4 -118C40 -114 62 -82 60 -34Q-8 -12 -74 -28Z',
    slanting(lighten(body, 0.55), [body, 0.42], darken(body, 0.35)),
    lined(),
  ) +
  path('M34 -104C56 -90 62 -64 60 -34Q50 -30 40 -28C46 -58 46 -84 34 -104Z', dark, lined(2)) +
  stroke('M-14 -117C-24 -88 -26 -52 -20 -21', dark, 3) +
  ellipse(-48, -62, 10, 14, second, lined(2)) +
  ellipse(8, -84, 11, 14, second, lined(2)) +
  ellipse(6, -46, 9, 11, second, lined(2)) +
  halo(8, -84, 22, glow, 0.4) +
  stroke('M-60 -66C-56 -88 -42 -102 -26 -108', '#ffffff', 5, 0.6);

/**
 * The horn precedes the face, which hides its root.
 */
const head = ({ body, dark, glow, isDead }: MonsterPaint): string =>
  path(
    'M68 -58C72 -84 88 -108 114 -118C108 -104 104 -94 104 -86C114 -90 122 -90 130 -86C112 -78 98 -64 88 -46Z',
    slanting(lighten(body, 0.5), body, darken(body, 0.25)),
    lined(),
  ) +
  path('M42 -68C64 -78 92 -64 94 -42C94 -24 72 -16 44 -24Z', cloth(dark), lined()) +
  stroke('M76 -26Q84 -16 94 -18M84 -30Q94 -24 102 -28', contour, 4.4) +
  glowingEye(72, -48, 6.4, glow, isDead) +
  glowingEye(87, -46, 4.6, glow, isDead) +
  stroke('M62 -60L78 -56M92 -55L84 -55', contour, 3.4);
