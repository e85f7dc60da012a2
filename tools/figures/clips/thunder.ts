/*
 * Builds nine clips of a lightning strike as SVG text, one for each ink colour, keyed
 * thunder/thunder1 to thunder/thunder9. A clip's draw turns the share of the clip into an entry of
 * course; bolt lays out the shape for it, with zigzag for the kinked lines and blade for their
 * tapering outlines, and draw paints that over a halo, with a ring around the feet once the bolt
 * is down. Each shape uses one seeded random source throughout, so adding or moving a single
 * random call changes everything drawn after it.
 */
import type { Clip } from '#tools/figures/clips/Clip';
import { contour, fading, type InkName, inks, many, quick, show } from '#tools/figures/clips/paint';
import { randomFrom } from '#tools/pictures/drawing/random';
import { d, ellipse, halo, path } from '#tools/pictures/drawing/svg';
import type { Point } from '#tools/pictures/figures/parts';

// The nine bolts of a tribulation, each fiercer than the one before: from the eye of the storm to the ward above the
// leader, and down both its sides. The game shows them at twice their size, with (0, 0) between his feet.

const colours: InkName[] = ['ice', 'water', 'jade', 'gold', 'fire', 'rose', 'violet', 'indigo', 'blood'];
const EYE: Point = [0, -306];
const WARD: Point = [0, -172];
/**
 * The right side only; bolt mirrors it by the sign of x. It starts at WARD, so that the side
 * strokes set out where the trunks arrive.
 */
const side: Point[] = [WARD, [53, -154], [82, -99], [87, -37], [84, 6]];

/** How bright each drawing is, and how much of the bolt it has: down at once, two flickers, then out. */
const course: [light: number, reach: number][] = [
  [0.9, 0.55],
  [1, 1],
  [0.45, 1],
  [1, 1],
  [0.5, 1],
  [0.85, 1],
  [0.3, 1],
];

/** Sharp kinks along the way. */
function zigzag(way: Point[], swing: number, step: number, random: () => number): Point[] {
  const points: Point[] = [way[0]];
  let turn = random() > 0.5 ? 1 : -1;
  for (const [i, [x, y]] of way.slice(1).entries()) {
    const [fromX, fromY] = way[i];
    const length = Math.hypot(x - fromX, y - fromY);
    // Neighbouring points of the way must differ, since length is a divisor below. A stretch of
    // 134 with a step of 24 gets round(5.58) = 6 kinks; a very short one still gets 1, so that its
    // end is reached.
    const kinks = Math.max(1, Math.round(length / step));
    for (let kink = 1; kink <= kinks; kink++) {
      const isEnd = kink === kinks && i === way.length - 2;
      // Inner kinks slide back by 0.15 to 0.45 of a step: uneven, yet still in order. The last one
      // keeps share 1, and at the end of the whole way it gets no sideways push either, so the
      // line hits its target exactly.
      const share = (kink - (kink < kinks ? 0.15 + random() * 0.3 : 0)) / kinks;
      const out = isEnd ? 0 : turn * swing * (0.45 + random() * 0.75);
      turn = -turn;
      points.push([
        fromX + (x - fromX) * share - ((y - fromY) / length) * out,
        fromY + (y - fromY) * share + ((x - fromX) / length) * out,
      ]);
    }
  }
  return points;
}

/** Thick where it comes from, thin at its end. */
function blade(points: Point[], from: number, to: number): string {
  const last = points.length - 1;
  const edge = (towards: number): string[] =>
    points.map(([x, y], i) => {
      // The direction comes from the neighbours on both sides, or from the point itself and its
      // one neighbour at an end. If the two coincide, a length of 1 avoids dividing by 0.
      const [a, b] = [points[Math.max(0, i - 1)], points[Math.min(last, i + 1)]];
      const length = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
      const out = (towards * (from + ((to - from) * i) / last)) / 2;
      return d`${x - ((b[1] - a[1]) / length) * out} ${y + ((b[0] - a[0]) / length) * out}`;
    });
  return `M${[...edge(1), ...edge(-1).reverse()].join('L')}Z`;
}

function bolt(order: number, flicker: number, reach: number): string {
  const random = randomFrom(`thunder${order}${flicker}`);
  // Order 1 gives one trunk 8.2 wide, order 9 three trunks based on 17.8.
  const width = 7 + order * 1.2;
  const trunks = 1 + Math.floor(order / 4);
  const shapes = many(trunks, (i) => {
    const away = (i - (trunks - 1) / 2) * 60;
    // Three trunks start 60 apart but end only 7.2 apart, so they close in on the ward.
    const end: Point = [WARD[0] + away * 0.12, EYE[1] + (WARD[1] - EYE[1]) * reach];
    const trunk = zigzag([[EYE[0] + away, EYE[1]], end], 15, 24, random);
    const twigs = many(2 + Math.floor(order / 3), (twig) => {
      // Leaves out the trunk's first and last points. This needs at least three points: even at
      // reach 0.55 the stretch of about 74 makes three kinks, thus four points.
      const [x, y] = trunk[1 + (twig % (trunk.length - 2))];
      const far = (twig % 2 ? 1 : -1) * (34 + random() * 44);
      return blade(
        zigzag(
          [
            [x, y],
            [x + far, y + 26 + random() * 34],
          ],
          6,
          14,
          random,
        ),
        width * 0.34,
        0.6,
      );
    });
    return blade(trunk, i ? width * 0.6 : width, width * 0.45) + twigs;
  });
  if (reach < 1) return shapes;
  const down = [1, -1].map((way) =>
    blade(
      zigzag(
        side.map(([x, y]): Point => [x * way, y]),
        4 + order * 0.5,
        18,
        random,
      ),
      width * 0.42,
      1.4,
    ),
  );
  return shapes + down.join('');
}

function thunder(order: number): Clip {
  const ink = inks[colours[order - 1]];
  const draw = (share: number): string => {
    // A share of 1 would give 7, one past the last entry.
    const moment = Math.min(course.length - 1, Math.floor(share * course.length));
    const [light, reach] = course[moment];
    // Drawings 2 and 3, counted from 0, share flicker 1 and full reach, so they have the same
    // shape and differ only in light.
    const shape = bolt(order, Math.floor(moment / 2), reach);
    const strikes =
      path(shape, ink.main, { ...contour({ ...ink, dark: ink.main }, 10), opacity: 0.35 }) +
      path(shape, ink.light, contour({ ...ink, dark: ink.light }, 3)) +
      path(shape, '#FFFFFF');
    const ring = ellipse(0, 4, 84 + order * 3, 20, 'none', contour({ ...ink, dark: ink.light }, 3 + order * 0.3));
    return (
      show(halo(...WARD, 46 + order * 5, ink.light, 0.9), { opacity: light }) +
      show(strikes, { opacity: light }) +
      (reach < 1 ? '' : show(ring, { scale: 0.5 + 0.6 * quick(share), opacity: fading(share, 0.4) }))
    );
  };
  return { drawings: course.length, draw };
}

export const thunders: Record<string, Clip> = Object.fromEntries(
  colours.map((_, i) => [`thunder/thunder${i + 1}`, thunder(i + 1)]),
);
