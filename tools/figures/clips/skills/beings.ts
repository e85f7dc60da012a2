/*
 * Draws animals, souls and faces as strings of SVG markup, by joining pieces from solid, stroke,
 * path, circle and ellipse. The order of joining is the order of painting, so glows come before
 * the bodies that lie on them and eyes come after the heads. Colour arrives as an ink with main,
 * light and dark shades, though goose and the head of beetle take fixed tones. Nothing here knows
 * of time: movement comes from callers that pass another flap, index or feeling for another
 * moment. Those numbers pick from short tables by remainder, so a running count can be passed as
 * it is.
 */
import { contour, glow, type Ink, inks } from '#tools/figures/clips/paint';
import { cord } from '#tools/figures/clips/skills/lights';
import { solid, tones } from '#tools/figures/clips/skills/solid';
import { circle, downward, ellipse, path, place, sideward, stroke } from '#tools/pictures/drawing/svg';

// Creatures and spirits, each about its own middle and heading right or up.

const mirrored = (half: string): string => half + place(half, { scale: [-1, 1] });

/**
 * One wing pair is drawn at x above 0 and mirrored, so both sides stay alike. `flap` scales x
 * alone: at 0.35 the wing edge at 25 comes in to 8.75. The body stroke stands outside that scaling
 * and keeps its width while the wings fold. fluttering passes 1, 0.55, 0.8 or 0.35 by remainder,
 * so index 5 gives 0.55; an index that finds no entry passes undefined, which falls back to the
 * default of 1.
 */
export const butterfly = (ink: Ink, flap = 1): string =>
  place(
    mirrored(
      solid('M1 0C5 -18 24 -22 25 -8C25 2 12 5 2 3Z', ink, 1.8) +
        solid('M1 2C14 4 18 15 10 18C4 19 1 10 1 2Z', ink, 1.8) +
        circle(17, -9, 3, ink.light),
    ),
    { scale: [flap, 1] },
  ) + stroke('M0 -6V10M0 -6L-4 -14M0 -6L4 -14', ink.dark, 2.2);

/** Beats its wings as its index in a crowd says. */
export const fluttering =
  (ink: Ink) =>
  (index: number): string =>
    butterfly(ink, [1, 0.55, 0.8, 0.35][index % 4]);

/**
 * Legs and feelers are painted first, so that the head and the shell cover their inner ends. The
 * head stays in the shadow tone whatever the ink, and only the shell, the legs and the seam take
 * the caller's colour.
 */
export const beetle = (ink: Ink = inks.venom): string =>
  stroke(
    'M-8 -5L-15 -9M-9 1L-17 1M-8 7L-14 12M8 -5L15 -9M9 1L17 1M8 7L14 12M-3 -12L-7 -19M3 -12L7 -19',
    ink.dark,
    2.4,
  ) +
  solid('M0 -14C5 -14 7 -10 6 -7H-6C-7 -10 -5 -14 0 -14Z', tones.shadow, 1.8) +
  solid('M0 -8C11 -8 12 10 0 15C-12 10 -11 -8 0 -8Z', ink, 2) +
  stroke('M0 -7V14', ink.dark, 1.8) +
  stroke('M-5 -2Q-6 4 -4 8', '#FFFFFF', 2, 0.8);

/** A wailing ghost. */
export const ghost = (ink: Ink): string =>
  solid(
    'M0 -24C15 -24 19 -8 17 6C17 16 24 18 22 26C14 28 11 20 6 23C1 29 -4 20 -9 24C-15 28 -20 20 -17 6C-19 -8 -15 -24 0 -24Z',
    ink,
  ) +
  ellipse(-6, -8, 3.2, 4.6, ink.dark) +
  ellipse(7, -8, 3.2, 4.6, ink.dark) +
  ellipse(0.5, 5, 4.2, 7, ink.dark);

/** A small soul with a tail of light that points up. */
export const wisp = (ink: Ink): string =>
  glow(24, ink, 0.7) +
  solid('M0 12C-11 12 -13 0 -7 -7C-4 -12 -6 -18 0 -27C2 -18 9 -12 11 -3C13 6 9 12 0 12Z', ink, 1.9) +
  circle(-3, 2, 2, ink.dark) +
  circle(4, 2, 2, ink.dark);

/** The soul of somebody, its feet fading away. */
export const spirit = (ink: Ink): string => {
  // A stop reads colour, place from top to bottom, opacity. The last one has opacity 0, which is
  // what makes the feet vanish.
  const light = downward([ink.light, 0, 0.95], [ink.light, 0.6, 0.8], [ink.main, 1, 0]);
  // Shared by body and head so their outlines match; the body adds a weaker stroke opacity after
  // the spread, while the head keeps the full line and is painted later to cover the neck.
  const edge = { stroke: ink.dark, 'stroke-width': 2 };
  return (
    glow(60, ink, 0.5) +
    path(
      'M-14 -8C-26 2 -34 14 -36 26C-28 26 -20 20 -15 14C-16 30 -12 44 0 58C10 44 16 30 15 14C20 20 28 26 36 26C34 14 26 2 14 -8Z',
      light,
      {
        ...edge,
        'stroke-opacity': 0.75,
      },
    ) +
    circle(0, -24, 19, ink.light, edge) +
    stroke('M-10 -23Q-7 -20 -4 -23M4 -23Q7 -20 10 -23M-3 -14Q0 -12 3 -14', ink.dark, 2)
  );
};

/**
 * Sockets, nose and teeth are plain dark marks over the bone, so an ink needs a dark shade that
 * stands out from its main one. The tooth lines end at y 15, just inside the jaw's lower edge at
 * 16.
 */
export const skull = (ink: Ink): string =>
  solid('M0 -17C14 -17 18 -4 13 5L11 8V16H-11V8L-13 5C-18 -4 -14 -17 0 -17Z', ink) +
  ellipse(-6, -2, 4, 4.8, ink.dark) +
  ellipse(6, -2, 4, 4.8, ink.dark) +
  path('M0 3L-2.4 8H2.4Z', ink.dark) +
  stroke('M-5 11V15M0 11V15M5 11V15', ink.dark, 1.6);

/** A painted mask; the feeling is one of four. */
export const mask = (ink: Ink, feeling: number): string => {
  // Entry n belongs with entry n of `mouths`, so both tables must keep the same order and length.
  // Larger numbers wrap around: a feeling of 10 gives 10 % 4 = 2, the lowered eyes with the
  // drooping mouth.
  const eyes = [
    'M-10 -3Q-6 -8 -2 -3M2 -3Q6 -8 10 -3',
    'M-11 -9L-3 -4M11 -9L3 -4M-6 -2V-1M6 -2V-1',
    'M-10 -6Q-6 -1 -2 -6M2 -6Q6 -1 10 -6',
    'M-6 -6V-2M6 -6V-2',
  ];
  // Entry 2 is an open curve and is painted without a fill, because SVG would close a filled one
  // with a straight line and turn the frown into a blob. The last one ends its arc at x 0.1 and
  // not 0, since an arc that ends where it starts is not drawn.
  const mouths = ['M-8 5Q0 16 8 5Z', 'M-7 10H7V6H-7Z', 'M-6 12Q0 4 6 12', 'M0 5A4 5 0 1 0 0.1 5Z'];
  return (
    solid('M0 -20C15 -20 18 -8 15 4C12 16 5 22 0 22C-5 22 -12 16 -15 4C-18 -8 -15 -20 0 -20Z', ink) +
    path('M0 -20C4 -16 4 -12 0 -9C-4 -12 -4 -16 0 -20Z', ink.dark, { opacity: 0.7 }) +
    stroke(eyes[feeling % 4], ink.dark, 2.8) +
    path(mouths[feeling % 4], feeling % 4 === 2 ? 'none' : ink.dark, { stroke: ink.dark, 'stroke-width': 2.2 })
  );
};

/** Flies to the right. */
export const swallow = (ink: Ink): string =>
  solid(
    'M34 -2C24 -10 14 -10 6 -7C-4 -20 -18 -28 -36 -30C-26 -20 -18 -10 -12 -2L-40 4L-24 6L-38 16C-20 14 -4 12 6 7C0 16 -4 24 -14 32C4 28 16 16 20 5Z',
    ink,
  ) +
  path('M30 -1Q20 4 8 5Q16 -2 30 -1Z', '#FFFFFF') +
  circle(24, -4, 1.8, ink.dark);

/** A goose that plunges head first. */
export const goose = ((): string => {
  // The function around this runs once at load, so goose is a finished string and not a builder,
  // and its ink cannot be chosen by the caller.
  const ink = tones.moon;
  return (
    solid('M-6 -30C-26 -44 -44 -44 -56 -36C-44 -30 -34 -18 -14 -8Z', ink) +
    solid('M8 -32C20 -52 36 -60 52 -58C46 -44 36 -22 14 -8Z', ink) +
    solid(
      'M-10 -46L-2 -34L8 -48L10 -28C18 -14 14 2 6 8C8 20 2 34 -3 42L-10 38C-6 28 -6 18 -6 8C-16 0 -18 -18 -8 -30Z',
      ink,
    ) +
    solid('M-3 42L-9 52L-10 38Z', tones.gold, 1.8) +
    circle(-4, 32, 1.9, ink.dark) +
    stroke('M-42 -34L-22 -20M40 -48L22 -22', ink.dark, 1.6, 0.6)
  );
})();

/** A long-tailed bird that flies to the right. */
export const phoenix = (ink: Ink = inks.jade): string =>
  glow(70, ink, 0.5) +
  [
    ['M-14 6C-44 4 -66 22 -92 12', 6],
    ['M-14 8C-40 16 -58 36 -86 34', 6],
    ['M-14 2C-44 -6 -62 2 -88 -10', 5],
  ]
    .map(([data, width]) => cord(data as string, ink, width as number))
    .join('') +
  [
    [-92, 12],
    [-86, 34],
    [-88, -10],
  ]
    .map(([x, y]) =>
      place(solid('M0 -9C7 -7 7 7 0 9C-9 7 -9 -7 0 -9Z', ink, 1.9) + circle(-1, 0, 3.4, inks.gold.main), { x, y }),
    )
    .join('') +
  solid('M8 -6C-2 -32 -20 -52 -44 -58C-36 -46 -38 -36 -30 -30C-32 -20 -24 -12 -18 2Z', ink) +
  solid('M-20 4C-12 -10 10 -16 22 -22C26 -36 42 -36 46 -26L56 -22L45 -18C40 -2 22 16 -2 14C-12 13 -18 10 -20 4Z', ink) +
  stroke('M34 -34Q30 -46 20 -48M38 -34Q38 -46 32 -52', ink.dark, 2.6) +
  circle(40, -25, 2.2, ink.dark) +
  stroke('M-34 -48L-8 -12M-30 -34L-10 -6', '#FFFFFF', 2.2, 0.7);

/** Four talons that reach down to the right from a scaled arm. */
export const dragonClaw = (ink: Ink = inks.jade): string =>
  glow(80, ink, 0.5) +
  solid('M-80 -66C-56 -62 -34 -46 -16 -28C-2 -26 10 -18 14 -6C4 6 -14 10 -26 2C-44 -10 -62 -28 -88 -40Z', ink, 2.4) +
  ['M-68 -58L-74 -44', 'M-54 -50L-62 -36', 'M-40 -40L-48 -26', 'M-27 -30L-35 -16']
    .map((data) => stroke(data, ink.dark, 2, 0.6))
    .join('') +
  [
    [12, -18, -34],
    [14, -6, -2],
    [2, 4, 30],
    [-16, 4, 62],
  ]
    .map(([x, y, turn]) =>
      place(
        solid('M-8 -8C6 -14 20 -10 26 0C20 6 4 8 -8 6Z', ink, 2.2) +
          solid('M22 -6C34 -6 42 4 44 18C36 10 28 6 20 5Z', tones.paper, 2),
        { x, y, turn },
      ),
    )
    .join('');

/** A dragon's head that roars to the left. */
export const dragonHead = (ink: Ink): string =>
  solid(
    'M58 -8C44 -36 18 -46 -8 -36L-22 -26L-52 -24C-62 -20 -60 -10 -52 -8L-20 -6L-34 4L-50 6C-52 14 -44 18 -36 18L-6 20C20 30 48 24 62 34C54 18 62 6 58 -8Z',
    ink,
    2.6,
  ) +
  solid('M4 -36C16 -56 36 -62 56 -60C44 -52 36 -44 28 -32Z', tones.paper, 2.2) +
  solid('M34 -24C48 -32 62 -32 74 -26C62 -20 56 -12 52 -2Z', inks.gold, 2) +
  path('M-44 -8L-40 0L-36 -8ZM-32 -7L-28 1L-24 -7ZM-40 6L-37 -1L-33 5Z', '#FFFFFF', contour(ink, 1.4)) +
  path('M-12 -24L6 -20L-2 -14Z', '#FFF3B8', contour(ink, 1.8)) +
  circle(-50, -18, 2, ink.dark) +
  stroke('M-54 -20C-70 -28 -74 -40 -66 -50M-36 18C-44 28 -42 36 -34 40', ink.dark, 3);

/** A war horse that charges out of a streak of light to the right. */
export const horse = (ink: Ink): string =>
  path(
    'M-120 10C-70 -30 -40 -34 -8 -40L36 44C-10 46 -60 40 -120 10Z',
    sideward([ink.main, 0, 0], [ink.main, 0.8, 0.9]),
  ) +
  solid(
    'M4 -44C-14 -50 -36 -44 -58 -30L-44 -28C-58 -18 -66 -4 -74 6L-54 4C-60 14 -62 24 -70 34C-50 36 -38 30 -28 22Z',
    inks.blood,
    2.2,
  ) +
  solid(
    'M-34 44C-36 12 -24 -18 -2 -38L-6 -58L10 -47C26 -45 36 -34 44 -20L64 2C68 10 64 19 55 19L42 16C35 13 28 13 21 14C20 26 24 36 32 46Z',
    ink,
    2.6,
  ) +
  solid('M10 -47L14 -62L20 -43Z', ink, 2) +
  path('M16 -27Q24 -32 29 -24Q22 -20 16 -27Z', ink.dark) +
  circle(57, 7, 2.4, ink.dark) +
  stroke('M46 13Q52 10 55 14', ink.dark, 2) +
  stroke('M38 -25L30 12M30 -6L52 -8M30 -4C10 8 -8 10 -30 8', inks.blood.main, 3.2);

/** A face in a flame of its own colour; the feeling is one of four: joy, anger, grief and fear. */
export const feeling = (ink: Ink, index: number): string => {
  // Paired by position with `mouths` below. The third entry carries two short tear lines under the
  // eyes. With seven faces in a ring, indexes 4 to 6 repeat the first three feelings.
  const eyes = [
    'M-9 1Q-6 -4 -3 1M3 1Q6 -4 9 1',
    'M-10 -5L-3 -1M10 -5L3 -1',
    'M-9 -3Q-6 1 -3 -3M3 -3Q6 1 9 -3M-7 3V8M7 3V8',
    'M-6 -3V1M6 -3V1',
  ];
  // These are stroked and not filled, so open and closed curves can stand side by side without the
  // fill choice that mask needs. The last is a closed oval made of two half arcs.
  const mouths = ['M-6 6Q0 14 6 6', 'M-6 9H6', 'M-5 12Q0 6 5 12', 'M-2 9A2 3 0 1 0 2 9A2 3 0 1 0 -2 9'];
  return (
    glow(34, ink, 0.8) +
    solid(
      'M0 19C-18 19 -21 -1 -13 -11C-11 -3 -8 -6 -9 -17C-4 -13 -4 -22 2 -32C4 -20 12 -17 11 -9C16 -11 15 -15 14 -19C23 -5 19 19 0 19Z',
      { ...ink, light: '#FFFFFF' },
      2,
    ) +
    stroke(eyes[index % 4], ink.dark, 2.6) +
    stroke(mouths[index % 4], ink.dark, 2.4)
  );
};
