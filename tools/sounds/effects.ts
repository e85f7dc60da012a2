/*
 * Holds recipes for short sounds and renders them on demand. A recipe's `make` mixes played notes
 * and shaped noise, given as triples of sound, start in seconds and strength, and runs only when
 * `makeEffect` asks for it. `makeEffect` then fits the result to `seconds` and sets its level, so
 * a recipe has to balance its parts against each other but not its overall loudness.
 */
import { filtered } from '#tools/sounds/filter';
import type { Instrument } from '#tools/sounds/instruments/instrument';
import { bell, block, drum } from '#tools/sounds/instruments/percussion';
import { guqin, guzheng, pipa } from '#tools/sounds/instruments/strings';
import { reverb } from '#tools/sounds/reverb';
import { frequencyOf } from '#tools/sounds/score';
import { addInto, decay, fadeOut, mix, noise, RATE, type Signal, shape, silence } from '#tools/sounds/signal';

interface Effect {
  seconds: number;
  /** The highest peak, 0 to 1. */
  peak: number;
  make: () => Signal;
}

/** Every sound effect by its key. */
export const effects: Record<string, Effect> = {
  attack: { seconds: 0.3, peak: 0.5, make: () => mix([swish(0.24, 500, 2400), 0, 1], [steel(2300), 0.09, 0.25]) },
  attacked: {
    seconds: 0.3,
    peak: 0.7,
    make: () => mix([tone(drum, 'E2', 0.9), 0, 1], [swish(0.09, 1800, 500), 0, 0.9], [tone(block, 'A4', 0.7), 0, 0.5]),
  },
  boom: {
    seconds: 1.1,
    peak: 0.85,
    make: () => mix([tone(drum, 'G1', 1), 0, 1], [rumble(1), 0, 0.9], [swish(0.2, 2600, 300), 0, 0.6]),
  },
  coin: { seconds: 0.5, peak: 0.5, make: () => mix([tone(bell, 'B6', 0.8), 0, 1], [tone(bell, 'E7', 0.9), 0.07, 1]) },
  soulGet: {
    seconds: 1.1,
    peak: 0.5,
    make: () => inHall(mix([melody(bell, 0.075, 'E5 G5 B5 D6 E6'), 0, 1], [swish(0.7, 900, 5000), 0, 0.25]), 0.5),
  },
  pick: { seconds: 0.4, peak: 0.5, make: () => melody(guzheng, 0.06, 'A5 D6') },
  pickItem: {
    seconds: 0.35,
    peak: 0.5,
    make: () => mix([tone(pipa, 'D5', 0.8), 0, 1], [tone(block, 'D6', 0.6), 0, 0.5]),
  },
  cheer: {
    seconds: 1.5,
    peak: 0.6,
    make: () =>
      inHall(
        mix(
          [melody(guzheng, 0.05, 'D4 E4 G4 A4 B4 D5 E5 G5 B5'), 0, 1],
          [melody(drum, 0.11, 'G2 G2 G2 D2 G1'), 0, 0.9],
          [melody(bell, 0.1, 'G5 D6'), 0.45, 0.7],
        ),
        0.35,
      ),
  },
  ok: { seconds: 0.45, peak: 0.5, make: () => melody(guzheng, 0.09, 'G5 D6') },
  click: { seconds: 0.09, peak: 0.4, make: () => mix([tone(block, 'D5', 0.5), 0, 1], [tone(drum, 'D4', 0.4), 0, 0.5]) },
  sound_success: {
    seconds: 1.6,
    peak: 0.6,
    make: () => inHall(mix([melody(guzheng, 0.11, 'D5 G5 B5 D6'), 0, 1], [tone(bell, 'G5', 0.8), 0.33, 0.6]), 0.4),
  },
  sound_fail: { seconds: 1.6, peak: 0.6, make: () => inHall(melody(guqin, 0.24, 'E4 D4 A3'), 0.4) },
};

/** A root that gives way, each a little higher than the one before. */
for (const [index, note] of ['A4', 'D5', 'A5'].entries()) {
  effects[`root${index + 1}`] = {
    seconds: 0.45,
    peak: 0.7,
    make: () =>
      mix([tone(drum, 'E2', 0.9), 0, 1], [swish(0.12, 500, 1800), 0, 0.5], [tone(pipa, note, 0.9), 0.03, 0.8]),
  };
}

/**
 * The level is measured before the fade: with a highest sample of 0.8 and a `peak` of 0.5, a
 * sample of 0.4 becomes 0.25. A highest sample that falls within the fade therefore ends up below
 * `peak`.
 */
export function makeEffect({ seconds, peak, make }: Effect): Signal {
  const sound = silence(seconds);
  addInto(sound, make(), 0, 1);
  const highest = sound.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  return fadeOut(sound, seconds / 4).map((sample) => (sample / highest) * peak);
}

/**
 * At 0.4 seconds the strings get no vibrato, which `bend` adds only above 0.7. The percussion
 * ignores the length and rings for its own time.
 */
const tone = (instrument: Instrument, name: string, loudness: number): Signal =>
  instrument({ frequency: frequencyOf(name), seconds: 0.4, loudness, slide: 0 });

/** Notes that ring into each other, `step` seconds apart. */
const melody = (instrument: Instrument, step: number, names: string): Signal =>
  mix(
    ...names.split(' ').map((name, index): Parameters<typeof mix>[0] => [tone(instrument, name, 0.8), index * step, 1]),
  );

/** Air cut by something fast: the pitch of the noise moves from one frequency to the other and a little back. */
function swish(seconds: number, from: number, to: number): Signal {
  let low = 0;
  let band = 0;
  return shape(seconds, (time) => {
    const along = time / seconds;
    // The sine reaches 1 at about 71% of the time and falls back to 0.81. From 500 to 2400 Hz, the
    // pitch thus tops out at 2400 and ends near 1780.
    const frequency = from * (to / from) ** Math.sin(along * 2.2);
    const rate = 2 * Math.sin((Math.PI * frequency) / RATE);
    low += rate * band;
    band += rate * (noise() - low - 0.3 * band);
    // The envelope is zero at both ends, so the noise starts and stops without a click; the power
    // of 0.7 moves its top forward to about 37% of the time.
    return band * Math.sin(Math.PI * along ** 0.7) ** 2;
  });
}

/** A blade that rings for a moment. */
function steel(frequency: number): Signal {
  // Uneven ratios sound like metal rather than a string. Higher parts die sooner: the last gets
  // 0.2 / 2.56, about 0.08 seconds.
  const ratios = [1, 1.47, 2.09, 2.56];
  return shape(0.2, (time) =>
    ratios.reduce((sum, ratio) => sum + Math.sin(2 * Math.PI * frequency * ratio * time) * decay(time, 0.2 / ratio), 0),
  );
}

function rumble(seconds: number): Signal {
  const noises = shape(seconds, (time) => noise() * decay(time, seconds) * Math.min(1, time / 0.005));
  return filtered(noises, ['low', 220], ['high', 45]).map((sample) => sample * 5);
}

function inHall(sound: Signal, share: number): Signal {
  // The silent second after the sound gives the echo room to ring out; without it the reverb would
  // get no input past the last note.
  const { left, right } = reverb(mix([sound, 0, 1], [silence(1), sound.length / RATE, 0]), 1.4, false);
  return mix([sound, 0, 1], [left, 0, share], [right, 0, share]);
}

/** Half the samples, for files of 22 kHz. */
export function halved(sound: Signal): Signal {
  // The low-pass has to come before every second sample is dropped, or frequencies above the new
  // limit would fold back as false tones. The two widths together make a fourth-order Butterworth
  // filter.
  const softened = filtered(sound, ['low', 9500, 0.54], ['low', 9500, 1.31]);
  return new Float32Array(sound.length >> 1).map((_, index) => softened[index * 2]);
}
