/*
 * Draws what hangs from the neck or belt, as SVG markup. Soft things and straps are path data
 * passed through `sized`, while solid objects are drawn around their own 0 0 and placed at a point
 * that `at` gives. Where an entry has both, the strap comes first so that the object lies over it.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, downward, ellipse, path, place, rect, slanting, stroke } from '#tools/pictures/drawing/svg';
import type { Wearer } from '#tools/pictures/figures/look';
import { band, cloth, lined } from '#tools/pictures/figures/paint';

// What hangs from the neck or the belt.

export const gear = {
  // The red cord at y 4 runs from -5 to 5, exactly across the waist where the two bulbs of the
  // path meet.
  gourdBottle: ({ at }) => {
    const [x, y] = at(-22, -82);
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
  // The loose end is drawn before the loop round the neck, so the loop covers the place where it
  // begins.
  scarf: ({ sized, robe, second }) => {
    const colour = mix(second, robe, 0.15);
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
  redScarf: ({ sized }) =>
    path(
      sized(
        'M-16 -146C-40 -150 -62 -136 -86 -142C-80 -128 -66 -124 -54 -126C-62 -116 -72 -112 -84 -112C-60 -102 -34 -116 -12 -132Z',
      ),
      cloth('#D2463C'),
      lined(2.2),
    ) + path(sized('M-21 -153Q2 -136 27 -153L28 -139Q4 -117 -21 -138Z'), cloth('#D2463C'), lined(2.2)),
  // The beads run from left to right, down and up again. Index 4 is the lowest, at 2 -115, and is
  // drawn larger and red, so adding a bead before it means changing that index too.
  necklace: ({ at }) =>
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
  // The knives sit on the line of the belt, which drops 0.9 for each unit to the right: at x -12
  // that gives -132.8, hence -133. Moving the belt means moving these points.
  knifeBelt: ({ sized, at, dark }) =>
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
  satchel: ({ sized, at, dark, trim }) =>
    stroke(sized('M20 -146L-20 -92'), darken(dark, 0.15), 4) +
    place(
      rect(-14, -8, 28, 22, 4, downward(lighten(dark, 0.3), dark), lined(2)) +
        path('M-14 -6H14L8 5H-8Z', lighten(dark, 0.2), lined(1.7)) +
        circle(0, 4, 2.4, trim, lined(1.2)) +
        path('M-8 -16H10V-8H-8Z', '#FFF8E4', lined(1.6)),
      { x: at(-26, -82)[0], y: at(-26, -82)[1], turn: 8 },
    ),
  // The straps end at y -92, behind the drum, whose middle is at -86, so their ends stay hidden.
  // The drum is symmetrical about x 1, not 0, which is why the skins are at -33 and 35.
  drum: ({ sized, at, trim }) => {
    const [x, y] = at(2, -86);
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
} satisfies Record<string, (wearer: Wearer) => string>;
