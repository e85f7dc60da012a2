/*
 * Scatters scenery over the land between the cities. A grid is walked row by row, each cell yields
 * one shifted point, and points near a city, a river or the coast are dropped. The landscape of
 * the nearest city decides which painters may draw at a point that is left. One generator serves
 * all of this in turn, so an additional call of it, or a cell that becomes free, alters the
 * scenery after it.
 */
import { mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { dune, peak, ruins, rushes, trees, volcano } from '#tools/pictures/map/relief';
import { water } from '#tools/pictures/map/rivers';
import { isInland, type Point, type Territory, territories } from '#tools/pictures/map/territories';

/** Something between the cities, with the middle of its foot. */
export interface Spot {
  x: number;
  y: number;
  svg: string;
}

type Painter = (random: () => number, seed: string) => string;

const green: Painter = (random, seed) => peak(30 + random() * 32, seed, mix('#5E9A8C', '#7A9A7C', random()));
/**
 * Gives most, or one or two fewer: 5, 4 or 3 trees by default.
 */
const wood =
  (kind: Parameters<typeof trees>[1], most = 5): Painter =>
  (random, seed) =>
    trees(most - Math.floor(random() * 3), kind, seed);

/** What each landscape is made of, the most frequent first. */
const reliefs: Record<string, Painter[]> = {
  plain: [wood('grove'), wood('blossom', 4), green],
  bamboo: [wood('bamboo'), green],
  pine: [wood('pine'), green],
  lake: [wood('grove'), green, () => rushes],
  river: [wood('grove'), green],
  coast: [wood('grove'), green],
  desert: [(random) => dune(44 + random() * 28), (random, seed) => peak(26 + random() * 22, seed, '#B98F68')],
  snow: [(random, seed) => peak(36 + random() * 34, seed, '#7FA9B4', true), wood('pine')],
  cliff: [(random, seed) => peak(44 + random() * 34, seed, mix('#5E9A8C', '#6E8F9A', random())), green],
  marsh: [() => rushes, wood('grove')],
  ruins: [green, () => ruins, wood('grove')],
  volcano: [(random, seed) => peak(28 + random() * 24, seed, '#9A7468'), (random) => volcano(32 + random() * 16)],
};

/** Distances between two spots. */
const gap = { x: 70, y: 50 };
/** What a city's mark covers, counted from its middle, with room for what stands below it. */
const mark = { aside: 92, above: 46, below: 96 };
const shore = 50;
const bank = 38;

function isFree(x: number, y: number): boolean {
  const isCovered = (city: Territory): boolean =>
    Math.abs(x - city.x) < mark.aside && y > city.y - mark.above && y < city.y + mark.below;
  // Measured from 12 above the foot, so the distance is kept from the body of the thing rather
  // than from its base.
  const isWet = ([riverX, riverY]: Point): boolean => Math.hypot(x - riverX, y - 12 - riverY) < bank;
  return isInland([x, y], shore) && !territories.some(isCovered) && !water.some(isWet);
}

function nearestCity(x: number, y: number): Territory {
  const away = (city: Territory): number => Math.hypot(x - city.x, y - city.y);
  // Of two cities equally far away the earlier one in the list wins.
  return territories.reduce((nearest, city) => (away(city) < away(nearest) ? city : nearest));
}

/** Fills the free places of the land, from the back to the front. */
export function findSpots(width: number, height: number): Spot[] {
  const random = randomFrom('relief');
  const spots: Spot[] = [];
  for (let row = -height / 2; row < height / 2; row += gap.y) {
    for (let column = -width / 2; column < width / 2; column += gap.x) {
      // Drawn before the test, so refused cells use up two random numbers as well. The shifts stay
      // below the gaps, which keeps neighbours in a row over 30 apart across.
      const [x, y] = [column + random() * 40, row + random() * 30];
      if (!isFree(x, y)) continue;
      // The terrain of every city must be a key of reliefs, or there is no list to choose from.
      const painters = reliefs[nearestCity(x, y).terrain];
      // The power favours low indices: of three painters, 0.5 becomes 0.33 and still picks the
      // first, which gets about half of the spots.
      const painter = painters[Math.floor(random() ** 1.6 * painters.length)];
      spots.push({ x, y, svg: painter(random, `${spots.length}`) });
    }
  }
  // Spots further down are drawn later and overlap those behind them.
  return spots.sort((a, b) => a.y - b.y);
}
