import { createHash, randomUUID } from 'node:crypto';
import { existsSync } from 'node:fs';
import { copyFile, mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { folders } from '#tools/pictures/folders';

export const hash = (...parts: (string | Buffer)[]): string => {
  const sum = createHash('sha1');
  for (const part of parts) sum.update(part).update('\0');
  return sum.digest('hex').slice(0, 16);
};

const underWay = new Map<string, Promise<Buffer>>();

/** The file of that name from the cache, made first when it isn't there. The name has to change with the content. */
export function cached(name: string, make: () => Promise<Buffer>): Promise<Buffer> {
  const known = underWay.get(name) ?? readOrMake(name, make).finally(() => underWay.delete(name));
  underWay.set(name, known);
  return known;
}

async function readOrMake(name: string, make: () => Promise<Buffer>): Promise<Buffer> {
  const file = `${folders.cache}/${name}`;
  if (existsSync(file)) return readFile(file);
  const content = await make();
  await mkdir(folders.cache, { recursive: true });
  // A run that is broken off must not leave half a file.
  const half = `${file}.${randomUUID()}`;
  await writeFile(half, content);
  await rename(half, file);
  return content;
}

/** The same for what can be written as JSON. */
export async function cachedJson<Content>(name: string, make: () => Content | Promise<Content>): Promise<Content> {
  const content = await cached(`${name}.json`, async () => Buffer.from(JSON.stringify(await make())));
  return JSON.parse(content.toString());
}

export const copyFromCache = (name: string, target: string): Promise<void> =>
  copyFile(`${folders.cache}/${name}`, target);
