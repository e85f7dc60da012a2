/*
 * Draws fans, bells, instruments and other things that are not blades, and lists them by name with
 * their way of fighting and their hold. Each draw turns the wearer's colours into SVG text round
 * the grip at the origin, with later shapes on top, so glows meant to lie behind a thing come
 * before it. Some things hang below the grip or float free of it, and the table's tilt and hand
 * positions are matched to that. Things for two hands either name a second drawing under other or
 * are marked as busy.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import {
  circle,
  d,
  downward,
  halo,
  path,
  place,
  radialFrom,
  rect,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import { butterfly } from '#tools/pictures/figures/head/headgear';
import { contour, lined, shining } from '#tools/pictures/figures/paint';
import { shaft, tassel } from '#tools/pictures/figures/weapons/materials';
import type { Colours, Weapon } from '#tools/pictures/figures/weapons/Weapon';

/**
 * Measured from straight up, clockwise, because y grows downward: point(-78, 52) is about x -50.9,
 * y -10.8.
 */
const point = (degrees: number, r: number): string => {
  const angle = (degrees * Math.PI) / 180;
  return d`${Math.sin(angle) * r} ${-Math.cos(angle) * r}`;
};

/**
 * Here paint is finished SVG markup, not a colour. It goes over the folds and the rim but under
 * the shade near the hub, and has to fit the chosen radius by itself.
 */
function fan({ robe, trim }: Colours, r = 58, paint = ''): string {
  const folds = [-78, -52, -26, 0, 26, 52].map((start, i) =>
    path(
      `M0 0L${point(start, r)}Q${point(start + 13, r + 4)} ${point(start + 26, r)}Z`,
      lighten(robe, i % 2 ? 0.55 : 0.74),
      lined(1.8),
    ),
  );
  // The arc runs 6 inside the corners of the folds, clockwise over the top. Its large-arc flag is
  // 0 because the fan opens 156 degrees; past 180 it would have to be 1.
  const rim = stroke(`M${point(-78, r - 6)}A${r - 6} ${r - 6} 0 0 1 ${point(78, r - 6)}`, trim, 2.6);
  return (
    folds.join('') +
    rim +
    paint +
    path('M-20 -4L-15 -16Q0 -26 15 -16L20 -4Q0 -12 -20 -4Z', darken(robe, 0.1), { opacity: 0.55 }) +
    circle(0, 0, 4, trim, lined(1.8)) +
    tassel(0, 4, robe)
  );
}

/**
 * Its size is fixed, for the fan of radius 66, whose rim lies at 60. The wing tip at 36 -32 is
 * about 48 from the hub, so on a fan of 48, with its rim at 42, it would cross the rim.
 */
const bird = path(
  'M-30 -30C-14 -46 4 -46 12 -36C22 -40 30 -38 36 -32C28 -30 22 -28 18 -24C8 -16 -8 -20 -16 -14C-16 -22 -22 -28 -30 -30Z',
  '#2F9C94',
  lined(1.5),
);

/**
 * The halo is laid over the frame and glass, so it tints them, while the lantern's lies behind its
 * paper.
 */
const mirror = ({ trim, dark }: Colours): string =>
  shaft(-14, 22, dark, 5) +
  circle(0, -42, 27, shining(trim), lined(2.2)) +
  circle(0, -42, 19, slanting('#F2FFFF', '#9CC8D8', '#4A6E8C'), lined(1.8)) +
  path('M-12 -42Q0 -54 12 -42Q0 -32 -12 -42Z', '#F6FFFF', { opacity: 0.85 }) +
  circle(0, -42, 4.6, dark) +
  halo(0, -42, 42, '#C9E6FF', 0.35) +
  tassel(0, 22, '#A33A6E');

/**
 * Hangs from the hand: the chain falls from the grip to y 18, then parts towards the bowl's two
 * sides, and the feet end at 70.
 */
const censer = ({ trim, robe }: Colours): string =>
  stroke('M0 0V18M0 18L-14 32M0 18L14 32', trim, 2) +
  path('M-6 26C-18 16 -2 6 -10 -6C-16 -16 -4 -24 -8 -36C4 -26 2 -16 0 -8C-2 2 10 10 2 26Z', lighten(robe, 0.35), {
    opacity: 0.7,
  }) +
  path('M-18 34Q0 26 18 34L14 40H-14Z', shining(trim), lined(2)) +
  path('M-18 40H18C20 58 8 62 0 62C-8 62 -20 58 -18 40Z', shining(trim), lined(2.2)) +
  stroke('M-9 48H9', darken(trim, 0.5), 2) +
  stroke('M-8 62L-11 70M8 62L11 70M0 62V70', darken(trim, 0.3), 3);

/**
 * The hook carries the light out to x 24, and halo, caps, paper and tassel are all centred there.
 * Shift them together with the hook's end.
 */
const lantern = ({ trim, robe }: Colours): string =>
  shaft(-34, 30, '#5A3A32', 4.6) +
  stroke('M0 -32C12 -40 24 -36 24 -24', '#5A3A32', 3.6) +
  halo(24, 2, 46, '#FFD67A', 0.85) +
  rect(14, -24, 20, 6, 2, trim, lined(1.8)) +
  path(
    'M14 -18H34C44 -8 44 12 34 22H14C4 12 4 -8 14 -18Z',
    radialFrom([0.5, 0.5, 0.6], '#FFFBE0', '#FFD67A', lighten(robe, 0.1)),
    lined(2.1),
  ) +
  stroke('M24 -18V22M17 -18Q9 2 17 22M31 -18Q39 2 31 22', darken(robe, 0.2), 1.4, 0.6) +
  rect(15, 22, 18, 5, 2, trim, lined(1.8)) +
  tassel(24, 27, robe);

const bells = ({ trim, robe }: Colours): string => {
  // Drawn round its own middle with its top at -12, then scaled and moved. A side bell at -50
  // therefore tops out at -62, and the middle one, 1.2 times as large at -46, at -60.4, so each
  // overlaps the end of its strap by about 2.
  const bell = (x: number, y: number, size: number): string =>
    place(
      path('M-10 10C-9 -2 -8 -12 0 -12C8 -12 9 -2 10 10Z', shining(trim), lined(1.9)) +
        stroke('M-9 5H9', darken(trim, 0.4), 1.5) +
        circle(0, 12, 3.2, '#A33A2C', lined(1.4)),
      { x, y, scale: size },
    );
  // The bar is stroked twice, 7 wide in the contour colour and then 3.4 in trim, which leaves 1.8
  // of dark line on either side. The straps come before the bells so that their ends are covered.
  return (
    shaft(-78, 40, '#7A4A32', 5) +
    path('M-30 -74Q0 -94 30 -74', 'none', { stroke: contour, 'stroke-width': 7, 'stroke-linecap': 'round' }) +
    stroke('M-30 -74Q0 -94 30 -74', trim, 3.4) +
    circle(0, -86, 5, trim, lined(1.8)) +
    stroke('M-28 -74V-60M28 -74V-60M0 -80V-58', robe, 2.2) +
    bell(-28, -50, 1) +
    bell(28, -50, 1) +
    bell(0, -46, 1.2)
  );
};

const handBell = ({ trim, dark }: Colours): string =>
  rect(-3.4, -16, 6.8, 30, 3, dark, lined(2)) +
  path('M-18 -18C-16 -40 -12 -52 0 -52C12 -52 16 -40 18 -18Z', shining(trim), lined(2.2)) +
  stroke('M-16 -26H16M-13 -40H13', darken(trim, 0.45), 1.7) +
  circle(0, 16, 4, trim, lined(1.7));

/** With the sign of the fortune tellers. */
const banner = ({ robe, trim, second }: Colours): string =>
  shaft(-136, 92, '#6A4230', 5.6) +
  path('M-6 -130H40V-50L28 -58L17 -48L6 -58L-4 -50Z', slanting(lighten(second, 0.4), second), lined(2.3)) +
  path('M-1 -125H35V-60', 'none', { stroke: robe, 'stroke-width': 2.4, 'stroke-linejoin': 'round' }) +
  stroke('M13 -112V-72M13 -97L27 -88', contour, 5) +
  circle(0, -138, 5, trim, lined(1.8)) +
  tassel(40, -128, robe);

const brush = ({ trim, robe }: Colours): string =>
  shaft(-70, 44, '#8A5A3A', 6.4) +
  rect(-5, -76, 10, 12, 2, trim, lined(1.8)) +
  path(
    'M-6 -76C-12 -88 -8 -104 3 -116C10 -104 12 -88 6 -76Z',
    downward('#2B2230', '#4A4258', lighten(robe, 0.5)),
    lined(2),
  ) +
  tassel(0, 44, robe);

const stick = ({ trim }: Colours): string =>
  rect(-2.8, -42, 5.6, 54, 2.6, '#A87444', lined(1.9)) + circle(0, -43, 5.4, trim, lined(1.8));

/**
 * Drawn upright like the rest; the tilt of 97 in the table lays it level. The tassel is turned by
 * -97 to cancel that and hang straight down, so change both numbers together. It is drawn at 0 0
 * and then moved to -50, so that it turns about its own knot.
 */
const flute = ({ trim }: Colours): string =>
  rect(-4, -54, 8, 98, 4, downward('#C7E0A0', '#7DA858', '#5A8240'), lined(2.1)) +
  [-40, -32, -24, -16, 14].map((y) => circle(0, y, 1.7, '#2F4A26')).join('') +
  stroke('M-4 -48H4M-4 36H4', trim, 3) +
  place(tassel(0, 0), { y: -50, turn: -97 });

/**
 * Takes no colours: the stones look the same on any wearer.
 */
const stones = (): string =>
  circle(-9, -14, 7.4, radialFrom([0.35, 0.3, 0.8], '#5A5668', '#1B1822'), lined(1.6)) +
  circle(6, -20, 7.4, radialFrom([0.35, 0.3, 0.8], '#FFFFFF', '#D5D0C4'), lined(1.6)) +
  circle(15, -7, 7.4, radialFrom([0.35, 0.3, 0.8], '#5A5668', '#1B1822'), lined(1.6));

const swarm = ({ robe }: Colours): string =>
  halo(6, -34, 46, lighten(robe, 0.4), 0.5) +
  butterfly(0, -22, 0.62, lighten(robe, 0.15)) +
  butterfly(26, -46, 0.5, '#E7A6FF') +
  butterfly(-14, -58, 0.42, '#8FE3F0');

const umbrella = ({ robe, trim, dark }: Colours): string => {
  // The lower edge is scalloped, its points on y -92 at x 0, 21, 43 and 64 to either side. The
  // ribs below end at -94 on the inner ones, so a change to the scallops has to be carried over to
  // them.
  const canopy =
    'M-64 -92C-56 -126 -24 -146 0 -150C24 -146 56 -126 64 -92Q54 -100 43 -92Q32 -100 21 -92Q10 -100 0 -92Q-10 -100 -21 -92Q-32 -100 -43 -92Q-54 -100 -64 -92Z';
  return (
    shaft(-146, 34, '#8A5A3A', 5) +
    path(canopy, downward(lighten(robe, 0.35), robe, darken(robe, 0.15)), lined(2.4)) +
    stroke(
      'M0 -148Q-18 -124 -21 -94M0 -148Q18 -124 21 -94M0 -148Q-36 -128 -43 -94M0 -148Q36 -128 43 -94M0 -148V-94',
      darken(robe, 0.4),
      1.6,
      0.7,
    ) +
    stroke('M-52 -110Q0 -124 52 -110', lighten(trim, 0.3), 2.4, 0.9) +
    circle(0, -152, 4.4, trim, lined(1.8)) +
    stroke('M0 34Q0 44 8 42', dark, 4)
  );
};

/**
 * Spreads about evenly to both sides of the origin, as it has no handle: the table lets it float
 * and sets both hands at the same height, x 36 and -26.
 */
const qin = ({ robe, trim }: Colours): string =>
  halo(0, 8, 70, lighten(robe, 0.3), 0.35) +
  path(
    'M-66 -6C-50 -14 40 -16 66 -8L70 10C40 20 -46 20 -68 12Z',
    slanting('#A8603C', '#6A3428', '#3E2020'),
    lined(2.4),
  ) +
  stroke('M-58 -3H62M-60 2H64M-61 7H64', '#F6E6C0', 1.2, 0.9) +
  rect(48, -12, 6, 28, 2, trim, lined(1.6)) +
  circle(-54, 2, 3, '#F6E6C0') +
  circle(-38, 2, 2.4, '#F6E6C0') +
  circle(-22, 2, 2.4, '#F6E6C0') +
  tassel(-66, 12, robe) +
  tassel(66, 10, robe);

/**
 * Fields left out of an entry are optional in Weapon, so code that reads the table has to cope
 * with a missing front, back or other.
 */
export const charms = {
  fan: { draw: (colours) => fan(colours), fight: 'sweep', tilt: 24 },
  birdFan: { draw: (colours) => fan(colours, 66, bird), fight: 'sweep', tilt: 24 },
  twinFans: {
    // The smaller radius shrinks folds and rim only; the shade, hub and tassel keep their size.
    draw: (colours) => fan(colours, 48),
    fight: 'twin',
    tilt: 34,
    other: { draw: (colours) => fan(colours, 48), tilt: -44 },
  },
  mirror: { draw: mirror, fight: 'sweep', tilt: 10, front: [56, -118] },
  censer: { draw: censer, fight: 'swing', tilt: 0, front: [62, -122] },
  lantern: { draw: lantern, fight: 'swing', tilt: 4, front: [54, -122] },
  bells: { draw: bells, fight: 'ring', tilt: 10 },
  handBell: { draw: handBell, fight: 'ring', tilt: 14, front: [58, -124] },
  banner: { draw: banner, fight: 'wave', tilt: 4 },
  brush: { draw: brush, fight: 'write', tilt: 20 },
  drumsticks: {
    draw: stick,
    fight: 'drum',
    tilt: -30,
    front: [44, -108],
    back: [-36, -104],
    other: { draw: stick, tilt: 30 },
    isBusy: true,
  },
  flute: { draw: flute, fight: 'play', tilt: 97, front: [47, -150], secondGrip: 24, isBusy: true },
  stones: { draw: stones, fight: 'throw', tilt: 0, front: [58, -122] },
  butterflies: { draw: swarm, fight: 'sweep', tilt: 0, front: [56, -122] },
  umbrella: { draw: umbrella, fight: 'sweep', tilt: 14, front: [50, -104] },
  qin: { draw: qin, fight: 'pluck', tilt: -4, front: [36, -100], back: [-26, -100], isBusy: true, floats: true },
  none: { draw: () => '', fight: 'palm', tilt: 0, front: [38, -76] },
} satisfies Record<string, Weapon>;
