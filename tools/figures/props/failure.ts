/*
 * Draws a broken weapon at a small mound and lets it fall into place. The sword has drawings of
 * its own for both halves, while the other weapons are taken from the leaders' looks and cut in
 * two. Whichever it is, one half hangs on the `blade` bone and the other on `grip`, so a single
 * motion serves them all, and `skins` says who gets which.
 */
import { LeaderManId } from '#consts/LeaderManId';
import { LeaderWomanId } from '#consts/LeaderWomanId';
import { edge } from '#tools/figures/props/paint';
import { beats } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { circle, clipped, downward, ellipse, path, place, stroke } from '#tools/pictures/drawing/svg';
import { lookById } from '#tools/pictures/figures/looks';
import { weapons } from '#tools/pictures/figures/weapons/weapons';

const steel = downward('#E3ECF0', '#9DB0BC', '#5E7484');

const mound =
  ellipse(0, 104, 120, 16, '#0E1A20', { opacity: 0.4 }) +
  path(
    'M-96 104Q-78 78 -40 76Q-16 62 14 70Q58 66 70 84Q92 88 98 104Q0 116 -96 104Z',
    downward('#8FA7AD', '#48646F'),
    edge,
  ) +
  stroke('M-60 92Q-40 84 -22 86M30 84Q46 82 60 92', '#2F4853', 3, 0.7);

/** The half with the grip, standing in the ground upside down. */
const hilt = path('M-11 84L-12 -26L-4 -14L2 -30L11 -20V84Z', steel, edge) + stroke('M0 76V-8', '#5E7484', 2);

const grip =
  path('M-34 0Q0 -12 34 0L30 13Q0 4 -30 13Z', downward('#C9B48A', '#8A7448'), edge) +
  path('M-7 -46H7V2H-7Z', '#5A4A4E', edge) +
  circle(0, -52, 10, downward('#C9B48A', '#8A7448'), edge);

const point = path('M-11 -34L-4 -24L2 -38L11 -30V44L0 68L-11 44Z', steel, edge);

/** Where a weapon breaks. */
const CRACK = 'H-60L-16 -7L-6 5L2 -9L9 4L18 -5L60 0H160';
/**
 * Closes the same jagged line upwards for -1 and downwards for 1, so the two halves fit each other
 * along the crack.
 */
const half = (svg: string, side: -1 | 1): string => clipped(`M-160 0${CRACK}V${side * 160}H-160Z`, svg);

/** What else leaders fight with: how large it is here, where above the grip it breaks, and how its two halves lie there. */
const others = {
  wizard: { size: 1.25, above: 34, foot: -66, top: { x: 16, y: 84, turn: 72 } },
  enchanter: { size: 1.3, above: 30, foot: 20, top: { x: 54, y: 92, turn: 14 } },
  archer: { size: 1.6, above: 0, foot: -22, top: { x: 8, y: 78, turn: 80 } },
};

const broken = Object.entries(others).flatMap(([name, { size, above, ...lie }]) => {
  const job = name as keyof typeof others;
  // One drawing serves both leaders of a job; it is taken from the look of the first.
  const skins = [LeaderManId[job], LeaderWomanId[job]];
  const look = lookById(skins[0])!;
  // Moves the weapon down until the place where it breaks lies on the crack at y 0: with 34, what
  // was at y -34 comes to 0.
  const weapon = place(weapons[look.weapon].draw(look), { y: above });
  const foot = place(half(weapon, 1), { x: -8, y: lie.foot, turn: 7, scale: size });
  const top = place(half(weapon, -1), { ...lie.top, scale: size });
  return [
    { ...piece(`${job}Foot`, 'blade', foot), skins },
    { ...piece(`${job}Top`, 'grip', top), skins },
  ];
});

/** Also for whoever fights without a weapon. */
const SWORD = ['sword', LeaderManId.warrior, LeaderWomanId.warrior];

/**
 * The mound is listed between the halves, after what stands in it and before what lies in front.
 * The grip is drawn lying at 74, so a turn of -74 starts it upright, and it ends at 360, a full
 * round that looks like 0. Both halves end with x and y at 0, where they were drawn.
 */
export const failure = (): Rig => ({
  scale: 1,
  width: 240,
  height: 220,
  bones: [
    { name: 'mound', joint: [0, 104] },
    { name: 'blade', joint: [-8, 84] },
    { name: 'grip', joint: [66, 82] },
  ],
  pieces: [
    { ...piece('blade', 'blade', place(hilt, { x: -8, turn: 7 })), skins: SWORD },
    ...broken.filter(({ holder }) => holder === 'blade'),
    piece('mound', 'mound', mound),
    {
      ...piece('grip', 'grip', place(grip + place(point, { y: 50, scale: [1, 0.4] }), { x: 66, y: 66, turn: 74 })),
      skins: SWORD,
    },
    ...broken.filter(({ holder }) => holder === 'grip'),
  ],
  motions: {
    Failure: beats([0, 0.2, 0.28, 0.38, 0.5, 0.7, 1.2, 1.6], ['in', 'out', 'soft', 'soft', 'soft', 'soft', 'soft'], {
      mound: { grow: [-0.2, 0, 0.03, 0, 0, 0, 0, 0], fade: [1, 0, 0, 0, 0, 0, 0, 0] },
      blade: { y: [-220, 0, 0, 0, 0, 0, 0, 0], turn: [0, 0, 9, -7, 4, 0, 0, 0] },
      grip: {
        x: [-70, -70, -50, -20, 0, 0, 0, 0],
        y: [-300, -150, -170, -120, 0, 0, 0, 0],
        turn: [-74, -74, -10, 120, 366, 360, 360, 360],
        fade: [1, 0, 0, 0, 0, 0, 0, 0],
      },
    }),
  },
});
