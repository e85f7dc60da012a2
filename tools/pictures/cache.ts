import { createHash, randomUUID } from 'node:crypto';
import { existsSync } from 'node:fs';
import { copyFile, mkdir, readFile, rename, writeFile } from 'node:fs/promises';

const folder = '.cache/pictures';

export const hash = (...parts: (string | Buffer)[]): string => {
  const sum = createHash('sha1');
  for (const part of parts) sum.update(part).update('\0');
  return sum.digest('hex').slice(0, 16);
};

/** The file of that name from the cache, made first when it isn't there. The name has to change with the content. */
export async function cached(name: string, make: () => Promise<Buffer>): Promise<Buffer> {
  const file = `${folder}/${name}`;
  if (existsSync(file)) return readFile(file);
  const content = await make();
  await mkdir(folder, { recursive: true });
  // A run that is broken off must not leave half a file.
  const half = `${file}.${randomUUID()}`;
  await writeFile(half, content);
  await rename(half, file);
  return content;
}

export const copyFromCache = (name: string, target: string): Promise<void> => copyFile(`${folder}/${name}`, target);
