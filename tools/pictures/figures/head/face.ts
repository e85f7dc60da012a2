/*
 * Builds a face as one SVG string from the names a Look holds for its outline, eyes, brows, mouth,
 * beard and marks. Each name is a key of a table here or in the beards, and the exported types are
 * taken from those keys, so a table and its type cannot drift apart. face looks the pieces up and
 * stacks them, eyesOf chooses between open and closed eyes, and openEye draws a single one. The
 * pieces share one coordinate system; only open eyes are drawn around the origin and then moved
 * into place.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, clipped, d, downward, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';
import { beards } from '#tools/pictures/figures/head/beards';
import type { Look } from '#tools/pictures/figures/look';
import { contour, lined, skinShade } from '#tools/pictures/figures/paint';

// Faces look a little to the right: the right eye is the far one. The chin touches y -149.

export const faces = {
  soft: 'M-31 -193C-33 -170 -21 -155 4 -149C25 -153 37 -169 36 -193C36 -238 -30 -238 -31 -193Z',
  firm: 'M-31 -193C-32 -174 -25 -161 -10 -152Q4 -145 16 -152C29 -161 36 -174 36 -193C36 -238 -30 -238 -31 -193Z',
  square: 'M-32 -193C-33 -174 -31 -162 -20 -152Q4 -143 25 -151C35 -161 38 -174 37 -193C36 -238 -30 -238 -32 -193Z',
  round: 'M-33 -190C-40 -166 -24 -148 3 -147C30 -148 44 -166 38 -190C36 -240 -31 -240 -33 -190Z',
  long: 'M-29 -194C-31 -174 -23 -160 -10 -146Q4 -138 15 -146C27 -160 34 -174 34 -194C35 -238 -29 -238 -29 -194Z',
};
export type Face = keyof typeof faces;

interface EyeForm {
  /**
   * Half the width of the iris in the near eye. The far eye takes 0.86 of it, so 6.4 becomes
   * 5.504.
   */
  rx: number;
  /**
   * Half the height of the whole iris. `open` narrows the gap between the lids but not the iris
   * itself.
   */
  ry: number;
  /** How far the lids are apart, 1 for a whole iris. */
  open?: number;
  /** Degrees by which the outer corners stand higher. */
  slant?: number;
  lashes?: boolean;
}

/**
 * `satisfies` checks the entries while keeping their names for the Eyes type. Being in this table
 * is also what makes eyesOf treat a form as open.
 */
export const openEyes = {
  bright: { rx: 6.4, ry: 8.6, lashes: true },
  keen: { rx: 5.8, ry: 6.6 },
  round: { rx: 7.2, ry: 9 },
  sharp: { rx: 6.4, ry: 7.6, open: 0.6, slant: 10 },
  sly: { rx: 6.6, ry: 8, open: 0.66, slant: 12, lashes: true },
  cool: { rx: 6.4, ry: 8.4, open: 0.76, slant: 4, lashes: true },
  gentle: { rx: 6, ry: 7.4, open: 0.72, slant: -9 },
  sleepy: { rx: 6.4, ry: 7.6, open: 0.46, slant: -6, lashes: true },
  fierce: { rx: 6, ry: 6.4, open: 0.9, slant: 14 },
  small: { rx: 3.6, ry: 4.2 },
} satisfies Record<string, EyeForm>;

/**
 * Plain strokes holding both eyes at their final places, so unlike the open forms they are neither
 * moved, slanted nor narrowed.
 */
const shutEyes = {
  shut: 'M-19 -178Q-10 -170 -1 -177M13 -177Q20 -170 28 -178M-19 -178L-22 -180M28 -178L31 -180',
  laughing: 'M-20 -173Q-11 -184 -2 -174M12 -174Q20 -184 28 -173',
  squeezed: 'M-20 -184L-3 -176L-19 -169M30 -184L13 -176L28 -169',
  /** One is shut, the other barely open. */
  strained: 'M-20 -183L-3 -176L-19 -170M11 -181Q20 -185 30 -179M14 -175Q20 -172 27 -175M20.5 -181V-175',
  spinning:
    'M-10 -177Q-7 -181 -5 -176Q-5 -170 -11 -170Q-18 -171 -18 -178Q-16 -186 -8 -185Q-1 -183 -1 -175' +
    'M20 -177Q23 -181 25 -176Q25 -170 19 -170Q13 -171 13 -178Q14 -186 22 -185Q29 -183 29 -175',
};
/**
 * The two tables must not share a name: the later spread would win here, while eyesOf would still
 * take the open form.
 */
export const eyeForms = { ...openEyes, ...shutEyes };
export type Eyes = keyof typeof eyeForms;

/**
 * Drawn with a stroke of 3; the other closed forms get 4.
 */
const thinLids: Eyes[] = ['shut', 'laughing', 'spinning'];

/**
 * The middle of the eyes, shared with the lenses so that glasses stay level with them.
 */
const HEIGHT = -176.5;

/**
 * Eyes that are closed by their own form ignore `areShut`, so a laughing face keeps its look
 * during a blink.
 */
function eyesOf({ eyes, eye }: Look, areShut: boolean): string {
  if (!(eyes in openEyes))
    return stroke(shutEyes[eyes as keyof typeof shutEyes], contour, thinLids.includes(eyes) ? 3 : 4);
  if (areShut) return stroke(shutEyes.shut, contour, 3);
  const form: EyeForm = openEyes[eyes as keyof typeof openEyes];
  const { slant = 0 } = form;
  // The eyes turn in opposite directions, which lifts both outer corners: a slant of 12 turns the
  // near eye by 12 and the far one by -12. A negative slant lowers them.
  return (
    place(openEye(1, form, eye), { x: -10, y: HEIGHT, turn: slant }) +
    place(openEye(0.86, form, eye), { x: 20, y: HEIGHT, turn: -slant })
  );
}

/** Around (0, 0); `width` narrows the far eye. */
function openEye(width: number, { rx: wide, ry: iris, open = 1, lashes }: EyeForm, colour: string): string {
  const rx = wide * width;
  // Half the gap between the lids. An iris of 7.6 with `open` at 0.6 shows through a gap of 4.56
  // either way from the middle.
  const ry = iris * open;
  // The opening between the lids, as a lower and an upper half ellipse. It serves only as a clip.
  const white = d`M${-rx - 1.8} 0A${rx + 1.8} ${ry + 0.4} 0 0 0 ${rx + 1.8} 0A${rx + 1.8} ${ry + 0.4} 0 0 0 ${-rx - 1.8} 0Z`;
  const lid =
    d`M${-rx - 3} ${-ry * 0.34}Q${-rx * 0.5} ${-ry - 3.6} ${rx * 0.6} ${-ry - 1.6}` +
    d`Q${rx + 1.6} ${-ry * 0.8} ${rx + 2.6} ${-ry * 0.2}Q${rx * 0.4} ${-ry + 1.4} ${-rx * 0.3} ${-ry + 0.6}` +
    d`Q${-rx * 0.9} ${-ry * 0.7} ${-rx - 3} ${-ry * 0.34}Z`;
  // Drawn at full height and cut by the opening, so a half-closed eye hides the top and bottom of
  // the iris instead of squashing it.
  const ball =
    ellipse(0, 0, rx + 2, iris + 1, '#ffffff') +
    ellipse(0.6, 0.2, rx, iris, downward(darken(colour, 0.72), darken(colour, 0.2), lighten(colour, 0.45))) +
    ellipse(0.8, -0.4, rx * 0.42, iris * 0.46, '#1B1420') +
    circle(rx * 0.42, iris * 0.5, 1.2, '#ffffff', { opacity: 0.8 });
  // The main highlight lies outside the clip, so it has to shrink with the gap: a gap of 3.496
  // gives a radius of about 1.19, while wide eyes stop at 2.5. The lid follows to cover the cut
  // upper edge.
  return (
    clipped(white, ball) +
    circle(-rx * 0.32, -ry * 0.42, Math.min(2.5, ry * 0.34), '#ffffff') +
    path(lid, contour) +
    (lashes ? stroke(d`M${-rx - 2.4} ${-ry * 0.4}L${-rx - 5.8} ${-ry * 0.4 - 1.8}`, contour, 1.6) : '')
  );
}

/**
 * Each entry pairs one path for both brows with its stroke width. The colour is left to face,
 * since it depends on the hair.
 */
export const browShapes = {
  soft: ['M-18 -191Q-11 -195 -4 -192M15 -192Q21 -195 27 -191', 1.9],
  strong: ['M-20 -188Q-12 -194 -3 -190M14 -190Q22 -194 29 -188', 3.3],
  thick: ['M-21 -189Q-12 -196 -2 -191M13 -191Q22 -196 30 -189', 5],
  fierce: ['M-21 -195L-2 -187M13 -187L30 -195', 4.6],
  stern: ['M-20 -191L-3 -188M14 -188L28 -191', 3.4],
  worried: ['M-20 -187Q-12 -190 -4 -195M14 -195Q20 -190 28 -187', 2.6],
  arched: ['M-20 -188Q-14 -198 -3 -193M14 -193Q23 -198 29 -188', 2.4],
  raised: ['M-20 -189Q-12 -192 -3 -189M14 -196Q22 -201 29 -194', 3],
  painted: ['M-17 -195L-8 -199M16 -199L25 -196', 6.4],
  bushy: ['M-25 -183Q-20 -193 -3 -190M14 -190Q28 -193 33 -183', 6],
} satisfies Record<string, [data: string, width: number]>;
export type Brows = keyof typeof browShapes;

/**
 * The mouths are built while the module loads, so these two colours have to be declared above
 * them.
 */
const lip = '#9C443C';
const inside = '#6E2630';
/**
 * Finished strings, the same for every look, unlike the marks, which are functions because some
 * take colours from it. In open mouths the teeth or tongue follow the dark inside.
 */
export const mouths = {
  calm: stroke('M2 -160Q7 -158.4 11 -161', lip, 2),
  smile: stroke('M0 -161Q6.5 -156 13 -161.5', '#B4503E', 2.1),
  red: path('M1 -160.5Q4 -163 6.5 -161.6Q9 -163 12 -160.5Q6.5 -155.6 1 -160.5Z', '#C2403C'),
  smirk: stroke('M1 -160Q8 -157.5 14 -163', lip, 2.2),
  grin: path('M-4 -163Q6 -161 17 -164Q14 -153 6 -153Q-2 -153 -4 -163Z', '#ffffff', lined(1.8)),
  laugh:
    path('M-4 -164Q6 -161 17 -164Q15 -150 6 -150Q-2 -150 -4 -164Z', inside, lined(1.8)) +
    path('M1 -153Q6 -158 12 -153Q6 -149 1 -153Z', '#E2766C'),
  roar:
    path('M-8 -165Q6 -169 21 -165Q22 -146 6 -145Q-9 -146 -8 -165Z', inside, lined(2)) +
    path('M-6 -164Q6 -167 19 -164L17 -160Q6 -163 -4 -160Z', '#ffffff') +
    path('M-2 -149Q6 -156 15 -149Q6 -144 -2 -149Z', '#E2766C'),
  clenched:
    path('M-7 -164Q6 -168 20 -164Q22 -150 6 -149Q-9 -150 -7 -164Z', '#ffffff', lined(2.4)) +
    stroke('M-7 -157Q6 -159 20 -157M1 -165V-150M12 -165V-150', contour, 1.5),
  gasp: path('M-1 -159Q6 -166 14 -159Q15 -149 6 -149Q-2 -149 -1 -159Z', inside, lined(1.8)),
  frown: stroke('M1 -158.5Q7 -162.5 13 -158.5', lip, 2.3),
  pout: stroke('M4 -160Q7 -162 10 -160', '#B4503E', 2.8),
};
export type Mouth = keyof typeof mouths;

/**
 * A thin light stroke on a broad one, which leaves a darker rim of 0.95 on each side.
 */
const scar = (data: string): string => stroke(data, '#B4594E', 3) + stroke(data, '#F3C3B0', 1.1);
/**
 * The glass is filled at 0.3 opacity, so the eye behind it stays visible.
 */
const lens = (x: number, r: number): string =>
  circle(x, HEIGHT, r, '#DFF4F2', { 'fill-opacity': 0.3, stroke: '#4A3A34', 'stroke-width': 2.2 });

/** What is on a face besides its features. */
export const marks = {
  blush: () =>
    ellipse(-18, -164, 6.6, 3.6, '#F08A78', { opacity: 0.5 }) + ellipse(27, -164, 5, 3.4, '#F08A78', { opacity: 0.5 }),
  drunk: () => ellipse(4, -168, 27, 6, '#E8584C', { opacity: 0.42 }),
  // Odd positions sit 3.4 lower, so each cheek gets a small zigzag between y -166 and -162.6.
  freckles: () => [-21, -16, -11, 20, 25, 30].map((x, i) => circle(x, -166 + (i % 2) * 3.4, 1.3, '#B4704E')).join(''),
  cheekScar: () => scar('M20 -170L31 -158') + scar('M22 -160L28 -167'),
  eyeScar: () => scar('M-15 -197L-7 -160'),
  browMark: () => path('M4 -212L8 -204L4 -196L0 -204Z', '#D2403A', lined(1.4)),
  // Each petal starts at the origin and is turned before it is moved, so the three fan out from
  // (4, -198).
  browFlower: () =>
    [-38, 0, 38].map((turn) => place(ellipse(0, -5, 2.5, 5, '#D2403A'), { x: 4, y: -198, turn })).join(''),
  warPaint: () => stroke('M-28 -170L-14 -166M-27 -164L-14 -161M34 -170L22 -166M33 -164L22 -161', '#C2403C', 3),
  soot: () =>
    ellipse(-20, -163, 8, 4.4, '#3A3238', { opacity: 0.5 }) + ellipse(16, -169, 5, 3, '#3A3238', { opacity: 0.45 }),
  // Derived from the skin's shade, so the lines suit any skin colour.
  wrinkles: ({ skin }) =>
    stroke(
      'M-25 -171Q-28 -174 -27 -178M33 -171Q35 -174 34 -178M-12 -166Q-15 -162 -13 -158M22 -166Q25 -162 23 -158',
      darken(skinShade(skin), 0.2),
      1.7,
    ),
  glasses: () => lens(-10, 11.5) + lens(21, 10.4) + stroke('M1 -178Q6 -181 11 -178M-21 -178L-33 -181', '#4A3A34', 2.2),
  monocle: () => lens(21, 11) + stroke('M21 -165Q24 -146 34 -142', '#E9B95A', 1.6),
  patch: () =>
    stroke('M-32 -202L38 -172', '#2B2230', 3) +
    path('M8 -187Q21 -192 32 -184Q33 -168 22 -166Q9 -168 8 -187Z', '#3A3040', lined(2)),
  blindfold: ({ second }) =>
    path(
      'M-35 -188Q4 -196 40 -188L39 -167Q4 -174 -34 -167Z',
      downward(lighten(second, 0.3), darken(second, 0.12)),
      lined(2),
    ) + stroke('M-30 -180Q4 -187 36 -180', darken(second, 0.35), 1.5, 0.5),
  // It hides the far eye, so it brings its own dark slit from x 13 to 28, around the place where
  // that eye stands.
  halfMask: ({ trim }) =>
    path(
      'M4 -199Q24 -205 38 -192Q38 -172 30 -163Q18 -164 8 -172Q4 -182 4 -199Z',
      downward(lighten(trim, 0.7), lighten(trim, 0.25)),
      lined(2),
    ) +
    path('M13 -178Q20 -184 28 -178Q20 -172 13 -178Z', '#2B2230') +
    stroke('M20 -169V-164', '#C2403C', 2.4),
  // Painted after beard and mouth, so it covers the mouth, while a long beard still hangs out
  // below.
  mouthCloth: ({ dark }) =>
    path(
      'M-32 -174Q4 -166 37 -174Q36 -154 22 -146Q4 -138 -12 -147Q-31 -156 -32 -174Z',
      downward(lighten(dark, 0.14), darken(dark, 0.25)),
      lined(2.2),
    ) + stroke('M-24 -165Q4 -157 30 -165M-14 -155Q4 -149 20 -155', darken(dark, 0.45), 1.6, 0.6),
  // `fill-opacity` thins only the fill: the mouth shows through, but the outline stays solid.
  veil: ({ robe }) =>
    path('M-30 -172Q4 -164 36 -172Q38 -146 4 -126Q-30 -146 -30 -172Z', lighten(robe, 0.45), {
      ...lined(1.8),
      'fill-opacity': 0.72,
    }) + circle(-30, -172, 2.6, '#E9B95A', lined(1.2)),
  bandage: () =>
    path('M-34 -201Q4 -220 40 -206L39 -194Q4 -208 -33 -189Z', downward('#FFFDF4', '#DCD2BE'), lined(2)) +
    stroke('M-12 -207L-6 -199M16 -211L14 -202', '#B9AC94', 1.6) +
    ellipse(26, -203, 4.4, 2.8, '#C2504A', { opacity: 0.75 }),
  // One drop under each eye, written relative to its x. For -18 it starts between -21 and -15 at y
  // -175 and swells downwards.
  tears: () =>
    [-18, 27]
      .map((x) =>
        path(
          `M${x - 3} -175Q${x - 7} -162 ${x - 5} -153Q${x} -147 ${x + 4} -153Q${x + 6} -162 ${x + 3} -175Z`,
          downward('#E4FAFF', '#6CC4F0'),
          lined(1.4),
        ),
      )
      .join(''),
  // The wider dark stroke beneath gives the stalk an outline of 0.9 on each side.
  straw: () =>
    stroke('M12 -160L34 -152', contour, 3.4) +
    stroke('M12 -160L34 -152', '#C9C46A', 1.6) +
    ellipse(36, -151, 4, 2.4, '#C9C46A', lined(1.4)),
} satisfies Record<string, (look: Look) => string>;
export type Mark = keyof typeof marks;

/** Painted on the skin: what lies over the eyes and the mouth comes last. */
const paintedMarks: readonly Mark[] = ['blush', 'drunk', 'freckles', 'soot', 'warPaint', 'wrinkles'];

/**
 * `eyesShut` closes the eyes for this drawing without touching the look.
 */
export function face(look: Look, eyesShut: boolean): string {
  const { skin, hair, beard } = look;
  const shape = faces[look.face];
  const shade = skinShade(skin);
  const [brow, width] = browShapes[look.brows];
  // Called once with true and once with false, so each mark lands in exactly one of the two
  // layers. Within a layer the order of `look.marks` holds, and later marks cover earlier ones. A
  // mark missing from paintedMarks goes on top and is not clipped to the face.
  const worn = (isPainted: boolean): string =>
    look.marks
      .filter((mark) => paintedMarks.includes(mark) === isPainted)
      .map((mark) => marks[mark](look))
      .join('');
  // Wider than any of the outlines, so that the clip decides where the hair's shadow ends.
  const underHair = path('M-38 -222H42V-198C28 -188 10 -192 -4 -186C-16 -182 -26 -182 -38 -174Z', shade, {
    opacity: 0.4,
  });
  // The order matters: the face covers the inner edges of neck and ear, the clip keeps shadow and
  // painted marks inside the outline, and the beard comes before the mouth so as not to hide it.
  // Patches, masks and cloths come last because they have to cover finished features.
  return (
    path('M-8 -158H14V-142Q3 -134 -8 -142Z', shade, lined(2)) +
    path('M-33 -188C-41 -192 -42 -174 -32 -173Z', skin, lined(2)) +
    path(shape, downward(lighten(skin, 0.25), [skin, 0.6], mix(skin, shade, 0.35)), lined()) +
    clipped(shape, underHair + worn(true)) +
    eyesOf(look, eyesShut) +
    stroke(brow, mix(hair, contour, 0.5), width) +
    stroke('M8.5 -167.5L10.1 -166.1', shade, 1.9) +
    (beard ? beards[beard](hair) : '') +
    mouths[look.mouth] +
    worn(false)
  );
}
