/*
 * Checks that taps share one loaded sound, with a mock loader that counts its calls.
 */
import { expect, test, vi } from 'vitest';
import { resources } from '#engine/ResourceStore';
import { useSoundLoader } from '#engine/sound/soundLoader';
import { playClick } from '#framework/sound/playClick';

test('all taps share one sound', async () => {
  resources.declare('click', 'sound', 'click.wav');
  const channel = { volume: 1 };
  const play = vi.fn(() => channel);
  const load = vi.fn(async () => ({ play }));
  const restore = useSoundLoader(load as never);
  // The volume of 0 returns early, which leaves two plays from one load; the shared channel ends
  // with the last volume, 0.3.
  for (const volume of [0.2, 0, 0.3]) await playClick(volume);
  expect([load.mock.calls.length, play.mock.calls.length, channel.volume]).toEqual([1, 2, 0.3]);
  restore();
});
