/*
 * Fills the resource store from disk, first with the JSON entries of the resource config, then
 * with the language folder. Paths are relative to the working directory.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { type ResourceConfig, resources } from '#engine/ResourceStore';

const ROOT = 'resource';
const LANGUAGE = 'assets/lang/sc';

/** Puts the game's own texts and tables in place. */
export function useGameTables(): void {
  const config = readJson('default.res.json') as ResourceConfig;
  for (const [key, { type, url }] of Object.entries(config.resources)) {
    if (type === 'json') resources.put(key, readJson(url));
  }
  for (const file of readdirSync(`${ROOT}/${LANGUAGE}`)) {
    // The key loses its suffix: gameMsg_sc.json is stored as gameMsg.
    resources.put(file.replace('_sc.json', ''), readJson(`${LANGUAGE}/${file}`));
  }
}

function readJson(file: string): unknown {
  return JSON.parse(readFileSync(`${ROOT}/${file}`, 'utf8'));
}
