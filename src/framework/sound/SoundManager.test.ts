/*
 * Tests the sound manager with sounds and channels held in memory, through loading, pausing,
 * switching, limits and cache clearing. The replaced loader answers through a promise, so a test
 * awaits `loaded` before it expects a new sound to play. What is heard is read from the shared
 * `playing` list, which a channel enters on play and leaves on stop or finish. Each test builds a
 * new manager, but the limiter is shared by them all.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { resources } from '#engine/ResourceStore';
import type { SoundChannel, SoundResource } from '#engine/sound/SoundResource';
import { useSoundLoader } from '#engine/sound/soundLoader';
import { SoundManager } from '#framework/sound/SoundManager';

class TestSound implements SoundResource {
  released = false;

  constructor(readonly key: string) {}

  get playing(): boolean {
    // The sweep reads this to renew the use time, so a sound counts as used while one of its
    // channels is in the list.
    return playing.some((channel) => channel.key === this.key);
  }

  play(position: number, loops: number): SoundChannel {
    const channel = new TestChannel(this.key, position, loops);
    playing.push(channel);
    return channel;
  }

  release(): void {
    this.released = true;
  }
}

class TestChannel implements SoundChannel {
  /**
   * Not reset between tests, so no two channels share a hash code, the key under which
   * `SoundEffect` keeps them.
   */
  readonly hashCode = ++channels;
  volume = 1;
  onComplete: (() => void) | null = null;

  constructor(
    readonly key: string,
    public position: number,
    public loops: number,
  ) {}

  stop(): void {
    playing = playing.filter((channel) => channel !== this);
  }

  finish(): void {
    // Leaves the list before the callback, which may start the background track again; the list
    // then shows that track alone.
    this.stop();
    this.onComplete?.();
  }
}

const host = globalThis as Record<string, unknown>;
let start = 0;
let channels = 0;
let playing: TestChannel[] = [];
let sounds: TestSound[] = [];
let machine: ManualPlatform;
let manager: SoundManager;
let restore: (() => void)[] = [];

beforeEach(() => {
  playing = [];
  sounds = [];
  let restoreMachine: () => void;
  [machine, restoreMachine] = ManualPlatform.install();
  // The limiter lives on from test to test, so time must too.
  machine.time = start += 1_000_000;
  const restoreLoader = useSoundLoader(async (url) => {
    if (url === 'missing') throw new Error('missing');
    sounds.push(new TestSound(url));
    return sounds.at(-1)!;
  });
  restore = [restoreMachine, restoreLoader];
  // The address equals the key, so the tests can compare a sound's `key` with the name they asked
  // for.
  for (const key of ['home', 'shop', 'win', 'coin', 'attack', 'missing']) resources.declare(key, 'sound', key);
  manager = new SoundManager();
  // A new manager has both switches off, and every play would return early.
  manager.setBgOn(true);
  manager.setEffectOn(true);
});

afterEach(() => {
  for (const run of restore) run();
  for (const flag of ['__MERROW_HARMONY_SINGLE_STREAM__', '__MERROW_SILENCE_WEBVIEW_AUDIO__']) delete host[flag];
});

/**
 * Promise callbacks that are due run before the immediate one, so a load begun earlier has arrived
 * by then.
 */
const loaded = () => new Promise((resolve) => setImmediate(resolve));
const heard = () => playing.map((channel) => channel.key);

/** Plays the effect once so that its sound is in the cache, and lets it end. */
async function warm(key: string) {
  manager.playEffect(key);
  await loaded();
  playing.find((channel) => channel.key === key)!.finish();
  // Goes past the limiter's gap between two plays of one key, which is 160 ms at most.
  machine.advance(1000);
}

test('a track starts when it is loaded, with the volume and the loops it was asked for', async () => {
  manager.setBgVolume(0.3);
  manager.playBg('win', 1);
  expect(heard()).toEqual([]);
  await loaded();
  expect(playing).toMatchObject([{ key: 'win', volume: 0.3, position: 0, loops: 1 }]);
});

test('only the latest of two tracks that load starts', async () => {
  manager.playBg('home');
  manager.playBg('shop');
  // Both sounds get loaded and cached, but `loadedPlay` starts just the one whose key is current.
  await loaded();
  expect(heard()).toEqual(['shop']);
});

test('a paused track goes on where it was, with the loops still due', async () => {
  manager.playBg('win', 3);
  await loaded();
  Object.assign(playing[0], { position: 2.5, loops: 2 });
  manager.pauseBg();
  // The channel is gone by now, so a second pause that took effect would replace the kept 2.5 with
  // 0.
  manager.pauseBg();
  manager.playBg('win', 3);
  expect(heard()).toEqual([]);
  manager.resumeBg();
  expect(playing).toMatchObject([{ position: 2.5, loops: 2 }]);
});

test('a track paused while it loads waits for the resume', async () => {
  manager.playBg('home');
  manager.pauseBg();
  await loaded();
  expect(heard()).toEqual([]);
  manager.resumeBg();
  expect(heard()).toEqual(['home']);
});

test('a track asked for while the app is away is heard when it is back', async () => {
  manager.playBg('home');
  manager.playBg('shop');
  await loaded();
  manager.pauseBg();
  // This track is already cached: it starts and is paused within the same call, and waits at
  // position 0.
  manager.playBg('home');
  expect(heard()).toEqual([]);
  manager.resumeBg();
  expect(heard()).toEqual(['home']);
});

test('a finished track does not resume but can be played again', async () => {
  manager.playBg('win', 1);
  await loaded();
  playing[0].finish();
  manager.pauseBg();
  manager.resumeBg();
  expect(heard()).toEqual([]);
  manager.playBg('win', 1);
  expect(heard()).toEqual(['win']);
});

test('music switched on again repeats the latest track without end', async () => {
  manager.setBgOn(false);
  manager.playBg('win', 1);
  await loaded();
  expect(heard()).toEqual([]);
  expect(machine.stored.get('bgMusicFlag')).toBe('0');
  manager.setBgOn(true);
  await loaded();
  // The 1 belonged to the call made while music was off; switching on passes no count, which
  // becomes 0.
  expect(playing).toMatchObject([{ key: 'win', loops: 0 }]);
});

test.each([
  ['both volumes are 0', () => [manager.setBgVolume(0), manager.setEffectVolume(-1)]],
  ['the host silences the page', () => (host.__MERROW_SILENCE_WEBVIEW_AUDIO__ = true)],
])('nothing starts while %s', async (_, silence) => {
  // In the first row the effect volume of -1 is clamped to 0. One volume above 0 would be enough
  // to let sounds load.
  silence();
  manager.playBg('home');
  manager.playEffect('coin');
  await loaded();
  expect(sounds).toEqual([]);
  expect(manager.currBg).toBe('home');
});

test('an effect that is switched off leaves the limiter alone', async () => {
  await warm('coin');
  manager.setEffectOn(false);
  manager.playEffect('coin');
  manager.setEffectOn(true);
  // No time has passed since the switched-off call. Had that one reached the limiter, this play
  // would fall within the key's gap and be refused.
  manager.playEffect('coin');
  expect(heard()).toEqual(['coin']);
});

test('a new effect cuts the one that plays, and four channels hold four', async () => {
  await warm('coin');
  await warm('attack');
  const play = () => {
    for (const key of ['coin', 'attack']) {
      manager.playEffect(key);
      // 20 ms is longer than the limiter's window of 16, so the channel count alone decides what
      // is cut.
      machine.advance(20);
    }
  };
  play();
  expect(heard()).toEqual(['attack']);
  manager.setMaxEffectChannels(4);
  machine.advance(1000);
  play();
  // The first 'attack' was never finished, so it still holds a channel beside the two new ones.
  expect(heard()).toEqual(['attack', 'coin', 'attack']);
});

test('an effect that loads is heard when it comes soon, else never', async () => {
  manager.playEffect('coin');
  await loaded();
  expect(heard()).toEqual(['coin']);
  manager.playEffect('attack');
  machine.advance(1000);
  await loaded();
  // 'attack' arrives 1000 ms after it was asked for, past the 300 allowed, and 'coin' was cut as
  // soon as 'attack' was asked for.
  expect(heard()).toEqual([]);
});

test('a device with one stream plays the track only between effects', async () => {
  host.__MERROW_HARMONY_SINGLE_STREAM__ = true;
  await warm('coin');
  await warm('attack');
  manager.playBg('home');
  await loaded();
  manager.playEffect('coin');
  machine.advance(20);
  // The new effect reports its start before it cuts the old one, so the depth goes 1, 2, 1 and the
  // track isn't resumed in between.
  manager.playEffect('attack');
  expect(heard()).toEqual(['attack']);
  // An effect that fails to load also cuts the playing one and reports its own end: the depth goes
  // 1, 2, 1, 0 and the track returns.
  manager.playEffect('missing');
  await loaded();
  expect(heard()).toEqual(['home']);

  machine.advance(1000);
  manager.playEffect('coin');
  manager.pauseBg();
  // The depth falls to 0 here, yet the app's own pause still holds the track.
  playing[0].finish();
  expect(heard()).toEqual([]);
  manager.resumeBg();
  expect(heard()).toEqual(['home']);
});

test('a sound unused for three minutes is released, the current track never', async () => {
  manager.playBg('home');
  await warm('coin');
  manager.pauseBg();
  // The extra minute is one sweep interval, so a sweep comes after the time is up. The paused
  // track is just as old and is kept by `checkCanClear` alone.
  machine.advance(SoundManager.CLEAR_TIME + 60_000);
  expect(sounds.map(({ key, released }) => [key, released])).toEqual([
    ['home', false],
    ['coin', true],
  ]);
  manager.playEffect('coin');
  await loaded();
  expect(heard()).toEqual(['coin']);
});
