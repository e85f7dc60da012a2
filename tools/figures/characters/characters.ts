/*
 * Maps the id of each partner and traveller to a function that builds the rig only when called;
 * ids in HEROES get the plain character first, then `hero` adds to it.
 */
import { character } from '#tools/figures/characters/character';
import { hero } from '#tools/figures/characters/hero';
import type { Rig } from '#tools/figures/rig/Rig';
import { lookById, travellers } from '#tools/pictures/figures/looks';
import { idsOf } from '#tools/pictures/gameObjects';

/** The player's own figure, a woman and a man. */
const HEROES = ['9000001', '9000002'];

export const characters: Record<string, () => Rig> = Object.fromEntries(
  [...idsOf('partner'), ...travellers].map((id) => [
    id,
    () => {
      const look = lookById(id)!;
      return HEROES.includes(id) ? hero(look, character(look)) : character(look);
    },
  ]),
);
