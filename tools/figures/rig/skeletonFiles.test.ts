/*
 * Writes the files of a small rig, reads them back with the engine's own readers, and compares the
 * poses played from them with those that the motions give. No motion mentions the rig's tail, so
 * whatever it turns comes from followThrough.
 */
import { expect, test } from 'vitest';
import { Bone, Pose } from '#engine/skeleton/Pose';
import { readAtlas } from '#engine/skeleton/readAtlas';
import { readSkeleton } from '#engine/skeleton/readSkeleton';
import { beats, cycle, wave } from '#tools/figures/rig/motions';
import { piece } from '#tools/figures/rig/piece';
import type { Rig } from '#tools/figures/rig/Rig';
import { skeletonFiles } from '#tools/figures/rig/skeletonFiles';
import { rect } from '#tools/pictures/drawing/svg';

/**
 * Swing loops and Jump ends, so both kinds of tolerance and of follow-through are run.
 */
const rig: Rig = {
  scale: 2,
  width: 40,
  height: 100,
  bones: [{ name: 'arm', joint: [10, -50] }],
  chains: [{ name: 'tail', parent: 'arm', from: [10, -50], to: [10, 0], links: 2, spring: 8 }],
  pieces: [
    piece('arm', 'arm', rect(0, -60, 20, 20, 0, '#ff0000')),
    piece('tail', 'tail', rect(5, -50, 10, 50, 0, '#00ff00')),
  ],
  motions: {
    Swing: cycle(1, { arm: { turn: wave(30), y: wave(10, 0.25) } }),
    Jump: beats([0, 0.2, 0.6], ['out', 'in'], { arm: { y: [0, -80, 0], turn: [0, 90, 0] } }),
  },
};

// The skeleton is cached under a hash of its rig; were the poses missing from it, 31 would get the
// file of 30.
test('a pose that has changed changes the file', async () => {
  const jsonOf = async (turn: number) => {
    const motions = { Swing: cycle(1, { arm: { turn: wave(turn) } }) };
    return (await skeletonFiles('one', { ...rig, motions })).json;
  };
  expect(await jsonOf(30)).not.toBe(await jsonOf(31));
});

test('a figure moves as it is told, and what hangs on it follows', async () => {
  const { json, atlas } = await skeletonFiles('one', rig);
  const { data } = readSkeleton(JSON.parse(json), readAtlas(atlas));
  // Where a bone's numbers begin in the pose's flat row.
  const indexOf = (name: string) => data.bones.findIndex((bone) => bone.name === name) * Bone.size;
  const [arm, tail] = [indexOf('arm'), indexOf('tail1')];
  const swings: number[] = [];
  for (const [name, motion] of Object.entries(rig.motions)) {
    const { timelines, duration } = data.animations.get(name)!;
    expect(duration).toBe(motion.seconds);
    for (let time = 0; time < duration; time += 0.05) {
      const pose = new Pose(data);
      for (const timeline of timelines) timeline(pose, time);
      const { turn = 0, y = 0 } = motion.pose(time).arm;
      // The file counts upwards and turns the other way.
      expect(Math.abs(pose.numbers[arm + Bone.rotation] + turn)).toBeLessThan(1.5);
      // The joint at -50 stands 50 up in the file; the scale of 2 lies on the stand and does not
      // enter. In Jump the arm may miss 0.2 * 6 = 1.2 units, within the 1.5.
      expect(Math.abs(pose.numbers[arm + Bone.y] - 50 + y)).toBeLessThan(1.5);
      swings.push(pose.numbers[tail + Bone.rotation]);
    }
  }
  expect(Math.max(...swings.map(Math.abs))).toBeGreaterThan(5);
});
