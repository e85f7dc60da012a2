import { ease, type Signal } from '#tools/sounds/signal';

export interface Tone {
  /** In Hz. */
  frequency: number;
  /** How long it is held; it may ring on. */
  seconds: number;
  /** 0 to 1. */
  loudness: number;
  /** Where the pitch comes from, in semitones above the tone. */
  slide: number;
}

export type Instrument = (tone: Tone) => Signal;

/** The pitch over the time as a factor: the slide into the tone, then a vibrato that grows while it is held. */
export function bend({ slide, seconds }: Tone, slideSeconds: number, vibratoSemitones: number) {
  const depth = seconds > 0.7 ? vibratoSemitones : 0;
  return (time: number): number => {
    const vibrato = depth * ease((time - 0.25) / 0.6) * Math.sin(2 * Math.PI * 4.9 * time);
    return 2 ** ((slide * (1 - ease(time / slideSeconds)) + vibrato) / 12);
  };
}
