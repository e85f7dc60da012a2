import { mkdir } from 'node:fs/promises';
import sharp from 'sharp';
import { cached, copyFromCache } from '#tools/pictures/cache';
import { type PackedSheet, packSheet, type Spot } from '#tools/pictures/packSheet';
import { findSources, type Source } from '#tools/pictures/sources';
import type { PictureFrame, PictureIndex } from '#ui/screenFormat';

export type { PictureFrame, PictureIndex };

/** Draws the pictures and writes them to the folder as WebP files. Names that no picture has are left out. */
export async function packPictures(names: Iterable<string>, folder: string): Promise<PictureIndex> {
  await mkdir(folder, { recursive: true });
  const alone: Source[] = [];
  const sheets: Record<string, Source[]> = {};
  for (const source of await findSources(names)) (source.sheet ? (sheets[source.sheet] ??= []) : alone).push(source);
  const [files, packed] = await Promise.all([
    Promise.all(alone.map((source) => writeFile(source, folder))),
    Promise.all(Object.entries(sheets).map(([sheet, members]) => writeSheet(sheet, members, folder))),
  ]);
  return {
    sheets: Object.assign({}, ...packed.map((one) => one.sheets)),
    frames: Object.assign({}, ...packed.map((one) => one.frames)),
    files: Object.fromEntries(files),
  };
}

async function writeFile({ name, width, height, key, pixels }: Source, folder: string) {
  const image = `${key}.webp`;
  await cached(image, async () =>
    sharp(await pixels())
      .webp({ quality: 86 })
      .toBuffer(),
  );
  const file = `${name}.${image}`;
  await copyFromCache(image, `${folder}/${file}`);
  return [name, { file, width, height }] as const;
}

async function writeSheet(sheet: string, members: Source[], folder: string) {
  const { pages, spots }: PackedSheet = await packSheet(members);
  const { scale } = members[0];
  const sheets = pages.map(
    (page, number) => [`${sheet}${number}`, { file: `${sheet}${number}.${page}`, scale }] as const,
  );
  await Promise.all(pages.map((page, number) => copyFromCache(page, `${folder}/${sheets[number][1].file}`)));
  const frames = members.map((member) => [member.name, frameOf(member, spots[member.key])] as const);
  return { sheets: Object.fromEntries(sheets), frames: Object.fromEntries(frames) };
}

function frameOf({ sheet, width, height, scale, slice }: Source, spot: Spot): PictureFrame {
  const isTrimmed = spot.width < width * scale || spot.height < height * scale;
  return {
    sheet: `${sheet}${spot.page}`,
    box: [spot.x, spot.y, spot.width, spot.height],
    size: [width, height],
    ...(isTrimmed && { offset: [spot.left / scale, spot.top / scale] }),
    ...(slice && { slice }),
  };
}
