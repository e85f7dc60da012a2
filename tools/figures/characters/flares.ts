/*
 * Draws the things that flash up around a figure: the aura behind it, and the flare or arrow of
 * its attack and the stars in front of it. Most drawings are made around their own (0, 0), and
 * `flares` moves them to a point taken from the stance. Which drawing a figure gets depends on how
 * its weapon fights, looked up in `flashes`; colours come from its look. Drawings that need no
 * look are plain strings made once, and the others are functions of the look.
 */
import type { Stance } from '#tools/figures/characters/stance';
import { piece } from '#tools/figures/rig/piece';
import type { Piece } from '#tools/figures/rig/Rig';
import { darken, lighten } from '#tools/pictures/drawing/colours';
import { between, circle, ellipse, halo, path, place, radial, rect, stroke } from '#tools/pictures/drawing/svg';
import { jobColours, type Look } from '#tools/pictures/figures/look';
import { lined } from '#tools/pictures/figures/paint';
import type { Fight } from '#tools/pictures/figures/weapons/Weapon';
import { weapons } from '#tools/pictures/figures/weapons/weapons';

// Light, sound and arrows that show for a moment. They are soft, and drawn at half the sharpness.

/** The way of a blade through the air, around the shoulder. */
const slash =
  path(
    'M-52 -120C20 -146 104 -104 116 -16C118 22 104 54 78 76C90 38 88 6 70 -24C44 -70 0 -106 -52 -120Z',
    between([-52, -120], [96, 70], ['#FFE08A', 0, 0.2], ['#FFF6D6', 0.45], ['#FFC46B', 1]),
  ) +
  path('M-20 -118C40 -116 92 -78 102 -12C104 14 98 36 88 54C92 20 86 -6 70 -32C48 -70 18 -100 -20 -118Z', '#FFFFFF', {
    opacity: 0.9,
  });

const burst =
  halo(0, 0, 58, '#FFD67A', 0.8) +
  path('M0 -52L9 -14L44 -28L18 0L52 14L14 14L16 50L0 20L-18 46L-14 12L-50 10L-18 -2L-40 -32L-9 -14Z', '#FFF6D6') +
  circle(0, 0, 12, '#FFFFFF');

/** Ground that breaks under a blow. */
const quake =
  place(slash, { x: -4, y: 6, scale: 0.96 }) +
  place(
    ellipse(0, 0, 66, 13, radial(['#FFF6D6', 0, 0.9], ['#FFD67A', 0.6, 0.6], ['#FFD67A', 1, 0])) +
      path('M-50 0L-40 -26L-30 -4L-16 -44L-6 -6L8 -50L16 -6L32 -34L36 -4L54 -22L48 4Z', '#FFF0C0', { opacity: 0.9 }),
    { x: 76, y: 124 },
  );

const lance =
  path('M20 0L96 -12L176 0L96 12Z', between([20, 0], [176, 0], ['#FFF6D6', 0, 0], ['#FFFFFF', 0.5], ['#FFE08A', 1])) +
  stroke('M10 -22H92M30 22H104', '#FFFFFF', 4, 0.7);

/**
 * The negative scale mirrors the second slash, so that the two cross. The tip at x 116 comes to
 * about 104 in the first (116 × 0.9) and to about -50 in the second (50 - 116 × 0.86).
 */
const cross = place(slash, { scale: 0.9 }) + place(slash, { x: 50, y: -6, scale: [-0.86, 0.86] });

const arrow =
  rect(0, -1.7, 92, 3.4, 1.4, '#8A6240', lined(1.4)) +
  path('M88 -5.5L106 0L88 5.5L92 0Z', '#DCE6EA', lined(1.6)) +
  path('M-3 -6.5L8 0L-3 6.5L13 5.5L21 0L13 -5.5Z', '#F3EBD2', lined(1.4));

/**
 * The shift leaves room for the streaks: the arrow's tail, at x -3, lands at about 18 (20 - 3 ×
 * 0.72), just ahead of the middle streak, which ends at 14.
 */
const bolt = place(arrow, { x: 20, y: -4, scale: 0.72 }) + stroke('M-20 -4H14M-8 -14H10M-8 6H10', '#FFFFFF', 3, 0.7);

const missiles = (look: Look): string =>
  place(weapons[look.weapon].draw(look), { x: 18, turn: 90 }) +
  stroke('M-44 -16H-6M-56 0H-4M-44 16H-6', '#FFFFFF', 4, 0.75);

const gust = ({ robe }: Look): string =>
  stroke('M-30 -40Q50 -62 96 -6', '#FFFFFF', 7, 0.85) +
  stroke('M-22 -14Q60 -36 84 20', '#FFFFFF', 6, 0.85) +
  stroke('M-20 -28Q60 -48 104 6M-10 0Q56 -18 86 30', lighten(robe, 0.4), 4, 0.85);

/** Sound that spreads. */
const peal = ({ trim }: Look): string =>
  [20, 42, 64]
    .map((r, i) =>
      stroke(
        `M${r * 0.5} ${-r}A${r * 1.1} ${r * 1.1} 0 0 1 ${r * 0.5} ${r}`,
        i === 1 ? '#FFFFFF' : lighten(trim, 0.45),
        8 - i * 1.6,
        0.95 - i * 0.2,
      ),
    )
    .join('');

const note = (x: number, y: number, size: number, colour: string): string =>
  place(
    path('M-9 12A7 5.4 0 1 1 1 8V-22L20 -27V4A7 5.4 0 1 1 14 0V-17L6 -15V12A7 5.4 0 0 1 -9 12Z', colour, lined(2)),
    { x, y, scale: size },
  );
const notes = ({ robe }: Look): string =>
  stroke('M-20 6C10 -16 30 26 60 2S96 -4 108 -8', '#FFFFFF', 5, 0.7) +
  note(6, -18, 1, lighten(robe, 0.3)) +
  note(48, 20, 0.8, '#FFE08A') +
  note(82, -22, 1.1, lighten(robe, 0.5));

/**
 * Each string is a thin lens between two curves with the same ends. A quadratic curve reaches half
 * way to its control point, so for the first string the sides pass x 23 and 15: it is 8 wide in
 * the middle and pointed at its ends. Each further string stands 26 to the right and is 6 shorter
 * at both ends.
 */
const strings = ({ robe }: Look): string =>
  [0, 1, 2]
    .map((i) =>
      path(
        `M${i * 26} ${-44 + i * 6}Q${46 + i * 26} 0 ${i * 26} ${44 - i * 6}Q${30 + i * 26} 0 ${i * 26} ${-44 + i * 6}Z`,
        i === 1 ? '#FFFFFF' : lighten(robe, 0.55),
        { opacity: 0.95 - i * 0.12 },
      ),
    )
    .join('');

const sign = ({ robe }: Look): string =>
  halo(0, 0, 52, lighten(robe, 0.4), 0.8) +
  circle(0, 0, 36, 'none', { stroke: '#FFFFFF', 'stroke-width': 4 }) +
  stroke('M-18 -14H18M0 -26V24M-16 4L16 -4M-14 18L14 12', darken(robe, 0.25), 6);

const spark = ({ robe, weapon }: Look): string => {
  // The robe's colour steps in only where the weapon has no `magic` of its own.
  const { magic = robe } = weapons[weapon];
  return (
    halo(0, 0, 58, magic, 1) +
    circle(0, 0, 30, radial([lighten(magic, 0.75), 0], [lighten(magic, 0.25), 0.6, 0.9], [magic, 1, 0])) +
    path('M0 -46L7 -9L40 -20L14 3L34 32L3 13L-16 44L-11 9L-46 12L-15 -6L-30 -34L-5 -13Z', lighten(magic, 0.72)) +
    circle(0, 0, 11, '#FFFFFF')
  );
};

const glow = ({ trim }: Look): string =>
  halo(0, 0, 60, '#FFD67A', 0.85) +
  circle(0, 0, 24, radial(['#FFFFFF', 0], ['#FFF3B8', 0.6, 0.95], [trim, 1, 0])) +
  stroke('M-60 6Q-34 -12 -22 -2M-54 -14Q-34 -26 -20 -14', '#FFF3B8', 4, 0.7);

const push = ({ robe }: Look): string =>
  halo(10, 0, 56, lighten(robe, 0.4), 0.7) +
  ellipse(0, 0, 15, 42, 'none', { stroke: '#FFFFFF', 'stroke-width': 6 }) +
  ellipse(24, 0, 11, 30, 'none', { stroke: lighten(robe, 0.6), 'stroke-width': 5 }) +
  ellipse(44, 0, 7, 19, 'none', { stroke: '#FFFFFF', 'stroke-width': 4 });

/**
 * `draw` is left out because `flares` gives it the arrow instead. The Record type makes the
 * compiler ask for an entry here whenever another fight is added.
 */
const flashes: Record<Exclude<Fight, 'draw'>, (look: Look) => string> = {
  slash: () => slash,
  chop: () => quake,
  thrust: () => lance,
  twin: () => cross,
  // The burst is drawn evenly around its middle, so it has to be pushed 90 ahead of the strike
  // point; shapes such as the lance already reach forward by themselves.
  guard: () => place(burst, { x: 90, y: 0 }),
  shoot: () => bolt,
  throw: missiles,
  sweep: gust,
  ring: peal,
  wave: gust,
  drum: peal,
  play: notes,
  pluck: strings,
  write: sign,
  cast: spark,
  swing: glow,
  palm: push,
};

const star = (x: number, y: number, size: number): string =>
  place(path('M0 -9L2.6 -3L9 -2.6L4 1.6L5.6 8L0 4.4L-5.6 8L-4 1.6L-9 -2.6L-2.6 -3Z', '#FFD94A', lined(1.8)), {
    x,
    y,
    scale: size,
  });
const stars = star(-34, 3, 0.9) + star(4, 9, 1.15) + star(36, 1, 0.8);

/**
 * The beam fades from 0.55 at the feet to nothing at 190 above them. The ring on the ground is
 * faint in its middle, brightest at 0.88 of its radius and gone at the edge, so neither ends in a
 * hard line.
 */
function aura(colour: string): string {
  const light = lighten(colour, 0.45);
  const beam = between([0, 0], [0, -190], [light, 0, 0.55], [light, 1, 0]);
  return (
    path('M-62 0C-60 -70 -50 -130 -44 -190H44C50 -130 60 -70 62 0Q0 22 -62 0Z', beam) +
    ellipse(0, 0, 74, 17, radial([light, 0, 0.1], [light, 0.7, 0.5], ['#FFFFFF', 0.88, 0.9], [light, 1, 0]))
  );
}

/**
 * `sharpness` comes after the spread, so it wins over whatever `piece` may set.
 */
const soft = (name: string, holder: string, svg: string): Piece => ({
  ...piece(name, holder, svg, true),
  sharpness: 0.5,
});

/** What shows for a moment, behind a figure and in front of it. */
export function flares(look: Look, { weapon, strike, tip, crown, nock }: Stance): [behind: Piece, ...inFront: Piece[]] {
  // An arrow starts at the nock, a spell at the weapon's tip, and the rest where the blow lands.
  const [x, y] = weapon.fight === 'draw' ? nock : weapon.fight === 'cast' ? tip : strike;
  // The order counts: the first piece is the one behind the figure, as the return type says. The
  // arrow goes through `piece`, not `soft`, so its sharpness isn't halved. The test for `draw`
  // also lets the compiler accept the lookup in `flashes`.
  return [
    soft('aura', 'aura', aura(jobColours[look.job])),
    weapon.fight === 'draw'
      ? piece('arrow', 'arrow', place(arrow, { x, y }), true)
      : soft('flare', 'flare', place(flashes[weapon.fight](look), { x, y })),
    soft('stars', 'stars', place(stars, { x: crown[0], y: crown[1] - 4, scale: 1.45 })),
  ];
}
