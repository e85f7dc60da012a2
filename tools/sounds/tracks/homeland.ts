/*
 * Holds the score of a loop of 16 bars, about 46 seconds at 84 beats a minute. One zither walks
 * through the figures below while a second one answers the flute at the ends of bars 4 and 8 and
 * has the melody to itself from bar 9 until the flute comes back in bar 12. Bass and held chords
 * change with the walking figures, so the three have to be edited together.
 */
import { drum } from '#tools/sounds/instruments/percussion';
import { guqin, guzheng } from '#tools/sounds/instruments/strings';
import { dizi, sheng } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/**
 * Up in four steps and back down, G4 being the top. Eight notes at a unit of 0.5 fill the 4 beats.
 * The figure names no loudness, so it follows the last mark in its part: `p` for bars 1 to 4, `mp`
 * from bar 5 to 14.
 */
const C = 'C3 G3 C4 E4 G4 E4 C4 G3';
const Am = 'A2 E3 A3 C4 E4 C4 A3 E3';
/**
 * E4 on top is the seventh of the chord and also belongs to C and Am, so the highest note can stay
 * while the bass moves.
 */
const F = 'F2 C3 A3 C4 E4 C4 A3 C3';
/**
 * A3 stands where the chord would have B3. Other tracks use the same name for other notes, so a
 * figure can't be swapped between them without a change in sound.
 */
const G = 'G2 D3 G3 A3 D4 A3 G3 D3';
const Em = 'E2 B2 G3 B3 D4 B3 G3 B2';

/** Terraced fields at noon: an herdsman's flute over a walking zither. */
export const homeland: Score = {
  beatsPerMinute: 84,
  beatsPerBar: 4,
  loops: true,
  parts: [
    {
      instrument: dizi,
      level: 0.42,
      pan: 0.2,
      hall: 0.45,
      unit: 0.5,
      bars: [
        ...['mp ^G5:1.5 A5 G5:1 E5:1', 'D5 E5 C5:1 A4:2', 'C5:1.5 D5 E5:1 G5:1', '^D5:3 -:1'],
        ...['mf ^G5:1.5 A5 C6:1 A5:1', 'G5 A5 E5:1 D5:2', 'mp E5 G5 D5 E5 C5:1 A4:1', '^C5:3 -:1'],
        ...['-:4', '-:4', '-:4', 'p -:2 D5 E5 G5 A5'],
        ...['mf C6:1.5 A5 G5:1 A5:1', 'mp E5:1.5 G5 D5:2', 'C5 D5 E5:1 D5 C5 A4:1', 'p C5:3 -:1'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.6,
      pan: -0.3,
      hall: 0.32,
      unit: 0.5,
      bars: [
        ...['-:4', '-:4', '-:4', 'p -:2 G5 E5 D5 C5'],
        ...['-:4', '-:4', '-:4', '-:2 C5 D5 E5 G5'],
        ...['mf A5:1 G5 E5 G5:2', 'E5:1 D5 C5 D5:2', 'mp C5 D5 E5 G5 A5:1 G5:1', 'E5 D5 C5 A4 D5:2'],
        ...['-:4', '-:4', '-:4', 'p E5+G5:2 C6:2'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.32,
      pan: 0,
      hall: 0.22,
      unit: 0.5,
      bars: [...[`p ${C}`, Am, F, G], ...[`mp ${C}`, Em, F, C], ...[F, Em, Am, G], ...[F, Em, `p ${F}`, C]],
    },
    {
      instrument: guqin,
      level: 0.5,
      pan: 0.05,
      hall: 0.15,
      bars: [
        ...['mp C2:2 G2:2', 'A2:4', 'F2:4', 'G2:2 D2:2'],
        ...['C2:2 G2:2', 'E2:4', 'F2:4', 'C2:4'],
        ...['F2:4', 'E2:4', 'A2:4', 'G2:2 D2:2'],
        ...['F2:4', 'E2:4', 'F2:2 G2:2', 'C2:4'],
      ],
    },
    {
      instrument: sheng,
      level: 0.08,
      pan: -0.1,
      hall: 0.7,
      bars: [
        ...['p G3+E4:4', 'A3+E4:4', 'A3+C4:4', 'G3+D4:4'],
        ...['G3+E4:4', 'G3+B3:4', 'A3+C4:4', 'G3+E4:4'],
        ...['mp A3+C4:4', 'G3+B3:4', 'A3+E4:4', 'G3+D4:4'],
        ...['A3+C4:4', 'G3+B3:4', 'p A3+C4:4', 'G3+C4:4'],
      ],
    },
    {
      instrument: drum,
      level: 0.48,
      pan: 0,
      hall: 0.25,
      bars: Array(4).fill(['pp C2:2 -:1.5 C2:0.5', 'C2:4', 'C2:2 -:1.5 C2:0.5', 'C2:4']).flat(),
    },
  ],
};
