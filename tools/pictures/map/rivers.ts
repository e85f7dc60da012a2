import { d, halo, path } from '#tools/pictures/drawing/svg';
import { isInland, type Point } from '#tools/pictures/map/territories';

/** Each river from its spring to the sea, as the points that it bends towards. */
const rivers: Point[][] = [
  '32,-864 -32,-800 -80,-736 -112,-672 -112,-592 -80,-528 -16,-464 8,-400 2,-320 -70,-284 -84,-210 -72,-120 0,-92 84,-70 100,10 76,92 -10,124 -68,190 -82,270 -70,350 -10,400 70,430 112,512 128,592 96,656 80,736 112,816 176,880 192,960 160,1024 110,1110',
  '-448,-640 -384,-576 -336,-512 -272,-448 -272,-368 -272,-288 -272,-208 -304,-144 -304,-64 -288,16 -288,80 -320,144 -320,224 -320,304 -288,368 -256,432 -192,464 -144,512 -144,592 -176,672 -192,752 -224,816 -288,848 -336,912 -352,992 -352,1072 -384,1104',
  '464,-640 400,-576 352,-512 288,-464 288,-384 288,-304 304,-224 320,-144 336,-64 336,16 336,96 288,160 272,240 272,320 272,400 320,464 352,528 304,560 336,624 368,688 384,768 416,832 480,896 480,976 448,1056 416,1088',
].map((course) => course.split(' ').map((point) => point.split(',').map(Number) as Point));

const between = ([x, y]: Point, [toX, toY]: Point, share: number): Point => [
  x + (toX - x) * share,
  y + (toY - y) * share,
];

const STEPS = 8;

/** The points of a curve that passes halfway between those given. */
function courseOf(points: Point[]): Point[] {
  return points.slice(1, -1).flatMap((bend, index) => {
    const [start, end] = [between(points[index], bend, 0.5), between(bend, points[index + 2], 0.5)];
    return Array.from({ length: STEPS }, (_, step) => {
      const share = step / STEPS;
      return between(between(start, bend, share), between(bend, end, share), share);
    });
  });
}

/** From the spring to the first point in the sea. */
const courses = rivers.map((points) => {
  const course = courseOf(points);
  const mouth = course.findIndex((point, index) => index > course.length / 2 && !isInland(point, -8));
  return mouth < 0 ? course : course.slice(0, mouth + 1);
});

/** Points close to each other along all rivers. */
export const water: Point[] = courses.flat().filter((_, index) => index % 2 === 0);

const WIDTH = 12;
/** Points from the spring until the river has its whole width. */
const YOUNG = 40;

/** A band along the course, thin at the spring and wide at the mouth. */
function ribbon(course: Point[], more: number): string {
  const last = course.length - 1;
  const sides = course.map(([x, y], index) => {
    const [[fromX, fromY], [toX, toY]] = [course[Math.max(0, index - 1)], course[Math.min(last, index + 1)]];
    const length = Math.hypot(toX - fromX, toY - fromY) || 1;
    const half =
      (WIDTH * Math.min(1, 0.1 + index / YOUNG) + more) / 2 + 12 * Math.max(0, 1 - (last - index) / (STEPS * 0.8)) ** 2;
    const [acrossX, acrossY] = [(-(toY - fromY) / length) * half, ((toX - fromX) / length) * half];
    return { left: d`${x + acrossX} ${y + acrossY}`, right: d`${x - acrossX} ${y - acrossY}` };
  });
  return `M${[...sides.map(({ left }) => left), ...sides.map(({ right }) => right).reverse()].join('L')}Z`;
}

const drawRiver = (course: Point[]): string => {
  const [x, y] = course.at(-1)!;
  const line = `M${course
    .slice(YOUNG / 2, -STEPS)
    .map(([x, y]) => d`${x} ${y}`)
    .join('L')}`;
  const glint = { stroke: '#C9EBE8', 'stroke-width': 2.4, 'stroke-linecap': 'round', 'stroke-dasharray': '30 34' };
  return (
    path(ribbon(course, 6), '#F3F1D8', { opacity: 0.8 }) +
    // The shore is open where the river meets the sea.
    halo(x, y, 34, '#93C9C6') +
    path(ribbon(course, 0), '#8AC5C7') +
    path(line, 'none', { ...glint, opacity: 0.9 })
  );
};

export const riverPictures = courses.map(drawRiver).join('');
