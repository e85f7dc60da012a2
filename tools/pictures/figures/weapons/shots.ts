/*
 * Draws the bows, the crossbow and the throwing knives as SVG strings, and lists them with the
 * settings that go with each. A drawing takes the wearer's colours and joins its shapes from back
 * to front, since later ones cover earlier ones. The three bows are mirrored above and below y 0
 * and share one set of settings. Their table entries also say where the string belongs, in the
 * same coordinates as the drawing.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, path, place, rect, stroke } from '#tools/pictures/drawing/svg';
import { lined, shining, steel } from '#tools/pictures/figures/paint';

import type { Colours, Weapon } from '#tools/pictures/figures/weapons/Weapon';

// Bows are without their strings, which move on their own.

const recurve = ({ trim }: Colours): string =>
  path(
    'M-8 -70C-2 -64 0 -60 2 -54C26 -40 22 -14 14 0C22 14 26 40 2 54C0 60 -2 64 -8 70L-3 70C4 64 6 60 8 56C36 40 32 14 22 0C32 -14 36 -40 8 -56C6 -60 4 -64 -3 -70Z',
    downward('#D9A866', '#9A6436', '#D9A866'),
    lined(2.3),
  ) +
  rect(10, -11, 13, 22, 4, '#5A3826', lined(2)) +
  [-46, 46].map((y) => rect(14, y - 4, 10, 8, 2, trim, lined(1.6))).join('');

const long = ({ robe }: Colours): string =>
  path(
    'M-8 -92C20 -62 26 -26 22 0C26 26 20 62 -8 92L-3 93C28 64 36 28 30 0C36 -28 28 -64 -3 -93Z',
    downward('#A87444', '#6E4428', '#A87444'),
    lined(2.3),
  ) +
  rect(18, -12, 13, 24, 4, robe, lined(2)) +
  stroke('M17 -48L26 -46M17 48L26 46M9 -72L17 -68M9 72L17 68', lighten(robe, 0.35), 3);

const winged = ({ trim, robe }: Colours): string =>
  path(
    'M-8 -78C8 -74 12 -60 8 -52C28 -40 26 -16 14 0C26 16 28 40 8 52C12 60 8 74 -8 78C14 84 24 70 22 58C42 40 36 14 25 0C36 -14 42 -40 22 -58C24 -70 14 -84 -8 -78Z',
    shining(trim),
    lined(2.3),
  ) +
  path(
    'M24 -34C40 -40 48 -52 50 -66C34 -60 26 -50 20 -40ZM24 34C40 40 48 52 50 66C34 60 26 50 20 40Z',
    lighten(robe, 0.4),
    lined(2),
  ) +
  rect(11, -11, 14, 22, 4, darken(robe, 0.35), lined(2)) +
  circle(18, 0, 4, '#8FE3C4', lined(1.6));

/**
 * Unlike the bows, this one has its string in the drawing. It is painted first, so that stock and
 * limbs lie over it.
 */
const crossbow = ({ dark, trim }: Colours): string =>
  stroke('M-30 -44L-6 -26L30 -44', '#F5EBD8', 1.8) +
  path('M-6 -58H6L8 12C8 26 12 32 4 36C-4 36 -8 28 -8 12Z', downward('#A87444', '#6E4428'), lined(2.2)) +
  path(
    'M-36 -44C-24 -62 -10 -64 0 -64C10 -64 24 -62 36 -44L30 -40C20 -54 8 -55 0 -55C-8 -55 -20 -54 -30 -40Z',
    shining(dark),
    lined(2.2),
  ) +
  rect(-2, -70, 4, 52, 1, '#E6D9BE', lined(1.4)) +
  path('M0 -80L5 -68H-5Z', steel, lined(1.6)) +
  circle(0, -14, 4, trim, lined(1.7)) +
  stroke('M8 6L14 14', '#5A3826', 4);

const knife = (colour: string): string =>
  path('M-4 -6L-5 -30L0 -46L5 -30L4 -6Z', shining(steel), lined(1.9)) +
  rect(-2.6, -8, 5.2, 15, 2, '#4A3230', lined(1.7)) +
  path('M-2 8C-8 16 -2 22 -5 30H4C2 22 6 16 2 8Z', colour, lined(1.4));
/**
 * Three copies fan out around the origin. Each also shifts towards the side it leans to: a turn of
 * 34 gives x 4.08.
 */
const knives = ({ robe }: Colours): string =>
  [-34, 0, 34].map((turn) => place(knife(robe), { x: turn * 0.12, y: -2, turn })).join('');

const bows: Pick<Weapon, 'fight' | 'tilt' | 'front'> = {
  fight: 'draw',
  tilt: 0,
  front: [70, -116],
};

/**
 * Each `string` lies just inside the tips of its bow: the first has tips at y -70 and 70 and a
 * string at 68, the long one 93 and 91. Whoever reshapes a bow must move its string too.
 * `satisfies` checks the entries yet keeps their exact keys, from which WeaponName is made.
 */
export const shots = {
  bow: { draw: recurve, string: { x: -6, y: 68 }, ...bows },
  longBow: { draw: long, string: { x: -6, y: 91 }, ...bows },
  wingedBow: { draw: winged, string: { x: -6, y: 77 }, ...bows },
  crossbow: {
    draw: crossbow,
    fight: 'shoot',
    tilt: 62,
    front: [52, -104],
    secondGrip: 25,
    isBusy: true,
  },
  knives: { draw: knives, fight: 'throw', tilt: 10, front: [60, -128] },
} satisfies Record<string, Weapon>;
