import { filter } from '#tools/sounds/filter';
import { RATE, type Signal, type Stereo } from '#tools/sounds/signal';

/** How loud all music is, in LUFS. */
const LOUDNESS = -20;

/** Above this a peak is rounded off instead of cut. */
const KNEE = 0.7;

/** Brings a track to the common loudness and keeps its peaks from clipping. */
export function master({ left, right }: Stereo): Stereo {
  const gain = 10 ** ((LOUDNESS - loudnessOf([left, right])) / 20);
  const level = (sample: number) => rounded(sample * gain);
  return { left: left.map(level), right: right.map(level) };
}

function rounded(sample: number): number {
  const over = Math.abs(sample) - KNEE;
  return over <= 0 ? sample : Math.sign(sample) * (KNEE + 0.2 * Math.tanh(over / 0.2));
}

/** Loudness as the ear takes it (ITU-R BS.1770), in LUFS: quiet moments don't count. */
function loudnessOf(channels: Signal[]): number {
  const weighted = channels.map((channel) => {
    const [low, high] = [filter('high', 38, 0.5), filter('high', 1500)];
    return channel.map((x) => low(x + 0.585 * high(x)));
  });
  const block = Math.min(RATE * 0.4, channels[0].length);
  const powers: number[] = [];
  for (let start = 0; start + block <= channels[0].length; start += block / 4) {
    const from = Math.round(start);
    const power = (channel: Signal) => channel.subarray(from, from + block).reduce((sum, x) => sum + x * x, 0) / block;
    powers.push(weighted.reduce((sum, channel) => sum + power(channel), 0));
  }
  const loudness = (values: number[]) => -0.691 + 10 * Math.log10(values.reduce((a, b) => a + b, 0) / values.length);
  const audible = powers.filter((power) => loudness([power]) > -70);
  return loudness(audible.filter((power) => loudness([power]) > loudness(audible) - 10));
}
