/*
 * Builds the rig of a shield that springs up, takes a blow and fades, all in one second. The burst
 * is hidden at rest and shows from 0.26 to 0.5 seconds: it swells while the shield shrinks and
 * tilts back, then fades.
 */
import { burst, edge, goldFill } from '#tools/figures/props/paint';
import { beats } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { circle, downward, halo, path, stroke } from '#tools/pictures/drawing/svg';

/**
 * Later parts cover earlier ones, so the halo must come first and the shine last.
 */
const drawing =
  halo(0, 0, 92, '#8FD8C8', 0.7) +
  path('M0 -70Q30 -54 58 -54C60 0 44 44 0 72C-44 44 -60 0 -58 -54Q-30 -54 0 -70Z', goldFill, edge) +
  path(
    'M0 -56Q24 -44 46 -43C47 0 34 34 0 57C-34 34 -47 0 -46 -43Q-24 -44 0 -56Z',
    downward('#8FD8C8', '#3FA394', '#1F6B66'),
    edge,
  ) +
  path('M0 -56V57C-34 34 -47 0 -46 -43Q-24 -44 0 -56Z', '#FFFFFF', { opacity: 0.18 }) +
  circle(0, -4, 17, goldFill, edge) +
  circle(0, -4, 8, '#D2513C', edge) +
  stroke('M-36 -34C-36 -14 -32 4 -22 20', '#FFFFFF', 4, 0.6);

/**
 * The burst's fade reaches 1 at 0.5, just when its piece is taken away, so it does not vanish
 * abruptly.
 */
export const shield = (): Rig => ({
  scale: 1,
  width: 130,
  height: 150,
  bones: [
    { name: 'shield', joint: [0, 0] },
    { name: 'burst', joint: [0, 0] },
  ],
  pieces: [piece('shield', 'shield', drawing), piece('burst', 'burst', burst('#8FD8C8'), true)],
  motions: {
    Hit: {
      ...beats([0, 0.16, 0.24, 0.34, 0.42, 0.5, 0.8, 1], ['out', 'soft', 'out', 'soft', 'soft', 'soft', 'soft'], {
        shield: {
          grow: [-0.9, 0.2, 0, -0.1, 0.05, 0, 0, 0.2],
          turn: [-20, 5, 0, -9, 6, 0, 0, 0],
          fade: [1, 0, 0, 0, 0, 0, 0, 1],
        },
        burst: { grow: [-0.7, -0.7, -0.7, 0, 0.3, 0.4, 0.4, 0.4], fade: [0, 0, 0, 0, 0.5, 1, 1, 1] },
      }),
      shows: { burst: [[0.26, 0.5]] },
    },
  },
});
