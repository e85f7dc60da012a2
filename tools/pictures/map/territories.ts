import { randomFrom } from '#tools/pictures/drawing/random';
import { round } from '#tools/pictures/drawing/svg';
import { type Place, places } from '#tools/pictures/map/places';

// Every point of the land belongs to the nearest city, and to the sea when all are far.

export type Point = [x: number, y: number];

export interface Territory extends Place {
  outline: Point[];
}

const reach = { x: 1260, y: 1380 };
const seaStep = 96;
const coast = 196;
/** Length of the pieces that a border is bent by. */
const piece = 9;

const distance = ([x, y]: Point, other: { x: number; y: number }): number => Math.hypot(x - other.x, y - other.y);

/** Points on open water, each the middle of a cell that is no land. */
function seaPoints(): Point[] {
  const random = randomFrom('sea');
  const points: Point[] = [];
  for (let y = -reach.y; y <= reach.y; y += seaStep) {
    for (let x = -reach.x; x <= reach.x; x += seaStep) {
      const point: Point = [x + random() * 60 - 30, y + random() * 60 - 30];
      const bay = 26 * Math.sin(x * 0.011 + y * 0.007) + 16 * Math.sin(x * 0.02 - y * 0.026);
      if (places.every((place) => distance(point, place) > coast + bay)) points.push(point);
    }
  }
  return points;
}

/** What is left of a polygon on that side of the middle line between two points which is nearer to the first. */
function nearerTo([x, y]: Point, [otherX, otherY]: Point, polygon: Point[]): Point[] {
  const [dx, dy] = [otherX - x, otherY - y];
  const beyond = ([px, py]: Point): number => (px - (x + otherX) / 2) * dx + (py - (y + otherY) / 2) * dy;
  return polygon.flatMap((from, index) => {
    const to = polygon[(index + 1) % polygon.length];
    const [start, end] = [beyond(from), beyond(to)];
    const kept: Point[] = start <= 0 ? [from] : [];
    if (start * end < 0) {
      const share = start / (start - end);
      kept.push([from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]);
    }
    return kept;
  });
}

/** Bends a point by where it is, so that neighbours keep a common border. */
const bend = ([x, y]: Point): Point => [
  x +
    Math.sin(x * 0.021 + y * 0.013) * 8 +
    Math.sin(x * 0.05 - y * 0.037 + 2) * 5 +
    Math.sin(x * 0.11 + y * 0.09) * 2.4,
  y + Math.cos(x * 0.017 - y * 0.024) * 8 + Math.cos(x * 0.043 + y * 0.05 + 1) * 5 + Math.sin(x * 0.1 - y * 0.12) * 2.4,
];

function bent(polygon: Point[]): Point[] {
  return polygon.flatMap(([x, y], index) => {
    const [nextX, nextY] = polygon[(index + 1) % polygon.length];
    const count = Math.max(1, Math.round(Math.hypot(nextX - x, nextY - y) / piece));
    return Array.from({ length: count }, (_, step) =>
      bend([x + ((nextX - x) * step) / count, y + ((nextY - y) * step) / count]),
    );
  });
}

const sea = seaPoints();

/** Whether a point is well within the land. */
export function isInland(point: Point, margin: number): boolean {
  const toCity = Math.min(...places.map((place) => distance(point, place)));
  return sea.every(([x, y]) => distance(point, { x, y }) > toCity + margin);
}

function divide(): Territory[] {
  const all: Point[] = [
    [-reach.x, -reach.y],
    [reach.x, -reach.y],
    [reach.x, reach.y],
    [-reach.x, reach.y],
  ];
  return places.map((place) => {
    const middle: Point = [place.x, place.y];
    const others = [...places.filter((other) => other !== place).map(({ x, y }): Point => [x, y]), ...sea];
    const outline = others.reduce((polygon, other) => nearerTo(middle, other, polygon), all);
    return { ...place, outline: bent(outline) };
  });
}

export const territories = divide();

/** Path data of a closed line through the points. */
export const closed = (points: Point[]): string => `M${points.map(([x, y]) => `${round(x)} ${round(y)}`).join('L')}Z`;
