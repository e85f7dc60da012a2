import { readdir } from 'node:fs/promises';
import type { Link } from '#standin/server/Link';
import type { Player } from '#standin/server/Player';
import type { StandInServer } from '#standin/server/StandInServer';

/** The fields of an answer; `code` is 200 unless it says otherwise. A failure carries `error: true` and its `code`. */
type Answer = object | undefined | Promise<object | undefined>;

// biome-ignore-start lint/suspicious/noExplicitAny: each handler names the fields that it reads
/** Routes for players who have signed in. */
export type Routes = Record<string, (player: Player, body: any, server: StandInServer) => Answer>;

/** Routes that serve a client before it has signed in. */
export type EntryRoutes = Record<string, (link: Link, body: any, server: StandInServer) => Answer>;
// biome-ignore-end lint/suspicious/noExplicitAny: each handler names the fields that it reads

/** Joins the `routes` and `entryRoutes` of every file in the folder `routes`. */
export async function loadRoutes(): Promise<{ routes: Routes; entryRoutes: EntryRoutes }> {
  const folder = new URL('./routes/', import.meta.url);
  const files = (await readdir(folder)).filter((name) => !name.includes('.test.'));
  const features = await Promise.all(files.map((name) => import(/* @vite-ignore */ new URL(name, folder).href)));
  return {
    routes: Object.assign({}, ...features.map((feature) => feature.routes)),
    entryRoutes: Object.assign({}, ...features.map((feature) => feature.entryRoutes)),
  };
}
