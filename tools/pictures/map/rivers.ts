import { d, path, stroke } from '#tools/pictures/drawing/svg';
import type { Point } from '#tools/pictures/map/territories';

/** Each river from its spring to the sea, as the points that it bends towards. */
export const rivers: Point[][] = [
  '110,-620 90,-500 -60,-470 -30,-330 -80,-240 -110,-120 -70,-20 60,0 140,70 60,190 -80,240 -110,330 -20,420 -60,520 30,600 20,700 90,780 20,880 48,1012',
  '-380,-560 -330,-470 -380,-390 -290,-300 -340,-200 -450,-150 -460,-40 -400,40 -450,150 -390,240 -420,350 -350,420 -400,530 -330,620 -370,720 -290,800 -340,900 -306,1004',
  '-470,-600 -560,-600 -560,-500 -600,-430 -680,-450 -720,-400 -780,-418',
].map((course) => course.split(' ').map((point) => point.split(',').map(Number) as Point));

const between = ([x, y]: Point, [toX, toY]: Point, share: number): Point => [
  x + (toX - x) * share,
  y + (toY - y) * share,
];

/** Points close to each other along all rivers. */
export const water: Point[] = rivers.flatMap((points) =>
  points.slice(1, -1).flatMap((bend, index) => {
    const [start, end] = [between(points[index], bend, 0.5), between(bend, points[index + 2], 0.5)];
    return [0, 0.25, 0.5, 0.75].map((share) => between(between(start, bend, share), between(bend, end, share), share));
  }),
);

/** A curve that ends at the outer points and passes halfway between the others. */
function curve(points: Point[]): string {
  const [start, end] = [points[0], points.at(-1)!];
  const bends = points.slice(1, -1).map(([x, y], index) => {
    const [nextX, nextY] = points[index + 2];
    return d`Q${x} ${y} ${(x + nextX) / 2} ${(y + nextY) / 2}`;
  });
  return d`M${start[0]} ${start[1]}${bends.join('')}L${end[0]} ${end[1]}`;
}

export function river(points: Point[]): string {
  const line = curve(points);
  const glint = { stroke: '#C9EBE8', 'stroke-width': 2.4, 'stroke-linecap': 'round', 'stroke-dasharray': '30 34' };
  return (
    stroke(line, '#F3F1D8', 17, 0.8) + stroke(line, '#86C3C6', 11) + path(line, 'none', { ...glint, opacity: 0.9 })
  );
}
