/*
 * Draws sky, water, fire, ice and earth as SVG markup. Some functions return a still picture as a
 * string, coloured by the ink they get; others build a Film by handing move a function of time
 * together with its window, position and opacities. Inside a film, many makes the copies, while
 * part and quick turn the time into each copy's progress; nothing is kept between frames. Fire and
 * sprouting stretch their shapes from (0, 0), so a shape needs its foot there to grow out of the
 * ground.
 */
import { contour, glow, type Ink, inks, many, part, quick, show } from '#tools/figures/clips/paint';
import { appear, type Film, move } from '#tools/figures/clips/skills/motion';
import { solid, tones } from '#tools/figures/clips/skills/solid';
import { circle, clipped, d, downward, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';

// Sky, water, fire, ice and earth. What stands on the ground has its foot at (0, 0).

// ---- Clouds and smoke

const BANK: [x: number, y: number, r: number][] = [
  [-42, -2, 15],
  [-24, -12, 19],
  [2, -18, 24],
  [26, -10, 18],
  [43, -1, 13],
  [-8, 0, 17],
  [16, 2, 16],
];

/** About 110 wide, its foot flat. */
export const cloud = (ink: Ink): string =>
  BANK.map(([x, y, r]) => circle(x, y, r + 2.2, ink.dark)).join('') +
  BANK.map(([x, y, r]) => circle(x, y, r, ink.main)).join('') +
  BANK.slice(0, 5)
    .map(([x, y, r]) => circle(x - r * 0.2, y - r * 0.24, r * 0.66, ink.light, { opacity: 0.75 }))
    .join('');

/** Clouds that roll in side by side. */
export const clouds = (
  ink: Ink,
  { count = 3, wide = 180, y = -170, scale = 1, when = [0, 1] as [number, number] } = {},
): Film =>
  move(
    (time) =>
      many(count, (i) => {
        // Spreads the clouds from -1 on the left to 1 on the right: five give -1, -0.5, 0, 0.5 and
        // 1. A single cloud takes 0, since count - 1 would make it 0 / 0.
        const side = count > 1 ? (i / (count - 1)) * 2 - 1 : 0;
        // The spacing shrinks from 1.35 to 1 as quick rises from 0 to 1, so at a width of 180 the
        // outer clouds come in from 121.5 to 90. Odd clouds are mirrored and sit 9 lower, which
        // hides that all share one drawing.
        return place(cloud(ink), {
          x: side * (wide / 2) * (1.35 - 0.35 * quick(part(time, 0, 0.3))),
          y: (i % 2) * 9,
          scale: [(i % 2 ? -1 : 1) * scale, scale * (1 - Math.abs(side) * 0.15)],
        });
      }),
    { when, y, opacity: [0.6, 1, 1, 1, 0] },
  );

/** Billows that swell and drift apart over the ground, one contour around them all. */
export const billows = (
  ink: Ink,
  { count = 9, wide = 110, high = 60, y = -20, size = 20, when = [0, 1] as [number, number], opacity = 0.85 } = {},
): Film =>
  move(
    (time) => {
      // Runs once per layer, and the layers fit together only if both runs draw the same random
      // numbers. A puff callback must therefore not call random itself.
      const puffs = (puff: (r: number) => string): string =>
        many(count, (i, random) => {
          // Random is drawn three times per puff, for start, size and height, in that order;
          // another draw in between would shift those after it.
          const own = part(time, random() * 0.2, 0.85);
          const side = ((i + 0.5) / count) * 2 - 1;
          // The scale climbs from 0.45 to 1.1 by time 0.4, holds until 0.6 and sinks to 0.8.
          // Height is negative because y grows downwards in SVG.
          return show(puff(size * (0.75 + random() * 0.5)), {
            x: (side * wide * (0.55 + 0.45 * quick(own))) / 2,
            y: -random() * high * (0.35 + 0.65 * quick(own)),
            scale: 0.45 + 0.65 * quick(part(time, 0, 0.4)) - 0.3 * part(time, 0.6, 1),
          });
        });
      // All dark discs go down before the first coloured one. Drawn puff by puff, the dark rims
      // would show inside the cloud and not just around it.
      return (
        puffs((r) => circle(0, 0, r + 2, ink.dark)) +
        puffs((r) => circle(0, 0, r, ink.main) + circle(-r * 0.16, -r * 0.2, r * 0.72, ink.light, { opacity: 0.5 }))
      );
    },
    { when, y, opacity: [opacity, opacity, opacity, 0] },
  );

/** Dust that is blown aside over the ground. */
export const dust = (
  ink: Ink,
  { wide = 130, count = 9, size = 20, when = [0.1, 1] as [number, number], y = -4 } = {},
): Film =>
  move(
    (time) =>
      many(count, (i, random) => {
        const side = ((i + 0.5) / count) * 2 - 1;
        return show(
          glow(size * (0.7 + random() * 0.6), { ...ink, main: ink.light }, 0.9) + glow(size * 0.6, ink, 0.35),
          {
            x: (side * wide * (0.5 + 0.5 * quick(time))) / 2,
            y: -random() * size * quick(time),
            scale: [0.6 + quick(time) * 0.8, 0.5 + quick(time) * 0.3],
          },
        );
      }),
    { when, y },
  );

// ---- Fire

const TONGUE = 'M0 3C-17 0 -17 -22 -6 -34C-7 -25 -2 -24 -1 -31C1 -43 -4 -52 2 -65C5 -50 18 -37 17 -18C16 -5 10 3 0 3Z';
const HEART = 'M1 0C-8 -2 -8 -14 -2 -21C0 -14 4 -16 4 -24C10 -17 10 -3 1 0Z';
export const flame = (ink: Ink = inks.fire): string => solid(TONGUE, ink) + path(HEART, '#FFF3B8');

/** Flames side by side that flicker; the middle ones are highest. */
export const fire = (
  ink: Ink = inks.fire,
  { count = 5, wide = 80, scale = 1, x = 0, y = 0, when = [0, 1] as [number, number] } = {},
): Film =>
  move(
    (time) =>
      show(glow(wide * 0.7, ink, 0.7), { scale: [1, 0.4], y: -20 }) +
      many(count, (i, random) => {
        const side = count > 1 ? (i / (count - 1)) * 2 - 1 : 0;
        // The phase step of 2.3 per flame keeps neighbours from swaying together.
        const flicker = Math.sin(time * 24 + i * 2.3);
        // The middle flame grows from time 0 to 0.3, the outermost from 0.15 to 0.45. After 0.7
        // they all sink towards half their height.
        const up =
          quick(part(time, Math.abs(side) * 0.15, 0.3 + Math.abs(side) * 0.15)) * (1 - 0.5 * part(time, 0.7, 1));
        // Only the height takes up, so a flame rises from its foot at nearly full width. The
        // middle gets a factor of 1.1 and the edges 0.7, before the random part.
        return show(flame(ink), {
          x: (side * wide) / 2,
          y: (i % 2) * 5,
          turn: flicker * 6 + side * 8,
          scale: [scale * (i % 2 ? -0.95 : 0.95), scale * up * (1.1 - Math.abs(side) * 0.4) * (0.85 + random() * 0.3)],
        });
      }),
    { when, x, y, opacity: [1, 1, 1, 0.1] },
  );

// ---- Water

export const drop = (ink: Ink = inks.water): string =>
  solid('M0 -10C5 -2 7 1 7 4.5A7 7 0 0 1 -7 4.5C-7 1 -5 -2 0 -10Z', ink, 1.8) + circle(-2.4, 3, 1.8, '#FFFFFF');
export const splash = (ink: Ink = inks.water): string => circle(0, 0, 4, ink.light, contour(ink, 1.8));

/** A breaker that rolls to the right, 150 wide and 90 high. */
export const breaker = (ink: Ink): string =>
  solid('M-92 6C-78 -30 -52 -82 6 -88C40 -91 66 -70 62 -48C54 -60 38 -64 28 -54C14 -38 34 -8 74 6Z', ink, 2.4) +
  path('M-66 2C-54 -34 -30 -62 2 -72C-10 -56 -16 -26 -2 2Z', ink.light, { opacity: 0.75 }) +
  stroke('M-38 -2C-32 -28 -20 -46 -2 -58M-12 -2C-14 -20 -8 -38 4 -50', '#FFFFFF', 2.6, 0.8) +
  [
    [4, -88, 7],
    [20, -90, 8],
    [38, -86, 8],
    [53, -76, 8],
    [62, -62, 7],
    [60, -48, 5],
  ]
    .map(([x, y, r]) => circle(x, y, r, '#FFFFFF', contour(ink, 1.8)))
    .join('') +
  stroke('M8 -84Q34 -88 56 -66', '#FFFFFF', 8);

// ---- Ice

export const crystal = (ink: Ink = inks.ice): string =>
  solid('M-11 2L-7 -42L1 -74L9 -38L12 2Z', ink) + path('M-5 0L-3 -40L1 -64L2 0Z', '#FFFFFF', { opacity: 0.8 });
/**
 * A finished string built once when the module loads, so it is used without a call and keeps the
 * ice colours.
 */
export const snowflake = ((): string => {
  const arm = 'M0 0V-11M0 -6L-3.6 -9.6M0 -6L3.6 -9.6';
  const arms = (colour: string, width: number): string =>
    [0, 60, 120, 180, 240, 300].map((turn) => place(stroke(arm, colour, width), { turn })).join('');
  // The six wide dark arms come first; alternating dark and white would let a later dark arm cover
  // the white ones at the centre.
  return arms(inks.ice.dark, 4.2) + arms('#FFFFFF', 1.9);
})();

/** Things that shoot out of the ground side by side, the middle ones first and highest. */
export const sprouting = (
  shape: string | ((index: number) => string),
  { count = 5, wide = 80, scale = 1, lean = 22, y = 0, when = [0, 1] as [number, number] } = {},
): Film =>
  move(
    (time) =>
      many(count, (i, random) => {
        const side = count > 1 ? (i / (count - 1)) * 2 - 1 : 0;
        // The window of the middle shape opens at -0.04, so it already shows a little at time 0.
        // The outermost runs from 0.08 to 0.32.
        const up = quick(part(time, Math.abs(side) * 0.12 - 0.04, 0.2 + Math.abs(side) * 0.12));
        const size = scale * (1.15 - Math.abs(side) * 0.5) * (0.85 + random() * 0.3);
        // Width starts at 60 per cent while height starts at nothing, which makes the shape push
        // upwards. A function as shape is asked again for its index in each frame.
        return show(typeof shape === 'string' ? shape : shape(i), {
          x: (side * wide) / 2,
          y: (i % 2) * 8 - Math.abs(side) * 3,
          turn: side * lean,
          scale: [size * (0.6 + 0.4 * up), size * up],
        });
      }),
    { when, y, opacity: [1, 1, 1, 0.1] },
  );

// ---- Earth

export const boulder = (ink: Ink = tones.earth): string =>
  solid('M-12 5L-14 -5L-5 -13L8 -11L14 -1L10 8L-4 10Z', ink) +
  path('M-14 -5L-5 -13L8 -11L0 -3Z', '#FFFFFF', { opacity: 0.4 });
export const slab = (ink: Ink = tones.earth): string =>
  solid('M-15 4L-13 -22L-3 -42L11 -32L16 -8L14 4Z', ink) +
  path('M-13 -22L-3 -42L11 -32L-1 -24Z', '#FFFFFF', { opacity: 0.45 }) +
  stroke('M-1 -24L2 0', ink.dark, 1.6, 0.5);

/**
 * A jagged sliver that runs 84 to the right and back, starting at (0, 0) so that cracks can turn
 * it about that point. There the flattening to 0.34 is applied around all the turned slivers
 * together; it makes the whole star lie on the ground.
 */
const CRACK = 'M0 0L26 -3L42 4L66 -1L84 5L64 3L44 9L24 3Z';
/** The ground breaks open from one point. */
export const cracks = (ink: Ink, { count = 7, scale = 1, when = [0.05, 1] as [number, number] } = {}): Film =>
  move(
    (time) =>
      place(
        many(count, (i, random) =>
          place(path(CRACK, ink.dark, contour({ ...ink, dark: ink.main }, 2.4)), {
            turn: (i * 360) / count + random() * 24,
            scale: scale * (0.75 + random() * 0.45) * quick(part(time, -0.1, 0.3)),
          }),
        ),
        { scale: [1, 0.34] },
      ),
    { when, opacity: [1, 1, 1, 0] },
  );

/** A peak with snow and mist, its foot at (0, 0), 150 wide and 130 high. */
export const mountain = (ink: Ink, snow = '#FFFFFF'): string =>
  solid('M-84 4L-66 -38L-54 -56L-42 -48L-34 -64L-10 -114L0 -128L13 -106L30 -66L43 -84L54 -74L66 -38L84 4Z', ink, 2.6) +
  path('M0 -128L13 -106L30 -66L24 -40L34 -20L26 4H84L66 -38L54 -74L43 -84L30 -66L12 -76L4 -56L8 -90Z', ink.dark, {
    opacity: 0.3,
  }) +
  path('M-54 -56L-42 -48L-46 -22L-56 4H-66L-58 -30Z', ink.dark, { opacity: 0.3 }) +
  path(
    'M0 -128L13 -106L22 -85L12 -92L5 -76L-4 -96L-15 -80L-20 -92L-10 -114ZM43 -84L54 -74L58 -62L48 -70L40 -60L36 -74ZM-54 -56L-42 -48L-48 -44L-56 -36L-63 -43Z',
    snow,
  ) +
  stroke('M-32 -58L-22 -34L-28 -10M-8 -74L-14 -40L-6 -8M46 -58L44 -28', ink.dark, 2.2, 0.6);

// ---- Sky

const RAYS = Array.from({ length: 12 }, (_, i) => i * 30);
/**
 * The rays start 31 from the middle, just outside the disc of radius 28, and reach 52 and 44 by
 * turns.
 */
export const sun = (ink: Ink = inks.gold): string =>
  glow(62, ink, 0.8) +
  RAYS.map((turn, i) =>
    place(solid(i % 2 ? 'M-4.5 -31L0 -44L4.5 -31Z' : 'M-5 -31L0 -52L5 -31Z', ink, 1.8), { turn }),
  ).join('') +
  circle(0, 0, 28, ink.main, contour(ink, 2.4)) +
  circle(-2, -2, 21, ink.light) +
  circle(-9, -9, 6, '#FFFFFF');
export const fullMoon = (ink: Ink = inks.moon): string =>
  glow(70, { ...ink, main: ink.light }, 0.85) +
  circle(0, 0, 34, ink.main, contour(ink, 2.4)) +
  circle(-3, -3, 28, ink.light) +
  circle(10, 8, 7, ink.main, { opacity: 0.6 }) +
  circle(-12, 12, 4.5, ink.main, { opacity: 0.6 }) +
  circle(-8, -14, 5.5, ink.main, { opacity: 0.5 });
/**
 * Two arcs bent in opposite directions join the same two tips, about 52.8 apart. The inner radius
 * of 27 is just above half of that; below 26.4 SVG would enlarge the arc by itself.
 */
export const crescent = (ink: Ink = inks.moon): string =>
  glow(58, { ...ink, main: ink.light }, 0.7) +
  solid('M8 -32A33 33 0 1 0 30 16A27 27 0 1 1 8 -32Z', ink, 2.4) +
  stroke('M-16 -16A26 26 0 0 0 -8 20', '#FFFFFF', 3.5, 0.9);

export const glint = (ink: Ink): string =>
  solid('M0 -12L2.8 -2.8L12 0L2.8 2.8L0 12L-2.8 2.8L-12 0L-2.8 -2.8Z', ink, 1.6);
export const star = (ink: Ink = inks.gold): string =>
  solid('M0 -12L3.6 -4L12 -3.4L5.6 2.2L7.6 11L0 6.4L-7.6 11L-5.6 2.2L-12 -3.4L-3.6 -4Z', ink, 1.8);
/** A star that falls, its head at (0, 0) and its tail upwards. */
export const fallingStar = (ink: Ink = inks.gold): string =>
  path('M-6 0Q-3 -30 0 -62Q3 -30 6 0Z', downward([ink.main, 0, 0], [ink.light, 1, 0.95])) + star(ink);

/** A pool or a hole in the ground. */
export const pool = (ink: Ink, wide: number, content = ''): string => {
  const [rx, ry] = [wide / 2, wide * 0.15];
  // Two half arcs are needed, because an SVG arc that ends where it starts draws nothing.
  const oval = d`M${-rx} 0A${rx} ${ry} 0 1 1 ${rx} 0A${rx} ${ry} 0 1 1 ${-rx} 0Z`;
  // Content is cut off at the edge of the pool, so whatever should stand up out of it has to be
  // drawn separately, as lightningPool does with its bolts.
  return ellipse(0, 0, rx, ry, ink.main, contour(ink, 2.4)) + clipped(oval, content);
};

/** Lies on the ground and opens from its middle. */
export const spread = (what: string | Film, when: [number, number] = [0, 1]): Film =>
  appear(what, { when, scale: [0.3, 0.95, 1, 1, 1], opacity: [0.8, 1, 1, 1, 0] });
