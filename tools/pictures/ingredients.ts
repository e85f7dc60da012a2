import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { hash } from '#tools/pictures/cache';

// All that drawings are made from: the tools, their packages, and what they read.

const folders = ['tools', 'resource/assets/pictures'];
const files = ['package-lock.json', 'resource/assets/lang/sc/gameObj_sc.json', 'resource/ui/home.xml'];

/** A text that stays the same as long as every picture does. */
export function ingredients(): string {
  const found = folders
    .filter((folder) => existsSync(folder))
    .flatMap((folder) => readdirSync(folder, { recursive: true }).map((name) => `${folder}/${name}`))
    .concat(files)
    .filter((file) => statSync(file, { throwIfNoEntry: false })?.isFile())
    .sort();
  return hash(...found, ...found.map((file) => readFileSync(file)));
}
