/*
 * Draws the valley as four terrace pictures, along with the loose pieces that go on top of them,
 * all as SVG strings. Each terrace joins its parts from back to front: sky or wall and lawn first,
 * then water, stairs and plants, with people at the end. Everything is placed in coordinates where
 * y 0 is the line of the buildings, and strip() finally moves the whole down into a picture that
 * starts at 0. The shared numbers for way, stream and wall, together with bowAt(), make separately
 * drawn parts meet on the curved edges.
 */
import { terraces } from '#display/terraces';
import { lantern, person } from '#tools/pictures/clan/parts';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
  circle,
  d,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  rect,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { cloud, crane, type Hour, mist, mountains, pine, sun } from '#tools/pictures/scenery/landscape';

// The valley in which the homeland lies: four terraces, one below the other. Each is a picture of its own, measured from
// the line on which its buildings stand. On higher screens they lie further apart, so each one goes on behind the wall
// of the next.

const hour: Hour = {
  sky: ['#1F4A62', '#4E8E98', '#F0C79A', '#FBE6BE'],
  sun: '#FFF0C4',
  far: '#8FB4B4',
  near: '#3E7A76',
  mist: '#F6DDB4',
};

/** Where the way and the stream cross each wall. */
const [WAY, STREAM] = [214, 430];
/** The wall that holds the terrace above. */
const WALL = { top: -156, height: 20 };
/** How far the walls bow towards the player. */
const BOW = 26;

/** A line across the screen that bows down in its middle. */
const bow = (y: number): string => d`M-10 ${y}Q320 ${y + 2 * BOW} 650 ${y}`;
/**
 * The height of such a line at one x, for things that must stand on it. The middle sinks by the
 * full BOW: bowAt(320, -156) is -130, while x 0 stays at -156. The drawn curve starts at -10
 * instead of 0, so the two differ by about 1.6 at the screen's edges.
 */
const bowAt = (x: number, y: number): number => y + (4 * BOW * x * (640 - x)) / 640 ** 2;

function lawn(top: number, bottom: number, seed: number): string {
  // Patches and plants draw from this one generator in turn, so an extra random() call changes
  // everything placed after it.
  const random = randomFrom(`lawn${seed}`);
  const across = (): [x: number, y: number] => {
    const x = random() * 640;
    // The 14 keeps growth below the lawn's edge: blades rise at most 8 and patches at most 7 above
    // their point.
    return [x, bowAt(x, top) + 14 + random() * (bottom - top - 30)];
  };
  const patches = Array.from({ length: 18 }, (_, index) => {
    const [x, y] = across();
    return ellipse(x, y, 20 + random() * 46, 3 + random() * 4, index % 2 ? '#DDE8A8' : '#5E9674', { opacity: 0.3 });
  });
  const plants = Array.from({ length: 34 }, (_, index) => {
    const [x, y] = across();
    // Three of four plants are tufts. Flowers come at index 0, 4, 8 and so on, and as 4 leaves 1
    // when divided by 3, they still go through all three colours.
    if (index % 4) return stroke(d`M${x} ${y}l-3 -6M${x} ${y}v-8M${x} ${y}l3 -6`, '#4E8A66', 1.6, 0.7);
    return circle(x, y, 2.4, ['#F7B6C4', '#FFF3C4', '#F2946A'][index % 3]) + circle(x + 5, y + 2, 2, '#FFF8E6');
  });
  // The gradient spans a fixed 330 and not the lawn's own height, so that short and long lawns
  // have the same green at the same distance from their edge.
  const grass = between([0, top], [0, top + 330], '#B4D08E', ['#82B683', 0.4], '#4E8C78');
  return path(`${bow(top)}V${bottom}H-10Z`, grass) + patches.join('') + plants.join('');
}

function wall(): string {
  const { top, height } = WALL;
  // Two rows of stones: the lower joints are shifted by 17, half of the 34 between joints, so that
  // they fall between the upper ones. The last pair stands at x 620 and 637, still on the screen.
  const joints = Array.from({ length: 19 }, (_, index) => {
    const x = 8 + index * 34;
    const y = bowAt(x, top);
    return d`M${x} ${y + 3}v${height / 2 - 3}M${x + 17} ${y + height / 2 + 2}v${height / 2 - 4}`;
  });
  // The lower edge runs back from right to left with the same bow as the upper one, which keeps
  // the wall equally high all along.
  return (
    path(
      d`${bow(top)}V${top + height}Q320 ${top + height + 2 * BOW} -10 ${top + height}Z`,
      downward('#CFC6A8', '#7E8A78'),
    ) +
    stroke(joints.join(''), '#5E6C60', 1.4, 0.55) +
    stroke(bow(top + height / 2), '#5E6C60', 1.3, 0.45) +
    stroke(bow(top), '#F6EFC8', 3.4, 0.95)
  );
}

/** Down the wall, with a hook for a lantern on each side. */
function stairs(): string {
  // Starts 4 above the wall's edge and is 26 high, so it ends 2 below the foot of the 20 high wall
  // and covers it fully.
  const top = bowAt(WAY, WALL.top) - 4;
  // The sides spread by 4 over a height of 26, which is 1 for every 6.5. Each tread lies 6.5 lower
  // and reaches 1 further on each side, so its ends touch the sides: 38, 40 and 42 wide.
  const treads = [1, 2, 3].map((step) => d`M${WAY - 18 - step} ${top + step * 6.5}h${36 + 2 * step}`);
  // `side` puts the post 12 outwards from x, and the arm reaches back to x, where the lantern
  // hangs. The hooks therefore end at x 184 and 244.
  const hook = (x: number, side: number): string =>
    stroke(d`M${x + side * 12} ${top + 22}V${top - 8}H${x}v3`, '#5A3A30', 2.4);
  return (
    path(
      d`M${WAY - 18} ${top}h36L${WAY + 22} ${top + 26}h-44Z`,
      downward('#F3EAD0', '#C9BD9C'),
      outline('#5E6C60', 1.6),
    ) +
    stroke(treads.join(''), '#8E8468', 1.4, 0.8) +
    hook(WAY - 30, -1) +
    hook(WAY + 30, 1)
  );
}

function waterfall(x: number, y: number, width: number, height: number): string {
  // Only the width goes into the seed, so the falls over the three walls, all 32 wide, share one
  // pattern of threads.
  const random = randomFrom(`fall${width}`);
  const threads = Array.from({ length: 9 }, (_, index) => {
    // Each thread keeps to its own ninth of the width. The offsets run from -0.46 to just under
    // 0.5, so no thread leaves the sheet, whose half width is 0.5 at the top.
    const across = x + ((index + random() * 0.6) / 9 - 0.46) * width;
    const line = d`M${across} ${y + 2 + random() * height * 0.2}V${y + height * (0.6 + random() * 0.4)}`;
    return stroke(line, index % 2 ? '#FFFFFF' : '#5FAEB8', 1.4 + random() * 1.6, 0.75);
  });
  // Blobs of radius 6 and 9 in turn, painted last to hide the straight lower edge of the sheet.
  const foam = [-0.5, -0.25, 0, 0.25, 0.5].map((across, index) =>
    circle(x + across * width, y + height + 1, 6 + (index % 2) * 3, '#FFFFFF', { opacity: 0.85 }),
  );
  const sheet = d`M${x - width / 2} ${y}Q${x} ${y + 5} ${x + width / 2} ${y}L${x + width * 0.58} ${y + height}H${x - width * 0.58}Z`;
  return path(sheet, downward('#E9FBF8', '#8FD0D4', '#DFF6F4')) + threads.join('') + foam.join('');
}

function brook(terrace: number, width: number): string {
  // The course comes from the shared terraces table, four points of one curve, and then goes
  // straight down to `end`. Inside this function `brook` means those points.
  const { brook, end } = terraces[terrace];
  const [[x, y], [x1, y1], [x2, y2], [x3, y3]] = brook;
  const line = d`M${x} ${y}C${x1} ${y1} ${x2} ${y2} ${x3} ${y3}V${end}`;
  // The same line three times, each narrower: with width 22 the bank is 31 wide and shows 4.5 on
  // each side of the water.
  return (
    stroke(line, '#EDE6BE', width + 9, 0.85) +
    stroke(line, '#5FB0B8', width) +
    stroke(line, '#8FD3D4', width * 0.62, 0.8)
  );
}

/**
 * `bend` moves only the curve's control point, so every way starts and ends at WAY and meets the
 * stairs whatever its bend.
 */
const way = (top: number, bend: number, bottom: number): string =>
  stroke(d`M${WAY} ${top}Q${WAY - 14 + bend} 0 ${WAY} 60V${bottom}`, '#F0E3BC', 24, 0.85);

const bridge = (x: number, y: number): string => {
  // Each share is a place along the span of 62. The formula follows the arch of the deck, so the
  // posts stand on it: the middle one starts at y -14, the outer ones at about -4.
  const rails = [-0.44, -0.22, 0, 0.22, 0.44].map((share) => {
    const rise = -13 * (1 - 4 * share ** 2) - 1;
    return d`M${share * 62} ${rise}V${rise - 16}`;
  });
  // The wide dark stroke under the red one serves as its outline, so it must come first.
  const span =
    stroke('M-31 2Q0 -26 31 2', '#5E2420', 12) +
    stroke('M-31 1Q0 -27 31 1', '#C8503E', 8) +
    stroke('M-31 -13Q0 -41 31 -13', '#E2684E', 3.4) +
    stroke(rails.join(''), '#A23B2E', 3.4);
  return place(span, { x, y });
};

/** For lanterns. */
const rope = ([x1, y1]: [number, number], [x2, y2]: [number, number]): string =>
  stroke(d`M${x1} ${y1}Q${(x1 + x2) / 2} ${(y1 + y2) / 2 + 16} ${x2} ${y2}`, '#5A3A30', 1.6);

/** Fields in steps up a hillside; every second one holds water that mirrors the sky. */
function paddies(width: number, height: number, seed: string): string {
  const random = randomFrom(seed);
  return Array.from({ length: 7 }, (_, index) => {
    const share = index / 7;
    const end = width * (0.42 + 0.58 * (share + 0.12) ** 0.8);
    // Rows run from the back at -height towards 0, and get wider and deeper on the way to suggest
    // distance. With height 120, `deep` grows from about 14 to 27.
    const y = height * (share ** 1.15 - 1);
    const deep = (height / 7) * (0.8 + share * 0.9);
    const edge = d`M-60 ${y + 10}Q${end * 0.4} ${y - 12} ${end * 0.72} ${y + 2}T${end} ${y + deep * 0.8}`;
    const field = index % 2 ? downward('#A9CF86', '#7FB070') : downward('#FFE9C0', '#9CD0CC');
    const seedlings = Array.from({ length: 6 }, () => {
      const [x, foot] = [random() * end * 0.8, y + deep * (0.25 + random() * 0.3)];
      return d`M${x} ${foot}l-2 -5M${x} ${foot}l2 -5`;
    });
    // The earth below a field reaches down 2.6 times its depth. The next row is painted over it,
    // so the rows have to go from back to front.
    return (
      path(d`${edge}V${y + deep * 2.6}H-60Z`, downward('#6E9A6A', '#4E8068')) +
      path(d`${edge}Q${end * 0.7} ${y + deep * 0.9} ${end * 0.4} ${y + deep * 0.62}T-60 ${y + deep}Z`, field) +
      stroke(edge, '#F3E8B8', 1.8, 0.75) +
      stroke(seedlings.join(''), '#4E8A5A', 1.3, 0.8)
    );
  }).join('');
}

const lotus = (x: number, y: number, scale: number): string =>
  place(
    ellipse(0, 0, 13, 4.5, '#4E9A78', outline('#2A6A5A', 1.2)) +
      path('M-6 -3Q-4 -11 0 -12Q4 -11 6 -3Q0 0 -6 -3Z', downward('#FFD9E4', '#F08AA8'), outline('#A84468', 1)),
    { x, y, scale },
  );

/**
 * Built once when the module loads, so lotus() has to be defined above it.
 */
const pond =
  ellipse(168, 12, 172, 50, '#EDE6BE', { opacity: 0.9 }) +
  ellipse(168, 12, 164, 46, downward('#4E9AA6', '#8FD3D4', '#5FB0B8')) +
  stroke('M90 -12h90M182 2h70M56 24h60M130 38h110', '#E9FBF6', 2, 0.7) +
  lotus(34, 30, 1) +
  lotus(62, 42, 0.8) +
  lotus(300, -2, 0.9) +
  lotus(282, 30, 0.8);

/** A light behind each building. */
const shine = (x: number): string => halo(x, -36, 96, '#FFD27A', 0.34);

/**
 * The second tree is the mirrored one and takes seed + 1, so callers leave at least one number
 * free between their seeds. `left` and `right` are plain x values, and fourth() passes them the
 * other way round.
 */
const pines = (left: number, right: number, seed: number): string =>
  pine(left, -34, 74, seed) + pine(right, -30, 80, seed + 1, { mirrored: true });

function skyline(): string {
  // The sky's gradient ends here, but its rectangle goes on to 0, because the lawn's edge, painted
  // over it later, sinks to -32 in the middle.
  const foot = -56;
  return (
    rect(0, -520, 640, 520, 0, between([0, -420], [0, foot], ...hour.sky)) +
    sun(212, foot - 136, 34, hour.sun) +
    cloud(90, foot - 128, 150, 81, { shade: '#E9C9A8', line: '#D2AC90', opacity: 0.8 }) +
    cloud(520, foot - 200, 150, 82, { shade: '#D9D2B8', line: '#B8BCA0', opacity: 0.75 }) +
    cloud(190, foot - 300, 190, 84, { shade: '#BCD0C8', line: '#8FB4B4', opacity: 0.5 }) +
    mountains({
      seed: 'valleyFar',
      base: foot - 20,
      summits: { count: 6, low: 70, high: 200, width: 110 },
      colour: hour.far,
      mist: hour.mist,
      strokes: 0.5,
      depth: 70,
    }) +
    mist(320, foot - 26, 760, 40, hour.mist, 0.7, 14) +
    mountains({
      seed: 'valleyNear',
      base: foot + 10,
      at: [
        [20, 130, 120],
        [430, 170, 84],
        [620, 150, 110],
      ],
      colour: hour.near,
      mist: '#B9CFA4',
      strokes: 0.9,
      depth: 50,
    }) +
    place(crane, { x: 330, y: foot - 176, scale: 0.5 }) +
    place(crane, { x: 366, y: foot - 190, scale: 0.38 }) +
    place(paddies(170, 120, 'left'), { x: -20, y: -14 }) +
    place(paddies(170, 126, 'right'), { x: 660, y: -14, scale: [-1, 1] }) +
    waterfall(STREAM, -116, 18, 62)
  );
}

/**
 * How far the first three terraces go on below their line. The beds at 88 and the shrubs from 96
 * lie in this part.
 */
const HIDDEN = 160;

const shrub = (x: number, y: number, scale: number): string =>
  place(
    ellipse(0, 1, 26, 5, '#16382F', { opacity: 0.25 }) +
      path('M-24 0Q-30 -14 -16 -17Q-10 -28 2 -22Q16 -28 18 -14Q30 -12 24 0Z', downward('#7FB878', '#3E7A62')) +
      ['#F7B6C4', '#FFF3C4', '#F7B6C4', '#FFFFFF']
        .map((colour, index) => circle(index * 10 - 15, index % 2 ? -15 : -8, 2.6, colour))
        .join(''),
    { x, y, scale },
  );

/** Rows of greens behind a low fence. */
function bed(x: number, y: number): string {
  // Two rows of five: index 0 to 4 stand behind at y -3, the rest in front at y 9 and 5 to the
  // right. The front row comes later and so covers the back one.
  const cabbages = Array.from({ length: 10 }, (_, index) =>
    place(
      circle(0, 0, 5.5, downward('#D3EBA0', '#6FA860'), outline('#3E7A4E', 1.2)) +
        stroke('M-3 1Q0 -4 3 1', '#F1FAD0', 1.2),
      { x: (index % 5) * 18 - 36 + (index > 4 ? 5 : 0), y: index > 4 ? 9 : -3 },
    ),
  );
  // Posts and rail are stroked twice, dark at 5 and light at 2.8, which leaves a dark rim of 1.1
  // around the wood.
  const posts = [-56, -28, 0, 28, 56].map((at) => `M${at} 22v-13`);
  return place(
    path('M-50 -10H50L60 18H-60Z', downward('#9A7A52', '#7A5A3C'), outline('#5E462E', 1.4)) +
      cabbages.join('') +
      stroke(`${posts.join('')}M-60 13H60`, '#5E462E', 5) +
      stroke(`${posts.join('')}M-60 13H60`, '#D0A46A', 2.8),
    { x, y },
  );
}

/** Seen only where terraces lie further apart. */
const gardens = (beds: number[], shrubs: number[]): string =>
  beds.map((x) => bed(x, 88)).join('') + shrubs.map((x, index) => shrub(x, 96 + (index % 2) * 14, 0.9)).join('');

/**
 * The way starts at bowAt(WAY, -58), about -35, which is the lawn's edge at that x. Both have to
 * use the same -58.
 */
const first = (): string =>
  skyline() +
  lawn(-58, HIDDEN, 0) +
  way(bowAt(WAY, -58), 0, HIDDEN) +
  brook(0, 22) +
  pines(8, 632, 1) +
  gardens([320], [40, 130, 500, 586]) +
  [104, 320, 534].map(shine).join('') +
  rope([192, -54], [238, -44]) +
  rope([402, -44], [462, -54]) +
  person('102063', 458, 20, 0.17, true);

/** What all terraces but the first begin with. */
const held = (seed: number, bottom: number): string => lawn(WALL.top + WALL.height - 2, bottom, seed) + wall();

/**
 * `seed` is also the index of the terrace in the shared table, and sets the bend of the way and
 * the width of the brook: 26 for 1 and 30 for 2. The fall and the stairs come after wall and way,
 * to cover their edges.
 */
const joined = (seed: number): string => {
  const top = WALL.top + WALL.height;
  return (
    held(seed, HIDDEN) +
    way(bowAt(WAY, top), seed * 6, HIDDEN) +
    brook(seed, 22 + seed * 4) +
    waterfall(STREAM, bowAt(STREAM, WALL.top) - 2, 32, 24) +
    stairs()
  );
};

const second = (): string =>
  joined(1) +
  pines(20, 636, 8) +
  gardens([90, 550], [280, 350]) +
  [92, 302, 542].map(shine).join('') +
  person('102012', 160, 12, 0.17);

const third = (): string =>
  joined(2) +
  pines(4, 640, 15) +
  gardens([322], [30, 140, 520, 610]) +
  [124, 322, 538].map(shine).join('') +
  rope([204, -58], [246, -70]) +
  person('102004', 404, 8, 0.17, true) +
  person('102013', 626, 12, 0.17, true);

/** At the foot of the valley; the player's own menu hides most of it. */
const garden =
  bed(420, 112) +
  bed(560, 126) +
  [40, 130, 220, 300].map((x, index) => shrub(x, 104 + (index % 2) * 16, 1)).join('') +
  pine(60, 226, 96, 31) +
  pine(600, 236, 104, 32, { mirrored: true }) +
  [150, 232, 330, 424, 506].map((x, index) => shrub(x, 190 + (index % 2) * 18, 1.35)).join('');

/**
 * Does not use joined(), since it has no way and a longer lawn. That lawn goes down to 320, past
 * the 310 that the picture shows, so its lower edge stays out of sight.
 */
const fourth = (): string =>
  held(3, 320) +
  brook(3, 32) +
  waterfall(STREAM, bowAt(STREAM, WALL.top) - 2, 32, 24) +
  stairs() +
  pines(636, 4, 22) +
  pond +
  garden +
  [164, 484].map(shine).join('') +
  person('102020', 300, -70, 0.17, true) +
  person('102061', 352, 36, 0.17, true) +
  person('102015', 600, 44, 0.17, true);

/** The terrace's picture reaches to `below` the line on which the buildings stand. */
function strip(terrace: number, content: string, below = HIDDEN): Drawing {
  // The content is moved down by `above`, so that y 0, the line of the buildings, comes to lie at
  // that height in the picture. Whatever is drawn higher than -above falls outside.
  const { above } = terraces[terrace];
  return { width: 640, height: above + below, svg: place(content, { y: above }), scale: 1.5 };
}

/**
 * Functions, so a terrace is put together only when its picture is asked for. The numbers passed
 * to strip() must follow the order of the terraces table.
 */
export const valley: Drawings = {
  valley1: () => strip(0, first()),
  valley2: () => strip(1, second()),
  valley3: () => strip(2, third()),
  valley4: () => strip(3, fourth(), 310),
};

/** What moves on the terraces, and the bridge, under which light goes through. */
export const valleyPieces: Drawings = {
  valleyLantern: () => ({ width: 40, height: 40, svg: lantern(20, 11) }),
  valleyLight: () => ({ width: 30, height: 6, svg: stroke('M4 3H26', '#E9FBF6', 2.8, 0.9) }),
  // The bridge's feet stand at y 76 and its deck rises 13 in the middle, to 63, so a person at 64
  // stands on the deck. Change both numbers together.
  valleyBridge: () => ({ width: 80, height: 90, svg: bridge(40, 76) + person('102048', 40, 64, 0.17) }),
};
