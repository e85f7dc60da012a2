/*
 * Draws a hammer standing on its handle's end and gives it motions for waiting, working and
 * striking. The hammer and its trail turn about that end at the origin, so a growing turn brings
 * the head down to the right. A strike is split over several motions: Strike brings the hammer
 * down, and either Back or Bounce carries on from there.
 */
import { burst, edge, goldFill } from '#tools/figures/props/paint';
import { beats, cycle, wave } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { circle, downward, halo, path, place, rect, sideward, stroke } from '#tools/pictures/drawing/svg';

/** It stands on its handle's end. */
const drawing =
  rect(-9, -150, 18, 150, 6, sideward('#9A6440', '#5A3424'), edge) +
  stroke('M-8 -16L8 -28M-8 -34L8 -46M-8 -52L8 -64', '#D2513C', 5) +
  path('M-12 -4H12L8 12H-8Z', goldFill, edge) +
  path('M-72 -222L-62 -232H62L72 -222V-158L62 -148H-62L-72 -158Z', downward('#B9D8D8', '#5E8A90', '#2F5560'), edge) +
  path('M-72 -222L-62 -232H-44V-148H-62L-72 -158ZM72 -222L62 -232H44V-148H62L72 -158Z', goldFill, edge) +
  circle(0, -190, 24, goldFill, edge) +
  circle(0, -190, 14, downward('#D9F3EA', '#3FA394'), edge) +
  stroke('M-36 -222H34', '#FFFFFF', 5, 0.6);

/** Where its head has just passed, when it falls to the right. */
const trail = place(
  path('M-20 -240A240 240 0 0 0 -234 -54A212 212 0 0 1 -20 -146Z', '#9CE8FF', { opacity: 0.6 }) +
    path('M-20 -232A232 232 0 0 0 -196 -124A216 216 0 0 1 -20 -186Z', '#FFFFFF', { opacity: 0.85 }),
  { blur: 3 },
);

/**
 * Strike ends at a turn of 78, and Back and Bounce start with it, so these numbers must change
 * together. At 78 the middle of the head, 190 above the handle's end, has come to about x 186, y
 * -40, close to the joint of the burst. The trail repeats the hammer's turns in Strike to stay
 * with it, whereas the charge hangs on the hammer's bone and needs no track, just its windows.
 */
export const hammer = (): Rig => ({
  scale: 0.6,
  width: 150,
  height: 240,
  bones: [
    { name: 'hammer', joint: [0, 0] },
    { name: 'burst', joint: [172, -30] },
    { name: 'trail', joint: [0, 0] },
  ],
  pieces: [
    piece('trail', 'trail', trail, true),
    piece('burst', 'burst', place(burst('#FFD98A'), { x: 172, y: -30 }), true),
    piece('charge', 'hammer', halo(0, -190, 130, '#9CE8FF', 0.95), true),
    piece('hammer', 'hammer', drawing),
  ],
  motions: {
    Idle: cycle(1.8, { hammer: { y: wave(7), turn: wave(4, 0.2) } }),
    /** At work. */
    Hit: beats([0, 0.26, 0.34, 0.46], ['soft', 'soft', 'in'], {
      hammer: { turn: [0, -46, -50, 84], y: [0, -30, -32, 0] },
    }),
    /** Swung far back, where lightning charges it, and down. */
    Strike: {
      ...beats([0, 0.24, 0.44, 0.6], ['soft', 'soft', 'in'], {
        hammer: { turn: [0, -58, -68, 78], y: [0, -26, -34, 0], grow: [0, 0.1, 0.14, 0.04] },
        trail: { turn: [0, -58, -68, 78], y: [0, -26, -34, 0], fade: [1, 1, 0.9, 0] },
      }),
      shows: { trail: [[0.44, 0.6]], charge: [[0.26, 0.6]] },
    },
    /** It goes deep into what it has struck. */
    Back: {
      ...beats([0, 0.08, 0.4], ['out', 'even'], {
        hammer: { turn: [78, 86, 84], grow: [0.04, 0, 0] },
        burst: { grow: [-0.2, 0.6, 0.9], fade: [0, 0, 1] },
        trail: { turn: [78, 86, 86], fade: [0, 0.5, 1] },
      }),
      shows: { burst: [[0, 0.34]], trail: [[0, 0.2]], charge: [[0, 0.06]] },
    },
    /** A shield holds it up. */
    Bounce: {
      ...beats([0, 0.05, 0.16], ['even', 'out'], {
        hammer: { turn: [78, 72, 62] },
        burst: { grow: [0, 0.5, 0.7], fade: [0, 0.2, 1] },
      }),
      shows: { burst: [[0, 0.16]] },
    },
  },
});
