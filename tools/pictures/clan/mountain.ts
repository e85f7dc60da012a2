/*
 * Builds the landscape as one string of SVG, in which whatever is joined later covers what came
 * before. clanMountain lays down the sky and works roughly from the highest terrace to the lowest,
 * with waterfalls, steps, clouds and mist in between, then ends with the meadow and the people.
 * Coordinates are those of the whole picture and y grows downwards, so what lies above the 1136
 * screen has a negative y. Uneven shapes take their numbers from generators started with fixed
 * texts, and the order of the draws is part of the result.
 */
import { person } from '#tools/pictures/clan/parts';
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
  clipped,
  d,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  rect,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import { hall } from '#tools/pictures/scenery/buildings';
import { cloud, crane, hours, mist, mountains, pine, sun } from '#tools/pictures/scenery/landscape';

// The clan's mountain without its buildings, 640 wide. It is measured from the foot of a screen 1136 high; for taller
// phones the sky goes on above it.

const highest = -344;
const haze = '#E6EBD4';
const grassEdge = '#E6F0C6';

/**
 * x and y are the middle of the grass, and width and depth are measured from there to the rim, so
 * they are half of what is seen: a width of 178 around x 320 reaches from about 142 to 498.
 */
interface Terrace {
  x: number;
  y: number;
  width: number;
  depth: number;
  /** How far its cliff reaches down into the haze. */
  height: number;
  seed: string;
  grass?: string;
}

/** Grass on top of a cliff that sinks into the haze. */
function terrace({ x, y, width, depth, height, seed, grass = '#A9C98C' }: Terrace): string {
  // One generator serves the phases, the rocks and the tufts, in that order. A draw added early on
  // hands different numbers to what follows and reshapes the rest of the terrace.
  const random = randomFrom(`terrace${seed}`);
  const phases = [random() * 6, random() * 6, random() * 6];
  // Angle 0 is the right end. As y grows downwards, the points go on to the near edge (index 10),
  // the left end (20) and the far edge (30), which the slice for the front relies on.
  const rim = Array.from({ length: 40 }, (_, index): [number, number] => {
    const angle = (index / 40) * 2 * Math.PI;
    // Whole numbers of waves fit into the turn, so the rim has no jump where point 39 joins point
    // 0.
    const [a, b, c] = [3, 5, 9].map((waves, wave) => Math.sin(angle * waves + phases[wave]));
    // The waves add up to at most 0.105, which keeps reach between 0.895 and 1.105.
    const reach = 1 + 0.05 * a + 0.035 * b + 0.02 * c;
    return [x + Math.cos(angle) * width * reach, y + Math.sin(angle) * depth * reach];
  });
  // Leaves the path open, so that it can be closed with Z, continued from its last point or
  // stroked as a line.
  const through = (points: [number, number][], lift = 0): string =>
    `M${points.map(([px, py]) => d`${px} ${py - lift}`).join('L')}`;
  // From the right to the left along the near edge.
  const front = rim.slice(0, 21);
  // The front ends at the left, so the path goes on to the lower left corner, across to the right
  // and back up by closing.
  const cliff = `${through(front)}${d`L${x - width * 0.94} ${y + height}H${x + width * 0.94}Z`}`;
  // A stop is a colour, its place on the way and its opacity: the haze is at 0.12 about a third of
  // the way down and full at 0.98, just before the cliff's lower edge.
  const fog = between([0, y], [0, y + height], [haze, 0, 0], [haze, 0.32, 0.12], [haze, 0.98, 1]);
  return (
    path(cliff, '#7FA39A') +
    clipped(cliff, rocks(front, x, width, height, random) + rect(x - width * 1.1, y, width * 2.2, height + 4, 0, fog)) +
    path(`${through(front)}Z`, darken(grass, 0.3), outline(darken(grass, 0.3), 10)) +
    path(
      `${through(rim)}Z`,
      between([0, y - depth], [0, y + depth], lighten(grass, 0.18), [grass, 0.6], lighten(grass, 0.12)),
    ) +
    stroke(through(front, 1), lighten(grass, 0.6), 2.2, 0.75) +
    tufts(x, y, width, depth, darken(grass, 0.34), random)
  );
}

/**
 * Makes 20 faces between the 21 points of the near edge, then 10 cracks. The shapes may leave the
 * cliff's outline; terrace clips them and lays the fog on top.
 */
function rocks(front: [number, number][], x: number, width: number, height: number, random: () => number): string {
  const rock = '#7FA39A';
  const faces = front.slice(1).map(([nextX, nextY], index) => {
    const [px, py] = front[index];
    // Light comes from the left: with x 320 and width 178, faces whose middle is left of 302.2 are
    // lightened, the others darkened.
    const isLit = (px + nextX) / 2 < x - width * 0.1;
    const colour = isLit ? lighten(rock, 0.12 + random() * 0.24) : darken(rock, 0.06 + random() * 0.24);
    const lean = random() * 12 - 6;
    // Pulls a foot 8% towards the middle and adds a lean of up to 6 either way, shared by both
    // feet of the face. Around x 320, 420 becomes 412 plus the lean.
    const foot = (from: number): number => from + (x - from) * 0.08 + lean;
    // The extra 1 overlaps the neighbour on the right, so no gap shows between the faces.
    const shape =
      d`M${px + 1} ${py}L${nextX} ${nextY}L${foot(nextX)} ${nextY + height * (0.5 + random() * 0.4)}` +
      d`L${foot(px)} ${py + height * (0.4 + random() * 0.4)}Z`;
    return path(shape, colour, { opacity: 0.35 + random() * 0.4 });
  });
  const cracks = front.map(([px, py], index) => {
    // Returns before drawing a number, so even points use up none of the sequence.
    if (index % 2 === 0) return '';
    const length = height * (0.3 + random() * 0.4);
    const crack = d`M${px} ${py}q${random() * 8 - 4} ${length * 0.5} ${(x - px) * 0.08} ${length}`;
    return stroke(crack, darken(rock, 0.5), 1.6, 0.42);
  });
  return faces.join('') + cracks.join('');
}

function tufts(x: number, y: number, width: number, depth: number, colour: string, random: () => number): string {
  return Array.from({ length: Math.ceil(width / 9) }, () => {
    // Goes out to less than 0.89, below the rim's least reach of 0.895, so tufts stay rooted in
    // the grass.
    const [angle, away] = [random() * 2 * Math.PI, 0.55 + random() * 0.34];
    const at = { x: x + Math.cos(angle) * width * away, y: y + Math.sin(angle) * depth * away };
    return place(stroke('M-4 -4L-1 0L0 -6L2 0L5 -4', colour, 1.5, 0.55), at);
  }).join('');
}

/** Stone steps from a wide foot to a narrow head, with a carved slab up their middle. */
function steps(x: number, [footY, footWidth]: [number, number], [headY, headWidth]: [number, number]): string {
  // One tread for about 10 units of height: from 648 up to 424 that is 22.4, rounded to 22. The
  // foot has to have the larger y, or no treads come out.
  const count = Math.round((footY - headY) / 10);
  // Share 0 is the foot and 1 the head: widths of 88 and 54 give halves from 44 to 27.
  const half = (share: number): number => (footWidth + (headWidth - footWidth) * share) / 2;
  const height = (share: number): number => footY + (headY - footY) * share;
  /** The part of the way between these shares, so many times as wide as it. */
  const part = (from: number, to: number, wide: number, fill: string, more = {}): string => {
    const [a, b] = [half(from) * wide, half(to) * wide];
    return path(d`M${x - a} ${height(from)}L${x - b} ${height(to)}H${x + b}L${x + a} ${height(from)}Z`, fill, more);
  };
  const treads = Array.from({ length: count }, (_, index) => part(index / count, (index + 0.3) / count, 1, '#C9C8B0'));
  const clouds = Array.from({ length: Math.floor(count / 3) }, (_, index) => {
    // One swirl for three treads: with 22 treads the last share is 21/22, with 21 it is 1, right
    // at the head.
    const share = ((index + 1) * 3) / count;
    // Reaching 0.2 of the half width to either side keeps the swirl on the slab, which has 0.3.
    const swing = half(share) * 0.2;
    return stroke(
      d`M${x - swing} ${height(share)}q${swing * 0.5} ${-swing} ${swing} 0t${swing} 0`,
      '#B5A878',
      1.6,
      0.8,
    );
  });
  return (
    part(0, 1, 1.24, slanting('#B9C6B6', '#8FA398'), outline('#4A6C68', 1.8)) +
    part(0, 1, 1, '#F4EED8') +
    treads.join('') +
    part(0, 1, 0.3, slanting('#FFF9E6', '#DDD3B2'), outline('#A9A484', 1.4)) +
    clouds.join('')
  );
}

/**
 * Drawn around its foot at (0, 0) and then moved. The stone leaves a gap between -34 and -21,
 * which the lit pane fills exactly.
 */
function lamp(x: number, y: number): string {
  const stone = path(
    'M-9 0H9L6 -5H3V-18H-3V-5H-6ZM-9 -18H9V-21H-9ZM-14 -34Q0 -38 14 -34L6 -42H-6ZM-3 -42L0 -48L3 -42Z',
    slanting('#E4E3D4', '#8FA097'),
    outline('#2E4C4C', 1.6),
  );
  const light = rect(-7, -34, 14, 13, 1, '#FFE09A', outline('#2E4C4C', 1.6));
  return place(ellipse(3, 1, 16, 4, '#24463E', { opacity: 0.3 }) + halo(0, -27, 24, '#FFD98A', 0.7) + stone + light, {
    x,
    y,
  });
}

/** Water that falls over a cliff into the haze. */
function fall(x: number, from: number, to: number, width: number): string {
  // Half the width at the top but 0.62 of it at the bottom, so water 20 wide spreads to 24.8.
  const [half, foot] = [width / 2, width * 0.62];
  const sheet = d`M${x - half} ${from}Q${x} ${from - 5} ${x + half} ${from}L${x + foot} ${to}H${x - foot}Z`;
  const threads = [-0.3, 0, 0.28].map((across, index) =>
    stroke(
      d`M${x + width * across} ${from + 4 + index * 7}V${from + (to - from) * (0.55 + index * 0.1)}`,
      '#FFFFFF',
      2.2,
      0.85,
    ),
  );
  const water = between([0, from], [0, to], ['#DFF6F2', 0], ['#A9DCDC', 0.35], ['#F4FBF2', 1, 0.2]);
  return path(sheet, water) + threads.join('') + mist(x, to, width * 3.4, 22, '#FFFFFF', 0.75, 6);
}

/** A floating island, which only tall phones show. */
const island =
  path(
    'M-72 0Q-58 30 -26 42Q-10 72 2 84Q14 58 36 42Q62 28 72 0Z',
    downward('#9CBBB0', ['#5F8A8A', 0.6], '#8FB9B4'),
    outline('#3F6A6C', 1.6),
  ) +
  stroke('M-34 14Q-26 30 -16 40M6 18Q6 44 0 62M38 12Q32 26 24 36', '#3F6A6C', 1.6, 0.5) +
  ellipse(0, 0, 73, 13, '#A9C98C', outline(grassEdge, 1.6)) +
  pine(-46, 2, 42, 31) +
  hall(10, 2, 74, 2);

function sky(): string {
  const air = between([0, highest], [0, 430], '#2F6C7E', ['#5FA5AC', 0.3], ['#BFDCCB', 0.68], '#F8E8C0');
  return (
    rect(0, highest, 640, 1136 - highest, 0, air) +
    sun(116, 252, 38, '#FFF6DC') +
    cloud(500, -150, 230, 61, { opacity: 0.7 }) +
    place(island, { x: 214, y: -34 }) +
    cloud(150, 24, 200, 62, { opacity: 0.92 }) +
    place(crane, { x: 330, y: -70, scale: 0.8 }) +
    place(crane, { x: 392, y: -106, scale: 0.55 }) +
    mountains({
      seed: 'clanFar',
      base: 420,
      at: [
        [20, 330, 90],
        [150, 210, 80],
        [508, 260, 84],
        [622, 420, 104],
      ],
      colour: '#9CC8C2',
      mist: hours.dawn.mist,
      strokes: 0.5,
      depth: 120,
    }) +
    mist(320, 396, 760, 70, hours.dawn.mist, 0.7, 18) +
    mountains({
      seed: 'clanNear',
      base: 500,
      at: [
        [322, 332, 196],
        [196, 190, 120],
        [452, 210, 124],
      ],
      colour: '#5C9A98',
      mist: '#CFE0C8',
      strokes: 0.9,
      depth: 90,
    }) +
    cloud(96, 372, 190, 63, { opacity: 0.95 }) +
    cloud(566, 352, 170, 64, { opacity: 0.95 })
  );
}

/** The meadow at the foot of the mountain, with the way up. */
function foot(): string {
  const edge = 'M0 930Q70 890 190 902Q320 914 450 900Q580 888 640 926';
  const random = randomFrom('clanSlabs');
  const slabs = Array.from({ length: 20 }, (_, index) => {
    const y = 944 + index * 9.6;
    // The spread grows with the path: about 50 to either side in the first row, 121 in the last.
    const x = 320 + (random() - 0.5) * 1.7 * (50 + (y - 926) * 0.46);
    return ellipse(x, y, 9 + (y - 926) * 0.07, 3 + (y - 926) * 0.014, '#A8976A', { opacity: 0.26 });
  });
  const sand = '#EFE6C6';
  // Clear at both ends, so the side path runs out into the grass.
  const crossing = between([160, 0], [486, 0], [sand, 0, 0], [sand, 0.3, 0.9], [sand, 0.7, 0.9], [sand, 1, 0]);
  return (
    path(`${edge}V1136H0Z`, between([0, 895], [0, 1136], '#B4CF92', ['#8CB584', 0.4], '#5F9276')) +
    stroke(edge, grassEdge, 3, 0.8) +
    stroke('M160 968Q230 996 320 984Q410 998 486 968', crossing, 20) +
    path(
      'M262 910H378Q392 970 432 1016Q470 1070 480 1136H160Q170 1070 208 1016Q248 970 262 910Z',
      slanting('#F3EBCE', '#CFC196'),
    ) +
    stroke(
      'M262 910Q248 970 208 1016Q170 1070 160 1136M378 910Q392 970 432 1016Q470 1070 480 1136',
      '#A99B6E',
      2.4,
      0.7,
    ) +
    slabs.join('') +
    lamp(240, 940) +
    lamp(400, 940) +
    pine(20, 1000, 96, 9) +
    pine(622, 1006, 100, 10, { mirrored: true })
  );
}

/** Disciples on the steps. */
const disciples =
  person('102801', 338, 520, 0.2, true) + person('102804', 300, 812, 0.2) + person('102903', 344, 846, 0.2, true);

/**
 * The order settles what hides what. The upper steps come before the terrace at y 682, whose grass
 * covers their foot, while the lower steps come after it, because their head at 726 lies on its
 * near edge. The meadow follows the lower steps, so its path, which begins at 910, covers where
 * they end at 932.
 */
export function clanMountain(): string {
  return (
    sky() +
    pine(172, 398, 74, 5) +
    pine(474, 398, 80, 6, { mirrored: true }) +
    terrace({ x: 320, y: 404, width: 178, depth: 30, height: 190, seed: 'hall' }) +
    fall(196, 424, 590, 20) +
    fall(458, 422, 600, 15) +
    mist(320, 590, 420, 60, '#F4F6E4', 0.75, 14) +
    steps(320, [648, 88], [424, 54]) +
    pine(22, 548, 78, 7) +
    terrace({ x: 92, y: 566, width: 136, depth: 34, height: 170, seed: 'tree' }) +
    pine(624, 520, 66, 8, { mirrored: true }) +
    terrace({ x: 550, y: 556, width: 142, depth: 36, height: 170, seed: 'arena', grass: '#B9C98F' }) +
    cloud(70, 690, 150, 65) +
    cloud(590, 684, 140, 66) +
    terrace({ x: 320, y: 682, width: 172, depth: 52, height: 190, seed: 'formation', grass: '#BCD29A' }) +
    ellipse(320, 684, 150, 42, '#EDE7CF', outline('#B9B08A', 2)) +
    mist(320, 850, 520, 70, '#F4F6E4', 0.7, 14) +
    terrace({ x: 84, y: 772, width: 150, depth: 38, height: 160, seed: 'store' }) +
    terrace({ x: 562, y: 772, width: 150, depth: 38, height: 160, seed: 'shop', grass: '#B4CC90' }) +
    cloud(66, 876, 170, 67) +
    cloud(588, 872, 160, 68) +
    steps(320, [932, 112], [726, 74]) +
    foot() +
    disciples
  );
}
