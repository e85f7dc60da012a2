/*
 * Draws small things that hover around a figure, each entry returning one string of SVG markup.
 * Most entries walk a table of rows whose first two numbers are a position and whose third is a
 * radius, a turn or a size, then join the pieces without a separator. Shapes are drawn around
 * their own 0 0 and moved by `place`, and later pieces paint over earlier ones, so a glow comes
 * before the thing that glows. Only three entries read the wearer, for the robe's colour.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, halo, path, place, radialFrom, rect, slanting, stroke } from '#tools/pictures/drawing/svg';
import { butterfly } from '#tools/pictures/figures/head/headgear';
import type { Wearer } from '#tools/pictures/figures/look';
import { lined } from '#tools/pictures/figures/paint';

// What floats around somebody.

const pearl = (x: number, y: number, r: number, colour: string): string =>
  halo(x, y, r * 2.8, colour, 0.8) +
  circle(x, y, r, radialFrom([0.4, 0.35, 0.7], '#ffffff', lighten(colour, 0.5), darken(colour, 0.2)), lined(1.6));

export const airs = {
  // Unlike the other entries, this one passes its positions through the wearer's `at`, whose
  // result is spread into x and y. The glow reaches 2.8 radii, so the pearl of 7 gets a halo of
  // 19.6.
  pearls: ({ at, robe }) =>
    pearl(...at(-64, -132), 7, lighten(robe, 0.2)) + pearl(...at(70, -164), 6, lighten(robe, 0.2)),
  butterflies: ({ robe }) =>
    butterfly(-70, -150, 0.5, lighten(robe, 0.2)) +
    butterfly(84, -186, 0.42, '#E7A6FF') +
    butterfly(-80, -96, 0.36, '#8FE3F0'),
  fireflies: () =>
    [
      [-64, -154, 4],
      [80, -170, 3.4],
      [-76, -100, 3],
      [66, -60, 3.4],
    ]
      .map(([x, y, r]) => halo(x, y, r * 4.4, '#E6FF8A', 0.9) + circle(x, y, r, '#FBFFD8'))
      .join(''),
  // Three lines through the middle, turned 0, 60 and 120, make six arms. Each line is a blue
  // stroke of 3.6 with a white one of 1.8 over it, which leaves a blue rim of 0.9 on either side.
  snow: () =>
    [
      [-66, -160, 7],
      [80, -190, 8],
      [-78, -104, 5],
      [74, -70, 6],
    ]
      .map(([x, y, r]) =>
        [0, 60, 120]
          .map((turn) =>
            place(stroke(`M${-r} 0H${r}`, '#5AA8D0', 3.6) + stroke(`M${-r} 0H${r}`, '#FFFFFF', 1.8), { x, y, turn }),
          )
          .join(''),
      )
      .join(''),
  fallingLeaves: () =>
    [
      [-68, -150, 20],
      [82, -186, -40],
      [-74, -84, 70],
      [78, -64, 10],
    ]
      .map(([x, y, turn]) =>
        place(
          path(
            'M0 10L-2 3L-11 6L-8 0L-15 -4L-8 -6L-8 -13L-3 -8L0 -18L3 -8L8 -13L8 -6L15 -4L8 0L11 6L2 3Z',
            slanting('#FFC24A', '#E2572C'),
            lined(1.5),
          ),
          { x, y, turn, scale: 0.8 },
        ),
      )
      .join(''),
  // The petal's root is at 0 0, so x and y say where the root goes and the tip lies 18 units from
  // it.
  petals: ({ robe }) =>
    [
      [-66, -154, 20],
      [80, -184, -40],
      [-80, -92, 70],
      [74, -60, 10],
      [-50, -188, 130],
    ]
      .map(([x, y, turn]) =>
        place(path('M0 0C-7 -6 -6 -15 0 -18C6 -15 7 -6 0 0Z', slanting('#FFFFFF', lighten(robe, 0.3)), lined(1.4)), {
          x,
          y,
          turn,
        }),
      )
      .join(''),
  // The third number sets both glow and flame: 8 draws the flame at its own size, while 9 scales
  // it by 1.125 and gives a halo of 21.6.
  sparks: () =>
    [
      [-66, -160, 9],
      [80, -196, 8],
      [-74, -96, 7],
    ]
      .map(
        ([x, y, r]) =>
          halo(x, y, r * 2.4, '#FF9A3C', 0.8) +
          place(
            path('M0 6C-7 4 -7 -4 -2 -10C-1 -6 2 -6 2 -12C8 -6 8 4 0 6Z', downward('#FFF0A0', '#FF7A3C'), lined(1.4)),
            { x, y, scale: r / 8 },
          ),
      )
      .join(''),
  drops: () =>
    [
      [-68, -152, 1.2],
      [82, -176, 1.1],
      [-78, -92, 0.9],
      [76, -66, 0.9],
    ]
      .map(([x, y, size]) =>
        place(
          path(
            'M0 -12C6 -2 9 2 9 6A9 9 0 0 1 -9 6C-9 2 -6 -2 0 -12Z',
            slanting('#FFFFFF', '#8FD6EE', '#3A9AC8'),
            lined(1.6),
          ),
          { x, y, scale: size * 0.8 },
        ),
      )
      .join(''),
  clouds: () =>
    [
      [-70, -112, 1],
      [84, -188, 0.8],
      [74, -42, 0.7],
    ]
      .map(([x, y, size]) =>
        place(
          path(
            'M-22 8C-32 8 -32 -6 -20 -6C-20 -18 -2 -20 2 -10C10 -16 22 -8 18 0C28 0 26 8 18 8Z',
            downward('#FFFFFF', '#CFE4EE'),
            lined(1.8),
          ) + stroke('M-12 0A6 6 0 0 1 -2 -2M6 2A5 5 0 0 1 12 0', '#9CC0D0', 1.5),
          { x, y, scale: size },
        ),
      )
      .join(''),
  // The halo is round, so it takes x and y directly and stays outside the turned group.
  bolts: () =>
    [
      [-70, -156, 14],
      [84, -180, -16],
      [-80, -92, 30],
    ]
      .map(
        ([x, y, turn]) =>
          halo(x, y, 18, '#B9C4FF', 0.7) +
          place(path('M3 -14L-7 2H-1L-5 14L8 -3H2L7 -14Z', '#FFE96A', lined(1.6)), { x, y, turn }),
      )
      .join(''),
  papers: () =>
    [
      [-70, -150, -16],
      [-82, -98, 10],
      [86, -184, 18],
    ]
      .map(([x, y, turn]) =>
        place(
          rect(-7, -16, 14, 32, 1.5, slanting('#FFF3B8', '#F0CF6A'), lined(1.7)) +
            stroke('M-3 -11H3M0 -11V10M-3 -3L3 1L-3 5', '#C2403C', 1.7),
          { x, y, turn },
        ),
      )
      .join(''),
} satisfies Record<string, (wearer: Wearer) => string>;
