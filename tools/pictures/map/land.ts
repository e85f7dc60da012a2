import { clipped, outline, path, place, stroke } from '#tools/pictures/drawing/svg';
import { trees } from '#tools/pictures/map/relief';
import { riverPictures } from '#tools/pictures/map/rivers';
import { findSpots } from '#tools/pictures/map/spots';
import { closed, type Point, type Territory, territories } from '#tools/pictures/map/territories';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// The land in two layers: below one picture for the ground of each city, which the game tints in its union's colour,
// above them the coast, the borders, the rivers and all that stands between the cities.

const bareLand = '#E1DEC5';

// Upper layer

/** It is cut into four pictures, since it is too large for one. They meet in the middle of the map. */
const quarter = { width: 1040, height: 1104 };
const corners: Point[] = [
  [-quarter.width, -quarter.height],
  [0, -quarter.height],
  [-quarter.width, 0],
  [0, 0],
];

const islets: [x: number, y: number, r: number][] = [
  [736, 1022, 15],
  [904, 900, 18],
  [-681, 1034, 13],
  [-763, -998, 15],
  [718, -1057, 13],
  [996, -799, 24],
  [-899, -842, 14],
  [-989, 768, 23],
  [-872, 959, 22],
];

function isletOutline([x, y, r]: (typeof islets)[number]): string {
  const points = Array.from({ length: 24 }, (_, index): Point => {
    const angle = (index / 24) * 2 * Math.PI;
    const away = r * (1 + 0.14 * Math.sin(2 * angle + x) + 0.1 * Math.sin(3 * angle + y));
    return [x + Math.cos(angle) * away * 1.3, y + Math.sin(angle) * away * 0.8];
  });
  return closed(points);
}

const isletOutlines = islets.map(isletOutline).join('');
const isletTrees = islets
  .filter(([, , r]) => r > 20)
  .map(([x, y]) => place(trees(2, 'grove', `${x}`), { x: x - 4, y: y - 2 }))
  .join('');

/** The land's edge: a light rim, a darker shore below it, and a haze over the water. Nothing of it lies on the land. */
function coast(): string {
  const land = territories.map((territory) => closed(territory.outline)).join('') + isletOutlines;
  const sea = 'M-1250 -1350V1350H1250V-1350Z';
  const line = (colour: string, width: number): string => path(land, colour, outline(colour, width));
  return clipped(
    sea + land,
    place(line('#E9F3E6', 26), { opacity: 0.45 }) + place(line('#6FA79E', 8), { y: 9 }) + line('#F0EBCF', 8),
  );
}

const borders = territories.map((territory) => stroke(closed(territory.outline), '#FFFBEA', 2.6, 0.9)).join('');

/** How far a mountain reaches from its foot. */
const reach = 90;

function drawQuarter([left, top]: Point): Drawing {
  const { width, height } = quarter;
  const spots = findSpots(2 * width, 2 * height).filter(
    ({ x, y }) => x > left - reach && x < left + width + reach && y > top - reach && y < top + height + reach,
  );
  const svg =
    coast() +
    path(isletOutlines, bareLand) +
    borders +
    riverPictures +
    isletTrees +
    spots.map(({ x, y, svg }) => place(svg, { x, y })).join('');
  return { width, height, svg: place(svg, { x: -left, y: -top }), scale: 1.25 };
}

export const landQuarters: Drawings = Object.fromEntries(
  corners.map((corner, index) => [`land${index}`, () => drawQuarter(corner)]),
);

// Lower layer

const box = 420;

/** The middle of the picture is that of the city's mark. */
function drawGround({ x, y, outline: border }: Territory): Drawing {
  const shape = closed(border);
  const shade = clipped(shape, path(shape, 'none', outline('#CBC8AC', 10)));
  // A little too large, so that no water shows between neighbours.
  const svg = path(shape, bareLand, outline(bareLand, 4)) + shade;
  return { width: box, height: box, svg: place(svg, { x: box / 2 - x, y: box / 2 - y }), scale: 0.5 };
}

export const grounds: Drawings = Object.fromEntries(
  territories.map((territory) => [territory.id.replace('city', 'territory'), () => drawGround(territory)]),
);
