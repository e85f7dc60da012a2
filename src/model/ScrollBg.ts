import { Container, type DestroyOptions, Sprite, type Texture } from 'pixi.js';
import { platform } from '#engine/platform';
import { stage } from '#engine/Stage';
import { ticker } from '#engine/Ticker';

/** Neighbouring pieces lie over each other by so much, so that no gap shows between them. */
const OVERLAP = 4;

/** A strip of one picture, repeated without end, that runs to the left. */
export class ScrollBg extends Container {
  static readonly STEP_MS = 20;
  /** Pixels in a step. */
  speed = 5;
  readonly textureWidth: number;
  readonly bmpArr: Sprite[];
  private lastMove = 0;

  constructor(readonly mapTexture: Texture) {
    super();
    this.textureWidth = mapTexture.width - OVERLAP;
    const rowCount = Math.ceil(stage.width / this.textureWidth) + 1;
    this.bmpArr = Array.from(
      { length: rowCount },
      (_, i) => new Sprite({ texture: mapTexture, x: i * this.textureWidth }),
    );
    this.addChild(...this.bmpArr);
  }

  start(speed: number): void {
    this.speed = speed;
    this.lastMove = platform.now();
    ticker.add(this.move);
  }

  pause(): void {
    ticker.remove(this.move);
  }

  override destroy(options?: DestroyOptions): void {
    this.pause();
    super.destroy(options);
  }

  /** By the time that has passed, however long a frame takes. */
  private readonly move = (now: number): void => {
    const way = (this.speed * (now - this.lastMove)) / ScrollBg.STEP_MS;
    this.lastMove = now;
    const first = (this.bmpArr[0].x - way) % this.textureWidth;
    for (let i = 0; i < this.bmpArr.length; i++) this.bmpArr[i].x = first + i * this.textureWidth;
  };
}
