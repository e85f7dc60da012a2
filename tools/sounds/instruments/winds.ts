import { filter } from '#tools/sounds/filter';
import { bend, type Instrument } from '#tools/sounds/instruments/instrument';
import { ease, noise, RATE, shape } from '#tools/sounds/signal';

interface WindKind {
  /** Seconds until the tone stands. */
  attack: number;
  release: number;
  /** The share of each overtone, from the first. */
  overtones: number[];
  breath: number;
  /** In semitones. */
  vibrato: number;
}

/** The end-blown flute: round and breathy. */
export const xiao = blown({
  attack: 0.1,
  release: 0.28,
  overtones: [1, 0.3, 0.16, 0.05, 0.03],
  breath: 0.1,
  vibrato: 0.17,
});

/** The side-blown flute: bright and light. */
export const dizi = blown({
  attack: 0.06,
  release: 0.16,
  overtones: [1, 0.5, 0.34, 0.2, 0.11, 0.06],
  breath: 0.06,
  vibrato: 0.2,
});

/** A mouth organ far away, like mist behind the other instruments. */
export const sheng = blown({
  attack: 1.1,
  release: 1.6,
  overtones: [1, 0.42, 0.3, 0.16, 0.12, 0.05],
  breath: 0.015,
  vibrato: 0.04,
});

function blown(kind: WindKind): Instrument {
  return (tone) => {
    const pitch = bend(tone, 0.1, kind.vibrato);
    const breath = filter('band', tone.frequency * 2, 2.5);
    let phase = 0;
    return shape(tone.seconds + kind.release, (time) => {
      phase += (2 * Math.PI * tone.frequency * pitch(time)) / RATE;
      // It swells to the middle of the tone and thins out at its end.
      const swell = 0.78 + 0.22 * Math.sin((Math.PI * time) / (tone.seconds + kind.release));
      const open = ease(time / kind.attack) * ease((tone.seconds + kind.release - time) / kind.release) * swell;
      const level = open * tone.loudness;
      let sample = 0;
      // The more air, the more of the high overtones.
      for (let n = 0; n < kind.overtones.length; n++) {
        sample += kind.overtones[n] * (0.35 + 0.65 * level) ** n * Math.sin((n + 1) * phase);
      }
      const chiff = 1 + 2 * Math.exp(-time / 0.04);
      return 0.3 * level * (sample + kind.breath * chiff * 3 * breath(noise()));
    });
  };
}
