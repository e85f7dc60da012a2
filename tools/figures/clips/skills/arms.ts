/*
 * Draws weapons and other made things as SVG text, each around its own origin, so that callers can
 * place, turn and scale it. Where a comment gives a tip, a rivet or a sole as the origin, callers
 * rely on it: an arrow turned about (0, 0) keeps its tip on the target. Pieces are joined from
 * back to front, since later ones cover earlier ones, and many joints are hidden that way. Things
 * with colours to choose are functions of an ink, while those with fixed colours are strings built
 * once at load.
 */
import { contour, glow, type Ink, inks } from '#tools/figures/clips/paint';
import { cord } from '#tools/figures/clips/skills/lights';
import { solid, tones } from '#tools/figures/clips/skills/solid';
import { circle, d, ellipse, path, place, rect, stroke } from '#tools/pictures/drawing/svg';

// Weapons and things that hands made.

/** Points down, its tip at (0, 0), 100 long. */
export const sword = (ink: Ink = inks.steel): string =>
  solid('M-5.5 -72V-12L0 0L5.5 -12V-72Z', ink, 1.9) +
  path('M-1.4 -70V-12L0 -5L1.4 -12V-70Z', '#FFFFFF') +
  solid('M-13 -78Q0 -72 13 -78L12 -70Q0 -65 -12 -70Z', inks.gold, 1.8) +
  path('M-2.6 -96H2.6V-77H-2.6Z', '#7A3A34', contour(inks.blood, 1.8)) +
  circle(0, -99, 3.6, inks.gold.main, contour(inks.gold, 1.8));

/** Broad, heavy and blunt; points down, its tip at (0, 0), 150 long. */
export const greatSword = (ink: Ink = tones.iron): string =>
  solid('M-17 -108L-19 -6L-10 2H10L19 -6L17 -108Z', ink, 2.6) +
  path('M-5 -106V-4H5V-106Z', ink.dark, { opacity: 0.45 }) +
  stroke('M-12 -100L-13 -12', '#FFFFFF', 3, 0.7) +
  solid('M-30 -118Q0 -108 30 -118L28 -106Q0 -98 -28 -106Z', inks.gold, 2.2) +
  path('M-4.5 -144H4.5V-114H-4.5Z', '#5A3A34', contour(tones.wood, 2)) +
  circle(0, -149, 6.5, inks.gold.main, contour(inks.gold, 2));

/** Points right, its tip at (0, 0), 78 long. */
export const arrow = (head: Ink = inks.steel, feathers: Ink = tones.paper): string =>
  path('M-70 -1.8H-12V1.8H-70Z', tones.wood.main, contour(tones.wood, 1.8)) +
  solid('M-17 -7L0 0L-17 7L-13 0Z', head, 1.9) +
  solid('M-56 0L-64 -8H-78L-71 0L-78 8H-64Z', feathers, 1.8);

/**
 * Stands upright, its vane up to y -33 and its quill down to 32, so a caller that wants it to fall
 * tip first turns it by 180. The shaft is drawn twice: the white line is thinner and a little
 * shorter than the dark one beneath, which leaves a dark edge all round.
 */
export const feather = (ink: Ink): string =>
  solid('M-1 16C-9 12 -13 2 -11 -7L-7 -3C-11 -14 -5 -25 5 -33C11 -22 12 -10 8 -1L4 -4C8 4 6 12 1 16Z', ink, 1.8) +
  stroke('M-1 32Q0 6 3 -22', ink.dark, 3) +
  stroke('M-1 31Q0 6 3 -20', '#FFFFFF', 1.4) +
  stroke('M0 4L-6 -1M1 -6L-4 -12M1 6L5 2M2 -8L7 -13', ink.dark, 1.2, 0.6);

/** Folded out by a share from 0 to 1 about its rivet at (0, 0); 88 high. */
export const fan = (ink: Ink, open = 1): string => {
  // An odd number puts one rib exactly in the middle and gives both outer ribs the same light
  // tone, as the tones alternate. It must be at least 2, because the angles are divided by one
  // less.
  const ribs = 9;
  // Spread evenly about the upright: fully open, the ribs stand from -75 to 75 degrees, 18.75
  // apart. At 0.5 they reach only 37.5 to either side, and at 0 they all lie on top of each other.
  const turns = Array.from({ length: ribs }, (_, i) => (i / (ribs - 1) - 0.5) * 150 * open);
  // Each rib covers part of the one before it when the fan is partly closed. The rivet comes last
  // because all the ribs start at (0, 0) and it has to hide their ends.
  return (
    turns
      .map((turn, i) =>
        place(
          solid('M-3 -30L-13 -84Q0 -90 13 -84L3 -30Z', i % 2 ? ink : { ...ink, main: ink.light }, 2) +
            path('M-12 -80L-13 -84Q0 -90 13 -84L12 -78Q0 -83 -12 -80Z', inks.gold.main) +
            stroke('M0 0V-34', tones.wood.dark, 4.4) +
            stroke('M0 0V-34', tones.wood.main, 2),
          { turn },
        ),
      )
      .join('') + circle(0, 0, 4, inks.gold.main, contour(inks.gold, 1.8))
  );
};

/** Yellow paper with a spell in cinnabar, 40 × 88. */
export const talisman =
  solid('M-20 -44H20V44H-20Z', tones.paper, 2.2) +
  rect(-15, -39, 30, 78, 0, 'none', { stroke: inks.blood.main, 'stroke-width': 1.8 }) +
  stroke(
    'M-8 -30H8M0 -33V-20M-8 -20H8M-8 -20V-10H8V-20M0 -10C-12 -4 12 2 0 8C-12 14 12 20 0 26M-7 31L0 26L7 31',
    '#C8281E',
    3.4,
  );

/**
 * The content lies between the glass and its gleam, so the white streaks pass over it as on a real
 * mirror. Nothing clips it: what reaches further than 34 from the centre runs over the rim. The
 * six studs sit at 38, midway between the edge of the glass and the outer edge at 42.
 */
export const mirror = (content: string): string =>
  circle(0, 0, 42, inks.gold.main, contour(inks.gold, 2.6)) +
  circle(0, 0, 34, '#DDF2F6', contour(inks.gold, 2)) +
  content +
  stroke('M-24 -8A26 26 0 0 1 -8 -24M-26 4V5', '#FFFFFF', 4.5) +
  [0, 60, 120, 180, 240, 300].map((turn) => place(circle(0, -38, 2.4, inks.gold.dark), { turn })).join('');

/** A shield with an iron boss. */
export const shield = (ink: Ink = tones.iron): string =>
  solid('M-34 -44Q0 -56 34 -44V8C32 32 16 48 0 56C-16 48 -32 32 -34 8Z', inks.gold, 2.6) +
  solid('M-26 -36Q0 -46 26 -36V8C24 26 12 38 0 45C-12 38 -24 26 -26 8Z', ink, 2) +
  stroke('M0 -42V44M-26 -2H26', inks.gold.main, 4) +
  circle(0, -2, 11, inks.gold.main, contour(inks.gold, 2.2)) +
  circle(-3, -5, 3.6, '#FFFFFF');

/** The two halves of a breastplate. */
const plate = (ink: Ink): string =>
  solid('M0 -38L-14 -34L-34 -42C-44 -30 -38 -18 -32 -10C-34 12 -28 30 -24 38L0 42L-7 26L4 12L-8 -2L5 -18Z', ink, 2.4) +
  stroke('M-32 -10Q-18 -2 -6 -6M-28 12Q-16 18 2 12', ink.dark, 2, 0.7) +
  circle(-24, -30, 3, inks.gold.main, contour(inks.gold, 1.6));
/**
 * `plate` gives only the left half; the right one is drawn here. Both follow the same jagged
 * points from (0, 42) up to (0, -38), so at a gap of 0 they fit together, and a change to the
 * crack must be made in both. The gap serves as a distance and as an angle: at 10, each half moves
 * 10 outwards and leans 10 degrees away from the other.
 */
export const breastplate = (ink: Ink, gap: number): string =>
  place(plate(ink), { x: -gap, turn: -gap }) +
  place(
    solid('M0 -38L14 -34L34 -42C44 -30 38 -18 32 -10C34 12 28 30 24 38L0 42L-7 26L4 12L-8 -2L5 -18Z', ink, 2.4) +
      stroke('M32 -10Q18 -2 6 -6M28 12Q16 18 4 12', ink.dark, 2, 0.7) +
      circle(24, -30, 3, inks.gold.main, contour(inks.gold, 1.6)),
    { x: gap, turn: gap },
  );

/** A recurve bow that shoots to the right, its string drawn by so much. */
export const bow = (ink: Ink, drawn: number): string =>
  stroke(d`M-10 -50L${-10 - drawn} 0L-10 50`, '#FFFFFF', 2) +
  cord('M-12 -54C-2 -50 14 -32 10 -14Q8 0 10 14C14 32 -2 50 -12 54', ink, 6) +
  solid('M5 -11H14V11H5Z', inks.gold, 1.8);

/** A war banner on a spear that leans forward. */
export const banner = (ink: Ink): string =>
  path('M-2.4 -92H2.4V50H-2.4Z', tones.wood.main, contour(tones.wood, 1.9)) +
  solid('M-6 -92L0 -114L6 -92Z', inks.steel, 2) +
  solid('M-3 -86C-22 -94 -40 -78 -66 -86C-58 -74 -70 -64 -62 -48C-40 -42 -22 -58 -3 -50Z', ink, 2.2) +
  stroke('M-14 -82C-28 -86 -42 -74 -60 -79M-12 -56C-26 -60 -42 -50 -56 -53', inks.gold.main, 3) +
  stroke('M-44 -60C-46 -74 -24 -78 -24 -67C-24 -60 -34 -60 -34 -66', inks.gold.light, 3.4);

/** A vase that pours to the left, tilted. */
export const vase = (ink: Ink): string =>
  solid('M-9 -36H9L7 -22C24 -14 26 10 14 26H-14C-26 10 -24 -14 -7 -22Z', ink, 2.4) +
  solid('M-12 -42H12V-35H-12Z', inks.gold, 1.9) +
  stroke('M-12 -8Q-16 4 -10 16', '#FFFFFF', 3.6, 0.85) +
  stroke('M-18 2Q0 10 18 2', ink.dark, 1.8, 0.5);

/** An incense burner on three feet. */
export const censer = ((): string => {
  // The feet are drawn first so that the bowl hides their upper ends, and the lid comes after the
  // rim it rests on. The feet reach down to y 24, so that is the height to put on the ground.
  const ink = tones.gold;
  return (
    path('M-18 8L-24 24H-16L-10 10ZM18 8L24 24H16L10 10Z', ink.dark) +
    solid('M-28 -14H28C30 4 20 14 0 14C-20 14 -30 4 -28 -14Z', ink, 2.4) +
    solid('M-32 -20H32V-13H-32Z', ink, 2) +
    solid('M-22 -20C-20 -34 20 -34 22 -20Z', ink, 2.2) +
    circle(0, -34, 4.5, ink.main, contour(ink, 2)) +
    ellipse(-9, -25, 3, 2, ink.dark) +
    ellipse(9, -25, 3, 2, ink.dark) +
    stroke('M-18 -6Q-16 4 -8 8', '#FFFFFF', 3, 0.7)
  );
})();

/** A lamp for souls. */
export const lantern = (ink: Ink): string =>
  glow(56, ink, 0.8) +
  stroke('M0 -40V-30M0 28V42', inks.blood.main, 2.6) +
  solid('M-14 -30H14C28 -18 28 14 14 26H-14C-28 14 -28 -18 -14 -30Z', ink, 2.4) +
  stroke('M-7 -28C-14 -14 -14 12 -7 24M7 -28C14 -14 14 12 7 24', ink.dark, 1.4, 0.6) +
  solid('M-15 -34H15V-28H-15ZM-15 24H15V30H-15Z', tones.wood, 1.8);

/** An armoured boot that stamps, its sole at y 0. */
export const boot = ((): string => {
  // The sole and the golden cuff come after the leg and overlap its lower and upper edges, hiding
  // the seams. The toe points right; a caller that wants it to face left has to mirror it.
  const ink = tones.iron;
  return (
    solid('M-16 -66H14L16 -28C30 -24 40 -16 40 -6H-20C-22 -26 -18 -42 -16 -66Z', ink, 2.6) +
    solid('M-22 -8H42V2H-22Z', tones.wood, 2.2) +
    solid('M-20 -74H18V-62H-20Z', inks.gold, 2) +
    stroke('M-16 -44H14M-18 -28H14', ink.dark, 2, 0.6) +
    stroke('M-9 -58L-12 -16', '#FFFFFF', 3, 0.7)
  );
})();

/** An open palm. */
export const palm = (ink: Ink): string =>
  solid(
    'M-16 34C-20 18 -24 8 -34 -4C-36 -10 -29 -13 -24 -8L-16 0L-20 -30C-20 -37 -12 -38 -10 -31L-6 -12L-5 -40C-4 -47 5 -47 5 -40L6 -12L12 -35C14 -42 22 -39 21 -32L17 -8L25 -20C29 -26 36 -22 33 -15C27 0 24 18 18 34Z',
    ink,
    2.4,
  ) + stroke('M-8 6Q4 -2 16 4M-8 14Q0 10 6 24', ink.dark, 1.8, 0.5);

/**
 * Upright, with its mouth at y -58 and its tip at 57, so it turns about its middle. The three
 * golden fittings are pieces of a single path; the first and last cover the ends of the sheath,
 * and the white streak is drawn over them all.
 */
export const scabbard = (ink: Ink): string =>
  solid('M-8 -52H8L6 48L0 56L-6 48Z', ink, 2.4) +
  solid('M-10 -58H10V-46H-10ZM-8 -14H8V-6H-8ZM-6 40H6L4 50L0 57L-4 50Z', inks.gold, 1.9) +
  stroke('M-3 -40V32', '#FFFFFF', 2, 0.6);
