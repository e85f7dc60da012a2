/*
 * Draws what sits on a head as strings of SVG markup, through a table of functions that each take
 * the whole Look and use only the colours they need. Small helpers draw a petal, leaf, star or
 * bell around the origin, and `place` then moves, turns, scales or mirrors it into position.
 * Within an entry the order of the joined strings is the order of painting, so ties, plumes and
 * ears come before the piece that hides their ends, and knots, jewels and pins come last. The
 * coordinates are fixed in the head's space, with smaller y higher up, and don't adapt to the
 * chosen front hair.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, d, downward, ellipse, path, place, rect, slanting, stroke } from '#tools/pictures/drawing/svg';
import { bun } from '#tools/pictures/figures/head/hair';
import type { Look } from '#tools/pictures/figures/look';
import { band, cloth, contour, lined, shining } from '#tools/pictures/figures/paint';

// What a head wears, drawn over its hair, whose top lies at y -240.

const gold = '#E9B95A';
/**
 * Shared by `strawHat` and `veilHat`, so a change shows on both.
 */
const straw = slanting('#F2DFA6', '#CFA55C', '#94683A');

/**
 * `length` sets the scale of the whole flower, but a petal reaches 1.24 times as far: at length 15
 * its tip is 18.6 from the middle.
 */
const petals = (colour: string, count: number, length: number, heart: string): string => {
  // The centre lies exactly one vertical radius above the origin, so the foot of the petal touches
  // (0, 0) and every turn swings it around the middle of the flower.
  const petal = ellipse(0, -length * 0.62, length * 0.42, length * 0.62, slanting(lighten(colour, 0.4), colour), {
    stroke: contour,
    'stroke-width': 1.3,
  });
  // Spreads the petals evenly over the full circle, in degrees: five petals stand at 0, 72, 144,
  // 216 and 288.
  const turns = Array.from({ length: count }, (_, i) => (i * 360) / count);
  // The heart comes last to cover the point where the petals meet.
  return turns.map((turn) => place(petal, { turn })).join('') + circle(0, 0, length * 0.32, heart, lined(1.2));
};
const blossom = (x: number, y: number): string => place(petals('#FFB3CC', 5, 7.4, gold), { x, y });

/**
 * The leaf lies along the x axis with its stem at the origin, so `turn` swings it around the stem:
 * 0 points right, negative angles lift it and angles a little over 180 point up to the left. The
 * vein starts at x 2 and ends at 0.8 of the length, so a leaf has to be longer than 2.5 for it to
 * run forwards.
 */
const leaf = (x: number, y: number, turn: number, length: number, colour: string): string =>
  place(
    path(
      d`M0 0C${length * 0.3} ${-length * 0.42} ${length * 0.8} ${-length * 0.36} ${length} 0C${length * 0.8} ${length * 0.3} ${length * 0.3} ${length * 0.3} 0 0Z`,
      slanting(lighten(colour, 0.4), colour),
      lined(1.8),
    ) + stroke(d`M2 0H${length * 0.8}`, darken(colour, 0.3), 1.3, 0.8),
    { x, y, turn },
  );

/**
 * One antler with its foot at the origin, 66 high. The other of the pair is this path mirrored.
 */
const antler =
  'M0 0C6 -12 8 -22 6 -34L16 -42L10 -44L8 -40C4 -48 -2 -56 -6 -66L-10 -66C-9 -56 -7 -50 -4 -42L-14 -50L-18 -48C-12 -40 -6 -34 -4 -28C-4 -18 -6 -8 -8 0Z';

const star = (x: number, y: number, size: number): string =>
  place(path('M0 -9L2.6 -3L9 -2.6L4 1.6L5.6 8L0 4.4L-5.6 8L-4 1.6L-9 -2.6L-2.6 -3Z', '#FFE27A', lined(1.4)), {
    x,
    y,
    scale: size,
  });

const fur = (data: string, colour: string): string => path(data, downward(lighten(colour, 0.5), colour), lined(2));

/**
 * A single right wing, an upper and a lower lobe with a spot on each. Its root is at the origin,
 * so flipping it in x gives a left wing that meets it there.
 */
const wing = (colour: string): string =>
  path(
    'M0 0C10 -24 34 -30 44 -18C40 -4 22 2 4 4C22 6 28 18 20 26C8 26 0 14 0 0Z',
    slanting(lighten(colour, 0.55), colour),
    lined(1.8),
  ) +
  circle(27, -14, 4, lighten(colour, 0.75)) +
  circle(14, 14, 3, lighten(colour, 0.75));
/** A butterfly whose body stands upright. */
export const butterfly = (x: number, y: number, scale: number, colour: string): string =>
  place(wing(colour) + place(wing(colour), { scale: [-1, 1] }) + rect(-1.8, -8, 3.6, 22, 1.8, contour), {
    x,
    y,
    scale,
  });

/**
 * The top of the bell is 8 above the given point, so a cord should end a little below y - 8 to
 * look attached.
 */
const bell = (x: number, y: number): string =>
  place(
    path('M-5 4C-5 -4 -3 -8 0 -8C3 -8 5 -4 5 4Z', shining(gold), lined(1.4)) + circle(0, 5.4, 1.9, '#A33A2C', lined(1)),
    { x, y },
  );

/**
 * A Look may list several of these at once. The wardrobe mixes their names with beards, marks and
 * extras in one column, so a new key must not repeat a key of those tables, or one word would
 * switch on both. Entries that ignore the Look may leave out the parameter and still fit the type.
 */
export const headgears = {
  // The bun spans y -258 to -234, so its lower part sinks below the crown at -240. The tie comes
  // after it and wraps that base.
  topknot: ({ hair, trim }) =>
    bun(2, -246, 12, hair) + path('M-12 -240Q2 -232 16 -240L17 -250Q2 -243 -14 -250Z', trim, lined(2)),
  bun: ({ hair }) => bun(2, -244, 13, hair),
  sideBun: ({ hair }) => bun(-30, -226, 15, hair),
  // The points reach y -264, above the top of the bun at -258, so the hair shows between them but
  // not over them.
  crown: ({ hair, trim }) =>
    bun(0, -246, 12, hair) +
    path('M-16 -240Q0 -231 16 -240L14 -256L7 -248L0 -264L-7 -248L-14 -256Z', shining(trim), lined(2)) +
    circle(0, -244, 3, '#FF7A5C', lined(1)),
  // The petal veins are a darker shade of `trim`, so they stay visible whatever metal the figure
  // wears. The pin is drawn last and passes in front of the crown.
  lotusCrown: ({ hair, trim }) =>
    bun(1, -246, 12, hair) +
    path(
      'M1 -236C-10 -236 -20 -242 -24 -254C-16 -254 -12 -252 -9 -248C-10 -258 -5 -266 1 -272C7 -266 12 -258 11 -248C14 -252 18 -254 26 -254C22 -242 12 -236 1 -236Z',
      shining(trim),
      lined(2),
    ) +
    stroke('M1 -268V-240M-9 -248Q-6 -242 -2 -238M11 -248Q8 -242 4 -238', darken(trim, 0.35), 1.5) +
    band('M-26 -244L28 -240', '#8FE3C4', 2.6),
  // The ends at x -37 and 41 are those of the forehead. `tiedBand`, `feather`, `antlers` and
  // `goggles` use the same two, so a change to the width of the head touches them all.
  browBand: ({ dark, trim }) =>
    path('M-37 -206C-22 -224 26 -226 41 -206L39 -197C24 -214 -18 -214 -35 -196Z', dark, lined(2)) +
    circle(4, -216, 4.6, trim, lined(1.8)),
  // The loose ends are drawn first, and the band then covers the place where they are tied at x
  // -34.
  tiedBand: ({ robe, second }) =>
    path(
      'M-34 -204C-52 -206 -66 -196 -84 -200C-74 -190 -62 -188 -52 -190C-60 -182 -68 -178 -78 -176C-60 -172 -44 -182 -34 -194Z',
      second,
      lined(2),
    ) +
    path(
      'M-37 -206C-22 -224 26 -226 41 -206L39 -196C24 -213 -18 -213 -35 -195Z',
      downward(lighten(second, 0.2), darken(second, 0.12)),
      lined(2),
    ) +
    circle(4, -215, 2.6, robe),
  // The pin follows the bun and so crosses in front of it; the knob then hides its left end.
  hairpin: ({ hair, trim }) =>
    bun(0, -245, 11, hair) + band('M-24 -251L26 -240', '#8FE3C4', 3.2) + circle(-25, -251, 4.2, trim, lined(1.6)),
  brushPin: ({ hair }) =>
    bun(2, -244, 14, hair) +
    band('M-34 -256L34 -232', '#7A4A34', 3) +
    path('M-33 -260L-31 -252C-40 -250 -48 -254 -54 -262C-46 -262 -38 -262 -33 -260Z', '#2B2230', lined(1.4)),
  scholarCap: ({ dark, trim }) =>
    path(
      'M-30 -222C-28 -260 -18 -270 2 -270C24 -270 33 -260 35 -222C16 -212 -12 -212 -30 -222Z',
      downward(lighten(dark, 0.15), darken(dark, 0.2)),
      lined(),
    ) +
    stroke('M-28 -232Q3 -222 33 -232', trim, 3) +
    path('M3 -258L9 -249L3 -240L-3 -249Z', '#8FE3F0', lined(1.8)),
  squareCap: ({ dark, trim }) =>
    path('M-40 -208L-34 -262L4 -272L44 -262L46 -208Q4 -222 -40 -208Z', cloth(dark), lined()) +
    stroke('M4 -270V-216M-38 -222Q4 -236 45 -222', darken(dark, 0.4), 2, 0.8) +
    rect(-3, -236, 14, 12, 2, shining(trim), lined(1.8)),
  // Three layers from back to front: the side wings, the raised crown, then the cap. The cap has
  // to be last because it covers the inner ends of the wings and the flat base of the crown at y
  // -240.
  gauzeHat: ({ dark, trim }) =>
    path(
      'M-34 -234C-52 -240 -70 -240 -82 -236C-70 -228 -52 -226 -34 -228ZM40 -234C58 -240 76 -240 88 -236C76 -228 58 -226 40 -228Z',
      darken(dark, 0.3),
      lined(2),
    ) +
    path('M-16 -240C-16 -266 24 -266 24 -240Z', downward(lighten(dark, 0.12), darken(dark, 0.35)), lined()) +
    path(
      'M-37 -204C-42 -236 -22 -248 4 -248C32 -248 48 -236 43 -204Q4 -220 -37 -204Z',
      downward(lighten(dark, 0.1), darken(dark, 0.35)),
      lined(),
    ) +
    circle(4, -222, 4.4, trim, lined(1.6)),
  // `bun` serves here as the knob on top, in a fixed brown instead of the hair colour.
  daoCap: ({ dark }) =>
    path(
      'M-36 -208C-40 -238 -20 -250 4 -250C30 -250 48 -238 43 -208Q4 -224 -36 -208Z',
      downward(lighten(dark, 0.1), darken(dark, 0.3)),
      lined(),
    ) +
    bun(4, -254, 9, '#5A4038') +
    path('M-4 -226H12V-214H-4Z', '#8FE3C4', lined(1.8)),
  // The straws fan out from the peak at (3, -270), with two arcs across them for the weave. The
  // red knob spans y -277 to -269 and so covers the point where they all start.
  strawHat: () =>
    path('M-74 -208Q-26 -232 3 -274Q34 -232 80 -208Q40 -190 3 -190Q-34 -190 -74 -208Z', straw, lined()) +
    stroke(
      'M3 -270Q-14 -222 -40 -196M3 -270Q-2 -226 -10 -191M3 -270Q12 -226 22 -191M3 -270Q26 -224 52 -198M-46 -220Q3 -206 54 -220M-26 -238Q3 -230 34 -238',
      '#7A5430',
      1.5,
      0.6,
    ) +
    circle(3, -273, 4, '#C2403C', lined(1.8)),
  // The two veils come before the hat, whose brim hides their straight upper edges at y -214 and
  // -212. Their fill is partly see-through, so hair and shoulders show behind them; `fill-opacity`
  // leaves the outline at full strength.
  veilHat: ({ robe }) =>
    path('M-62 -214V-128Q-52 -120 -40 -126V-212ZM68 -214V-128Q58 -120 46 -126V-212Z', lighten(robe, 0.62), {
      ...lined(1.8),
      'fill-opacity': 0.7,
    }) +
    path(
      'M-70 -212Q-40 -226 -26 -230Q-20 -258 3 -260Q28 -258 34 -230Q48 -226 76 -212Q40 -196 3 -196Q-34 -196 -70 -212Z',
      straw,
      lined(),
    ) +
    stroke('M-26 -230Q3 -218 34 -230', '#7A5430', 2.4),
  // The plume and cheek guards go first, and the dome then overlaps the root of the plume. The
  // knob at (4, -256) finishes the joint between the two.
  helmet: ({ trim, robe }) =>
    path(
      'M3 -258C-14 -276 -50 -282 -74 -250C-64 -254 -58 -252 -52 -248C-44 -258 -22 -258 0 -246Z',
      cloth(robe),
      lined(),
    ) +
    path(
      'M-41 -200L-46 -160Q-40 -150 -30 -148L-28 -196ZM47 -200L51 -160Q46 -150 36 -148L34 -196Z',
      shining('#8494A4'),
      lined(2.2),
    ) +
    path(
      'M-42 -198C-48 -240 -24 -254 4 -254C34 -254 56 -240 49 -198Q26 -214 4 -214Q-20 -214 -42 -198Z',
      shining('#8FA0AE'),
      lined(),
    ) +
    stroke('M-40 -206Q4 -228 47 -206', trim, 4) +
    path('M4 -236L11 -222L4 -208L-3 -222Z', shining(trim), lined(1.8)) +
    circle(4, -256, 5, trim, lined(1.8)),
  // The outline runs over the outside and back along the inside, which leaves the face open
  // without cutting a hole. The trim repeats the inner edge a few units further out, so both
  // curves must change together.
  hood: ({ dark, trim }) =>
    path(
      'M-46 -142C-66 -206 -46 -250 2 -262C52 -252 74 -206 54 -142L42 -146C50 -186 42 -212 5 -217C-30 -213 -40 -186 -34 -146Z',
      cloth(dark),
      lined(),
    ) + stroke('M-36 -150C-42 -186 -32 -213 5 -219C44 -213 52 -186 44 -150', trim, 2.2, 0.9),
  // The knot at the left precedes the scarf that covers its root. The dots alternate between two
  // rows, at y -222, -232, -222 and -232.
  headscarf: ({ robe, second }) =>
    path('M-36 -208L-62 -216L-56 -202L-66 -190L-38 -196Z', cloth(robe), lined(2)) +
    path(
      'M-40 -192C-48 -234 -26 -245 4 -245C38 -245 54 -232 46 -192Q28 -211 4 -212Q-24 -211 -40 -192Z',
      cloth(robe),
      lined(),
    ) +
    [-22, -6, 12, 30].map((x, i) => circle(x, -222 - (i % 2) * 10, 2.6, second, { opacity: 0.85 })).join(''),
  // The fur rim is painted over the cap and hides its straight lower edge at y -218.
  furHat: ({ robe, second, trim }) =>
    path('M-32 -218C-34 -258 -10 -268 4 -274C20 -268 44 -258 40 -218Z', cloth(robe), lined()) +
    stroke('M4 -270V-222', trim, 2.6) +
    fur(
      'M-44 -196C-54 -206 -46 -216 -42 -216C-44 -226 -30 -230 -24 -226C-18 -234 -4 -234 0 -228C6 -236 20 -234 24 -227C34 -232 46 -226 46 -217C56 -214 56 -202 48 -196C40 -202 32 -206 22 -204C12 -210 -4 -210 -12 -205C-24 -208 -36 -204 -44 -196Z',
      second,
    ),
  // Ears first, each with a lining in the second colour, then the hood, which covers their feet
  // and leaves the tips up to y -272 standing free. The face opening works as in `hood`.
  foxHood: ({ robe, second }) =>
    path('M-44 -226L-50 -272L-18 -246ZM50 -226L58 -272L26 -246Z', cloth(robe), lined()) +
    path('M-42 -236L-44 -258L-28 -246ZM48 -236L51 -258L36 -246Z', second) +
    path(
      'M-46 -150C-58 -212 -42 -252 4 -253C52 -252 68 -212 54 -150L43 -156C48 -190 40 -212 5 -216C-30 -212 -38 -190 -35 -156Z',
      cloth(robe),
      lined(),
    ) +
    stroke('M-39 -160C-44 -194 -32 -215 5 -220C42 -215 52 -194 47 -160', second, 4.4),
  tiara: ({ trim }) =>
    path('M-31 -214C-16 -232 22 -234 37 -214L34 -205C20 -222 -14 -222 -28 -205Z', shining(trim), lined(2)) +
    path('M2 -238L10 -224L3 -212L-5 -224Z', '#FF7A5C', lined(1.8)),
  // The cords hang from the wings at x -44 and 54 and end at y -214, where the beads centred at
  // -212 cover their ends.
  phoenix: ({ hair, trim }) =>
    bun(2, -246, 13, hair) +
    path(
      'M2 -236C-14 -238 -40 -244 -54 -264C-42 -264 -36 -262 -30 -258C-34 -266 -34 -272 -32 -280C-18 -272 -8 -262 0 -254C2 -264 4 -272 8 -282C14 -272 14 -262 10 -252C20 -262 30 -270 42 -276C42 -268 40 -262 38 -258C46 -262 52 -262 62 -262C46 -244 20 -238 2 -236Z',
      shining(trim),
      lined(2),
    ) +
    circle(5, -247, 4, '#E8483C', lined(1.6)) +
    stroke('M-44 -252V-214M54 -252V-214', trim, 1.6) +
    circle(-44, -212, 3.4, '#E8483C', lined(1.4)) +
    circle(54, -212, 3.4, '#E8483C', lined(1.4)),
  feather: ({ robe }) =>
    path('M-37 -204C-22 -222 26 -224 41 -204L39 -196C24 -213 -18 -212 -35 -195Z', robe, lined(2)) +
    path('M-34 -206C-54 -216 -60 -238 -56 -260C-40 -250 -28 -232 -27 -210Z', '#F3EBD2', lined(2)) +
    stroke('M-32 -208C-42 -222 -50 -238 -54 -254', '#8FA88A', 1.6),
  // All three plumes share one root at (-26, -216) and differ only in angle and colour. Taking 16
  // off each turn tips the fan to the left: -50, -24 and 2 degrees, with the middle one in the
  // second colour.
  plumes: ({ robe, second }) =>
    [-34, -8, 18]
      .map((turn, i) =>
        place(
          path(
            'M0 0C-14 -14 -14 -36 0 -56C12 -36 12 -14 0 0Z',
            slanting(lighten([robe, second, robe][i], 0.4), [robe, second, robe][i]),
            lined(1.9),
          ) + stroke('M0 -2V-44', contour, 1.2, 0.5),
          { x: -26, y: -216, turn: turn - 16 },
        ),
      )
      .join(''),
  // Both blossoms sit near the tops of the buns and so have to follow them.
  blossomBuns: ({ hair }) =>
    bun(-24, -238, 13, hair) + bun(30, -238, 12, hair) + blossom(-24, -250) + blossom(30, -249),
  buns: ({ hair, robe }) =>
    bun(-29, -236, 15, hair) +
    bun(36, -236, 14, hair) +
    band('M-40 -226Q-30 -220 -19 -224M26 -224Q37 -220 47 -227', robe, 3),
  // The cords end at y -212 and the bells at -206 begin at -214, so they overlap by 2 and no gap
  // shows.
  bellBuns: ({ hair, trim }) =>
    bun(-30, -236, 14, hair) +
    bun(37, -236, 13, hair) +
    stroke('M-40 -226V-212M47 -226V-212', trim, 1.6) +
    bell(-40, -206) +
    bell(47, -206),
  // The loops are filled shapes, and the darker patches laid on them only look like openings:
  // nothing behind shows through. The blossom then covers the place where both loops meet.
  loops: ({ hair, trim }) =>
    path(
      'M-6 -238C-40 -250 -46 -282 -22 -284C-4 -284 -2 -262 2 -240ZM10 -238C44 -250 50 -282 26 -284C8 -284 6 -262 4 -240Z',
      downward(lighten(hair, 0.25), darken(hair, 0.15)),
      lined(),
    ) +
    path(
      'M-10 -244C-28 -252 -32 -270 -22 -272C-12 -272 -10 -258 -7 -246ZM15 -244C32 -252 36 -270 26 -272C16 -272 14 -258 12 -246Z',
      darken(hair, 0.5),
    ) +
    blossom(3, -244) +
    stroke('M34 -244L48 -236V-222', trim, 1.8) +
    circle(48, -220, 3, '#FF9AB4', lined(1.2)),
  jadePin: ({ hair, trim }) =>
    bun(2, -247, 13, hair) +
    path('M-14 -238Q2 -230 18 -238L20 -250Q2 -242 -16 -250Z', '#8FD6EE', lined(2)) +
    band('M14 -246L40 -252', trim, 2.6) +
    stroke('M38 -250V-232', trim, 1.6) +
    circle(38, -230, 3, '#8FD6EE', lined(1.4)) +
    circle(41, -252, 3.4, '#FFC2D6', lined(1.4)),
  flower: ({ robe }) => place(petals(robe, 6, 15, gold), { x: -30, y: -214 }) + leaf(-42, -204, 150, 16, '#5E9A58'),
  // Each petal has its foot at the origin, so the four fan out from one point, which the yellow
  // heart covers.
  orchid: () =>
    [-56, -20, 16, 52]
      .map((turn) =>
        place(ellipse(0, -11, 5, 11, slanting('#FFFFFF', '#C9A6E8'), lined(1.5)), { x: 34, y: -216, turn }),
      )
      .join('') + circle(34, -215, 4, '#F2D15C', lined(1.3)),
  maple: () =>
    place(
      path(
        'M0 14L-3 4L-16 8L-12 0L-22 -6L-11 -8L-12 -18L-4 -12L0 -26L4 -12L12 -18L11 -8L22 -6L12 0L16 8L3 4Z',
        slanting('#FFC24A', '#E2572C', '#B8341F'),
        lined(1.8),
      ),
      { x: -28, y: -218, turn: -24 },
    ),
  leaves: () => leaf(-24, -222, 205, 28, '#7DB85A') + leaf(-24, -222, 250, 24, '#A8CF6A'),
  // A stroke has no outline of its own, so the stem is drawn twice: 4.4 wide in the contour
  // colour, then 2 wide in green, which leaves a rim of 1.2 on either side. The leaves hide its
  // upper end.
  sprout: () =>
    stroke('M4 -238Q6 -250 2 -260', contour, 4.4) +
    stroke('M4 -238Q6 -250 2 -260', '#6FA84E', 2) +
    leaf(2, -258, -38, 24, '#8CCB5E') +
    leaf(2, -258, 206, 22, '#A8DA6E'),
  // Both leaves start next to the right end of the cane, one turned up and one down, so they must
  // move along with it.
  bamboo: ({ hair }) =>
    bun(2, -246, 12, hair) +
    band('M-28 -252L30 -238', '#7DB85A', 4) +
    leaf(28, -239, -30, 24, '#7DB85A') +
    leaf(28, -239, 20, 22, '#A8CF6A'),
  // The right antler is the left one flipped in x, with the opposite turn, so that the two lean
  // apart.
  antlers: ({ dark, trim }) =>
    place(path(antler, slanting('#F2E2C0', '#B98A56'), lined(2)), { x: -18, y: -226, turn: -12 }) +
    place(path(antler, slanting('#F2E2C0', '#B98A56'), lined(2)), { x: 27, y: -226, turn: 12, scale: [-1, 1] }) +
    path('M-37 -206C-22 -226 26 -228 41 -206L39 -197C24 -216 -18 -216 -35 -196Z', dark, lined(2)) +
    circle(3, -217, 4, trim, lined(1.6)),
  stars: ({ hair }) => bun(2, -245, 12, hair) + star(2, -250, 1.3) + star(-26, -216, 0.9) + star(-12, -226, 0.6),
  moon: ({ hair }) =>
    bun(2, -244, 11, hair) +
    path(
      'M-8 -284C-30 -276 -32 -246 -6 -240C18 -236 32 -252 30 -270C22 -256 8 -252 -2 -258C-12 -264 -14 -276 -8 -284Z',
      slanting('#FFFBE0', '#F4D06A'),
      lined(2),
    ),
  ice: () =>
    path(
      'M-34 -210L-36 -236L-24 -222L-20 -254L-8 -228L4 -272L15 -228L28 -254L30 -222L43 -236L40 -210Q4 -228 -34 -210Z',
      downward('#FFFFFF', '#A6E0F2', '#5AA8D0'),
      lined(2),
    ) + stroke('M4 -264V-230M-19 -246L-14 -226M27 -246L21 -226', '#FFFFFF', 1.6, 0.9),
  // Loops, then hanging ends, then the knot, which covers the point where all of them meet.
  bow: ({ robe }) =>
    path(
      'M-22 -230C-50 -258 -64 -236 -58 -214C-46 -212 -32 -218 -22 -228ZM-20 -230C-12 -262 14 -262 14 -240C6 -230 -8 -226 -20 -228Z',
      cloth(robe),
      lined(),
    ) +
    path('M-24 -226L-44 -196L-34 -198L-30 -188L-18 -222Z', cloth(robe), lined(2)) +
    circle(-21, -229, 5, lighten(robe, 0.2), lined(1.8)),
  // The band comes last, over both the foot of the bun and the start of the ribbon.
  redRibbon: ({ hair, robe }) =>
    bun(-10, -240, 12, hair) +
    path(
      'M-18 -232C-46 -236 -60 -214 -88 -220C-80 -208 -70 -206 -60 -206C-70 -196 -80 -190 -94 -190C-66 -180 -40 -204 -14 -226Z',
      cloth(robe),
      lined(2),
    ) +
    band('M-22 -234Q-10 -226 3 -236', robe, 4),
  // At a scale of 0.72 a wing 44 wide reaches about 32 to each side of x -30.
  butterflyPin: ({ robe }) => butterfly(-30, -220, 0.72, robe),
  // The lenses replace the usual outline with a thick rim in the trim colour, and they cover the
  // strap that runs behind them.
  goggles: ({ trim }) =>
    band('M-37 -206Q4 -228 41 -206', '#5A3A2C', 4) +
    circle(-10, -216, 11, '#8FE3F0', { stroke: darken(trim, 0.15), 'stroke-width': 4 }) +
    circle(19, -216, 10, '#8FE3F0', { stroke: darken(trim, 0.15), 'stroke-width': 4 }) +
    stroke('M-15 -220L-9 -223M15 -220L20 -223', '#FFFFFF', 2.4),
  sparrow: () =>
    path(
      'M-22 -242C-22 -262 6 -266 14 -250C22 -248 30 -250 36 -256C36 -242 22 -234 8 -234C-10 -232 -20 -234 -22 -242Z',
      slanting('#C98A56', '#7A4A30'),
      lined(2),
    ) +
    path('M-18 -240C-8 -246 4 -242 6 -235C-4 -233 -14 -234 -18 -240Z', '#F6E6CC') +
    path('M-22 -248L-32 -244L-21 -241Z', '#F0B342', lined(1.4)) +
    circle(-12, -251, 2.2, '#1B1420'),
} satisfies Record<string, (look: Look) => string>;
export type Headgear = keyof typeof headgears;
