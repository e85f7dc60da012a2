/*
 * Draws what lies on the shoulders, as SVG markup, with all path data passed through `sized`. Most
 * entries cover both shoulders with shapes mirrored about x 2 or nearly so, which means that a
 * change on one side needs its counterpart on the other. Body comes first and trim or veins after
 * it. The cloak adds folds, then a collar, and its clasp last, because the clasp sits on the
 * collar.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, downward, path, stroke } from '#tools/pictures/drawing/svg';
import type { Wearer } from '#tools/pictures/figures/look';
import { lined, shining, steel } from '#tools/pictures/figures/paint';

/**
 * With its twin below, this gives the plain metal pads. The inner edges are at -14 and 18, equally
 * far from x 2.
 */
const left = 'M-14 -151Q-40 -153 -45 -127Q-28 -121 -14 -132Z';
const right = 'M18 -151Q44 -153 48 -127Q32 -121 18 -132Z';

/** What lies on the shoulders. */
export const pads = {
  plates: ({ sized, trim }: Wearer) =>
    path(sized(left), shining(steel), lined(2.2)) +
    path(sized(right), shining(steel), lined(2.2)) +
    stroke(sized('M-16 -135Q-28 -126 -42 -130M20 -135Q32 -126 45 -130'), trim, 2.4),
  /** Three rows of plates on each shoulder. */
  layers: ({ sized, trim, robe }: Wearer) => {
    const colour = mix(steel, robe, 0.3);
    // The rows are drawn from the lowest up, so each one overlaps the row beneath it like roof
    // tiles. Row 2 is shifted 20 down and 6.8 outwards, which puts its outer corner on the left at
    // -52.8 -110, against -46 -130 for row 0. Reversing the list would put the lower plates on
    // top.
    const rows = [2, 1, 0].map((row) => {
      const [x, y] = [row * 3.4, row * 10];
      return (
        path(
          sized(`M-16 ${y - 152}Q${-41 - x} ${y - 154} ${-46 - x} ${y - 130}Q-30 ${y - 124} -16 ${y - 134}Z`),
          shining(colour),
          lined(2),
        ) +
        path(
          sized(`M20 ${y - 152}Q${45 + x} ${y - 154} ${49 + x} ${y - 130}Q34 ${y - 124} 20 ${y - 134}Z`),
          shining(colour),
          lined(2),
        )
      );
    });
    // The trim is added after all rows and follows only the top one.
    return rows.join('') + stroke(sized('M-18 -138Q-30 -129 -44 -133M22 -138Q34 -129 47 -133'), trim, 2.4);
  },
  // Both shoulders are one path with two closed parts, so they share a single gradient and
  // outline.
  fur: ({ sized, second }: Wearer) =>
    path(
      sized(
        'M-14 -154C-30 -160 -46 -150 -46 -138C-52 -128 -42 -120 -35 -124C-28 -116 -18 -120 -18 -128C-10 -126 -6 -136 -10 -144ZM18 -154C34 -160 50 -150 50 -138C56 -128 46 -120 39 -124C32 -116 22 -120 22 -128C14 -126 10 -136 14 -144Z',
      ),
      downward(lighten(second, 0.45), darken(second, 0.08)),
      lined(2.2),
    ),
  // Only the shoulder on the right of the picture is covered. The strap starts on that pad and
  // crosses the chest to the other side, so it is drawn last.
  leather: ({ sized, dark, trim }: Wearer) =>
    path(
      sized('M18 -152Q46 -154 50 -122Q32 -116 18 -130Z'),
      downward(lighten(dark, 0.28), darken(dark, 0.1)),
      lined(2.2),
    ) +
    stroke(sized('M20 -137Q32 -127 47 -130'), trim, 2.2) +
    stroke(sized('M20 -146L-18 -108'), darken(dark, 0.1), 4),
  /** Pointed shoulders of a robe. */
  wings: ({ sized, robe, trim }: Wearer) =>
    path(
      sized('M-12 -153L-56 -158Q-44 -138 -20 -128Q-10 -136 -12 -153ZM16 -153L60 -158Q48 -138 24 -128Q14 -136 16 -153Z'),
      downward(lighten(robe, 0.25), darken(robe, 0.15)),
      lined(2.2),
    ) + stroke(sized('M-50 -155Q-40 -139 -20 -132M54 -155Q44 -139 24 -132'), trim, 2.6),
  /** A cloak that hides what is worn below it. */
  cloak: ({ sized, at, robe, trim }: Wearer) =>
    path(
      sized(
        'M-13 -152C-33 -154 -41 -126 -45 -99Q-36 -90 -27 -96Q-17 -102 -7 -94Q3 -87 13 -95Q23 -102 32 -96Q41 -90 49 -100C46 -126 39 -154 19 -152Q3 -138 -13 -152Z',
      ),
      downward(lighten(robe, 0.25), robe, darken(robe, 0.25)),
      lined(),
    ) +
    stroke(sized('M-43 -102Q-36 -94 -27 -100Q-17 -106 -7 -98Q3 -91 13 -99Q23 -106 32 -100Q41 -94 47 -103'), trim, 2.8) +
    stroke(
      sized('M-22 -142C-30 -130 -32 -118 -33 -108M3 -138V-99M28 -142C35 -130 37 -118 38 -108'),
      darken(robe, 0.4),
      2,
      0.55,
    ) +
    path(
      sized('M-16 -154Q3 -134 22 -154L26 -145Q3 -120 -20 -145Z'),
      downward(lighten(robe, 0.4), lighten(robe, 0.1)),
      lined(2.2),
    ) +
    circle(...at(3, -136), 5.4, trim, lined(1.8)) +
    circle(...at(3, -136), 2.4, '#8FE3C4'),
  // Two closed leaves in one path, one for each shoulder. The veins are separate lines over them
  // in a darker tone of the robe, and nothing clips them, so they have to follow any change to the
  // leaves.
  leaves: ({ sized, robe }: Wearer) =>
    path(
      sized(
        'M-12 -153C-34 -164 -52 -148 -54 -132C-44 -136 -40 -130 -38 -122C-30 -128 -20 -126 -14 -132ZM16 -153C38 -164 56 -148 58 -132C48 -136 44 -130 42 -122C34 -128 24 -126 18 -132Z',
      ),
      downward(lighten(robe, 0.4), robe),
      lined(2.1),
    ) +
    stroke(
      sized('M-16 -148Q-36 -150 -50 -136M-18 -142Q-30 -138 -38 -126M20 -148Q40 -150 54 -136M22 -142Q34 -138 42 -126'),
      darken(robe, 0.35),
      1.5,
      0.7,
    ),
} satisfies Record<string, (wearer: Wearer) => string>;
