/*
 * Checks finished figures by working out where points of the drawing are at a given time. `moved`
 * carries a point from its bone up through the parents, and most tests compare such places, like
 * hands with string and shaft, around the hit or the fall. The last one reads the turns of all
 * partners' motions frame by frame.
 */
import { expect, test } from 'vitest';
import { character } from '#tools/figures/characters/character';
import type { Pose, Rig } from '#tools/figures/rig/Rig';
import { jointsOf } from '#tools/pictures/figures/figure';
import { lookById } from '#tools/pictures/figures/looks';
import type { Point } from '#tools/pictures/figures/parts';
import { idsOf } from '#tools/pictures/gameObjects';

const distance = ([x, y]: Point, [toX, toY]: Point) => Math.hypot(toX - x, toY - y);

/** Where a point of the drawing that the bone carries has gone. */
function moved({ bones }: Rig, pose: Pose, name: string | undefined, [x, y]: Point): Point {
  const bone = bones.find((one) => one.name === name);
  // Ends the climb: above a bone without a parent, nothing moves the point any further.
  if (!bone) return [x, y];
  const [jointX, jointY] = bone.joint;
  const { turn = 0, x: dx = 0, y: dy = 0, stretch = 0 } = pose[bone.name] ?? {};
  // Stretching makes longer and thinner: at 0.25, a point 10 to the right and 20 down goes to 8
  // and 25.
  const [right, down] = [(x - jointX) / (1 + stretch), (y - jointY) * (1 + stretch)];
  const [cos, sin] = [Math.cos((turn * Math.PI) / 180), Math.sin((turn * Math.PI) / 180)];
  // Joints are given in the drawing at rest, so the parent can take the moved point as if it were
  // drawn there.
  return moved(rigOf(bones), pose, bone.parent, [
    jointX + dx + right * cos - down * sin,
    jointY + dy + right * sin + down * cos,
  ]);
}
const rigOf = (bones: Rig['bones']) => ({ bones }) as Rig;

test('an archer draws the string to the cheek; it goes with the fingers and lets go with the hit', () => {
  const look = lookById('102018')!;
  const [rig, { backArm, neck }] = [character(look), jointsOf(look)];
  const { pose, events } = rig.motions.Attack;
  const hit = events!.OnAttack;
  const jointOf = (name: string) => rig.bones.find((bone) => bone.name === name)!.joint;
  const nock = jointOf('arrow');
  const seen = (time: number) => {
    const now = pose(time);
    // Each of the three bones carries the nock, so their points meet as long as string and arrow
    // hold together.
    const ends = ['stringTop', 'stringFoot', 'arrow'].map((name) => moved(rig, now, name, nock));
    const fingers = moved(rig, now, 'backHand', backArm.hand);
    return {
      gap: Math.max(...ends.map((end) => distance(end, fingers))),
      toCheek: distance(fingers, moved(rig, now, 'chest', neck)),
    };
  };
  expect(seen(hit - 0.04).gap).toBeLessThan(1);
  expect(seen(hit - 0.04).toCheek).toBeLessThan(30);
  // `gap` is the largest of three: before the hit all ends have to be at the fingers, now a single
  // one far away is enough.
  expect(seen(hit + 0.03).gap).toBeGreaterThan(30);
});

test.each(['102002', '102003', '102013'])('both hands of %s are on the shaft when the hit lands', (id) => {
  const look = lookById(id)!;
  const [rig, { frontArm, backArm }] = [character(look), jointsOf(look)];
  const { pose, events } = rig.motions.Attack;
  const now = pose(events!.OnAttack);
  const [x, y] = frontArm.hand;
  const grip = moved(rig, now, 'weapon', [x, y]);
  const hand = moved(rig, now, 'backHand', backArm.hand);
  // Too close, and one hand would lie on the other; too far, and the back hand would have left the
  // weapon.
  expect(distance(grip, hand)).toBeGreaterThan(10);
  expect(distance(grip, hand)).toBeLessThan(60);
});

test.each([1, 2, 3, 10, 11, 28, 34, 39, 43, 44, 53, 63].map((number) => String(102_000 + number)))(
  'the weapon of %s has reached out when the hit lands, and was drawn back before',
  (id) => {
    const look = lookById(id)!;
    const [rig, { frontArm }] = [character(look), jointsOf(look)];
    for (const { pose, seconds, events } of [rig.motions.Attack, rig.motions.Skill1]) {
      const [hit] = Object.values(events!);
      const reachAt = (time: number) => moved(rig, pose(time), 'frontHand', frontArm.hand)[0];
      const reaches = Array.from({ length: 61 }, (_, i) => reachAt((i * seconds) / 60));
      // The least counts only before the hit, the most over the whole motion. With 0.8 seconds and
      // a hit at 0.45, the slice ends before sample 33, so the last one is at about 0.43.
      const [least, most] = [Math.min(...reaches.slice(0, Math.floor((60 * hit) / seconds))), Math.max(...reaches)];
      // If the hand goes from 20 to 100, it has to be beyond 80 at the hit.
      expect(reachAt(hit) - least).toBeGreaterThan(0.75 * (most - least));
      expect(most - least).toBeGreaterThan(30);
    }
  },
);

test.each(['102001', '102003', '102005'])('%s falls with the weapon in hand, and lies there beside it', (id) => {
  const look = lookById(id)!;
  const [rig, { frontArm }] = [character(look), jointsOf(look)];
  const { pose, seconds } = rig.motions.Dead;
  const gapAt = (time: number) =>
    distance(moved(rig, pose(time), 'weapon', frontArm.hand), moved(rig, pose(time), 'frontHand', frontArm.hand));
  // Turning the weapon in the hand leaves this point where it is, as it is the weapon's own joint;
  // only shifting the weapon opens a gap.
  expect(gapAt(0.3)).toBeLessThan(1);
  expect(gapAt(seconds)).toBeGreaterThan(60);
});

test('nobody turns round on the way, and all end as they began', () => {
  const turnsOf = (pose: Pose) => new Map(Object.entries(pose).map(([bone, { turn = 0 }]) => [bone, turn]));
  const wrong = idsOf('partner').flatMap((id) =>
    Object.entries(character(lookById(id)!).motions).flatMap(([name, { seconds, loops, pose }]) => {
      const frames = Array.from({ length: Math.round(seconds * 60) + 1 }, (_, frame) => turnsOf(pose(frame / 60)));
      // From 170 to -170 degrees is a small step for the eye, but a leap of 340 in the numbers,
      // which would show as a whirl.
      const leaps = frames.flatMap((turns, i) =>
        [...turns].filter(([bone, turn]) => i > 0 && Math.abs(turn - frames[i - 1].get(bone)!) > 180),
      );
      // Loops needn't come to rest, and the dead stay down; all others have to be back within half
      // a degree.
      const left =
        loops || name === 'Dead' ? [] : [...turnsOf(pose(seconds))].filter(([, turn]) => Math.abs(turn) > 0.5);
      return [...leaps, ...left].map(([bone]) => `${id} ${name} ${bone}`);
    }),
  );
  expect(wrong).toEqual([]);
});
