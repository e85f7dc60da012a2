/*
 * Clears the output folder, then builds resources and scripts into it one after the other.
 */
import { mkdir, readdir, rm } from 'node:fs/promises';
import { buildResources } from '#tools/build/resources';
import { buildScripts } from '#tools/build/scripts';

/** Builds the installable web root. */
export async function build(folder = 'dist'): Promise<string> {
  const started = Date.now();
  await mkdir(folder, { recursive: true });
  // What is in `resource` stays in place for `buildResources`; everything else goes.
  for (const name of await readdir(folder)) if (name !== 'resource') await rm(`${folder}/${name}`, { recursive: true });
  await buildResources(`${folder}/resource`);
  await buildScripts(folder);
  console.log(`Built ${folder}/ in ${((Date.now() - started) / 1000).toFixed(1)} s`);
  return folder;
}

// Importing the module builds nothing; only running it as the program does.
if (process.argv[1]?.endsWith('build.ts')) await build();
