/*
 * Draws the plants, ruins and litter of the battlefields as SVG strings. Heights go up into
 * negative y, so a caller sets a drawing on the ground by moving its foot there. Some drawings
 * take a height or width and scale a fixed outline to it; the small litter takes only a colour and
 * is sized by whoever places it. Only the bamboo uses random numbers, and those start from its
 * seed. Later parts of a string are painted over earlier ones, which is how outlines and
 * highlights come about.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { randomFrom } from '#tools/pictures/drawing/random';
import { between, circle, d, downward, ellipse, path, place, sideward, stroke } from '#tools/pictures/drawing/svg';

// What stands and lies about on battlefields. Each drawing has its foot at (0, 0).

const bambooLeaf = 'M0 0C10 -4 22 -3 36 6C22 10 10 8 0 0Z';

/** A clump of canes, as high as given. */
export function bamboo(height: number, seed: number): string {
  // All four canes draw from this one sequence, so one more or one fewer call to `random` changes
  // everything that is drawn after it.
  const random = randomFrom(`bamboo${seed}`);
  return [0, 1, 2, 3]
    .map((cane) => {
      // At height 150 the canes stand at about -20, -7, 7 and 20, each moved right by less than 6.
      const x = (cane - 1.5) * height * 0.09 + random() * 6;
      // The outer canes lean outward whatever the chance: the first gets between -0.1 and -0.05.
      const lean = (cane - 1.5) * 0.05 + (random() - 0.5) * 0.05;
      // Between 78% and 100% of the height asked for, and negative because up is negative.
      const top = -height * (0.78 + random() * 0.22);
      const green = mix('#5E9A5C', '#2F6A54', random());
      const width = height * 0.022;
      // A point on the cane at a share of its height. The sideways part grows with the square, so
      // the foot stays nearly upright and the tip bends: half way up it is a quarter of that at
      // the top.
      const at = (share: number): [number, number] => [x + lean * height * share * share * 1.6, top * share];
      const joints = [0.12, 0.26, 0.4, 0.54, 0.68, 0.82].map(at);
      const [endX, endY] = at(1);
      const stem = d`M${x} 0Q${x + lean * height * 0.4} ${top * 0.5} ${endX} ${endY}`;
      // Leaves start at the third joint, 40% of the way up, and come in pairs. The side of -1
      // turns the leaf the other way and mirrors it by a negative width.
      const leaves = joints.slice(2).flatMap(([jointX, jointY]) =>
        [-1, 1].map((side) =>
          place(path(bambooLeaf, mix(green, '#9CC870', random() * 0.6)), {
            x: jointX,
            y: jointY,
            turn: side * (12 + random() * 30),
            scale: [side * height * 0.007, height * 0.007],
          }),
        ),
      );
      // The darker stem is 2 wider and lies beneath, which leaves a rim of 1 on both sides. Rings
      // and then leaves cover it.
      return (
        stroke(stem, darken(green, 0.35), width + 2) +
        stroke(stem, lighten(green, 0.15), width) +
        joints
          .map(([jointX, jointY]) =>
            stroke(d`M${jointX - width * 0.7} ${jointY}H${jointX + width * 0.7}`, darken(green, 0.4), 1.6),
          )
          .join('') +
        leaves.join('')
      );
    })
    .join('');
}

/**
 * Five blades that spread from the foot; the middle one has x 0 and stays upright. Clumps of one
 * height are identical.
 */
export const reeds = (height: number): string =>
  [-14, -7, 0, 6, 13]
    .map((x, i) => {
      // The blades reach 70, 77, 84, 91 and 98% of the height. The first, third and fifth carry a
      // brown head at the tip.
      const top = -height * (0.7 + ((i * 37) % 30) / 100);
      return (
        stroke(d`M${x} 0Q${x * 1.2} ${top * 0.5} ${x * 1.9} ${top}`, '#6E8A4C', 2.4) +
        (i % 2 ? '' : place(ellipse(0, 0, 3.4, 10, '#8A5A36'), { x: x * 1.9, y: top, turn: x }))
      );
    })
    .join('');

/** A leafless tree. */
export const deadTree = (height: number, colour: string): string =>
  place(
    path(
      'M-7 0C-4 -26 -8 -44 -4 -62C-16 -70 -26 -74 -34 -88C-24 -82 -14 -80 -4 -74C-4 -88 -10 -98 -8 -112C-2 -100 2 -92 3 -82C10 -88 20 -92 26 -106C26 -92 18 -78 5 -66C6 -46 4 -26 9 0Z',
      sideward(lighten(colour, 0.2), darken(colour, 0.3)),
    ),
    { scale: height / 112 },
  );

/** A pillar that time has broken. */
export const column = (height: number): string =>
  path(
    d`M-13 0V${-height}L-6 ${-height - 7}L0 ${-height + 2}L8 ${-height - 5}L13 ${-height + 4}V0Z`,
    sideward('#E3DCC8', '#B5AC96', '#857C6C'),
  ) +
  path('M-18 0V-9H18V0Z', downward('#D8D0BA', '#8E8674')) +
  stroke(d`M-5 -10V${-height + 6}M5 -10V${-height + 8}`, '#8E8674', 1.6, 0.7) +
  path(
    d`M-13 ${-height * 0.5}Q-8 ${-height * 0.56} -3 ${-height * 0.46}Q-8 ${-height * 0.4} -13 ${-height * 0.42}Z`,
    '#6E9A5C',
  );

/**
 * One outline is stroked twice, 17 and 12 wide, for a dark rim of 2.5. The scale takes the strokes
 * along: `cactus(42)` is half as thick as well as half as high.
 */
export const cactus = (height: number): string =>
  place(
    stroke('M0 0V-76M0 -30H-18V-52M0 -22H18V-46', '#2F6A4C', 17) +
      stroke('M0 0V-76M0 -30H-18V-52M0 -22H18V-46', '#5E9C6A', 12) +
      stroke('M-2 -4V-74', '#9CCB94', 2.4),
    { scale: height / 84 },
  );

/** A junk under sail. */
export const junk = (width: number): string =>
  place(
    path('M-50 -12H46L54 -22L40 4H-36Z', downward('#9A6440', '#4E2F22')) +
      stroke('M-8 -12V-84M24 -12V-62', '#4E2F22', 3) +
      path('M-10 -82Q-44 -52 -38 -18H-10Z', '#F3E6CB') +
      path('M-6 -82Q14 -52 8 -18H-6Z', '#E0C79C') +
      path('M26 -60Q44 -40 40 -18H26Z', '#F3E6CB') +
      stroke('M-32 -40H6M-26 -58H4M28 -40H38', '#B08A5C', 1.6),
    { scale: width / 104 },
  );

/**
 * About 32 wide and 21 high at scale 1. The flower uses it as its leaves.
 */
export const tuft = (colour: string): string =>
  path('M-10 0Q-12 -10 -16 -15Q-7 -11 -5 -4Q-4 -14 0 -21Q3 -13 4 -4Q8 -11 16 -14Q11 -8 10 0Z', colour);

/**
 * The shadow comes first and reaches a little past the stone on the right. The pale facet goes on
 * last, over the shading.
 */
export const stone = (colour: string): string =>
  ellipse(4, 2, 34, 7, '#16262A', { opacity: 0.25 }) +
  path(
    'M-30 2L-24 -18L-4 -28L18 -22L32 -4L28 4H-26Z',
    between([0, -28], [0, 4], lighten(colour, 0.45), colour, darken(colour, 0.35)),
  ) +
  path('M-24 -18L-4 -28L18 -22L0 -14Z', '#ffffff', { opacity: 0.3 });

/**
 * The colour is for the blossoms only. The middle one sits at -22, the outer two at -16.
 */
export const flower = (colour: string): string =>
  tuft('#5E9A5C') +
  [-8, 0, 9]
    .map((x, i) => circle(x, -16 - (i % 2) * 6, 3.6, colour, { stroke: lighten(colour, 0.5), 'stroke-width': 1.4 }))
    .join('');

/** A crack in the ground through which something shines. */
export const crack = (colour: string): string =>
  stroke('M-40 4L-22 -3L-8 5L10 -4L26 3L44 -2', darken(colour, 0.5), 8) +
  stroke('M-40 4L-22 -3L-8 5L10 -4L26 3L44 -2', colour, 3.4) +
  stroke('M-22 -3L-8 5L10 -4L26 3', lighten(colour, 0.6), 1.4);

/**
 * Only the shaft has a dark rim. The two knobs at each end are painted over its ends.
 */
export const bone = (colour: string): string =>
  place(
    stroke('M-16 0H16', darken(colour, 0.3), 8) +
      stroke('M-16 0H16', colour, 5) +
      circle(-17, -3, 4, colour) +
      circle(-17, 3, 4, colour) +
      circle(17, -3, 4, colour) +
      circle(17, 3, 4, colour),
    { turn: -14 },
  );

/**
 * `T` mirrors the curve before it, so the upper line rises and then dips. It serves as waves on
 * water and as marks in sand or snow.
 */
export const ripple = (colour: string): string => stroke('M-34 0Q-17 -5 0 0T34 0M-12 8Q0 4 12 8', colour, 2.4, 0.8);
