import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { hash } from '#tools/pictures/cache';

/** A text that changes with any of these files, and with all that the folders among them hold except for tests. */
export function hashFiles(...paths: string[]): string {
  const files = paths.flatMap(filesBelow);
  return hash(...files, ...files.map((file) => readFileSync(file)));
}

function filesBelow(path: string): string[] {
  if (!existsSync(path) || path.includes('.test.')) return [];
  if (statSync(path).isFile()) return [path];
  return readdirSync(path)
    .sort()
    .flatMap((name) => filesBelow(`${path}/${name}`));
}
