/*
 * Paints skies' suns, mist, mountain ranges, clouds and pines as SVG strings that scenes place by
 * coordinates. The longest path is that of a range: mountains() gets its summits, samples one
 * ridge over them, smooths it into a line, and then uses the same samples to lay shadows and brush
 * strokes on the slopes. Chance comes from seeded generators, so shapes repeat, but they depend on
 * the order of the draws.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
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
  round,
  type Stop,
  stroke,
} from '#tools/pictures/drawing/svg';

/** The colours of a time of day. */
export interface Hour {
  /** From the top to the horizon. */
  sky: string[];
  sun: string;
  far: string;
  near: string;
  mist: string;
}

/**
 * `satisfies` checks each entry against Hour and still keeps the four names known to the compiler,
 * so a misspelt hour does not compile.
 */
export const hours = {
  dawn: {
    sky: ['#3E7C8C', '#8FC1BE', '#F3DFB4', '#FBEFD3'],
    sun: '#FFF6DC',
    far: '#A9CEC6',
    near: '#2F6A6C',
    mist: '#F4EBD2',
  },
  day: {
    sky: ['#5FA9B8', '#A8D6D2', '#E6F1DF', '#F4F3DF'],
    sun: '#FFFDF0',
    far: '#AFD3CE',
    near: '#6FA9A2',
    mist: '#EAF3E4',
  },
  dusk: {
    sky: ['#3A3F6B', '#8A6C97', '#E59C86', '#FBD9A4'],
    sun: '#FFE7B0',
    far: '#B08CA0',
    near: '#4A4474',
    mist: '#F3C9A6',
  },
  night: {
    sky: ['#12283C', '#1F4A5C', '#4F8E92', '#C9DFC6'],
    sun: '#F1F7E6',
    far: '#4B8790',
    near: '#1F4F5A',
    mist: '#B9D8C8',
  },
} satisfies Record<string, Hour>;

/**
 * The glow reaches 3.2 radii. Its middle stop, at 0.35, lies at 1.12 radii, just outside the disc:
 * for r 30 the glow ends at 96 and the stop is at 33.6.
 */
export const sun = (x: number, y: number, r: number, colour: string): string =>
  circle(x, y, r * 3.2, radial([colour, 0, 0.55], [colour, 0.35, 0.25], [colour, 1, 0])) +
  circle(x, y, r, radial([lighten(colour, 0.6), 0], [colour, 0.8], [colour, 1, 0.85]));

export const mist = (
  x: number,
  y: number,
  width: number,
  height: number,
  colour: string,
  opacity: number,
  blur: number,
): string => place(ellipse(0, 0, width / 2, height / 2, colour), { x, y, opacity, blur });

// Mountains

interface Summit {
  x: number;
  height: number;
  width: number;
  /** Makes one flank steeper than the other. */
  skew: number;
}

interface Range {
  /** The same seed gives the same range. */
  seed: string;
  /** The y of the foot. */
  base: number;
  colour: string;
  mist: string;
  left?: number;
  width?: number;
  /** Summits as x, height and half width … */
  at?: [x: number, height: number, width: number][];
  /** … or so many of them at random. */
  summits?: { count: number; low: number; high: number; width: number };
  /** How strong the brush strokes are. */
  strokes?: number;
  /** How far the mist at the foot reaches down. */
  depth?: number;
}

/**
 * Distance between two samples of a ridge. ridgeOf() places the samples by it and mountains()
 * finds them again by it, so both must use the same value.
 */
const step = 6;

/** One ink-wash range: colour at the ridge, mist at the foot, brush strokes on the shaded flanks. */
export function mountains(range: Range): string {
  // The default of `left` is repeated in summitsOf() and ridgeOf(). All three must agree, or
  // heightAt() would read the wrong sample.
  const { seed, base, colour, mist, strokes = 1, depth = 160, left = -20 } = range;
  const shape = randomFrom(seed);
  // Summits and ridge draw from this one generator, first the summits, then the ridge. Swapping
  // the two would change every range.
  const summits = summitsOf(range, shape);
  const ridge = ridgeOf(range, summits, shape);
  const top = Math.min(...ridge.map(([, y]) => y));
  const line = smooth(ridge);
  // The ridge line, then down to the lowest mist, back to the left and up again.
  const body = d`${line}V${base + depth}H${left}Z`;
  const wash: Stop[] = [
    [colour, 0],
    [mix(colour, mist, 0.45), 0.5],
    [mist, 0.86],
    [mist, 1, 0],
  ];
  // A generator of its own for the brush strokes, so that changes to them leave the ridge as it
  // is.
  const random = randomFrom(`${seed}s`);
  // Gives the y of the nearest sample, so smaller means higher. With left -20, x 100 reads sample
  // 20. Beyond the ends the first or last sample counts.
  const heightAt = (x: number): number =>
    ridge[Math.max(0, Math.min(ridge.length - 1, Math.round((x - left) / step)))][1];
  const texture = summits
    .filter((summit) => summit.height >= 34)
    .map(
      (summit) =>
        shadedFlank(summit, heightAt, colour, strokes) + brushStrokes(summit, heightAt, colour, strokes, random),
    )
    .join('');
  // Flanks and strokes may stick out over the ridge or the neighbouring slope, so they are clipped
  // to the body. The pale line along the ridge stays outside the clip and keeps its full width.
  return (
    path(body, between([0, top], [0, base + depth], ...wash)) +
    clipped(body, texture) +
    path(line, 'none', { stroke: lighten(colour, 0.55), 'stroke-width': 1.6, opacity: 0.35 })
  );
}

function summitsOf({ left = -20, width = 640, at, summits }: Range, random: () => number): Summit[] {
  const skew = (): number => (random() - 0.5) * 0.5;
  // Given summits win over random ones. Without `at`, `summits` has to be there.
  if (at) return at.map(([x, height, width]) => ({ x, height, width, skew: skew() }));
  const { count, low, high, width: wide } = summits!;
  // Each summit keeps to its own slot, between 0.15 and 0.85 of it, so they spread over the whole
  // range. With 7 summits on a width of 640 a slot is 97 wide, and the first summit lies between
  // -5 and 63.
  return Array.from({ length: count }, (_, index) => ({
    x: left + ((index + 0.15 + random() * 0.7) * (width + 40)) / count,
    height: low + (high - low) * random(),
    width: wide * (0.6 + random() * 0.8),
    skew: skew(),
  }));
}

/** The bells of all summits merged by taking the higher one, with small waves on top. */
function ridgeOf(
  { base, left = -20, width = 640 }: Range,
  summits: Summit[],
  random: () => number,
): [number, number][] {
  const phases = Array.from({ length: 4 }, () => random() * 9);
  const points: [number, number][] = [];
  for (let x = left; x <= left + width + 40; x += step) {
    // The 0 keeps the ground level between summits, and also when there are none, where the
    // maximum of nothing would be -Infinity.
    const bell = Math.max(0, ...summits.map((summit) => bellAt(summit, x)));
    const waves =
      Math.sin(x * 0.045 + phases[0]) +
      Math.sin(x * 0.11 + phases[1]) * 0.6 +
      Math.sin(x * 0.23 + phases[2]) * 0.35 +
      Math.sin(x * 0.47 + phases[3]) * 0.2;
    // The waves grow with the mountain: at most 4.3 up or down on flat ground, about 15 where the
    // bell reaches 80. The ridge stays at least 2 above the foot.
    points.push([x, base - Math.max(2, bell + 5 * waves * (0.4 + Math.min(1, bell / 80)))]);
  }
  return points;
}

function bellAt({ x: middle, height, width, skew }: Summit, x: number): number {
  // `width` is the half width. A positive skew shortens the right side: with 80 and 0.25 the bell
  // ends 64 to the right and 107 to the left.
  const offset = (x - middle) / width;
  const distance = Math.abs(offset * (1 + skew * Math.sign(offset)));
  // Beyond a distance of 1 the inner term is negative, and a broken power of it would be NaN, so
  // the test has to come first.
  return distance < 1 ? height * (1 - distance ** 1.9) ** 1.15 : 0;
}

/** A curve through the middles between the points. */
function smooth(points: [number, number][]): string {
  // Each inner point is the control point of a curve that ends halfway to the next one. The slice
  // drops the first point, so index 0 is point 1 and its successor is index + 2. The drawn line
  // passes near the samples, not through them.
  const curves = points.slice(1, -1).map(([x, y], index) => {
    const [nextX, nextY] = points[index + 2];
    return d`Q${x} ${y} ${(x + nextX) / 2} ${(y + nextY) / 2}`;
  });
  const [start, end] = [points[0], points.at(-1)!];
  return d`M${start[0]} ${start[1]}${curves.join('')}L${end[0]} ${end[1]}`;
}

function shadedFlank(
  { x: middle, height, width }: Summit,
  heightAt: (x: number) => number,
  colour: string,
  strokes: number,
): string {
  const x = middle + width * 0.02;
  const y = heightAt(x);
  const outer = middle + width;
  // Covers the right side from the summit outwards. It begins 2 above the sampled ridge, so the
  // clip and not this shape decides where the shadow meets the sky.
  const flank =
    d`M${x} ${y - 2}C${x + width * 0.1} ${y + height * 0.2} ${x - width * 0.08} ${y + height * 0.4} ${x + width * 0.08} ${y + height * 0.64}` +
    d`S${x + width * 0.12} ${y + height * 0.9} ${x + width * 0.26} ${y + height * 1.1}L${outer + width * 0.02} ${y + height * 1.1}` +
    d`C${outer - width * 0.14} ${y + height * 0.6} ${outer - width * 0.5} ${y - height * 0.02} ${x} ${y - 2}Z`;
  const wash: Stop[] = [
    [darken(colour, 0.5), 0, 0.42 * strokes],
    [darken(colour, 0.3), 0.55, 0.16 * strokes],
    [colour, 1, 0],
  ];
  return path(flank, between([0, y], [0, y + height], ...wash));
}

function brushStrokes(
  { x: middle, height, width }: Summit,
  heightAt: (x: number) => number,
  colour: string,
  strokes: number,
  random: () => number,
): string {
  const count = Math.round(3 + width / 16);
  return Array.from({ length: count }, (_, index) => {
    // Spreads the strokes over 0.62 of the half width on both sides, one to a slot. A half width
    // of 80 gives 8 strokes.
    const x = middle + (-0.62 + (1.24 * (index + random() * 0.7)) / count) * width;
    const y = heightAt(x) + 3 + random() * height * 0.12;
    const length = height * (0.18 + random() * 0.34);
    // Strokes fall away from the middle: one that starts 40 to the right leans 8.8 further right,
    // give or take 4.
    const lean = (x - middle) * 0.22 + (random() - 0.5) * 8;
    const thick = 1.2 + random() * 2.6;
    const belly = x + lean * 0.2;
    // Two curves between the same ends with their control points 2 * thick apart. A curve goes
    // half the way to its control point, so the stroke is about `thick` wide in the middle and
    // pointed at both ends.
    const shape =
      d`M${x} ${y}Q${belly + thick} ${y + length * 0.5} ${x + lean} ${y + length}` +
      d`Q${belly - thick} ${y + length * 0.45} ${x} ${y}Z`;
    return path(shape, darken(colour, 0.45), { opacity: round((0.16 + random() * 0.2) * strokes) });
  }).join('');
}

// Clouds and trees

interface CloudLook {
  top?: string;
  shade?: string;
  line?: string;
  opacity?: number;
}

/** Round puffs on a flat foot, each with two arcs inside; (x, y) is the middle of the foot. */
export function cloud(x: number, y: number, width: number, seed: number, look: CloudLook = {}): string {
  const { top = '#ffffff', shade = '#D9E9E2', line = '#9DC6BE', opacity = 1 } = look;
  const random = randomFrom(`c${seed}`);
  const height = width * 0.3;
  const count = width > 150 ? 5 : 4;
  const fill = downward([top, 0], [mix(top, shade, 0.25), 0.45], [shade, 1]);
  const thick = round(Math.max(0.9, width * 0.008));
  const puffs = Array.from({ length: count }, (_, index) => {
    // This number hides the imported place() inside the callback; the return at the end of cloud()
    // uses the function again. With 4 puffs it is 0.125, 0.375, 0.625 and 0.875, and the sine
    // makes the outer ones smaller.
    const place = (index + 0.5) / count;
    const swell = Math.sin(Math.PI * place) * (0.7 + random() * 0.45);
    return { x: width * (0.8 * place - 0.4), r: height * (0.24 + 0.36 * swell) };
  });
  const arc = (cx: number, cy: number, r: number, share: number): string =>
    stroke(
      d`M${cx - r * share} ${cy + r * 0.28}A${r * share} ${r * share} 0 1 1 ${cx + r * share * 0.86} ${cy + r * share * 0.5}`,
      line,
      thick,
      share > 0.6 ? 0.75 : 0.5,
    );
  const puff = ({ x, r }: { x: number; r: number }): string => {
    // The circle reaches 0.38 of its radius below the foot. The clip at y 0 cuts that off, which
    // makes the underside flat.
    const cy = -r * 0.62;
    return circle(x, cy, r, fill) + arc(x, cy, r, 0.72) + arc(x, cy, r, 0.46);
  };
  const foot =
    d`M${-width * 0.5} 0Q${-width * 0.56} ${-height * 0.16} ${-width * 0.42} ${-height * 0.2}` +
    d`H${width * 0.42}Q${width * 0.58} ${-height * 0.18} ${width * 0.5} 0Z`;
  // Sorted by radius, so the largest puffs are painted last and lie in front.
  const whole =
    path(foot, fill) +
    puffs
      .sort((a, b) => a.r - b.r)
      .map(puff)
      .join('');
  return place(clipped(d`M${-width} ${-width}H${width}V0H${-width}Z`, whole), { x, y, opacity });
}

/** A bent trunk with five flat pads of needles; (x, y) is its foot. */
export function pine(x: number, y: number, height: number, seed: number, { mirrored = false } = {}): string {
  const random = randomFrom(`p${seed}`);
  const lean = 0.12 + random() * 0.22;
  // Across, up and width as shares of the height, from the lowest pad to the highest, so upper
  // pads overlap lower ones. Each pad takes two draws after the one for the lean.
  const pads = [
    [0.28, -0.42, 0.5],
    [-0.2, -0.5, 0.44],
    [0.2, -0.66, 0.52],
    [-0.08, -0.8, 0.44],
    [0.18, -0.95, 0.42],
  ].map(([across, up, wide]) =>
    needlePad(height * (across + (random() - 0.5) * 0.1), height * up, height * wide * (0.85 + random() * 0.3)),
  );
  const h = height;
  const trunk =
    d`M${-h * 0.035} 0C${h * 0.02} ${-h * 0.3} ${-h * 0.06} ${-h * 0.5} ${h * lean} ${-h * 0.95}L${h * (lean + 0.02)} ${-h * 0.94}` +
    d`C${h * 0.03} ${-h * 0.5} ${h * 0.09} ${-h * 0.3} ${h * 0.045} 0Z`;
  // The pads hide the top of the trunk. Mirroring happens around the foot, so the tree stays on
  // its spot.
  return place(path(trunk, '#3A2C28') + pads.join(''), { x, y, scale: mirrored ? [-1, 1] : 1 });
}

/**
 * (x, y) is the middle of the pad's lower side, whose ends lie at half of w; the underside sags
 * slightly below y.
 */
function needlePad(x: number, y: number, w: number): string {
  const green = '#1F5148';
  const h = w * 0.3;
  const shape =
    d`M${x - w / 2} ${y}Q${x - w * 0.46} ${y - h * 0.7} ${x - w * 0.22} ${y - h * 0.72}Q${x - w * 0.1} ${y - h * 1.2} ${x + w * 0.08} ${y - h * 0.95}` +
    d`Q${x + w * 0.3} ${y - h * 1.05} ${x + w * 0.36} ${y - h * 0.5}Q${x + w * 0.52} ${y - h * 0.4} ${x + w / 2} ${y}Q${x} ${y + h * 0.28} ${x - w / 2} ${y}Z`;
  return path(shape, downward(lighten(green, 0.3), green, darken(green, 0.35)));
}

/** A crane in flight, facing right. */
export const crane =
  path('M-30 2C-16 -2 -8 0 2 0C12 -2 18 -8 30 -9L44 -8L31 -6C22 -3 16 6 4 7C-6 8 -14 6 -30 2Z', '#ffffff') +
  path('M4 2C-2 -14 -16 -26 -34 -30C-24 -20 -20 -12 -12 2Z', '#ffffff') +
  path('M-34 -30C-24 -20 -20 -12 -12 2L-17 2C-22 -10 -27 -20 -34 -30Z', '#26343C') +
  path('M8 3C12 -12 10 -22 0 -34C18 -26 22 -12 16 2Z', '#EAF1EC') +
  path('M-30 2L-48 8L-28 5Z', '#26343C') +
  circle(30, -10, 2.4, '#D2513C');
