/*
 * Draws what is carried on the back, as SVG markup. Most objects are built around their own 0 0
 * and then placed and tilted as a whole, at a point taken from the wearer's `at`; the flags use
 * fixed positions. Inside an object the contents come before the container, so that arrows and
 * leaves seem to stick out of it. Four of the entries are the same quiver with other arrows,
 * colours or width.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import {
  circle,
  d,
  downward,
  ellipse,
  halo,
  path,
  place,
  rect,
  sideward,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import type { Wearer } from '#tools/pictures/figures/look';
import { lined } from '#tools/pictures/figures/paint';

// What is carried on the back.

const arrowsIn = (xs: number[], colours: string[], shaftTop: number): string =>
  xs
    .map((x, i) => {
      // Every second arrow sits 5 lower. From -56 the shafts end at -32 and -27, both below the
      // tube's mouth at -34, so the tube hides their ends.
      const y = shaftTop + (i % 2) * 5;
      return (
        rect(x - 1, y, 2.4, 24, 1, '#7A5536') +
        path(
          d`M${x - 4} ${y - 4}L${x} ${y + 4}L${x + 4} ${y - 4}L${x + 3} ${y + 8}H${x - 3}Z`,
          colours[i % colours.length],
          lined(1.4),
        )
      );
    })
    .join('');

/**
 * The tube is centred on 0, so `width` has to suit the spread of `xs`: three arrows from -5 to 6
 * fit the usual 18, seven from -14 to 16 need 32. Colours repeat when there are fewer of them than
 * arrows.
 */
const quiver = ({ dark, trim, at }: Wearer, xs: number[], colours: string[], width = 18): string => {
  const [x, y] = at(-24, -118);
  const tube =
    rect(-width / 2, -34, width, 62, 6, sideward(lighten(dark, 0.2), darken(dark, 0.2)), lined()) +
    rect(-width / 2, -26, width, 6, 0, trim, lined(1.6));
  return place(arrowsIn(xs, colours, -56) + tube, { x, y, turn: -24 });
};

/**
 * The foot of the pole is at 0 0, so the flag turns about its foot and the cloth swings out at the
 * top.
 */
const flag = (x: number, turn: number, { robe, trim }: Wearer): string =>
  place(
    rect(-1.8, -92, 3.6, 92, 1.6, '#6A4230', lined(1.6)) +
      path('M1 -90L44 -76L1 -48Z', slanting(lighten(robe, 0.3), robe), lined(2)) +
      stroke('M6 -82L34 -75L6 -57', trim, 2) +
      circle(0, -94, 3.4, trim, lined(1.5)),
    { x, y: -120, turn },
  );

export const packs = {
  quiver: (wearer) => quiver(wearer, [-5, 1, 6], ['#F3EBD2', '#D2513C']),
  fullQuiver: (wearer) => quiver(wearer, [-14, -9, -4, 1, 6, 11, 16], ['#F3EBD2', '#F0B342', '#7FC8A0'], 32),
  // The glow belongs at the arrows' ends: 56 units up a quiver tilted by -24 from -24 -118 comes
  // to about -47 -169. Moving the quiver means moving the halo.
  glowQuiver: (wearer) => quiver(wearer, [-5, 1, 6], ['#F6FFC0']) + halo(...wearer.at(-48, -176), 22, '#E6FF8A', 0.9),
  blueQuiver: (wearer) => quiver(wearer, [-6, 0, 6], ['#5FC8D8', '#2F9CB8']),
  // The second pair mirrors the first. Flipping and then shifting by 4 turns x into 4 - x, so -16
  // becomes 20 and -8 becomes 12, which is symmetrical about x 2.
  backFlags: (wearer) =>
    flag(-16, -62, wearer) +
    flag(-8, -34, wearer) +
    place(flag(-8, -34, wearer), { x: 4, scale: [-1, 1] }) +
    place(flag(-16, -62, wearer), { x: 4, scale: [-1, 1] }),
  bedroll: ({ at, second, dark }) =>
    place(
      rect(-30, -10, 60, 20, 10, downward(lighten(second, 0.2), darken(second, 0.2)), lined()) +
        stroke('M-16 -9V9M14 -9V9', dark, 4),
      { x: at(-26, -136)[0], y: at(0, -136)[1], turn: -28 },
    ),
  hatOnBack: ({ at }) => {
    const [x, y] = at(-16, -140);
    const hat =
      ellipse(0, 0, 56, 48, slanting('#F2DFA6', '#CFA55C', '#94683A'), lined()) +
      ellipse(0, 0, 37, 31, 'none', { stroke: '#7A5430', 'stroke-width': 1.5, 'stroke-opacity': 0.7 }) +
      stroke('M0 -48V48M-56 0H56M-40 -34L40 34M40 -34L-40 34', '#7A5430', 1.5, 0.6);
    return place(hat, { x, y, turn: -14 });
  },
  // The leaves are rooted at y -24, two units below the rim at -26, so the basket has to be drawn
  // after them to cover the roots.
  basket: ({ at }) => {
    const [x, y] = at(-32, -126);
    const leaf = (dx: number, turn: number): string =>
      place(path('M0 0C-10 -8 -10 -24 0 -34C10 -24 10 -8 0 0Z', slanting('#B7DC7A', '#5E9A48'), lined(1.7)), {
        x: dx,
        y: -24,
        turn,
      });
    return place(
      leaf(-10, -24) +
        leaf(2, 4) +
        leaf(12, 28) +
        circle(-3, -36, 5, '#F08AA8', lined(1.4)) +
        path('M-20 -26H20L15 28H-15Z', slanting('#E2C684', '#A87A44'), lined()) +
        stroke('M-18 -12H18M-17 2H17M-16 16H16M-7 -24L-5 26M7 -24L5 26', '#7E5A30', 1.7, 0.8),
      { x, y, turn: -8 },
    );
  },
  scrolls: ({ at, trim }) =>
    [
      [-38, -34],
      [-26, -18],
      [-14, -4],
    ]
      .map(([x, turn], i) =>
        place(
          rect(-6, -44, 12, 62, 3, sideward('#FFF8E4', '#D8C49C'), lined(2)) +
            rect(-4, -50, 8, 7, 2, i === 1 ? '#C2403C' : trim, lined(1.6)),
          { x: at(x, 0)[0], y: at(0, -134)[1], turn },
        ),
      )
      .join(''),
  // The lines are 10 apart, from -20 to 20 across and from -24 to 16 down. The discs have to sit
  // on crossings, such as -10 -14.
  board: ({ at }) => {
    const [x, y] = at(-28, -128);
    return place(
      rect(-30, -34, 62, 62, 3, slanting('#F2D59A', '#C99A56'), lined()) +
        stroke(
          'M-20 -24V18M-10 -24V18M0 -24V18M10 -24V18M20 -24V18M-24 -24H26M-24 -14H26M-24 -4H26M-24 6H26M-24 16H26',
          '#7E5A30',
          1.1,
        ) +
        circle(-10, -14, 4, '#2B2230') +
        circle(0, -4, 4, '#FFFFFF', lined(1)) +
        circle(-20, -4, 4, '#2B2230'),
      { x, y, turn: -18 },
    );
  },
  // The shaft begins at 0 0, where it enters the back, and the feathers are at its far end. Turns
  // between 180 and 270 point that end left and upwards.
  arrowsInBack: ({ at }) =>
    [
      [-30, -142, 214],
      [-36, -120, 190],
      [-22, -154, 236],
    ]
      .map(([x, y, turn]) =>
        place(
          rect(0, -1.5, 40, 3, 1.2, '#8A6A48', lined(1.5)) +
            path('M34 0L32 -6H44L49 0L44 6H32Z', '#F3EBD2', lined(1.5)),
          { x: at(x, y)[0], y: at(x, y)[1], turn },
        ),
      )
      .join(''),
} satisfies Record<string, (wearer: Wearer) => string>;
