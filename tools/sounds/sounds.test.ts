/*
 * Checks the tables of sounds against the resource config and the disk, and the scores against the
 * rules of the bar reader. No sound is computed here.
 */
import { existsSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { ResourceConfig } from '#engine/ResourceStore';
import { effects } from '#tools/sounds/effects';
import { music } from '#tools/sounds/music';
import { notesOf } from '#tools/sounds/score';
import config from '../../resource/sound.res.json';

const { groups, resources } = config as ResourceConfig;

test('every sound is declared, in a group and installed', () => {
  const declared = Object.keys(resources);
  expect(declared).toEqual(expect.arrayContaining([...Object.keys(music), ...Object.keys(effects)]));
  // Both lists are sorted, so only their content counts: a sound in no group or in two fails, as
  // does a group that names an undeclared one.
  expect(Object.values(groups).flat().sort()).toEqual(declared.sort());
  expect(Object.values(resources).filter(({ url }) => !existsSync(`resource/${url}`))).toEqual([]);
});

test('the bars of all parts of a track are full', () => {
  for (const { parts, beatsPerBar } of Object.values(music)) {
    expect(new Set(parts.map((part) => part.bars.length)).size).toBe(1);
    // No expectation is needed, since notesOf throws at a bar that is too short, too long or holds
    // an unreadable note.
    for (const part of parts) notesOf(part, beatsPerBar);
  }
});

test('a bar is read as notes with their time, pitch and loudness', () => {
  const part = { ...music.home.parts[0], unit: 0.5, bars: ['p A4 - f ^A3+E4:1', 'A5~:1 C4:1'] };
  const notes = notesOf(part, 2);
  // One A4, two notes of the chord, six strokes of the roll (1 beat * 6) and the C4; the rest adds
  // none.
  expect(notes).toHaveLength(10);
  expect(notes[0]).toEqual({ beat: 0, beats: 0.5, frequency: 440, loudness: 0.42, slide: 0 });
  expect(notes[1]).toEqual({ beat: 1, beats: 1, frequency: 220, loudness: 0.85, slide: -2 });
  expect(notes[3]).toMatchObject({ beat: 2, frequency: 880 });
  expect(notes.at(-1)!.beat).toBe(3);
  expect(() => notesOf({ ...part, bars: ['A4:1'] }, 2)).toThrow('1 beats are missing in bar 1');
});
