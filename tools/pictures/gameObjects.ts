import { readFileSync } from 'node:fs';
import type { Job } from '#tools/pictures/figures/look';

/** The game's own table of things and people: kind, then id. */
const objects: Record<string, Record<string, { type?: string }>> = JSON.parse(
  readFileSync('resource/assets/lang/sc/gameObj_sc.json', 'utf8'),
);

export const idsOf = (kind: string): string[] => Object.keys(objects[kind]);

export const jobOfPartner = (id: string): Job | undefined => objects.partner[id]?.type as Job | undefined;
