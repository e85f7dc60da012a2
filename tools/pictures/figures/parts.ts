import { Resvg } from '@resvg/resvg-js';
import { withDefinitions } from '#tools/pictures/drawing/svg';

export type Point = [x: number, y: number];

/** A part of a body that moves on its own, drawn where it stands in the whole. */
export interface Part {
  name: string;
  /** What it turns about. */
  joint: Point;
  svg: string;
}

export interface BoxedPart extends Part {
  /** Encloses the part. */
  box: [x: number, y: number, width: number, height: number];
}

export const joined = (parts: Part[]): string => parts.map((part) => part.svg).join('');

/** Completes a part, so that it can be drawn as a picture of its own. */
export function boxed(part: Part): BoxedPart {
  const svg = withDefinitions(part.svg);
  const file = `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600" viewBox="-300 -400 600 600">${svg}</svg>`;
  const { x, y, width, height } = new Resvg(file, { font: { loadSystemFonts: false } }).getBBox()!;
  const [left, top] = [Math.floor(x) - 1, Math.floor(y) - 1];
  return { ...part, svg, box: [left, top, Math.ceil(x + width) + 1 - left, Math.ceil(y + height) + 1 - top] };
}
