import type { Clip } from '#tools/figures/clips/Clip';
import { cel, contour, glow, type Ink, type InkName, inks } from '#tools/figures/clips/paint';
import { circle, place } from '#tools/pictures/drawing/svg';

// They repeat while they fly. Those that the game turns into their direction head right.

/** A ball of magic with a tail. */
const spell = (share: number, ink: Ink): string => {
  const flicker = Math.sin(share * 2 * Math.PI);
  return (
    place(glow(74, ink, 0.8), { x: 10 }) +
    cel(
      `M30 -34C-10 -44 -40 -30 ${-104 - flicker * 14} ${-8 + flicker * 8}C-70 0 -70 4 ${-120 + flicker * 12} 18C-50 24 -14 42 30 34Z`,
      ink,
    ) +
    circle(22, 0, 35, ink.main, contour(ink)) +
    circle(18, -4, 23, ink.light) +
    circle(12, -10, 9, '#FFFFFF')
  );
};

/** The light of a spinning blade: the game doesn't turn it into its direction. */
const spinningBlade = (share: number, ink: Ink): string => {
  const edge = cel('M0 -70C44 -70 72 -38 72 2C58 -26 34 -42 0 -42C-16 -42 -30 -38 -42 -30C-32 -54 -18 -70 0 -70Z', ink);
  return (
    glow(84, ink, 0.7) +
    [0, 120, 240].map((turn) => place(edge, { turn: turn + share * 120 })).join('') +
    circle(0, 0, 16, '#FFFFFF', contour(ink))
  );
};

const colours: Record<string, InkName> = {
  Blue: 'water',
  Green: 'jade',
  Purple: 'violet',
  Red: 'blood',
  Yellow: 'gold',
};

export const projectiles: Record<string, Clip> = Object.fromEntries(
  Object.entries(colours).flatMap(([colour, ink]) => [
    [`default/enchanter${colour}`, { drawings: 6, draw: (share: number) => spell(share, inks[ink]) }],
    [`default/warrior${colour}`, { drawings: 6, draw: (share: number) => spinningBlade(share, inks[ink]) }],
  ]),
);
