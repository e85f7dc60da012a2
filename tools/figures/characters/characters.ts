import { character } from '#tools/figures/characters/character';
import type { Rig } from '#tools/figures/rig/Rig';
import { lookById } from '#tools/pictures/figures/figures';
import { idsOf } from '#tools/pictures/gameObjects';

const [WOMAN, MAN] = ['9000001', '9000002'];
/** Figures that look like the player's own: who leads a new player through the game, and who runs while it loads. */
const doubles: Record<string, string> = { '102805': MAN, '102905': WOMAN, '100161': MAN };

export const characters: Record<string, () => Rig> = Object.fromEntries(
  [...idsOf('partner'), WOMAN, MAN, ...Object.keys(doubles)].map((id) => [
    id,
    () => character(lookById(doubles[id] ?? id)!),
  ]),
);
