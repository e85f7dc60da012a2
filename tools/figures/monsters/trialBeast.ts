/*
 * Describes a four-legged beast as a skeleton, two extra drawings for glare and fire, and a table
 * of motions that move the bones. Lasting states come from `cycle`, single actions from `beats`,
 * which takes one list of times, an easing for each gap between them and one value per time in
 * each track. Windows in `shows` bring in glare, fire, aura or shut eyes for part of a motion.
 * Times in `events` fall on a beat: 0.42 in Attack is its fourth time, when `all` reaches x 70.
 * Breath differs from the rest by joining two timelines and a sine.
 */
import type { Build } from '#tools/figures/monsters/Build';
import { beats, cycle, step, wave } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import { halo, path, place } from '#tools/pictures/drawing/svg';
import type { Point } from '#tools/pictures/figures/parts';

/** Light before its eyes. */
const glare =
  halo(85, -219, 44, '#FFB43C', 0.85) +
  halo(131, -223, 30, '#FFB43C', 0.7) +
  halo(85, -219, 17, '#FFFFFF', 1) +
  halo(131, -223, 11, '#FFFFFF', 1);

/** Deep in its mouth. */
const THROAT: Point = [98, -184];

/** Its fire shoots forward and licks at its end. */
const tongues =
  'M-6 -10C24 -15 52 -17 78 -25Q92 -34 108 -35Q100 -27 112 -27Q134 -42 162 -45Q150 -35 164 -33Q186 -38 212 -34' +
  'Q192 -24 190 -16Q206 -14 222 -6Q198 0 192 10Q206 18 214 30Q190 24 172 30Q164 36 152 46Q150 36 134 34Q112 36 96 42' +
  'Q98 32 84 27C56 18 26 15 -6 10Z';
/**
 * One outline is painted four times, from the red outside to the pale core, and each layer covers
 * part of the one before, so the order has to stay from large to small. The scales work from the
 * outline's own origin, close to its root at x -6, so the layers start together and differ mostly
 * at the tips: the longest tongue reaches x 222 in red but about 151 in the core. Only then is the
 * whole moved to THROAT, which is also the joint of the `fire` bone, so that the flame sits and
 * turns at the mouth.
 */
const fire = place(
  path(tongues, '#E2451E') +
    place(path(tongues, '#FF8A2B'), { scale: [0.93, 0.76] }) +
    place(path(tongues, '#FFC94F'), { scale: [0.82, 0.52] }) +
    place(path(tongues, '#FFF6CF'), { scale: [0.68, 0.28] }),
  { x: THROAT[0], y: THROAT[1] },
);

/**
 * The beast's own part in Breath, without the flame. Up to 0.36 it draws back, with `all` at x
 * -40, the head turned to -26 and the jaw nearly shut at 4. In the short gap to 0.42 the head
 * swings to 30 and the jaw opens to 34, while `all` slides further back to -56: that is the push
 * of the fire, so its x must not turn forward here. The event OnBreath has the same 0.42 and has
 * to move with this beat. Each track ends at 0, which brings the beast back to rest at 1.
 */
const breath = beats([0, 0.18, 0.36, 0.42, 0.75, 1], ['out', 'soft', 'in', 'soft', 'soft'], {
  all: { x: [0, -18, -40, -56, -50, 0], stretch: [0, 0.04, 0.06, -0.04, -0.03, 0] },
  body: [0, -4, -5, 5, 4, 0],
  head: { turn: [0, -20, -26, 30, 27, 0], x: [0, -10, -14, 12, 10, 0] },
  jaw: [0, 4, 4, 34, 30, 0],
  mane: { turn: [0, -8, -12, 10, 6, 0], grow: [0, 0.1, 0.16, 0.06, 0.04, 0] },
  tail: [0, 14, 18, -18, -12, 0],
  whiskers: [0, 10, 14, -26, -20, 0],
  frontLeg: [0, 4, 6, -5, -4, 0],
  farFrontLeg: [0, 4, 6, -5, -4, 0],
});
/**
 * The flame needs beats of its own, since `beats` has one list of times for its tracks and
 * `breath` has no stop at 0.68 or 0.8. Both lists end at 1, so one clock serves both. The flame
 * bursts out between 0.36 and 0.42, where `grow` jumps from -0.9 to 0.2, then burns until 0.68 and
 * is faded out by 0.8. Its fade is 0 from the start, so what keeps the tiny early flame out of
 * sight is the window in `shows`, which opens at 0.37 and closes at 0.8 together with the fade.
 */
const blaze = beats([0, 0.36, 0.42, 0.68, 0.8, 1], ['even', 'in', 'even', 'soft', 'even'], {
  fire: {
    turn: [14, 14, 14, 18, 20, 20],
    grow: [-0.9, -0.9, 0.2, 0.28, 0.3, 0.3],
    fade: [0, 0, 0, 0, 1, 1],
  },
});
/** So fast its fire flickers, in rounds a second. */
const FLICKER = 11;

/**
 * What hangs on the head, such as jaw, mane, horns and fire, follows it, while three of the legs
 * hang on `all` and so don't follow the body when it sinks or turns. In Attack and Stomp the hind
 * legs turn against `all` by the same amount, 22 against -22, which keeps them upright while it
 * rears. A bare array is a turn: the jaw ends Bow at -3, and Bowed holds it with `turn: -3`. Bowed
 * takes over the last values of Bow as the centres of its waves, such as 14 for the body, so
 * change both together or the figure jumps.
 */
export const trialBeast: Build = {
  bones: [
    { name: 'body', parent: 'all', joint: [-20, -112] },
    { name: 'tail', parent: 'body', joint: [-112, -128], lag: 0.1 },
    { name: 'head', parent: 'body', joint: [56, -196] },
    { name: 'mane', parent: 'head', joint: [50, -182], lag: 0.12 },
    { name: 'farHorn', parent: 'head', joint: [92, -262] },
    { name: 'jaw', parent: 'head', joint: [84, -190] },
    { name: 'horn', parent: 'head', joint: [62, -262] },
    { name: 'whiskers', parent: 'head', joint: [150, -206], lag: 0.16 },
    { name: 'fire', parent: 'head', joint: THROAT },
    { name: 'farHindLeg', parent: 'all', joint: [-50, -92] },
    { name: 'farFrontLeg', parent: 'body', joint: [62, -118] },
    { name: 'hindLeg', parent: 'all', joint: [-84, -96] },
    { name: 'frontLeg', parent: 'all', joint: [34, -112] },
  ],
  flares: [
    { piece: piece('fire', 'fire', fire, true), behind: 'head' },
    { piece: piece('glare', 'head', glare, true), behind: 'horn' },
  ],
  motions: {
    Idle: cycle(2.4, {
      body: { y: wave(1.5, 0, 1, 1), stretch: wave(0.012) },
      head: { turn: wave(2) },
      mane: { turn: wave(3) },
      tail: { turn: wave(6) },
      jaw: { turn: wave(2, 0.2, 1, 2) },
      whiskers: { turn: wave(4) },
      farFrontLeg: { turn: wave(2, 0.3) },
    }),
    Walk: cycle(1.1, {
      all: { y: wave(3, 0, 2) },
      frontLeg: { turn: wave(16), y: step(10, 0.25) },
      hindLeg: { turn: wave(-15), y: step(10, 0.75) },
      farFrontLeg: { turn: wave(-16), y: step(10, 0.75) },
      farHindLeg: { turn: wave(15), y: step(10, 0.25) },
      head: { turn: wave(3, 0.1, 2) },
      tail: { turn: wave(8) },
      mane: { turn: wave(4, 0, 2) },
    }),
    Run: {
      ...cycle(0.6, {
        all: { y: wave(10, 0, 1, -8), turn: wave(4, 0.2) },
        frontLeg: { turn: wave(-34), y: step(14) },
        farFrontLeg: { turn: wave(-34, -0.08), y: step(14) },
        hindLeg: { turn: wave(34, 0.06), y: step(14, 0.5) },
        farHindLeg: { turn: wave(34, 0.14), y: step(14, 0.5) },
        head: { turn: wave(-5, 0.2) },
        tail: { turn: wave(10) },
      }),
      wind: 20,
    },
    /** It rears up on its hind feet with glaring eyes, hangs there for a moment and comes down with both paws. */
    Attack: {
      ...beats([0, 0.14, 0.33, 0.42, 0.62, 1.05], ['out', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, 12, 16, 70, 66, 0], y: [0, -22, -30, 24, 22, 0], turn: [0, -17, -22, 7, 5, 0] },
        head: { turn: [0, -10, -16, 20, 12, 0], grow: [0, 0.02, 0.04, 0.06, 0.03, 0] },
        jaw: [0, 12, 20, 24, 10, 0],
        mane: { turn: [0, -8, -12, 18, 8, 0], grow: [0, 0.08, 0.12, 0.04, 0, 0] },
        tail: [0, 20, 28, -20, -8, 0],
        whiskers: [0, 14, 20, -24, -8, 0],
        frontLeg: [0, -44, -58, 12, 6, 0],
        farFrontLeg: [0, -54, -72, 16, 8, 0],
        hindLeg: [0, 17, 22, -7, -5, 0],
        farHindLeg: [0, 17, 22, -7, -5, 0],
      }),
      events: { OnAttack: 0.42 },
      shows: { glare: [[0.04, 0.5]] },
    },
    /** It rears up as well, and leaps forward with both paws on whoever is below. */
    Stomp: {
      ...beats([0, 0.14, 0.33, 0.42, 0.68, 1.1], ['out', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, 12, 16, 92, 88, 0], y: [0, -22, -30, 8, 8, 0], turn: [0, -17, -22, 5, 4, 0] },
        head: { turn: [0, -10, -16, -8, -4, 0], grow: [0, 0.02, 0.04, 0.04, 0.03, 0] },
        jaw: [0, 12, 20, 24, 10, 0],
        mane: { turn: [0, -8, -12, 18, 8, 0], grow: [0, 0.08, 0.12, 0.04, 0, 0] },
        tail: [0, 20, 28, -20, -8, 0],
        whiskers: [0, 14, 20, -24, -8, 0],
        frontLeg: { turn: [0, -50, -70, -44, -42, 0], grow: [0, 0.06, 0.12, 0.2, 0.2, 0] },
        farFrontLeg: { turn: [0, -60, -84, -58, -56, 0], grow: [0, 0.06, 0.12, 0.16, 0.16, 0] },
        hindLeg: [0, 17, 22, -5, -4, 0],
        farHindLeg: [0, 17, 22, -5, -4, 0],
      }),
      events: { OnStomp: 0.42 },
      shows: { glare: [[0.04, 0.5]] },
    },
    /** A quick blow with one paw. */
    Swipe: {
      ...beats([0, 0.16, 0.3, 0.42, 0.56, 0.85], ['out', 'soft', 'in', 'out', 'soft'], {
        all: { x: [0, -28, -36, 56, 48, 0], turn: [0, -7, -9, 7, 5, 0], y: [0, -4, -8, 0, 0, 0] },
        head: [0, 8, 10, -10, -6, 0],
        jaw: [0, 2, 4, 16, 8, 0],
        mane: [0, 4, 6, -8, -4, 0],
        tail: [0, -8, -12, 12, 6, 0],
        frontLeg: { turn: [0, -30, -42, -96, -70, 0], y: [0, -14, -26, -8, -4, 0], x: [0, -16, -22, 14, 8, 0] },
        farFrontLeg: [0, 4, 5, -4, -3, 0],
        hindLeg: [0, 4, 5, -4, -3, 0],
        farHindLeg: [0, 4, 5, -4, -3, 0],
      }),
      events: { OnSwipe: 0.42 },
      shows: { glare: [[0.04, 0.5]] },
    },
    /** It draws in the air and spits fire, which pushes it back. */
    Breath: {
      seconds: breath.seconds,
      // Asks both timelines for the same moment and joins the results. `breath` has no track for
      // the fire, so adding that key overwrites nothing of the beast's pose. The inner `fire` is
      // the bone's pose and hides the drawing of the same name. The flicker is worked out from the
      // time itself, so the same time gives the same pose: at 0.42 the sine has done 4.62 rounds
      // and stands near -0.68, which makes a stretch of about -0.08. Eleven whole rounds fit into
      // the one second, so it starts and ends at 0.
      pose: (time) => {
        const { fire } = blaze.pose(time);
        return { ...breath.pose(time), fire: { ...fire, stretch: 0.12 * Math.sin(2 * Math.PI * FLICKER * time) } };
      },
      events: { OnBreath: 0.42 },
      shows: { glare: [[0.06, 0.8]], fire: [[0.37, 0.8]] },
    },
    /** A heavy blow throws its head back, and it loses its footing. */
    Hit: {
      ...beats([0, 0.07, 0.22, 0.46, 0.85], ['out', 'soft', 'soft', 'soft'], {
        all: { x: [0, -14, -18, -12, 0], turn: [0, -8, -5, 2, 0], stretch: [0, -0.07, 0.02, 0, 0] },
        head: { turn: [0, -30, -22, 10, 0], x: [0, -10, -8, 0, 0] },
        jaw: [0, 24, 18, 6, 0],
        mane: { turn: [0, -18, -8, 8, 0], grow: [0, 0.16, 0.08, 0, 0] },
        whiskers: [0, 34, 20, -10, 0],
        tail: [0, -24, 16, 6, 0],
        frontLeg: { turn: [0, -30, -14, 6, 0], y: [0, -12, -6, 0, 0] },
        farFrontLeg: [0, 10, 14, -6, 0],
        hindLeg: [0, 12, 8, -2, 0],
        farHindLeg: [0, 14, 8, -2, 0],
      }),
      shows: { shutEyes: [[0, 0.4]] },
    },
    /** The heaviest throws it down, and it struggles up again. */
    Felled: {
      ...beats([0, 0.12, 0.3, 0.42, 0.95, 1.5], ['out', 'soft', 'in', 'soft', 'soft'], {
        all: { x: [0, -20, -22, -16, -16, 0], turn: [0, -9, -6, 0, 0, 0] },
        body: { y: [0, 0, 6, 56, 50, 0], turn: [0, 0, -3, 4, 2, 0] },
        head: { turn: [0, -26, -14, 34, 26, 0], y: [0, 0, 0, 44, 38, 0] },
        jaw: [0, 24, 16, 4, 2, 0],
        mane: { turn: [0, -18, -8, 10, 4, 0], grow: [0, 0.16, 0.08, -0.04, 0, 0] },
        whiskers: [0, 34, 20, -14, -6, 0],
        tail: [0, 14, 18, -50, -36, 0],
        frontLeg: { turn: [0, -14, -18, -80, -76, 0], y: [0, 0, 8, 84, 84, 0] },
        farFrontLeg: { turn: [0, -20, -24, -74, -70, 0], y: [0, 0, 4, 30, 30, 0] },
        hindLeg: { turn: [0, 8, 12, 60, 56, 0], y: [0, 0, 6, 56, 56, 0] },
        farHindLeg: { turn: [0, 8, 12, 54, 50, 0], y: [0, 0, 6, 54, 54, 0] },
      }),
      shows: { shutEyes: [[0, 0.9]] },
    },
    /** A lighter one makes it turn away its head. */
    Flinch: {
      ...beats([0, 0.06, 0.18, 0.5], ['out', 'soft', 'soft'], {
        all: { x: [0, -4, -5, 0], turn: [0, -3, -2, 0], stretch: [0, -0.03, 0.01, 0] },
        head: { turn: [0, -17, -11, 0], x: [0, -6, -4, 0] },
        jaw: [0, 12, 8, 0],
        mane: { turn: [0, -10, -4, 0], grow: [0, 0.1, 0.04, 0] },
        whiskers: [0, 24, 12, 0],
        tail: [0, -12, 8, 0],
        farFrontLeg: [0, 6, 6, 0],
      }),
      shows: { shutEyes: [[0, 0.24]] },
    },
    /** Its time runs out: it stands low with flaring mane, and can hardly wait. */
    Rage: {
      ...cycle(1.3, {
        all: { x: wave(2, 0.2), stretch: wave(0.016, 0, 1, -0.02) },
        body: { turn: wave(1, 0, 1, 3) },
        head: { turn: wave(2.5, 0, 2, 6) },
        mane: { turn: wave(4, 0, 2), grow: wave(0.03, 0.1, 2, 0.09) },
        tail: { turn: wave(12, 0, 1, 10) },
        jaw: { turn: wave(3, 0.2, 2, 13) },
        whiskers: { turn: wave(9, 0, 2) },
        frontLeg: { turn: wave(3, 0.1, 1, 3) },
        farFrontLeg: { turn: wave(5, 0.3, 1, -6) },
      }),
      shows: { glare: [[0, 2]] },
    },
    /** It owns who has stood before it. */
    Bow: {
      ...beats([0, 0.22, 0.8, 1.1], ['soft', 'soft', 'soft'], {
        all: { x: [0, -16, -10, -10] },
        body: { turn: [0, -4, 15, 14], y: [0, 0, 10, 9] },
        head: { turn: [0, -12, 30, 27], y: [0, 0, 22, 20] },
        jaw: [0, 10, -3, -3],
        mane: { turn: [0, 6, -8, -6], grow: [0, 0.04, -0.05, -0.05] },
        tail: [0, 12, -22, -20],
        whiskers: [0, 10, -16, -12],
        frontLeg: { turn: [0, -8, -66, -64], y: [0, 0, 62, 61] },
        farFrontLeg: { turn: [0, -12, -34, -33], y: [0, 0, 18, 18] },
      }),
      shows: { shutEyes: [[0.5, 3]] },
    },
    /** And stays so. */
    Bowed: {
      ...cycle(2.4, {
        all: { x: -10 },
        body: { turn: wave(0.8, 0, 1, 14), y: wave(1.5, 0, 1, 9) },
        head: { turn: wave(1.5, 0.1, 1, 27), y: 20 },
        jaw: { turn: -3 },
        mane: { turn: wave(2, 0, 1, -6), grow: -0.05 },
        tail: { turn: wave(3, 0, 1, -20) },
        whiskers: { turn: wave(3, 0, 1, -12) },
        frontLeg: { turn: -64, y: 61 },
        farFrontLeg: { turn: -33, y: 18 },
      }),
      shows: { shutEyes: [[0, 3]] },
    },
    /** It roars, and its mane flares. */
    Skill1: {
      ...beats([0, 0.3, 0.5, 0.62, 0.95, 1.3], ['soft', 'in', 'out', 'soft', 'soft'], {
        all: { x: [0, -14, -16, 20, 18, 0], stretch: [0, -0.04, -0.05, 0.05, 0.04, 0] },
        head: [0, 12, 14, -14, -12, 0],
        jaw: [0, 0, 0, 20, 18, 0],
        mane: { turn: [0, 6, 8, -10, -6, 0], grow: [0, -0.04, -0.05, 0.16, 0.12, 0] },
        tail: [0, -8, -10, 16, 12, 0],
        whiskers: [0, 8, 10, -18, -12, 0],
        farFrontLeg: [0, -14, -18, 14, 8, 0],
        aura: { grow: [-0.5, 0, 0.1, 0.8, 1.2, 0], fade: [1, 0, 0, 0, 1, 1] },
      }),
      events: { OnSkill1: 0.62 },
      shows: { aura: [[0.02, 0.95]], glare: [[0.3, 1.2]] },
    },
    /** It lies down. */
    Dead: beats([0, 0.14, 0.36, 0.6, 0.74, 1.1], ['out', 'soft', 'in', 'out', 'soft'], {
      all: { x: [0, -20, -22, -16, -16, -16], turn: [0, -8, -6, 0, 0, 0] },
      body: { y: [0, 0, 6, 56, 50, 52], turn: [0, 0, -3, 4, 2, 2] },
      head: { turn: [0, -12, -10, 34, 26, 29], y: [0, 0, 0, 44, 38, 40] },
      jaw: [0, 16, 10, -4, -2, -3],
      tail: [0, 14, 18, -50, -38, -42],
      frontLeg: { turn: [0, -14, -18, -80, -76, -77], y: [0, 0, 8, 84, 84, 84] },
      farFrontLeg: { turn: [0, -20, -24, -74, -70, -71], y: [0, 0, 4, 30, 30, 30] },
      hindLeg: { turn: [0, 8, 12, 60, 56, 57], y: [0, 0, 6, 56, 56, 56] },
      farHindLeg: { turn: [0, 8, 12, 54, 50, 51], y: [0, 0, 6, 54, 54, 54] },
    }),
  },
};
