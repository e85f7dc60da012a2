/*
 * Holds the score of a loop of 16 bars, about 34 seconds at 112 beats a minute. The zither part is
 * put together from the figures below, and the bass and the held chords follow the same roots.
 * Parts that give no unit count in whole beats, the others in halves, so a bar can't be moved
 * between them unchanged. The flute stays silent until the last beat of bar 8, which leads into
 * the second half.
 */
import { block, drum } from '#tools/sounds/instruments/percussion';
import { guqin, guzheng, pipa } from '#tools/sounds/instruments/strings';
import { dizi, sheng } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/**
 * The root sounds five times in eight notes, twice at the start, which gives the bar its gallop.
 * No loudness is written in the figure, so it takes the last one set in its part: `mp` for the
 * first eight bars, then `mf`.
 */
const Dm = 'D3 D3 A3 D3 F3 D3 A3 D3';
/**
 * The small b after the letter lowers the note by a semitone: Bb2 is 11 - 1 + 24 = 34 semitones,
 * 23 below A4, or about 116.5 Hz.
 */
const Bb = 'Bb2 Bb2 F3 Bb2 D3 Bb2 F3 Bb2';
/**
 * The fifth note is D3 where a plain chord would have E3, so it stays neither major nor minor.
 */
const C = 'C3 C3 G3 C3 D3 C3 G3 C3';
const Gm = 'G2 G2 D3 G2 F3 G2 D3 G2';
/**
 * Used once, in bar 15, to lead back to Dm. Its seventh note is G3, where the other figures repeat
 * their third note.
 */
const Am = 'A2 A2 E3 A2 C3 A2 G3 A2';

/** Riders at the city wall: the lute drives, low drums roll under it. */
export const assault: Score = {
  beatsPerMinute: 112,
  beatsPerBar: 4,
  loops: true,
  parts: [
    {
      instrument: pipa,
      level: 0.78,
      pan: 0.2,
      hall: 0.25,
      unit: 0.5,
      bars: [
        ...['mf D5 D5 F5 D5 G5:1 F5:1', 'A5:1 G5 F5 D5~:2', 'C5 C5 D5 F5 G5:1 F5:1', 'D5:1 C5 A4 D5~:2'],
        ...['f D5 D5 F5 G5 A5:1 C6:1', 'A5 G5 F5:1 G5~:2', 'mf F5 D5 C5 D5 F5 G5 A5:1', 'D5:2 D5~:2'],
        ...[
          'mp F4 A4 D5 A4 F4 A4 D5 A4',
          'G4 C5 D5 C5 G4 C5 D5 C5',
          'A4 D5 F5 D5 A4 D5 F5 D5',
          'C5 D5 G5 D5 C5 D5 G5 D5',
        ],
        ...['mf D5 F5 A5 F5 D5 F5 A5 F5', 'C5 D5 G5 D5 C5 D5 G5 D5', 'f A5 G5 F5 D5 G5 F5 D5 C5', 'mf D5:1 A4:1 D5~:2'],
      ],
    },
    {
      instrument: dizi,
      level: 0.58,
      pan: -0.2,
      hall: 0.5,
      bars: [
        ...['-:4', '-:4', '-:4', '-:4'],
        ...['-:4', '-:4', '-:4', 'mp -:3 A5'],
        ...['mf ^D6:3 C6', 'A5:1.5 G5:0.5 A5:2', '^F5:2 G5 A5', 'G5:3 A5'],
        ...['^D6:2 C6 A5', 'G5:1.5 A5:0.5 ^C6:2', 'mp A5 G5 F5 G5', '^D5:3 -'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.36,
      pan: -0.25,
      hall: 0.16,
      unit: 0.5,
      bars: [...[`mp ${Dm}`, Bb, C, Dm], ...[Dm, Gm, Bb, Dm], ...[`mf ${Bb}`, C, Dm, Gm], ...[Bb, C, Am, Dm]],
    },
    {
      instrument: guqin,
      level: 0.45,
      pan: 0,
      hall: 0.1,
      bars: [
        ...['mf D2:2 D2 A2', 'Bb2:2 Bb2 F2', 'C2:2 C2 G2', 'D2:2 A2 D2'],
        ...['D2:2 D2 A2', 'G2:2 G2 D2', 'Bb2:2 Bb2 F2', 'D2:2 A2 D2'],
        ...['Bb2:2 Bb2 F2', 'C2:2 C2 G2', 'D2:2 D2 A2', 'G2:2 G2 D2'],
        ...['Bb2:2 Bb2 F2', 'C2:2 C2 G2', 'A2:2 A2 E2', 'D2:2 A2 D2'],
      ],
    },
    {
      instrument: drum,
      level: 0.83,
      pan: 0,
      hall: 0.25,
      unit: 0.5,
      bars: Array(4)
        .fill(['mf D2:1 p D2 D2 mf D2:1 p A2 D2', 'mf D2:1 p D2 D2 mf D2 mp D2 A2 A2'])
        .flatMap(([ride, roll]) => [ride, ride, ride, roll]),
    },
    {
      instrument: block,
      level: 0.72,
      pan: 0.4,
      hall: 0.3,
      unit: 0.5,
      bars: Array(16).fill('- p D5 pp D5 p D5 - p D5 pp D5 D5'),
    },
    {
      instrument: sheng,
      level: 0.18,
      pan: 0.1,
      hall: 0.6,
      bars: [
        ...['p A3+D4:4', 'F3+D4:4', 'G3+D4:4', 'A3+D4:4'],
        ...['A3+D4:4', 'G3+D4:4', 'F3+D4:4', 'A3+D4:4'],
        ...['mp F3+D4:4', 'G3+C4:4', 'A3+D4:4', 'G3+D4:4'],
        ...['F3+D4:4', 'G3+C4:4', 'A3+C4:4', 'p A3+D4:4'],
      ],
    },
  ],
};
