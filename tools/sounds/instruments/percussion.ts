import { filter } from '#tools/sounds/filter';
import type { Instrument } from '#tools/sounds/instruments/instrument';
import { decay, noise, RATE, shape } from '#tools/sounds/signal';

/** Parts of a struck sound: the frequency against the tone's, the share and the seconds it rings. */
type Modes = [ratio: number, share: number, ring: number][];

/** A great skin drum, struck softly. The pitch falls into its tone. */
export const drum: Instrument = ({ frequency, loudness }) => {
  const thump = filter('low', 260 + 500 * loudness);
  let phase = 0;
  return shape(1.3, (time) => {
    phase += (2 * Math.PI * frequency * (1 + 0.55 * loudness * Math.exp(-time / 0.035))) / RATE;
    const skin =
      Math.sin(phase) * decay(time, 1.1) +
      0.4 * Math.sin(1.59 * phase) * decay(time, 0.45) +
      0.3 * Math.sin(2.65 * phase) * decay(time, 0.28);
    const attack = Math.min(1, time / 0.004);
    return 0.5 * loudness * attack * (skin + 2.2 * thump(noise()) * decay(time, 0.16));
  });
};

/** A hollow block of wood. */
export const block = struck(0.25, 0.0006, [
  [1, 1, 0.16],
  [1.52, 0.5, 0.1],
  [2.7, 0.25, 0.05],
]);

/** A small bronze bell. */
export const bell = struck(3.2, 0.002, [
  [0.5, 0.35, 3],
  [1, 1, 3.2],
  [1.2, 0.22, 1.8],
  [2.01, 0.5, 1.7],
  [2.74, 0.22, 0.9],
  [3.9, 0.14, 0.5],
  [5.4, 0.08, 0.25],
]);

function struck(seconds: number, attack: number, modes: Modes): Instrument {
  return ({ frequency, loudness }) =>
    shape(seconds, (time) => {
      const ringing = modes.reduce(
        (sum, [ratio, share, ring]) =>
          sum + share * loudness ** (ratio / 3) * decay(time, ring) * Math.sin(2 * Math.PI * frequency * ratio * time),
        0,
      );
      const end = Math.min(1, (seconds - time) / 0.02);
      return 0.3 * loudness * Math.min(1, time / attack) * end * ringing;
    });
}
