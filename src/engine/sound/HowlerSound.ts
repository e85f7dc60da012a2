import { Howl } from 'howler';
import { loadFile } from '#engine/browserPlatform';
import { HowlerChannel } from '#engine/sound/HowlerChannel';
import type { SoundChannel, SoundResource } from '#engine/sound/SoundResource';

export class HowlerSound implements SoundResource {
  private constructor(
    private readonly howl: Howl,
    private readonly src: string,
  ) {}

  /** Rejects when the file is missing or damaged, or when the machine plays no sound. */
  static async load(url: string, html5: boolean): Promise<HowlerSound> {
    // An audio element can begin anywhere in a file that the page holds. A server may only send it from the start.
    const src = html5 ? URL.createObjectURL(await loadFile(url)) : url;
    return new Promise((resolve, reject) => {
      const howl = new Howl({
        src,
        format: url.slice(url.lastIndexOf('.') + 1),
        html5,
        // Until a channel raises it: one that is stopped before the first touch must not be heard for a moment.
        volume: 0,
        onload: () => resolve(new HowlerSound(howl, src)),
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
    URL.revokeObjectURL(this.src);
  }
}
