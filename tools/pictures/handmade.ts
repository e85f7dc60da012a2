import { existsSync } from 'node:fs';
import { folders } from '#tools/pictures/folders';

const types = ['png', 'webp', 'svg'];

/** The file that somebody made for the picture of that name, if there is one. It goes before a drawing. */
export const handmadeFile = (name: string): string | undefined =>
  types.map((type) => `${folders.handmade}/${name}.${type}`).find((file) => existsSync(file));
