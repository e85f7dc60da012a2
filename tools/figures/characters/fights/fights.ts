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

/** He sinks into his knees before the blow, and springs up with it. */
const SPRING = { down: 0.065, up: 0.04, seconds: 0.22 };
function springing({ seconds, pose }: Pick<Motion, 'seconds' | 'pose'>, hit: number): Pick<Motion, 'seconds' | 'pose'> {
  const springAt = (time: number): number => {
    if (time < hit) return -SPRING.down * Math.sin(Math.PI * (time / hit) ** 1.6);
    return SPRING.up * Math.sin(Math.PI * Math.min(1, (time - hit) / SPRING.seconds));
  };
  return {
    seconds,
    pose: (time) => {
      const moves = pose(time);
      return { ...moves, all: { ...moves.all, stretch: (moves.all?.stretch ?? 0) + springAt(time) } };
    },
  };
}

/** How somebody attacks. The hit lands with the event. */
export function fightsOf(stance: Stance): Record<'Attack' | 'Skill1', Motion> {
  const motion = (event: string, { hit, shows, ...sheet }: Strike): Motion => ({
    ...springing(act(stance, sheet), hit),
    shows: shows && 'shutEyes' in shows ? shows : { ...wrath(hit), ...shows },
    events: { [event]: hit },
  });
  const { attack, skill } = fights[stance.weapon.fight];
  return { Attack: motion('OnAttack', attack), Skill1: motion('OnSkill1', skill) };
}
