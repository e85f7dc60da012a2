/*
 * Draws the long-handled and cast weapons as SVG strings and lists them with their way of
 * fighting. Most drawings begin with a shaft, put a halo behind whatever glows, and end with a
 * mount or collar that hides the joint. The order of the joined strings is therefore the order of
 * the layers. Heads lie at negative y and feet at positive y, and the colours passed in tint the
 * trim or the cloth. The table at the end ties each drawing to its settings.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, ellipse, halo, path, place, rect, slanting, stroke } from '#tools/pictures/drawing/svg';
import { lined, shining } from '#tools/pictures/figures/paint';
import { orb, shaft, tassel } from '#tools/pictures/figures/weapons/materials';
import type { Colours, Weapon } from '#tools/pictures/figures/weapons/Weapon';

/**
 * The orb is painted last, so it lies over the inner edge of the crescent that curves around it.
 */
const crescent = ({ trim }: Colours): string =>
  shaft(-74, 88, '#6A4230', 6.6) +
  path(
    'M-3 -70C-28 -76 -32 -114 -2 -122C28 -118 28 -84 8 -78C20 -90 14 -106 0 -106C-14 -104 -12 -84 3 -70Z',
    shining(trim),
    lined(2.2),
  ) +
  orb(0, -92, 11, '#9FD8E8');

/**
 * The mount's upper edge dips to y -72 in the middle, just below the disc, which ends at -98 + 24
 * = -74. It also covers the shaft's top at -70, so disc, mount and shaft have to move together.
 */
const fullMoon = ({ trim }: Colours): string =>
  shaft(-70, 88, '#8A6A52', 6.6) +
  halo(0, -98, 54, '#FFF2B0', 0.8) +
  circle(0, -98, 24, slanting('#FFFDEB', '#F6DC8A'), lined(2.3)) +
  circle(-7, -104, 4, '#E8C46A', { opacity: 0.6 }) +
  circle(8, -92, 5.6, '#E8C46A', { opacity: 0.6 }) +
  circle(4, -110, 2.6, '#E8C46A', { opacity: 0.6 }) +
  path('M-16 -78Q0 -66 16 -78L8 -66H-8Z', shining(trim), lined(2));

/**
 * Flame and cup meet in the same way as in fullMoon: the flame ends at y -80, and the cup's edge
 * dips to -78, where the shaft begins.
 */
const flame = ({ trim }: Colours): string =>
  shaft(-78, 88, '#4A2C2A', 6.6) +
  halo(0, -104, 56, '#FF9A3C', 0.8) +
  path(
    'M0 -80C-26 -86 -26 -110 -12 -126C-12 -116 -8 -112 -4 -112C-8 -128 2 -142 10 -150C8 -136 26 -124 24 -102C22 -88 12 -82 0 -80Z',
    downward('#FFE27A', '#FF9A3C', '#D8402C'),
    lined(2.2),
  ) +
  path('M2 -86C-8 -92 -6 -104 2 -114C4 -106 14 -102 10 -90Z', '#FFF6C9') +
  path('M-14 -84Q0 -72 14 -84L8 -70H-8Z', shining(trim), lined(2));

/**
 * The side crystals overlap the foot of the middle one, and the white line comes after them so
 * that it stays visible. The collar, from y -84 to -76, hides where all three meet the shaft.
 */
const ice = ({ trim }: Colours): string =>
  shaft(-80, 88, '#7E98AE', 6) +
  halo(0, -108, 52, '#BDEBFA', 0.8) +
  path('M0 -146L12 -116L6 -82H-6L-12 -116Z', slanting('#FFFFFF', '#A6E0F2', '#5AA8D0'), lined(2.2)) +
  path('M-8 -84L-26 -112L-14 -108L-4 -92ZM8 -84L26 -112L14 -108L4 -92Z', slanting('#FFFFFF', '#8FD0EA'), lined(2)) +
  stroke('M0 -138V-90', '#FFFFFF', 1.8) +
  rect(-6, -84, 12, 8, 2, trim, lined(1.8));

const wave = ({ trim }: Colours): string =>
  shaft(-76, 88, '#2F5E78', 7) +
  path(
    'M-6 -74C-34 -84 -36 -128 -2 -136C24 -140 36 -118 26 -106C20 -98 8 -102 10 -112C-2 -114 -10 -102 -4 -90C0 -82 6 -80 8 -74Z',
    slanting('#D9FAFF', '#4FB4D8', '#1F6E9C'),
    lined(2.3),
  ) +
  stroke('M-14 -88C-24 -104 -14 -124 2 -126', '#FFFFFF', 2.4, 0.85) +
  circle(20, -132, 4, '#D9FAFF', lined(1.5)) +
  circle(32, -126, 2.8, '#D9FAFF', lined(1.3)) +
  rect(-7, -78, 14, 8, 2, trim, lined(1.8));

/**
 * The staff is a crooked path of its own, since shaft() can only draw a straight one. The cord
 * runs from the hook at y -100 to the gourd's neck at -84, and the band in the robe's colour lies
 * on the waist at -60, between the two bulges.
 */
const gourd = ({ robe }: Colours): string =>
  path(
    'M-4 88C-8 40 2 0 -4 -40C-8 -70 0 -96 14 -112C24 -120 32 -108 24 -102C10 -92 4 -72 6 -42C10 0 2 40 4 88Z',
    slanting('#A8784C', '#6A4430'),
    lined(2.3),
  ) +
  stroke('M16 -100V-84', '#D2513C', 2.4) +
  path(
    'M10 -84H22L21 -78C30 -74 28 -62 22 -60C36 -54 36 -30 16 -30C-4 -30 -4 -54 10 -60C4 -62 2 -74 11 -78Z',
    slanting('#F2B45A', '#C4702C', '#8A4620'),
    lined(2.2),
  ) +
  stroke('M8 -60Q16 -56 24 -60', robe, 4);

const thunder = ({ trim }: Colours): string =>
  shaft(-80, 88, '#3E4A6A', 6.4) +
  halo(0, -108, 52, '#B9C4FF', 0.7) +
  path('M6 -146L-18 -110H-4L-14 -78L20 -120H4L16 -146Z', downward('#FFFBD0', '#FFD94A'), lined(2.3)) +
  path('M-12 -84L0 -76L12 -84L8 -68H-8Z', shining(trim), lined(2));

/**
 * One leaf shape, with its stalk at the origin, serves four times. Each pair gives the height on
 * the stem and the turn, so -150 points a leaf up to the left and 24 slightly down to the right.
 */
const bamboo = ({ robe }: Colours): string =>
  rect(-4, -122, 8, 212, 3, downward('#B7DC7A', '#7DB048', '#5E8A38'), lined(2.1)) +
  stroke('M-4 -92H4M-4 -54H4M-4 -16H4M-4 24H4M-4 60H4', '#46682A', 2.6) +
  [
    [-92, 24],
    [-96, -150],
    [-54, 14],
    [-118, -30],
  ]
    .map(([y, turn]) =>
      place(path('M0 0C8 -9 24 -9 34 0C24 7 8 7 0 0Z', slanting('#C5EA8A', '#6FA84E'), lined(1.7)), { y, turn }),
    )
    .join('') +
  stroke('M-4 0H4', robe, 8);

/**
 * Each triple is a flower's x, y and size. A flower is one petal repeated in five turns of 72
 * degrees. The petal's centre lies 5.4 above the flower's and its half height is 5.8, so petals
 * overlap by 0.4 in the middle, and the yellow dot covers that spot. The first flower sits right
 * on the tip of the left branch.
 */
const blossoming = ({ robe }: Colours): string =>
  path(
    'M-3 88C-7 40 4 0 -3 -40C-8 -70 -2 -100 -14 -124C0 -118 6 -96 6 -70C14 -84 22 -92 32 -94C26 -84 14 -70 8 -54C4 0 4 40 4 88Z',
    slanting('#9A7250', '#5E4030'),
    lined(2.2),
  ) +
  [
    [-14, -124, 1.2],
    [32, -96, 1],
    [6, -104, 0.9],
    [14, -70, 0.8],
    [-8, -78, 0.8],
  ]
    .map(([x, y, size]) =>
      place(
        [0, 72, 144, 216, 288]
          .map((turn) => place(ellipse(0, -5.4, 4, 5.8, slanting('#FFFFFF', lighten(robe, 0.3)), lined(1.2)), { turn }))
          .join('') + circle(0, 0, 2.8, '#F2D15C'),
        { x, y, scale: size },
      ),
    )
    .join('');

/**
 * Takes no colours, which the Weapon type allows, as a function may ignore arguments. The blade
 * begins at y 36 while the shaft runs on to 40, so no gap shows between them.
 */
const oar = (): string =>
  shaft(-112, 40, '#9A6E42', 6.4) +
  path('M-4 36C-14 48 -14 84 -6 96H8C16 84 16 48 6 36Z', slanting('#D0A068', '#8A5A34'), lined(2.2)) +
  stroke('M1 44V90', '#7A4E2E', 1.7, 0.7) +
  rect(-9, -114, 18, 7, 3, '#7A4E2E', lined(1.9));

/**
 * The collar, from y -36 to -27, covers both the shaft's top at -30 and the roots of the hair at
 * -32, so it has to come after them.
 */
const whisk = ({ trim }: Colours): string =>
  shaft(-30, 36, '#6A3A2E', 6) +
  path(
    'M-5 -32C-8 -62 18 -72 32 -54C44 -36 42 4 38 38L33 30L28 40L23 30L17 36C22 4 22 -22 10 -32Z',
    downward('#FFFFFF', '#FFFFFF', '#C9CFDC'),
    lined(2.2),
  ) +
  stroke('M4 -44C16 -56 26 -44 28 -24C30 -6 29 12 28 26M22 -40C32 -36 35 -10 34 16', '#A9AFC2', 1.6, 0.8) +
  rect(-6, -36, 13, 9, 2, trim, lined(1.8)) +
  circle(0, 38, 4, trim, lined(1.6));

/**
 * The tilt is written into every shape, not made by a turn. The left pan hangs at y -62 and the
 * right one at -82, 20 higher, with cords, beam and loads set to match. To change the tilt, change
 * all of them.
 */
const scales = ({ trim }: Colours): string =>
  shaft(-112, 88, '#5A3A32', 6) +
  path('M-38 -96L38 -114L39 -108L-37 -90Z', shining(trim), lined(2)) +
  stroke('M-34 -92L-46 -62M-34 -92L-22 -62M34 -110L22 -82M34 -110L46 -82', '#5A3A32', 1.6) +
  path('M-50 -62H-18C-20 -48 -48 -48 -50 -62ZM18 -82H50C48 -68 20 -68 18 -82Z', shining(trim), lined(2)) +
  circle(-34, -68, 6, '#8FD0EA', lined(1.5)) +
  path('M28 -84C26 -94 36 -98 40 -90C46 -90 46 -82 42 -82H30Z', '#FFFFFF', lined(1.5)) +
  circle(0, -116, 5.4, trim, lined(1.9));

/**
 * The line starts at the rod's tip, 44 and -160, and ends under the float, which is painted later
 * and hides the end. Whoever moves the tip must move the start of the line as well.
 */
const rod = (): string =>
  path(
    'M-3 88L-2.4 -60C-2 -110 14 -150 44 -160C20 -146 6 -110 3.4 -60L3 88Z',
    downward('#D9C07A', '#8A6A3A'),
    lined(2),
  ) +
  stroke('M44 -160C56 -120 54 -80 50 -44', '#F6F2E6', 1.4) +
  circle(50, -42, 5, '#D2513C', lined(1.5)) +
  path('M50 -36Q54 -26 46 -24', 'none', { stroke: '#7C8A94', 'stroke-width': 2.2 }) +
  rect(-5, 6, 10, 26, 3, '#6A3A2E', lined(1.9));

/**
 * The flame's foot and the candle's top share y -108. The tassels come last to hang over the
 * plate, and both sway the same way, because tassel() does not mirror.
 */
const candle = ({ trim, robe }: Colours): string =>
  shaft(-74, 88, '#5A3A32', 6) +
  halo(0, -120, 58, '#FFD67A', 0.85) +
  path('M-22 -84Q0 -72 22 -84L14 -72H-14Z', shining(trim), lined(2)) +
  rect(-8, -108, 16, 26, 3, downward('#FFFDF0', lighten(robe, 0.65)), lined(2)) +
  path(
    'M0 -140C12 -126 10 -112 0 -108C-10 -112 -10 -124 0 -140Z',
    downward('#FFF6C9', '#FFC24A', '#F08A3C'),
    lined(1.9),
  ) +
  tassel(-20, -80, robe) +
  tassel(20, -80, robe);

/**
 * The slips end 12 above the origin around which they turn, so they spread like a fan held from
 * below. The middle one keeps its red sign whatever the robe; the outer two take a darker shade of
 * the robe.
 */
const talisman = ({ robe }: Colours): string =>
  [-26, 6, 36]
    .map((turn, i) =>
      place(
        rect(-9, -56, 18, 44, 2, slanting('#FFF3B8', '#F0CF6A'), lined(1.9)) +
          stroke('M-4 -50H4M0 -50V-20M-4 -40L4 -34L-4 -28', i === 1 ? '#C2403C' : darken(robe, 0.2), 2),
        { turn },
      ),
    )
    .join('');

/**
 * The keys, not the names of the functions, become weapon names: `moon` draws fullMoon and
 * `talismans` draws talisman. Here each entry that fights by `cast` has a `magic` colour, and the
 * other two have none.
 */
export const staves = {
  crescent: { draw: crescent, fight: 'cast', tilt: 6, magic: '#9FD8E8' },
  moon: { draw: fullMoon, fight: 'cast', tilt: 6, magic: '#FFE79A' },
  flame: { draw: flame, fight: 'cast', tilt: 8, magic: '#FF8A2E' },
  ice: { draw: ice, fight: 'cast', tilt: 6, magic: '#8FD8F0' },
  wave: { draw: wave, fight: 'cast', tilt: 6, magic: '#4FB4E8' },
  gourd: { draw: gourd, fight: 'cast', tilt: 4, magic: '#FF9A3C' },
  thunder: { draw: thunder, fight: 'cast', tilt: 6, magic: '#FFE23C' },
  bamboo: { draw: bamboo, fight: 'cast', tilt: 6, magic: '#8FD85A' },
  blossoming: { draw: blossoming, fight: 'cast', tilt: 4, magic: '#FF9AC0' },
  oar: { draw: oar, fight: 'cast', tilt: 6, magic: '#7FC8D8' },
  scales: { draw: scales, fight: 'cast', tilt: 4, front: [76, -108], magic: '#B9C4FF' },
  rod: { draw: rod, fight: 'cast', tilt: 0, magic: '#7FC8E8' },
  candle: { draw: candle, fight: 'cast', tilt: 4, magic: '#FFC24A' },
  whisk: { draw: whisk, fight: 'swing', tilt: 0, front: [54, -118] },
  talismans: { draw: talisman, fight: 'throw', tilt: 4, front: [58, -120] },
} satisfies Record<string, Weapon>;
