/*
 * Draws a floating, hooded figure with a straw hat and a lantern as four SVG parts, in five
 * palettes. The family entry holds the measures and calls one function per part, and each function
 * turns the chosen palette into shapes whose later pieces cover the earlier ones. All parts share
 * one coordinate system with y 0 at the bottom and heights negative.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { between, circle, halo, path, place, radial, rect, stroke } from '#tools/pictures/drawing/svg';
import { cloth, contour, lined } from '#tools/pictures/figures/paint';
import { type Family, glowingEye, type MonsterPaint } from '#tools/pictures/monsters/paint';

/**
 * The eye points are the same centres that `head` passes to `glowingEye`, so the two places must
 * change together.
 */
export const wraith: Family = {
  width: 40,
  face: [5, -142, 82],
  eyes: {
    part: 'head',
    box: [-30, -156, 68, 46],
    at: [
      [-4, -136],
      [20, -136],
    ],
  },
  paints: [
    { body: '#5C6FA0', second: '#E9DDBE', dark: '#2E3558', glow: '#9CF5B4' },
    { body: '#8A4A5C', second: '#E9C9A0', dark: '#4A2434', glow: '#FFB46B' },
    { body: '#4A7A6E', second: '#C9D8B0', dark: '#24443E', glow: '#8FE8FF' },
    { body: '#6A5A86', second: '#D8CFE0', dark: '#382C50', glow: '#E8A0FF' },
    { body: '#5A6066', second: '#E0D2B4', dark: '#2C3138', glow: '#FFE08A' },
  ],
  // The part functions are constants defined further down. That works because this function runs
  // only when called, after the module has loaded.
  parts: (paint) => [
    { name: 'robe', joint: [2, -120], svg: robe(paint) },
    { name: 'sleeves', joint: [2, -118], svg: sleeves(paint) },
    { name: 'head', joint: [4, -114], svg: head(paint) },
    { name: 'lantern', joint: [66, -90], svg: lantern(paint) },
  ],
};

/**
 * The aura fades to nothing at its rim, so its circle shows no edge. The robe's gradient ends at
 * the hem in half-transparent glow, which makes the figure dissolve towards the ground.
 */
const robe = ({ body, glow }: MonsterPaint): string =>
  circle(0, -92, 96, radial([glow, 0, 0.28], [glow, 0.6, 0.1], [glow, 1, 0])) +
  path(
    'M-26 -128C-46 -96 -58 -60 -66 -18C-58 -26 -54 -22 -50 -8C-42 -26 -36 -22 -30 -4C-24 -22 -16 -20 -8 -2' +
      'C-2 -20 6 -22 14 -6C18 -24 26 -26 34 -14C36 -30 42 -32 50 -26C44 -60 38 -96 30 -128Z',
    between([0, -128], [0, 0], [lighten(body, 0.2), 0], [body, 0.4], [darken(body, 0.3), 0.75], [glow, 1, 0.55]),
    lined(),
  ) +
  stroke(
    'M-20 -110C-30 -80 -36 -56 -42 -30M-4 -104C-6 -76 -10 -50 -14 -26M18 -108C24 -80 26 -56 30 -34',
    darken(body, 0.45),
    2.2,
    0.55,
  );

const sleeves = ({ body }: MonsterPaint): string =>
  path(
    'M-22 -122C-44 -118 -62 -96 -74 -68C-64 -72 -60 -66 -60 -56C-50 -66 -46 -62 -42 -52C-36 -70 -22 -88 -14 -96Z',
    cloth(body),
    lined(),
  ) +
  path(
    'M22 -124C42 -124 56 -112 70 -96C64 -92 66 -86 70 -76C58 -80 54 -74 52 -64C42 -76 28 -86 16 -92Z',
    cloth(body),
    lined(),
  );

/**
 * The mouth flips with `isDead`: alive, its middle lies below its ends at y -121 and it smiles;
 * dead, its middle lies above its ends at -116 and it droops.
 */
function head({ second, dark, glow, isDead }: MonsterPaint): string {
  const face =
    path('M-28 -156C-30 -124 -10 -108 6 -108C24 -108 38 -124 36 -156Z', '#151A2C', lined()) +
    path('M-10 -112L6 -84L20 -112Q6 -104 -10 -112Z', dark, lined(2)) +
    glowingEye(-4, -136, 5, glow, isDead) +
    glowingEye(20, -136, 4.6, glow, isDead) +
    stroke(isDead ? 'M2 -116Q9 -121 16 -116' : 'M0 -121Q9 -116 17 -121', glow, 2, 0.8);
  const straw = between([-40, -190], [50, -130], lighten(second, 0.25), second, darken(second, 0.35));
  const hat =
    path('M-62 -140C-40 -150 -18 -176 4 -190C26 -176 48 -152 72 -142C50 -128 -38 -126 -62 -140Z', straw, lined()) +
    stroke(
      'M4 -188C-8 -170 -26 -148 -34 -136M4 -188C2 -168 0 -148 -2 -132M4 -188C16 -170 30 -150 40 -136',
      darken(second, 0.4),
      2,
      0.5,
    ) +
    circle(4, -190, 5, '#C8322E', lined(2));
  const charm =
    path('M-2 -150L16 -152L18 -112L0 -110Z', '#F6D36B', lined(1.8)) +
    stroke('M4 -146L12 -147M8 -147V-116M3 -138Q9 -132 14 -138M4 -126L13 -127', '#C8322E', 2);
  // The hat is raised by 14. The charm is drawn at head height and lowered by 62, to about y -88
  // to -48 on the chest, yet it stays part of the head.
  return face + place(hat, { y: -14 }) + place(charm, { x: -6, y: 62, turn: 3 });
}

/**
 * The cord is stroked at 4 and then at 2, which leaves an outline of 1 on either side. It starts
 * at the joint.
 */
const lantern = ({ dark, glow }: MonsterPaint): string =>
  stroke('M66 -90V-74', contour, 4) +
  stroke('M66 -90V-74', '#B58A52', 2) +
  halo(66, -52, 40, glow, 0.6) +
  path('M52 -72H80Q90 -54 80 -34H52Q42 -54 52 -72Z', between([0, -72], [0, -34], lighten(glow, 0.6), glow), lined()) +
  rect(52, -77, 28, 6, 2, dark, lined(2)) +
  rect(52, -35, 28, 6, 2, dark, lined(2)) +
  stroke('M60 -70Q55 -54 60 -36M72 -70Q77 -54 72 -36', darken(glow, 0.35), 1.6, 0.6) +
  stroke('M66 -28V-14', '#C8322E', 3);
