import { type Body, filter, throughBody } from '#tools/sounds/filter';
import { bend, type Instrument, type Tone } from '#tools/sounds/instruments/instrument';
import { decay, noise, RATE, type Signal, silence } from '#tools/sounds/signal';

interface StringKind {
  /** Seconds that a string of 220 Hz rings. Higher ones ring shorter. */
  ring: number;
  /** Seconds that its shine, the part around 4 kHz, lasts. */
  shine: number;
  /** The highest part of a loud stroke, in Hz. */
  edge: number;
  /** Where it is plucked, as a share of its length. */
  pluckedAt: number;
  /** In semitones. */
  vibrato: number;
  body: Body;
}

/** The old seven-string zither: dark, long, with wide slides. */
export const guqin = plucked({
  ring: 6,
  shine: 0.35,
  edge: 2600,
  pluckedAt: 0.13,
  vibrato: 0.16,
  body: [
    [96, 2.5, 0.8],
    [205, 4, 0.7],
    [410, 4, 0.4],
  ],
});

/** The great zither: clear and silvery. */
export const guzheng = plucked({
  ring: 4.5,
  shine: 0.9,
  edge: 5200,
  pluckedAt: 0.09,
  vibrato: 0.1,
  body: [
    [170, 3, 0.5],
    [340, 4, 0.5],
    [690, 4, 0.3],
    [2300, 2, 0.2],
  ],
});

/** The lute: short and woody. */
export const pipa = plucked({
  ring: 1.6,
  shine: 0.4,
  edge: 6500,
  pluckedAt: 0.07,
  vibrato: 0.08,
  body: [
    [320, 3, 0.6],
    [650, 4, 0.7],
    [1350, 3, 0.5],
  ],
});

function plucked(kind: StringKind): Instrument {
  return (tone) => {
    const ring = kind.ring * (220 / tone.frequency) ** 0.45;
    // Short strings move less air, but the ear takes them as loud.
    const level = tone.loudness * (tone.frequency / 220) ** 0.4;
    // A string swings up and down and to the sides: the one dies sooner, and they beat softly.
    const up = swing(kind, tone, ring * 0.4, 1.0006);
    const aside = swing(kind, tone, ring, 0.9997);
    return throughBody(
      aside.map((sample, index) => (0.6 * sample + 0.5 * (up[index] ?? 0)) * level),
      kind.body,
    );
  };
}

/** Karplus-Strong: a stroke runs round and round in a delay as long as the wave and loses a little each time. */
function swing(kind: StringKind, tone: Tone, ring: number, detune: number): Signal {
  const frequency = tone.frequency * detune;
  const pitch = bend(tone, 0.13, kind.vibrato);
  const { gain, smooth } = losses(frequency, ring, kind.shine);
  const line = new Float32Array(2 ** Math.ceil(Math.log2((RATE / frequency) * 1.5 + 8)));
  const mask = line.length - 1;
  const stroke = strokeOf(kind, tone.loudness, Math.round(RATE / frequency));
  const sound = silence(Math.min(ring * 0.8, 6));
  const fade = RATE * 0.3;
  let before = 0;
  const delayAt = (index: number) => RATE / (frequency * pitch(index / RATE)) - smooth;
  let delay = delayAt(0);
  let change = 0;
  for (let i = 0; i < sound.length; i++) {
    // The pitch costs more than all the rest, so it is asked for now and then and glides in between.
    if (i % 16 === 0) change = (delayAt(i + 16) - delay) / 16;
    delay += change;
    const now = between(line, i - delay, mask);
    const kept = gain * ((1 - smooth) * now + smooth * before) + (stroke[i] ?? 0);
    before = now;
    line[i & mask] = kept;
    sound[i] = kept * Math.min(1, (sound.length - i) / fade);
  }
  return sound;
}

/** What one round takes away: so much of everything that the tone rings so long, and more of the shine. */
function losses(frequency: number, ring: number, shine: number): { gain: number; smooth: number } {
  const gain = decay(1 / frequency, ring);
  const shineKept = Math.min(decay(1 / frequency, shine) / gain, 1);
  const share = (1 - shineKept ** 2) / (2 * (1 - Math.cos((2 * Math.PI * 4000) / RATE)));
  return { gain, smooth: (1 - Math.sqrt(Math.max(0, 1 - 4 * share))) / 2 };
}

/** What runs round: the bend that the finger leaves in the string, rounder in a quiet tone, and a little of its scratch. */
function strokeOf(kind: StringKind, loudness: number, length: number): Signal {
  const width = Math.max(1, Math.round(length * kind.pluckedAt)) / length;
  const level = 0.3 / Math.sqrt(width * (1 - width));
  const soften = filter('low', kind.edge * (0.3 + 0.7 * loudness), 0.6);
  const tail = 40;
  return new Float32Array(length + tail).map((_, index) => {
    if (index >= length) return soften(0);
    const bent = index < width * length ? 1 - width : -width;
    return soften(level * (bent + 0.12 * noise()));
  });
}

/** Reads the line between its samples, by a cubic through the four nearest. */
function between(line: Signal, position: number, mask: number): number {
  const index = Math.floor(position);
  const t = position - index;
  const a = line[(index - 1) & mask];
  const b = line[index & mask];
  const c = line[(index + 1) & mask];
  const d = line[(index + 2) & mask];
  return (
    (-a * t * (t - 1) * (t - 2)) / 6 +
    (b * (t + 1) * (t - 1) * (t - 2)) / 2 -
    (c * (t + 1) * t * (t - 2)) / 2 +
    (d * (t + 1) * t * (t - 1)) / 6
  );
}
