/*
 * Builds a stone golem out of angular rocks with moss, cracks and a glowing rune. The parts
 * function passes the paint to helpers that stack rocks through boulder and lay growth over them
 * through moss. Each rock brings its own light direction as two points in the coordinates of its
 * outline, so a rock that is moved needs those points moved as well. Within a part, details follow
 * the rock they lie on, since the later shape covers the earlier one.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { between, downward, halo, path, stroke } from '#tools/pictures/drawing/svg';
import { lined } from '#tools/pictures/figures/paint';
import type { Point } from '#tools/pictures/figures/parts';
import { type Family, glowingEye, type MonsterPaint } from '#tools/pictures/monsters/paint';

/**
 * The circle of the face is wide enough for the sprout on the head: its upper leaf ends at (50,
 * -190), about 75 units from the centre, and the radius is 88.
 */
export const golem: Family = {
  width: 74,
  face: [14, -124, 88],
  eyes: {
    part: 'head',
    box: [2, -162, 62, 42],
    at: [
      [26, -140],
      [45, -142],
    ],
  },
  paints: [
    { body: '#8C9AA0', second: '#5E8F5C', dark: '#4A5660', glow: '#7FE8E0' },
    { body: '#A58F7C', second: '#7F9A4E', dark: '#5A4A40', glow: '#FFB46B' },
    { body: '#6E7FA8', second: '#B9D8E8', dark: '#3A4668', glow: '#BFE8FF' },
    { body: '#8A5A4C', second: '#E08A3C', dark: '#4A2A26', glow: '#FF8A4A' },
    { body: '#7A8A6A', second: '#C9D88A', dark: '#424E3A', glow: '#E8FF8A' },
  ],
  parts: (paint) => [
    { name: 'farArm', joint: [-50, -96], svg: farArm(paint) },
    {
      name: 'farLeg',
      joint: [-24, -36],
      svg: boulder(paint, 'M-40 -36L-8 -36L-6 0H-44L-50 -14Z', [-40, -40], [-10, 0]),
    },
    { name: 'leg', joint: [24, -36], svg: boulder(paint, 'M8 -36L38 -36L50 -14L46 0H8Z', [10, -40], [50, 0]) },
    { name: 'body', joint: [4, -40], svg: body(paint) },
    { name: 'head', joint: [28, -120], svg: head(paint) },
    { name: 'arm', joint: [56, -100], svg: arm(paint) },
  ],
};

/** A rock, lit from `from`, with an optional facet that catches the light. */
const boulder = ({ body }: MonsterPaint, shape: string, from: Point, to: Point, facet?: string): string =>
  path(shape, between(from, to, lighten(body, 0.35), [body, 0.45], darken(body, 0.35)), lined(2.6)) +
  (facet ? path(facet, '#ffffff', { opacity: 0.2 }) : '');

/**
 * The lower edge of each outline is uneven so that the growth seems to hang over the rock; it must
 * therefore be drawn after the rock.
 */
const moss = ({ second }: MonsterPaint, shape: string): string =>
  path(shape, downward(lighten(second, 0.3), darken(second, 0.15)), lined(2));

const farArm = (paint: MonsterPaint): string =>
  boulder(paint, 'M-62 -94L-40 -112L-26 -84L-34 -46L-58 -40L-72 -62Z', [-70, -110], [-30, -40]) +
  boulder(
    paint,
    'M-72 -58L-52 -50L-46 -20L-60 -4L-84 -8L-92 -34Z',
    [-90, -60],
    [-50, 0],
    'M-72 -58L-52 -50L-66 -40L-86 -32Z',
  );

/**
 * The forearm overlaps the elbow end of the upper arm, and the moss comes last to cover the
 * shoulder.
 */
const arm = (paint: MonsterPaint): string =>
  boulder(paint, 'M44 -108L72 -104L84 -76L70 -52L48 -58Z', [40, -110], [84, -50]) +
  boulder(paint, 'M58 -62L88 -62L104 -34L92 -8L66 -4L52 -28Z', [50, -64], [104, 0], 'M58 -62L88 -62L78 -48L58 -44Z') +
  stroke('M72 -34L78 -18M88 -36L86 -20', darken(paint.body, 0.45), 2, 0.7) +
  moss(paint, 'M44 -110L74 -106Q82 -92 74 -92Q68 -88 64 -96Q56 -88 52 -98Q44 -98 44 -110Z');

function body(paint: MonsterPaint): string {
  // One outline serves both strokes below. It runs from -8 to 20 and from -92 to -50, so its
  // middle is (6, -71), and the halo at (6, -70) with radius 26 encloses it. The white stroke of
  // 1.4 inside the coloured one of 4 leaves 1.3 units of glow on each side.
  const rune = 'M-6 -82H18M6 -92V-50M-8 -66Q6 -58 20 -66M-4 -50H16';
  return (
    boulder(
      paint,
      'M-46 -112L-18 -136L26 -138L52 -112L56 -64L36 -28L-30 -28L-52 -66Z',
      [-40, -140],
      [50, -20],
      'M-46 -112L-18 -136L26 -138L10 -118L-24 -104Z',
    ) +
    stroke('M-24 -104L-30 -70L-14 -46M10 -118L20 -96L52 -108M20 -96L14 -78', darken(paint.body, 0.45), 2, 0.7) +
    halo(6, -70, 26, paint.glow, 0.5) +
    stroke(rune, paint.glow, 4) +
    stroke(rune, '#ffffff', 1.4, 0.85) +
    moss(
      paint,
      'M-52 -106L-20 -138L24 -140Q30 -130 20 -128Q16 -118 8 -128Q0 -116 -8 -126Q-16 -110 -22 -118Q-30 -100 -38 -108Q-44 -96 -52 -106Z',
    )
  );
}

/**
 * The dark slot comes before the eyes, which sit inside it while their halos spill onto the stone.
 * The stem keeps a fixed green, but its leaves follow the second colour of the paint.
 */
const head = (paint: MonsterPaint): string =>
  boulder(
    paint,
    'M-6 -130L6 -164L42 -168L58 -146L52 -122L14 -116Z',
    [0, -168],
    [50, -116],
    'M6 -164L42 -168L30 -154L8 -146Z',
  ) +
  path('M12 -146L54 -150L52 -134L16 -130Z', '#232B33', lined(1.8)) +
  glowingEye(26, -140, 5, paint.glow, paint.isDead) +
  glowingEye(45, -142, 4.4, paint.glow, paint.isDead) +
  moss(paint, 'M6 -160L18 -172L44 -172Q46 -162 38 -164Q30 -156 24 -164Q14 -154 6 -160Z') +
  stroke('M28 -170Q26 -184 32 -192', '#3E6B42', 2.6) +
  path(
    'M32 -192Q44 -200 50 -190Q42 -184 32 -192ZM30 -184Q18 -192 14 -182Q22 -176 30 -184Z',
    lighten(paint.second, 0.25),
    lined(1.6),
  );
