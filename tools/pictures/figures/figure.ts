import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import {
  between,
  circle,
  clipped,
  d,
  downward,
  ellipse,
  path,
  place,
  radial,
  radialFrom,
  rect,
  sideward,
  stroke,
} from '#tools/pictures/drawing/svg';
import { backHair, head } from '#tools/pictures/figures/head';
import type { Job, Look } from '#tools/pictures/figures/look';
import { band, cloth, hand, lined, trim } from '#tools/pictures/figures/paint';
import { type BoxedPart, boxed, joined, type Part, type Point } from '#tools/pictures/figures/parts';
import { weapons } from '#tools/pictures/figures/weapons';

// Figures face right. The origin lies between the feet, up is negative, one unit is one design unit at scale 1.

const joints = {
  hips: [2, -96],
  neck: [2, -150],
  backShoulder: [-18, -142],
  frontShoulder: [22, -142],
  backHand: [-46, -72],
  frontHand: [60, -106],
  cape: [0, -146],
  hairRoot: [-20, -200],
} satisfies Record<string, Point>;

/** From back to front. */
function partsOf(look: Look): Part[] {
  const { job } = look;
  const parts: [name: string, joint: keyof typeof joints, svg: string | false][] = [
    ['cape', 'cape', job === 'warrior' && cape(look)],
    ['quiver', 'cape', job === 'archer' && quiver(look)],
    ['backHair', 'hairRoot', backHair(look)],
    ['backLeg', 'hips', leg(look, -19)],
    ['frontLeg', 'hips', leg(look, 10)],
    ['backArm', 'backShoulder', backArm(look)],
    ['ribbon', 'hips', ribbon(look)],
    ['robe', 'hips', robe(look)],
    ['body', 'hips', body(look)],
    ['head', 'neck', head(look)],
    ['shoulderPlates', 'neck', job === 'warrior' && shoulderPlates],
    ['weapon', 'frontHand', weapon(look)],
    ['frontArm', 'frontShoulder', frontArm(look)],
    ['pearls', 'hips', job === 'enchanter' && pearls],
  ];
  return parts.flatMap(([name, joint, svg]) => (svg ? { name, joint: joints[joint], svg } : []));
}

/** The parts of a figure from back to front, for moving them one by one. */
export const figureParts = (look: Look): BoxedPart[] => partsOf(look).map(boxed);

export const figure = (look: Look): string => joined(partsOf(look));

const bustParts = ['backHair', 'backArm', 'body', 'head', 'shoulderPlates', 'frontArm'];

/** Head and shoulders. The rest is left out, since the renderer fails on groups that lie far outside a small picture. */
export const bust = (look: Look): string => joined(partsOf(look).filter(({ name }) => bustParts.includes(name)));

export const groundShadow = (width: number): string => ellipse(0, 0, width, 9, '#0E1A20', { opacity: 0.28 });

const sleeveColour = ({ job, robe, second }: Look): string => (job === 'warrior' ? second : robe);

const cape = ({ dark }: Look): string =>
  path(
    'M-18 -146C-46 -132 -58 -84 -84 -34C-66 -22 -54 -34 -44 -24C-34 -14 -20 -26 -8 -20L14 -146Z',
    cloth(dark),
    lined(),
  ) + stroke('M-26 -130C-44 -96 -52 -66 -66 -36M-14 -128C-26 -96 -32 -64 -40 -30', darken(dark, 0.4), 2, 0.6);

function quiver({ dark }: Look): string {
  const arrows = ['#F3EBD2', '#D2513C', '#F3EBD2'].map((feathers, index) => {
    const x = [-5, 1, 6][index];
    const y = index % 2 ? -5 : 0;
    return (
      rect(x - 1, y - 52, 2.4, 20, 1, '#7A5536') +
      path(d`M${x - 4} ${y - 56}L${x} ${y - 48}L${x + 4} ${y - 56}L${x + 3} ${y - 44}H${x - 3}Z`, feathers, lined(1.4))
    );
  });
  const tube =
    rect(-9, -34, 18, 62, 6, sideward(lighten(dark, 0.2), darken(dark, 0.2)), lined()) +
    rect(-9, -26, 18, 6, 0, trim, lined(1.6));
  return place(tube + arrows.join(''), { x: -24, y: -118, turn: -24 });
}

function leg({ job, second, dark }: Look, x: number): string {
  const leather = job === 'enchanter' ? dark : mix(dark, '#2B2230', 0.35);
  const boot =
    path(
      d`M${x} -26H${x + 15}L${x + 15.5} -9Q${x + 24} -6 ${x + 24} 0H${x - 1}Q${x - 3} -12 ${x} -26Z`,
      downward(lighten(leather, 0.15), darken(leather, 0.25)),
      lined(2.2),
    ) + stroke(d`M${x} -3H${x + 23}`, '#F1E4CC', 2.4, 0.8);
  if (job !== 'archer') return boot;
  const trousers = x < 0 ? 'M-17 -60L-20 -24H-3L3 -50V-60Z' : 'M1 -60V-50L9 -24H26L22 -60Z';
  return boot + path(trousers, downward(darken(second, 0.25), mix(second, dark, 0.3)), lined(2.2));
}

function backArm(look: Look): string {
  const colour = sleeveColour(look);
  return (
    path(
      'M-14 -146C-32 -147 -40 -128 -50 -104C-58 -86 -63 -77 -61 -69C-50 -60 -35 -66 -30 -79C-25 -97 -18 -108 -14 -118Z',
      cloth(colour),
      lined(),
    ) +
    path(
      'M-61 -69C-50 -60 -35 -66 -30 -79C-38 -76 -52 -74 -59 -80Q-62 -74 -61 -69Z',
      darken(look.robe, 0.45),
      lined(2),
    ) +
    stroke('M-59.5 -80C-52 -74 -38 -76 -30 -79', trim, 2.6) +
    stroke('M-30 -130C-37 -118 -41 -106 -46 -92', darken(colour, 0.4), 1.8, 0.5) +
    hand(...joints.backHand, 5.6, look.skin)
  );
}

function frontArm(look: Look): string {
  const colour = sleeveColour(look);
  return (
    path(
      'M18 -146C34 -148 42 -133 50 -119L62 -106C64 -92 60 -74 48 -66C36 -72 26 -96 18 -114Z',
      cloth(colour),
      lined(),
    ) +
    path('M62 -106C64 -92 60 -74 48 -66C46 -78 50 -94 56 -112Z', darken(look.robe, 0.45), lined(2)) +
    stroke('M56 -111C50 -94 46 -78 48 -67', trim, 2.6) +
    stroke('M33 -130C38 -118 40 -106 41 -92', darken(colour, 0.4), 1.8, 0.5) +
    hand(...joints.frontHand, 6.6, look.skin)
  );
}

const ribbon = ({ job, robe, second }: Look): string =>
  path('M-8 -94C-28 -82 -32 -64 -54 -60C-46 -52 -24 -54 -12 -84Z', cloth(job === 'warrior' ? robe : second), lined(2));

interface Skirt {
  shape: string;
  /** Where the trimmed hem begins and where the front panel ends. */
  hem: number;
  panelEnd: number;
}

const skirts: Record<'long' | 'middle' | 'short', Skirt> = {
  long: {
    shape:
      'M-18 -100C-25 -72 -40 -42 -52 -14Q-40 -3 -27 -10Q-14 -17 -2 -7Q12 1 25 -9Q35 -15 45 -10C38 -40 29 -72 20 -100Z',
    hem: -24,
    panelEnd: -18,
  },
  middle: {
    shape:
      'M-18 -100C-24 -76 -35 -52 -45 -30Q-34 -19 -23 -26Q-12 -32 -1 -23Q12 -15 24 -25Q33 -31 41 -26C36 -50 28 -76 20 -100Z',
    hem: -40,
    panelEnd: -32,
  },
  short: {
    shape:
      'M-18 -100C-23 -82 -31 -62 -38 -46Q-28 -36 -18 -42Q-8 -47 2 -39Q14 -32 24 -41Q31 -46 37 -42C32 -60 27 -82 20 -100Z',
    hem: -56,
    panelEnd: -48,
  },
};
const skirtOf: Record<Job, Skirt> = {
  warrior: skirts.middle,
  archer: skirts.short,
  enchanter: skirts.long,
  wizard: skirts.long,
};

function robe({ job, robe, second }: Look): string {
  const { shape, hem, panelEnd } = skirtOf[job];
  const folds =
    path('M20 -100C28 -72 37 -40 46 -6H16C18 -40 16 -72 8 -100Z', darken(robe, 0.35), { opacity: 0.32 }) +
    stroke('M-8 -96C-14 -66 -24 -36 -32 -8M12 -96C14 -66 20 -36 24 -6', darken(robe, 0.45), 2, 0.45);
  const border = clipped(`M-70 ${hem}H70V${hem + 60}H-70Z`, stroke(shape, job === 'wizard' ? second : trim, 8.5));
  const panel =
    path(d`M-7 -91H12L17 ${panelEnd}Q4 ${panelEnd + 9} -9 ${panelEnd}Z`, cloth(second), lined(2)) +
    stroke(d`M-3 -88L-4.5 ${panelEnd - 1}M8 -88L12 ${panelEnd - 1}`, trim, 1.8, 0.9);
  return path(shape, cloth(robe)) + clipped(shape, folds + border) + path(shape, 'none', lined()) + panel;
}

/** Upper body with collar, armour and belt. */
function body(look: Look): string {
  const { job, robe, second } = look;
  const wizard = job === 'wizard';
  return (
    path(
      'M-21 -147C-24 -128 -20 -112 -18 -96H20C22 -112 27 -128 24 -147C13 -153 -11 -153 -21 -147Z',
      cloth(wizard ? second : robe),
      lined(),
    ) +
    collar(second, wizard ? robe : trim) +
    (job === 'warrior' ? breastPlate : '') +
    belt(look) +
    pendant
  );
}

/** Two bands crossing on the chest. */
const collar = (shirt: string, colour: string): string =>
  path('M-9 -152L4 -122L15 -152Z', shirt, lined(1.8)) +
  band('M-10 -151L5 -121', colour, 5) +
  band('M16 -151L-13 -103', colour, 5.4);

const steel = '#8FA0AE';
const steelFrom = (top: Point, foot: Point): string =>
  between(top, foot, lighten(steel, 0.55), steel, darken(steel, 0.3));

const breastPlate =
  path('M-20 -138Q2 -126 24 -138L22 -106Q2 -98 -18 -106Z', steelFrom([-20, -138], [22, -100]), lined(2.2)) +
  stroke('M2 -130V-103M-17 -122Q2 -112 22 -122', darken(steel, 0.4), 1.8, 0.8) +
  circle(2, -120, 4.6, trim, lined(1.8));

const shoulderPlate =
  path('M-8 -150Q16 -152 20 -128Q4 -122 -8 -132Z', steelFrom([0, -150], [0, -122]), lined(2.2)) +
  stroke('M-6 -135Q6 -127 18 -131', trim, 2.4);
const shoulderPlates = place(shoulderPlate, { x: -24, scale: [-1, 1] }) + place(shoulderPlate, { x: 27 });

const beltGem: Record<Job, string> = { warrior: '#FF8A6A', archer: '#7FE0B0', enchanter: '#8FE3F0', wizard: '#8FE3F0' };

const belt = ({ job, dark }: Look): string =>
  path('M-20 -106Q1 -100 22 -106L23 -92Q1 -86 -21 -92Z', downward(lighten(dark, 0.15), darken(dark, 0.2)), lined(2.2)) +
  stroke('M-19 -103Q1 -97 21 -103M-20 -94Q1 -88 22 -94', trim, 1.6, 0.9) +
  circle(2, -96, 5.6, trim, lined(2)) +
  circle(2, -96, 2.7, beltGem[job]);

const pendant =
  stroke('M12 -90V-74', trim, 2) + circle(12, -70, 4.4, '#A9EBD0', lined(1.8)) + stroke('M12 -66V-54', '#D2513C', 3.4);

function weapon({ job, robe }: Look): string {
  const [x, y] = joints.frontHand;
  const { draw, tilt } = weapons[job];
  return (job === 'wizard' ? light(x + 10, y - 92, 36, '#9FD8E8') : '') + place(draw(robe), { x, y, turn: tilt });
}

const light = (x: number, y: number, r: number, colour: string): string =>
  circle(x, y, r, radial([lighten(colour, 0.5), 0, 0.85], [colour, 0.4, 0.35], [colour, 1, 0]));

const pearl = (x: number, y: number, r: number): string =>
  light(x, y, r * 3, '#C89BFF') +
  circle(x, y, r, radialFrom([0.4, 0.35, 0.7], '#ffffff', '#D9B6FF', '#8A55C0'), lined(1.6));
const pearls = pearl(-66, -128, 7) + pearl(86, -150, 6);
