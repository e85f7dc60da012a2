import { goldLine } from '#tools/pictures/controls/ornaments';
import {
  circle,
  circlePath,
  clipped,
  downward,
  greyed,
  outline,
  path,
  place,
  roundRect,
} from '#tools/pictures/drawing/svg';
import { bust, figure, groundShadow } from '#tools/pictures/figures/figure';
import { type Gender, heroes, type Job, type Look, lookOf } from '#tools/pictures/figures/look';
import { contour } from '#tools/pictures/figures/paint';
import { jobOfPartner } from '#tools/pictures/gameObjects';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { cloud } from '#tools/pictures/scenery/landscape';

// Pictures of whole figures and of their heads.

/** The middle between the feet stands at (120, 270). */
const standing = (look: Look): Drawing => ({
  width: 240,
  height: 280,
  svg: place(groundShadow(52) + figure(look), { x: 120, y: 270 }),
});

/** Head and shoulders in a circle around (0, 0). */
function head(look: Look, r: number): string {
  return clipped(circlePath(0, 0, r), place(bust(look), { x: -r / 18, y: r * 3.89, scale: r / 48.6 }));
}

/** The player on a flying sword above a cloud. */
export function heroOnSword(): Drawing {
  const edge = outline(contour, 2.4);
  const sword =
    path('M-96 4L-70 -3H58L60 -12H66L67 -3H92L94 2L92 7H67L66 15H60L58 7H-70Z', downward('#F4FBFC', '#9FB9C4'), edge) +
    path('M66 -3H92L94 2L92 7H67Z', '#9C2B22') +
    path('M58 -13H67V16H58Z', '#EDBB52', edge);
  const rider = place(sword, { turn: -4 }) + place(figure(heroes.male), { y: -2, scale: 0.74 });
  return { width: 280, height: 268, svg: cloud(140, 266, 250, 31) + place(rider, { x: 142, y: 208 }) };
}

export const heroPictures: Drawings = {
  hero_male: () => standing(heroes.male),
  hero_female: () => standing(heroes.female),
};

const heroIds: Record<string, Look> = {
  '9000001': heroes.female,
  '9000002': heroes.male,
  '102800': heroes.female,
  '102901': heroes.male,
  // Who leads a new player through the game.
  '102805': heroes.male,
  '102905': heroes.female,
};

/** Ids of the player's own figure and its doubles. */
export const leaders = Object.keys(heroIds);

/** The look of a partner or leader. Even partner ids are women, as are the leaders from 102800. */
export function lookById(id: string): Look | null {
  if (heroIds[id]) return heroIds[id];
  const job = jobOfPartner(id);
  if (!job) return null;
  const female = id.startsWith('1028') || (!id.startsWith('1029') && Number(id) % 2 === 0);
  return lookOf(id, job, female ? 'female' : 'male');
}

/** A partner's id, or as in wizard_female_102001 with what the id alone doesn't tell. */
export function figureById(name: string): Drawing | null {
  const [, job, gender, id] = /^(?:(warrior|archer|enchanter|wizard)_(male|female)_)?(\d+)$/.exec(name) ?? [];
  const look = job ? lookOf(id, job as Job, gender as Gender) : lookById(id);
  return look && standing(look);
}

export function portraitById(id: string): Drawing | null {
  const look = id === 'Admin' ? lookOf(id, 'wizard', 'male') : lookById(id);
  return look && { width: 72, height: 72, svg: place(head(look, 36), { x: 36, y: 36 }) };
}

/** A partner or leader down to the waist, for the inside of a card. */
export function halfLengthById(id: string): Drawing | null {
  const look = lookById(id);
  if (!look) return null;
  const [width, height] = [134, 158];
  const svg = place(figure(look), { x: width / 2 - 2, y: 207, scale: 0.79 });
  return { width, height, svg: clipped(roundRect(0, 0, width, height, 7), svg) };
}

/** Two heads in a gold ring. */
export function menuPartner(): Drawing {
  const heads =
    place(bust(heroes.male), { x: -9, y: 80, scale: 0.54 }) + place(bust(companion), { x: 12, y: 87, scale: 0.54 });
  const svg =
    circle(0, 0, 31, contour) +
    circle(0, 0, 28, goldLine) +
    circle(0, 0, 24, downward('#2F6E70', '#9CD8C8')) +
    clipped(circlePath(0, 0, 24), heads);
  return { width: 64, height: 64, svg: place(svg, { x: 32, y: 32 }) };
}

const companion: Look = {
  ...lookOf('', 'enchanter', 'female'),
  hair: '#33272E',
  headgear: 'blossomBuns',
  fringe: 'parted',
  backHair: 2,
};

/** Stands where a partner can be put. */
export function emptyPartner(): Drawing {
  return { width: 72, height: 72, svg: greyed(place(head(heroes.male, 32), { x: 36, y: 36 }), 0.34) };
}
