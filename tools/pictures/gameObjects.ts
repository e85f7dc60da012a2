import { readFileSync } from 'node:fs';
import type { Job } from '#tools/pictures/figures/look';

/** The game's own table of things and people: kind, then id. */
const objects: Record<string, Record<string, object>> = JSON.parse(
  readFileSync('resource/assets/lang/sc/gameObj_sc.json', 'utf8'),
);

export const idsOf = (kind: string): string[] => Object.keys(objects[kind]);

export const namesOf = (kind: string): string[] =>
  Object.values(objects[kind]).map((entry) => (entry as { name: string }).name);

/** A partner, or a figure that a player can take. */
export const partnerById = (id: string): { name: string; type: Job } | undefined =>
  objects.partner[id] as { name: string; type: Job } | undefined;
