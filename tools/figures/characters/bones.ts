/*
 * Lays out a figure's skeleton from the joints of its stance: bones turn about their joints and
 * take along those that name them as parent.
 */
import type { Stance } from '#tools/figures/characters/stance';
import type { Bone } from '#tools/figures/rig/Rig';

/**
 * Joints are points of the drawing at rest, not offsets from the parent. Parents stand before
 * their children in the list.
 */
export function bonesOf({ hips, neck, crown, strike, tip, nock, weapon, size, frontArm, backArm }: Stance): Bone[] {
  const [hipsX, hipsY] = hips;
  // Half the string's length. Without a string it is 0, and both string bones sit on the nock.
  const end = (weapon.string?.y ?? 0) * size;
  // The flare of a cast starts at the weapon's tip and swings with it; otherwise it hangs on
  // `all`, so that no arm moves it.
  return [
    { name: 'ground', joint: [0, 0] },
    { name: 'all', joint: [0, 0] },
    { name: 'aura', joint: [0, 0] },
    { name: 'backLeg', parent: 'all', joint: [hipsX - 12, hipsY + 4] },
    { name: 'frontLeg', parent: 'all', joint: [hipsX + 16, hipsY + 4] },
    { name: 'hips', parent: 'all', joint: hips },
    { name: 'chest', parent: 'hips', joint: hips },
    { name: 'head', parent: 'chest', joint: neck, lag: 0.05 },
    { name: 'stars', parent: 'head', joint: crown },
    { name: 'backArm', parent: 'chest', joint: backArm.shoulder },
    { name: 'backHand', parent: 'backArm', joint: backArm.elbow },
    { name: 'other', parent: 'backHand', joint: backArm.hand },
    { name: 'frontArm', parent: 'chest', joint: frontArm.shoulder },
    { name: 'frontHand', parent: 'frontArm', joint: frontArm.elbow },
    { name: 'weapon', parent: weapon.floats ? 'chest' : 'frontHand', joint: frontArm.hand },
    { name: 'stringTop', parent: 'weapon', joint: [nock[0], nock[1] - end] },
    { name: 'stringFoot', parent: 'weapon', joint: [nock[0], nock[1] + end] },
    { name: 'arrow', parent: 'weapon', joint: nock },
    { name: 'floating', parent: 'all', joint: strike, lag: 0.12 },
    weapon.fight === 'cast'
      ? { name: 'flare', parent: 'weapon', joint: tip }
      : { name: 'flare', parent: 'all', joint: strike },
  ];
}
