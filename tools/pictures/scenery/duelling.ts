/*
 * Builds two square layers for the ground of a duel: the worn ground with its ring, and the grass
 * along both sides. Height stands for distance, and nearness() turns it into size, so patches and
 * grass shrink towards the top. Both strings are made once, while the module loads, which is why
 * `duelling` has to stay below the constants it uses.
 */
import { randomFrom } from '#tools/pictures/drawing/random';
import { d, downward, ellipse, path, place, radial, round, stroke } from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { carving } from '#tools/pictures/scenery/forecourt';

// What lies on the ground of a duel, from the horizon to the front. It only makes the land below lighter and darker, and
// its grass has the land's own colour.

const SIZE = 640;
/**
 * Measured on the 640 square. The worn ground of radius 310 is flattened to 186, so it reaches
 * from x 10 to 630 and from y 226 to 598.
 */
const RING = { x: 320, y: 412, flatness: 0.6 };
const shade = '#3A2E3A';

/** How large things are at that height. */
const nearness = (y: number): number => 0.3 + (0.7 * y) / SIZE;

/** Patches of light and shade, the flatter the further away. */
function patches(): string {
  const random = randomFrom('duel patches');
  return Array.from({ length: 26 }, (_, i) => {
    // The power crowds the patches near the horizon: the first two lie 8 apart, the last two 27.
    const y = 70 + (i / 26) ** 1.3 * 560;
    const half = (70 + random() * 130) * (0.5 + 0.5 * nearness(y));
    const patch = ellipse(random() * SIZE, y, half, half * 0.13 * (0.6 + nearness(y)), i % 2 ? '#FFFFFF' : shade);
    return place(patch, { opacity: i % 2 ? 0.24 : 0.085, blur: round(3 + 5 * nearness(y)) });
  }).join('');
}

/** Trodden from the ring to what stands on the horizon. */
const trail = place(
  path(
    'M281 2C262 20 250 34 292 56C342 84 330 128 226 214L414 214C420 140 400 84 342 54C306 36 296 20 301 2Z',
    downward(['#FFFFFF', 0, 0.62], ['#FFFFFF', 0.5, 0.4], ['#FFFFFF', 1, 0]),
  ),
  { blur: 1.2 },
);

function ring(): string {
  const { x, y, flatness } = RING;
  const half = 'M0 -92A46 46 0 0 1 0 0A46 46 0 0 0 0 92A92 92 0 0 1 0 -92A92 92 0 0 1 0 92';
  // carving() flattens itself, the inner sign is flattened here by the same factor. The group
  // around both must not flatten them again.
  const signs = (colour: string): string =>
    carving(colour, 3.4, flatness) + place(stroke(half, colour, 3.4), { scale: [1, flatness] });
  const worn = radial(['#FFFFFF', 0, 0.42], ['#FFFFFF', 0.75, 0.26], ['#FFFFFF', 1, 0]);
  // The white copy lies 2.5 lower and beneath the dark one, so the lines look cut into the ground
  // with a lit lower rim.
  return place(
    ellipse(0, 0, 310, 310 * flatness, worn) +
      place(signs('#FFFFFF'), { y: 2.5, opacity: 0.4 }) +
      place(signs(shade), { opacity: 0.15 }),
    { x, y },
  );
}

const pebble = (x: number, y: number, scale: number): string =>
  place(
    ellipse(2, 2, 20, 5, shade, { opacity: 0.22 }) +
      path('M-17 1Q-18 -8 -7 -11Q6 -14 14 -7Q20 -1 15 2Q0 5 -17 1Z', '#8F8C8E', { opacity: 0.75 }) +
      path('M-13 -4Q-11 -10 -5 -10Q6 -13 12 -7Q2 -4 -13 -4Z', '#FFFFFF', { opacity: 0.45 }),
    { x, y, scale },
  );

const pebbles = [
  [112, 128, 0.5],
  [132, 133, 0.34],
  [548, 118, 0.46],
  [96, 300, 0.7],
  [560, 262, 0.6],
  [578, 268, 0.4],
  [92, 520, 1],
  [118, 528, 0.6],
  [552, 486, 0.9],
  [330, 618, 0.7],
].map(([x, y, scale]) => pebble(x, y, scale));

const tuft = (x: number, y: number, scale: number, colour: string): string => {
  const blades =
    'M-12 0Q-17 -8 -25 -11Q-13 -10 -8 -4Q-10 -13 -8 -20Q-3 -12 -2 -5Q0 -16 7 -25Q5 -13 5 -4Q10 -11 20 -15Q12 -8 12 0Q0 3 -12 0Z';
  return place(path(blades, colour), { x, y, scale });
};

/** Grows inwards from an edge, and leaves the middle free. */
function bank(seed: string): string {
  const random = randomFrom(seed);
  const phase = random() * 6;
  // How far the grass reaches in at that height. The two waves add up to 38 at most, so the sum
  // never falls below 0. The last term starts at 540 and brings 110 at 640, where the grass is at
  // most 209 wide; two banks cannot meet.
  const border = (y: number): number =>
    (38 + 26 * Math.sin(y / 58 + phase) + 12 * Math.sin(y / 23 + phase)) * (0.6 + 0.7 * nearness(y)) +
    110 * Math.max(0, (y - 540) / 100) ** 2;
  const points = Array.from({ length: 60 }, (_, i) => d`${border(50 + i * 10)} ${50 + i * 10}`);
  // Starts at -40 and ends at 660, outside the picture, so that the blur softens just the inner
  // border.
  const lawn = path(
    `M-40 50L${points.join('L')}V660H-40Z`,
    downward(['#FFFFFF', 0, 0], ['#FFFFFF', 0.12, 0.55], ['#FFFFFF', 1, 0.75]),
  );
  const groups = Array.from({ length: 15 }, (_, i) => {
    // Steps of 38 with at most 16 of chance keep the rows in order, so nearer tufts cover further
    // ones.
    const y = 84 + i * 38 + random() * 16;
    const x = border(y) * (0.35 + random() * 0.65);
    const size = nearness(y) * (0.75 + random() * 0.5);
    return (
      tuft(x - 17 * size, y - 5 * size, size * 0.7, '#E4ECE6') +
      tuft(x + 15 * size, y - 2 * size, size * 0.6, '#D0DAD4') +
      tuft(x, y, size, '#B4C0B8')
    );
  });
  return place(lawn, { blur: 4 }) + groups.join('');
}

const wide = (scale: number, svg: string) => (): Drawing => ({ width: SIZE, height: SIZE, scale, svg });

/**
 * The right bank is grown on the left with its own seed and then mirrored: x 60 becomes 580.
 */
export const duelling: Drawings = {
  duelGround: wide(1.2, patches() + trail + ring() + pebbles.join('')),
  duelTurf: wide(1.5, bank('left bank') + place(bank('right bank'), { x: SIZE, scale: [-1, 1] })),
};
