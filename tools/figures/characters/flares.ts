import { piece } from '#tools/figures/rig/piece';
import type { Piece } from '#tools/figures/rig/Rig';
import { lighten } from '#tools/pictures/drawing/colours';
import { between, circle, ellipse, halo, path, place, radial, rect, stroke } from '#tools/pictures/drawing/svg';
import { type Job, jobColours } from '#tools/pictures/figures/look';
import { lined } from '#tools/pictures/figures/paint';

// Light and arrows that show for a moment.

/** The way of a blade through the air, around the shoulder. */
const slash =
  path(
    'M-52 -120C20 -146 104 -104 116 -16C118 22 104 54 78 76C90 38 88 6 70 -24C44 -70 0 -106 -52 -120Z',
    between([-52, -120], [96, 70], ['#FFE08A', 0, 0.2], ['#FFF6D6', 0.45], ['#FFC46B', 1]),
  ) +
  path('M-20 -118C40 -116 92 -78 102 -12C104 14 98 36 88 54C92 20 86 -6 70 -32C48 -70 18 -100 -20 -118Z', '#FFFFFF', {
    opacity: 0.9,
  });

const arrow =
  rect(-34, -1.6, 84, 3.2, 1.4, '#7A5536', lined(1.4)) +
  path('M50 -5L66 0L50 5L54 0Z', '#DCE6EA', lined(1.6)) +
  path('M-36 -6L-26 0L-36 6L-22 5L-14 0L-22 -5Z', '#F3EBD2', lined(1.4));

const gust =
  stroke('M-30 -40Q50 -62 96 -6', '#FFFFFF', 7, 0.85) +
  stroke('M-22 -14Q60 -36 84 20', '#FFFFFF', 6, 0.85) +
  stroke('M-20 -28Q60 -48 104 6M-10 0Q56 -18 86 30', '#D9B6FF', 4, 0.8);

const spark =
  halo(0, 0, 56, '#8FE3F0', 0.9) +
  path('M0 -46L7 -9L40 -20L14 3L34 32L3 13L-16 44L-11 9L-46 12L-15 -6L-30 -34L-5 -13Z', '#F4FFFF') +
  circle(0, 0, 11, '#FFFFFF');

const flash: Record<Job, string> = { warrior: slash, archer: arrow, enchanter: gust, wizard: spark };

const star = (x: number, y: number, size: number): string =>
  place(path('M0 -9L2.6 -3L9 -2.6L4 1.6L5.6 8L0 4.4L-5.6 8L-4 1.6L-9 -2.6L-2.6 -3Z', '#FFD94A', lined(1.8)), {
    x,
    y,
    scale: size,
  });
const stars = star(-34, 3, 0.9) + star(4, 9, 1.15) + star(36, 1, 0.8);

function aura(colour: string): string {
  const light = lighten(colour, 0.45);
  const beam = between([0, 0], [0, -190], [light, 0, 0.55], [light, 1, 0]);
  return (
    path('M-62 0C-60 -70 -50 -130 -44 -190H44C50 -130 60 -70 62 0Q0 22 -62 0Z', beam) +
    ellipse(0, 0, 74, 17, radial([light, 0, 0.1], [light, 0.7, 0.5], ['#FFFFFF', 0.88, 0.9], [light, 1, 0]))
  );
}

/** What shows for a moment behind and in front of a figure of that job. */
export const flares = (job: Job): [behind: Piece, ...inFront: Piece[]] => [
  piece('aura', 'aura', aura(jobColours[job]), true),
  piece('flare', 'flare', place(flash[job], { x: 30, y: -130 }), true),
  piece('stars', 'stars', place(stars, { x: 2, y: -250 }), true),
];
