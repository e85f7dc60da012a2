/*
 * Draws a round window seen from its middle, and a scatter of glowing points that can go around
 * it. The window is layered outwards in: rays and glow first, then discs of shrinking radius that
 * leave a rim, then the landscape clipped to the opening, and last the outline and the stones on
 * the rim. Sizes hang on the radius `r`, while the thickness of the rim is given in fixed units.
 */
import { goldLine } from '#tools/pictures/controls/ornaments';
import { gold, ink } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  between,
  circle,
  circlePath,
  clipped,
  halo,
  outline,
  path,
  place,
  radialFrom,
  rect,
} from '#tools/pictures/drawing/svg';
import { cloud, type Hour, mountains, sun } from '#tools/pictures/scenery/landscape';

/**
 * Radius of the opening. The rim lies outside it and ends at r + 15.
 */
const r = 132;

/** A round window around (0, 0), through which one sees mountains. Its light falls out in rays. */
export function moonWindow(hour: Hour, seed: string): string {
  // Twenty rays, 18 degrees apart, fill the circle, wide and narrow in turn. Each starts at the
  // middle and reaches 1.9 * 132 = 251, but the discs drawn later hide its inner part.
  const ray = (index: number): string => {
    const half = index % 2 ? 9 : 19;
    const light = radialFrom([0.5, 1, 1], ['#FFE9A0', 0, 0.5], ['#FFE9A0', 1, 0]);
    return place(path(`M0 0L${-half} ${-1.9 * r}L${half} ${-1.9 * r}Z`, light), { turn: index * 18 });
  };
  // A diamond from 134 to 146 above the middle, so it sits on the golden rim. The extra 15 degrees
  // leave the very top free between two stones.
  const stone = (index: number): string =>
    place(path(`M0 ${-r - 14}l6 6l-6 6l-6 -6Z`, index % 2 ? '#D2513C' : '#3FA394', outline(gold.edge, 1.6)), {
      turn: index * 30 + 15,
    });
  return (
    Array.from({ length: 20 }, (_, index) => ray(index)).join('') +
    circle(
      0,
      0,
      1.7 * r,
      radialFrom([0.5, 0.5, 0.5], ['#FFE0A0', 0, 0.75], ['#FFC870', 0.55, 0.35], ['#FFB84A', 1, 0]),
    ) +
    circle(0, 0, r + 15, ink.edge) +
    circle(0, 0, r + 12.5, goldLine) +
    circle(0, 0, r + 4, gold[900]) +
    clipped(circlePath(0, 0, r), view(hour, seed)) +
    circle(0, 0, r, 'none', outline(gold.edge, 3)) +
    Array.from({ length: 12 }, (_, index) => stone(index)).join('')
  );
}

function view({ sky, sun: light, far, near, mist }: Hour, seed: string): string {
  // The name is added to the seed so that the two ranges do not share one.
  const range = (name: string, base: number, colour: string, at: [number, number, number][]): string =>
    mountains({ seed: seed + name, left: -10, width: 2 * r, base, at, colour, mist, strokes: 0.6, depth: 60 });
  // Heights and places here count from the upper left corner of the window, not from its middle;
  // view() moves the finished ranges by -r. The far base at 1.55 * 132 = 205 thus ends up 73 below
  // the middle.
  const ranges =
    range('far', 1.55 * r, far, [
      [0.3 * r, 0.6 * r, 60],
      [1.1 * r, 0.45 * r, 60],
      [1.75 * r, 0.8 * r, 70],
    ]) +
    range('near', 1.85 * r, near, [
      [0.1 * r, 0.5 * r, 60],
      [1.9 * r, 0.5 * r, 60],
    ]);
  return (
    rect(-r, -r, 2 * r, 2 * r, 0, between([0, -r], [0, 0.7 * r], ...sky)) +
    sun(-0.3 * r, -0.25 * r, 0.2 * r, light) +
    place(ranges, { x: -r, y: -r }) +
    cloud(0.55 * r, -0.1 * r, 0.8 * r, 71, { opacity: 0.85 }) +
    cloud(-0.6 * r, 0.35 * r, 0.8 * r, 74, { opacity: 0.9 })
  );
}

/** Points of light around the window. */
export function sparks(seed: string, colour: string): string {
  const random = randomFrom(seed);
  return Array.from({ length: 14 }, () => {
    // The field is 300 wide and runs from -136 to 64, so more points hang above the middle than
    // below it.
    const [x, y, size] = [-150 + random() * 300, -136 + random() * 200, 1.3 + random() * 2.2];
    return halo(x, y, size * 3.2, colour, 0.8) + circle(x, y, size * 0.75, '#FFFBE8');
  }).join('');
}
