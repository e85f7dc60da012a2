import { character } from '#tools/figures/characters/character';
import type { Rig } from '#tools/figures/rig/Rig';
import { lookById, travellers } from '#tools/pictures/figures/looks';
import { idsOf } from '#tools/pictures/gameObjects';

export const characters: Record<string, () => Rig> = Object.fromEntries(
  [...idsOf('partner'), ...travellers].map((id) => [id, () => character(lookById(id)!)]),
);
