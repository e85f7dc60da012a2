/*
 * Checks how things along the way get their colour and place, with a white texture or none instead
 * of real pictures and with frames played by hand, so that nothing waits for loading or for real
 * time.
 */
import { Texture } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { Wayside } from '#battle/effects/Wayside';
import { ManualPlatform } from '#engine/ManualPlatform';
import { DESIGN_WIDTH } from '#engine/Stage';
import { playFrames } from '#test/frames';

const shown = vi.hoisted(() => ({ isAtHand: true }));
vi.mock('#ui/pictures', () => ({
  loadPicture: async () => Texture.WHITE,
  pictureAtHand: () => (shown.isAtHand ? Texture.WHITE : null),
}));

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
  // Two empty lists would be equal too, so the check above needs things to be there.
  expect(way.children.length).toBeGreaterThan(1);
  way.destroy({ children: true });
  restore();
});

test('what stands along the way comes in from the side, however late its picture is', () => {
  const [machine, restore] = ManualPlatform.install();
  const way = new Wayside({ pictures: ['tree'], y: 0, size: 1, gap: 500, reach: 2000, pace: 1 });
  // Without a picture the way to the next thing goes back to zero, so the late one starts at the
  // edge. The reach shrinks meanwhile and must outlast the wait.
  shown.isAtHand = false;
  way.setOut();
  way.start();
  playFrames(machine, 200);
  expect(way.children).toEqual([]);
  shown.isAtHand = true;
  playFrames(machine, 20);
  expect(way.children.map(({ x }) => x > DESIGN_WIDTH - 40)).toEqual([true]);
  way.destroy({ children: true });
  restore();
});
