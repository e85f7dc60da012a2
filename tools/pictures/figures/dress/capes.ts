/*
 * Draws what trails from a figure's shoulders, each entry returning SVG markup with the cloth
 * first and its folds, trim or marks on top. Outlines and fold lines go through the wearer's
 * `sized` before they are drawn, while feathers, stars and wing spots use their coordinates as
 * written. Some entries take their colours from the wearer and others have fixed ones. Nothing is
 * clipped here, so whatever lies on a cape has to fit inside its outline by its own coordinates.
 */
import { darken, lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, downward, path, place, slanting, stroke } from '#tools/pictures/drawing/svg';
import type { Wearer } from '#tools/pictures/figures/look';
import { cloth, lined } from '#tools/pictures/figures/paint';

// What trails behind.

const capeShape = 'M-18 -148C-46 -132 -58 -84 -84 -34C-66 -22 -54 -34 -44 -24C-34 -14 -20 -26 -8 -20L16 -148Z';
/**
 * Three capes with different outlines share these two open lines, so a change has to fit inside
 * all of them. The torn one leaves the least room near -66 -36.
 */
const capeFolds = 'M-26 -130C-44 -96 -52 -66 -66 -36M-14 -128C-26 -96 -32 -64 -40 -30';

export const capes = {
  cape: ({ sized, dark }) =>
    path(sized(capeShape), cloth(dark), lined()) + stroke(sized(capeFolds), darken(dark, 0.4), 2, 0.6),
  // The cloth stays red whatever the robe is; only the stripe takes the wearer's trim. The stripe
  // follows the hem about four units above it, so both paths have to change together.
  redCape: ({ sized, trim }) =>
    path(
      sized('M-18 -150C-52 -130 -66 -78 -98 -26C-78 -10 -62 -26 -50 -14C-36 -2 -18 -18 -2 -10L18 -150Z'),
      cloth('#B83A30'),
      lined(),
    ) +
    stroke(sized('M-92 -28C-76 -14 -62 -29 -50 -18C-36 -6 -18 -22 -4 -14'), trim, 3) +
    stroke(sized(capeFolds), '#6A1F22', 2, 0.7),
  tornCape: ({ sized, dark }) =>
    path(
      sized(
        'M-20 -150C-50 -130 -62 -84 -92 -44L-78 -44L-82 -22L-64 -36L-60 -12L-46 -30L-34 -8L-26 -26L-12 -14L-8 -34L18 -150Z',
      ),
      cloth(dark),
      lined(),
    ) + stroke(sized(capeFolds), darken(dark, 0.4), 2, 0.6),
  // The fur is a closed shape of its own laid over the hem. It starts at -92 -32, beside the
  // cape's corner at -92 -30, and so hides the cloth's lower edge.
  furCape: ({ sized, dark, second }) =>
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
  // The robe-coloured cloth goes down first, then the lower row of feathers, then the upper row,
  // whose tips cover the lower roots. The colours alternate by index: the lower row begins with
  // the robe's colour and the upper one with a lighter tone of it.
  featherCape: ({ sized, robe, second }) => {
    // The root is at 0 0 and the tip 62 units below, so an unturned feather at y -102 ends at -40.
    // A positive turn swings the tip to the left, which fans each row outwards.
    const feather = (x: number, y: number, turn: number, colour: string): string =>
      place(
        path('M0 0C-12 14 -12 42 0 62C12 42 12 14 0 0Z', slanting(lighten(colour, 0.45), colour), lined(1.9)) +
          stroke('M0 6V48', darken(colour, 0.35), 1.3, 0.7),
        { x, y, turn },
      );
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
  // The stars are listed for the shared cape outline, so changing that outline means checking that
  // each star still lies on the cloth.
  starCape: ({ sized, dark }) =>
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
  strawCoat: ({ sized }) =>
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
  // Upper and lower wing are one closed path. Spreading `lined()` and adding `fill-opacity` makes
  // only the fill translucent; the outline keeps its full strength.
  butterflyWings: ({ sized, robe }) => {
    const fill = slanting(lighten(robe, 0.65), lighten(robe, 0.2), darken(robe, 0.1));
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
  // The band is translucent like the wings, by the same `fill-opacity`, but takes its colour from
  // a mix of the second colour and the robe.
  silk: ({ sized, robe, second }) => {
    const colour = mix(second, robe, 0.28);
    return path(
      sized(
        'M-20 -146C-56 -162 -92 -140 -92 -108C-92 -82 -66 -76 -70 -52C-72 -34 -92 -28 -104 -32C-92 -14 -62 -18 -54 -42C-48 -64 -74 -84 -70 -108C-66 -128 -42 -132 -16 -124Z',
      ),
      downward(lighten(colour, 0.35), colour),
      { ...lined(2.1), 'fill-opacity': 0.9 },
    );
  },
} satisfies Record<string, (wearer: Wearer) => string>;
