import { goldLine } from '#tools/pictures/controls/ornaments';
import {
  circle,
  circlePath,
  clipped,
  downward,
  outline,
  path,
  place,
  roundRect,
  silhouette,
  stroke,
} from '#tools/pictures/drawing/svg';
import { builds } from '#tools/pictures/figures/body/builds';
import { bust, figure, groundShadow, jointsOf } from '#tools/pictures/figures/figure';
import type { Look } from '#tools/pictures/figures/look';
import { heroes, lookById } from '#tools/pictures/figures/looks';
import { contour } from '#tools/pictures/figures/paint';
import type { Drawing, Drawings } from '#tools/pictures/Picture';
import { cloud } from '#tools/pictures/scenery/landscape';

// Pictures of whole figures and of their heads.

/** How high the top of a head may stand in a picture. */
const TALLEST = 240;

/** Makes the tallest ones sized into pictures. */
function fitted(look: Look): number {
  const [, neck] = jointsOf(look).neck;
  return Math.min(1, TALLEST / (86 * builds[look.build].head - neck));
}

/** The middle between the feet stands at (120, 270). */
const standing = (look: Look): Drawing => ({
  width: 240,
  height: 280,
  svg: place(groundShadow(52) + figure(look), { x: 120, y: 270, scale: fitted(look) }),
});

/** Head and shoulders in a circle around (0, 0). */
function head(look: Look, r: number): string {
  const [x, y] = jointsOf(look).neck;
  const scale = r / 60;
  return clipped(circlePath(0, 0, r), place(bust(look), { x: -(x + 2) * scale, y: (48 - y) * scale, scale }));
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
};

export function figureById(id: string): Drawing | null {
  const look = lookById(id);
  return look && standing(look);
}

export function portraitById(id: string): Drawing | null {
  const look = lookById(id);
  return look && { width: 72, height: 72, svg: place(head(look, 36), { x: 36, y: 36 }) };
}

/** Somebody who has just been robbed. */
export function cryingById(id: string): Drawing | null {
  const look = lookById(id);
  if (!look) return null;
  const crying: Look = { ...look, eyes: 'shut', brows: 'worried', mouth: 'roar', marks: [...look.marks, 'tears'] };
  return { width: 72, height: 72, svg: place(head(crying, 36), { x: 36, y: 36 }) };
}

/** A partner or leader down to the waist, for the inside of a card. */
export function halfLengthById(id: string): Drawing | null {
  const look = lookById(id);
  if (!look) return null;
  const [width, height] = [134, 158];
  const [x, y] = jointsOf(look).neck;
  const svg = place(figure(look), { x: width / 2 - x * 0.79, y: 90 - y * 0.79, scale: 0.79 });
  return { width, height, svg: clipped(roundRect(0, 0, width, height, 7), svg) };
}

/** Two heads in a gold ring. */
export function menuPartner(): Drawing {
  const heads =
    place(bust(lookById('102904')!), { x: -9, y: 80, scale: 0.54 }) +
    place(bust(lookById('102802')!), { x: 12, y: 87, scale: 0.54 });
  const svg =
    circle(0, 0, 31, contour) +
    circle(0, 0, 28, goldLine) +
    circle(0, 0, 24, downward('#2F6E70', '#9CD8C8')) +
    clipped(circlePath(0, 0, 24), heads);
  return { width: 64, height: 64, svg: place(svg, { x: 32, y: 32 }) };
}

/** Stands where a partner can be put. */
export function emptyPartner(): Drawing {
  const plus =
    circle(0, 0, 11, downward('#8FDCCB', '#2B8278'), outline('#0C3235', 2)) + stroke('M-5 0H5M0 -5V5', '#F4FFFA', 3);
  const somebody = place(silhouette(head(heroes.male, 34), [0.33, 0.47, 0.52]), { x: 36, y: 38, opacity: 0.75 });
  return { width: 72, height: 72, svg: somebody + place(plus, { x: 56, y: 56 }) };
}
