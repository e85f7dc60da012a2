/*
 * Draws the signs shown on a combatant and collects them as clips under keys that begin with
 * other/. A drawing function takes only a share; where the ink is left open, a factory returns
 * one. Two helpers make lasting marks loop: round swings through a full sine back to its start,
 * and stream sends copies along with wrapped shares. The six gems of a ward move just a sixth of a
 * turn, so each ends where its neighbour began. Marks that happen once, such as levelUp and
 * upgrade, fade out instead.
 */
import { burst, flames } from '#tools/figures/clips/bursts';
import type { Clip } from '#tools/figures/clips/Clip';
import {
  cel,
  contour,
  fading,
  glow,
  type Ink,
  type InkName,
  inks,
  many,
  part,
  quick,
  show,
} from '#tools/figures/clips/paint';
import { circle, downward, ellipse, path, place, rect, stroke } from '#tools/pictures/drawing/svg';

// Marks on combatants, mostly shown at their own size, about (0, 0) as the middle of the body. Those that last repeat
// without a seam.

const round = (share: number): number => Math.sin(share * 2 * Math.PI);

/** Copies that move past one after another, each fading in and out on its way. */
const stream = (
  count: number,
  share: number,
  draw: (own: number, random: () => number, index: number) => string,
): string =>
  many(count, (i, random) => {
    // The remainder sends a copy back to the start when its way is over: of five, copy 4 at share
    // 0.3 has own 0.1 and opacity 0.4. Since opacity is 0 at both ends, the jump back cannot be
    // seen.
    const own = (share + i / count) % 1;
    return show(draw(own, random, i), { opacity: Math.min(1, 4 * own, 4 * (1 - own)) });
  });

const star = 'M0 -10L3 -3.4L10 -3L4.6 1.8L6.4 9L0 5L-6.4 9L-4.6 1.8L-10 -3L-3 -3.4Z';

/**
 * Back arc, stars and front arc are drawn in this order, so the stars lie over the far line and
 * under the near one. Both arcs follow the ellipse of 34 by 9 on which the stars move.
 */
const dizziness = (share: number): string =>
  stroke('M-34 0A34 9 0 0 1 34 0', '#FFF3CC', 2, 0.7) +
  [0, 0.25, 0.5, 0.75]
    .map((start) => {
      const angle = (share + start) * 2 * Math.PI;
      // A lower star counts as nearer, so the sine that moves it down also enlarges it, between
      // 0.65 and 1.25.
      return place(cel(star, inks.gold, 2), {
        x: Math.cos(angle) * 34,
        y: Math.sin(angle) * 9,
        scale: 0.95 + 0.3 * Math.sin(angle),
      });
    })
    .join('') +
  stroke('M-34 0A34 9 0 0 0 34 0', '#FFF3CC', 2, 0.7);

const sinkingArrows =
  (ink: Ink) =>
  (share: number): string =>
    stream(5, share, (own, random) =>
      place(cel('M-7 -14H7V0H14L0 15L-14 0H-7Z', ink, 2.2), {
        x: (random() - 0.5) * 84,
        y: -44 + own * 84,
        scale: 0.7 + random() * 0.4,
      }),
    );

/**
 * The same line is stroked dark at 6 and then light at 2.6, which leaves a dark edge; a change to
 * one path has to be made in the other.
 */
const sweat = (share: number): string =>
  stroke(
    `M-30 ${-26 + round(share) * 3}Q-18 -36 -6 ${-26 + round(share) * 3}T18 ${-26 - round(share) * 3}T38 -28`,
    inks.indigo.dark,
    6,
    0.8,
  ) +
  stroke(
    `M-30 ${-26 + round(share) * 3}Q-18 -36 -6 ${-26 + round(share) * 3}T18 ${-26 - round(share) * 3}T38 -28`,
    inks.indigo.light,
    2.6,
  ) +
  stream(5, share, (own, random, i) =>
    place(cel('M0 -12C5 -3 8 1 8 5A8 8 0 0 1 -8 5C-8 1 -5 -3 0 -12Z', inks.water, 2), {
      x: (i - 2) * 18,
      y: -16 + own * 56,
      scale: 0.6 + random() * 0.4,
    }),
  );

const bubbles = (share: number): string =>
  ellipse(0, 34, 40, 11, inks.venom.main, { opacity: 0.45 }) +
  stream(8, share, (own, random) => {
    const r = 5 + random() * 6;
    const bubble =
      circle(0, 0, r, inks.venom.main, contour(inks.venom, 2)) + circle(-r * 0.3, -r * 0.35, r * 0.32, '#FFFFFF');
    // A bubble climbs from 36 to -48 while the sine wobbles it by up to 4 to either side.
    return place(bubble, { x: (random() - 0.5) * 76 + Math.sin(own * 9) * 4, y: 36 - own * 84 });
  });

const rising =
  (shape: (index: number) => string, ink: Ink) =>
  (share: number): string =>
    show(ellipse(0, 44, 42, 12, 'none', contour({ ...ink, dark: ink.light }, 4)), { scale: 0.7 + 0.2 * round(share) }) +
    glow(52, ink, 0.45) +
    stream(7, share, (own, random, i) =>
      place(shape(i), { x: (random() - 0.5) * 78, y: 40 - own * 90, scale: 0.8 + random() * 0.4 }),
    );

const plus = cel('M-4.5 -13H4.5V-4.5H13V4.5H4.5V13H-4.5V4.5H-13V-4.5H-4.5Z', inks.jade, 2.2);
const drop = cel('M0 -13C6 -3 9 1 9 6A9 9 0 0 1 -9 6C-9 1 -6 -3 0 -13Z', inks.blood, 2.2);

// The game shows these three at twice their size.
const small =
  (draw: Clip['draw']): Clip['draw'] =>
  (share) =>
    place(draw(share), { scale: 0.62 });

const shieldShape = 'M0 -18Q9 -13 17 -13C18 2 12 13 0 20C-12 13 -18 2 -17 -13Q-9 -13 0 -18Z';
const brokenShield = (share: number): string => {
  // The gap stays between 0.8 and 3.2, so the halves do not close.
  const gap = 2 + round(share) * 1.2;
  // Both halves contain the same jagged line from (0, -18) to (0, 20); alter it in both, or the
  // pieces no longer fit.
  const left = 'M0 -18L-4 -7L3 0L-3 9L0 20C-12 13 -18 2 -17 -13Q-9 -13 0 -18Z';
  const right = 'M0 -18L-4 -7L3 0L-3 9L0 20C12 13 18 2 17 -13Q9 -13 0 -18Z';
  return (
    place(cel(left, inks.steel, 1.8), { x: -gap, turn: -gap * 2 }) +
    place(cel(right, inks.steel, 1.8), { x: gap, turn: gap * 2 })
  );
};
/**
 * Both dark strokes come before both bright ones, so ring and bar join without a dark line where
 * they meet.
 */
const noHealing = (share: number): string =>
  place(
    cel('M-5 -14H5V-5H14V5H5V14H-5V5H-14V-5H-5Z', inks.jade, 1.8) +
      circle(0, 0, 18, 'none', contour(inks.blood, 6)) +
      stroke('M-12 -12L12 12', inks.blood.dark, 6) +
      circle(0, 0, 18, 'none', { stroke: inks.blood.main, 'stroke-width': 3 }) +
      stroke('M-12 -12L12 12', inks.blood.main, 3),
    { scale: 1 + round(share) * 0.06 },
  );
const target = (share: number): string => {
  const near = 15 + 3 * round(share);
  // An open bracket for the upper left corner. It is first moved out by near, which swings from 12
  // to 18, and the four turns then make all corners from it.
  const corner = 'M-10 0V-10H0';
  return (
    [0, 90, 180, 270]
      .map((turn) =>
        place(
          place(stroke(corner, inks.blood.dark, 5.5) + stroke(corner, inks.fire.main, 2.6), { x: -near, y: -near }),
          { turn },
        ),
      )
      .join('') + circle(0, 0, 4 + round(share), inks.fire.main, contour(inks.blood, 1.8))
  );
};

/**
 * Sand runs from top to bottom: the upper level sinks from -16 to -6, while the mound's control
 * point rises from 20 to 4 and its top half as far, from 22 to 14. The minus sign before the upper
 * level is written in the text, so the number behind it has to stay positive.
 */
const hourglass = (share: number): string => {
  const glass =
    cel('M-17 -26H17C17 -8 5 -6 5 0C5 6 17 8 17 26H-17C-17 8 -5 6 -5 0C-5 -6 -17 -8 -17 -26Z', inks.moon, 2.4) +
    path(`M-12 -${16 - share * 10}H12C11 -6 3 -4 0 0C-3 -4 -11 -6 -12 -${16 - share * 10}Z`, inks.gold.main) +
    path(`M-13 24Q0 ${20 - share * 16} 13 24Z`, inks.gold.main) +
    stroke('M0 -2V20', inks.gold.main, 2) +
    cel('M-22 -32H22V-24H-22ZM-22 24H22V32H-22Z', inks.indigo, 2.4);
  return ellipse(0, 42, 46, 11, inks.indigo.main, { opacity: 0.45 }) + place(glass, { turn: round(share) * 9 });
};

/** A ward around the body. */
const ward =
  (ink: Ink) =>
  (share: number): string =>
    circle(0, 0, 66, ink.main, { opacity: 0.16 }) +
    circle(0, 0, 66, 'none', contour(ink, 6)) +
    circle(0, 0, 66, 'none', { stroke: ink.light, 'stroke-width': 3 }) +
    [0, 1, 2, 3, 4, 5]
      .map((i) =>
        place(cel('M0 -10L6 0L0 10L-6 0Z', ink, 2), {
          x: Math.cos(((i + share) * Math.PI) / 3) * 66,
          y: Math.sin(((i + share) * Math.PI) / 3) * 66,
        }),
      )
      .join('') +
    stroke('M-46 -28A54 54 0 0 1 -18 -50', '#FFFFFF', 6, 0.7);

const defence = (share: number): string =>
  glow(70, inks.gold, 0.5) +
  place(cel(shieldShape, inks.gold, 1.4) + path('M0 -11Q6 -8 11 -8C12 2 8 9 0 13Z', '#FFFFFF', { opacity: 0.4 }), {
    scale: 2.6 + 0.14 * round(share),
  });

/** Head down: the game turns it over. */
const soul = (share: number): string => {
  // Sway is added only to points near the tip, so the tail swings by 7 to either side while the
  // round head stays still.
  const sway = round(share) * 7;
  return (
    place(glow(40, inks.ice, 0.8), { y: 14 }) +
    cel(
      `M0 36C-22 36 -26 10 -18 -4C-12 -18 ${-12 + sway} -30 ${sway} -56C${6 + sway} -34 16 -22 20 -4C26 12 20 36 0 36Z`,
      inks.ice,
      2.4,
    ) +
    ellipse(-7, 16, 3, 5, inks.ice.dark) +
    ellipse(8, 16, 3, 5, inks.ice.dark) +
    stroke('M-13 24Q-10 30 -3 31', '#FFFFFF', 3, 0.9)
  );
};

/** A ball that shines from within. */
const ball =
  (ink: Ink) =>
  (share: number): string =>
    place(glow(70, ink, 0.75), { scale: 1 + 0.12 * round(share) }) +
    circle(0, 0, 40, ink.main, contour(ink, 4)) +
    circle(-5, -5, 29, ink.light, { opacity: 0.75 }) +
    place(stroke('M-24 8Q0 22 24 8M-22 -10Q0 -21 22 -10', ink.main, 4.8), { turn: share * 180 }) +
    circle(-14, -16, 8, '#FFFFFF');

const beam = downward([inks.gold.main, 0, 0], [inks.gold.main, 0.6, 0.45], [inks.gold.light, 1, 0.6]);

/** Light shoots up from the feet, with arrows in it. */
const levelUp = (share: number): string =>
  show(path('M-46 78C-40 -20 -32 -90 -28 -150H28C32 -90 40 -20 46 78Q0 94 -46 78Z', beam), {
    scale: [0.4 + 0.6 * quick(share), 1],
    opacity: fading(share, 0.5),
  }) +
  [0, 0.2]
    .map((start) =>
      show(ellipse(0, 78, 62, 17, 'none', contour({ ...inks.gold, dark: inks.gold.light }, 6)), {
        scale: quick(part(share, start, start + 0.6)),
        opacity: fading(part(share, start, start + 0.8), 0.4),
      }),
    )
    .join('') +
  many(6, (i, random) => {
    // The six starts come out as 0, 0.21, 0.42, 0.14, 0.35 and 0.07, so the arrows do not leave in
    // order from left to right.
    const start = ((i * 3) % 7) * 0.07;
    const own = part(share, start, start + 0.6);
    return show(cel('M0 -20L17 0H7V18H-7V0H-17Z', inks.gold, 2.6), {
      x: (i - 2.5) * 18,
      y: 70 - own * 170,
      scale: own ? 0.7 + random() * 0.4 : 0,
      opacity: fading(own, 0.6),
    });
  });

/** A slot of equipment flashes. */
const upgrade = (share: number): string => {
  // Half the side of the square: rect gets its corner at minus frame and twice frame as its size,
  // which keeps the middle at (0, 0).
  const frame = 56 + 30 * quick(share);
  return (
    show(glow(130, inks.gold), { opacity: fading(share, 0.3) }) +
    show(
      rect(-frame, -frame, frame * 2, frame * 2, 18, 'none', contour(inks.gold, 12)) +
        rect(-frame, -frame, frame * 2, frame * 2, 18, 'none', { stroke: inks.gold.light, 'stroke-width': 6 }),
      { opacity: fading(share, 0.4) },
    ) +
    many(10, (i, random) => {
      const angle = (i / 10) * 2 * Math.PI + random();
      const far = 50 + quick(share) * 75;
      return show(cel(star, inks.gold, 2), {
        x: Math.cos(angle) * far,
        y: Math.sin(angle) * far,
        scale: 2.2 - share * 1.6,
        turn: share * 90,
        opacity: fading(share, 0.6),
      });
    })
  );
};

/** What is caught flies apart into light. */
const soulGet = (share: number): string => place(burst(share, inks.ice), { scale: 0.5 });

/**
 * With ten drawings the first share is 0.05 and the second 0.15, so only the first drawing lacks
 * the flames. They stand on their feet, and y 50 lowers these beneath the middle.
 */
const explosion = (share: number): string =>
  show(flames(share, inks.fire), { scale: 0.75, opacity: share > 0.1 ? 1 : 0, y: 50 }) + burst(share, inks.fire);

const balls: [name: string, ink: InkName][] = [
  ['blueBall', 'water'],
  ['goldBall', 'gold'],
  ['greenBall', 'jade'],
  ['purpleBall', 'violet'],
  ['redBall', 'blood'],
];

/**
 * The number is the count of drawings; at two frames each and 24 a second, eight of them last two
 * thirds of a second. Names become part of the clip keys, so renaming one changes its key.
 */
const drawings: Record<string, [drawings: number, draw: Clip['draw']]> = {
  dizziness: [8, dizziness],
  weak: [8, sinkingArrows(inks.shadow)],
  exhausted: [8, sweat],
  poison: [10, bubbles],
  cure: [8, rising(() => plus, inks.jade)],
  blood: [8, rising(() => drop, inks.blood)],
  armor_break: [6, small(brokenShield)],
  heal_block: [6, small(noHealing)],
  vulnerable: [6, small(target)],
  sluggish: [8, hourglass],
  shield: [8, ward(inks.jade)],
  shield2: [8, ward(inks.gold)],
  defense: [6, defence],
  lvUp: [12, levelUp],
  equipmentUpgrade: [10, upgrade],
  explode: [10, explosion],
  soul: [8, soul],
  soulGet: [8, soulGet],
  ...Object.fromEntries(balls.map(([name, ink]) => [name, [8, ball(inks[ink])]])),
};

export const marks: Record<string, Clip> = Object.fromEntries(
  Object.entries(drawings).map(([name, [count, draw]]) => [`other/${name}`, { drawings: count, draw }]),
);
