/*
 * Builds a walking pine from SVG strings: a trunk with a face, two branches for arms and pads of
 * foliage. Wood gets its shading from bark and foliage from pad, so the colours of a paint reach
 * all the parts through these two. The arms are drawn before the trunk, which hides their
 * shoulders, and the crown comes last to cover the flat top of the trunk.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { d, downward, path, sideward, stroke } from '#tools/pictures/drawing/svg';
import { contour, lined } from '#tools/pictures/figures/paint';
import { type Family, glowingEye, type MonsterPaint } from '#tools/pictures/monsters/paint';

/**
 * The face belongs to the trunk, so the eye record names that part; shutEyes finds it by this name
 * and has no fallback for a mismatch.
 */
export const treeSpirit: Family = {
  width: 58,
  face: [3, -108, 92],
  eyes: {
    part: 'trunk',
    box: [-22, -110, 72, 34],
    at: [
      [0, -91],
      [32, -91],
    ],
  },
  paints: [
    { body: '#8A6A4C', second: '#5E9A62', dark: '#4A3424', glow: '#FFD36B' },
    { body: '#7A6E62', second: '#C98A3C', dark: '#3E362E', glow: '#FF9A5A' },
    { body: '#6E5A5E', second: '#F0A0B8', dark: '#3A2A32', glow: '#FFC0D8' },
    { body: '#8C8A80', second: '#BFE0E8', dark: '#4A4C4C', glow: '#9CE8FF' },
    { body: '#5E7050', second: '#9CB84A', dark: '#2E3C2A', glow: '#C8FF8A' },
  ],
  parts: (paint) => [
    { name: 'leftArm', joint: [-28, -92], svg: leftArm(paint) },
    { name: 'rightArm', joint: [40, -88], svg: rightArm(paint) },
    { name: 'trunk', joint: [0, 0], svg: trunk(paint) },
    { name: 'crown', joint: [4, -124], svg: crown(paint) },
  ],
};

const bark = ({ body }: MonsterPaint): string => sideward(lighten(body, 0.3), [body, 0.45], darken(body, 0.35));

/** A flat pad of needles or blossoms, as on the pines of the landscapes. */
function pad({ second }: MonsterPaint, x: number, y: number, w: number): string {
  // The point (x, y) is the middle of the line between the two ends, and the height follows from
  // the width. For w = 104, h is 37.44, and the bulge below sinks half of 0.34 * h, about 6.4
  // units, under y.
  const h = w * 0.36;
  // The second string carries on from the point where the first one ends, so the two form a single
  // closed outline.
  const shape =
    d`M${x - w / 2} ${y}Q${x - w * 0.5} ${y - h * 0.7} ${x - w * 0.24} ${y - h * 0.7}Q${x - w * 0.1} ${y - h * 1.2} ${x + w * 0.08} ${y - h * 0.95}` +
    d`Q${x + w * 0.3} ${y - h * 1.05} ${x + w * 0.34} ${y - h * 0.55}Q${x + w * 0.54} ${y - h * 0.45} ${x + w / 2} ${y}Q${x} ${y + h * 0.34} ${x - w / 2} ${y}Z`;
  return (
    path(shape, downward(lighten(second, 0.4), [second, 0.5], darken(second, 0.35)), lined()) +
    stroke(
      d`M${x - w * 0.3} ${y - h * 0.4}Q${x - w * 0.1} ${y - h * 0.8} ${x + w * 0.1} ${y - h * 0.66}`,
      '#ffffff',
      2.6,
      0.45,
    )
  );
}

/**
 * The foliage is part of the arm and moves with it. It follows the wood in order to cover the tips
 * of the twigs.
 */
const leftArm = (paint: MonsterPaint): string =>
  path(
    'M-22 -76C-48 -74 -64 -88 -70 -112L-86 -124L-78 -128L-68 -122L-68 -138L-60 -136L-58 -116C-52 -100 -40 -96 -22 -100Z',
    bark(paint),
    lined(),
  ) + pad(paint, -74, -130, 52);

const rightArm = (paint: MonsterPaint): string =>
  path(
    'M30 -100C62 -98 74 -82 76 -62L90 -50L84 -44L74 -52L74 -36L66 -36L64 -58C60 -72 52 -76 28 -76Z',
    bark(paint),
    lined(),
  ) + stroke('M48 -90Q64 -84 68 -68', darken(paint.body, 0.45), 2, 0.6);

/**
 * Eye hollows come before the glowing eyes, and the stalk of the mushroom after its cap. Mouth,
 * hollows and mushroom keep fixed colours in every paint.
 */
const trunk = (paint: MonsterPaint): string =>
  path(
    'M-62 0C-44 -6 -36 -22 -34 -50C-34 -84 -42 -104 -36 -130H42C48 -104 38 -80 38 -50C40 -22 48 -6 66 0C46 6 34 -4 24 -8C18 2 6 6 0 -6C-8 6 -22 4 -26 -8C-38 -2 -50 6 -62 0Z',
    bark(paint),
    lined(),
  ) +
  stroke(
    'M-26 -116C-30 -92 -24 -70 -26 -40M-16 -32C-18 -24 -20 -18 -26 -12M30 -40C30 -28 34 -20 40 -12M8 -24V-12',
    darken(paint.body, 0.45),
    2.4,
    0.6,
  ) +
  path(
    'M-16 -106L12 -96Q8 -80 -6 -82Q-18 -88 -16 -106ZM24 -96L40 -104Q42 -88 34 -82Q24 -82 24 -96Z',
    '#1E1820',
    lined(2),
  ) +
  glowingEye(0, -91, 5, paint.glow, paint.isDead) +
  glowingEye(32, -91, 4.2, paint.glow, paint.isDead) +
  path('M-10 -62Q14 -72 38 -62L32 -50L26 -56L18 -46L10 -56L2 -48L-2 -56Z', '#1E1820', lined(2)) +
  path('M12 -84L22 -70L12 -70Z', darken(paint.body, 0.2), lined(1.8)) +
  path('M-50 -22Q-50 -34 -38 -34Q-28 -34 -28 -22Z', '#D2513C', lined(2)) +
  stroke('M-39 -22V-12', contour, 7) +
  stroke('M-39 -22V-12', '#F3EBD2', 3.4);

/**
 * The widest pad is last and in front. It spans -48 to 56 and so hides the trunk's top edge, which
 * runs from -36 to 42 at -130. Its lowest point is about -115.6, which keeps it clear of the eye
 * hollows starting at -106.
 */
const crown = (paint: MonsterPaint): string =>
  pad(paint, 46, -134, 66) + pad(paint, -40, -138, 70) + pad(paint, 4, -154, 86) + pad(paint, 4, -122, 104);
