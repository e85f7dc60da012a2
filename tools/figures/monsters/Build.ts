import type { Bone, Chain, Motion, Piece } from '#tools/figures/rig/Rig';

/** How the parts of a monster family hang together and what they do. The bone `all` stands between the feet. */
export interface Build {
  bones: Bone[];
  chains?: Chain[];
  /** Light that shows for a moment, each behind a part. */
  flares?: { piece: Piece; behind: string }[];
  motions: Record<'Idle' | 'Walk' | 'Run' | 'Attack' | 'Skill1' | 'Dead', Motion> & Record<string, Motion>;
}
