/*
 * Draws a head from a Look as layers of SVG: neck, ear and face, then side locks and fringe, then
 * headgear. Both exports use the same fixed coordinates, with the eyes near y -176 and the neck
 * near -150. The back hair is a string of its own, so that a caller can paint the body between it
 * and the head. Gender, colours and the chosen shapes come from the look, while the positions are
 * written into the code.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, clipped, d, downward, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';
import { fringes, type Gender, type Headgear, type Look } from '#tools/pictures/figures/look';
import { band, contour, lined, skinShade, trim } from '#tools/pictures/figures/paint';

/**
 * A look's `backHair` is an index into these lists, so inserting a shape before the end would
 * change the hair of existing looks. Each gender has four shapes, which makes 0 to 3 the valid
 * range.
 */
const backHairs: Record<Gender, string[]> = {
  male: [
    'M-30 -214C-54 -194 -50 -164 -62 -142C-46 -138 -34 -146 -26 -158L32 -160V-214Z',
    'M-24 -228C-50 -240 -74 -222 -76 -190C-78 -172 -88 -160 -96 -150C-70 -146 -54 -164 -50 -186C-48 -200 -38 -208 -24 -210Z',
    'M-32 -214C-56 -188 -50 -140 -66 -104C-52 -94 -38 -104 -30 -122L30 -140V-214Z',
    'M-32 -214C-54 -190 -48 -148 -58 -118C-46 -110 -34 -120 -28 -134L32 -150V-214Z',
  ],
  female: [
    'M-26 -226C-58 -236 -78 -206 -72 -172C-68 -146 -84 -132 -92 -112C-66 -112 -48 -138 -46 -164C-44 -188 -36 -200 -24 -206Z',
    'M-30 -214C-56 -190 -50 -150 -62 -116C-66 -100 -58 -88 -50 -82C-38 -96 -28 -130 -22 -150L30 -160V-214Z',
    'M-34 -216C-60 -184 -54 -128 -74 -84C-60 -72 -46 -84 -38 -96C-30 -84 -16 -92 -12 -104L34 -120C48 -150 46 -190 38 -214Z',
    'M-34 -214C-58 -184 -50 -134 -64 -92C-50 -82 -38 -92 -32 -104L32 -126C46 -152 46 -190 38 -214Z',
  ],
};

/**
 * The gradient starts darker than the hair colour and darkens further, which sets it behind the
 * locks and the fringe, whose gradients start at that colour or lighter.
 */
export const backHair = ({ gender, backHair, hair }: Look): string =>
  path(backHairs[gender][backHair], downward(darken(hair, 0.1), darken(hair, 0.35)), lined());

/** Face, locks, fringe and headgear, turning about the neck. */
export function head(look: Look, eyesShut = false): string {
  const { gender, hair, fringe, headgear } = look;
  // Lengths of the near and the far lock. From the root at y -192, a length of 66 reaches down to
  // -126 and one of 36 to -156.
  const [left, right] = gender === 'female' ? [66, 58] : [44, 36];
  // Drawn at full size and shrunk as a whole at the end, about (3, -150). A bun centred at y -246
  // stands 96 above that point and ends up 96 * 0.94 = 90.24 above it, at -240.24.
  const drawing =
    face(look, eyesShut) +
    sideLock(-33, left, -7, hair) +
    sideLock(38, right, 6, hair) +
    path(fringes[fringe], downward(lighten(hair, 0.28), [hair, 0.4], darken(hair, 0.25)), lined()) +
    stroke('M-27 -206C-20 -222 -6 -228 8 -227', lighten(hair, 0.6), 4.4, 0.5) +
    stroke('M18 -226C25 -223 30 -217 33 -209', lighten(hair, 0.6), 3.2, 0.35) +
    headgearParts[headgear](look);
  // The shapes were drawn a little too large for the body: they shrink towards the neck.
  return place(place(drawing, { x: -3, y: 150 }), { x: 3, y: -150, scale: 0.94 });
}

/**
 * The sign of `swing` tells which way the tip bends and its size how broad the lock is, so 0 would
 * flatten the lock into a line.
 */
function sideLock(x: number, length: number, swing: number, hair: string): string {
  const y = -192;
  const width = Math.abs(swing);
  const side = Math.sign(swing);
  // One curve runs from the root to the tip and the other returns on the side of the face. For x
  // -33, length 66 and swing -7 the tip is at (-40.7, -126), and the control points of the way
  // back are at x -28.1 and -26.7.
  const shape =
    d`M${x} ${y}C${x + swing} ${y + length * 0.3} ${x + swing * 0.2} ${y + length * 0.7} ${x + swing * 1.1} ${y + length}` +
    d`C${x - side * width * 0.7} ${y + length * 0.8} ${x - side * width * 0.9} ${y + length * 0.35} ${x} ${y}Z`;
  return path(shape, downward(hair, darken(hair, 0.2)), lined(2));
}

/**
 * Neck and ear are painted first, so that the face covers their inner edges. Eyes, brows, nose and
 * mouth follow the shadow, which would otherwise tint them.
 */
function face({ gender, skin, eye }: Look, eyesShut: boolean): string {
  const female = gender === 'female';
  const shade = skinShade(skin);
  // The outlines share the forehead and differ below y -193: the first tapers to a chin at (4,
  // -149), the second has a jaw from x -10 to 16 whose curve dips to -148.5.
  const shape = female
    ? 'M-31 -193C-33 -170 -21 -155 4 -149C25 -153 37 -169 36 -193C36 -223 -30 -223 -31 -193Z'
    : 'M-31 -193C-32 -174 -25 -161 -10 -152Q4 -145 16 -152C29 -161 36 -174 36 -193C36 -223 -30 -223 -31 -193Z';
  const neck = path('M-8 -158H14V-142Q3 -134 -8 -142Z', shade, lined(2));
  const ear = path('M-33 -188C-41 -192 -42 -174 -32 -173Z', skin, lined(2));
  // The shadow of the hair on the forehead. It runs past the face on both sides and relies on
  // being clipped to the outline.
  const underHair = path('M-34 -222H40V-196C28 -186 10 -190 -4 -184C-16 -180 -26 -180 -34 -172Z', shade, {
    opacity: 0.42,
  });
  const blush =
    ellipse(-18, -164, 6.6, 3.6, '#F08A78', { opacity: 0.42 }) +
    ellipse(27, -164, 5, 3.4, '#F08A78', { opacity: 0.42 });
  return (
    neck +
    ear +
    path(shape, downward(lighten(skin, 0.25), [skin, 0.6], mix(skin, shade, 0.35)), lined()) +
    clipped(shape, underHair + (female ? blush : '')) +
    (eyesShut ? shutEyes : openEye(-10, 1, female, eye) + openEye(20, 0.86, female, eye)) +
    (female ? softBrows : strongBrows) +
    stroke('M8.5 -167.5l1.6 1.4', shade, 1.8) +
    (female ? stroke('M3 -160.5Q6.5 -157.5 10 -160.5', '#B4503E', 2) : stroke('M2 -160Q7 -158.4 11 -161', '#8A4038', 2))
  );
}

/**
 * One path holds both eyes, at fixed places. These constants can stand below face because it reads
 * them when called, after the module has loaded.
 */
const shutEyes =
  stroke('M-19 -178Q-10 -170 -1 -177M13 -177Q20 -170 28 -178', contour, 3) +
  stroke('M-19 -178l-3 -2M28 -178l3 -2', contour, 2);
/**
 * Brows take the contour colour and so do not follow the hair.
 */
const softBrows = stroke('M-18 -191Q-11 -195 -4 -192M15 -192Q21 -195 27 -191', contour, 1.8);
const strongBrows = stroke('M-20 -188Q-12 -194 -3 -190M14 -190Q22 -194 29 -188', contour, 3.2);

/** `width` narrows the far eye. */
function openEye(x: number, width: number, female: boolean, colour: string): string {
  // Radii of the iris and the height of its middle. A `width` of 0.86 narrows a radius of 6.4 to
  // 5.504 and leaves the height alone.
  const [rx, ry, y] = female ? [6.4 * width, 8.6, -176] : [5.8 * width, 6.4, -177];
  const iris = downward(darken(colour, 0.72), darken(colour, 0.2), lighten(colour, 0.45));
  // A closed crescent: two curves pass over the eye from the left corner to the right, and two
  // return a little lower.
  const lid =
    d`M${x - rx - 3} ${y - ry * 0.34}Q${x - rx * 0.5} ${y - ry - 3.6} ${x + rx * 0.6} ${y - ry - 1.6}` +
    d`Q${x + rx + 1.6} ${y - ry * 0.8} ${x + rx + 2.6} ${y - ry * 0.2}Q${x + rx * 0.4} ${y - ry + 1.4} ${x - rx * 0.3} ${y - ry + 0.6}` +
    d`Q${x - rx * 0.9} ${y - ry * 0.7} ${x - rx - 3} ${y - ry * 0.34}Z`;
  // Nothing is clipped here, so the lid has to come after the iris to cover its upper edge.
  return (
    ellipse(x, y, rx + 1.6, ry + 0.4, '#ffffff') +
    ellipse(x + 0.6, y + 0.2, rx, ry, iris) +
    ellipse(x + 0.8, y - 0.4, rx * 0.42, ry * 0.46, '#1B1420') +
    circle(x - rx * 0.32, y - ry * 0.42, female ? 2.5 : 2.1, '#ffffff') +
    circle(x + rx * 0.42, y + ry * 0.5, 1.2, '#ffffff', { opacity: 0.8 }) +
    path(lid, contour) +
    (female ? stroke(d`M${x - rx - 2.4} ${y - ry * 0.4}l-3.4 -1.8`, contour, 1.6) : '')
  );
}

// Headgear

const bun = (x: number, y: number, r: number, hair: string): string =>
  circle(x, y, r, downward(lighten(hair, 0.3), darken(hair, 0.15)), lined()) +
  stroke(
    d`M${x - r * 0.5} ${y - r * 0.1}A${r * 0.5} ${r * 0.5} 0 0 1 ${x + r * 0.1} ${y - r * 0.55}`,
    lighten(hair, 0.6),
    2.6,
    0.6,
  );

const blossom = (x: number, y: number): string => {
  // The petal's middle stands 4.6 above the origin, so turns in steps of 72 degrees spread five of
  // them around it. The flower is moved to (x, y) only after that.
  const petal = ellipse(0, -4.6, 3.4, 5, '#FFC2D6', { stroke: contour, 'stroke-width': 1.2 });
  const petals = [0, 72, 144, 216, 288].map((turn) => place(petal, { turn }));
  return place(petals.join('') + circle(0, 0, 2.6, trim), { x, y });
};

/**
 * Keyed by Headgear, so the compiler demands a drawing for each new kind. Where there is a bun it
 * is painted first, and the ornament lies across it.
 */
const headgearParts: Record<Headgear, (look: Look) => string> = {
  topknot: ({ hair }) =>
    bun(2, -246, 12, hair) + path('M-12 -240Q2 -232 16 -240L17 -250Q2 -243 -14 -250Z', trim, lined(2)),
  crown: ({ hair }) =>
    bun(0, -246, 12, hair) +
    path('M-14 -240Q0 -232 14 -240L12 -252L6 -246L0 -258L-6 -246L-12 -252Z', trim, lined(2)) +
    circle(0, -243, 2.6, '#FF7A5C'),
  browBand: ({ dark }) =>
    path('M-36 -206C-22 -224 26 -226 40 -206L38 -198C24 -214 -18 -214 -34 -197Z', dark, lined(2)) +
    circle(4, -216, 4.4, trim, lined(1.8)),
  hairpin: ({ hair }) =>
    bun(0, -245, 11, hair) + band('M-22 -250L24 -240', '#8FE3C4', 3.2) + circle(-23, -250, 4, trim, lined(1.6)),
  scholarCap: ({ dark }) =>
    path(
      'M-22 -228C-20 -258 -12 -268 2 -268C18 -268 25 -258 27 -228C12 -220 -8 -220 -22 -228Z',
      downward(lighten(dark, 0.15), darken(dark, 0.2)),
      lined(),
    ) +
    stroke('M-20 -236Q3 -226 25 -236', trim, 3) +
    path('M3 -256l5 7l-5 7l-5 -7Z', '#8FE3F0', lined(1.8)),
  tiara: () =>
    path('M-30 -214C-16 -232 22 -234 36 -214L33 -206C20 -222 -14 -222 -27 -206Z', trim, lined(2)) +
    path('M2 -236L9 -224L3 -214L-4 -224Z', '#FF7A5C', lined(1.8)),
  feather: ({ robe }) =>
    path('M-36 -204C-22 -222 26 -224 40 -204L38 -197C24 -213 -18 -212 -34 -196Z', robe, lined(2)) +
    path('M-34 -206C-52 -216 -58 -234 -54 -250C-40 -244 -30 -228 -28 -210Z', '#F3EBD2', lined(2)) +
    stroke('M-32 -208C-42 -220 -48 -234 -52 -246', '#8FA88A', 1.6),
  // The buns stand 27 to either side of x 3, the line towards which the head shrinks. The far one
  // is a little smaller.
  blossomBuns: ({ hair }) =>
    bun(-24, -238, 13, hair) +
    bun(30, -238, 12, hair) +
    path('M-40 -232C-50 -226 -52 -210 -46 -196C-44 -208 -40 -218 -32 -224Z', '#F08AA8', lined(1.8)) +
    blossom(-24, -250) +
    blossom(30, -249) +
    path('M4 -211l5 7l-5 8l-5 -8Z', '#8FE3F0', lined(1.6)),
  // The cord drops from the pin at x 38 to y -232, where the bead around -230 covers its end.
  jadePin: ({ hair }) =>
    bun(2, -247, 13, hair) +
    path('M-14 -238Q2 -230 18 -238L20 -250Q2 -242 -16 -250Z', '#8FD6EE', lined(2)) +
    band('M14 -246L40 -252', trim, 2.6) +
    stroke('M38 -250V-232', trim, 1.6) +
    circle(38, -230, 3, '#8FD6EE', lined(1.4)) +
    circle(41, -252, 3.4, '#FFC2D6', lined(1.4)),
};
