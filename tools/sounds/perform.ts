/*
 * Turns a score into two channels of samples. The notes of each part are added, panned, to left
 * and right, and a share of them to one common hall signal. That signal passes the reverb once,
 * after all parts are in, and its echo is laid over both sides.
 */
import { reverb } from '#tools/sounds/reverb';
import { notesOf, type Score } from '#tools/sounds/score';
import { addInto, fadeOut, noise, type Signal, type Stereo, silence } from '#tools/sounds/signal';

/** Seconds that the hall rings. */
const HALL = 2.8;

/** Plays a score. No player is a clock: each note comes a little early or late, louder or softer. */
export function perform({ beatsPerMinute, beatsPerBar, loops, parts }: Score): Stereo {
  const beat = 60 / beatsPerMinute;
  const length = Math.max(...parts.map((part) => part.bars.length)) * beatsPerBar * beat;
  const left = silence(length);
  const right = silence(length);
  const hall = silence(length);
  for (const part of parts) {
    // Pan -1, 0 and 1 become 0, 45 and 90 degrees. As cos² + sin² is 1, a part keeps its power
    // wherever it sits.
    const angle = ((part.pan + 1) * Math.PI) / 4;
    const outputs: [Signal, number][] = [
      [left, part.level * Math.cos(angle)],
      [right, part.level * Math.sin(angle)],
      [hall, part.level * part.hall],
    ];
    for (const note of notesOf(part, beatsPerBar)) {
      // Up to 8 ms off. It stops at 0 because a typed array drops what is written to a negative
      // index.
      const start = Math.max(0, note.beat * beat + 0.008 * noise());
      const loudness = note.loudness * (1 + 0.08 * noise());
      const sound = part.instrument({ ...note, loudness, seconds: note.beats * beat });
      for (const [target, level] of outputs) addInto(target, sound, start, level, loops);
    }
  }
  const echo = reverb(hall, HALL, loops);
  addInto(left, echo.left, 0, 1);
  addInto(right, echo.right, 0, 1);
  return loops ? { left, right } : { left: fadeOut(left, 0.8), right: fadeOut(right, 0.8) };
}
