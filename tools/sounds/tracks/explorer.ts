import { bell, drum } from '#tools/sounds/instruments/percussion';
import { guqin, guzheng } from '#tools/sounds/instruments/strings';
import { sheng, xiao } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/** Alone on a path in the clouds: wide slides of the old zither, a far bell, a flute that asks. */
export const explorer: Score = {
  beatsPerMinute: 60,
  beatsPerBar: 4,
  loops: true,
  parts: [
    {
      instrument: guqin,
      level: 0.85,
      pan: -0.15,
      hall: 0.45,
      bars: [
        ...['mf E3:1.5 G3:0.5 ^A3:2', 'B3 A3:0.5 G3:0.5 E3:2', 'mp D3:1.5 E3:0.5 G3:2', '^E3:3 -'],
        ...['p E2+B2:4', 'C2+G2:4', 'D2+A2:4', 'E2+B2:2 ^B3:2'],
        ...['mf A3:1.5 B3:0.5 D4:2', '_B3 A3 G3:2', 'mp E3 G3 A3 G3:0.5 E3:0.5', '^E3:4'],
      ],
    },
    {
      instrument: xiao,
      level: 0.6,
      pan: 0.25,
      hall: 0.6,
      bars: [
        ...['-:4', '-:4', '-:4', 'p -:3 B4'],
        ...['mp ^E5:2 D5 B4', 'D5:0.5 E5:0.5 G5:2 E5', 'D5:1.5 B4:0.5 A4:2', 'p ^B4:3 -'],
        ...['-:4', 'p -:2 D5 E5', 'B4:3 -', '-:4'],
      ],
    },
    {
      instrument: guzheng,
      level: 0.42,
      pan: 0.35,
      hall: 0.45,
      unit: 0.5,
      bars: [
        ...['p -:2 E4 G4 B4 D5', '-:2 B4 G4 E4 D4', '-:2 D4 G4 A4 D5', '-:2 B4 G4 E4 B3'],
        ...['mp E4 G4 B4 D5 E5 D5 B4 G4', 'C4 E4 G4 B4 D5 B4 G4 E4', 'D4 G4 A4 B4 D5 B4 A4 G4', 'p E4 G4 B4 D5 G5:2'],
        ...['-:2 D4 A4 B4 D5', '-:2 G4 B4 D5 E5', '-:2 C4 G4 B4 E5', 'pp E5 D5 B4 G4 E4:2'],
      ],
    },
    {
      instrument: bell,
      level: 0.24,
      pan: 0.5,
      hall: 0.8,
      bars: ['mp E5:4', '-:4', '-:2 B5:2', '-:4', 'E5:4', '-:4', '-:2 D5:2', '-:4', 'A5:4', '-:4', '-:2 E5:2', '-:4'],
    },
    {
      instrument: sheng,
      level: 0.12,
      pan: 0,
      hall: 0.8,
      bars: [
        ...['p E3+B3:4', 'E3+B3:4', 'D3+A3:4', 'E3+B3:4'],
        ...['mp E3+B3:4', 'C3+G3:4', 'D3+A3:4', 'E3+B3:4'],
        ...['D3+A3:4', 'G3+B3:4', 'p C3+G3:4', 'E3+B3:4'],
      ],
    },
    {
      instrument: drum,
      level: 0.51,
      pan: 0,
      hall: 0.5,
      bars: Array(3).fill(['p E2:4', '-:4', 'pp E2:3 E2:1', '-:4']).flat(),
    },
  ],
};
