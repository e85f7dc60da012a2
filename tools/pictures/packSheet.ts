import { MaxRectsPacker } from 'maxrects-packer/dist/maxrects-packer.mjs';
import sharp, { type OverlayOptions } from 'sharp';
import { cached, cachedJson, hash } from '#tools/pictures/cache';
import type { Source } from '#tools/pictures/sources';

/** Where a picture stands in its sheet, in pixels. */
export interface Spot {
  page: number;
  x: number;
  y: number;
  width: number;
  height: number;
  /** What was cut off its transparent edges. */
  left: number;
  top: number;
}

export interface PackedSheet {
  /** File names in the cache. */
  pages: string[];
  /** By the key of the picture: pictures that look the same share a spot. */
  spots: Record<string, Spot>;
}

interface Trimmed {
  key: string;
  pixels: Buffer;
  width: number;
  height: number;
  left: number;
  top: number;
}

const settings = {
  page: 2048,
  /** Free pixels between two pictures. Half of them repeat the edge, so that smooth scaling finds its own colour there. */
  gap: 2,
  webp: { quality: 92, alphaQuality: 100, smartSubsample: true },
};

/** Packs the pictures of one sheet into as many pages as they need. */
export async function packSheet(members: Source[]): Promise<PackedSheet> {
  const unique = [...new Map(members.map((member) => [member.key, member])).values()];
  const id = hash(JSON.stringify(settings), ...unique.map(({ key, slice }) => `${key} ${slice}`));
  return cachedJson(id, async () => {
    const bins = arrange(await Promise.all(unique.map(trim)));
    const pages = await Promise.all(bins.map((bin, page) => drawPage(`${id}-${page}.webp`, bin)));
    return { pages, spots: Object.assign({}, ...bins.map(spotsOf)) };
  });
}

/** Cuts the transparent edges off, unless the insets of a nine-slice count from them. */
async function trim({ key, pixels, slice }: Source): Promise<Trimmed> {
  const image = sharp(await pixels());
  if (!slice) image.trim({ background: '#00000000', threshold: 0 });
  const { data, info } = await image.png({ compressionLevel: 1 }).toBuffer({ resolveWithObject: true });
  const { width, height, trimOffsetLeft = 0, trimOffsetTop = 0 } = info;
  return { key, pixels: data, width, height, left: -trimOffsetLeft, top: -trimOffsetTop };
}

/** A picture with its place in a page. */
interface Placed extends Trimmed {
  x: number;
  y: number;
}

function arrange(pictures: Trimmed[]): Placed[][] {
  const { page, gap } = settings;
  const packer = new MaxRectsPacker<Placed>(page, page, gap, {
    smart: true,
    pot: false,
    square: false,
    border: gap / 2,
  });
  packer.addArray(pictures.map((picture) => ({ ...picture, x: 0, y: 0 })));
  return packer.bins.map((bin) => bin.rects);
}

const spotsOf = (places: Placed[], page: number): Record<string, Spot> =>
  Object.fromEntries(
    places.map(({ key, x, y, width, height, left, top }) => [key, { page, x, y, width, height, left, top }]),
  );

async function drawPage(file: string, places: Placed[]): Promise<string> {
  const bleed = settings.gap / 2;
  const layers = await Promise.all(
    places.map(async ({ x, y, pixels }): Promise<OverlayOptions> => {
      const edges = { left: bleed, top: bleed, right: bleed, bottom: bleed };
      const input = await sharp(pixels)
        .extend({ ...edges, extendWith: 'copy' })
        .png({ compressionLevel: 1 })
        .toBuffer();
      return { input, left: x - bleed, top: y - bleed };
    }),
  );
  const width = Math.max(...places.map((place) => place.x + place.width)) + bleed;
  const height = Math.max(...places.map((place) => place.y + place.height)) + bleed;
  const page = sharp({ create: { width, height, channels: 4, background: '#00000000' } }).composite(layers);
  await cached(file, () => page.webp(settings.webp).toBuffer());
  return file;
}
