import { burst } from '#tools/figures/props/paint';
import { beats } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { ellipse, halo, outline, path, place } from '#tools/pictures/drawing/svg';

const bolt = 'M34 -420L-30 -232L4 -238L-34 -104L-4 -110L0 0L32 -140L4 -134L44 -268L10 -262L64 -420Z';

/** Ends at (0, 0). */
const drawing =
  place(path(bolt, '#58C8F5'), { blur: 9, opacity: 0.9 }) + path(bolt, '#F4FEFF', outline('#7FD8FF', 2.4));

export const lightning = (): Rig => ({
  scale: 1,
  width: 120,
  height: 420,
  bones: [
    { name: 'bolt', joint: [0, 0] },
    { name: 'burst', joint: [0, 0] },
  ],
  pieces: [
    piece('glow', 'burst', ellipse(0, 0, 4, 4, '#FFFFFF') + halo(0, 0, 100, '#58C8F5', 0.8), true),
    piece('bolt', 'bolt', drawing, true),
    piece('burst', 'burst', burst('#9CE8FF'), true),
  ],
  motions: {
    Lightning: {
      ...beats([0, 0.1, 0.2, 0.34, 0.5, 0.7], ['out', 'soft', 'soft', 'soft', 'soft'], {
        bolt: { grow: [-0.3, 0, 0.02, 0, 0.04, 0.04], turn: [0, 0, 5, -4, 0, 0], fade: [0.4, 0, 0.5, 0, 0.3, 1] },
        burst: { grow: [-0.8, 0, -0.2, 0.3, 0.1, 0.5], turn: [0, 0, 30, 50, 70, 90], fade: [1, 0, 0.2, 0, 0.2, 1] },
      }),
      shows: { bolt: [[0, 0.7]], burst: [[0.05, 0.7]], glow: [[0.05, 0.7]] },
    },
  },
});
