import type { Act } from '#tools/figures/characters/acting';
import type { Motion } from '#tools/figures/rig/Rig';

/** Winds up, strikes and recovers. */
export interface Strike extends Act {
  /** When it lands. */
  hit: number;
  shows?: Motion['shows'];
}

export interface Strikes {
  attack: Strike;
  skill: Strike;
}

/** Light rises while strength gathers, and goes with the strike. */
export const gathering = (until: number): NonNullable<Motion['shows']> => ({ aura: [[0.02, until]] });
