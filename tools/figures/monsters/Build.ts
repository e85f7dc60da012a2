import type { Bone, Chain, Motion } from '#tools/figures/rig/Rig';

/** How the parts of a monster family hang together and what they do. The bone `all` stands between the feet. */
export interface Build {
  bones: Bone[];
  chains?: Chain[];
  motions: Record<'Idle' | 'Walk' | 'Run' | 'Attack' | 'Skill1' | 'Dead', Motion> & Record<string, Motion>;
}
