/*
 * Draws beards in a given hair colour, in the coordinates of the face, where the mouth lies near y
 * -160. The keys of the table also make up the type of beard names, so adding an entry is enough
 * to let a look use it. The face paints a beard before the mouth, which therefore stays visible.
 */
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { circle, downward, path, stroke } from '#tools/pictures/drawing/svg';
import { lined } from '#tools/pictures/figures/paint';

/**
 * Shared by the plain moustache and the three beards that carry one, so a change here shows in all
 * four.
 */
const whisker =
  'M5 -164C-2 -167 -12 -163 -18 -152C-10 -155 -2 -157 5 -159C12 -157 20 -155 28 -152C22 -163 12 -167 5 -164Z';
const tone = (hair: string): string => downward(lighten(hair, 0.12), darken(hair, 0.2));

export const beards = {
  // A flat tint without an outline; the skin shows through.
  stubble: (hair: string) =>
    path(
      'M-28 -176C-26 -160 -14 -152 4 -148C20 -152 32 -162 34 -176C26 -164 16 -166 5 -166C-8 -166 -20 -164 -28 -176Z',
      hair,
      {
        opacity: 0.3,
      },
    ),
  goatee: (hair: string) =>
    stroke('M-5 -163Q6 -167 17 -163', darken(hair, 0.1), 3) +
    path('M-3 -155Q6 -152 14 -155Q14 -140 6 -131Q-2 -140 -3 -155Z', tone(hair), lined(2)),
  moustache: (hair: string) => path(whisker, tone(hair), lined(1.8)),
  whiskers: (hair: string) =>
    path(
      'M4 -163C-6 -166 -16 -156 -20 -132C-12 -146 -4 -156 4 -159ZM8 -163C18 -166 27 -156 31 -132C23 -146 15 -156 8 -159Z',
      tone(hair),
      lined(1.6),
    ) + path('M1 -152Q6 -150 11 -152Q11 -132 6 -116Q0 -132 1 -152Z', tone(hair), lined(1.8)),
  // The moustache comes last and in a lighter tone, which keeps it apart from the beard beneath.
  fullBeard: (hair: string) =>
    path(
      'M-33 -188C-29 -168 -20 -163 -10 -164Q5 -170 21 -164C30 -164 34 -170 38 -188C44 -160 35 -136 22 -130Q5 -120 -11 -130C-28 -137 -39 -160 -33 -188Z',
      tone(hair),
      lined(),
    ) +
    stroke('M-18 -150Q-12 -140 -6 -136M24 -150Q20 -140 14 -136', darken(hair, 0.35), 1.7, 0.6) +
    path(whisker, lighten(hair, 0.1), lined(1.6)),
  longBeard: (hair: string) =>
    path('M-18 -164Q5 -170 25 -164C31 -140 22 -112 6 -84C-6 -110 -25 -138 -18 -164Z', tone(hair), lined()) +
    stroke('M-6 -148Q-2 -122 4 -104M14 -148Q12 -124 7 -108', darken(hair, 0.35), 1.7, 0.55) +
    path(whisker, lighten(hair, 0.1), lined(1.6)),
  // The gradient ends in a fixed dark colour whatever the hair. The glowing dots sit 2 or 3 units
  // above jagged tips: the tip at (4, -112) has its dot at (4, -115).
  singed: (hair: string) =>
    path(
      'M-30 -180C-26 -166 -18 -163 -10 -164Q5 -170 21 -164C29 -164 33 -168 36 -180C40 -160 36 -146 32 -134L24 -140L20 -118L11 -128L4 -112L-3 -130L-12 -122L-14 -138L-24 -134C-32 -148 -35 -164 -30 -180Z',
      downward(lighten(hair, 0.1), [hair, 0.6], '#3A2C2A'),
      lined(),
    ) +
    [
      [20, -121],
      [4, -115],
      [-12, -124],
    ]
      .map(([x, y]) => circle(x, y, 2.6, '#FF8A3C'))
      .join('') +
    path(whisker, lighten(hair, 0.1), lined(1.6)),
} satisfies Record<string, (hair: string) => string>;
export type Beard = keyof typeof beards;
