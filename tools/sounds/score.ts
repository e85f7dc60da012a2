import type { Instrument } from '#tools/sounds/instruments/instrument';

export interface Score {
  beatsPerMinute: number;
  beatsPerBar: number;
  /** A loop ends where it begins; anything else rings out. */
  loops: boolean;
  parts: Part[];
}

export interface Part {
  instrument: Instrument;
  level: number;
  /** From -1, left, to 1, right. */
  pan: number;
  /** The share that goes into the hall. */
  hall: number;
  /** The beats of a note that doesn't say its own; 1 when none is given. */
  unit?: number;
  bars: string[];
}

export interface Note {
  /** Since the start of the score. */
  beat: number;
  beats: number;
  frequency: number;
  loudness: number;
  slide: number;
}

const DYNAMICS: Record<string, number> = { pp: 0.3, p: 0.42, mp: 0.55, mf: 0.7, f: 0.85 };
const STEPS: Record<string, number> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
const SLIDES: Record<string, number> = { '^': -2, _: 2 };

/** Beats between the notes of a chord: the hand runs over the strings. */
const SPREAD = 0.03;

/**
 * Reads the bars of a part. A bar is a row of notes: `A4` one unit long, `A4:2` two beats, `A2+E3` together, `-` a
 * rest, `^A4` slid into from below, `_A4` from above, `A4~` rolled. `pp`, `p`, `mp`, `mf` and `f` hold until the next.
 */
export function notesOf({ bars, unit = 1 }: Part, beatsPerBar: number): Note[] {
  const notes: Note[] = [];
  let loudness = DYNAMICS.mp;
  for (const [index, bar] of bars.entries()) {
    let beat = index * beatsPerBar;
    for (const word of bar.split(/\s+/).filter(Boolean)) {
      if (DYNAMICS[word]) {
        loudness = DYNAMICS[word];
        continue;
      }
      const [pitches, length] = word.split(':');
      const beats = length ? Number(length) : unit;
      if (pitches !== '-')
        notes.push(
          ...pitches.split('+').flatMap((pitch, finger) => played(pitch, beat + finger * SPREAD, beats, loudness)),
        );
      beat += beats;
    }
    const rest = (index + 1) * beatsPerBar - beat;
    if (Math.abs(rest) > 1e-6) throw new Error(`${rest} beats are missing in bar ${index + 1}: ${bar}`);
  }
  return notes;
}

function played(pitch: string, beat: number, beats: number, loudness: number): Note[] {
  const [, slide, name, roll] = /^([\^_]?)([A-G][#b]?\d)(~?)$/.exec(pitch) ?? [];
  if (!name) throw new Error(`not a note: ${pitch}`);
  const note = { beat, beats, loudness, frequency: frequencyOf(name), slide: SLIDES[slide] ?? 0 };
  if (!roll) return [note];
  const strokes = Math.round(beats * 6);
  return Array.from({ length: strokes }, (_, index) => ({
    ...note,
    beat: beat + (index * beats) / strokes,
    beats: beats / strokes,
    loudness: loudness * (0.55 + (0.3 * index) / strokes),
  }));
}

export function frequencyOf(name: string): number {
  const sign = { '#': 1, b: -1 }[name[1]] ?? 0;
  const semitones = STEPS[name[0]] + sign + 12 * Number(name.at(-1));
  return 440 * 2 ** ((semitones - 57) / 12);
}
