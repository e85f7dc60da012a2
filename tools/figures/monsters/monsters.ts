import type { Build } from '#tools/figures/monsters/Build';
import { beetle } from '#tools/figures/monsters/beetle';
import { bird } from '#tools/figures/monsters/bird';
import { fox } from '#tools/figures/monsters/fox';
import { golem } from '#tools/figures/monsters/golem';
import { serpent } from '#tools/figures/monsters/serpent';
import { toad } from '#tools/figures/monsters/toad';
import { treeSpirit } from '#tools/figures/monsters/treeSpirit';
import { trialBeast } from '#tools/figures/monsters/trialBeast';
import { wraith } from '#tools/figures/monsters/wraith';
import { beats } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Motion, Rig } from '#tools/figures/rig/Rig';
import { ellipse, radial } from '#tools/pictures/drawing/svg';
import { groundShadow } from '#tools/pictures/figures/figure';
import { monsterParts, shutEyes } from '#tools/pictures/monsters/monsters';
import { beasts, monsters as common, TRIAL_BEAST } from '#tools/tables/monsters';

const SCALE = 2.4;
/** From this scale in battle on it is a lord of its family. */
const LORD_SCALE = 0.28;
/** So much of a blow a lord lets others see. */
const FIRM = 0.5;
/** So long one sees in his face that it hurts. */
const HURT = 0.36;
/** Seconds of a blow after which he is bent. He is so at once: while he is struck, all may stand still. */
const BENT = { hit: 0.07, fall: 0.12 };

/** By the remainder of the id. */
const builds: Build[] = [fox, golem, wraith, serpent, bird, beetle, treeSpirit, toad];

export const monsters: Record<string, () => Rig> = Object.fromEntries(
  Object.entries({ ...common(), ...beasts() }).map(([id, { scaleX }]) => [id, () => monster(id, scaleX >= LORD_SCALE)]),
);

function monster(id: string, isLord: boolean): Rig {
  const {
    bones,
    chains = [],
    flares = [],
    motions,
  } = id === TRIAL_BEAST ? trialBeast : builds[Number(id) % builds.length];
  const [parts, { at: eyesAt, ...eyes }] = [monsterParts(id), shutEyes(id)];
  const left = Math.min(...parts.map(({ box }) => box[0]));
  const right = Math.max(...parts.map(({ box }) => box[0] + box[2]));
  const ground = groundShadow(Math.min(-left, right) * 0.8);
  return {
    scale: SCALE,
    // Sharper, it wouldn't fit on a page.
    ...(id === TRIAL_BEAST && { sharpness: 1.5 }),
    facesLeft: true,
    width: right - left,
    height: Math.max(...parts.map(({ box }) => -box[1])),
    bones: [
      { name: 'shadow', joint: [0, 0] },
      { name: 'all', joint: [0, 0] },
      { name: 'aura', joint: [0, 0] },
      { name: 'might', joint: [0, 0] },
      ...bones,
      ...eyesAt.map((joint, i) => ({ name: `eye${i + 1}`, parent: eyes.part, joint })),
    ],
    chains,
    pieces: [
      ...(isLord ? [{ ...piece('might', 'might', ellipse(0, 0, 110, 22, redGlow)), sharpness: 0.5 }] : []),
      piece('shadow', 'shadow', ground),
      piece('aura', 'aura', ellipse(0, 0, 100, 24, goldGlow), true),
      ...parts.flatMap((part) => [
        ...flares.filter(({ behind }) => behind === part.name).map((flare) => flare.piece),
        { ...part, holder: part.name },
        ...(part.name === eyes.part ? [{ ...eyes, name: 'shutEyes', holder: part.name, isHidden: true }] : []),
      ]),
    ],
    motions: {
      Hit: isLord ? { ...bent(hit(FIRM), BENT.hit), shows: { shutEyes: [[0, HURT]] } } : hit(1),
      ...motions,
      Dead: fallen(isLord ? bent(motions.Dead, BENT.fall) : motions.Dead, isLord),
    },
  };
}

const redGlow = radial(['#FF5A3C', 0, 0.75], ['#E0392A', 0.55, 0.4], ['#E0392A', 1, 0]);
const goldGlow = radial(['#FFE9A0', 0, 0.3], ['#FFD36B', 0.7, 0.7], ['#FFFFFF', 0.86, 0.9], ['#FFD36B', 1, 0]);

const hit = (size: number): Motion =>
  beats([0, 0.07, 0.2, 0.4], ['out', 'soft', 'soft'], {
    all: { turn: [0, -8 * size, -4 * size, 0], x: [0, -3, -2, 0], stretch: [0, -0.13 * size, 0.05 * size, 0] },
    head: [0, -14 * size, 8 * size, 0],
  });

const bent = (motion: Motion, from: number): Motion => ({
  ...motion,
  pose: (time) => motion.pose(Math.max(time, from)),
});

/** Whoever has fallen lies there, and nobody fears him any more. */
const fallen = (fall: Motion, isLord: boolean): Motion => ({
  ...fall,
  pose: (time) => {
    const { all = {}, ...others } = fall.pose(time);
    // A lord doesn't give way: he falls where he stands.
    const x = isLord ? Math.max(0, all.x ?? 0) : (all.x ?? 0);
    return { ...others, all: { ...all, x }, might: { fade: time / fall.seconds } };
  },
  shows: { shutEyes: [[0, fall.seconds + 1]] },
});
