import { readdir, readFile } from 'node:fs/promises';
import { firstTables } from '#consts/textTables';
import type { ResourceConfig } from '#engine/ResourceStore';

/** The groups of files that start-up loads. Its others name sounds, which are fetched when they are played. */
const GROUPS = ['preload', 'ui', 'signIn'];
const TABLES = 'resource/assets/lang/sc';

/** Lets the browser fetch at once what start-up will ask for, one thing after another, when the scripts run. */
export async function preloadLinks(folder: string, scripts: string[]): Promise<string> {
  const configs = (await filesIn(folder, 'resource')).filter((path) => path.endsWith('.res.json'));
  const tables = firstTables.map((name) => `${TABLES}/${name}_sc.json`);
  return [
    ...scripts.map((path) => `<link rel="modulepreload" href="${path}">`),
    ...[...configs, ...(await groupFiles(folder, configs)), ...tables].map(link),
  ].join('\n');
}

/** The scripts go first: all else waits for them. */
const link = (path: string) =>
  `<link rel="preload" href="${path}" as="${path.endsWith('.ttf') ? 'font' : 'fetch'}" crossorigin fetchpriority="low">`;

async function filesIn(folder: string, path: string): Promise<string[]> {
  return (await readdir(`${folder}/${path}`)).map((name) => `${path}/${name}`);
}

async function groupFiles(folder: string, configs: string[]): Promise<string[]> {
  const read = async (path: string): Promise<ResourceConfig> => JSON.parse(await readFile(`${folder}/${path}`, 'utf8'));
  return (await Promise.all(configs.map(read))).flatMap(({ groups, resources }) =>
    GROUPS.flatMap((name) => groups[name] ?? []).map((key) => `resource/${resources[key].url}`),
  );
}
