/*
 * Maps picture names to functions that each compose an SVG string when called, so loading the map
 * draws nothing. Except for the plate at the end, the drawings are composed around (0, 0) and pass
 * through one helper that moves them to the middle of a square. Pieces are joined as strings, and
 * a later piece lies over an earlier one. Ranks, places and qualities are indexes into colour
 * tables, and the map's keys fix which indexes can occur.
 */
import { byQuality } from '#tools/pictures/controls/cells';
import { glyph } from '#tools/pictures/controls/glyphs';
import { goldLine } from '#tools/pictures/controls/ornaments';
import { darken, gold, lighten, qualities, red } from '#tools/pictures/drawing/colours';
import { circle, cutRect, d, downward, halo, outline, path, place, radial, stroke } from '#tools/pictures/drawing/svg';
import type { Drawing, Drawings } from '#tools/pictures/Picture';

// Small pictures that tell something of a player, a partner or a row.

const centred = (size: number, svg: string): Drawing => ({
  width: size,
  height: size,
  svg: place(svg, { x: size / 2, y: size / 2 }),
});

/** A disc with a white sign. */
const disc = (colour: string, sign: string): Drawing =>
  centred(
    32,
    circle(0, 0, 14.6, downward(lighten(colour, 0.35), darken(colour, 0.2)), outline(darken(colour, 0.6), 2.4)) +
      stroke(sign, '#FFFFFF', 3.2),
  );

/** Head and shoulders of a worker. */
const worker = (colour: string): Drawing =>
  centred(
    32,
    path('M-13 14Q-13 1 0 1Q13 1 13 14Z', downward(colour, darken(colour, 0.35)), outline(darken(colour, 0.7), 2.2)) +
      circle(0, -6, 7.6, downward(lighten(colour, 0.5), colour), outline(darken(colour, 0.7), 2.2)),
  );

/**
 * Both arrows share the axis x = 0, and their bases at y -2 and 2 leave a gap of 4 units, so one
 * drawing can hold the pair without overlap.
 */
const up = 'M0 -9L6.5 -2H-6.5Z';
const down = 'M0 9L6.5 2H-6.5Z';

function sorting(upward: string, downwards: string): Drawing {
  const edge = outline('#3A2314', 1.4);
  return centred(24, path(up, upward, edge) + path(down, downwards, edge));
}

/** A shield that gets richer with the player's level: a chevron more, then a star. */
function playerRank(rank: number): Drawing {
  // The rank is the index itself, 0 to 5. A seventh rank needs a seventh colour here, or lighten
  // and darken get undefined.
  const colour = ['#9FB2B8', '#5FC48F', '#4FA8D8', '#A56BE0', '#F0A95A', '#E2503E'][rank];
  const shield = 'M0 -19Q8 -13 17 -13Q18 9 0 20Q-18 9 -17 -13Q-8 -13 0 -19Z';
  // Builds from the foot upwards: rank 2 gives y 7 and then 0. Rank 0 gives an empty list, whose
  // joined text is empty, so the small disc below takes its place.
  const chevrons = Array.from({ length: Math.min(3, rank) }, (_, index) => {
    const y = 7 - index * 7;
    return stroke(d`M-7 ${y - 3}L0 ${y + 2}L7 ${y - 3}`, '#FFF8DC', 3.2);
  });
  const star = 'M0 -8L2.4 -2.6L8.2 -2L3.8 2L5.2 7.8L0 4.8L-5.2 7.8L-3.8 2L-8.2 -2L-2.4 -2.6Z';
  // Ranks 4 and 5 show the star, larger for 5. A sign that isn't empty wins over the chevrons,
  // which are still computed for these ranks.
  const sign = rank > 3 ? place(path(star, goldLine, outline(gold.edge, 1.2)), { scale: rank > 4 ? 1.35 : 1 }) : '';
  return centred(
    44,
    path(shield, goldLine, outline(gold.edge, 2.4)) +
      place(path(shield, downward(lighten(colour, 0.4), colour, darken(colour, 0.35))), { scale: 0.78 }) +
      (sign || chevrons.join('') || circle(0, -1, 3.4, '#FFF8DC')),
  );
}

/** Under the number of a row: gold, silver, bronze, and paper for the rest. */
function arenaRank(place: number): Drawing {
  // Counts from 0, so 0 is gold and 3 finds no entry and gets the paper disc. The parameter hides
  // the imported place helper inside this function.
  const metal = [
    ['#FFF3B8', '#F2BE4E', '#A9691F'],
    ['#FFFFFF', '#B9C8CE', '#6A7E88'],
    ['#FFD9B0', '#CF8A52', '#7A4526'],
  ][place];
  if (!metal) return centred(56, circle(0, 0, 19, '#F0E4CB', outline('#C9AE7E', 2)));
  const ribbons = path('M-13 8L-19 26L-10 22L-5 27L0 12L5 27L10 22L19 26L13 8Z', downward(red[500], red[700]));
  // Twelve teeth stand 30 degrees apart on a radius of 17: index 3 lies at (0, 13). The -4 is the
  // same lift that the discs have, which leaves room for the ribbons.
  const teeth = Array.from({ length: 12 }, (_, index) => {
    const angle = (index * Math.PI) / 6;
    return circle(Math.cos(angle) * 17, Math.sin(angle) * 17 - 4, 5, metal[1], outline(darken(metal[2], 0.4), 2));
  });
  return centred(
    56,
    ribbons +
      teeth.join('') +
      circle(0, -4, 18.5, downward(...metal)) +
      circle(0, -4, 14.5, darken(metal[2], 0.25), { opacity: 0.75 }),
  );
}

/** Light behind a rare find. */
function shine(quality: number): Drawing {
  const colour = qualities[quality];
  const ray = path('M0 0L-5 -70L5 -70Z', radial([lighten(colour, 0.7), 0, 0.9], [colour, 1, 0]));
  // Each second ray is shortened along its length to three quarters, so the star alternates
  // between rays of 70 and 52.5 units.
  const rays = Array.from({ length: 12 }, (_, index) =>
    place(ray, { turn: index * 30, scale: index % 2 ? [1, 0.75] : 1 }),
  );
  // The scale is added after the spread because centred sets none.
  return { ...centred(144, halo(0, 0, 70, lighten(colour, 0.3), 0.9) + rays.join('')), scale: 1 };
}

/**
 * Player ranks keep their number in the name, while arena places are shifted by one: place 0
 * becomes arenaRankBg01.
 */
export const badges: Drawings = {
  male: () => disc('#4F8FC8', 'M-1.5 -0.5A5.2 5.2 0 1 0 -1.4 -0.4ZM1 -2L7 -8M2 -8H7V-3'),
  female: () => disc('#E0709A', 'M0 -8.4A5.2 5.2 0 1 0 0.1 -8.4ZM0 2.4V10M-4 6.4H4'),
  Q: () => disc('#8A9AA0', 'M-4 -4.5Q-3.5 -8.6 0.5 -8.4Q5 -8 4.4 -3.8Q4 -1 0.3 1V3M0.3 8.2V8.4'),
  ...Object.fromEntries([0, 1, 2, 3, 4, 5].map((rank) => [`playerRank${rank}`, () => playerRank(rank)])),
  ...Object.fromEntries([0, 1, 2, 3].map((place) => [`arenaRankBg0${place + 1}`, () => arenaRank(place)])),
  ...byQuality('shine', shine),

  blueHead: () => worker('#58B8F0'),
  grayHead: () => worker('#8A959A'),

  iconSortDefault: () => sorting('#8FA7AD', '#8FA7AD'),
  iconSortUp: () => sorting(gold[300], '#8FA7AD'),
  iconSortDown: () => sorting('#8FA7AD', gold[300]),

  /** On a partner who is lent to a friend. */
  btnpartner1: () => {
    const plate = path(cutRect(0.9, 0.9, 46.2, 22.2, 6), downward('#5FB8A8', '#1F6B66'), outline(gold[300], 1.8));
    const hands = glyph('shaking-hands', { size: 26, fill: ['#FFFFFF', '#D9F3EA'] });
    return { width: 48, height: 24, svg: plate + place(hands, { x: 24, y: 12 }) };
  },
};
