/*
 * Builds the site and its galleries, serves them, then rebuilds whenever a source folder changes.
 * The watchers only note which folder changed; a loop that wakes every 50 ms does the work, so a
 * burst of saves becomes one rebuild and two rebuilds never overlap. Finished pages are told to
 * reload as soon as their own part is built.
 */
import { execFile } from 'node:child_process';
import { watch } from 'node:fs';
import { setInterval } from 'node:timers/promises';
import { promisify } from 'node:util';
import { readyPlayers } from '#standin/server/Player';
import { startServer } from '#standin/server/startServer';
import { build } from '#tools/build';
import { buildPage, buildScripts } from '#tools/build/scripts';

const root = '.cache/site';
const galleries = ['gallery', 'gallery/battle'];
const buildGalleries = () => Promise.all(galleries.map((page) => buildPage(`tools/${page}`, `${root}/${page}`)));

await build(root);
await buildGalleries();
const server = await startServer({ root, port: Number(process.env.PORT ?? 3513), watches: true });
console.log(`The game:           ${server.url}
In a native shell:  ${server.url}?shell=taptap
Every component:    ${server.url}gallery/
Any battle:         ${server.url}gallery/battle/

Sign in with the code ${server.phoneCode} and any phone number, or as
a new player:       ${readyPlayers.newcomer.account}
an advanced one:    ${readyPlayers.veteran.account}`);

const changed = new Set<string>();
for (const folder of ['src', 'resource', 'tools']) {
  watch(folder, { recursive: true }, (_, file) => {
    // Generated files are skipped, so writing one doesn't set off another round. An event without
    // a file name counts as a change.
    if (!file?.endsWith('.gen.ts')) changed.add(folder);
  });
}

for await (const _ of setInterval(50)) {
  if (!changed.size) continue;
  const needsResources = changed.has('resource') || changed.has('tools');
  // Cleared before the build starts, so that a change made during it stays noted for the next
  // round.
  changed.clear();
  try {
    // A process of its own reads tables and drawings anew.
    if (needsResources) await promisify(execFile)('tsx', ['tools/build/resources.ts', `${root}/resource`]);
    await buildScripts(root);
    server.reload('/');
    await buildGalleries();
    for (const page of galleries) server.reload(`/${page}/`);
  } catch (error) {
    // A failed build is only reported; the loop goes on and the next change tries again.
    console.error((error as Error).message);
  }
}
