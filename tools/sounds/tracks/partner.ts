/*
 * Holds the score of a loop of 12 bars, about 44 seconds at 66 beats a minute. The old zither
 * leads the first four bars, the flute the next four with short replies in the second half of each
 * bar, and both play in the last four. Below them the great zither moves from the calm figures to
 * the running ones.
 */
import { guqin, guzheng } from '#tools/sounds/instruments/strings';
import { sheng, xiao } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/**
 * Eight halves, up to C4 and back the same way; the part that plays it must have a unit of 0.5.
 */
const Am = 'A2 C3 G3 A3 C4 A3 G3 C3';
const Bb = 'Bb2 F3 A3 C4 D4 C4 A3 F3';
const C = 'C3 G3 C4 D4 G4 D4 C4 G3';
const Dm = 'D3 A3 C4 D4 F4 D4 C4 A3';

/**
 * Four halves and a note held for 2 beats make 4. F has no running form: the last bar of the part
 * writes out its own, which ends on F4 and leads back to this one.
 */
const calmF = 'F2 C3 F3 A3 C4:2';
const calmAm = 'A2 C3 G3 A3 C4:2';
const calmBb = 'Bb2 F3 A3 C4 D4:2';

/** Tea between friends: the old zither speaks, the flute answers, at the end they speak together. */
export const partner: Score = {
  beatsPerMinute: 66,
  beatsPerBar: 4,
  loops: true,
  parts: [
    {
      instrument: guqin,
      level: 0.8,
      pan: 0.2,
      hall: 0.35,
      bars: [
        ...['mf C4 D4 F4:1.5 G4:0.5', '^A4:2 G4 F4', 'G4:1.5 A4:0.5 F4 D4', '^G4:3 -'],
        ...['p -:2 A4 G4', '-:2 F4 D4', '-:2 G4 F4', '-:2 ^C4:2'],
        ...['mf D4 F4 G4:1.5 A4:0.5', 'G4 F4:0.5 D4:0.5 C4:2', 'mp D4 F4 G4 F4', 'F4:4'],
      ],
    },
    {
      instrument: xiao,
      level: 0.56,
      pan: -0.25,
      hall: 0.5,
      bars: [
        ...['-:4', '-:4', '-:4', 'p -:2 C5 D5'],
        ...['mp F5:1.5 G5:0.5 ^A5:2', 'G5 F5 D5:2', 'mf F5:1.5 D5:0.5 C5 D5', 'mp ^C5:3 -'],
        ...['mp F5:2 D5:2', 'E5:0.5 D5:0.5 C5 A4:2', 'p A4 C5 D5:1.5 C5:0.5', 'C5:3 -'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.42,
      pan: -0.1,
      hall: 0.3,
      unit: 0.5,
      bars: [
        ...[`p ${calmF}`, calmAm, calmBb, C],
        ...[`mp ${Dm}`, Am, Bb, C],
        ...[Bb, C, `p ${Bb}`, 'F2 C3 F3 G3 A3 C4 F4:1'],
      ],
    },
    {
      instrument: sheng,
      level: 0.11,
      pan: 0,
      hall: 0.7,
      bars: [
        ...['p A3+C4:4', 'A3+C4:4', 'F3+D4:4', 'G3+D4:4'],
        ...['mp A3+D4:4', 'A3+C4:4', 'F3+D4:4', 'G3+C4:4'],
        ...['F3+D4:4', 'G3+C4:4', 'p F3+D4:4', 'pp F3+C4:4'],
      ],
    },
  ],
};
