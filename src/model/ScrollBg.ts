import { Container, type DestroyOptions, Sprite, type Texture } from 'pixi.js';
import { stage } from '#engine/Stage';
import { App } from '#framework/App';

const STEP_MS = 20;
/** Neighbouring pieces lie over each other by so much, so that no gap shows between them. */
const OVERLAP = 4;

/** A strip of one picture, repeated without end, that runs to the left. */
export class ScrollBg extends Container {
  /** Pixels a step. */
  speed = 5;
  readonly textureWidth: number;
  readonly bmpArr: Sprite[];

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
    App.TimerManager.doTimer(STEP_MS, 0, this.move, this);
  }

  pause(): void {
    App.TimerManager.remove(this.move, this);
  }

  override destroy(options?: DestroyOptions): void {
    this.pause();
    super.destroy(options);
  }

  private move(): void {
    for (const piece of this.bmpArr) {
      piece.x -= this.speed;
      if (piece.x < -this.textureWidth) piece.x += this.textureWidth * this.bmpArr.length;
    }
  }
}
