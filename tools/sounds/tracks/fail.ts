import { drum } from '#tools/sounds/instruments/percussion';
import { guqin } from '#tools/sounds/instruments/strings';
import { sheng, xiao } from '#tools/sounds/instruments/winds';
import type { Score } from '#tools/sounds/score';

/** A breath out: the steps lead down, but the way goes on. */
export const fail: Score = {
  beatsPerMinute: 100,
  beatsPerBar: 4,
  loops: false,
  parts: [
    { instrument: guqin, level: 0.9, pan: -0.1, hall: 0.4, bars: ['mf E4 D4 _C4 A3', 'mp ^A3+A2:3 -'] },
    { instrument: xiao, level: 0.5, pan: 0.2, hall: 0.55, bars: ['p A4:2 G4 E4', '_E4:2 -:2'] },
    { instrument: sheng, level: 0.2, pan: 0, hall: 0.7, bars: ['p A3+E4:2 F3+C4:2', 'A3+E4:2 -:2'] },
    { instrument: drum, level: 0.6, pan: 0, hall: 0.4, bars: ['mp A1:4', 'mf A1:4'] },
  ],
};
