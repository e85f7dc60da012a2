/*
 * Packs float samples into a WAV in memory, which goes straight to disk or through the standard
 * input of `oggenc`, so no temporary file is needed. Nothing is resampled: `writeOgg` takes its
 * channels to be at `RATE`, and `writeWav` needs the rate its samples really have.
 */
import { spawnSync } from 'node:child_process';
import { writeFileSync } from 'node:fs';
import { RATE, type Signal, type Stereo } from '#tools/sounds/signal';

/** 16 bit PCM. */
function wav(channels: Signal[], rate: number): Buffer {
  const frame = channels.length * 2;
  const size = channels[0].length * frame;
  const file = Buffer.alloc(44 + size);
  file.write('RIFF', 0);
  file.writeUInt32LE(36 + size, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(channels.length, 22);
  file.writeUInt32LE(rate, 24);
  file.writeUInt32LE(rate * frame, 28);
  file.writeUInt16LE(frame, 32);
  file.writeUInt16LE(16, 34);
  file.write('data', 36);
  file.writeUInt32LE(size, 40);
  for (const [channel, samples] of channels.entries()) {
    for (let i = 0; i < samples.length; i++) {
      // Clamping comes first, since `writeInt16LE` throws beyond 16 bits. Channels alternate: in
      // stereo, sample 10 of the right one lands at 44 + 40 + 2 = 86.
      file.writeInt16LE(Math.round(Math.min(Math.max(samples[i], -1), 1) * 32767), 44 + i * frame + channel * 2);
    }
  }
  return file;
}

export function writeOgg(path: string, { left, right }: Stereo, quality: number): void {
  const options = ['--quiet', '--serial', '1', '--quality', String(quality), '--output', path, '-'];
  const { error, status, stderr } = spawnSync('oggenc', options, { input: wav([left, right], RATE) });
  if ((error as NodeJS.ErrnoException)?.code === 'ENOENT') {
    throw new Error('oggenc is missing: install it with "apt-get install vorbis-tools"');
  }
  if (error || status) throw error ?? new Error(`oggenc: ${stderr}`);
}

export function writeWav(path: string, sound: Signal, rate: number): void {
  writeFileSync(path, wav([sound], rate));
}
