import { mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { clipped, d, outline, path, place, stroke } from '#tools/pictures/drawing/svg';
import { dune, peak, ruins, rushes, trees, volcano } from '#tools/pictures/map/relief';
import { closed, isInland, type Point, type Territory, territories } from '#tools/pictures/map/territories';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// The land in two layers: below one picture for each territory, which the game tints in its union's colour, above them
// the coast, the borders, the rivers and all that stands between the cities.

/** The upper layer is cut into four sheets, since it is too large for one. Its middle is that of the map. */
const sheet = { width: 864, height: 1048 };
const sheetCorners: Point[] = [
  [-sheet.width, -sheet.height],
  [0, -sheet.height],
  [-sheet.width, 0],
  [0, 0],
];

/** Each river from its spring to the sea. */
const rivers: Point[][] = [
  [
    [110, -620],
    [90, -500],
    [-60, -470],
    [-30, -330],
    [-80, -240],
    [-110, -120],
    [-70, -20],
    [60, 0],
    [140, 70],
    [60, 190],
    [-80, 240],
    [-110, 330],
    [-20, 420],
    [-60, 520],
    [30, 600],
    [20, 700],
    [90, 780],
    [20, 880],
    [48, 1012],
  ],
  [
    [-380, -560],
    [-330, -470],
    [-380, -390],
    [-290, -300],
    [-340, -200],
    [-450, -150],
    [-460, -40],
    [-400, 40],
    [-450, 150],
    [-390, 240],
    [-420, 350],
    [-350, 420],
    [-400, 530],
    [-330, 620],
    [-370, 720],
    [-290, 800],
    [-340, 900],
    [-306, 1004],
  ],
  [
    [-470, -600],
    [-560, -600],
    [-560, -500],
    [-600, -430],
    [-680, -450],
    [-720, -400],
    [-780, -418],
  ],
];

/** Rocks and little islands off the coast, with their radius. */
const islets: [x: number, y: number, r: number][] = [
  [-806, 476, 18],
  [-590, 800, 26],
  [-636, 846, 14],
  [-548, 900, 18],
  [822, 340, 20],
  [706, 700, 24],
  [744, 736, 12],
  [680, 900, 22],
  [566, -772, 24],
  [612, -738, 13],
  [-560, -760, 22],
  [-604, -722, 12],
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
const land = territories.map(({ outline }) => closed(outline)).join('') + isletOutlines;

/** The land's edge: a light rim, a darker shore below it, and a haze over the water. Nothing of it lies on the land. */
function shore(): string {
  const sea = 'M-1000 -1150V1150H1000V-1150Z';
  const line = (colour: string, width: number): string => path(land, colour, outline(colour, width));
  return clipped(
    sea + land,
    place(line('#E9F3E6', 26), { opacity: 0.45 }) + place(line('#6FA79E', 8), { y: 9 }) + line('#F0EBCF', 8),
  );
}

const borders = territories.map(({ outline }) => stroke(closed(outline), '#FFFBEA', 2.6, 0.9)).join('');

/** A curve through the points. */
function curve(points: Point[]): string {
  const pieces = points.slice(1, -1).map(([x, y], index) => {
    const [nextX, nextY] = points[index + 2];
    return d`Q${x} ${y} ${(x + nextX) / 2} ${(y + nextY) / 2}`;
  });
  return d`M${points[0][0]} ${points[0][1]}${pieces.join('')}L${points.at(-1)![0]} ${points.at(-1)![1]}`;
}

function river(points: Point[]): string {
  const line = curve(points);
  const glint = { stroke: '#C9EBE8', 'stroke-width': 2.4, 'stroke-linecap': 'round', 'stroke-dasharray': '30 34' };
  return (
    stroke(line, '#F3F1D8', 17, 0.8) + stroke(line, '#86C3C6', 11) + path(line, 'none', { ...glint, opacity: 0.9 })
  );
}

// What stands between the cities

interface Spot {
  x: number;
  y: number;
  svg: string;
}

type Painter = (random: () => number, seed: string) => string;

const green: Painter = (random, seed) => peak(30 + random() * 32, seed, mix('#5E9A8C', '#7A9A7C', random()));
const wood: Painter = (random, seed) => trees(3 + Math.floor(random() * 3), 'grove', seed);

/** What each landscape is made of; the first one is the most frequent. */
const reliefs: Record<string, Painter[]> = {
  plain: [wood, wood, green],
  bamboo: [(random, seed) => trees(4 + Math.floor(random() * 2), 'bamboo', seed), green],
  pine: [(random, seed) => trees(4 + Math.floor(random() * 2), 'pine', seed), green],
  lake: [wood, green, () => rushes],
  river: [wood, green],
  coast: [wood, green],
  desert: [
    (random) => dune(46 + random() * 26),
    (random) => dune(40 + random() * 20),
    (random, seed) => peak(26 + random() * 22, seed, '#B98F68'),
  ],
  snow: [(random, seed) => peak(36 + random() * 34, seed, '#7FA9B4', true), (_, seed) => trees(4, 'pine', seed)],
  cliff: [(random, seed) => peak(44 + random() * 34, seed, mix('#5E9A8C', '#6E8F9A', random())), green, wood],
  marsh: [() => rushes, wood],
  ruins: [green, () => ruins, wood],
  volcano: [(random) => volcano(30 + random() * 18), (random, seed) => peak(28 + random() * 24, seed, '#9A7468')],
};

const gap = { x: 70, y: 50 };
/** Half the size of what a city's mark covers, with room for the relief below it. */
const mark = { x: 92, above: 46, below: 96 };

function isFree(x: number, y: number): boolean {
  const isCovered = ({ x: cityX, y: cityY }: Territory): boolean =>
    Math.abs(x - cityX) < mark.x && y > cityY - mark.above && y < cityY + mark.below;
  const isWet = ([riverX, riverY]: Point): boolean => Math.hypot(x - riverX, y - 12 - riverY) < 40;
  return isInland([x, y], 50) && !territories.some(isCovered) && !rivers.flat().some(isWet);
}

function spots(): Spot[] {
  const random = randomFrom('relief');
  const found: Spot[] = [];
  for (let y = -sheet.height; y < sheet.height; y += gap.y) {
    for (let x = -sheet.width; x < sheet.width; x += gap.x) {
      const spot = { x: x + random() * 40, y: y + random() * 30 };
      if (!isFree(spot.x, spot.y)) continue;
      const away = ({ x, y }: Territory): number => Math.hypot(spot.x - x, spot.y - y);
      const nearest = territories.reduce((best, other) => (away(other) < away(best) ? other : best));
      const painters = reliefs[nearest.terrain];
      const painter = painters[Math.floor(random() ** 1.6 * painters.length)];
      found.push({ ...spot, svg: painter(random, `${found.length}`) });
    }
  }
  return found;
}

/** How far a relief reaches from its foot. */
const reach = 90;

function upperSheet([left, top]: Point): Drawing {
  const { width, height } = sheet;
  const isSeen = ({ x, y }: Spot): boolean =>
    x > left - reach && x < left + width + reach && y > top - reach && y < top + height + reach;
  const reliefs = spots()
    .filter(isSeen)
    .map(({ x, y, svg }) => place(svg, { x, y }));
  const svg = shore() + path(isletOutlines, '#E1DEC5') + borders + rivers.map(river).join('') + reliefs.join('');
  return { width, height, svg: place(svg, { x: -left, y: -top }), scale: 1.25 };
}

export const landSheets: Drawings = Object.fromEntries(
  sheetCorners.map((corner, index) => [`land${index}`, () => upperSheet(corner)]),
);

// Territories

const box = 360;

/** The ground of one city, in the colour of bare land, for a box around the middle of the city's mark. */
function ground({ x, y, outline: border }: Territory): Drawing {
  const shape = closed(border);
  // A little too large, so that no water shows between neighbours.
  const svg =
    path(shape, '#E1DEC5', outline('#E1DEC5', 4)) + clipped(shape, path(shape, 'none', outline('#CBC8AC', 10)));
  return { width: box, height: box, svg: place(svg, { x: box / 2 - x, y: box / 2 - y }), scale: 0.5 };
}

export const grounds: Drawings = Object.fromEntries(
  territories.map((territory) => [territory.id.replace('city', 'territory'), () => ground(territory)]),
);
