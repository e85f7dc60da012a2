import { readFile } from 'node:fs/promises';
import sharp from 'sharp';
import { cached, hash } from '#tools/pictures/cache';
import { drawPicture } from '#tools/pictures/catalogue';
import type { Picture } from '#tools/pictures/Picture';
import { rasterise, svgFile } from '#tools/pictures/rasterise';

/** A picture whose pixels are there or can be made. */
export interface Source extends Omit<Picture, 'svg' | 'file'> {
  scale: number;
  /** Changes with every change of the look. */
  key: string;
  /** The pixels, as a PNG file. */
  pixels: () => Promise<Buffer>;
}

/** In pixels a unit. */
export const defaultScale = 2;

/** The pictures of these names. Names that have none are left out. */
export async function findSources(names: Iterable<string>): Promise<Source[]> {
  const pictures = [...new Set(names)].sort().map(drawPicture);
  return Promise.all(
    pictures
      .filter((picture) => picture !== null)
      .map((one) => (one.file ? handmadeSource(one, one.file) : drawnSource(one))),
  );
}

function drawnSource({ svg, scale = defaultScale, ...picture }: Picture): Source {
  const file = svgFile(picture, svg);
  const key = hash(file, `${scale}`);
  const draw = async (): Promise<Buffer> => (await rasterise(file, scale)).png().toBuffer();
  return { ...picture, scale, key, pixels: () => cached(`${key}.png`, draw) };
}

/** PNG and WebP files hold the pixels that the game shows, SVG files are measured in units. */
async function handmadeSource({ name, slice, sheet }: Picture, file: string): Promise<Source> {
  const content = await readFile(file);
  const image = file.endsWith('.svg') ? await rasterise(content, defaultScale) : sharp(content);
  const { data, info } = await image.png().toBuffer({ resolveWithObject: true });
  return {
    name,
    width: info.width / defaultScale,
    height: info.height / defaultScale,
    slice,
    sheet,
    scale: defaultScale,
    key: hash(content),
    pixels: async () => data,
  };
}
