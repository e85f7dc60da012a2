import { act } from '#tools/figures/characters/acting';
import { magic } from '#tools/figures/characters/fights/magic';
import { melee } from '#tools/figures/characters/fights/melee';
import { ranged } from '#tools/figures/characters/fights/ranged';
import type { Strike, Strikes } from '#tools/figures/characters/fights/Strikes';
import { sounds } from '#tools/figures/characters/fights/sounds';
import type { Stance } from '#tools/figures/characters/stance';
import type { Motion } from '#tools/figures/rig/Rig';
import type { Fight } from '#tools/pictures/figures/weapons/Weapon';

const fights: Record<Fight, Strikes> = { ...melee, ...ranged, ...sounds, ...magic };

/** Whoever strikes shows his teeth until the blow has landed. Who plays shuts his eyes. */
const wrath = (hit: number): NonNullable<Motion['shows']> => ({ defiant: [[hit * 0.3, hit + 0.2]] });

/** How somebody attacks. The hit lands with the event. */
export function fightsOf(stance: Stance): Record<'Attack' | 'Skill1', Motion> {
  const motion = (event: string, { hit, shows, ...sheet }: Strike): Motion => ({
    ...act(stance, sheet),
    shows: shows && 'shutEyes' in shows ? shows : { ...wrath(hit), ...shows },
    events: { [event]: hit },
  });
  const { attack, skill } = fights[stance.weapon.fight];
  return { Attack: motion('OnAttack', attack), Skill1: motion('OnSkill1', skill) };
}
