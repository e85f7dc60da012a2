/*
 * Holds the score of a loop of 16 bars, about 39 seconds at 98 beats a minute. The strings below
 * are bars of accompaniment that the zither part puts in a row, while the other parts write theirs
 * out. All parts share one harmony bar by bar, so a chord changed in one place has to be changed
 * in the bass as well. The drum repeats a group of four bars whose last one differs.
 */
import { block, drum } from '#tools/sounds/instruments/percussion';
import { guqin, guzheng, pipa } from '#tools/sounds/instruments/strings';
import { dizi } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/**
 * Eight notes of half a beat fill the 4 beats, but only in a part whose unit is 0.5. At a unit of
 * 1 the bar would last 8 beats and notesOf would throw. Every second note is the same E3, and the
 * others rise to C4 and return.
 */
const Am = 'A2 E3 A3 E3 C4 E3 A3 E3';
const F = 'F2 C3 A3 C3 C4 C3 A3 C3';
/**
 * Only G and D sound here, without the B that would make the chord major.
 */
const G = 'G2 D3 G3 D3 D4 D3 G3 D3';
const Em = 'E2 B2 G3 B2 D4 B2 G3 B2';
/**
 * It begins on D3, not in the octave of the other figures, and the bass puts a D2 under it. The
 * `mf` set before it in bar 13 also holds for the Em that follows.
 */
const Dm = 'D3 A3 D4 A3 E4 A3 D4 A3';

/** Two masters greet each other before the duel: a steady step, proud and without haste. */
export const arena: Score = {
  beatsPerMinute: 98,
  beatsPerBar: 4,
  loops: true,
  parts: [
    {
      instrument: pipa,
      level: 0.79,
      pan: 0.25,
      hall: 0.28,
      unit: 0.5,
      bars: [
        ...['mf A4:1.5 C5 D5:1 E5:1', 'G5 E5 D5:1 C5:1 D5:1', 'E5:1 D5 C5 A4:2', 'mp G4 A4 C5 D5 E5~:2'],
        ...['mf A4:1.5 C5 D5:1 E5:1', 'A5 G5 E5:1 D5:1 E5:1', 'G5:1 E5 D5 C5:1 D5:1', 'A4:2 A4~:2'],
        ...['p -:2 A4 C5 D5:1', '-:2 D5 C5 A4:1', '-:2 G4 A4 C5:1', '-:2 E5 D5 B4:1'],
        ...['mf D5 E5 G5:1 E5 D5 C5:1', 'E5 G5 A5:1 G5 E5 D5:1', 'mp C5 D5 E5 D5 C5 A4 G4:1', 'A4:2 A4~:2'],
      ],
    },
    {
      instrument: dizi,
      level: 0.49,
      pan: -0.25,
      hall: 0.5,
      unit: 0.5,
      bars: [
        ...['-:4', '-:4', '-:4', '-:4'],
        ...['-:4', '-:4', '-:4', 'mp -:2 E5 G5 A5:1'],
        ...['mf ^C6:2 A5:1 G5:1', 'A5:1.5 G5 E5:2', 'D5:1 E5 G5 ^E5:2', 'G5 A5 B5:1 ^E5:2'],
        ...['p A5:4', '^G5:4', 'E5:2 D5:2', '^E5:3 -:1'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.35,
      pan: -0.2,
      hall: 0.2,
      unit: 0.5,
      bars: [...[`mp ${Am}`, Em, F, G], ...[Am, Em, F, Am], ...[F, G, Dm, Em], ...[`mf ${Dm}`, Em, `mp ${F}`, Am]],
    },
    {
      instrument: guqin,
      level: 0.42,
      pan: 0,
      hall: 0.12,
      unit: 0.5,
      bars: [
        ...['mf A2:1.5 A2 E2:2', 'E2:1.5 E2 E2:2', 'F2:1.5 F2 C2:2', 'G2:1.5 G2 D2:2'],
        ...['A2:1.5 A2 E2:2', 'E2:1.5 E2 E2:2', 'F2:1.5 F2 G2:2', 'A2:4'],
        ...['F2:1.5 F2 C2:2', 'G2:1.5 G2 D2:2', 'D2:1.5 D2 A2:2', 'E2:1.5 E2 E2:2'],
        ...['D2:1.5 D2 A2:2', 'E2:1.5 E2 E2:2', 'F2:1.5 F2 G2:2', 'A2:4'],
      ],
    },
    {
      instrument: drum,
      level: 0.9,
      pan: 0,
      hall: 0.25,
      unit: 0.5,
      bars: Array(4)
        .fill(['mf E2:1.5 p E2 mp E2:1 p B2:1', 'mf E2:1.5 p E2 mp E2 p B2 B2:1'])
        .flatMap(([step, turn]) => [step, step, step, turn]),
    },
    {
      instrument: block,
      level: 0.72,
      pan: 0.4,
      hall: 0.35,
      unit: 0.5,
      bars: Array(16).fill('p -:1 E5 - -:1 E5 pp E5'),
    },
  ],
};
