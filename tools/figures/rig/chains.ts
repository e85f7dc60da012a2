import type { Bone, Chain, Piece } from '#tools/figures/rig/Rig';

/** The bones of a chain, one after another. */
export const linksOf = ({ name, parent, from, to, links }: Chain): Bone[] =>
  Array.from({ length: links }, (_, i) => ({
    name: `${name}${i + 1}`,
    parent: i ? `${name}${i}` : parent,
    joint: [from[0] + ((to[0] - from[0]) * i) / links, from[1] + ((to[1] - from[1]) * i) / links],
  }));

/** The bone on which a piece hangs: of a chain it is the first. */
export const boneOf = ({ holder }: Piece, chains: Chain[]): string =>
  chains.some(({ name }) => name === holder) ? `${holder}1` : holder;
