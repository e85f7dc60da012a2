import { ImageSource, type Size } from 'pixi.js';
import { pictureMemory } from '#engine/pictureMemory';
import { type PictureFile, platform } from '#engine/platform';
import { after } from '#engine/timers';

const RETRY_MS = 3000;

/** Where PixiJS keeps what the chip has made of a picture. Each frame asks all that show: to search leaves much garbage. */
let chip = 0;

/**
 * A picture whose pixels the graphics chip alone keeps. When it has given them up, they are read from the file again before
 * the picture shows.
 */
export class PictureSource extends ImageSource {
  /** Ends when the chip has the pixels, or at once where nothing is drawn. */
  readonly ready: Promise<void>;
  /** What the chip made of them. */
  private taken: object | undefined = {};
  private waking: Promise<void> | null = null;
  /** When the chip got them, if they came before they showed. */
  private arrival = -1;

  private constructor(
    private readonly file: PictureFile,
    private pixels: ImageBitmap | null,
    { width, height }: Size,
    readonly isPage = false,
    isShrunk = false,
  ) {
    super({ resource: pixels!, width, height, autoGenerateMipmaps: isShrunk });
    // `pictureMemory` sees to it.
    this.autoGarbageCollect = false;
    this.ready = pixels ? pictureMemory.add(this) : Promise.resolve();
    if (!pixels) this.take(null);
  }

  /** A picture that takes no room before it shows: only its size is known. Rejects when there is no such picture. */
  static async prepare(url: string): Promise<PictureSource> {
    const file = await platform.loadImage(url);
    return new PictureSource(file, null, await file.measure());
  }

  /**
   * Rejects when there is no such picture. Somebody waits for a page. What is shrunk shows at a fifth of its size as well
   * as full.
   */
  static async load(url: string, isPage = false, isShrunk = false): Promise<PictureSource> {
    const file = await platform.loadImage(url);
    const pixels = await file.read();
    return new PictureSource(file, pixels, pixels, isPage, isShrunk);
  }

  get isOnChip(): boolean {
    return !!this.onChip;
  }

  get isAsleep(): boolean {
    return !this.pixels && this.onChip !== this.taken;
  }

  /** It has come for something that is still to show. */
  get isUnseen(): boolean {
    return this._gcLastUsed === this.arrival;
  }

  /** Nobody else needs the pixels once the chip has them. */
  letGo(isShown: boolean): void {
    if (!this.pixels || !this.isOnChip) return;
    this.taken = this.onChip;
    this.arrival = isShown ? -1 : this._gcLastUsed;
    this.pixels.close();
    // Should the chip ask for them now, it gets an empty picture.
    this.take(null);
  }

  /** It will show soon. Ends when the chip has the pixels, which are read again if need be. */
  expect(): Promise<void> {
    if (this.isAsleep) this.wake();
    return this.waking ?? this.ready;
  }

  /** Has the pixels read again. After a failure the next try follows a little later. */
  wake(): void {
    const end = () => {
      this.waking = null;
    };
    this.waking ??= this.readAgain().then(end, () => void after(RETRY_MS, end));
  }

  private get onChip(): object | undefined {
    if (!this._gpuData[chip]) for (const id in this._gpuData) if (this._gpuData[id]) chip = Number(id);
    return this._gpuData[chip];
  }

  private async readAgain(): Promise<void> {
    const pixels = await this.file.read();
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
