/*
 * Checks that a lunge makes up for whatever an animation does to the head. The skeleton here
 * throws its head 300 sideways and 200 down within a second, the clock jumps 700 ms at once, and
 * the face must still be where it was.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Lunge } from '#common/Lunge';
import { SpineType } from '#consts/SpineType';
import { ManualPlatform } from '#engine/ManualPlatform';
import { usePlatform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';
import { SpineSprite } from '#model/SpineSprite';
import { pictureFile } from '#test/pictureFile';

let machine: ManualPlatform;
let restore: () => void;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
});
afterEach(() => restore());

test('however far apart the frames are, a swing throws nobody away from where his face is', async () => {
  const translate = [{ time: 0 }, { time: 1, x: 300, y: -200 }];
  const files = {
    skeleton: { width: 200, height: 400 },
    bones: [{ name: 'root' }, { name: 'head', parent: 'root', y: 300 }],
    animations: { Attack: { bones: { head: { translate } } } },
  };
  usePlatform({
    loadText: async (url) => (url.endsWith('.json') ? JSON.stringify(files) : 'page.png\nsize: 8, 8'),
    loadImage: async () => pictureFile(8, 8),
  });
  const figure = stage.addChild(new SpineSprite(SpineType.CHAR, 'swinger'));
  await figure.createSpine();
  const { skel } = figure.ske!;
  const face = () => {
    const { x, y } = skel.bonePosition('head')!;
    // Skeletons count y upwards and the stage downwards, hence the minus.
    return [figure.x + x, figure.y - y];
  };
  const lunge = new Lunge(figure, 'left', () => ({ x: 0, y: 0 }));
  const before = face();
  skel.play('Attack', { times: 1 });
  machine.advance(700);
  // Set before the ticker steps, so the lunge itself has to bring the pose up to date; at 0 it
  // adds no movement of its own.
  lunge.reach = 0;
  ticker.step();
  // Makes sure the swing has really happened: 0.7 of 300 is about 210. Otherwise the next check
  // would prove nothing.
  expect(skel.bonePosition('head')!.x).toBeGreaterThan(150);
  expect(face()).toEqual(before.map((value) => expect.closeTo(value)));
  figure.reclaim();
});
