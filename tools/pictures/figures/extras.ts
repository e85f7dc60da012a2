/*
 * Draws what a figure carries or is surrounded by, such as capes, quivers, bags and drifting snow.
 * Each entry pairs a drawing function with a place, which tells the caller where the markup
 * belongs; the functions themselves neither position one another nor share state. Things worn
 * close to the body are fitted through the wearer's `sized` and `at`, while rigid objects are
 * drawn around their own origin and then moved and turned as a whole. Floating things mostly use
 * fixed coordinates beside the figure. Within an entry, later strings cover earlier ones, and
 * several drawings use this to hide ends and seams.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import {
  circle,
  d,
  downward,
  ellipse,
  halo,
  path,
  place,
  radialFrom,
  rect,
  sideward,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';
import { butterfly } from '#tools/pictures/figures/headgear';
import type { Wearer } from '#tools/pictures/figures/look';
import { band, cloth, lined } from '#tools/pictures/figures/paint';

/** Where something is worn: trailing behind, on the back, over the chest, or floating around. */
export type Place = 'cape' | 'back' | 'chest' | 'floating';

/**
 * `draw` returns markup only and does not look at `place`, so an entry filed under the wrong place
 * would still draw, but in the wrong layer.
 */
interface Worn {
  place: Place;
  draw: (wearer: Wearer) => string;
}

/**
 * Shared by the plain cape and the starry one. It hangs out to the left, with its lowest tip at x
 * -84, and its neck edge runs from -18 to 16.
 */
const capeShape = 'M-18 -148C-46 -132 -58 -84 -84 -34C-66 -22 -54 -34 -44 -24C-34 -14 -20 -26 -8 -20L16 -148Z';
/**
 * These folds also lie on the red and the torn cape, so a change here has to fit all three
 * outlines.
 */
const capeFolds = 'M-26 -130C-44 -96 -52 -66 -66 -36M-14 -128C-26 -96 -32 -64 -40 -30';

/**
 * Works in the quiver's own coordinates, where up is negative y. `colours` is reused in a cycle
 * and must not be empty, or the fill would be undefined.
 */
const arrowsIn = (xs: number[], colours: string[], shaftTop: number): string =>
  xs
    .map((x, i) => {
      // Every second arrow sits 5 lower, so the feathered ends do not form a straight row.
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

const quiver = ({ dark, trim, at }: Wearer, xs: number[], colours: string[], width = 18): string => {
  const [x, y] = at(-24, -118);
  // The tube opens at y -34 around its own centre line, and the trim ring lies 8 below the rim.
  const tube =
    rect(-width / 2, -34, width, 62, 6, sideward(lighten(dark, 0.2), darken(dark, 0.2)), lined()) +
    rect(-width / 2, -26, width, 6, 0, trim, lined(1.6));
  // The arrows go first so the tube hides their lower ends: a shaft starts at -56 or -51 and is 24
  // long, so it ends at -32 or -27, past the rim at -34. Shafts starting above -58 would leave a
  // gap.
  return place(arrowsIn(xs, colours, -56) + tube, { x, y, turn: -24 });
};

/**
 * The glow reaches 2.8 times the radius, 19.6 for a pearl of 7, and is painted first so it stays
 * behind the bead.
 */
const pearl = (x: number, y: number, r: number, colour: string): string =>
  halo(x, y, r * 2.8, colour, 0.8) +
  circle(x, y, r, radialFrom([0.4, 0.35, 0.7], '#ffffff', lighten(colour, 0.5), darken(colour, 0.2)), lined(1.6));

/**
 * The pole stands on its own origin and rises to -92, so `turn` swings the flag about its foot,
 * which sits at y -120 behind the shoulders. The cloth is on the right of the pole until it is
 * mirrored.
 */
const flag = (x: number, turn: number, { robe, trim }: Wearer): string =>
  place(
    rect(-1.8, -92, 3.6, 92, 1.6, '#6A4230', lined(1.6)) +
      path('M1 -90L44 -76L1 -48Z', slanting(lighten(robe, 0.3), robe), lined(2)) +
      stroke('M6 -82L34 -75L6 -57', trim, 2) +
      circle(0, -94, 3.4, trim, lined(1.5)),
    { x, y: -120, turn },
  );

export const extras = {
  cape: {
    place: 'cape',
    draw: ({ sized, dark }) =>
      path(sized(capeShape), cloth(dark), lined()) + stroke(sized(capeFolds), darken(dark, 0.4), 2, 0.6),
  },
  redCape: {
    place: 'cape',
    // The red is fixed and only the trim follows the wearer. The trim line repeats the waves of
    // the hem a few units further in, so a change to the hem needs the same change there.
    draw: ({ sized, trim }) =>
      path(
        sized('M-18 -150C-52 -130 -66 -78 -98 -26C-78 -10 -62 -26 -50 -14C-36 -2 -18 -18 -2 -10L18 -150Z'),
        cloth('#B83A30'),
        lined(),
      ) +
      stroke(sized('M-92 -28C-76 -14 -62 -29 -50 -18C-36 -6 -18 -22 -4 -14'), trim, 3) +
      stroke(sized(capeFolds), '#6A1F22', 2, 0.7),
  },
  tornCape: {
    place: 'cape',
    // Straight segments between alternating high and low points make the ragged hem; the shared
    // folds are kept on top.
    draw: ({ sized, dark }) =>
      path(
        sized(
          'M-20 -150C-50 -130 -62 -84 -92 -44L-78 -44L-82 -22L-64 -36L-60 -12L-46 -30L-34 -8L-26 -26L-12 -14L-8 -34L18 -150Z',
        ),
        cloth(dark),
        lined(),
      ) + stroke(sized(capeFolds), darken(dark, 0.4), 2, 0.6),
  },
  furCape: {
    place: 'cape',
    // The fur is a closed shape of its own, laid over the finished cape so that it hides the
    // cape's lower outline.
    draw: ({ sized, dark, second }) =>
      path(
        sized('M-20 -152C-56 -132 -70 -78 -92 -30C-74 -14 -58 -28 -46 -16C-32 -4 -16 -20 0 -12L22 -152Z'),
        cloth(dark),
        lined(),
      ) +
      path(
        sized(
          'M-92 -32C-102 -26 -94 -16 -86 -18C-82 -8 -70 -8 -66 -16C-60 -8 -50 -6 -46 -12C-38 0 -26 -2 -22 -10C-14 -2 -2 -2 0 -12C2 -20 -6 -24 -12 -20C-20 -28 -30 -24 -34 -20C-42 -28 -50 -28 -56 -24C-66 -34 -80 -38 -92 -32Z',
        ),
        downward(lighten(second, 0.4), second),
        lined(2),
      ),
  },
  featherCape: {
    place: 'cape',
    draw: ({ sized, robe, second }) => {
      // A feather hangs from its quill at the origin, 62 long, so x and y say where it is
      // attached. A positive turn swings its tip to the left: at 30 degrees the tip lies about 31
      // left of the quill and 54 below it.
      const feather = (x: number, y: number, turn: number, colour: string): string =>
        place(
          path('M0 0C-12 14 -12 42 0 62C12 42 12 14 0 0Z', slanting(lighten(colour, 0.45), colour), lined(1.9)) +
            stroke('M0 6V48', darken(colour, 0.35), 1.3, 0.7),
          { x, y, turn },
        );
      // The plain shape underneath closes gaps between feathers. The lower row is painted before
      // the upper one, whose feathers start about 32 higher and cover the quills of the lower row,
      // as on a real wing. The turns shrink toward the body, which fans the feathers outward.
      return (
        path(sized('M-18 -148C-44 -132 -54 -90 -70 -60H-6L16 -148Z'), robe, lined(2)) +
        [
          [-70, -80, 30],
          [-54, -74, 20],
          [-38, -70, 12],
          [-22, -70, 4],
        ]
          .map(([x, y, turn], i) => feather(x, y, turn, i % 2 ? second : robe))
          .join('') +
        [
          [-54, -112, 34],
          [-40, -106, 22],
          [-26, -102, 10],
          [-12, -102, 0],
        ]
          .map(([x, y, turn], i) => feather(x, y, turn, i % 2 ? robe : lighten(robe, 0.25)))
          .join('')
      );
    },
  },
  starCape: {
    place: 'cape',
    // The stars use their coordinates as they stand while the outline goes through `sized`, so a
    // new star needs some room to the cape's edge.
    draw: ({ sized, dark }) =>
      path(sized(capeShape), downward(lighten(dark, 0.1), mix(dark, '#1A2450', 0.7), '#2E3A7A'), lined()) +
      [
        [-52, -60, 3],
        [-64, -44, 2],
        [-34, -48, 2.4],
        [-40, -86, 2.2],
        [-26, -66, 1.8],
        [-26, -34, 2.6],
        [-58, -32, 1.8],
        [-30, -108, 2],
      ]
        .map(([x, y, r]) => circle(x, y, r, '#FFF3B0'))
        .join(''),
  },
  strawCoat: {
    place: 'cape',
    // Both the jagged hem and the stalks are straight lines, and the colours are fixed, so the
    // coat looks the same whatever the wearer's palette.
    draw: ({ sized }) =>
      path(
        sized(
          'M-18 -152C-50 -140 -66 -104 -84 -60L-74 -66L-76 -48L-64 -60L-62 -40L-52 -56L-46 -36L-38 -54L-28 -34L-22 -52L-12 -36L-6 -56L24 -152Z',
        ),
        slanting('#E2C684', '#B48A4A', '#7E5A30'),
        lined(),
      ) +
      stroke(
        sized('M-26 -136L-66 -70M-18 -132L-48 -64M-8 -130L-30 -60M2 -130L-14 -62M-40 -110L-10 -104M-52 -88L-14 -82'),
        '#6A4A28',
        1.6,
        0.6,
      ),
  },
  butterflyWings: {
    place: 'cape',
    draw: ({ sized, robe }) => {
      const fill = slanting(lighten(robe, 0.65), lighten(robe, 0.2), darken(robe, 0.1));
      // The fill opacity is added to the outline's attributes and affects only the fill, so
      // whatever lies behind shimmers through while the outline keeps its strength. The veins and
      // the three spots come afterwards and lie on top of the wings.
      return (
        path(
          sized(
            'M-6 -140C-44 -190 -104 -196 -112 -158C-112 -128 -60 -112 -14 -118C-60 -104 -86 -76 -70 -52C-50 -40 -22 -74 -4 -112Z',
          ),
          fill,
          { ...lined(), 'fill-opacity': 0.92 },
        ) +
        stroke(
          sized(
            'M-12 -134C-40 -160 -76 -172 -100 -162M-14 -126C-46 -136 -76 -138 -100 -148M-12 -112C-34 -96 -52 -80 -62 -60',
          ),
          darken(robe, 0.3),
          1.8,
          0.6,
        ) +
        [
          [-92, -160, 6],
          [-76, -128, 5],
          [-62, -66, 5],
        ]
          .map(([x, y, r]) => circle(x, y, r, lighten(robe, 0.85)))
          .join('')
      );
    },
  },
  silk: {
    place: 'cape',
    draw: ({ sized, robe, second }) => {
      // Leans the second colour toward the robe's, so the ribbon matches the robe without
      // vanishing against it.
      const colour = mix(second, robe, 0.28);
      return path(
        sized(
          'M-20 -146C-56 -162 -92 -140 -92 -108C-92 -82 -66 -76 -70 -52C-72 -34 -92 -28 -104 -32C-92 -14 -62 -18 -54 -42C-48 -64 -74 -84 -70 -108C-66 -128 -42 -132 -16 -124Z',
        ),
        downward(lighten(colour, 0.35), colour),
        { ...lined(2.1), 'fill-opacity': 0.9 },
      );
    },
  },
  quiver: { place: 'back', draw: (wearer) => quiver(wearer, [-5, 1, 6], ['#F3EBD2', '#D2513C']) },
  fullQuiver: {
    place: 'back',
    // Seven arrows, 5 apart, need the wider tube of 32, which reaches from -16 to 16. Three
    // colours in a cycle give the first, fourth and last arrow the same one.
    draw: (wearer) => quiver(wearer, [-14, -9, -4, 1, 6, 11, 16], ['#F3EBD2', '#F0B342', '#7FC8A0'], 32),
  },
  glowQuiver: {
    place: 'back',
    // The halo belongs to the feathered ends: turned by -24, the point (0, -56) in the quiver
    // lands near (-47, -169), just below the halo's centre at (-48, -176). Moving or turning the
    // quiver means moving the halo too.
    draw: (wearer) => quiver(wearer, [-5, 1, 6], ['#F6FFC0']) + halo(...wearer.at(-48, -176), 22, '#E6FF8A', 0.9),
  },
  blueQuiver: { place: 'back', draw: (wearer) => quiver(wearer, [-6, 0, 6], ['#5FC8D8', '#2F9CB8']) },
  backFlags: {
    place: 'back',
    // The right-hand pair is the left one mirrored. The shift of 4 puts the mirror axis at x 2,
    // the middle of the body, so flags planted at -16 and -8 reappear at 20 and 12.
    draw: (wearer) =>
      flag(-16, -62, wearer) +
      flag(-8, -34, wearer) +
      place(flag(-8, -34, wearer), { x: 4, scale: [-1, 1] }) +
      place(flag(-16, -62, wearer), { x: 4, scale: [-1, 1] }),
  },
  bedroll: {
    place: 'back',
    // The straps are part of the rolled drawing, so they turn with it and stay square across the
    // blanket.
    draw: ({ at, second, dark }) =>
      place(
        rect(-30, -10, 60, 20, 10, downward(lighten(second, 0.2), darken(second, 0.2)), lined()) +
          stroke('M-16 -9V9M14 -9V9', dark, 4),
        { x: at(-26, -136)[0], y: at(0, -136)[1], turn: -28 },
      ),
  },
  hatOnBack: {
    place: 'back',
    // At 56 by 48 the brim is far wider than the trunk, so it shows around the shoulders when
    // drawn behind them.
    draw: ({ at }) => {
      const [x, y] = at(-16, -140);
      const hat =
        ellipse(0, 0, 56, 48, slanting('#F2DFA6', '#CFA55C', '#94683A'), lined()) +
        ellipse(0, 0, 37, 31, 'none', { stroke: '#7A5430', 'stroke-width': 1.5, 'stroke-opacity': 0.7 }) +
        stroke('M0 -48V48M-56 0H56M-40 -34L40 34M40 -34L-40 34', '#7A5430', 1.5, 0.6);
      return place(hat, { x, y, turn: -14 });
    },
  },
  basket: {
    place: 'back',
    draw: ({ at }) => {
      const [x, y] = at(-32, -126);
      const leaf = (dx: number, turn: number): string =>
        place(path('M0 0C-10 -8 -10 -24 0 -34C10 -24 10 -8 0 0Z', slanting('#B7DC7A', '#5E9A48'), lined(1.7)), {
          x: dx,
          y: -24,
          turn,
        });
      // Leaves and flower come before the basket, whose rim at y -26 lies 2 above the leaves'
      // roots at -24 and so hides them.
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
  },
  scrolls: {
    place: 'back',
    // The three scrolls share one height and fan out by their turns, from -34 at the outside to -4
    // near the spine. Each cap overlaps its roll by 1, and the middle one alone is red.
    draw: ({ at, trim }) =>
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
  },
  board: {
    place: 'back',
    draw: ({ at }) => {
      const [x, y] = at(-28, -128);
      // The stones have to sit where grid lines cross, and the lines are 10 apart: (-10, -14), (0,
      // -4) and (-20, -4) are all crossings. They are painted last so that the lines do not run
      // through them.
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
  },
  arrowsInBack: {
    place: 'back',
    // An arrow starts at the point where it meets the back and runs 40 along its own x axis to the
    // feathers. Turns between 180 and 270 therefore make it stick out to the left and upward: at
    // 190 its far end lies about 39 left and 7 higher.
    draw: ({ at }) =>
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
  },
  gourdBottle: {
    place: 'chest',
    draw: ({ at }) => {
      const [x, y] = at(-22, -82);
      // The red tie crosses the narrow waist at y 4, where the two bulges meet, and the stopper
      // covers the flat top of the neck.
      return place(
        path(
          'M-4 -14H4V-8C10 -6 10 2 5 4C15 8 15 26 0 26C-15 26 -15 8 -5 4C-10 2 -10 -6 -4 -8Z',
          slanting('#F2B45A', '#C4702C', '#8A4620'),
          lined(2),
        ) +
          stroke('M-5 4H5', '#C2403C', 3) +
          circle(0, -15, 2.6, '#C2403C', lined(1.3)),
        { x, y, turn: 12 },
      );
    },
  },
  scarf: {
    place: 'chest',
    draw: ({ sized, robe, second }) => {
      const colour = mix(second, robe, 0.15);
      // The tail flying to the left is painted first, so the wrap around the neck covers its root
      // and the two look like one cloth.
      return (
        path(
          sized(
            'M-18 -146C-44 -152 -66 -140 -92 -150C-86 -134 -72 -130 -60 -130C-68 -122 -78 -118 -90 -118C-66 -106 -36 -118 -14 -132Z',
          ),
          cloth(colour),
          lined(2.2),
        ) + path(sized('M-20 -152Q2 -136 26 -152L27 -141Q4 -120 -20 -140Z'), cloth(colour), lined(2.2))
      );
    },
  },
  redScarf: {
    place: 'chest',
    // Keeps the same order as the other scarf, tail before wrap, but with a red that does not
    // depend on the wearer.
    draw: ({ sized }) =>
      path(
        sized(
          'M-16 -146C-40 -150 -62 -136 -86 -142C-80 -128 -66 -124 -54 -126C-62 -116 -72 -112 -84 -112C-60 -102 -34 -116 -12 -132Z',
        ),
        cloth('#D2463C'),
        lined(2.2),
      ) + path(sized('M-21 -153Q2 -136 27 -153L28 -139Q4 -117 -21 -138Z'), cloth('#D2463C'), lined(2.2)),
  },
  necklace: {
    place: 'chest',
    // Index 4 is the middle of the nine beads and hangs lowest, at y -115, so it becomes the large
    // red pendant. Adding a bead before it would move the pendant unless the index changes as
    // well.
    draw: ({ at }) =>
      [
        [-14, -142],
        [-13, -133],
        [-10, -125],
        [-5, -118],
        [2, -115],
        [9, -118],
        [14, -125],
        [17, -133],
        [18, -142],
      ]
        .map(([x, y], i) => circle(...at(x, y), i === 4 ? 5.4 : 4, i === 4 ? '#C2403C' : '#8A5230', lined(1.4)))
        .join(''),
  },
  knifeBelt: {
    place: 'chest',
    // The knives follow the strap, which drops 0.9 for each unit to the right: at x -12 it is at y
    // -132.8, and the knife sits at -133. Handles stand 8 above that line and blades hang 18 below
    // it.
    draw: ({ sized, at, dark }) =>
      band(sized('M-20 -140L20 -104'), dark, 5) +
      [
        [-12, -133],
        [-2, -124],
        [8, -115],
      ]
        .map(([x, y]) =>
          place(
            path('M-2.6 0H2.6L2 14L0 18L-2 14Z', '#DCE4EA', lined(1.4)) +
              rect(-2.2, -8, 4.4, 8, 1, '#4A3230', lined(1.3)),
            { x: at(x, y)[0], y: at(x, y)[1] },
          ),
        )
        .join(''),
  },
  satchel: {
    place: 'chest',
    // The strap's lower end at (-20, -92) disappears behind the paper sticking out of the bag,
    // since the bag is painted later.
    draw: ({ sized, at, dark, trim }) =>
      stroke(sized('M20 -146L-20 -92'), darken(dark, 0.15), 4) +
      place(
        rect(-14, -8, 28, 22, 4, downward(lighten(dark, 0.3), dark), lined(2)) +
          path('M-14 -6H14L8 5H-8Z', lighten(dark, 0.2), lined(1.7)) +
          circle(0, 4, 2.4, trim, lined(1.2)) +
          path('M-8 -16H10V-8H-8Z', '#FFF8E4', lined(1.6)),
        { x: at(-26, -82)[0], y: at(-26, -82)[1], turn: 8 },
      ),
  },
  drum: {
    place: 'chest',
    draw: ({ sized, at, trim }) => {
      const [x, y] = at(2, -86);
      // The straps end at y -92, well inside the drum's body, which begins about 17 above its
      // centre at -86 and covers their ends. The drum heads are laid over the body's ends, and the
      // studs come in pairs 15 above and below the middle.
      return (
        stroke(sized('M-18 -146L-22 -92M22 -146L26 -92'), '#8A2C2C', 4) +
        place(
          path(
            'M-32 -17C-12 -23 14 -23 34 -17C42 -8 42 8 34 17C14 23 -12 23 -32 17C-40 8 -40 -8 -32 -17Z',
            downward('#E8604C', '#B83A30', '#7A2022'),
            lined(2.4),
          ) +
            ellipse(-33, 0, 7, 17, '#FFF3DC', lined(2)) +
            ellipse(35, 0, 7, 17, '#FFF3DC', lined(2)) +
            [-18, -6, 8, 20].map((dx) => circle(dx, -15, 2.2, trim) + circle(dx, 15, 2.2, trim)).join('') +
            path('M0 -9L8 0L0 9L-8 0Z', trim, lined(1.6)),
          { x, y },
        )
      );
    },
  },
  pearls: {
    place: 'floating',
    // Unlike the other floating things, the pearls take their positions through `at`.
    draw: ({ at, robe }) =>
      pearl(...at(-64, -132), 7, lighten(robe, 0.2)) + pearl(...at(70, -164), 6, lighten(robe, 0.2)),
  },
  butterflies: {
    place: 'floating',
    draw: ({ robe }) =>
      butterfly(-70, -150, 0.5, lighten(robe, 0.2)) +
      butterfly(84, -186, 0.42, '#E7A6FF') +
      butterfly(-80, -96, 0.36, '#8FE3F0'),
  },
  fireflies: {
    place: 'floating',
    draw: () =>
      [
        [-64, -154, 4],
        [80, -170, 3.4],
        [-76, -100, 3],
        [66, -60, 3.4],
      ]
        .map(([x, y, r]) => halo(x, y, r * 4.4, '#E6FF8A', 0.9) + circle(x, y, r, '#FBFFD8'))
        .join(''),
  },
  snow: {
    place: 'floating',
    // A flake is three strokes through its centre, turned by 0, 60 and 120 degrees, which gives
    // six arms of length r. The blue stroke of 3.6 under the white one of 1.8 leaves a rim of 0.9
    // on each side, so the flake stays visible on a pale background.
    draw: () =>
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
  },
  fallingLeaves: {
    place: 'floating',
    draw: () =>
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
  },
  petals: {
    place: 'floating',
    // The petal's base is at its origin, so the turn swings it about that end; its tint comes from
    // the robe.
    draw: ({ robe }) =>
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
  },
  sparks: {
    place: 'floating',
    // The flame is drawn for a radius of 8, so r / 8 scales it: a spark of 9 is enlarged to 1.125,
    // with a glow of 21.6 behind it.
    draw: () =>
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
  },
  drops: {
    place: 'floating',
    // The arc of radius 9 closes the drop with a half circle. The listed sizes are reduced by 0.8
    // once more, so 1.2 is drawn at 0.96.
    draw: () =>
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
  },
  clouds: {
    place: 'floating',
    // The inner curls belong to the same group as the outline, so they shrink along with the
    // smaller clouds.
    draw: () =>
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
  },
  bolts: {
    place: 'floating',
    // The glow is not turned with the bolt; it stays a circle around the bolt's origin.
    draw: () =>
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
  },
  papers: {
    place: 'floating',
    draw: () =>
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
  },
} satisfies Record<string, Worn>;
/**
 * Because `satisfies` checks the entries without widening the keys, this type is the exact list of
 * names and grows with each entry added above.
 */
export type Extra = keyof typeof extras;
