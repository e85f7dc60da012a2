/*
 * Builds the drawings that the map shows for cities, and the water around the land. The table of
 * unions is turned into one record in which each union adds four entries under keys made from its
 * id: emblem, name plate, hall and keep. Their colours all derive from the one colour in the
 * table. The entries are functions, so a picture is composed only when its entry is called. The
 * union in OWN_UNION differs by a gold edge and a glow.
 */
import { goldLine } from '#tools/pictures/controls/ornaments';
import { darken, gold, ink, lighten, mix } from '#tools/pictures/drawing/colours';
import { circle, cutRect, downward, ellipse, outline, path, place, radial } from '#tools/pictures/drawing/svg';
import { crossedSwords } from '#tools/pictures/items/emblems';
import { materials } from '#tools/pictures/items/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { hall } from '#tools/pictures/scenery/buildings';
import { unions } from '#tools/tables/unions';

// What marks a city on the map. Each union has its own colour and sign.

export const OWN_UNION = '300001';

/**
 * Keyed by the ids of the table of unions, so a union added there needs its path here. The paths
 * are drawn around 0, 0.
 */
const signs: Record<string, string> = {
  // Cloud, evening sun, dunes, wave, flame, lightning, leaf, anvil
  '300001': 'M-11 6Q-15 -1 -8 -3Q-6 -11 1 -9Q6 -9 7 -4Q14 -3 11 6Z',
  '300002':
    'M-8 2A8 8 0 0 1 8 2ZM-12 5H12V8H-12ZM-1.4 -12H1.4V-8H-1.4ZM-11 -8L-9 -10L-6 -7L-8 -5ZM11 -8L9 -10L6 -7L8 -5Z',
  '300003': 'M-13 8Q-6 -6 0 -5Q0 2 5 3Q8 -1 10 0Q10 5 13 8ZM4 -8A3 3 0 0 1 10 -8A3 3 0 0 1 4 -8Z',
  '300004': 'M-12 8Q-12 -8 1 -9Q11 -9 11 -1Q8 -6 4 -4Q0 0 5 4Q8 6 13 5V8Z',
  '300005': 'M1 -13Q10 -4 9 3Q8 11 0 11Q-9 11 -9 2Q-9 -3 -5 -7Q-5 -2 -2 -1Q-3 -8 1 -13Z',
  '300006': 'M3 -13L-8 2H-1L-4 13L9 -4H1Z',
  '300007': 'M10 -11Q12 6 0 9Q-4 10 -7 8L-11 12L-12 10L-8 5Q-10 -8 10 -11Z',
  '300008': 'M-13 -7H11V-3Q4 -3 4 2L8 8H-8L-4 2Q-12 1 -13 -7Z',
};

function emblem(union: string, colour: string): Drawing {
  // The sign's contour is painted before its white filling, which then covers the inner half of
  // the line: of 3 units about 1.5 show, and thin parts of the sign stay white.
  const svg =
    circle(0, 0, 22, ink[800]) +
    circle(0, 0, 19.5, downward(lighten(colour, 0.45), darken(colour, 0.12))) +
    path(signs[union], '#FFFFFF', { ...outline(darken(colour, 0.6), 3), 'paint-order': 'stroke' });
  return { width: 44, height: 44, svg: place(svg, { x: 22, y: 22 }) };
}

/** The name stands on it. */
function namePlate(union: string, colour: string): Drawing {
  const edge = union === OWN_UNION ? gold[300] : lighten(colour, 0.1);
  // The inset of 1.1 is half the edge's width, so the line ends exactly at the picture's border:
  // 1.1 + 45.8 + 1.1 = 48.
  const svg = path(cutRect(1.1, 1.1, 45.8, 33.8, 8), downward(ink[600], '#16242C'), outline(edge, 2.2));
  return { width: 48, height: 36, svg, slice: [16, 0, 16, 0] };
}

/** The hall's foot is the middle of a mark's ground. */
function cityHall(size: [width: number, height: number], foot: number, content: string): Drawing {
  const [width, height] = size;
  // The content has its foot at 0, 0 and is moved to the middle, foot units below the top. What
  // remains below must hold the shadow, which reaches 13 under the foot: 71 + 13 = 84 for the
  // small hall.
  return { width, height, svg: place(content, { x: width / 2, y: foot }) };
}

const shadow = (width: number): string => ellipse(0, 2, width * 0.62, 11, '#1A3A38', { opacity: 0.25 });

const light = circle(0, -22, 85, radial(['#FFF6CC', 0, 0.85], ['#FFE9A0', 0.5, 0.35], ['#FFE9A0', 1, 0]));

/** How a city's halls are painted under the union. */
export const hallPaint = (colour: string): { roof: string; post: string } => ({
  roof: mix(mix(colour, '#000000', 0.23), '#3A4A50', 0.12),
  post: '#9A4434',
});

/** Own halls of the start city shine. */
function drawHalls(union: string, colour: string): Drawings {
  const paint = hallPaint(colour);
  const glow = union === OWN_UNION ? light : '';
  return {
    [`hall${union}`]: () => cityHall([107, 84], 71, shadow(82) + hall(0, 0, 82, 2, paint)),
    // The larger canvas has room for the light, which reaches from 107 above the foot to 63 below
    // it, thus from 13 to 183 of 184. It comes first to lie behind the hall.
    [`keep${union}`]: () => cityHall([176, 184], 120, glow + shadow(104) + hall(0, 0, 104, 3, paint)),
  };
}

const ofUnion = ([union, { color }]: [string, { color: string }]): Drawings => ({
  [union]: () => emblem(union, color),
  [`city${union}`]: () => namePlate(union, color),
  ...drawHalls(union, color),
});

export const marks: Drawings = {
  ...Object.assign({}, ...Object.entries(unions()).map(ofUnion)),

  /** On a city that the player may attack. */
  cityAttack: () => {
    // The inner shift puts the point 50, 50 of the swords on the origin before they shrink, so
    // that they scale around it and not around their corner.
    const swords = place(place(crossedSwords(materials[0]), { x: -50, y: -50 }), { scale: 0.22 });
    // Red is for news.
    const svg =
      circle(0, 0, 18, ink.edge) +
      circle(0, 0, 16.6, goldLine) +
      circle(0, 0, 14, downward(ink[500], ink[800])) +
      swords;
    return { width: 36, height: 36, svg: place(svg, { x: 18, y: 18 }) };
  },

  /** The water around the land. */
  mapSea: () => ({
    width: 8,
    height: 128,
    svg: path('M0 0H8V128H0Z', downward('#BFDCD2', ['#A8D0C8', 0.5], '#8FC0BC')),
  }),
};
