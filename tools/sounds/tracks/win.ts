import { bell, drum } from '#tools/sounds/instruments/percussion';
import { guqin, guzheng } from '#tools/sounds/instruments/strings';
import { dizi } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/** The zither rushes up, the flute crowns it. */
export const win: Score = {
  beatsPerMinute: 124,
  beatsPerBar: 2,
  loops: false,
  parts: [
    {
      instrument: guzheng,
      level: 0.7,
      pan: -0.2,
      hall: 0.35,
      unit: 0.125,
      bars: ['mp D4 E4 G4 A4 mf B4 D5 E5 G5 f D5+G5:1', 'E5+A5:1 D5+B5:1', 'D5+G5+D6:2', '-:2', '-:2'],
    },
    { instrument: dizi, level: 0.72, pan: 0.2, hall: 0.5, bars: ['- mf D5', 'E5 G5', '^D6:2', '-:2', '-:2'] },
    { instrument: guqin, level: 0.7, pan: 0, hall: 0.2, bars: ['- mf G2', 'C3 D3', 'G2+D3:2', '-:2', '-:2'] },
    { instrument: drum, level: 0.98, pan: 0, hall: 0.3, bars: ['- mp G2', 'G2 G2', 'mf G1:2', '-:2', '-:2'] },
    { instrument: bell, level: 0.4, pan: 0.4, hall: 0.6, bars: ['-:2', '-:2', 'mf G5:0.5 B5:0.5 D6', '-:2', '-:2'] },
  ],
};
