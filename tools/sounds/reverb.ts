import { filter, smear } from '#tools/sounds/filter';
import { decay, RATE, type Signal, type Stereo } from '#tools/sounds/signal';

/** Lengths in samples without a common divisor, so the echoes never fall together. */
const DELAYS = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

/** They smear each sound before it enters, so that no single echo stands out. */
const SMEARS = [142, 107, 379, 277, 523];

/** A wide, soft hall: eight delays that feed each other. A loop runs through twice, so its start hears its end. */
export function reverb(input: Signal, seconds: number, loops: boolean): Stereo {
  const lines = DELAYS.map((length) => ({
    samples: new Float32Array(length),
    gain: decay(length / RATE, seconds),
    // The air takes the high tones first.
    soften: filter('low', 4200, 0.5),
  }));
  const left = new Float32Array(input.length);
  const right = new Float32Array(input.length);
  const early = [filter('high', 160), ...SMEARS.map(smear)];
  const outputs = new Float32Array(lines.length);
  for (let i = loops ? -input.length : 0; i < input.length; i++) {
    const at = i + input.length * Number(i < 0);
    const time = i + input.length;
    for (let n = 0; n < lines.length; n++) {
      const { samples, gain, soften } = lines[n];
      outputs[n] = soften(samples[time % samples.length]) * gain;
    }
    // Each line gets what all others give: a mirroring that keeps the energy.
    const shared = outputs.reduce((sum, x) => sum + x, 0) / 4;
    let fresh = input[at];
    for (const step of early) fresh = step(fresh);
    for (let n = 0; n < lines.length; n++) {
      lines[n].samples[time % DELAYS[n]] = fresh * (n % 2 ? -1 : 1) + outputs[n] - shared;
    }
    if (i < 0) continue;
    left[i] = 0.25 * (outputs[0] + outputs[2] - outputs[4] + outputs[6]);
    right[i] = 0.25 * (outputs[1] - outputs[3] + outputs[5] + outputs[7]);
  }
  return { left, right };
}
