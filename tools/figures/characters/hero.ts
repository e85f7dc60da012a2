/*
 * Extends a finished rig with what the player's figure needs in addition: a drawn lap for sitting,
 * and the motions Sit, Fierce, Hold and Kneel. `hero` takes the rig that was built for the same
 * look, puts the lap among its pieces and lays the new motions over the old ones. The lap and Sit
 * belong together, as Sit fades out the legs and the lower robe and shows the lap in their place.
 */
import { act } from '#tools/figures/characters/acting';
import { stanceOf } from '#tools/figures/characters/stance';
import { rounds } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Motion, Piece, Rig } from '#tools/figures/rig/Rig';
import { darken } from '#tools/pictures/drawing/colours';
import { clipped, path, stroke } from '#tools/pictures/drawing/svg';
import type { Look } from '#tools/pictures/figures/look';
import { cloth, lined } from '#tools/pictures/figures/paint';

// What only the player's own figure does: it sits in practice, and stands up to the storm.

const BREATH = 5;
/** By how much the hips are lower when he sits. */
const SEAT = 66;

/** The robe over crossed legs; (0, 0) is the middle of the seat. */
function lap({ robe, second, trim }: Look): Piece {
  const shape =
    'M-30 -58C-56 -48 -88 -36 -99 -14C-104 1 -86 8 -62 6C-30 13 36 13 68 6C92 8 110 1 105 -14C94 -36 62 -48 36 -58Z';
  const knees = stroke('M-80 -20C-56 -30 -34 -24 -16 -10M86 -20C62 -30 40 -24 22 -10', darken(robe, 0.4), 2.4, 0.55);
  const hem = stroke('M-99 -10C-98 4 -80 6 -62 4C-30 11 36 11 68 4C86 6 104 4 105 -10', trim, 6);
  const panel =
    path('M-13 -52H19L26 8Q4 14 -20 8Z', cloth(second), lined(2)) + stroke('M-8 -48L-14 7M14 -48L20 7', trim, 2, 0.9);
  // The outline is drawn once more, unfilled, on top of the rest. Knees, hem and panel are clipped
  // to the shape, so the wide hem can follow the edge without spilling over it, and the last
  // outline covers the cut.
  const svg = path(shape, cloth(robe)) + clipped(shape, knees + hem + panel) + path(shape, 'none', lined());
  // It hangs from `all` and not from `hips`: Sit lowers the hips by SEAT and lets them rise by 1.2
  // with each breath, while the lap stays where it is.
  return piece('lap', 'all', svg, true);
}

function motionsOf(look: Look): Record<string, Motion> {
  const stance = stanceOf(look);
  // A fade of 1 hides a piece completely. This list and those from `still` have three values
  // because Sit has three beats; another beat there needs another value here.
  const gone = [1, 1, 1];
  const still = (value: number) => [value, value, value];
  // Each list needs one value per beat, and `ways` one fewer, for the steps between. Sit and Hold
  // go round, so their first and last values are equal; otherwise the figure would jump at each
  // turn. Fierce ends with the hands within 2 of where Hold begins, so one can follow the other.
  // Kneel lowers legs and hips together, by 36 and then 44.
  return {
    Sit: {
      ...rounds(
        act(stance, {
          beats: [0, BREATH / 2, BREATH],
          ways: ['soft', 'soft'],
          front: [
            [-24, 60],
            [-24, 59],
            [-24, 60],
          ],
          back: [
            [26, 61],
            [26, 60],
            [26, 61],
          ],
          bones: {
            hips: { y: [SEAT, SEAT - 1.2, SEAT] },
            chest: { stretch: [0, 0.018, 0] },
            head: { turn: [3, 1.6, 3], y: [0, -0.8, 0] },
            backLeg: { fade: gone },
            frontLeg: { fade: gone },
            robe1: { fade: gone },
            cape1: { stretch: still(-0.42) },
          },
        }),
      ),
      wind: 5,
      shows: { shutEyes: [[0, BREATH]], lap: [[0, BREATH]] },
    },
    // Arms up against the sky; so he stays until something else begins.
    Fierce: {
      ...act(stance, {
        beats: [0, 0.24, 0.52, 0.66, 0.9],
        ways: ['soft', 'out', 'soft', 'soft'],
        front: [null, [34, 44], [34, -60], [36, -57], [35, -58]],
        back: [null, [-30, 44], [-38, -58], [-40, -55], [-39, -56]],
        bones: {
          all: { stretch: [0, -0.12, 0.04, 0, 0], y: [0, 0, 0, 0, 0] },
          chest: [0, 9, -6, -4, -4],
          head: [0, 10, -11, -9, -9],
          backLeg: [0, 6, 15, 15, 15],
          frontLeg: [0, -4, -13, -13, -13],
          aura: { fade: [0, 1, 0, 0.1, 0.4], grow: [0, 0, 0.15, 0.2, 0.3] },
        },
      }),
      wind: 62,
      shows: { aura: [[0.24, 0.9]], defiant: [[0.24, 1]] },
    },
    /** While a bolt presses on him. */
    Hold: {
      ...rounds(
        act(stance, {
          beats: [0, 0.05, 0.1, 0.15, 0.2],
          ways: ['even', 'even', 'even', 'even'],
          front: [
            [35, -56],
            [37, -52],
            [34, -55],
            [37, -53],
            [35, -56],
          ],
          back: [
            [-39, -54],
            [-41, -50],
            [-38, -53],
            [-41, -51],
            [-39, -54],
          ],
          bones: {
            all: { x: [-1.4, 1.4, -1, 1.6, -1.4], stretch: [-0.03, -0.05, -0.035, -0.05, -0.03] },
            chest: [-3, -2, -3, -1, -3],
            head: [-6, -4, -7, -4, -6],
            backLeg: [16, 17, 16, 17, 16],
            frontLeg: [-14, -15, -14, -15, -14],
          },
        }),
      ),
      wind: 95,
      shows: { defiant: [[0, 0.2]] },
    },
    /** He can't get up any more. */
    Kneel: {
      ...act(stance, {
        beats: [0, 0.16, 0.36, 0.46, 0.8],
        ways: ['out', 'in', 'out', 'soft'],
        front: [null, [44, -6], [34, 50], [32, 56], [32, 56]],
        back: [null, [-40, 0], [-26, 54], [-24, 58], [-24, 58]],
        bones: {
          all: { turn: [0, -6, 1, 3, 3] },
          hips: { y: [0, -2, 36, 44, 43] },
          chest: [0, -6, 10, 18, 16],
          head: [0, -12, 10, 24, 22],
          backLeg: { y: [0, -2, 36, 44, 44], stretch: [0, 0, -0.38, -0.48, -0.48], turn: [0, 0, 8, 10, 10] },
          frontLeg: { y: [0, -2, 36, 44, 44], stretch: [0, 0, -0.38, -0.48, -0.48], turn: [0, 0, -8, -10, -10] },
          robe1: { stretch: [0, 0, -0.3, -0.4, -0.4] },
          cape1: { stretch: [0, 0, -0.2, -0.3, -0.3] },
        },
      }),
      wind: 12,
      shows: { pained: [[0, 0.4]], beaten: [[0.4, 1]] },
    },
  };
}

/** The figure with all that only the player's own one can do. */
export function hero(look: Look, rig: Rig): Rig {
  // The rig must have a `frontArm`. Without one the index is -1, and `toSpliced` would quietly put
  // the lap before the last piece. With the arm at 7, the lap takes 7 and the arm moves to 8.
  // `toSpliced` returns a new array, so the given rig keeps its own pieces.
  const frontArm = rig.pieces.findIndex(({ name }) => name === 'frontArm');
  const pieces = rig.pieces.toSpliced(frontArm, 0, lap(look));
  // The hero's motions come last, so his Fierce replaces one of the same name in the rig.
  return { ...rig, pieces, motions: { ...rig.motions, ...motionsOf(look) } };
}
