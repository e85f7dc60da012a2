/*
 * Draws one tree at fifteen stages, named clanTree01 to clanTree15. The level becomes a growth
 * from 0 to 1, from which tree works out the height, the thickness and the reach that the trunk,
 * the crowns and the blossoms share. Trunk and shadow stand on the origin, while the foliage is
 * drawn around its own origin and lifted to the trunk's top.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import {
  circle,
  d,
  downward,
  ellipse,
  halo,
  outline,
  path,
  place,
  sideward,
  stroke,
} from '#tools/pictures/drawing/svg';
import { contour } from '#tools/pictures/figures/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// The sacred tree of a clan: a sapling at first, full of blossoms and glowing fruit in the end.

const highest = 15;

function crown(x: number, y: number, r: number, colour: string): string {
  const puff = (dx: number, dy: number, size: number): string => circle(x + dx * r, y + dy * r, size * r, colour);
  const shape: [number, number, number][] = [
    [-0.6, 0.12, 0.5],
    [0.6, 0.12, 0.5],
    [-0.28, -0.26, 0.56],
    [0.34, -0.24, 0.54],
    [0, 0.16, 0.6],
  ];
  // All dark circles, each 2.4 larger, lie under all coloured ones. So only the outer edge of the
  // whole crown has a contour, with none between its puffs.
  const edge = shape.map(([dx, dy, size]) => circle(x + dx * r, y + dy * r, size * r + 2.4, contour)).join('');
  return (
    edge +
    shape.map(([dx, dy, size]) => puff(dx, dy, size)).join('') +
    stroke(
      d`M${x - r * 0.62} ${y - r * 0.3}Q${x - r * 0.4} ${y - r * 0.66} ${x - r * 0.04} ${y - r * 0.62}`,
      lighten(colour, 0.7),
      r * 0.08,
      0.6,
    )
  );
}

function tree(level: number): Drawing {
  const growth = (level - 1) / (highest - 1);
  // Level 1 gives 70, 7 and 18; level 15 gives 160, 22 and 62.
  const [height, thick, reach] = [70 + growth * 90, 7 + growth * 15, 18 + growth * 44];
  const svg =
    ellipse(0, 2, 26 + growth * 54, 9, '#0E1A20', { opacity: 0.28 }) +
    (level > 5 ? halo(0, -height, 50 + growth * 26, '#BFF5E6', growth) : '') +
    trunk(height, thick) +
    place(foliage(growth, reach) + blossoms(level, reach), { y: -height });
  return { width: 240, height: 250, svg: place(svg, { x: 120, y: 238 }) };
}

/**
 * The top ends at -h, where tree also puts the middle of the foliage, so both must use the same
 * height.
 */
function trunk(h: number, w: number): string {
  const shape =
    d`M${-w * 1.7} 2Q${-w * 0.8} -6 ${-w * 0.7} ${-h * 0.4}L${-w * 0.3} ${-h}H${w * 0.5}L${w * 0.7} ${-h * 0.4}` +
    d`Q${w * 0.9} -6 ${w * 1.8} 2Q0 -5 ${-w * 1.7} 2Z`;
  return path(shape, sideward('#B98552', '#7A5236', darken('#7A5236', 0.35)), outline(contour, 2.4));
}

/** Crowns in an arch over the trunk, the last one in front of its top. */
function foliage(growth: number, reach: number): string {
  const colour = mix('#7FBF6A', '#3FA394', growth);
  const r = 20 + growth * 16;
  // From 3 crowns at level 1 to 8 at level 15; level 8 has 3 + round(2.5) = 6.
  const count = 3 + Math.round(growth * 5);
  const arch = Array.from({ length: count }, (_, index) => {
    // Negative angles lie above the origin, as y grows downward. The half step keeps the arch
    // even: three crowns stand at -30, -90 and -150 degrees.
    const angle = (-Math.PI * (index + 0.5)) / count;
    return [Math.cos(angle) * reach * 1.25, 6 + Math.sin(angle) * reach * 0.72];
  });
  // Sorted from the highest to the lowest, so that lower crowns cover those behind. Darker and
  // lighter shades take turns to keep them apart.
  return [...arch.sort((a, b) => a[1] - b[1]), [0, -reach * 0.16]]
    .map(([x, y], index) => crown(x, y, r, mix(colour, index % 2 ? '#FFFFFF' : '#0B3A3C', 0.1)))
    .join('');
}

function blossoms(level: number, reach: number): string {
  // The seed is the same for every level, so growing adds three blossoms and spreads the earlier
  // ones with the reach instead of scattering them anew.
  const random = randomFrom('clanTree');
  return Array.from({ length: Math.max(0, level - 3) * 3 }, (_, index) => {
    // The square root spreads the points evenly over the disc; without it they would crowd in the
    // middle.
    const [angle, away] = [random() * 2 * Math.PI, Math.sqrt(random()) * reach];
    const [x, y] = [Math.cos(angle) * away * 1.3, Math.sin(angle) * away * 0.55 - reach * 0.3];
    // From level 8 on every fourth place bears a fruit: of its 15 places those are 0, 4, 8 and 12.
    return level > 7 && index % 4 === 0
      ? halo(x, y, 12, '#FFE9A0', 0.9) + circle(x, y, 4.6, downward('#FFF6D2', '#F2A93B'), outline('#8A4A14', 1.4))
      : circle(x, y, 2.8, '#FFC2D6', outline('#D2789A', 1));
  }).join('');
}

export const clanTrees: Drawings = Object.fromEntries(
  Array.from({ length: highest }, (_, index) => [
    `clanTree${String(index + 1).padStart(2, '0')}`,
    () => tree(index + 1),
  ]),
);
