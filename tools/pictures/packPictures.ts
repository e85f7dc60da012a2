import { mkdir } from 'node:fs/promises';
import sharp from 'sharp';
import { cached, cachedJson, copyFromCache, hash } from '#tools/pictures/cache';
import { hashFiles, PICTURE_SOURCES } from '#tools/pictures/hashFiles';
import { packSheet, type Spot } from '#tools/pictures/packSheet';
import { defaultScale, findSources, type Source } from '#tools/pictures/sources';
import type { PictureFrame, PictureIndex } from '#ui/screenFormat';

/** Names of pictures by sheet. */
type Together = { readonly [sheet: string]: ReadonlySet<string> };

/**
 * Draws the pictures and writes them to the folder as WebP files. Names of the same picture have the same frame; names
 * that no picture has are left out. `together` has the names of pictures that leave their sheets for another one.
 */
export async function packPictures(
  names: Iterable<string>,
  folder: string,
  together: Together = {},
): Promise<PictureIndex> {
  const wanted = [...new Set(names)].sort();
  const others = Object.entries(together).flatMap(([sheet, members]) => ['', sheet, ...members]);
  const key = hash(hashFiles(...PICTURE_SOURCES), ...wanted, ...others);
  const index = await cachedJson(key, () => pack(wanted, together));
  await mkdir(folder, { recursive: true });
  const files = [...Object.values(index.sheets), ...Object.values(index.files)];
  await Promise.all(files.map(({ file }) => copyFromCache(file.slice(file.indexOf('.') + 1), `${folder}/${file}`)));
  return index;
}

/** Each file of the index is named after its picture or sheet and, behind the first dot, after its place in the cache. */
async function pack(names: string[], together: Together): Promise<PictureIndex> {
  const alone: Source[] = [];
  const sheets: Record<string, Source[]> = {};
  for (const source of await findSources(names)) {
    const other = Object.keys(together).find((sheet) => together[sheet].has(source.name));
    if (source.sheet && other && source.scale === defaultScale) source.sheet = other;
    // The pictures of a sheet have the same scale.
    else if (source.sheet && source.scale !== defaultScale) source.sheet += `_${100 * source.scale}_`;
    (source.sheet ? (sheets[source.sheet] ??= []) : alone).push(source);
  }
  const [files, packed] = await Promise.all([
    Promise.all(alone.map(makeFile)),
    Promise.all(Object.entries(sheets).map(([sheet, members]) => makeSheet(sheet, members))),
  ]);
  return {
    sheets: Object.assign({}, ...packed.map((one) => one.sheets)),
    frames: Object.assign({}, ...packed.map((one) => one.frames)),
    files: Object.fromEntries(files),
  };
}

async function makeFile({ name, width, height, key, pixels }: Source) {
  const image = `${key}.webp`;
  await cached(image, async () =>
    sharp(await pixels())
      .webp({ quality: 86 })
      .toBuffer(),
  );
  return [name, { file: `${name}.${image}`, width, height }] as const;
}

async function makeSheet(sheet: string, members: Source[]) {
  const { pages, spots } = await packSheet(members);
  const { scale } = members[0];
  const sheets = pages.map(
    (page, number) => [`${sheet}${number}`, { file: `${sheet}${number}.${page}`, scale }] as const,
  );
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
