/*
 * Turns the description of a battlefield into four wide SVG drawings, one behind the other, that
 * can be repeated sideways without a visible joint. Each is drawn a little past one round, and
 * whatever lies there has to match the beginning. Three means serve this: scattered things are
 * copied one round to either side, hills are taken from a list that starts over, and edges are
 * made of waves that fit the round. Random numbers start from the field's name and the part drawn,
 * so the parts vary independently.
 */
import type { Battlefield } from '#tools/figures/battlefields/Battlefield';
import { ripple } from '#tools/figures/battlefields/growth';
import { lighten, mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { between, d, path, place, rect, stroke, withDefinitions } from '#tools/pictures/drawing/svg';
import { cloud, mist, mountains, sun } from '#tools/pictures/scenery/landscape';

/** After so many units a layer begins again. */
export const ROUND = 960;
/** How far a layer is drawn beyond its round, to pass over into its own beginning there. */
export const SEAM = 72;
const WIDTH = ROUND + SEAM;

/**
 * Where the sky's colours end and, with small offsets, where the ground begins.
 */
const HORIZON = 456;
/**
 * The landmark is drawn once and not copied, so it has to stand well away from both ends of the
 * round.
 */
const LANDMARK = 500;
/** The front of the ground. Below it controls cover it, on all but the tallest screens. */
const FRONT = 704;
const FOOT = 1080;

/** A drawing from 0 to ROUND + SEAM. Things at its ends reach out beyond them. */
export interface Layer {
  height: number;
  svg: string;
}

/** From the front to the back, as the game numbers them. */
export function layersOf(name: string, field: Battlefield): Layer[] {
  return [front(name, field), ground(name, field), middle(name, field), back(name, field)];
}

const drawing = (height: number, svg: string): Layer => ({ height, svg: withDefinitions(svg) });

interface Spot {
  x: number;
  index: number;
  /** From 0 to 1. */
  chances: [number, number];
}

/** Spots all along the round, and again where it begins anew. */
function spotsAlong(count: number, seed: string): Spot[] {
  const random = randomFrom(seed);
  return Array.from({ length: count }, (_, index) => {
    // Each spot stays in the middle 70% of its own section, so neighbours never touch sections'
    // borders. With 4 spots a section is 240 wide, and the first lies between 36 and 204.
    const x = ((index + 0.15 + random() * 0.7) * ROUND) / count;
    const chances: Spot['chances'] = [random(), random()];
    // The copies keep index and chances, so they look the same. A spot at 100 also appears at
    // 1060, one at 900 also at -60, and one at 500 only once. The margin of 200 keeps things whose
    // edge still reaches into the picture.
    return [x - ROUND, x, x + ROUND].map((x) => ({ x, index, chances })).filter(({ x }) => x > -200 && x < WIDTH + 200);
  }).flat();
}

const along = (count: number, seed: string, draw: (spot: Spot) => string): string =>
  spotsAlong(count, seed).map(draw).join('');

/** Hills that repeat with the round. */
function range(
  seed: string,
  base: number,
  [height, width]: [number, number],
  colour: string,
  fog: string,
  strokes: number,
): string {
  const random = randomFrom(seed);
  // A width of 120 gives 6 hills to the round, one of 200 gives 4. Rounding to a whole number is
  // what lets them repeat.
  const count = Math.round((ROUND / width) * 0.75);
  const hills = Array.from({ length: count }, () => [random() * 0.6, 0.45 + random() * 0.65, 0.8 + random() * 0.6]);
  // Two more hills stand before the start and two after the end. With 6 hills, entries 0 and 6
  // share their numbers and lie exactly 960 apart.
  const at = Array.from({ length: count + 4 }, (_, i): [number, number, number] => {
    const [shift, high, wide] = hills[i % count];
    return [((i - 2 + shift) * ROUND) / count, height * high, width * wide];
  });
  return mountains({ seed, base, at, colour, mist: fog, strokes, depth: 130, left: -60, width: WIDTH + 60 });
}

function back(name: string, { hour, far }: Battlefield): Layer {
  const height = 620;
  const clouds = along(4, `${name}clouds`, ({ x, index, chances: [high, wide] }) =>
    cloud(x, 190 + high * 170, 110 + wide * 70, index + 3, {
      shade: mix('#FFFFFF', hour.mist, 0.7),
      line: mix(hour.far, '#FFFFFF', 0.3),
      opacity: 0.7,
    }),
  );
  return drawing(
    height,
    rect(-20, 0, WIDTH + 40, height, 0, between([0, 0], [0, HORIZON], ...hour.sky)) +
      sun(290, 210, 44, hour.sun) +
      range(`${name}far`, 430, far, hour.far, hour.mist, 0.5) +
      clouds,
  );
}

function middle(name: string, { hour, near, water, landmark = '', growth }: Battlefield): Layer {
  const height = 560;
  // With water the hills stand higher up, and the water, from 430 down, covers their feet. Without
  // it mist does so.
  const base = water ? 440 : 470;
  const shore = water
    ? rect(-20, 430, WIDTH + 40, 130, 0, between([0, 430], [0, 500], mix(water, hour.mist, 0.6), water)) +
      along(16, `${name}water`, ({ x, chances: [near, large] }) =>
        place(ripple(lighten(water, 0.6)), { x, y: 438 + near * 32, scale: 0.5 + large * 0.6 }),
      )
    : mist(ROUND / 2, 470, ROUND * 1.5, 44, hour.mist, 0.6, 12);
  // Leaves x from 400 to 600 free for the landmark. `near` is here the first chance of the spot,
  // not the measure of the hills.
  const plants = along(9, `${name}growth`, ({ x, index, chances: [near] }) =>
    growth && Math.abs(x - LANDMARK) > 100 ? place(growth(index), { x, y: 462 + near * 8 }) : '',
  );
  return drawing(
    height,
    range(`${name}near`, base, near, hour.near, mix(hour.mist, hour.near, 0.25), 0.8) +
      shore +
      plants +
      place(landmark, { x: LANDMARK, y: 466 }),
  );
}

/** A line that ends as it begins. */
function edge(y: number, swing: number, phase: number): string {
  // Points every 20 from -20 to 1040. The waves go round 2 and 5 times in 960, so x 0 and x 960
  // get the same height; a factor that isn't whole would break the joint. The callers close their
  // shapes at -20, where the line starts.
  const points = Array.from({ length: 54 }, (_, i) => {
    const x = -20 + i * 20;
    const angle = (x / ROUND) * 2 * Math.PI;
    return d`${x} ${y + swing * (Math.sin(angle * 2 + phase) * 0.6 + Math.sin(angle * 5 + phase * 2) * 0.4)}`;
  });
  return `M${points.join('L')}`;
}

/** What lies on the ground between two heights, the nearest in front. */
function scattered(seed: string, count: number, from: number, to: number, litter: (index: number) => string): string {
  const yOf = ({ chances }: Spot): number => from + chances[0] * (to - from);
  // Sorted by height so that lower things, which count as nearer, are painted over those behind.
  return spotsAlong(count, seed)
    .sort((one, other) => yOf(one) - yOf(other))
    .map((spot) => {
      const y = yOf(spot);
      // Grows towards the front: 0.45 at the horizon, 1.45 at 420 below it, then up to 15% more or
      // less by chance.
      const scale = (0.45 + (y - HORIZON) / 420) * (0.85 + spot.chances[1] * 0.3);
      return place(litter(spot.index), { x: spot.x, y, scale });
    })
    .join('');
}

function ground(name: string, { ground: [far, mid, near], path: [light, dust], litter }: Battlefield): Layer {
  // Reaches 40 below the line where the front layer begins, so no gap opens under that layer's
  // wavy edge.
  const height = FRONT + 40;
  const top = edge(HORIZON + 4, 7, 1);
  const trail = edge(HORIZON + 74, 9, 2);
  // The lower side of the trail is reversed when the outline is joined, so that it runs back from
  // right to left and doesn't cross itself. Litter keeps to 474–520 and 670–698, clear of the
  // trail.
  const trailEnd = edge(HORIZON + 200, 9, 3);
  return drawing(
    height,
    path(`${top}V${height}H-20Z`, between([0, HORIZON], [0, FOOT - 200], far, [mid, 0.4], near)) +
      stroke(top, lighten(far, 0.5), 4, 0.6) +
      path(
        `${trail}L${trailEnd.slice(1).split('L').reverse().join('L')}Z`,
        between([0, HORIZON + 70], [0, HORIZON + 210], [light, 0, 0.95], [dust, 1, 0.9]),
      ) +
      stroke(trail, lighten(light, 0.5), 3, 0.7) +
      scattered(`${name}litter`, 22, HORIZON + 18, HORIZON + 64, litter) +
      scattered(`${name}near`, 12, HORIZON + 214, FRONT - 6, litter),
  );
}

function front(name: string, { ground: [, mid, near], litter }: Battlefield): Layer {
  const top = edge(FRONT, 8, 4);
  return drawing(
    FOOT,
    path(`${top}V${FOOT}H-20Z`, between([0, FRONT], [0, FOOT], mix(mid, near, 0.7), mix(near, '#101A22', 0.35))) +
      stroke(top, lighten(mid, 0.25), 3, 0.5) +
      scattered(`${name}front`, 40, FRONT + 24, FOOT, litter),
  );
}
