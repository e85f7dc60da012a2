/*
 * Holds the score of a loop of 16 bars, about 55 seconds at 70 beats a minute. Two zithers share
 * the work: the one on the left runs through the figures below, the one on the right takes over
 * the melody in bars 9 to 12, while the flute rests. No drum keeps the time, so the running
 * figures carry the pulse.
 */
import { guqin, guzheng } from '#tools/sounds/instruments/strings';
import { sheng, xiao } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/**
 * The second half goes back the way the first came, D4 being the top, so the bar ends near the low
 * note that starts the next. It needs a unit of 0.5: eight halves make 4 beats.
 */
const G = 'G2 D3 G3 B3 D4 B3 G3 D3';
const Em = 'E2 B2 E3 G3 B3 G3 E3 B2';
/**
 * B3 and D4 widen the chord, and both also belong to G, which keeps the change between the two
 * soft.
 */
const C = 'C3 G3 B3 D4 E4 D4 B3 G3';
const D = 'D3 A3 D4 E4 A4 E4 D4 A3';
const Bm = 'B2 D3 A3 B3 D4 B3 A3 D3';

/**
 * The first five notes of the running figure, the last one held. The number after the colon counts
 * beats, not units: 4 * 0.5 + 2 = 4, so the bar is full.
 */
const calmG = 'G2 D3 G3 B3 D4:2';
const calmEm = 'E2 B2 E3 G3 B3:2';
const calmC = 'C3 G3 B3 D4 E4:2';
/**
 * It has no running form, as the chord comes only in bar 13, where the piece calms down. The `p`
 * set in bar 9 still holds there.
 */
const calmAm = 'A2 E3 A3 B3 E4:2';

/** Morning over the valley: the great zither runs like water, the flute sings above it. */
export const home: Score = {
  beatsPerMinute: 70,
  beatsPerBar: 4,
  loops: true,
  parts: [
    {
      instrument: guzheng,
      level: 0.4,
      pan: -0.3,
      hall: 0.28,
      unit: 0.5,
      bars: [
        ...[`p ${calmG}`, calmEm, calmC, D],
        ...[`mp ${G}`, Bm, C, D],
        ...[`p ${C}`, D, Bm, Em],
        ...[calmAm, calmC, `p ${G}`, 'pp G2 D3 G3 A3 B3 D4:1.5'],
      ],
    },
    {
      instrument: xiao,
      level: 0.62,
      pan: 0.2,
      hall: 0.5,
      bars: [
        ...['mp D5:2 E5 D5', 'B4:1.5 A4:0.5 G4:2', 'E5:1.5 D5:0.5 B4 D5', '^A4:3 -'],
        ...['mf D5:2 E5 ^G5', 'D5:1.5 E5:0.5 B4:2', 'mp A4 B4 D5 E5', 'p ^D5:3 -'],
        ...['-:4', '-:4', '-:4', '-:4'],
        ...['mp A4 B4 D5:1.5 E5:0.5', 'D5 B4:0.5 A4:0.5 G4 A4', 'p G4:3.5 -:0.5', '-:4'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.62,
      pan: 0.3,
      hall: 0.4,
      bars: [
        ...['-:4', '-:4', '-:4', 'p -:2 E5:0.5 D5:0.5 B4:0.5 A4:0.5'],
        ...['-:4', '-:4', '-:4', '-:2 A4:0.5 B4:0.5 D5:0.5 E5:0.5'],
        ...[
          'mf G5:1.5 E5:0.5 D5 E5',
          'A5:1.5 G5:0.5 E5 D5',
          'mp B4 D5 _E5:1.5 D5:0.5',
          'G5:0.5 E5:0.5 D5:0.5 B4:0.5 E5:2',
        ],
        ...['-:4', '-:4', 'p -:2 D5+G5:2', 'pp -:2 B5:2'],
      ],
    },
    {
      instrument: guqin,
      level: 0.55,
      pan: 0,
      hall: 0.25,
      bars: [
        ...['mp G2:4', 'E2:4', 'C2:4', 'D2:2 A2:2'],
        ...['G2:4', 'B2:4', 'C2:4', 'D2:2 ^D3:2'],
        ...['C2:4', 'D2:4', 'B2:4', 'E2:2 ^B2:2'],
        ...['A2:4', 'C2:4', 'G2:4', 'p D2:4'],
      ],
    },
    {
      instrument: sheng,
      level: 0.1,
      pan: 0.1,
      hall: 0.7,
      bars: [
        ...['p G3+D4:4', 'G3+B3:4', 'G3+E4:4', 'A3+D4:4'],
        ...['B3+D4:4', 'B3+D4:4', 'G3+E4:4', 'A3+E4:4'],
        ...['mp G3+E4:4', 'A3+D4:4', 'B3+D4:4', 'G3+B3:4'],
        ...['A3+E4:4', 'G3+E4:4', 'p G3+D4:4', 'pp G3+D4:4'],
      ],
    },
  ],
};
