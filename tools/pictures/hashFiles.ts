import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { hash } from '#tools/pictures/cache';

/** All that pictures are made from: the tools, their packages, and what they read. */
export const PICTURE_SOURCES = [
  ...['tools', 'package-lock.json', 'resource/assets/pictures'],
  ...['resource/assets/lang/sc/gameObj_sc.json', 'resource/ui/home.xml'],
];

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
