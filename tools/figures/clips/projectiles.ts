import type { Clip } from '#tools/figures/clips/Clip';
import { cel, contour, glow, type Ink, type InkName, inks } from '#tools/figures/clips/paint';
import type { Effect } from '#tools/figures/clips/strikes';
import { circle, path, place, stroke } from '#tools/pictures/drawing/svg';

// They repeat while they fly. Those that the game turns into their direction head right.

/** A large arrow with a tail of light. */
export const flyingArrow: Effect = (share, ink) => {
  const flicker = Math.sin(share * 4 * Math.PI);
  return (
    path(`M80 -30Q-60 -52 ${-210 - flicker * 20} 0Q-60 52 80 30Z`, ink.main, { opacity: 0.45 }) +
    stroke(`M-20 -24Q-90 -34 ${-150 + flicker * 24} -18M-20 24Q-90 34 ${-160 - flicker * 24} 18`, '#FFFFFF', 7, 0.9) +
    path('M-110 -6H86V6H-110Z', '#8A6040', contour(inks.earth, 4)) +
    cel('M70 -34L150 0L70 34L88 0Z', ink, 6) +
    cel('M-120 0L-150 -34H-104L-76 0L-104 34H-150Z', { ...ink, main: '#FFF6E0' }, 5)
  );
};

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
