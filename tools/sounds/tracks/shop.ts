/*
 * Scores a looping tune of 16 bars in 4/4 for five instruments, each part with its own level, pan
 * and hall. A part is a list of bar strings, and the bars of one index sound together, so every
 * part needs the same number of bars, each filling four beats. The accompaniment figures are
 * constants, since they recur through the guzheng part.
 */
import { block } from '#tools/sounds/instruments/percussion';
import { guqin, guzheng, pipa } from '#tools/sounds/instruments/strings';
import { dizi } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/**
 * Eight notes without a length of their own: at the guzheng's unit of 0.5 they fill 8 × 0.5 = 4
 * beats, one bar. The figures hold notes only, so a dynamic mark is put before them where they are
 * used, as in `p ${D}`.
 */
const D = 'D3 A3 F#4 A3 D4 A3 E4 A3';
const Bm = 'B2 F#3 D4 F#3 B3 F#3 E4 F#3';
const G = 'G2 D3 B3 D3 G3 D3 A3 D3';
const A = 'A2 E3 B3 E3 A3 E3 D4 E3';
/**
 * Returns to A2 on every second note, where the other figures return to the D3, E3, F#3 or A3
 * above their bass.
 */
const Fm = 'F#2 A2 E3 A2 F#3 A2 E3 A2';

/** A market lane in the hills: the lute hops, the side-blown flute answers. */
export const shop: Score = {
  beatsPerMinute: 92,
  beatsPerBar: 4,
  loops: true,
  parts: [
    {
      instrument: pipa,
      level: 0.62,
      pan: 0.25,
      hall: 0.25,
      unit: 0.5,
      bars: [
        ...['mf D5 E5 F#5:1 A5:1 F#5:1', 'E5 F#5 D5:1 B4:2', 'mp D5 E5 D5 B4 A4:1 B4:1', 'E5:1.5 D5 E5:2'],
        ...['mf D5 E5 F#5:1 A5:1 F#5:1', 'B5 A5 F#5:1 E5:1 D5:1', 'mp B4 D5 E5:1 F#5 E5 D5 B4', 'D5:2 A4 B4 D5:1'],
        ...['p -:2 D5 B4 -:1', '-:2 E5 B4 -:1', '-:2 F#5 E5 -:1', '-:2 D5 E5 F#5:1'],
        ...['p -:4', '-:2 A5 F#5 -:1', '-:4', 'mp A4 B4 D5 E5 F#5 A5 B5 A5'],
      ],
    },
    {
      instrument: dizi,
      level: 0.41,
      pan: -0.25,
      hall: 0.45,
      unit: 0.5,
      bars: [
        ...['-:4', '-:4', '-:4', 'p -:2 A5 B5 A5:1'],
        ...['-:4', '-:4', '-:4', '-:4'],
        ...['mp B5:1.5 A5 F#5:1 A5:1', 'E5:1.5 F#5 ^A5:2', 'F#5 A5 F#5 E5 D5:1 E5:1', 'B4:1.5 D5 F#5:2'],
        ...['E5:1 D5 B4 D5:1 E5:1', 'A5 F#5 E5:1 D5:1 E5:1', 'p ^D5:3 -:1', '-:4'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.29,
      pan: -0.15,
      hall: 0.2,
      unit: 0.5,
      bars: [...[`p ${D}`, Bm, G, A], ...[D, Bm, G, D], ...[`mp ${G}`, A, Fm, Bm], ...[G, A, `p ${D}`, D]],
    },
    {
      instrument: guqin,
      level: 0.38,
      pan: 0,
      hall: 0.12,
      bars: [
        ...['mp D2:2 A2:2', 'B2:2 F#2:2', 'G2:2 D2:2', 'A2:2 E2:2'],
        ...['D2:2 A2:2', 'B2:2 F#2:2', 'G2:2 A2:2', 'D2:4'],
        ...['G2:2 D2:2', 'A2:2 E2:2', 'F#2:2 A2:2', 'B2:2 F#2:2'],
        ...['G2:2 D2:2', 'A2:2 E2:2', 'D2:2 A2:2', 'D2:4'],
      ],
    },
    {
      instrument: block,
      level: 0.58,
      pan: 0.4,
      hall: 0.3,
      unit: 0.5,
      bars: Array(8).fill(['pp - A5 - A5 - A5 - A5', 'p - A5 - A5 - A5 E5 A5']).flat(),
    },
  ],
};
