import { mkdir, writeFile } from 'node:fs/promises';
import { characters } from '#tools/figures/characters/characters';
import { monsters } from '#tools/figures/monsters/monsters';
import { props } from '#tools/figures/props/props';
import type { Rig } from '#tools/figures/rig/Rig';
import { skeletonFiles } from '#tools/figures/rig/skeletonFiles';
import { copyFromCache } from '#tools/pictures/cache';

const figures: Record<string, Record<string, () => Rig>> = { char: characters, monster: monsters, other: props };

/** Writes the figures, frame clips and battlefields to the folder, all or those of the given paths. */
export async function buildFigures(folder: string, only?: string[]): Promise<void> {
  const jobs: Promise<void>[] = [];
  for (const [type, rigs] of Object.entries(figures)) {
    for (const [id, rig] of Object.entries(rigs)) {
      const path = `spine/${type}/${id}`;
      if (!only || only.includes(path)) jobs.push(writeFigure(`${folder}/${path}`, id, rig()));
    }
  }
  await Promise.all(jobs);
}

async function writeFigure(folder: string, id: string, rig: Rig): Promise<void> {
  const { json, atlas, page } = await skeletonFiles(id, rig);
  await mkdir(folder, { recursive: true });
  await Promise.all([
    writeFile(`${folder}/${id}.json`, json),
    writeFile(`${folder}/${id}.atlas`, atlas),
    copyFromCache(page, `${folder}/${id}.png`),
  ]);
}
