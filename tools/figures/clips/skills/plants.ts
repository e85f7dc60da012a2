/*
 * Builds plants as SVG strings around a local (0, 0), so that whoever uses them can place, turn
 * and scale them. Small pieces are put together into larger ones by `place`, and what comes later
 * in a string covers what came before. `lotus` and `tree` take their growth as a share and keep no
 * state. `coil` alone is a film: it works out its line anew for each time and leaves the time
 * window and the fading to `move`.
 */
import { type Ink, inks, part, quick } from '#tools/figures/clips/paint';
import { cord } from '#tools/figures/clips/skills/lights';
import { type Film, move } from '#tools/figures/clips/skills/motion';
import { solid, tones } from '#tools/figures/clips/skills/solid';
import { circle, d, path, place, stroke } from '#tools/pictures/drawing/svg';

/**
 * The two short lines at the lower end cut a notch, from y 10 up to 7.
 */
export const petal = (ink: Ink = tones.blossom): string =>
  solid('M0 -9C8 -5 7 6 1 10L0 7L-1 10C-7 6 -8 -5 0 -9Z', ink, 1.7);
export const leaf = (ink: Ink = inks.leaf): string =>
  solid('M0 -12C9 -5 8 7 0 13C-8 7 -9 -5 0 -12Z', ink, 1.8) + stroke('M0 -7V12', ink.dark, 1.2, 0.6);
export const willowLeaf = (ink: Ink = inks.leaf): string =>
  solid('M0 -17C5 -7 5 8 0 18C-5 8 -5 -7 0 -17Z', ink, 1.8) + stroke('M0 -12V15', ink.dark, 1, 0.6);

/**
 * Each petal has its foot at (0, 0), so turning it by steps of 72 degrees closes the ring; the
 * gold dot comes last and covers the joint.
 */
export const blossom = (ink: Ink = tones.blossom): string =>
  [0, 72, 144, 216, 288]
    .map((turn) => place(solid('M0 0C-8 -4 -7 -14 0 -14C7 -14 8 -4 0 0Z', ink, 1.7), { turn }))
    .join('') + circle(0, 0, 3, inks.gold.main);

/** Two leaves on a stalk, their foot at (0, 0). */
export const sprout = (ink: Ink = inks.leaf): string =>
  cord('M0 0Q1 -10 0 -20', ink, 2.4) +
  solid('M0 -18C-4 -30 -18 -32 -22 -28C-20 -18 -10 -14 0 -18Z', ink, 1.8) +
  solid('M0 -18C4 -32 16 -36 22 -32C20 -20 10 -14 0 -18Z', ink, 1.8);

/** A lotus seen from the side: opens from 0 to 1. */
export const lotus = (ink: Ink, open: number): string => {
  // Closed leaves all stand upright at half size. Half open, a leaf of 58 degrees leans 29 and has
  // 0.75 of its scale.
  const leafOf = (turn: number, scale: number): string =>
    place(solid('M0 4C-16 -3 -16 -27 0 -46C16 -27 16 -3 0 4Z', ink) + stroke('M0 -34V-6', ink.dark, 1.2, 0.4), {
      turn: turn * open,
      scale: scale * (0.5 + 0.5 * open),
    });
  // The larger back row goes first, and within each row the outer pairs go before the inner ones,
  // which overlap them.
  return (
    [-58, 58, -30, 30, 0].map((turn) => leafOf(turn, 1.12)).join('') +
    [-82, 82, -46, 46, -15, 15].map((turn) => leafOf(turn, 0.88)).join('')
  );
};

interface Coil {
  turns?: number;
  /**
   * The radius once drawn tight; it starts at 1.35 times this.
   */
  r?: number;
  /** Where it starts and ends, above the ground. */
  from?: number;
  to?: number;
  width?: number;
  when?: [from: number, to: number];
  /** Sits on its front at even distances. */
  bud?: string;
}

/** Winds around a body from one height to another, draws tight and lets go. What lies behind the body isn't seen. */
export const coil = (
  ink: Ink,
  { turns = 3, r = 40, from = 0, to = 90, width = 6, when = [0, 1], bud = '' }: Coil = {},
): Film =>
  move(
    (time) => {
      // `time` is already the share of `when`, as `move` hands on its own. Starting at -0.15 lets
      // a piece be there at time 0.
      const grown = quick(part(time, -0.15, 0.4));
      const tight = r * (1.35 - 0.35 * quick(part(time, 0.1, 0.45)));
      // Share 0 lies at the left. A positive sine lowers the point, which is the near side of the
      // flattened ring.
      const at = (share: number): [number, number] => {
        const angle = share * turns * 2 * Math.PI;
        return [-Math.cos(angle) * tight, -(from + (to - from) * share) + Math.sin(angle) * tight * 0.24];
      };
      // Counted for the full length, not the grown one, so points keep their share while the coil
      // grows.
      const steps = turns * 16;
      const strands: string[] = [];
      let strand: string[] = [];
      const buds: string[] = [];
      for (let i = 0; i <= steps * grown; i++) {
        const share = i / steps;
        // Slightly below 0, so the cord still bends round the edge of the body before it vanishes.
        const isFront = Math.sin(share * turns * 2 * Math.PI) > -0.35;
        if (isFront) strand.push(d`${at(share)[0]} ${at(share)[1]}`);
        if (isFront && i % 5 === 2)
          buds.push(place(bud, { x: at(share)[0], y: at(share)[1], turn: (i % 2) * 150 + i * 9 }));
        // A strand ends where the cord goes behind or at the last grown point; without the second
        // case the strand still growing would be lost.
        if ((!isFront || i + 1 > steps * grown) && strand.length) {
          // One point makes no line. With 3 turns the full coil has strands 0-8, 16-24 and 32-40,
          // and point 48 alone is dropped.
          if (strand.length > 1) strands.push(`M${strand.join('L')}`);
          strand = [];
        }
      }
      return strands.length ? cord(strands.join(''), ink, width) + (bud ? buds.join('') : '') : '';
    },
    { when, opacity: [1, 1, 1, 1, 0] },
  );

export const thorn = solid('M-3 3L0 -9L4 3Z', inks.leaf, 1.5);

/** A tree in blossom, its foot at (0, 0), 150 wide; grows from 0 to 1. */
export const tree = (ink: Ink, grown: number): string =>
  path(
    'M-9 2C-4 -22 -10 -40 -4 -60L-24 -84L-20 -88L-1 -70L4 -98L9 -97L8 -66L28 -84L32 -80L10 -52C6 -34 6 -18 13 2Z',
    tones.wood.main,
    {
      ...{ stroke: tones.wood.dark, 'stroke-width': 2.2, 'stroke-linejoin': 'round' },
    },
  ) +
  [
    [-34, -88, 20],
    [36, -84, 20],
    [4, -108, 25],
    [-16, -102, 18],
    [22, -102, 17],
    [-52, -74, 12],
    [54, -70, 12],
  ]
    .map(([x, y, r]) =>
      place(
        circle(0, 0, r, ink.main, { stroke: ink.dark, 'stroke-width': 2.2 }) +
          circle(-r * 0.2, -r * 0.25, r * 0.62, ink.light),
        { x, y, scale: Math.max(0.05, grown) },
      ),
    )
    .join('') +
  [
    [-40, -94],
    [-6, -116],
    [18, -96],
    [40, -88],
    [-18, -88],
  ]
    .map(([x, y]) => place(blossom(), { x, y, scale: 0.65 * grown + 0.03 }))
    .join('');

/**
 * The inner `place` brings a leaf's lower tip near (0, 0), as 18 * 0.8 - 14 = 0.4, so the outer
 * one turns it about its joint.
 */
export const willowBranch = (ink: Ink = inks.leaf): string =>
  cord('M-30 -62C0 -70 22 -50 26 -8', ink, 2.6) +
  [
    [-12, -62, 70],
    [4, -58, 100],
    [13, -48, 150],
    [16, -44, 40],
    [22, -32, 165],
    [24, -28, 30],
    [26, -12, 180],
  ]
    .map(([x, y, turn]) => place(place(willowLeaf(ink), { y: -14, scale: 0.8 }), { x, y, turn }))
    .join('');
