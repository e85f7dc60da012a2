/*
 * Drives the sound manager on a simulated mini-game host whose audio contexts do no more than
 * record their state. `wx` is set before the manager is built, since its constructor chooses the
 * back ends. The one test follows a track and an effect from their start to the destruction of
 * their contexts.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import { ticker } from '#engine/Ticker';
import { SoundManager } from '#framework/sound/SoundManager';

class TestAudio {
  src = '';
  loop = false;
  volume = 1;
  startTime = 0;
  state = 'new';
  end = () => {};

  play(): void {
    this.state = 'playing';
  }

  pause(): void {
    this.state = 'paused';
  }

  stop(): void {
    this.state = 'stopped';
  }

  destroy(): void {
    this.state = 'destroyed';
  }

  onEnded(listener: () => void): void {
    this.end = listener;
  }
}

const host = globalThis as { wx?: unknown };
let contexts: TestAudio[] = [];
let machine: ManualPlatform;
let restore: () => void;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  contexts = [];
  // `push` gives the new length, so the index is that of the context just added: the first call
  // returns `contexts[0]`.
  host.wx = { createInnerAudioContext: () => contexts[contexts.push(new TestAudio()) - 1] };
  for (const key of ['win', 'coin']) resources.declare(key, 'sound', `${key}.file`);
});

afterEach(() => {
  delete host.wx;
  restore();
});

test('a mini-game host plays the track and keeps effects until nobody uses them', () => {
  const manager = new SoundManager();
  manager.setBgOn(true);
  manager.setEffectOn(true);
  manager.playBg('win', 1);
  manager.playEffect('coin');
  const [track, effect] = contexts;
  expect(track).toMatchObject({ src: 'win.file', loop: false, volume: 0.5, state: 'playing' });
  expect(effect).toMatchObject({ src: 'coin.file', loop: false, state: 'playing' });

  manager.pauseBg();
  expect(track.state).toBe('paused');
  manager.resumeBg();
  track.end();
  // The ended track was destroyed and let go, so this resume must find nothing to play; otherwise
  // the state would be 'playing' again.
  manager.resumeBg();
  expect(track.state).toBe('destroyed');

  // An age of exactly `CLEAR_TIME` already counts as unused.
  machine.advance(SoundManager.CLEAR_TIME);
  ticker.step();
  expect(effect.state).toBe('destroyed');
});
