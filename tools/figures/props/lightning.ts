/*
 * Builds the rig of a short flash: a bolt that strikes at (0, 0), with a burst and a glow around
 * that point. The pieces are hidden at rest and show from 0 to 0.32 seconds, which is the whole
 * motion. The glow hangs on the burst's bone, so it grows, turns and fades with it.
 */
import { burst } from '#tools/figures/props/paint';
import { beats } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { ellipse, halo, outline, path, place } from '#tools/pictures/drawing/svg';

/**
 * Spans y from -420 to 0, which is the rig's height of 420.
 */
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
      ...beats([0, 0.06, 0.16, 0.32], ['out', 'even', 'soft'], {
        bolt: { grow: [-0.1, 0, 0, 0.06], fade: [0, 0, 0.1, 1] },
        burst: { grow: [-0.5, 0.5, 0.8, 1], turn: [0, 10, 14, 20], fade: [0, 0, 0.1, 1] },
      }),
      shows: { bolt: [[0, 0.32]], burst: [[0, 0.32]], glow: [[0, 0.32]] },
    },
  },
});
