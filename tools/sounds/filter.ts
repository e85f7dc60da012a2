import { RATE, type Signal } from '#tools/sounds/signal';

type Kind = 'low' | 'high' | 'band';

/** A second-order filter, fed one sample after the other. The band form has a gain of 1 at its frequency. */
export function filter(kind: Kind, frequency: number, q = Math.SQRT1_2): (sample: number) => number {
  const angle = (2 * Math.PI * Math.min(frequency, RATE * 0.45)) / RATE;
  const cos = Math.cos(angle);
  const alpha = Math.sin(angle) / (2 * q);
  const [b0, b1] = { low: [(1 - cos) / 2, 1 - cos], high: [(1 + cos) / 2, -1 - cos], band: [alpha, 0] }[kind];
  const b2 = kind === 'band' ? -alpha : b0;
  const a0 = 1 + alpha;
  let x1 = 0;
  let x2 = 0;
  let y1 = 0;
  let y2 = 0;
  return (x) => {
    const y = (b0 * x + b1 * x1 + b2 * x2 + 2 * cos * y1 - (1 - alpha) * y2) / a0;
    x2 = x1;
    x1 = x;
    y2 = y1;
    y1 = y;
    return y;
  };
}

export function filtered(signal: Signal, ...filters: Parameters<typeof filter>[]): Signal {
  return filters.reduce((input, settings) => input.map(filter(...settings)), signal);
}

/** Lets all frequencies pass at the same strength but spreads them in time. */
export function smear(length: number): (sample: number) => number {
  const line = new Float32Array(length);
  let at = 0;
  return (sample) => {
    const spread = line[at] - 0.6 * sample;
    line[at] = sample + 0.6 * spread;
    at = (at + 1) % length;
    return spread;
  };
}

/** The ways of a stroke through the wood, in samples. */
const WOOD = [17, 29, 53];

/** The sound of a hollow body: frequencies in Hz that it makes stronger, each with its width and share. */
export type Body = [frequency: number, q: number, share: number][];

export function throughBody(signal: Signal, body: Body): Signal {
  const spread = WOOD.reduce((sound, way) => sound.map(smear(way)), signal);
  const sound = spread.slice();
  for (const [frequency, q, share] of body) {
    const band = filter('band', frequency, q);
    for (let i = 0; i < sound.length; i++) sound[i] += share * band(spread[i]);
  }
  return sound;
}
