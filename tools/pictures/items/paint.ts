import { darken, lighten } from '#tools/pictures/drawing/colours';
import {
  type Attributes,
  circle,
  downward,
  outline,
  path,
  place,
  radialFrom,
  slanting,
  stroke,
} from '#tools/pictures/drawing/svg';

// Items are painted in a box of 100 × 100, lit from the top left.

/** Form comes from the kind of an item, its colours from the material. */
interface Material {
  metal: string;
  cloth: string;
  gem: string;
}

export type Painter = (material: Material) => string;

/** By quality, from 1 to 10. */
export const materials: Material[] = [
  ['#A9B0B4', '#7A6A5C', '#DDE6EA'],
  ['#9CB59A', '#5E7A52', '#8BF0AD'],
  ['#7FC0C4', '#2F6E78', '#51E0E0'],
  ['#8FA9D8', '#3A5590', '#80AAFF'],
  ['#B89AD6', '#6A4496', '#DD99FF'],
  ['#E59AAE', '#96304E', '#FF80AA'],
  ['#E8826E', '#8C2620', '#FF7575'],
  ['#F0A95A', '#8A4318', '#FFB870'],
  ['#F2CF62', '#7A4F14', '#FFE88A'],
  ['#F5A6E6', '#7A3A9A', '#FF94ED'],
].map(([metal, cloth, gem]) => ({ metal, cloth, gem }));

export const contour = '#33221F';

export const lined = (width = 3): Attributes => ({ ...outline(contour, width), 'stroke-linecap': 'round' });

export const shaded = (colour: string): string => slanting(lighten(colour, 0.5), [colour, 0.45], darken(colour, 0.32));

export const shadedDown = (colour: string): string =>
  downward(lighten(colour, 0.5), [colour, 0.45], darken(colour, 0.32));

export const fittings = slanting('#FFF0B8', ['#EDBB52', 0.45], '#A9691F');

export const gemstone = (x: number, y: number, r: number, colour: string): string =>
  circle(
    x,
    y,
    r,
    radialFrom([0.35, 0.3, 0.8], '#ffffff', [lighten(colour, 0.3), 0.35], darken(colour, 0.25)),
    lined(2.2),
  ) + circle(x - r * 0.3, y - r * 0.35, r * 0.24, '#ffffff');

export const sheen = (data: string): string => path(data, '#ffffff', { opacity: 0.55 });

/** A cord or chain with a dark contour. */
export const cord = (data: string, colour: string, width: number): string =>
  stroke(data, contour, width + 4.6) + stroke(data, colour, width);

/** Turns a drawing about the middle of the box. */
export const turned = (turn: number, drawing: string): string =>
  place(place(drawing, { x: -50, y: -50 }), { x: 50, y: 50, turn });
