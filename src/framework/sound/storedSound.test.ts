/*
 * Checks how stored sound settings reach the sound manager and the UI's sound volume, and what the
 * storage holds afterwards. Volumes are stored as strings on a scale of 100 and used from 0 to 1,
 * so '7' becomes 0.07. Each test fills the storage first and then calls `restoreSound`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ManualPlatform } from '#engine/ManualPlatform';
import { App, type GlobalData } from '#framework/App';
import { restoreSound } from '#framework/sound/storedSound';
import { uiConfig } from '#ui/uiConfig';

let machine: ManualPlatform;
let restore: () => void;

beforeEach(() => {
  [machine, restore] = ManualPlatform.install();
  // These take the place of volumes that are absent or damaged, and show up as 0.5 and 0.4.
  App.GlobalData = { musicVolume: '50', effectVolume: '40' } as GlobalData;
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterEach(() => {
  restore();
  vi.restoreAllMocks();
});

const on = { bgMusicFlag: '1', effectMusicFlag: '1' };

test.each<[string, Record<string, string>, Record<string, string>, number[]]>([
  ['nothing', {}, { ...on, musicVolume: '50', effectVolume: '40' }, [0.5, 0.4, 0.4]],
  [
    'two volumes',
    { musicVolume: '7', effectVolume: '0' },
    { ...on, musicVolume: '7', effectVolume: '0' },
    [0.07, 0, 0],
  ],
  [
    'damaged volumes',
    { musicVolume: 'x', effectVolume: '' },
    { ...on, musicVolume: '50', effectVolume: '40' },
    [0.5, 0.4, 0.4],
  ],
])('with %s stored, sound starts on', (_, before, after, volumes) => {
  machine.stored.clear();
  for (const [key, value] of Object.entries(before)) machine.stored.set(key, value);
  restoreSound();
  // Compares the whole storage, so the replacements must be written back too: 'x' turns into '50'.
  expect(Object.fromEntries(machine.stored)).toEqual(after);
  expect([App.SoundManager.bgVolume, App.SoundManager.effectVolume, uiConfig.soundVolume]).toEqual(volumes);
});

test('what was switched off stays off, and its stored volume as it was', () => {
  const stored = { bgMusicFlag: '0', effectMusicFlag: '0', effectVolume: '80' };
  for (const [key, value] of Object.entries(stored)) machine.stored.set(key, value);
  restoreSound();
  expect([App.SoundManager.bgIsOn, App.SoundManager.effectIsOn, uiConfig.soundVolume]).toEqual([false, false, 0]);
  // With both switches off nothing is written: the '80' survives although the UI volume is 0, and
  // no music volume is added.
  expect(Object.fromEntries(machine.stored)).toEqual(stored);
});
