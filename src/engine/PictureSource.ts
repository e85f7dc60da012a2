import { ImageSource } from 'pixi.js';
import { pictureMemory } from '#engine/pictureMemory';
import { platform } from '#engine/platform';
import { after } from '#engine/timers';

const RETRY_MS = 3000;

type Read = () => Promise<ImageBitmap>;

/**
 * A picture whose pixels the graphics chip alone keeps. When it has given them up, they are read from the file again before
 * the picture shows.
 */
export class PictureSource extends ImageSource {
  /** Ends when the chip has the pixels, or at once where nothing is drawn. */
  readonly ready: Promise<void>;
  /** What the chip made of them. */
  private taken: object | undefined;
  private isWaking = false;

  private constructor(
    private readonly read: Read,
    private pixels: ImageBitmap | null,
    readonly isPage: boolean,
  ) {
    super({ resource: pixels!, autoGenerateMipmaps: isPage });
    // `pictureMemory` sees to it.
    this.autoGarbageCollect = false;
    this.ready = pictureMemory.add(this);
  }

  /** Rejects when there is no such picture. Those on a page are shown at a fifth of their size as well as full. */
  static async load(url: string, isPage = false): Promise<PictureSource> {
    const read = await platform.loadImage(url);
    return new PictureSource(read, await read(), isPage);
  }

  get isOnChip(): boolean {
    return !!this.onChip;
  }

  get isAsleep(): boolean {
    return !this.pixels && this.onChip !== this.taken;
  }

  /** Nobody else needs the pixels once the chip has them. */
  letGo(): void {
    if (!this.pixels || !this.isOnChip) return;
    this.taken = this.onChip;
    this.pixels.close();
    // Should the chip ask for them now, it gets an empty picture.
    this.take(null);
  }

  /** Has the pixels read again. After a failure the next try follows a little later. */
  wake(): void {
    if (this.isWaking) return;
    this.isWaking = true;
    const end = () => {
      this.isWaking = false;
    };
    this.readAgain().then(end, () => after(RETRY_MS, end));
  }

  private get onChip(): object | undefined {
    return Object.values(this._gpuData).find(Boolean);
  }

  private async readAgain(): Promise<void> {
    const pixels = await this.read();
    if (this.destroyed) return;
    this.take(pixels);
    this.update();
    await pictureMemory.add(this);
  }

  private take(pixels: ImageBitmap | null): void {
    this.pixels = pixels;
    this.resource = pixels as ImageBitmap;
    this.uploadMethodId = pixels ? 'image' : 'unknown';
  }
}
