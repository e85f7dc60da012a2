import { existsSync, readdirSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { parse } from 'node:path';
import sharp from 'sharp';
import { cached, hash } from '#tools/pictures/cache';
import { drawPicture } from '#tools/pictures/catalogue';
import type { Picture } from '#tools/pictures/Picture';
import { rasterise, svgFile } from '#tools/pictures/rasterise';

/** A picture whose pixels are there or can be made. */
export interface Source extends Omit<Picture, 'svg'> {
  scale: number;
  /** Changes with every change of the look. */
  key: string;
  /** The pixels, as a PNG file. */
  pixels: () => Promise<Buffer>;
}

const defaultScale = 2;
const handmadeFolder = 'resource/assets/pictures';

/** The pictures of these names. A file in the resources goes before a drawing; names that have neither are left out. */
export async function findSources(names: Iterable<string>): Promise<Source[]> {
  const handmade = handmadeFiles();
  const sources = [...new Set(names)].sort().map((name) => {
    const drawn = drawPicture(name);
    const file = handmade.get(name);
    return file ? handmadeSource(name, file, drawn) : drawn && drawnSource(drawn);
  });
  return (await Promise.all(sources)).filter((source) => source !== null);
}

function handmadeFiles(): Map<string, string> {
  const files = existsSync(handmadeFolder) ? readdirSync(handmadeFolder) : [];
  const pictures = files.filter((file) => /\.(png|webp|svg)$/.test(file));
  return new Map(pictures.map((file) => [parse(file).name, `${handmadeFolder}/${file}`]));
}

function drawnSource({ svg, scale = defaultScale, ...picture }: Picture): Source {
  const file = svgFile(picture, svg);
  const key = hash(file, `${scale}`);
  const draw = async (): Promise<Buffer> => (await rasterise(file, scale)).png().toBuffer();
  return { ...picture, scale, key, pixels: () => cached(`${key}.png`, draw) };
}

/** PNG and WebP files hold the pixels that the game shows, SVG files are measured in units. */
async function handmadeSource(name: string, file: string, drawn: Picture | null): Promise<Source> {
  const content = await readFile(file);
  const image = file.endsWith('.svg') ? await rasterise(content, defaultScale) : sharp(content);
  const { data, info } = await image.png().toBuffer({ resolveWithObject: true });
  return {
    name,
    width: info.width / defaultScale,
    height: info.height / defaultScale,
    slice: drawn?.slice,
    sheet: drawn?.sheet,
    scale: defaultScale,
    key: hash(content),
    pixels: async () => data,
  };
}
