/*
 * Holds the score of a loop of 16 bars, 48 seconds at 80 beats a minute. The zither repeats the
 * figures below over the bass and the held chords, and grows from `p` to `mf` and back to `mp`.
 * The flute leaves bars 1, 2 and 9 to 11 empty, where the low strings lead. The bell strikes at
 * the start of every other bar and rings through the empty one.
 */
import { bell, drum } from '#tools/sounds/instruments/percussion';
import { guqin, guzheng } from '#tools/sounds/instruments/strings';
import { sheng, xiao } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/**
 * The root returns on every odd note, like a drone, and the notes between move above it. Eight
 * halves make the 4 beats of a bar. The third, Eb, is left out here and comes from the melody
 * parts.
 */
const Cm = 'C3 G3 C3 Bb3 C3 G3 C3 F3';
/**
 * In bars 5, 11 and 13 the held chord below it is Ab3+Eb4, so a change here has to fit those two
 * notes.
 */
const Ab = 'Ab2 Eb3 Ab2 C4 Ab2 Eb3 Ab2 Bb3';
const Bb = 'Bb2 F3 Bb2 C4 Bb2 F3 Bb2 Eb3';
/**
 * Used once, in bar 15, before the closing Cm. It lies lowest of the four, and its last note, Bb2,
 * stays under the C3 that opens the next bar.
 */
const Fm = 'F2 C3 F2 Eb3 F2 C3 F2 Bb2';

/** Something old wakes under the mountain: slow drums, a deep drone, the bell of the gate. */
export const boss: Score = {
  beatsPerMinute: 80,
  beatsPerBar: 4,
  loops: true,
  parts: [
    {
      instrument: xiao,
      level: 0.66,
      pan: 0.2,
      hall: 0.55,
      bars: [
        ...['-:4', '-:4', 'mp ^C5:3 Bb4', 'G4:1.5 Bb4:0.5 ^C5:2'],
        ...['mf ^Eb5:2 F5 Eb5', 'C5:1.5 Bb4:0.5 G4:2', 'F4 G4 Bb4 C5', 'mp ^G4:3 -'],
        ...['-:4', '-:4', '-:4', 'mp -:2 G4 Bb4'],
        ...['mf ^C5:2 Eb5 F5', '^G5:2 F5 Eb5', 'F5:1.5 Eb5:0.5 C5 Bb4', 'mp ^C5:3 -'],
      ],
    },
    {
      instrument: guqin,
      level: 0.9,
      pan: -0.1,
      hall: 0.3,
      bars: [
        ...['f C2+C3:3 Eb3', 'F3 Eb3 ^C3:2', 'mf C2+C3:3 Bb2', '^C3:4'],
        ...['Ab2:2 Eb3:2', 'C2:2 G2:2', 'Bb2:2 F2:2', 'C2+G2:4'],
        ...['f C3 Eb3 F3 G3', 'Bb3 G3 ^F3:2', 'mf Eb3 F3 Eb3 C3', '^C3:4'],
        ...['Ab2:2 Eb3:2', 'Bb2:2 F2:2', 'F2:2 C2:2', 'f C2+G2:4'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.45,
      pan: 0.3,
      hall: 0.25,
      unit: 0.5,
      bars: [
        ...[`p ${Cm}`, Cm, `mp ${Cm}`, Cm],
        ...[`mf ${Ab}`, Cm, Bb, Cm],
        ...[`mp ${Cm}`, Bb, Ab, Cm],
        ...[`mf ${Ab}`, Bb, Fm, `mp ${Cm}`],
      ],
    },
    {
      instrument: drum,
      level: 1.15,
      pan: 0,
      hall: 0.35,
      unit: 0.5,
      bars: Array(4)
        .fill(['mf C2:1.5 p C2 mf C2:2', 'mf C2:1.5 p C2 mf C2 p G2 mp G2 mf G2'])
        .flatMap(([step, roll]) => [step, step, step, roll]),
    },
    {
      instrument: bell,
      level: 0.38,
      pan: -0.4,
      hall: 0.8,
      bars: Array(4).fill(['mf C4:4', '-:4', 'mp G4:4', '-:4']).flat(),
    },
    {
      instrument: sheng,
      level: 0.24,
      pan: 0,
      hall: 0.7,
      bars: [
        ...['mp C3+G3:4', 'C3+G3:4', 'C3+G3:4', 'C3+Bb3:4'],
        ...['mf Ab3+Eb4:4', 'G3+C4:4', 'Bb3+F4:4', 'G3+C4:4'],
        ...['mp C3+G3:4', 'Bb3+F4:4', 'Ab3+Eb4:4', 'G3+C4:4'],
        ...['mf Ab3+Eb4:4', 'Bb3+F4:4', 'F3+C4:4', 'mp C3+G3:4'],
      ],
    },
  ],
};
