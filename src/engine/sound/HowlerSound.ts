import { Howl } from 'howler';
import { HowlerChannel } from '#engine/sound/HowlerChannel';
import type { SoundChannel, SoundResource } from '#engine/sound/SoundResource';

export class HowlerSound implements SoundResource {
  private constructor(private readonly howl: Howl) {}

  /** Rejects when the file is missing or damaged, or when the machine plays no sound. */
  static load(url: string, html5: boolean): Promise<HowlerSound> {
    return new Promise((resolve, reject) => {
      const howl = new Howl({
        src: url,
        html5,
        // Until a channel raises it: one that is stopped before the first touch must not be heard for a moment.
        volume: 0,
        onload: () => resolve(new HowlerSound(howl)),
        onloaderror: (_, error) => reject(new Error(`${url}: ${error}`)),
      });
    });
  }

  get playing(): boolean {
    return this.howl.playing();
  }

  play(startPosition: number, loops: number): SoundChannel | null {
    const id = this.howl.play();
    return id ? new HowlerChannel(this.howl, id, startPosition, loops) : null;
  }

  release(): void {
    this.howl.unload();
  }
}
