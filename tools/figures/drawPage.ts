import { MaxRectsPacker } from 'maxrects-packer/dist/maxrects-packer.mjs';
import { fewColours } from '#tools/figures/fewColours';
import { cached, hash } from '#tools/pictures/cache';
import { place } from '#tools/pictures/drawing/svg';
import { rasterise, svgFile } from '#tools/pictures/rasterise';

/** Free pixels between drawings, so that none runs into its neighbour when the page is shown small. */
const GAP = 8;

interface Drawn {
  name: string;
  /** Complete, with its definitions. */
  svg: string;
  box: [x: number, y: number, width: number, height: number];
  /** As a share of the page's. */
  sharpness?: number;
}

export interface Page {
  width: number;
  height: number;
  /** In pixels. */
  spots: Map<string, { x: number; y: number; width: number; height: number }>;
  /** The WebP file's name in the cache. */
  file: string;
}

/**
 * Draws everything side by side on one page of few colours. `sharpness` is in pixels a unit, `largest` in pixels; less
 * `dither` makes smaller files.
 */
export async function drawPage(drawings: Drawn[], sharpness: number, largest: number, dither = 0.5): Promise<Page> {
  const packer = new MaxRectsPacker<Rect>(largest, largest, GAP, { smart: true, pot: false, border: GAP / 2 });
  packer.addArray(drawings.map((drawing) => rectOf(drawing, sharpness * (drawing.sharpness ?? 1))));
  const [{ rects }, ...others] = packer.bins;
  if (others.length) throw new Error(`${drawings[0].name} and what belongs to it are too large for a page`);
  const width = Math.max(...rects.map((rect) => rect.x + rect.width)) + GAP / 2;
  const height = Math.max(...rects.map((rect) => rect.y + rect.height)) + GAP / 2;
  const placed = rects.map(({ drawing: { svg, box }, scale, x, y }) =>
    place(svg, { x: x - box[0] * scale, y: y - box[1] * scale, scale }),
  );
  const svg = svgFile({ width, height }, placed.join(''));
  const file = `${hash(svg)}.webp`;
  await cached(file, async () => fewColours(await rasterise(svg, 1), dither));
  return { width, height, spots: new Map(rects.map((rect) => [rect.drawing.name, rect])), file };
}

interface Rect {
  drawing: Drawn;
  /** Pixels a unit. */
  scale: number;
  x: number;
  y: number;
  width: number;
  height: number;
}

const rectOf = (drawing: Drawn, scale: number): Rect => ({
  drawing,
  scale,
  x: 0,
  y: 0,
  width: Math.ceil(drawing.box[2] * scale),
  height: Math.ceil(drawing.box[3] * scale),
});
