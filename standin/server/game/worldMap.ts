import { GlobalCfg } from '#consts/GlobalCfg';
import { places } from '#tools/pictures/map/places';

const START = GlobalCfg.PLAYER_CITY_ID;
/** The guide leads a new player here, so it is the weakest neighbour of the start city. */
const GUIDE_CITY = 'city030';

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);
type Point = { x: number; y: number };

export const cityIds = places.map(({ id }) => id).sort();

/** Two cities are neighbours when no third one lies between them. */
const neighbours = new Map(
  places.map((city) => {
    const near = places.filter((other) => other !== city && !places.some((third) => isBetween(third, city, other)));
    return [city.id, near.map(({ id }) => id)];
  }),
);

function isBetween(third: Point, a: Point, b: Point): boolean {
  if (third === a || third === b) return false;
  const middle = { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 };
  return distance(third, middle) < distance(a, b) / 2;
}

export function neighboursOf(city: string): string[] {
  return neighbours.get(city) ?? [];
}

/** The place of each city on the way from the start, which makes it the stronger the later it comes. */
const ranks = new Map([...walk()].map((city, rank) => [city, rank]));

/** The nearest city that borders on those found so far comes next. */
function walk(): Set<string> {
  const found = new Set([START, GUIDE_CITY]);
  const start = places.find(({ id }) => id === START)!;
  while (found.size < places.length) {
    const next = places
      .filter(({ id }) => !found.has(id) && neighboursOf(id).some((one) => found.has(one)))
      .sort((a, b) => distance(a, start) - distance(b, start))[0];
    found.add(next.id);
  }
  return found;
}

export function rankOf(city: string): number {
  return ranks.get(city) ?? 0;
}
