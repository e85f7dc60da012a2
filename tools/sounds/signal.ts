/** Samples a second of everything that is computed here. */
export const RATE = 44_100;

/** One channel of sound, from -1 to 1. */
export type Signal = Float32Array<ArrayBuffer>;

export interface Stereo {
  left: Signal;
  right: Signal;
}

export const silence = (seconds: number): Signal => new Float32Array(Math.round(seconds * RATE));

/** Fills a signal from the time in seconds. */
export function shape(seconds: number, sample: (time: number) => number): Signal {
  return silence(seconds).map((_, index) => sample(index / RATE));
}

/** Adds a signal into another at a time. What reaches over the end of a loop goes on at its start. */
export function addInto(target: Signal, source: Signal, seconds: number, level: number, loops = false): void {
  const start = Math.round(seconds * RATE);
  for (let i = 0; i < source.length; i++) {
    const at = start + i;
    if (at < target.length) target[at] += source[i] * level;
    else if (loops) target[at % target.length] += source[i] * level;
    else break;
  }
}

export function mix(...layers: [signal: Signal, seconds: number, level: number][]): Signal {
  const target = silence(Math.max(...layers.map(([signal, seconds]) => seconds + signal.length / RATE)));
  for (const layer of layers) addInto(target, ...layer);
  return target;
}

/** Falls to a thousandth in the given time. */
export const decay = (time: number, seconds: number): number => 10 ** ((-3 * time) / seconds);

/** From 0 to 1 and level at both ends. */
export function ease(x: number): number {
  const t = Math.min(Math.max(x, 0), 1);
  return t * t * (3 - 2 * t);
}

/** Leads the last seconds down to silence. */
export function fadeOut(signal: Signal, seconds: number): Signal {
  return signal.map((sample, index) => sample * ease((signal.length - index) / (seconds * RATE)));
}

let state = 1;

/** Makes what follows come out the same each time. */
export function seedNoise(name: string): void {
  state = 1;
  for (const char of name) state = Math.imul(state ^ char.charCodeAt(0), 16_777_619);
}

/** The next random number from -1 to 1. */
export function noise(): number {
  state = (state + 0x6d2b79f5) | 0;
  let bits = Math.imul(state ^ (state >>> 15), state | 1);
  bits ^= bits + Math.imul(bits ^ (bits >>> 7), bits | 61);
  return ((bits ^ (bits >>> 14)) >>> 0) / 2 ** 31 - 1;
}
