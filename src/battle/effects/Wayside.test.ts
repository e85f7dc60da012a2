import { Texture } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { Wayside } from '#battle/effects/Wayside';
import { ManualPlatform } from '#engine/ManualPlatform';
import { playFrames } from '#test/frames';

vi.mock('#ui/pictures', () => ({ loadPicture: async () => Texture.WHITE, pictureNow: () => Texture.WHITE }));

test('grass keeps the colour of its land when the light on all that stands on the field changes', () => {
  const [machine, restore] = ManualPlatform.install();
  const green = 0x40a060;
  const way = new Wayside({
    pictures: ['nearGrass'],
    y: 0,
    size: 1,
    gap: 50,
    reach: 400,
    pace: 1,
    tint: green,
  });
  way.setOut();
  way.start();
  playFrames(machine, 200);
  way.tint = 0xffffff;
  expect(way.children.map(({ tint }) => tint)).toEqual(way.children.map(() => green));
  expect(way.children.length).toBeGreaterThan(1);
  way.destroy({ children: true });
  restore();
});
