/*
 * Paints equipment as strings of SVG markup in the colours its caller passes: metal, cloth and
 * gem, of which a painter takes only those it needs. Lighter and darker tones are derived from
 * these, while mounts use the fixed fittings paint and so look alike in any colouring. Sword, bow
 * and staff are drawn upright and leaned by 45 degrees at the end; the others are drawn as they
 * appear. Parts are joined in painting order, which is why stones and mounts tend to come late,
 * over the pieces they hold.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { between, circle, downward, ellipse, path, place, radialFrom, rect, stroke } from '#tools/pictures/drawing/svg';
import {
  contour,
  cord,
  fittings,
  gemstone,
  lined,
  type Painter,
  shaded,
  shadedDown,
  sheen,
  turned,
} from '#tools/pictures/items/paint';

// What a character wears.

export const sword: Painter = ({ metal, cloth, gem }) =>
  turned(
    45,
    path(
      'M43 68L42 18Q44 4 50 -6Q56 4 58 18L57 68Z',
      between(
        [42, 0],
        [58, 0],
        lighten(metal, 0.8),
        [lighten(metal, 0.45), 0.48],
        [darken(metal, 0.08), 0.52],
        darken(metal, 0.28),
      ),
      lined(),
    ) +
      stroke('M50 8V62', darken(metal, 0.35), 1.6, 0.6) +
      path('M30 66Q40 58 50 64Q60 58 70 66Q66 78 50 74Q34 78 30 66Z', fittings, lined()) +
      gemstone(50, 69, 4, gem) +
      rect(46, 75, 8, 20, 2, downward(lighten(cloth, 0.2), darken(cloth, 0.2)), lined()) +
      circle(50, 99, 5.5, fittings, lined(2.4)),
  );

/**
 * The string comes first, so the limbs cover its ends. The bow is 120 high, from -10 to 110; the
 * scale of 0.88 brings that to 105.6, and the shift of 6 keeps its middle at 50, since 50 * 0.88 +
 * 6 = 50. The stone sits in the middle of the grip.
 */
export const bow: Painter = ({ metal, cloth, gem }) =>
  turned(
    45,
    place(
      cord('M36 -2V102', '#F5EBD8', 1.2) +
        path(
          'M30 -10Q42 -4 45 7C70 18 70 36 59 50C70 64 70 82 45 93Q42 104 30 110H41Q50 104 54 97C84 82 82 64 72 50C82 36 84 18 54 3Q50 -4 41 -10Z',
          shaded(metal),
          lined(),
        ) +
        [16, 78].map((y) => rect(58, y, 16, 7, 2, fittings, lined(2))).join('') +
        rect(57, 37, 17, 26, 5, downward(lighten(cloth, 0.2), darken(cloth, 0.2)), lined()) +
        gemstone(65.5, 50, 4.5, gem),
      { x: 4, y: 6, scale: 0.88 },
    ),
  );

/** Open, with its pivot below. */
export const fan: Painter = ({ metal, cloth, gem }) => {
  // A point as text for a path, given by degrees clockwise from straight up and the distance from
  // the pivot at (50, 84). That is why sine gives x and cosine is subtracted for y: at(0, 64) is
  // "50.0 20.0" and at(-58, 64) is "-4.3 50.1".
  const at = (turn: number, radius: number) => {
    const angle = (turn * Math.PI) / 180;
    return `${(50 + radius * Math.sin(angle)).toFixed(1)} ${(84 - radius * Math.cos(angle)).toFixed(1)}`;
  };
  // A strip between two radii: along the outer arc clockwise, inward, and back along the inner arc
  // the other way. The fan opens 58 + 58 = 116 degrees; beyond 180 the large-arc flags, now 0,
  // would have to become 1.
  const band = (from: number, to: number) =>
    `M${at(-58, to)}A${to} ${to} 0 0 1 ${at(58, to)}L${at(58, from)}A${from} ${from} 0 0 0 ${at(-58, from)}Z`;
  // These angles serve twice, for the bare sticks near the pivot and for the folds on the cloth,
  // so the two stay in line. They must stay within the 58 degrees of the leaf.
  const ribs = [-50, -30, -10, 10, 30, 50];
  // The sticks reach out to 30 and the cloth, painted over them, starts at 26, so their ends are
  // tucked beneath it.
  return (
    cord('M50 86Q44 94 50 102', cloth, 2.4) +
    ribs.map((turn) => cord(`M50 84L${at(turn, 30)}`, '#C99A5E', 2.4)).join('') +
    path(band(26, 64), shaded(cloth), lined()) +
    path(band(44, 52), shaded(metal)) +
    stroke(ribs.map((turn) => `M${at(turn, 27)}L${at(turn, 62)}`).join(''), darken(cloth, 0.45), 1.8, 0.7) +
    path(band(58, 64), fittings, lined(2.2)) +
    gemstone(50, 84, 6, gem)
  );
};

/**
 * From -14 to 108 the staff is 122 long, more than the side of the square, but it fits along the
 * diagonal of about 141 once it leans. The stone at (50, 0) lies between the two prongs.
 */
export const staff: Painter = ({ metal, cloth, gem }) =>
  turned(
    45,
    cord('M50 22V108', '#9A6B45', 4.4) +
      path('M50 30C24 28 22 -2 40 -14C34 4 40 14 50 14C60 14 66 4 60 -14C78 -2 76 28 50 30Z', fittings, lined()) +
      gemstone(50, 0, 9.5, gem) +
      rect(43, 28, 14, 8, 2, shaded(metal), lined(2.4)) +
      rect(44.5, 58, 11, 20, 3, downward(lighten(cloth, 0.2), darken(cloth, 0.2)), lined(2.4)),
  );

/**
 * The stone and the metal plate share the middle of the brow, and the two side wings come last,
 * over the ends of the band.
 */
export const hat: Painter = ({ metal, cloth, gem }) =>
  path('M18 70Q14 44 28 30Q50 8 72 30Q86 44 82 70Q50 58 18 70Z', shaded(cloth), lined()) +
  path('M14 72Q50 54 86 72L84 84Q50 68 16 84Z', fittings, lined()) +
  path('M50 20L64 44L50 62L36 44Z', shaded(metal), lined()) +
  gemstone(50, 43, 7, gem) +
  stroke('M27 46Q30 34 38 28', lighten(cloth, 0.6), 3, 0.7) +
  path('M14 74Q2 66 4 50Q12 58 20 66ZM86 74Q98 66 96 50Q88 58 80 66Z', fittings, lined(2.6));

/**
 * The metal plate covers the crossing of the collar, and the belt in turn covers the plate's lower
 * edge, so this order hides both seams.
 */
export const armor: Painter = ({ metal, cloth, gem }) =>
  path('M32 14Q50 24 68 14L92 28L84 50L74 46L76 88Q50 98 24 88L26 46L16 50L8 28Z', shaded(cloth), lined()) +
  path('M32 14L50 44L68 14L60 12L50 28L40 12Z', downward('#FFF6E4', '#E2CDA6'), lined(2.4)) +
  path('M30 50Q50 42 70 50L72 74Q50 66 28 74Z', shaded(metal), lined()) +
  stroke('M50 46V70M32 60Q50 52 70 60', darken(metal, 0.35), 2, 0.7) +
  path('M25 76Q50 68 75 76L75.5 86Q50 78 24.5 86Z', fittings, lined(2.4)) +
  gemstone(50, 56, 5.5, gem) +
  stroke('M14 30L20 44M86 30L80 44', fittings, 3);

/**
 * The buckle is three nested shapes, fittings, metal and stone, each smaller than the one before,
 * so the earlier ones remain visible as frames.
 */
export const belt: Painter = ({ metal, cloth, gem }) =>
  path('M6 40Q50 58 94 40L92 66Q50 84 8 66Z', shadedDown(cloth), lined()) +
  stroke('M9 46Q50 63 91 46M10 61Q50 78 90 61', '#EDBB52', 2.6) +
  path('M32 38L50 32L68 38L72 60L50 86L28 60Z', fittings, lined()) +
  path('M38 44L50 40L62 44L64 58L50 74L36 58Z', shaded(metal), lined(2.2)) +
  gemstone(50, 55, 7, gem) +
  [18, 82].map((x) => circle(x, 57, 4, fittings, lined(2))).join('');

/**
 * The two trims are one path, so they share an outline and a gradient. They come after the metal
 * and cloth to cover the upper and lower edges of the band.
 */
export const wristband: Painter = ({ metal, cloth, gem }) =>
  path('M24 12Q50 2 76 12L84 78Q50 96 16 78Z', shaded(cloth), lined()) +
  path('M30 20Q50 12 70 20L74 64Q50 78 26 64Z', shaded(metal), lined()) +
  stroke('M29 34Q50 26 71 34M28 49Q50 41 73 49', darken(metal, 0.35), 2.4, 0.7) +
  path('M22 10Q50 0 78 10L79 20Q50 10 21 20ZM17 70Q50 88 83 70L84 81Q50 98 16 81Z', fittings, lined(2.6)) +
  gemstone(50, 42, 8, gem);

/**
 * The sole is painted after the upper and hides its lower edge, and the metal cap follows the toe.
 */
export const shoe: Painter = ({ metal, cloth, gem }) =>
  path('M34 10H66L64 50Q66 58 80 62Q94 68 94 82Q94 88 88 88H32Q26 88 27 78Q36 44 34 10Z', shaded(cloth), lined()) +
  path('M32 10H68L67 24H33Z', fittings, lined(2.6)) +
  path('M27 80H94Q95 90 88 91H32Q25 91 27 80Z', downward('#FFF6E4', '#CDB48A'), lined(2.6)) +
  path('M62 52Q70 62 92 74Q84 78 66 76Q50 74 48 62Z', shaded(metal), lined(2.4)) +
  stroke('M40 32Q41 50 38 66', lighten(cloth, 0.55), 3, 0.6) +
  gemstone(57, 40, 5, gem);

export const necklace: Painter = ({ metal, gem }) => {
  // Mirrored around x 50: 18 goes with 82, 26 with 74 and 37 with 63. A bead that moves needs its
  // partner moved too.
  const beads = [
    [18, 30],
    [26, 45],
    [37, 56],
    [63, 56],
    [74, 45],
    [82, 30],
  ];
  // The cord hangs down to 64 and the pendant starts at 56, so the pendant, painted later, covers
  // the lowest point. There is no cloth in this piece, and the cord keeps a fixed gold.
  return (
    cord('M14 12Q18 56 50 64Q82 56 86 12', '#EDBB52', 4.4) +
    beads.map(([x, y]) => circle(x, y, 5, shaded(metal), lined(2.2))).join('') +
    path('M50 56L68 70L62 92H38L32 70Z', fittings, lined()) +
    path('M50 63L61 72L57 86H43L39 72Z', shaded(gem), lined(2.2)) +
    sheen('M50 65L43 73L46 75L52 68Z')
  );
};

/**
 * The hoop is two unfilled ellipses of the same size, the dark one 16 wide and the bright one 10,
 * which leaves an outline of 3 inside and outside. The setting comes last and covers the foot of
 * the stone, which ends at 40.
 */
export const ring: Painter = ({ gem }) =>
  ellipse(50, 64, 32, 28, 'none', { stroke: contour, 'stroke-width': 16 }) +
  ellipse(50, 64, 32, 28, 'none', { stroke: fittings, 'stroke-width': 10 }) +
  stroke('M22 58Q26 42 42 38', '#FFF8DC', 3, 0.9) +
  path('M50 2L72 16L66 40H34L28 16Z', shaded(gem), lined()) +
  stroke('M28 16H72M40 16L50 40L60 16L50 3Z', darken(gem, 0.35), 1.8, 0.6) +
  sheen('M36 16L48 5L42 16Z') +
  path('M32 36H68L62 46H38Z', fittings, lined(2.4));

/** A jade disc on a cord. */
export const accessory: Painter = ({ gem }) =>
  stroke('M50 0V16', '#D2513C', 5) +
  circle(50, 14, 5, fittings, lined(2.2)) +
  circle(50, 46, 30, contour) +
  circle(50, 46, 27.5, radialFrom([0.38, 0.3, 0.8], lighten(gem, 0.7), [lighten(gem, 0.2), 0.55], darken(gem, 0.25))) +
  circle(50, 46, 9.5, contour) +
  circle(50, 46, 7, '#1B2830') +
  stroke('M33 32Q38 25 47 23M62 68Q70 62 72 52', '#ffffff', 3, 0.75) +
  stroke('M50 25Q58 27 61 32M31 50Q32 60 40 65', darken(gem, 0.35), 2.2, 0.6) +
  circle(50, 78, 4.5, fittings, lined(2)) +
  path('M45 82H55L58 104Q50 100 42 104Z', downward('#E8634A', '#A22F24'), lined(2.4));
